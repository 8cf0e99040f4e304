"""Speckled eggs with a baby seahorse inside."""
from art.kit import *
from art.registry import clip, picture
from art.splash import SPARK, scatter
from art.timeline import Clip, Key, Layer, Part, Sequence, still

CREAM = Colour("#FFFFFF", "#FFF1D2", "#E6C795", "#7A5A34")
SPECKLES = ((22, 26, 4), (48, 20, 3), (54, 40, 4.4), (18, 46, 3), (36, 34, 2.6), (28, 62, 4), (50, 60, 3.2), (40, 70, 2.4), (60, 54, 2.2))
EGG = "M37,4C55,4 70,30 70,50C70,67 56,76 37,76C18,76 4,67 4,50C4,30 19,4 37,4Z"
CRACK = "M4,46L14,40L22,49L31,39L39,49L48,39L56,48L64,41L70,46"
UPPER = "M37,4C55,4 70,28 70,46L64,41L56,48L48,39L39,49L31,39L22,49L14,40L4,46C4,28 19,4 37,4Z"
LOWER = "M4,46L14,40L22,49L31,39L39,49L48,39L56,48L64,41L70,46Q71,76 37,76Q3,76 4,46Z"
FOOT = (37, 74)


def shell_part(shape, gloss=None):
    """The whole egg or one half, with blue speckles."""
    blue = mix(colour("blue").middle, "#FFFFFF", .35)
    return skin(shape, CREAM, "".join(dot(x, y, r, blue, .9) for x, y, r in SPECKLES), gloss)


def peephole():
    """A hole with something dark behind it."""
    return fill(polygon([(40, 24), (52, 22), (58, 32), (50, 40), (40, 36)], 3), "#5B3A1E", CREAM.outline, 3)


WHOLE = Part(shell_part(EGG, (24, 22, 9, 4.5, -40)) + peephole(), 74, 80, pivot=FOOT)
TOP, BOTTOM = Part(shell_part(UPPER, (24, 22, 9, 4.5, -40)) + peephole(), 74, 80), Part(shell_part(LOWER), 74, 80, pivot=FOOT)
INSIDE = Part(fill(ellipse(37, 46, 32, 9), "#7A5A34") + fill(ellipse(37, 46, 29, 6.5), "#5B3A1E"), 74, 80, pivot=FOOT)
PEEK, PEEK_BLINK = (Part(eye(8, 8, 5.6, mood=mood, tones="yellow"), 16, 16) for mood in ("open", "closed"))
CRACKS = Part(line(CRACK, CREAM.outline, 4), 74, 80)
BABY, BABY_HAPPY = (Part(baby_seahorse(mood), 44, 60, pivot=(20, 56)) for mood in ("open", "happy"))
BITS = [Part(skin(polygon(corners, 2), CREAM, width=4), 22, 22)
        for corners in (((4, 5), (16, 3), (19, 13), (9, 19)), ((4, 16), (11, 3), (18, 15)))]


@clip("Board", "Board_egg2")
def closed_egg():
    rocks = [Key(1, *FOOT, 1, 0, 1, "inOut"), Key(8, turn=-5, ease="inOut"), Key(16, turn=5, ease="inOut"), Key(24, turn=-2, ease="inOut"),
             Key(30, turn=0), Key(40)]
    seen = [Key(1, 49, 31)]
    follow = [Key(1, 49, 31, 1, 0, 1, "inOut"), Key(8, 45, 30, ease="inOut"), Key(16, 52.6, 32, ease="inOut"),
              Key(24, 47.5, 30.6, ease="inOut"), Key(30, 49, 31), Key(40)]
    idle = [Layer("egg", WHOLE, rocks), Layer("eye", PEEK, follow, 1, 31), Layer("blink", PEEK_BLINK, seen, 32, 34),
            Layer("eye", PEEK, seen, 35, 40)]
    top = [Key(1, 37, 40, 1, 0, 1, "hold"), Key(5, ease="out"), Key(10, 44, -6, 1, 26, ease="in"), Key(14, 66, 14, .9, 70, 0)]
    jump = [Key(4, 38, 72, (1.05, .8), 0, 1, "out"), Key(8, y=56, scale=(.94, 1.08), ease="inOut"), Key(11, y=64, scale=1, ease="inOut"),
            Key(14, y=62)]
    breaking = [Layer("inside", INSIDE, [Key(1, *FOOT)]), Layer("baby", BABY, jump, 4), Layer("bottom", BOTTOM, still(*FOOT)),
                Layer("top", TOP, top),
                Layer("cracks", CRACKS, still(37, 40), 2, 5), *scatter("bit", BITS, 37, 42, 44, 9, 5, 6, (.4, .8), 12, (190, 350), 3)]
    return Clip(74, 80, [Sequence("idle", 40, idle), Sequence("remove", 14, breaking)])


@clip("Board", "Board_eggShell")
def open_egg():
    turn = [Key(1, 38, 62, 1, 0, 1, "inOut"), Key(9, 38, 62, ease="inOut"), Key(12, 37, scale=(.06, 1), ease="inOut"),
            Key(15, 36, scale=(-1, 1), ease="inOut"),
            Key(27, 36, ease="inOut"), Key(30, 37, scale=(-.06, 1), ease="inOut"), Key(33, 38, scale=(1, 1)), Key(40)]
    idle = [Layer("inside", INSIDE, still(*FOOT)), Layer("baby", BABY, turn), Layer("bottom", BOTTOM, still(*FOOT))]
    hop = [Key(1, 38, 62, 1, 0, 1, "out"), Key(3, y=68, scale=(1.08, .9), ease="out"), Key(8, 40, 30, 1.08, 8, ease="in"),
           Key(14, 52, 2, .7, 24, 0)]
    falls = [Key(1, *FOOT, 1, 0, 1, "out"), Key(4, scale=(1.08, .9), ease="in"), Key(10, scale=(1.3, .3), alpha=0)]
    leaving = [Layer("inside", INSIDE, falls, 1, 10), Layer("happy", BABY_HAPPY, hop), Layer("bottom", BOTTOM, falls, 1, 10),
               *scatter("bit", BITS, 37, 60, 48, 10, 4, 8, (.5, 1), 10, (170, 370), 4),
               *scatter("spark", [SPARK], 38, 40, 40, 9, 5, 4, (.3, .6), seed=5)]
    return Clip(74, 80, [Sequence("idle", 40, idle), Sequence("remove", 14, leaving)])


def hatched():
    """A baby in the lower half, 74 by 80."""
    return INSIDE.markup + place(baby_seahorse(), 38, 62, middle=(20, 56)) + BOTTOM.markup


@picture("tasks/chicken")
def baby_goal():
    return place(hatched(), 33, 33, .82, middle=(37, 40))


@picture("tasks/collectChickens")
def little_baby_goal():
    return place(hatched(), 20, 20, .5, middle=(37, 40))
