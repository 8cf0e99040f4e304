"""Jugs of glowing plankton and the puddles they leave."""
from art.kit import *
from art.registry import clip, picture
from art.splash import BUBBLE, SPARK, scatter
from art.timeline import Clip, Key, Layer, Part, Sequence

AQUA = Colour("#F2FFFB", "#A8F7EC", "#4FD3D6", "#1C8FA0")
CLAY = Colour("#F0B98E", "#B9693C", "#7A3A1E", "#45200F")


def puddle_of_light():
    """Pale and glowing, 76 by 76."""
    shape = "M5,44C3,34 13,28 22,29C28,20 44,20 51,26C62,23 74,30 71,41C75,50 66,58 56,57C46,64 30,64 23,58C12,59 5,52 5,44Z"
    spots = ((24, 38, 2.6), (40, 30, 2), (54, 36, 2.8), (36, 52, 2.4), (56, 50, 2), (17, 47, 1.8))
    specks = "".join(dot(x, y, r, "#FFFFFF", .95) for x, y, r in spots)
    inner = place(fill(shape, AQUA.light, opacity=.55), 38, 42, .68, middle=(38, 42)) + line("M22,44Q38,36 54,43", AQUA.dark, 2.2, .45)
    return f'<circle cx="38" cy="38" r="38" fill="{glow(AQUA.middle, .55)}"/>' + skin(shape, AQUA, inner + specks, (30, 28, 9, 3, -14), 4)


def jug():
    """A brown clay jug, 76 by 76, filled to the brim with light."""
    handle = line("M56,30Q72,30 70,44Q68,56 56,54", CLAY.outline, 12) + line("M56,30Q72,30 70,44Q68,56 56,54", CLAY.middle, 6.5)
    shape = "M18,24C8,38 8,54 18,66Q22,72 36,72Q50,72 54,66C64,54 64,38 54,24Z"
    band = fill("M0,42H76V52H0Z", CLAY.light, opacity=.8) + line("M8,47q5,-6 10,0t10,0t10,0t10,0t10,0t10,0", CLAY.outline, 2.4, .7)
    opening = (fill(ellipse(36, 22, 21, 8), CLAY.outline, CLAY.outline, 5) + fill(ellipse(36, 22, 21, 8), CLAY.middle)
               + fill(ellipse(36, 22, 16, 5.6), AQUA.middle))
    light = f'<ellipse cx="36" cy="16" rx="30" ry="18" fill="{glow(AQUA.middle, .85)}"/>'
    foam = "".join(dot(x, y, r, AQUA.light) for x, y, r in ((28, 19, 5), (38, 17, 6), (46, 20, 4.4)))
    return handle + skin(shape, CLAY, band, (20, 36, 4.5, 9, 14)) + opening + foam + light


PUDDLE, JUG = Part(puddle_of_light(), 76, 76), Part(jug(), 76, 76, pivot=(38, 72))
RIPPLE = Part(line(ellipse(26, 18, 22, 14), "#FFFFFF", 3, .9), 52, 36)
DROP = Part(skin(drop(8, 2, 10, 13), AQUA, width=3), 16, 18)
SHARDS = [Part(skin(polygon(corners, 2), CLAY, width=4), 24, 24)
          for corners in (((4, 6), (17, 3), (20, 14), (9, 21)), ((5, 18), (11, 3), (20, 16)))]


@clip("Board", "Board_Milk")
def plankton():
    ripples = [Layer(f"ripple{i}", RIPPLE, [Key(start, 38, 40, .15, 0, 0, "out"), Key(start + 3, alpha=.9, ease="out"),
                                            Key(start + 16, scale=1, alpha=0)], start, start + 16)
               for i, start in enumerate((2, 12, 22))]
    breath = [Key(1, 38, 38, 1, 0, 1, "inOut"), Key(20, scale=(1.02, .98), ease="inOut"), Key(40, scale=1)]
    pop = [Key(4, 36, 20, 0, 0, 1, "out"), Key(14, 37, 13, 1, ease="in"), Key(17, scale=1.25), Key(18, scale=1.4, alpha=0)]
    swell = [Key(1, 38, 72, 1, 0, 1, "inOut"), Key(15, scale=(1.015, .98), ease="inOut"), Key(30, scale=1)]
    cracks = [Key(1, 38, 72, 1, 0, 1, "out"), Key(3, scale=(1.1, .92), ease="in"), Key(6, scale=(1.2, .8), alpha=0)]
    spills = [Key(3, 38, 46, .2, 0, .4, "out"), Key(8, y=38, scale=(1.14, .9), alpha=1, ease="inOut"),
              Key(11, scale=(.96, 1.03), ease="inOut"), Key(15, scale=1)]
    return Clip(76, 76, [
        Sequence("milkIdle", 40, [Layer("puddle", PUDDLE, breath), *ripples]),
        Sequence("jugIdle", 30, [Layer("jug", JUG, swell), Layer("bubble", BUBBLE, pop, 4, 18),
                                 *scatter("glint", [SPARK], 37, 12, 20, 7, 17, 3, (.25, .4), seed=3)]),
        Sequence("jugHit", 15, [Layer("puddle", PUDDLE, spills, 3), Layer("jug", JUG, cracks, 1, 6),
                                *scatter("shard", SHARDS, 38, 42, 50, 10, 3, 8, (.6, 1.1), 14, seed=2),
                                *scatter("drop", [DROP], 38, 36, 44, 10, 3, 7, (.6, 1.1), 12, seed=5)])])


@picture("tasks/waterSpot")
def puddle_goal():
    drops = "".join(place(DROP.markup, x, y, size, middle=(8, 9)) for x, y, size in ((20, 19, 1), (40, 13, 1.2), (60, 20, .9)))
    return place(puddle_of_light(), 42, 47, .78, middle=(38, 38)) + drops


@picture("tasks/collectWaterSpots")
def little_puddle():
    return place(puddle_of_light(), 20, 20, .54, middle=(38, 38))


@picture("tasks/collectWaterBuckets")
def little_jug():
    return place(jug(), 19.5, 21, .5, middle=(38, 40))
