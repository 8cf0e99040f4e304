"""The 13 scenes: what grows and stands there, drawn once for one side and used in every view of a scene.

A group stands on the line y = 0 and reaches about 400 to the right and 520 up; `side` tells left (0) from right (1).
"""
import random

from art.kit import *
from art.registry import pictures

NUMBERS = range(1, 14)


def tint(number, tone):
    """A whole colour from one tone, shaded with the scene's own water."""
    below = SCENES[number].below
    return Colour(mix(tone, "#FFFFFF", 0.5), tone, mix(tone, below, 0.45), mix(mix(tone, below, 0.6), "#000000", 0.25))


def accent(number, second=False):
    return tint(number, SCENES[number].accents[second])


def stand(content, x, scale=1, y=0):
    return place(content, x, y, scale)


# ---- things, each standing on (0, 0) -----------------------------------------------------------------------------


def coral_head(r, tones):
    """A round coral with winding grooves."""
    dome = f"M{-r},0C{-r * 1.05:.0f},{-r * .9:.0f} {-r * .5:.0f},{-r * 1.15:.0f} 0,{-r * 1.12:.0f}C{r * .5:.0f},{-r * 1.15:.0f} {r * 1.05:.0f},{-r * .9:.0f} {r},0Z"
    grooves = "".join(
        line(
            f"M{-r * .9:.0f},{-r * y:.0f}q{r * .22:.0f},{-r * .16:.0f} {r * .45:.0f},0t{r * .45:.0f},0t{r * .45:.0f},0t{r * .45:.0f},0",
            tones.dark,
            r * 0.05,
            0.55,
        )
        for y in (0.2, 0.45, 0.7, 0.95)
    )
    return skin(dome, tones, grooves, (-r * 0.4, -r * 0.85, r * 0.3, r * 0.12, -24), width=6)


def terrace(tones, widths, step=58):
    """Coral plates in steps, the widest below."""
    drawn = ""
    for level, width in reversed(list(enumerate(widths))):
        top = -(level + 1) * step
        plate = box(-width / 2, top, width, step + 16, 24)
        fringe = line(f"M{-width / 2 + 14:.0f},{top + 26}" + f"q10,12 20,0" * int((width - 28) / 20), tones.dark, 4, 0.6)
        drawn = skin(plate, tones, fringe, (-width * 0.2, top + 10, width * 0.2, 5, 0), width=6) + drawn
    return drawn


def seaweed(height, tones, width=26, lean=20):
    vein = line(
        f"M{width / 2},0C{-width * .4:.0f},{-height * .35:.0f} {width * 1.5:.0f},{-height * .6:.0f} {width / 2 + lean},{-height * .96:.0f}",
        tones.dark,
        4,
        0.6,
    )
    return skin(blade(0, 0, width, height, lean), tones, vein, width=6)


def ship_side():
    """The bow of an old ship with a broken mast."""
    wood_tones, rope = colour("wood"), colour("sand")
    mast = skin("M150,-190L158,-470Q164,-480 172,-470L184,-180Z", wood_tones, width=6)
    yard = skin(box(70, -420, 190, 18, 9), wood_tones, width=5)
    stay = line("M165,-462Q90,-330 20,-250M165,-462Q260,-320 330,-214", rope.dark, 5)
    hull = "M-60,0C-52,-120 -20,-210 20,-262Q60,-214 160,-206T340,-222L366,0Z"
    planks = "".join(line(f"M-60,{y}Q120,{y + 34} 370,{y - 4}", wood_tones.dark, 5, 0.6) for y in (-190, -146, -102, -58, -14))
    holes = "".join(
        fill(circle(x, -118, 21), "#2A1606") + line(circle(x, -118, 21), colour("gold").dark, 7) for x in (90, 180, 270)
    )
    return stay + mast + yard + skin(hull, wood_tones, planks, (60, -190, 40, 10, 18), width=7) + holes


def marble_column(height, broken=False):
    marble = Colour("#FFFFFF", "#EFEADF", "#B9B4B6", "#6B6A7E")
    flutes = "".join(line(f"M{x},{-height}V0", marble.dark, 5, 0.5) for x in (-24, -8, 8, 24))
    top = (
        f"M-36,-26V{-height + 20}L-14,{-height + 44}L6,{-height + 6}L22,{-height + 34}L36,{-height + 14}V-26Z"
        if broken
        else box(-36, -height, 72, height, 4)
    )
    drawn = skin(top, marble, flutes, width=6) + skin(box(-52, -28, 104, 28, 8), marble, width=6)
    if not broken:
        drawn += skin(box(-54, -height - 30, 108, 34, 10), marble, width=6) + line(
            f"M-40,{-height - 12}H40", colour("gold").middle, 7
        )
    return drawn


def crystal(height, width, tones, lean=0):
    """A tall crystal of three faces."""
    tip, half = (lean, -height), width / 2
    shoulder = -height + width * 0.8
    outer = polygon([(-half, 0), (-half + lean * 0.7, shoulder), tip, (half + lean * 0.7, shoulder + 10), (half, 0)], 4)
    bright = f"M{-half * .2:.0f},0L{-half * .2 + lean * .7:.0f},{shoulder + 16:.0f}L{tip[0]},{tip[1]}L{-half + lean * .7:.0f},{shoulder:.0f}L{-half},0Z"
    return skin(outer, tones, fill(bright, "#FFFFFF", opacity=0.4), width=6)


def crystals(number, side):
    pink, blue = accent(number), accent(number, True)
    group = (
        (60, 330, 92, pink, -16),
        (150, 250, 80, blue, 18),
        (10, 200, 74, blue, -26),
        (230, 170, 70, pink, 30),
        (100, 150, 66, pink, 4),
    )
    shine = f'<ellipse cx="110" cy="-130" rx="260" ry="240" fill="{glow(SCENES[number].accents[side], .4)}"/>'
    return shine + "".join(stand(crystal(height, width, tones, lean), x) for x, height, width, tones, lean in group)


def iceberg(points, tones):
    shape = polygon(points, 10)
    (x0, y0), (x1, y1) = points[1], points[2]
    return skin(shape, tones, fill(f"M{x0},{y0}L{x1},{y1}L{x1 + 30},{0}L{x0 + 10},0Z", "#FFFFFF", opacity=0.55), width=6)


def rock(points, tones, cracks="", glow_tone=None):
    """A dark rock; cracks glow in that tone."""
    lit = (
        line(cracks, mix(glow_tone, "#000000", 0.35), 15, 0.7) + line(cracks, glow_tone, 8) + line(cracks, "#FFF0A0", 3)
        if cracks
        else ""
    )
    return skin(polygon(points, 16), tones, lit, width=7)


def chimney(height, number):
    stone = Colour("#8E6A84", "#59405C", "#2C1D34", "#170D1E")
    body = [(-62, 0), (-34, -height * 0.6), (-30, -height), (30, -height), (38, -height * 0.5), (66, 0)]
    cracks = f"M-30,-10L-8,{-height * .3:.0f}L-18,{-height * .55:.0f}L6,{-height * .8:.0f}M40,-14L18,{-height * .34:.0f}"
    ember = SCENES[number].accents[0]
    smoke = "".join(
        place(bubble(size), x, -height - y) for size, x, y in ((26, -16, 44), (38, -2, 96), (20, 20, 70), (48, -34, 160))
    )
    heat = f'<ellipse cx="0" cy="{-height:.0f}" rx="90" ry="70" fill="{glow(ember, .7)}"/>'
    return heat + rock(body, stone, cracks, ember) + fill(ellipse(0, -height + 4, 27, 8), "#FFD04A", "#170D1E", 5) + smoke


def great_shell(size, tones):
    """An open fan shell like a palace wall, with a pearl."""
    shape, joints = fan(0, -size * 0.56, size)
    ribs = "".join(line(f"M0,0L{x:.0f},{y:.0f}", tones.dark, size * 0.05, 0.5) for x, y in joints[1:-1])
    return skin(shape, tones, ribs, (-size * 0.3, -size * 1.05, size * 0.26, size * 0.09, -24), width=7)


def pearl_lamp(r):
    return f'<circle cx="0" cy="{-r}" r="{r * 2.6:.0f}" fill="{glow("#FFFFFF", .7)}"/>' + place(
        piece(5), 0, -r, r / 31, middle=(38, 38)
    )


def roots(number, side):
    """Arched roots that come down from a trunk beyond the edge."""
    bark = Colour("#C79A68", "#8A5A32", "#54361E", "#2E1C0E")
    arches = [
        "M-60,-520C60,-500 120,-330 130,0",
        "M-60,-430C20,-420 60,-240 50,0",
        "M-60,-560C150,-560 240,-360 250,0",
        "M110,-360C190,-330 200,-160 190,0",
        "M-60,-330C-20,-310 -20,-120 -20,0",
    ]
    leaves = "".join(
        place(skin("M0,0C14,-26 44,-30 66,-12C44,6 18,12 0,0Z", "kelp", width=5), x, y, turn=turn)
        for x, y, turn in ((120, -470, 20), (200, -420, 60), (40, -520, -10), (230, -300, 80))
    )
    return branches(arches, bark, [52, 40, 46, 26, 34]) + leaves


def lantern(r, tone):
    """A floating light."""
    return (
        f'<circle r="{r * 3.6:.0f}" fill="{glow(tone, .55)}"/>'
        + fill(circle(0, 0, r), tone, "#FFFFFF", r * 0.22)
        + dot(-r * 0.3, -r * 0.3, r * 0.28, "#FFFFFF", 0.9)
    )


def cliff(number, side):
    stone = Colour("#5A78C4", "#324A94", "#162258", "#0A1236")
    drawn = rock([(-90, 0), (-90, -560), (60, -540), (110, -400), (80, -300), (190, -190), (170, -90), (270, 0)], stone)
    moss = "".join(
        line(f"M{x},{y}q20,14 44,2", stone.light, 6, 0.5) for x, y in ((10, -430), (30, -260), (90, -140), (-10, -100))
    )
    lights = ((150, -440, 13, 0), (250, -330, 17, 1), (60, -330, 10, 1), (330, -210, 12, 0), (210, -60, 11, 1))
    return drawn + moss + "".join(place(lantern(r, SCENES[number].accents[second]), x, y) for x, y, r, second in lights)


def meadow(number, side):
    chance, silver, blue = random.Random(side), accent(number), accent(number, True)
    return "".join(
        stand(seaweed(110 + chance.random() * 210 * (1 - x / 520), (silver, blue)[i % 2], 15, 14 + chance.random() * 44), x)
        for i, x in enumerate(range(-30, 400, 21))
    )


def rainbow_reef(number, side):
    tones = ("red", "orange", "yellow", "green", "teal", "blue", "purple")
    heights = (330, 280, 300, 220, 240, 170, 130)
    drawn = ""
    for i, (name, height) in enumerate(zip(tones, heights)):
        x = -10 + i * 56
        limbs = [
            f"M{x},4C{x - 6},{-height * .4:.0f} {x - 26},{-height * .6:.0f} {x - 22},{-height * .82:.0f}",
            f"M{x},4V{-height}",
            f"M{x},4C{x + 6},{-height * .35:.0f} {x + 26},{-height * .5:.0f} {x + 22},{-height * .7:.0f}",
        ]
        drawn += branches(limbs, name, 21)
    return drawn + stand(great_shell(70, colour("gold")), 330)


def shallows(number, side):
    pink, amber = accent(number), accent(number, True)
    return (
        stand(coral_head(150, pink), 40)
        + stand(coral_head(96, amber), 210)
        + stand(coral_head(54, pink), 320)
        + stand(seaweed(250, colour("kelp")), 128)
        + stand(seaweed(180, colour("kelp"), lean=-18), 156)
        + stand(coral_head(60, amber), -20, y=10)
    )


def terraces(number, side):
    rose, orange = accent(number), accent(number, True)
    return (
        stand(terrace(rose, (330, 260, 190, 130)), 60)
        + stand(terrace(orange, (190, 140, 90), 46), 236)
        + stand(place(coral(), 0, 0, 1.1, middle=(70, 132)), 350)
        + stand(place(coral("orange"), 0, 0, 0.9, middle=(70, 132)), 60, y=-228)
    )


def kelp_forest(number, side):
    light, dark = accent(number), accent(number, True)
    far = "".join(
        stand(seaweed(height, dark, 40, lean), x) for x, height, lean in ((90, 560, 10), (230, 460, -20), (330, 300, 26))
    )
    near = "".join(
        stand(seaweed(height, light, 46, lean), x)
        for x, height, lean in ((-30, 600, 34), (40, 520, -14), (160, 400, 30), (270, 240, -10))
    )
    return far + near + stand(coral_head(50, tint(number, "#8FA05A")), 380) + stand(coral_head(70, tint(number, "#8FA05A")), 110)


def wreck(number, side):
    if side:
        chest_and_barrel = place(chest(), 40, -130, 0.95) + stand(coral_head(46, tint(number, "#9FB3C2")), 260)
        return stand(marble_free_mast(), 0) + chest_and_barrel
    return stand(ship_side(), 10)


def marble_free_mast():
    """Ribs of the ship's hull that stick out of the sand."""
    ribs = [
        f"M{x},6C{x - 20},{-height * .5:.0f} {x + 20},{-height * .9:.0f} {x + 66},{-height}"
        for x, height in ((-40, 420), (50, 360), (140, 290), (220, 200))
    ]
    return branches(ribs, "wood", [34, 32, 28, 24])


def ruins(number, side):
    steps = "".join(
        skin(box(-80, -28 * level, 420 - 90 * level, 30, 5), Colour("#FFFFFF", "#EFEADF", "#B9B4B6", "#6B6A7E"), width=5)
        for level in (1, 2)
    )
    tall = ((20, 420, False), (130, 300, True)) if not side else ((0, 330, True), (110, 400, False))
    return (
        "".join(stand(marble_column(height, broken), x, y=-50) for x, height, broken in tall)
        + steps
        + stand(seaweed(150, colour("kelp")), 250)
        + stand(seaweed(110, colour("kelp"), lean=-16), 290)
    )


def ice_bay(number, side):
    ice = Colour("#FFFFFF", "#DDF3FF", "#8FC8EE", "#5B93BE")
    far = iceberg([(-90, 0), (-70, -470), (30, -520), (90, -330), (170, -260), (210, 0)], ice)
    return (
        far
        + stand(iceberg([(0, 0), (16, -180), (80, -250), (140, -130), (170, 0)], ice), 160)
        + stand(iceberg([(0, 0), (20, -80), (70, -100), (100, 0)], ice), 320)
    )


def vents(number, side):
    stone = Colour("#8E6A84", "#59405C", "#2C1D34", "#170D1E")
    wall = rock(
        [(-90, 0), (-90, -430), (0, -400), (40, -240), (110, -180), (130, 0)],
        stone,
        "M-60,-20L-30,-120L-50,-220L-10,-330M40,-10L30,-100",
        SCENES[number].accents[0],
    )
    return wall + stand(chimney(300 - 60 * side, number), 170) + stand(chimney(150 + 30 * side, number), 300)


def palace(number, side):
    cream, rose = accent(number), accent(number, True)
    return (
        stand(great_shell(250, rose), 60)
        + stand(great_shell(150, cream), 230)
        + stand(great_shell(86, rose), 350)
        + stand(pearl_lamp(30), 150)
        + stand(pearl_lamp(22), 300)
        + stand(pearl_lamp(18), 400)
    )


GROUPS = {
    1: shallows,
    2: terraces,
    3: kelp_forest,
    4: wreck,
    5: ruins,
    6: crystals,
    7: ice_bay,
    8: vents,
    9: palace,
    10: roots,
    11: cliff,
    12: meadow,
    13: rainbow_reef,
}


# ---- views -------------------------------------------------------------------------------------------------------


def sides(number, width, ground_line, scale, left=0):
    """The scene's things at both edges, the right ones mirrored, a little smaller and nearer."""
    return place(GROUPS[number](number, left), 0, ground_line, scale) + place(
        GROUPS[number](number, 1), width + 30 * scale, ground_line + 14 * scale, (-scale * 0.84, scale * 0.84)
    )


def sky_light(number, width):
    """What shines from above in some scenes."""
    if number == 12:
        return f'<circle cx="{width * .62:.0f}" cy="{width * .1:.0f}" r="{width * .16:.0f}" fill="{glow("#FFFFFF", .8)}"/>' + dot(
            width * 0.62, width * 0.1, width * 0.055, "#FFFFFF", 0.85
        )
    return ""


@pictures("olvara{}", NUMBERS)
def scene(number):
    """The scene that the player looks after."""
    things = sky_light(number, 2048) + sides(number, 2048, 900, 1.3)
    return backdrop(number, 2048, 1024, 850, things)


@pictures("olvara/olvara{}.jpg", NUMBERS)
def flat_scene(number):
    return place(scene(number), 0, 0, (1920 / 2048, 1080 / 1024))


@pictures("olvara/mini/olvara{}", NUMBERS)
def small_scene(number):
    """A little window on the scene."""
    frame = box(3, 3, 184, 144, 18)
    view = place(backdrop(number, 1024, 800, 660, sides(number, 1024, 700, 0.95)), 0, 0, 0.1875)
    return cut(frame, view) + line(frame, "#FFFFFF", 4)


@pictures("back{}", NUMBERS)
def level_background(number):
    """Upright, with the ground where a lying phone still shows it."""
    near = sides(number, 1024, 2240, 1.1, left=1)
    return backdrop(number, 1024, 2220, 1330, sky_light(number, 1024) + sides(number, 1024, 1386, 0.7) + near, dim=0.18)
