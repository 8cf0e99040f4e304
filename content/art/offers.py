"""Tags, ribbons and ornaments of sales."""
import math

from art.kit import *
from art.kit.shape import heart as heart_outline
from art.registry import picture, pictures

# ---- value tags: smooth in the middle for two short words --------------------------------------------------------


def scalloped(x, y, across, down, r):
    """A rectangle whose edge is made of half circles: so many across and down."""
    sides = ((across, 2 * r, 0), (down, 0, 2 * r), (across, -2 * r, 0), (down, 0, -2 * r))
    return f"M{x},{y}" + "".join(f"a{r},{r} 0 0 1 {dx},{dy}" * count for count, dx, dy in sides) + "Z"


def value_tag(tones, turn):
    """A long tag with a scalloped edge, 150 by 56, a little tilted."""
    inner = fill(box(18, 14, 114, 28, 9), colour(tones).light, opacity=.4)
    return place(skin(scalloped(13, 14, 12, 3, 5.1), tones, inner, (56, 15, 30, 4, -1), 5), 75, 28, .98, turn, (75, 29))


@picture("bestValue")
def golden_tag():
    gleams = "".join(sparkle(x, y, r) for x, y, r in ((16, 12, 8), (136, 44, 7), (124, 10, 5)))
    return value_tag("gold", -4) + gleams


@picture("goodValue")
def orange_tag():
    stars = "".join(place(skin(star(0, 0, 11), "coral", width=4), x, y, 1, turn) for x, y, turn in ((14, 38, -14), (136, 17, 20)))
    return value_tag("orange", 4) + stars


# ---- tags over a row's corner, 90 by 40 --------------------------------------------------------------------------

def corner_tag(tones, content):
    """Points to the left, with a hole; the content is markup around (0, 0)."""
    shape = polygon([(4, 20), (19, 4), (86, 4), (86, 36), (19, 36)], [6, 5, 6, 6, 5])
    hole_dot = dot(17, 20, 4.4, colour(tones).outline) + dot(17, 20, 2.4, "#FFFFFF")
    return skin(shape, tones, gloss=(48, 10, 24, 3.4, 0), width=4.5) + hole_dot + place(content, 54, 20)


def small_sun():
    rays = "".join(line("M%.1f,%.1fL%.1f,%.1f" % (*point(0, 0, 11, angle), *point(0, 0, 15, angle)), colour("orange").middle, 3.4)
                   for angle in range(0, 360, 45))
    face = "".join(dot(x, -1.4, 1.3, INK) for x in (-2.6, 2.6)) + line("M-3,2Q0,5 3,2", INK, 1.6)
    return rays + dot(0, 0, 9.4, colour("orange").outline) + dot(0, 0, 7.4, "#FFF6A6") + face


NIGHT = Colour("#7A7A96", "#34344C", "#17172A", "#07070F")
LABELS = {
    "vday": ("coral", place(heart(), 0, 0, .27, middle=(50, 48))),
    "bfday": (NIGHT, place(skin(star(0, 0, 14, 8, .3), "gold", width=3.6), 0, 0)),
    "sday": ("yellow", small_sun()),
    "regularday": ("green", fill(outline("%", 27, 0, 9.6), colour("green").outline, colour("green").outline, 5)
                   + fill(outline("%", 27, 0, 9.6), "#FFFFFF")),
}


@pictures("panels/{}label", LABELS)
def day_label(day):
    return corner_tag(*LABELS[day])


# ---- price tags, rosettes, strokes -------------------------------------------------------------------------------

@picture("panels/saleTag")
def sale_tag():
    """Round and red on a string, free in the middle."""
    string = line("M44,30C34,10 20,6 10,14", colour("sand").outline, 6.5) + line("M44,30C34,10 20,6 10,14", "#FFF3D6", 3.4)
    edge = ('<circle cx="74" cy="76" r="50" fill="none" stroke="#FFFFFF" stroke-width="3" stroke-dasharray="7 6" stroke-linecap="round"'
            ' opacity=".75"/>')
    eyelet = dot(45, 33, 7.5, colour("red").outline) + dot(45, 33, 5, colour("gold").middle) + dot(45, 33, 2.6, colour("red").outline)
    return string + skin(circle(74, 76, 59), "red", edge, (52, 40, 19, 8, -34), 6) + eyelet


@picture("panels/specialTag2")
def rosette():
    ends = "".join(place(skin("M-12,0H12L14,58L0,48L-14,58Z", "red", line("M-6,0V50M6,0V50", colour("red").light, 2.4, .6)), 65, 66, 1,
                         turn) for turn in (22, -22))
    frills = around(65, 54, lambda t: 46 + 3.6 * math.cos(16 * t))
    pleats = "".join(line("M%.1f,%.1fL%.1f,%.1f" % (*point(65, 54, 30, angle), *point(65, 54, 45, angle)), colour("gold").dark, 2.6, .7)
                     for angle in range(0, 360, 22))
    face_disc = skin(circle(65, 54, 30), "sand", line(circle(65, 54, 25), colour("gold").dark, 2.4, .8), width=4.5)
    return ends + skin(frills, "gold", pleats, (42, 24, 12, 5, -34)) + face_disc + place(gold_star(), 65, 53, .4, middle=(50, 54))


def brush_stroke(width, height, thick):
    """A red stroke that rises a little, thinner at its ends."""
    half, red, middle = thick / 2, colour("red"), width / 2
    rise = height / 2 - half - 1.5
    left, right = height / 2 + rise, height / 2 - rise
    shape = (f"M4,{left:.1f}Q{middle},{height / 2 - thick * .7:.1f} {width - 4},{right - half * .5:.1f}"
             f"Q{width - 1},{right:.1f} {width - 4},{right + half * .5:.1f}"
             f"Q{middle},{height / 2 + thick * .7:.1f} 6,{left + half * .5:.1f}Q2,{left + half * .4:.1f} 4,{left:.1f}Z")
    return fill(shape, red.middle, red.dark, .6)


@picture("panels/crossedLine")
def thin_stroke():
    return brush_stroke(110, 14, 2.2)


@picture("panels/crossedLine2")
def thick_stroke():
    return brush_stroke(130, 18, 3)


@picture("panels/ampersand")
def golden_and():
    shape = outline("&", 44, 21.5, 39)
    return skin(shape, "gold", gloss=(17, 12, 6, 3, -20), width=6)


@picture("panels/ratingStar")
def rating_star():
    return place(gold_star(), 28, 27.5, .56, middle=(50, 53))


@picture("panels/bonusStar")
def empty_burst():
    """A starfish-shaped burst for a price."""
    rays = f'<circle cx="55" cy="55" r="55" fill="{glow("#FFF3A6", .95)}"/>'
    shape = around(55, 55, lambda t: 43 + 7 * math.cos(10 * t))
    return rays + skin(shape, "gold", fill(circle(55, 55, 33), "#FFF9E0", opacity=.9), (33, 24, 9, 4, -36))


@picture("panels/ribbon")
def red_ribbon():
    red = colour("red")
    ends = "".join(place(skin("M4,24H66V62H4L18,43Z", red), 0 if way == 1 else 380, 0, (way, 1)) for way in (1, -1))
    folds = "".join(place(fill("M46,52L66,62V52Z", red.outline), 0 if way == 1 else 380, 0, (way, 1)) for way in (1, -1))
    return ends + folds + skin(box(46, 8, 288, 45, 6), red, line("M52,14H328M52,47H328", "#FFFFFF", 2.4, .5), (150, 16, 90, 4, 0))


# ---- ornaments of sale days --------------------------------------------------------------------------------------

@picture("panels/vday1")
def heart_garland():
    cord = "M6,14Q130,74 254,14"
    drawn = line(cord, ROPE.outline, 6) + line(cord, ROPE.light, 2.8)
    for i in range(7):
        share = (i + .5) / 7
        x, y, tones = 6 + 248 * share, 14 + 120 * share * (1 - share), ("coral", "red")[i % 2]
        size = .46 if i == 3 else .36
        ribs = "".join(line(f"M50,88L{50 + dx},{14 + abs(dx) * .1:.0f}", colour(tones).dark, 5, .5) for dx in (-26, 0, 26))
        shell = skin(heart_outline(50, 48, 43), tones, ribs, (27, 27, 11, 6.5, -32), 8)
        drawn += place(shell, x, y + 12, size, (.5 - share) * 26, (50, 40))
    return drawn


@picture("panels/bfday1")
def balloons():
    strings = line("M38,62Q48,84 62,98M66,50Q66,76 63,98M94,62Q80,82 64,98", "#FFF3D6", 2.6)
    drawn = ""
    for x, y, tones in ((36, 40, NIGHT), (96, 40, NIGHT), (66, 30, "gold")):
        drawn += skin(f"M{x},{y - 26}c16,0 23,12 23,25c0,15 -12,26 -23,29c-11,-3 -23,-14 -23,-29c0,-13 7,-25 23,-25z", tones,
                      gloss=(x - 8, y - 14, 7, 4, -34), width=4.5)
        drawn += fill(f"M{x - 4},{y + 33}L{x},{y + 27}L{x + 4},{y + 33}Z", colour(tones).outline)
    steel = colour("stone")
    hook = "M63,94V113M52,106Q54,115 63,115Q72,115 74,106M56,98H70"
    return strings + drawn + line(hook, steel.outline, 8) + line(hook, steel.light, 3.6)


@picture("panels/bfday2")
def golden_streamers():
    """They burst from the upper right corner."""
    drawn = ""
    for i, tones in enumerate(("orange", "gold", "yellow", "gold", "orange")):
        angle, spots = 170 - 17 * i, []
        for step in range(12):
            x, y = point(116, 13, 9.6 * step, angle)
            spots.append(point(x, y, 5.5 * math.sin(step * 1.5 + i), angle + 90))
        path = curve(spots, closed=False)
        drawn += (line(path, colour(tones).outline, 8.5) + line(path, colour(tones).middle, 4.8)
                  + place(line(path, colour(tones).light, 1.6, .9), -.8, -.8))
    bits = "".join(place(fill(box(-4, -3, 8, 6, 1.5), tone, colour("gold").outline, 2), x, y, 1, turn)
                   for x, y, tone, turn in ((26, 40, "#FFF0A0", 20), (50, 76, "#FF8A2B", -30), (82, 100, "#FFC630", 40),
                                            (18, 96, "#FFC630", 10), (76, 78, "#FFF0A0", -14)))
    return drawn + bits


def shopping_bag(tones):
    """A paper bag, 40 by 46."""
    handle = line("M12,14V8Q12,3 20,3Q28,3 28,8V14", colour(tones).outline, 4)
    return (handle + skin(box(4, 13, 32, 30, 4), tones, fill("M0,13H40V20H0Z", "#FFFFFF", opacity=.35), width=4.5)
            + place(piece(2), 20, 31, .2, middle=(38, 38)))


@picture("panels/bfday3")
def shopping_crab():
    bags = place(shopping_bag("coral"), 2, 62, .98) + place(shopping_bag("violet"), 78, 62, .98)
    return place(guide("happy", left=-60, right=70), 60, 56, .52, middle=(98, 106)) + bags


@picture("panels/bfday4")
def chest_of_stars():
    inside = "".join(place(gold_star(), x, y, .32, turn, (50, 54)) for x, y, turn in ((46, 62, -14), (80, 54, 6), (114, 62, 16)))
    jumping = "".join(place(gold_star(), x, y, size, turn, (50, 54))
                      for x, y, size, turn in ((26, 22, .24, -20), (60, 12, .2, 10), (94, 20, .26, 24)))
    return place(open_chest(3, inside), 60, 68, .56, middle=(80, 71)) + jumping
