"""Treasure: the three chests, closed and open, and the presents. Chests are 160 by 142, their lid opens at y = 74."""
from typing import NamedTuple

from .colour import INK, colour
from .paint import glow, linear, radial
from .shape import box, circle, fan, point, polygon
from .skin import cut, dot, fill, line, place, skin
from .things import gold_star


class ChestLook(NamedTuple):
    planks: str
    bands: str
    lock: str


CHESTS = {1: ChestLook("wood", "gold", "keyhole"), 2: ChestLook("blue", "stone", "shell"), 3: ChestLook("red", "gold", "jewel")}
LID = "M8,76V58C8,26 36,12 80,12C124,12 152,26 152,58V76Z"
TRUNK = "M14,70H146V126Q146,138 134,138H26Q14,138 14,126Z"
INSIDE = "M20,76V52C20,26 44,14 80,14C116,14 140,26 140,52V76Z"


def chest(kind=1):
    """A closed chest: 1 wood with brass, 2 blue with silver and a shell, 3 red with gold and a jewel."""
    return chest_trunk(kind) + chest_lid(kind) + chest_lock(kind)


def open_chest(kind=1, content="", light="#FFE27A"):
    """The lid thrown back and light inside. content: markup of what lies in it, above the edge y = 78."""
    tones, look = colour(CHESTS[kind].planks), CHESTS[kind]
    lining = fill(INSIDE, linear((0, tones.outline), (1, tones.dark)))
    halo = radial((0, "#FFFFFF"), (.35, light), (.6, light, .7), (1, light, 0))
    gleam = f'<ellipse cx="80" cy="78" rx="84" ry="62" fill="{halo}"/>'
    back = skin("M6,78V46C6,16 34,2 80,2C126,2 154,16 154,46V78Z", look.bands, width=5)
    edge = skin(box(8, 68, 144, 13, 5), look.bands, width=5, rim=False) + line("M15,72.5H145", "#FFFFFF", 2.6, .55)
    return back + fill(INSIDE, tones.outline, tones.outline, 4) + lining + cut(INSIDE, gleam) + content + chest_trunk(kind) + edge \
        + chest_lock(kind, 4)


def chest_trunk(kind=1):
    """The lower part of a chest."""
    look = CHESTS[kind]
    planks = line("M14,104H146", colour(look.planks).dark, 3) + fill("M14,70H146V84H14Z", colour(look.planks).outline, opacity=.35)
    return skin(TRUNK, look.planks, planks) + _band(28, 72, 66, look.bands) + _band(114, 72, 66, look.bands)


def chest_lid(kind=1):
    """The closed lid with its rim."""
    look = CHESTS[kind]
    planks = line("M0,47H160", colour(look.planks).dark, 3)
    drawn = skin(LID, look.planks, planks + cut(LID, _band(28, 4, 70, look.bands) + _band(114, 4, 70, look.bands)), (72, 25, 24, 6.5, -4))
    return drawn + skin(box(4, 66, 152, 15, 5), look.bands, width=5, rim=False) + line("M12,71H148", "#FFFFFF", 3, .55)


def chest_lock(kind=1, down=0):
    """What holds the lid: a plate with a keyhole, a fan shell or a jewel."""
    look = CHESTS[kind]
    plate = skin("M62,60H98V84Q98,99 80,102Q62,99 62,84Z", look.bands, width=5, gloss=(73, 66, 8, 3.5, 0))
    if look.lock == "shell":
        shape, joints = fan(80, 84, 26)
        ribs = "".join(line(f"M80,95L{x:.1f},{y:.1f}", colour("coral").dark, 2.4, .7) for x, y in joints[1:-1])
        plate = skin(shape, "coral", ribs, (72, 67, 9, 4.5, -20), 5)
    elif look.lock == "jewel":
        gem = polygon([(80, 66), (92, 79), (80, 94), (68, 79)], 3)
        plate += skin(gem, "green", fill("M80,66L92,79H68Z", "#FFFFFF", opacity=.45), width=4, rim=False)
    else:
        plate += dot(80, 79, 5.5, colour("wood").outline) + line("M80,80V90", colour("wood").outline, 5)
    return place(plate, 0, down)


def _band(x, y, height, tones):
    """An upright band of metal with two rivets."""
    tones = colour(tones)
    rivets = "".join(dot(x + 9, at, 2.6, tones.light) for at in (y + 20, y + height - 12))
    return (skin(box(x, y, 18, height, 4), tones, width=4.5, rim=False) + line(f"M{x + 4.5},{y + 6}V{y + height - 6}", tones.light, 3, .8)
            + rivets)


def present(tones="teal", ribbon="orange"):
    """A wrapped present with a bow, 100 by 100."""
    ribbons = colour(ribbon)
    bow = "".join(place(skin("M0,0C-8,-20 -30,-26 -34,-14C-37,-3 -18,4 0,0Z", ribbon, width=5, gloss=(-22, -14, 7, 3, 20)), 50, 32,
                        (side, 1))
                  for side in (1, -1))
    stripe = (fill("M40,30H60V100H40Z", ribbons.middle) + line("M40,30V100M60,30V100", ribbons.outline, 2.5)
              + line("M45,52V90", ribbons.light, 3, .8))
    shade = fill("M0,46H100V56H0Z", colour(tones).outline, opacity=.3)
    return (skin(box(13, 44, 74, 50, 8), tones, stripe + shade) + skin(box(7, 32, 86, 20, 7), tones, stripe, (24, 38, 10, 3.2, 0))
            + bow + skin(circle(50, 31, 8), ribbon, width=4.5, rim=False))


def hourglass(sand="blue"):
    """A brass hourglass, 100 by 100."""
    glass = "M30,16H70C70,38 56,44 56,50C56,56 70,62 70,84H30C30,62 44,56 44,50C44,44 30,38 30,16Z"
    grains = fill("M20,32H80V50H20ZM20,90Q50,58 80,90Z", colour(sand).middle) + line("M50,48V76", colour(sand).middle, 4)
    shape = fill(glass, INK, INK, 6) + fill(glass, "#E6FAFF") + cut(glass, grains) + line("M38,22C38,32 43,37 46,42", "#FFFFFF", 4, .9)
    return shape + "".join(skin(box(20, y, 60, 12, 5), "gold", width=5, gloss=(34, y + 4, 9, 2.2, 0)) for y in (6, 82))


def treasure_map(stars=((26, -20),), size=.36):
    """A small map with a winding path and stars on it, around (0, 0), 100 wide."""
    sheet = polygon([(-46, -32), (-16, -40), (16, -32), (46, -40), (46, 32), (16, 40), (-16, 32), (-46, 40)], 6)
    folds = fill("M-16,-44H16V44H-16Z", "#D9B57A", opacity=.45)
    path = ('<path d="M-32,20C-30,-14 -6,-20 0,2C6,24 24,16 24,-10" fill="none" stroke-width="7" stroke-dasharray="1 12"'
            f' stroke-linecap="round" stroke="{colour("red").middle}"/>')
    return skin(sheet, "sand", folds + path) + "".join(place(gold_star(), x, y, size, middle=(50, 50)) for x, y in stars)


def heap(thing, places, scale):
    """Things laid over each other: heap(coin(), ((x, y, turn), ...), .4); places are their middles, things 100 by 100."""
    return "".join(place(thing, x, y, scale, turn, (50, 50)) for x, y, turn in places)


def sunburst(size, tone="#FFF3A6", count=14, strength=.75):
    """A round burst of soft light that fades outwards."""
    r, half = size / 2, 180 / count / 2
    beams = "".join("M%.1f,%.1fL%.1f,%.1fL%.1f,%.1fZ" % (r, r, *point(r, r, r, 360 * i / count - half),
                                                         *point(r, r, r, 360 * i / count + half))
                    for i in range(count))
    core = radial((0, "#FFFFFF", strength), (.3, tone, strength), (1, tone, 0))
    return fill(beams, glow(tone, strength)) + f'<circle cx="{r}" cy="{r}" r="{r * .8:.1f}" fill="{core}"/>'
