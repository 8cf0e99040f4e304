"""Driftwood and ropes: signboards, logs and what ties them."""
from .colour import Colour, colour
from .shape import box, polygon
from .skin import dot, fill, line, skin

ROPE = Colour("#FFE9B8", "#E2B56C", "#A8763A", "#5E3A16")


def rope(path, width=7):
    """A twisted rope along a path."""
    twist = f'<path d="{path}" fill="none" stroke="{ROPE.dark}" stroke-width="{width}" stroke-dasharray="1.6 {width * .6:.1f}"/>'
    return line(path, ROPE.outline, width + 4.5) + line(path, ROPE.middle, width) + twist + line(path, ROPE.light, width * .28, .6)


def signboard(width, height, top=0, seed=1):
    """A weathered board, `top` below the upper edge of its picture; the corners are a little uneven."""
    tones, low = colour("wood"), height - 3
    corners = [(4, top + 4), (width * .4, top + 2.5), (width - 5, top + 4), (width - 3, (top + low) / 2), (width - 5, low),
               (width * .6, low - 1), (5, low), (3, (top + low) / 2)]
    tall, grain = low - top, ""
    for i in range(3):
        y = top + tall * (.2 + .3 * i)
        x = width * ((.13 + .29 * (i + seed)) % .6 + .06)
        grain += line(f"M{x:.0f},{y:.0f}q{width * .1:.0f},{tall * .05:.0f} {width * .24:.0f},0", tones.dark, 2.4, .55)
    joints = line(f"M0,{top + tall * .36:.0f}H{width}M0,{top + tall * .69:.0f}H{width}", tones.dark, 2.8, .75)
    gleam = line(f"M12,{top + 8.5}H{width - 14}", tones.light, 3, .8)
    return skin(polygon(corners, 9), tones, joints + grain + gleam)


def hanging_sign(width, height, top=0, seed=1, at=.14):
    """A board tied with two ropes; with room above it one sees them come down."""
    left, right = width * at, width * (1 - at)
    board = signboard(width, height, top, seed)
    above = "".join(rope(f"M{x:.0f},-6V{top + 8}", 6) for x in (left, right)) if top > 20 else ""
    around = "".join(rope(f"M{x:.0f},{top + 8}V{height - 8}", 6) for x in (left, right))
    knots = "".join(skin(box(x - 7, top + 1, 14, 11, 5), ROPE, width=4, rim=False) for x in (left, right))
    return above + board + around + knots


def plate(x, y, width, height, corner=14):
    """The pale field of a sign, for a number or pictures."""
    return fill(box(x, y - 1.5, width, height + 1.5, corner), colour("wood").dark) + fill(box(x, y, width, height, corner), "#FFF3D4") \
        + fill(box(x, y, width, 5, 2.5), "#E3C48C", opacity=.5)


def log(length=56, thick=17, knot=True):
    """A short stick rounded by the sea, lying, around (0, 0)."""
    tones, half = Colour("#FBE3BC", "#DDB27A", "#A4713C", "#55300F"), length / 2
    shape = box(-half, -thick / 2, length, thick, thick / 2)
    grain = line(f"M{-half + 12},{-thick * .12:.1f}H{half * .2:.1f}M{half * .1:.1f},{thick * .2:.1f}H{half - 14:.1f}", tones.dark, 2, .6)
    cut_at = half - thick * .62
    end = fill(f"M{cut_at:.1f},{-thick}H{half + 4}V{thick}H{cut_at:.1f}Q{half - thick * .2:.1f},0 {cut_at:.1f},{-thick}Z", tones.light,
               opacity=.75)
    eye = dot(-half * .2, thick * .08, 3.2, tones.dark) + dot(-half * .2, thick * .08, 1.4, tones.outline) if knot else ""
    return skin(shape, tones, grain + end + eye, (-half * .45, -thick * .27, half * .35, 2, 0), 5)
