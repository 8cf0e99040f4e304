"""How a level ends: the great shell opens or closes, a dolphin leaps when all goals are met."""
import math
import random

from art.kit import *
from art.registry import clip
from art.splash import BUBBLE, LIGHT
from art.timeline import Clip, Key, Layer, Part, Sequence

# ---- the great fan shell; all parts are placed by the middle of its hinge ----------------------------------------

WIDTH, HEIGHT = 700, 560
HINGE = (350, 400)
MOTHER_OF_PEARL = Colour("#FFFFFF", "#FFF0F4", "#F3B9CE", "#8E2A55")


def valve(tones, inside=False):
    """The upper half, 320 by 200, standing on its hinge at (160, 190)."""
    joints = [point(160, 188, 138, 188 + 164 * i / 7) for i in range(8)]
    path = "M118,190L%.1f,%.1f" % joints[0]
    for start, end in zip(joints, joints[1:]):
        r = math.dist(start, end) / 2 * 1.08
        path += "A%.1f,%.1f 0 0 1 %.1f,%.1f" % (r, r, *end)
    path += "L202,190Q160,200 118,190Z"
    tones = colour(tones)
    ribs = "".join(line(f"M160,200L{x:.1f},{y:.1f}", tones.dark, 7, .5 if inside else .85) for x, y in joints[1:-1])
    rims = line("M52,150A112,112 0 0 1 268,150", tones.dark, 5, .35) if inside else ""
    return skin(path, tones, ribs + rims, None if inside else (96, 78, 30, 12, -32), 7)


def bowl():
    """The lower half with its scalloped lip, 340 by 130; the hinge is at (170, 34)."""
    tones = colour("coral")
    shape = "M12,34C20,96 90,122 170,122C250,122 320,96 328,34Z"
    ribs = "".join(line(f"M170,10L{170 + x},130", tones.dark, 6, .8) for x in (-130, -78, -28, 28, 78, 130))
    lip = "M6,32Q6,18 24,18H316Q334,18 334,32" + "q-20.5,26 -41,0" * 8 + "Z"
    return skin(shape, tones, ribs, (70, 74, 22, 9, 30), 7) + skin(lip, MOTHER_OF_PEARL, width=6)


LID, INNER_LID = Part(valve("coral"), 320, 204, pivot=(160, 190)), Part(valve(MOTHER_OF_PEARL, True), 320, 204, pivot=(160, 190))
BOWL = Part(bowl(), 340, 128, pivot=(170, 34))
PEARL = Part(place(piece(5), 0, 0, 1.5), 114, 114, pivot=(57, 104))
RAYS = Part(sunburst(460, "#FFF3A6", 18, .95), 460, 460, density=1)
FISH = {tones: Part(fish(tones, fins), 170, 142) for tones, fins in (("yellow", "blue"), ("coral", "violet"), ("teal", "orange"))}
GOLD_DUST = Part(sparkle(14, 14, 13, colour("gold").middle) + sparkle(14, 14, 8, "#FFFDE0"), 28, 28)


SHUT = (HINGE[0], HINGE[1] + 22)  # the closed lid lies over the lip


def lid_moves(start, end, opening=True, first=1):
    """The lid turns over its hinge: first its back is seen, then its inside, or the other way round. Keys of both sides."""
    half = (start + end) // 2
    if opening:
        back = [Key(first, *SHUT, (1.08, .66), 0, 1, "hold"), Key(start, scale=(1.08, .66), ease="in"), Key(half, *HINGE, (1.05, .04))]
        inside = [Key(half, *HINGE, (1.05, .04), 0, 1, "out"), Key(end - 3, scale=(1, 1.1), ease="inOut"), Key(end + 4, scale=(1, 1))]
        return back, inside
    inside = [Key(first, *HINGE, 1, 0, 1, "hold"), Key(start, scale=1, ease="in"), Key(half, scale=(1.05, .04))]
    back = [Key(half, *HINGE, (1.05, .04), 0, 1, "out"), Key(end, *SHUT, (1.08, .7), ease="inOut"), Key(end + 5, scale=(1.08, .66))]
    return back, inside


def fading(keys, start, end):
    """The same keys, fading away at the end."""
    return [*keys, Key(start, alpha=1), Key(end, alpha=0)]


def looping(across, down, late, first=12, last=96):
    """Keys around the shell in an oval; a fish turns at the sides, is smaller behind, and fades in and out."""
    keys = []
    for step in range(17):
        angle = 2 * math.pi * (step / 16 * 1.25 + late)
        facing = max(-1, min(1, 2.6 * math.cos(angle)))
        size = .5 + .1 * math.cos(angle)
        x, y = 350 + across * math.sin(angle), 300 + down * math.cos(angle) - 60 * math.sin(angle * .5) ** 2
        keys.append(Key(first + step * (last - first) / 16, x, y, (facing * size if abs(facing) > .08 else .04, size),
                        -10 * math.sin(2 * angle), 0 if step in (0, 16) else 1))
    return keys


def rising(count, length, seed):
    """Bubbles that spread as they rise from the shell."""
    chance, layers = random.Random(seed), []
    for i in range(count):
        x, start, size = 170 + 24 * i, 20 + i * 23 % 44, chance.uniform(.6, 1.5)
        keys = [Key(start, 350 + (x - 350) * .3, 370, size * .4, 0, 0, "out"), Key(start + 8, x, 300, size, 0, .95),
                Key(start + 30, x + 10, 90, alpha=0)]
        layers.append(Layer(f"bubble{i}", BUBBLE, keys, start, min(length, start + 30)))
    return layers


def raining(count, length, seed):
    """Golden glitter that falls over the whole width."""
    chance, layers = random.Random(seed), []
    for i in range(count):
        x, start, size = chance.uniform(40, 660), 18 + i * 37 % 46, chance.uniform(.5, 1.2)
        keys = [Key(start, x, chance.uniform(-10, 60), size, 0, 0), Key(start + 4, alpha=1),
                Key(start + 24, x + 16, 360, size, chance.uniform(180, 500)), Key(start + 32, x + 10, 470, alpha=0)]
        layers.append(Layer(f"glitter{i}", GOLD_DUST, keys, start, min(length, start + 32)))
    return layers


@clip("ending_animations1", "levelCompleteAnim")
def won():
    """Shell, light, fish and golden glitter."""
    length, (x, y) = 100, HINGE
    back, inside = lid_moves(9, 22)
    enter = [Key(1, x, y, .2, 0, 0, "out"), Key(6, scale=1.08, alpha=1, ease="inOut"), Key(9, scale=1)]
    back[0:1] = [Key(1, *SHUT, (.2, .12), 0, 0, "out"), Key(6, scale=(1.16, .71), alpha=1, ease="inOut")]
    shine = [Key(14, x, y - 70, .1, 0, 0, "out"), Key(26, scale=1.25, turn=20, alpha=1), Key(84, scale=1.3, turn=70), Key(96, alpha=0)]
    jewel = [Key(15, x, y, .1, 0, 0, "out"), Key(22, y=y - 12, scale=1.15, alpha=1, ease="inOut"), Key(28, y=y + 4, scale=1)]
    layers = [Layer("rays", RAYS, shine, 14), Layer("inside", INNER_LID, fading(inside, 88, 98), 15),
              Layer("pearl", PEARL, fading(jewel, 88, 98), 15), Layer("bowl", BOWL, fading(enter, 88, 98)), Layer("lid", LID, back, 1, 15)]
    layers += [Layer(f"fish{i + 1}", part, looping(250 - 24 * i, 70 + 16 * i, i / 3), 12) for i, part in enumerate(FISH.values())]
    return Clip(WIDTH, HEIGHT, [Sequence("play", length, layers + rising(16, length, 12) + raining(26, length, 5))])


SHRUG = ((1, 60, 250, (.62, .62), -6), (24, 150, 290, (.62, .62), 10), (48, 146, 284, (.62, .62), 8), (54, 146, 270, (.67, .55), 2),
         (60, 146, 289, (.59, .66), 6), (66, 146, 284, (.62, .62), 6), (80, 140, 290, (.62, .62), 6))


@clip("ending_animations2", "levelFailAnim")
def lost():
    """The shell closes slowly; a little fish looks at it and shrugs."""
    length, (x, y) = 90, HINGE
    back, inside = lid_moves(16, 46, opening=False)
    arrive = [Key(1, x, y, .9, 0, 0, "out"), Key(8, scale=1, alpha=1)]
    jewel = [Key(1, x, y + 4, .9, 0, 0, "out"), Key(8, scale=1, alpha=1, ease="hold"), Key(20, scale=1, ease="in"),
             Key(31, y=y + 30, scale=.7)]
    looks = [Key(frame, at, high, size, turn, 0 if frame == 1 else 1, "inOut") for frame, at, high, size, turn in SHRUG]
    sad = Part(fish(look=(.3, .15), mouth=-22), 170, 142)
    layers = [Layer("inside", INNER_LID, arrive + inside[1:], 1, 31), Layer("pearl", PEARL, jewel, 1, 31),
              Layer("bowl", BOWL, fading(arrive, 78, 89)), Layer("lid", LID, fading(back, 78, 89), 31),
              Layer("fish", sad, fading(looks, 81, 89))]
    for i in range(6):
        start, left = 40 + 4 * i, 260 + 36 * i
        keys = [Key(start, left, 300, .5, 0, 0, "out"), Key(start + 5, scale=.6 + i % 3 * .25, alpha=.9),
                Key(start + 30, left + 6, 450, alpha=0)]
        layers.append(Layer(f"bubble{i}", BUBBLE, keys, start, min(length, start + 30)))
    return Clip(WIDTH, HEIGHT, [Sequence("play", length, layers)])


# ---- all goals met -----------------------------------------------------------------------------------------------

def dolphin():
    """Leaps to the right, 240 by 170."""
    tones = Colour("#BDEBFF", "#3E9FE8", "#1658B0", "#0A2F70")
    back_fin = skin("M104,44C100,22 84,12 70,10C74,26 74,40 78,54Z", tones)
    tail = skin("M34,128C18,122 8,128 4,140C16,142 24,140 30,144C28,152 30,160 38,164C48,156 50,142 46,130Z", tones)
    shape = ("M30,134C44,84 84,38 140,32C164,30 180,38 190,50C204,52 216,58 226,66C228,74 222,76 214,76C200,78 188,78 178,82"
             "C150,96 96,100 58,124C48,132 38,142 30,134Z")
    pale = fill("M44,140C80,104 140,92 178,80C196,74 214,74 230,70V100H60Z", "#F2FBFF", opacity=.95)
    flipper = skin("M136,82C134,104 122,118 108,124C104,110 106,92 114,80Z", tones)
    return (back_fin + tail + skin(shape, tones, pale, (118, 46, 30, 7, -22)) + flipper + eye(172, 56, 8.5, (.2, .05), tones=tones)
            + line("M214,68Q196,74 184,70", tones.outline, 3.2) + cheek(182, 72, 6))


def water_jet(number):
    """Coloured water that stands on the point (40, 236), opens upwards and ends in foam."""
    tones = colour(number)
    outer = "M36,236C34,170 12,120 6,62Q6,40 20,46Q26,26 40,40Q54,26 60,46Q74,40 74,62C68,120 46,170 44,236Z"
    inner = "M38,232C37,170 28,120 24,70Q30,56 40,66Q50,56 56,70C52,120 43,170 42,232Z"
    water_tone = linear((0, tones.light), (.45, tones.middle), (1, mix(tones.middle, "#FFFFFF", .2)))
    foam = "".join(dot(x, y, r + 2, tones.light) + dot(x, y, r, "#FFFFFF") for x, y, r in
                   ((14, 46, 9), (66, 46, 9), (27, 34, 11), (53, 34, 11), (40, 28, 12), (40, 44, 11)))
    drops = "".join(dot(x, y, r, tones.middle) + dot(x - 1, y - 1, r * .4, "#FFFFFF")
                    for x, y, r in ((14, 22, 4), (64, 18, 4.5), (36, 8, 4)))
    return fill(outer, water_tone) + fill(inner, "#FFFFFF", opacity=.75) + foam + drops


STARS = [Part(gold_star(tones), 100, 106) for tones in ("yellow", "coral", "teal")]


@clip("ending_animations2", "grandFinaleAnim")
def finale():
    """Brightest early, over within one and a half seconds."""
    length, x, y = 42, 350, 400
    layers = [Layer("light", LIGHT, [Key(4, x, 260, .5, 0, 0, "out"), Key(10, scale=3.6, alpha=1), Key(30, scale=4, alpha=0)], 4, 30)]
    for i, number in enumerate((1, 2, 3, 4, 6, 1, 2)):
        away = abs(i - 3)
        angle, tall = (i - 3) * 21, 1.45 - away * .09
        keys = [Key(1 + away // 2, x + (i - 3) * 14, y, (.8, .05), angle, 1, "out"), Key(10, scale=(1.05, tall * 1.08), ease="inOut"),
                Key(15, scale=(1, tall), ease="in"), Key(30, scale=(.9, tall * .9), alpha=1, ease="in"), Key(39, scale=(.3, .3), alpha=0)]
        layers.append(Layer(f"jet{i + 1}", Part(water_jet(number), 80, 240, pivot=(40, 236), density=1.5), keys))
    for i in range(11):
        angle, far = 198 + 14.4 * i, i % 2
        near, end = point(x, 330, 190 + 30 * far, angle), point(x, 350, 300 + 36 * far, angle)
        keys = [Key(5, x, 320, .1, 0, 1, "out"), Key(14, *near, .42 + .12 * far, 90), Key(30, *end, .36, 200, ease="in"),
                Key(39, y=end[1] + 40, scale=.1, alpha=0)]
        layers.append(Layer(f"star{i + 1}", STARS[i % 3], keys, 5, 39))
    leap = [Key(3, 130, 430, .7, -40, 0, "out"), Key(5, alpha=1, ease="out"), Key(14, 300, 200, 1.15, -12, ease="inOut"),
            Key(24, 400, 186, 1.15, 12, ease="in"), Key(38, 590, 410, .8, 62), Key(40, alpha=0)]
    layers.append(Layer("dolphin", Part(dolphin(), 240, 170), leap, 3))
    return Clip(700, 420, [Sequence("play", length, layers)])


@clip("ending_animations2", "grandFinaleDisabler")
def veil():
    """Dark water over the whole screen, from the middle of its left edge."""
    sheet = Part(fill("M0,0H20V20H0Z", INK), 20, 20, pivot=(0, 10), density=1)
    keys = [Key(1, 0, 0, 85, 0, 0), Key(6, alpha=.34), Key(34), Key(42, alpha=0)]
    return Clip(1700, 1700, [Sequence("play", 42, [Layer("veil", sheet, keys)])], corner=(0, -850))
