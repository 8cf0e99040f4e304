"""Panels, buttons and bars. All take their size in logical units and fill it completely."""
from .colour import INK, colour
from .letters import label
from .paint import linear, radial
from .shape import box, circle, hole
from .skin import cut, dot, fill, line, mark, place, skin

GOLD_RIM = linear("#FFF0A0", "#FFC630", "#D98A10")
GOLD_EDGE = "#6B3C00"
SAND = linear("#FFF9E8", "#FBE6BC")


def button(width, height, tones="green", gold=False, text=""):
    """A glossy pill with a dark lip below. gold: the rim of a panel's main button. Texts normally come from the program."""
    tones = colour(tones)
    corner, rim, under = height * .36, "", 5 if gold else 0
    if gold:
        rim = fill(box(1.5, 1.5, width - 3, height - 3, corner), GOLD_RIM, GOLD_EDGE, 3)
    x = 1.5 + under
    w, h, r = width - 2 * x, height - 2 * x, corner - under
    face = linear((0, tones.light), (.5, tones.middle), (1, tones.middle))
    gleam = linear((0, "#FFFFFF", .75), (1, "#FFFFFF", .12))
    drawn = rim + fill(box(x, x, w, h, r), tones.dark, tones.outline, 3)
    drawn += fill(box(x + 1.5, x + 1.5, w - 3, h - height * .1 - 3, r - 1.5), face)
    drawn += fill(box(x + 5, x + 4, w - 10, h * .36, min(r - 4, h * .18)), gleam)
    return drawn + (label(text, height * .4, width / 2, height * .6, edge=tones.outline) if text else "")


def round_button(size, tones="blue", symbol=""):
    """A round button with a gold rim; the symbol is markup around the point (0, 0), drawn for a size of 60."""
    tones, r = colour(tones), size / 2
    edge, rim = 1.6 + size * .02, size * .075
    inner = r - edge - rim
    face = linear((0, tones.light), (.55, tones.middle), (1, tones.middle))
    gleam = linear((0, "#FFFFFF", .8), (1, "#FFFFFF", .1))
    return (dot(r, r, r, GOLD_EDGE) + fill(circle(r, r, r - edge), GOLD_RIM)
            + line(circle(r, r, r - edge - rim * .32), "#FFF9D8", round(rim * .28, 1), .8)
            + dot(r, r, inner, tones.outline) + dot(r, r, inner - edge * .8, tones.dark)
            + fill(circle(r, r - size * .014, inner - edge * .8 - size * .018), face)
            + f'<ellipse cx="{r}" cy="{r * .6:.1f}" rx="{r * .52:.1f}" ry="{r * .26:.1f}" fill="{gleam}"/>'
            + place(symbol, r, r, size / 60))


GLASS = {"blue": ("#9BEBFF", "#37A6E8", "#0F5AA8"), "green": ("#D9FF9E", "#4CC93F", "#0C7A3C"),
         "yellow": ("#FFFBC4", "#FFD23C", "#F09A12"), "grey": ("#E3ECF2", "#9FB3C2", "#566F82")}


def glass_ball(size, symbol="", tones="blue", gold=False):
    """A hub button: a ball of glass with a white (or golden) rim; the symbol is markup around (0, 0) for a size of 80."""
    r, (light, middle, deep) = size / 2, GLASS[tones]
    water = linear((0, light), (.5, middle), (1, deep))
    below = radial((0, light, .9), (.6, light, .35), (1, light, 0))
    gleam = linear((0, "#FFFFFF", .85), (1, "#FFFFFF", .05))
    rim = dot(r, r, r - 1.5, "#FFFFFF")
    if gold:
        rim = fill(circle(r, r, r - 1.5), GOLD_RIM) + dot(r, r, r - 7, GOLD_EDGE)
    inner = r - (9 if gold else 5.5)
    ball = dot(r, r, r, GOLD_EDGE if gold else INK) + rim + fill(circle(r, r, inner), water)
    ball += cut(circle(r, r, inner), f'<ellipse cx="{r}" cy="{size * .96:.1f}" rx="{r * .8:.1f}" ry="{r * .55:.1f}" fill="{below}"/>')
    return (ball + f'<ellipse cx="{r}" cy="{r * .52:.1f}" rx="{r * .6:.1f}" ry="{r * .32:.1f}" fill="{gleam}"/>'
            + place(symbol, r, r, size / 80))


def panel(width, height, corner=46):
    """A panel: teal frame, gold line, field of sand."""
    frame = linear((0, "#5FE0D2"), (.35, "#22B2B0"), (1, "#0E7F92"))
    dusk = linear((0, "#8A5A1E", .3), (1, "#8A5A1E", 0))

    def inner(inset):
        return box(inset, inset, width - 2 * inset, height - 2 * inset, corner + 2 - inset * .83)

    top = f'<rect x="29" y="29" width="{width - 58}" height="22" fill="{dusk}"/>'
    return (fill(box(2, 2, width - 4, height - 4, corner), frame, "#064B5C", 4)
            + f'<path d="{inner(7)}" fill="none" stroke="#C9FFF4" stroke-opacity=".7" stroke-width="2.5"/>'
            + fill(inner(22), GOLD_EDGE) + fill(inner(23.5), GOLD_RIM) + fill(inner(28), "#A86A12")
            + fill(inner(29.5), SAND) + cut(inner(29.5), top))


def frame(width, height, window, corner=22):
    """A teal picture frame with a golden inner line around an open window (x, y, width, height, corner)."""
    x, y, w, h, r = window
    wood_tone = linear((0, "#5FE0D2"), (.35, "#22B2B0"), (1, "#0E7F92"))

    def ring(outer, inner):
        return (box(x - outer, y - outer, w + 2 * outer, h + 2 * outer, r + outer)
                + hole(x - inner, y - inner, w + 2 * inner, h + 2 * inner, r + inner))

    body = box(2, 2, width - 4, height - 4, corner) + hole(x - 3, y - 3, w + 6, h + 6, r + 3)
    return (fill(body, wood_tone, "#064B5C", 4) + line(box(6.5, 6.5, width - 13, height - 13, corner - 4), "#C9FFF4", 2.2, .7)
            + fill(ring(7, 0), GOLD_EDGE) + fill(ring(5.5, 1.5), GOLD_RIM))


def tray(width, height, corner=26):
    """A hollow in the sand for icons and text."""
    return fill(box(0, 0, width, height, corner), "#E3C48C") + fill(box(0, 4, width, height - 4, corner - 1), "#F3DCAE")


def field(width, height, corner=22):
    """A pale watery field behind lists and cards."""
    shade = linear((0, "#0E7A92", .28), (1, "#0E7A92", 0))
    path = box(1, 1, width - 2, height - 2, corner)
    return fill(path, "#D9F5F2", "#8FD3CF", 2) + cut(path, f'<rect width="{width}" height="12" fill="{shade}"/>')


def card(width, height, corner=18):
    """A row or card: sand with a thin teal edge."""
    return fill(box(1.5, 1.5, width - 3, height - 3, corner), SAND, "#2BA9A8", 3)


def bar(width, height, tone=INK):
    """A bar of dark glass with a white rim, for balances; its icon goes over the left end."""
    r = height / 2
    return (fill(box(1.5, 1.5, width - 3, height - 3, r), tone, "#FFFFFF", 3)
            + fill(box(6, 5, width - 12, height * .34, r), "#FFFFFF", opacity=.16))


def wood(width, height):
    """A board of driftwood."""
    tones = colour("wood")
    grain = "".join(line(f"M{width * x:.0f},{height * y:.0f}q{width * .1:.0f},{height * .05:.0f} {width * .22:.0f},0",
                         tones.dark, 2.5, .5) for x, y in ((.1, .2), (.5, .52), (.16, .84)))
    joints = line(f"M0,{height * .36:.0f}H{width}M0,{height * .68:.0f}H{width}", tones.dark, 3, .7)
    return skin(box(3, 3, width - 6, height - 6, 14), tones, joints + grain)


def badge(size, tones="red", content=""):
    """A small round badge; the content is markup around the point (0, 0)."""
    r, tones = size / 2, colour(tones)
    face = linear((0, tones.light), (.45, tones.middle), (1, tones.dark))
    return (fill(circle(r, r, r - 1), tones.outline) + fill(circle(r, r, r - 4), face, "#FFFFFF", 3)
            + f'<ellipse cx="{r}" cy="{r * .55:.1f}" rx="{r * .48:.1f}" ry="{r * .22:.1f}" fill="#FFFFFF" opacity=".5"/>'
            + place(content, r, r))


def speech(width, height, tail=(.3, 1), hint=False):
    """A speech bubble (white) or hint (sand). tail: where its tip points, as shares of width and height, or None."""
    paint, edge = (SAND, "#2BA9A8") if hint else ("#FFFFFF", "#A9DDF5")
    if not tail:
        return fill(box(2, 2, width - 4, height - 4, 24), paint, edge, 4)
    above = tail[1] < .5
    top, bottom = (18, height - 2) if above else (2, height - 18)
    x, root, tip = width * tail[0], (top + 2 if above else bottom - 2), (3 if above else height - 3)
    horn = f"M{x - 14:.1f},{root}Q{x - 4:.1f},{root} {x - 10:.1f},{tip}Q{x + 12:.1f},{(root + tip) / 2:.1f} {x + 16:.1f},{root}Z"
    body = box(2, top, width - 4, bottom - top, 24)
    return fill(body, edge, edge, 4) + fill(horn, edge, edge, 4) + fill(horn, "#FFF9E8" if hint and above else
                                                                       "#FBE6BC" if hint else "#FFFFFF") + fill(body, paint)


# White signs for buttons, around the point (0, 0), for a button of 60.
CROSS = mark("M-9,-9L9,9M9,-9L-9,9", 6)
TICK = mark("M-11,1L-3,9L12,-8", 6)
PLUS = mark("M0,-10V10M-10,0H10", 6)
MINUS = mark("M-10,0H10", 6)
NEXT = mark("M-5,-11L7,0L-5,11", 6)
BACK = mark("M5,-11L-7,0L5,11", 6)
