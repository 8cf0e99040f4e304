"""The plants that players buy for their scenes: a few kinds of growth, and a table that gives each plant its own look.

Every kind fills the plant's box and stands on its lower edge.
"""
import math
from functools import partial, wraps

from art.kit import *
from art.registry import picture, size_of

ROOM = 0.9  # share of its box that a plant fills
FROST = Colour("#FFFFFF", "#CFEBFF", "#7FB4DE", "#3F6FA0")
LILAC = Colour("#F4E6FF", "#C9A6F0", "#8460BC", "#493078")
ROSE = Colour("#FFE6EE", "#F79ABC", "#C2497C", "#6E1F48")
SILVER = Colour("#FFFFFF", "#D6E2F4", "#93A8CC", "#4D5F88")
NIGHT = Colour("#7E96E8", "#35489E", "#1A2560", "#0B1238")
DEEP = Colour("#7FE0D0", "#1E8C8C", "#0C5260", "#062E3A")
RUST = Colour("#FFC59A", "#D9713A", "#99401A", "#54200C")
OLIVE = Colour("#EEF0A0", "#A9B24C", "#6C7428", "#3A4012")
BARK = colour("wood")


def leaf(length, width, tones, turn=0, x=0, y=0):
    """A leaf that grows from (x, y) upwards, turned to the right by `turn`."""
    path = f"M0,0C{-width * .7:.1f},{-length * .3:.1f} {-width * .55:.1f},{-length * .75:.1f} 0,{-length:.1f}C{width * .55:.1f},{-length * .75:.1f} {width * .7:.1f},{-length * .3:.1f} 0,0Z"
    return place(skin(path, tones, line(f"M0,-3V{-length * .8:.1f}", colour(tones).dark, 2.5, 0.5), width=4.5), x, y, turn=turn)


def blossom(x, y, r, petals, heart="yellow", count=6):
    """A flower seen from the front."""
    drawn = "".join(place(leaf(r, r * 0.85, petals), x, y, turn=360 / count * i) for i in range(count))
    return drawn + skin(circle(x, y, r * 0.3), heart, width=4)


def stem(x, foot, top_x, top, tones="kelp", width=8):
    bend = (x + top_x) / 2 + (top_x - x) * 0.35
    return branches([f"M{x:.0f},{foot:.0f}Q{x:.0f},{(foot + top) / 2:.0f} {top_x:.0f},{top:.0f}"], tones, width) if bend else ""


def spread(count, width):
    """Numbers from left to right around 0, each with its share from -1 to 1."""
    for i in range(count):
        share = 2 * i / (count - 1) - 1 if count > 1 else 0
        yield share * width / 2, share


# ---- kinds of growth: (width, height, tones, second tones, count) ------------------------------------------------


def ribbons(w, h, tones, second, count):
    """Long leaves from one root."""
    drawn = ""
    for i, (x, share) in enumerate(sorted(spread(count, w * 0.34), key=lambda pair: -abs(pair[1]))):
        height = h * (0.94 - 0.32 * abs(share)) - 6
        drawn += place(
            skin(blade(0, 0, w * 0.1, height, share * w * 0.3 + w * 0.05), second if second and i % 2 else tones, width=5),
            w / 2 + x - w * 0.05,
            h - 5,
        )
    return drawn


def fern(w, h, tones, second, count):
    """Fronds with leaflets on both sides."""
    drawn = ""
    for x, share in sorted(spread(count, w), key=lambda pair: -abs(pair[1])):
        length, turn = h * (0.9 - 0.25 * abs(share)), share * 46
        leaflets = "".join(
            leaf(length * 0.26 * (1.15 - k / 8), length * 0.1, tones, side * 62, 0, -length * k / 8.5)
            for k in range(1, 8)
            for side in (-1, 1)
        )
        frond = (
            branches([f"M0,0V{-length * .92:.0f}"], second or tones, 6)
            + leaflets
            + leaf(length * 0.16, length * 0.08, tones, 0, 0, -length * 0.82)
        )
        drawn += place(frond, w / 2, h - 6, turn=turn)
    return drawn


def flowers(w, h, tones, second, count):
    """Blossoms on stems."""
    drawn, r = "", min(w / (count + 0.6), h * 0.3) * 0.62
    for i, (x, share) in enumerate(spread(count, w - 2 * r - 12)):
        top = r + 8 + (i % 2) * h * 0.2
        drawn += (
            stem(w / 2 + x * 0.25, h - 6, w / 2 + x, top)
            + leaf(h * 0.24, h * 0.1, "kelp", share * 50 or 40, w / 2 + x * 0.4, h - 14)
            + blossom(w / 2 + x, top, r, tones, second or "yellow")
        )
    return drawn


def bush(w, h, tones, second, count):
    """A round bush with berries or small flowers."""
    heap = "".join(
        skin(
            circle(w / 2 + x * w * 0.27, h * y, w * r),
            tones,
            gloss=(w / 2 + x * w * 0.27 - w * r * 0.3, h * y - w * r * 0.55, w * r * 0.3, w * r * 0.14, -25),
        )
        for x, y, r in ((-1, 0.66, 0.2), (1, 0.66, 0.2), (-0.5, 0.42, 0.22), (0.55, 0.44, 0.21), (0, 0.66, 0.26))
    )
    berries = (
        "".join(
            dot(
                w * (0.2 + 0.6 * ((i * 37) % 100) / 100),
                h * (0.28 + 0.5 * ((i * 61) % 100) / 100),
                w * 0.028,
                colour(second).outline,
            )
            + dot(
                w * (0.2 + 0.6 * ((i * 37) % 100) / 100),
                h * (0.28 + 0.5 * ((i * 61) % 100) / 100),
                w * 0.02,
                colour(second).light if i % 3 else colour(second).middle,
            )
            for i in range(count)
        )
        if second
        else ""
    )
    return branches([f"M{w / 2},{h - 8}V{h * .7:.0f}"], BARK, w * 0.07) + heap + berries


def beads(w, h, tones, second, count):
    """Strands hung with round floats."""
    drawn = ""
    for x, share in spread(count, w * 0.6):
        top = h * (0.08 + 0.2 * abs(share))
        path = [(w / 2 + x * 0.3, h - 6), (w / 2 + x * 0.9, h * 0.6), (w / 2 + x * 1.1, top + 10)]
        drawn += branches([curve(path, False)], tones, 7)
        for k in range(1, 6):
            y = top + 8 + (h * 0.8 - top) * k / 6
            drawn += skin(
                circle(w / 2 + x * (1.1 - 0.12 * k) + (9 if k % 2 else -9), y, w * 0.045), second or tones, gloss=None, width=4
            )
    return drawn


def cushion(w, h, tones, second, count):
    """A low mound with buds."""
    mound = f"M6,{h - 6}C4,{h * .3:.0f} {w * .3:.0f},8 {w / 2},8S{w - 4},{h * .3:.0f} {w - 6},{h - 6}Z"
    tufts = "".join(
        line(
            f"M{w * (.14 + .15 * i):.0f},{h * (.5 + .22 * (i % 2)):.0f}q{w * .04:.0f},{-h * .12:.0f} {w * .08:.0f},0",
            colour(tones).dark,
            4,
            0.5,
        )
        for i in range(6)
    )
    buds = (
        "".join(
            place(
                blossom(0, 0, h * 0.13, second, "gold", 5), w * (0.18 + 0.64 * i / max(count - 1, 1)), h * (0.44 + 0.2 * (i % 2))
            )
            for i in range(count)
        )
        if second
        else ""
    )
    return skin(mound, tones, tufts, (w * 0.34, h * 0.28, w * 0.14, h * 0.07, -14)) + buds


def fan_coral(w, h, tones, second, count):
    """A flat fan with fine veins, in one colour or in bands."""
    shape = f"M{w * .46:.0f},{h - 6}L{w * .44:.0f},{h * .82:.0f}C{w * .06:.0f},{h * .8:.0f} -4,{h * .34:.0f} {w * .24:.0f},{h * .1:.0f}C{w * .42:.0f},-4 {w * .6:.0f},-4 {w * .78:.0f},{h * .12:.0f}C{w + 2},{h * .34:.0f} {w * .92:.0f},{h * .82:.0f} {w * .56:.0f},{h * .82:.0f}L{w * .54:.0f},{h - 6}Z"
    bands = ("red", "orange", "yellow", "green", "teal", "blue", "purple")
    rings = (
        "".join(
            fill(ellipse(w / 2, h * 0.86, w * (0.56 - 0.07 * i), h * (0.86 - 0.11 * i)), colour(name).middle)
            for i, name in enumerate(bands)
        )
        if count == 7
        else ""
    )
    veins = "".join(
        line(
            f"M{w / 2},{h * .86:.0f}Q{w * (.5 + .28 * share):.0f},{h * .5:.0f} {w * (.5 + .5 * share):.0f},{h * (.06 + .3 * share * share):.0f}",
            colour(tones).light,
            3.5,
            0.7,
        )
        for _, share in spread(9, 1)
    )
    return skin(shape, tones, rings + veins, width=6)


def fingers(w, h, tones, second, count):
    """Thick upright fingers with pale tips."""
    limbs, tips = [], ""
    for i, (x, share) in enumerate(spread(count, w * 0.72)):
        top = h * (0.1 + 0.26 * abs(share) + 0.08 * (i % 2))
        limbs.append(f"M{w / 2 + x * .45:.0f},{h - 12}Q{w / 2 + x * .7:.0f},{h * .6:.0f} {w / 2 + x:.0f},{top + w * .06:.0f}")
        tips += dot(w / 2 + x, top + w * 0.055, w * 0.042, colour(second or tones).light)
    return branches(limbs, tones, w * 0.11) + tips


def anemone(w, h, tones, second, count):
    """Soft waving arms on a thick foot."""
    arms = []
    for i, (x, share) in enumerate(spread(count, w * 0.8)):
        arms.append(
            f"M{w / 2 + x * .5:.0f},{h * .66:.0f}C{w / 2 + x * .6:.0f},{h * .4:.0f} {w / 2 + x * 1.1 + (8 if i % 2 else -8):.0f},{h * .36:.0f} {w / 2 + x:.0f},{h * (.12 + .24 * share * share):.0f}"
        )
    foot = f"M{w * .24:.0f},{h * .6:.0f}Q{w / 2},{h * .5:.0f} {w * .76:.0f},{h * .6:.0f}L{w * .7:.0f},{h - 6}H{w * .3:.0f}Z"
    return branches(arms, tones, w * 0.06) + skin(foot, second or tones, gloss=(w * 0.4, h * 0.68, w * 0.07, h * 0.03, 0))


def plates(w, h, tones, second, count):
    """Leaves in layers, like an open cabbage."""
    drawn = ""
    for level in range(count):
        half, y = w * (0.47 - 0.07 * (count - 1 - level)), h * (0.2 + 0.6 * level / count)
        frill = curve(
            [
                (
                    w / 2 + half * math.cos(math.radians(a)),
                    y + h * 0.2 - h * 0.3 * math.sin(math.radians(a)) + (5 if k % 2 else -3),
                )
                for k, a in enumerate(range(180, -1, -20))
            ],
            False,
        )
        drawn += skin(
            frill + f"Q{w / 2},{min(y + h * .42, h - 6):.0f} {w / 2 - half:.0f},{y + h * .2:.0f}Z",
            second if second and level % 2 else tones,
        )
    return drawn


def tubes(w, h, tones, second, count):
    """Hollow pipes of different heights."""
    drawn, r = "", w / (count + 1.4) / 1.6
    for i, (x, share) in enumerate(sorted(spread(count, w * 0.7), key=lambda pair: -abs(pair[1]))):
        top = h * (0.12 + 0.34 * abs(share) + 0.1 * (i % 2))
        pipe = skin(f"M{-r},{h - 8 - top:.0f}L{-r * 1.15:.1f},0H{r * 1.15:.1f}L{r},{h - 8 - top:.0f}Z", tones)
        drawn += place(
            pipe + fill(ellipse(0, 0, r * 1.15, r * 0.42), colour(second or tones).dark, colour(tones).outline, 3), w / 2 + x, top
        )
    return drawn


def twigs(w, h, tones, second, count):
    """A little tree without leaves; berries if there is a second colour."""
    limbs = [
        f"M{w / 2},{h - 6}V{h * .3:.0f}",
        f"M{w / 2},{h * .74:.0f}Q{w * .24:.0f},{h * .6:.0f} {w * .16:.0f},{h * .28:.0f}",
        f"M{w / 2},{h * .7:.0f}Q{w * .78:.0f},{h * .58:.0f} {w * .84:.0f},{h * .24:.0f}",
        f"M{w / 2},{h * .5:.0f}Q{w * .38:.0f},{h * .3:.0f} {w * .36:.0f},{h * .1:.0f}",
        f"M{w / 2},{h * .46:.0f}Q{w * .64:.0f},{h * .26:.0f} {w * .64:.0f},{h * .1:.0f}",
        f"M{w * .22:.0f},{h * .5:.0f}L{w * .08:.0f},{h * .42:.0f}",
        f"M{w * .8:.0f},{h * .46:.0f}L{w * .94:.0f},{h * .4:.0f}",
    ]
    ends = ((0.16, 0.26), (0.84, 0.22), (0.36, 0.1), (0.64, 0.1), (0.08, 0.42), (0.94, 0.4), (0.5, 0.28))
    return branches(limbs, tones, w * 0.05) + "".join(
        skin(circle(w * x, h * y + 6, w * 0.05), second, width=4) for x, y in ends[:count] if second
    )


def kelp_stem(w, h, tones, second, count):
    """A tall stem with leaves and floats on both sides."""
    drawn = branches(
        [f"M{w / 2},{h - 6}C{w * .4:.0f},{h * .7:.0f} {w * .62:.0f},{h * .4:.0f} {w / 2},{h * .06:.0f}"], second or tones, 9
    )
    for k in range(count):
        y, side = h * (0.9 - 0.78 * k / count), 1 if k % 2 else -1
        drawn += leaf(w * 0.5, w * 0.17, tones, side * 66, w / 2 + side * 3, y) + skin(
            circle(w / 2 + side * 11, y + 4, w * 0.055), second or tones, width=4
        )
    return drawn + leaf(h * 0.1, w * 0.14, tones, 6, w / 2, h * 0.11)


def spirals(w, h, tones, second, count):
    """Shoots about to unroll."""
    drawn = ""
    for i, (x, share) in enumerate(spread(count, w * 0.56)):
        top, r = h * (0.2 + 0.16 * (i % 2) + 0.1 * abs(share)), w * 0.13
        coil = [point(w / 2 + x * 1.15, top, r * (1 - t / 22), -180 + 30 * t) for t in range(20)]
        drawn += branches([curve([(w / 2 + x * 0.3, h - 6), (w / 2 + x * 0.9 - r, h * 0.6), *coil], False)], tones, 8)
    return drawn


def climber(w, h, tones, second, count):
    """A vine that winds upward, with leaves and small blossoms."""
    way = [(w / 2 + w * 0.22 * math.sin(t * 1.25), h - 6 - (h - 30) * t / 9) for t in range(10)]
    drawn = branches([curve(way, False)], BARK if second is None else "kelp", 7)
    for k, (x, y) in enumerate(way[1:], 1):
        side = 1 if k % 2 else -1
        drawn += leaf(w * 0.25, w * 0.2, tones, side * 64, x, y)
        if second and k % 2 == 0:
            drawn += place(blossom(0, 0, w * 0.1, second, "gold", 5), x - side * w * 0.1, y)
    return drawn


def reeds(w, h, tones, second, count):
    """Thin stalks with velvet tips or a band around them."""
    drawn = ribbons(w, h * 0.7, tones, None, 3)
    drawn = place(drawn, 0, h * 0.3)
    for i, (x, share) in enumerate(spread(count, w * 0.6)):
        top = h * (0.1 + 0.12 * (i % 3))
        drawn += branches([f"M{w / 2 + x * .4:.0f},{h - 8}L{w / 2 + x:.0f},{top:.0f}"], tones, 6) + skin(
            box(w / 2 + x - w * 0.045, top, w * 0.09, h * 0.15, 9), second or tones, width=4
        )
    return drawn


def mushrooms(w, h, tones, second, count):
    """Glowing caps with dots."""
    drawn = f'<ellipse cx="{w / 2}" cy="{h * .5:.0f}" rx="{w / 2}" ry="{h * .48:.0f}" fill="{glow(colour(tones).light, .5)}"/>'
    for x, y, r in ((0.26, 0.52, 0.19), (0.76, 0.6, 0.17), (0.5, 0.34, 0.26))[:count]:
        cx, cy, radius = w * x, h * y, w * r
        drawn += skin(
            f"M{cx - radius * .26:.0f},{cy:.0f}L{cx - radius * .34:.0f},{h - 6}H{cx + radius * .34:.0f}L{cx + radius * .26:.0f},{cy:.0f}Z",
            "white",
            width=4,
        )
        cap = f"M{cx - radius:.0f},{cy + radius * .2:.0f}C{cx - radius:.0f},{cy - radius * 1.1:.0f} {cx + radius:.0f},{cy - radius * 1.1:.0f} {cx + radius:.0f},{cy + radius * .2:.0f}Q{cx:.0f},{cy + radius * .5:.0f} {cx - radius:.0f},{cy + radius * .2:.0f}Z"
        drawn += skin(
            cap,
            tones,
            "".join(
                dot(cx + radius * a, cy + radius * b, radius * 0.13, "#FFFFFF", 0.85)
                for a, b in ((-0.45, -0.12), (0.1, -0.42), (0.5, -0.05))
            ),
            width=5,
        )
    return drawn


def lily(w, h, tones, second, count):
    """Large cupped flowers over flat leaves or on stems."""
    drawn = "".join(skin(ellipse(w * x, h - h * 0.12, w * 0.24, h * 0.1), "kelp", width=5) for x in (0.26, 0.74))
    for i, (x, share) in enumerate(spread(count, w * 0.56)):
        cx, foot = w / 2 + x, h * (0.8 if count == 1 else 0.36 + 0.14 * (i % 2))
        if count > 1:
            drawn += stem(w / 2 + x * 0.3, h - 8, cx, foot)
        r = min(w * (0.42 if count == 1 else 0.2), h * 0.5)
        petals = "".join(
            leaf(r * (1.1 - abs(turn) / 160), r * 0.5, tones, turn, cx, foot) for turn in (-74, 74, -44, 44, -18, 18, 0)
        )
        drawn += petals + skin(circle(cx, foot - r * 0.22, r * 0.17), second or "gold", width=4)
    return drawn


def hanging(w, h, tones, second, count):
    """A bent stem with bells, pods or buds."""
    way = [(w * 0.3, h - 6), (w * 0.3, h * 0.5), (w * 0.42, h * 0.16), (w * 0.66, h * 0.12), (w * 0.84, h * 0.24)]
    drawn = (
        branches([curve(way, False)], second or "kelp", 8)
        + leaf(h * 0.3, w * 0.2, second or "kelp", -30, w * 0.3, h - 10)
        + leaf(h * 0.24, w * 0.18, second or "kelp", 40, w * 0.3, h - 10)
    )
    for k in range(count):
        x, y = w * (0.34 + 0.52 * k / max(count - 1, 1)), h * (0.2 + 0.05 * abs(k - count / 2))
        r = w * 0.1
        bell = f"M{x - r * .5:.0f},{y:.0f}C{x - r * .9:.0f},{y + r:.0f} {x - r:.0f},{y + r * 1.6:.0f} {x - r * 1.15:.0f},{y + r * 2:.0f}Q{x:.0f},{y + r * 2.5:.0f} {x + r * 1.15:.0f},{y + r * 2:.0f}C{x + r:.0f},{y + r * 1.6:.0f} {x + r * .9:.0f},{y + r:.0f} {x + r * .5:.0f},{y:.0f}Z"
        drawn += skin(bell, tones, gloss=(x - r * 0.4, y + r * 0.8, r * 0.2, r * 0.5, 10), width=4)
    return drawn


def tree(w, h, tones, second, count):
    """A small tree: a trunk, roots or a pot below, and clouds of leaves."""
    roots = (
        [
            f"M{w / 2},{h * .62:.0f}Q{w * (.5 + .3 * side):.0f},{h * .7:.0f} {w * (.5 + .34 * side):.0f},{h - 8}"
            for side in (-1, -0.4, 0.4, 1)
        ]
        if count > 3
        else []
    )
    trunk = branches(
        [
            f"M{w / 2},{h - 8 if not roots else h * .64:.0f}C{w * .42:.0f},{h * .6:.0f} {w * .6:.0f},{h * .5:.0f} {w / 2},{h * .3:.0f}",
            *roots,
        ],
        second or BARK,
        w * 0.075,
    )
    crown = "".join(
        skin(
            ellipse(w * x, h * y, w * r, w * r * 0.72),
            tones,
            gloss=(w * (x - r * 0.3), h * y - w * r * 0.36, w * r * 0.3, w * r * 0.12, -16),
        )
        for x, y, r in ((0.24, 0.36, 0.19), (0.76, 0.36, 0.19), (0.5, 0.2, 0.25), (0.5, 0.4, 0.2))
    )
    return trunk + crown


def drooping(w, h, tones, second, count):
    """Long leaves that hang down from the top of a trunk."""
    top = h * 0.26
    trunk = branches(
        [f"M{w * .5:.0f},{h - 18}C{w * .42:.0f},{h * .7:.0f} {w * .56:.0f},{h * .5:.0f} {w / 2},{top:.0f}"],
        second or BARK,
        w * 0.08,
    )
    drawn = ""
    for x, share in sorted(spread(count, w * 0.9), key=lambda pair: -abs(pair[1])):
        reach, drop_to = w / 2 + x, h * (0.24 + 0.3 * abs(share))
        drawn += skin(
            f"M{w / 2},{top - 8:.0f}Q{w / 2 + x * .7:.0f},{top - h * .2:.0f} {reach:.0f},{drop_to:.0f}Q{w / 2 + x * .55:.0f},{top - h * .04:.0f} {w / 2},{top + 12:.0f}Z",
            tones,
            width=5,
        )
    return trunk + drawn


def barnacles(w, h, tones, second, count):
    """Grey cups that open into flowers."""
    drawn = ""
    for x, y, r in ((0.3, 0.62, 0.17), (0.72, 0.66, 0.16), (0.5, 0.4, 0.18), (0.18, 0.78, 0.12), (0.86, 0.82, 0.1)):
        cx, cy, radius = w * x, h * y, w * r
        cup = f"M{cx - radius * .7:.0f},{cy:.0f}L{cx - radius:.0f},{h - 6}H{cx + radius:.0f}L{cx + radius * .7:.0f},{cy:.0f}Z"
        drawn += skin(cup, tones, line(f"M{cx:.0f},{cy:.0f}V{h}", colour(tones).dark, 4, 0.5)) + blossom(
            cx, cy, radius * 0.9, second, "gold", 6
        )
    return drawn


# ---- the plants: kind, colour, second colour, count --------------------------------------------------------------

PLANTS = {
    1: (ribbons, "kelp", None, 5),
    2: (fern, OLIVE, "kelp", 5),
    3: (flowers, "white", "yellow", 3),
    4: (beads, OLIVE, "kelp", 3),
    6: (drooping, "kelp", None, 6),
    7: (fan_coral, "coral", None, 1),
    8: (fingers, "orange", "yellow", 6),
    9: (anemone, "coral", ROSE, 9),
    10: (plates, "purple", None, 4),
    11: (tubes, Colour("#FFE9D2", "#FFB98A", "#D8743F", "#7A3414"), "red", 4),
    12: (twigs, "white", None, 0),
    13: (kelp_stem, OLIVE, "gold", 9),
    15: (cushion, "kelp", "yellow", 4),
    16: (spirals, Colour("#DDE0A0", "#8C8A3C", "#5A5622", "#302C0E"), None, 3),
    18: (reeds, "kelp", "wood", 4),
    20: (barnacles, "grey", "purple", 0),
    21: (ribbons, Colour("#E6F0DA", "#9DB38E", "#667A5C", "#37452F"), None, 7),
    22: (fern, RUST, BARK, 5),
    27: (lily, "white", "coral", 1),
    28: (climber, "green", "white", 0),
    30: (mushrooms, "blue", None, 3),
    32: (fern, DEEP, None, 5),
    33: (cushion, DEEP, "violet", 5),
    35: (fern, FROST, None, 5),
    36: (bush, FROST, "white", 10),
    38: (twigs, FROST, "red", 7),
    41: (ribbons, Colour("#FFB26B", "#4A3346", "#241624", "#120A14"), "orange", 7),
    42: (lily, "grey", "red", 1),
    45: (lily, "white", "white", 3),
    46: (ribbons, ROSE, "white", 8),
    47: (bush, ROSE, "coral", 8),
    50: (tree, "kelp", None, 4),
    51: (lily, "coral", "yellow", 1),
    52: (flowers, "yellow", "red", 3),
    56: (beads, NIGHT, "diamond", 2),
    57: (cushion, NIGHT, "white", 5),
    59: (fern, NIGHT, "violet", 5),
    61: (ribbons, SILVER, None, 9),
    62: (drooping, LILAC, None, 9),
    63: (bush, LILAC, "white", 5),
    64: (hanging, SILVER, "kelp", 5),
    65: (fan_coral, "coral", None, 7),
    66: (bush, "kelp", "coral", 16),
    67: (lily, "gold", "coral", 1),
    69: (kelp_stem, "gold", "white", 9),
}


def entered(number, draw):
    """Enters a drawing for the scene and, fitted into its square, for the shop."""
    name = f"plant{number:02}"
    width, height = size_of(name)
    scale = min(140 / width, 140 / height)
    in_shop = wraps(draw)(lambda: place(draw(), 75, 75, scale, middle=(width / 2, height / 2)))
    picture(name)(draw)
    picture(f"store/{name}.png")(in_shop)


def growing(number):
    """A plant of the table, a little smaller than its box so that no leaf is cut off."""
    kind, tones, second, count = PLANTS[number]
    width, height = size_of(f"plant{number:02}")
    return place(kind(width, height, tones, second, count), width / 2, height - 9, ROOM, middle=(width / 2, height - 4))


for plant_number in PLANTS:
    entered(plant_number, partial(growing, plant_number))
