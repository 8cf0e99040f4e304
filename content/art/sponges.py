"""Orange sponges that lose lobe after lobe and turn to stone."""
from functools import lru_cache

from art.kit import *
from art.registry import picture, pictures
from art.splash import BUBBLE, PUFF, picture_of, scatter
from art.timeline import Clip, Key, Layer, Part, Sequence

SPONGE = Colour("#FFD9A0", "#FF9440", "#D75E14", "#6E2A06")
LOBES = {"left": (21, 31, 16), "right": (59, 31, 16), "top": (40, 22, 17)}  # x, y, radius in 80 by 82
STANDING = {3: ("left", "right", "top"), 2: ("left", "top"), 1: ("top",), 0: ("top",)}


def pores(spots, tones):
    return "".join(fill(ellipse(x, y, r, r * .72), tones.dark) + fill(ellipse(x, y + r * .2, r * .7, r * .4), tones.outline)
                   for x, y, r in spots)


def sponge(lobes, tones=SPONGE, mood="sleepy"):
    """The body with its fat lobes; where two are left a torn edge shows."""
    small = lobes < 2
    drawn = "".join(skin(circle(*LOBES[name]), tones, pores(((LOBES[name][0], LOBES[name][1] - 8, 5),), tones), width=5)
                    for name in STANDING[lobes][:-1])
    x, y, r = LOBES["top"]
    if small:
        y, r = 32, 17
    drawn += skin(circle(x, y, r), tones, pores(((x + 2, y - 9, 5.4),), tones), (x - 7, y - 9, 5, 3, -30), 5)
    torn = skin("M52,42L56,31L61,37L65,30L71,44Z", tones, width=4.5) if lobes == 2 else ""
    trunk = "M12,46C12,36 24,32 40,32C56,32 68,36 68,46C70,60 66,78 40,78C14,78 10,60 12,46Z" if not small else \
        "M18,52C18,42 28,38 40,38C52,38 62,42 62,52C63,64 60,78 40,78C20,78 17,64 18,52Z"
    holes = pores(((21, 64, 4), (60, 60, 3.4), (54, 70, 3), (27, 73, 2.6)) if not small else ((26, 70, 3), (55, 66, 3)), tones)
    face = eyes(40, 53, 8, 20, mood=mood, tones=tones) + smile(40, 65, 9 if lobes != 1 else -8, tones, 3)
    return drawn + torn + skin(trunk, tones, holes, (25, 43, 8, 3.4, -24), 5) + face


@pictures("gems/mushroom{}", (1, 2, 3))
def soft_sponge(lobes):
    return (sponge(lobes, mood="open" if lobes == 1 else "sleepy")
            + (line("M8,50q-4,4 0,8M72,50q4,4 0,8", "#FFFFFF", 2.6, .7) if lobes == 1 else ""))


@picture("gems/mushroom0")
def stone_sponge():
    edges = line("M24,46L30,52L27,60M58,44L54,50L60,56", colour("stone").outline, 2.4, .7)
    return sponge(0, colour("stone"), "closed") + edges


@picture("gems/mushroomitem")
def bud():
    """Curled up, with closed eyes."""
    return skin(circle(22, 22, 17.5), SPONGE, pores(((30, 12, 3), (12, 30, 2.6), (33, 27, 2.2)), SPONGE), (15, 12, 5, 2.8, -30), 4.5) \
        + eyes(22, 22, 4.4, 11, mood="closed", tones=SPONGE) + smile(22, 29, 6, SPONGE, 2.2)


def falling_apart(tones, sharp, what):
    """Bits fly up and drift apart; hard ones fall, soft ones float."""
    corners = (((4, 6), (17, 3), (20, 14), (9, 21)), ((5, 18), (11, 3), (20, 16)))
    bits = [Part(skin(polygon(spots, 1.5 if sharp else 6), tones, width=4), 24, 24) for spots in corners]
    swell = [Key(1, 55, 56, 1, 0, 1, "out"), Key(2, scale=(1.1, .92), ease="in"), Key(3, scale=1.15, alpha=0)]
    dust = PUFF if sharp else BUBBLE
    layers = [Layer("whole", Part(what, 80, 82), swell, 1, 3), *scatter("dust", [dust], 55, 58, 42, 5, 2, 6, (.5, 1), -8, seed=3),
              *scatter("bit", bits, 55, 55, 46, 5, 2, 11, (.6, 1.3), 16 if sharp else -4, seed=5)]
    return Clip(110, 110, [Sequence("break", 7, layers)])


@lru_cache(maxsize=None)
def soft_break():
    return falling_apart(SPONGE, False, sponge(1, mood="open"))


@lru_cache(maxsize=None)
def hard_break():
    return falling_apart("stone", True, stone_sponge())


@picture("gems/mbreak")
def bursting_sponge(frame):
    return picture_of(soft_break(), frame)


@picture("gems/mstbreak")
def crumbling_stone(frame):
    return picture_of(hard_break(), frame)
