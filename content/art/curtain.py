"""The curtain between screens: foam rolls in from all sides, a little fish swims in the middle, then the foam parts.

The clip's zero point is the middle of the screen; the square of 900 around it is closed without a gap.
"""
import random
from math import cos, pi, sin

from art.kit import *
from art.registry import clip
from art.timeline import Clip, Key, Layer, Part, Sequence, still

HALF = 450
SHOW, LOADING, HIDE = 12, 90, 15
FOAM = ("#FFFFFF", "#F3FBFF", "#C4E8F6")
FOAM_EDGE = "#9DD3EA"


def puff(x, y, r):
    """One ball of foam."""
    return fill(circle(x, y, r), radial((0, FOAM[0]), (.5, FOAM[1]), (1, FOAM[2]), centre=(.38, .3), radius=.75), FOAM_EDGE, 3)


def foam(width, height, seed, inside):
    """Balls of foam, the lower ones in front; inside(x, y) tells how far a spot lies within the bank, at most 1."""
    chance, step, balls = random.Random(seed), 74, []
    for row in range(-1, int(height / step) + 2):
        for column in range(-1, int(width / step) + 2):
            x, y = (column + .5 * (row % 2) + chance.uniform(-.2, .2)) * step, (row + chance.uniform(-.2, .2)) * step
            depth = inside(x, y)
            if depth > 0:
                balls.append((y, x, (44 + 26 * chance.random()) * min(1, .62 + depth * .5)))
    return "".join(puff(x, y, r) for y, x, r in sorted(balls))


def side_bank():
    """The left bank, 640 by 1000: solid up to x = 540, then loose balls."""
    loose = foam(640, 1000, 8, lambda x, y: min(1, (575 + 22 * sin(y / 95) - x) / 60))
    return fill("M0,0H540V1000H0Z", FOAM[2]) + loose


def edge_bank(upper):
    """A bank along the upper or lower edge, 1000 by 300."""
    def inside(x, y):
        reach = 190 + 40 * cos(x / 130)
        return min(1, (reach - y if upper else y - 300 + reach) / 60)
    return foam(1000, 300, 3 if upper else 5, inside)


def blue_bubble(size):
    r = size / 2
    water = radial((0, "#F2FDFF", .95), (.55, "#9FE2F7", .9), (1, "#45AEE0", .95), centre=(.4, .35), radius=.7)
    return (fill(circle(r, r, r - 2), water, "#FFFFFF", 3)
            + line(f"M{r * .36:.1f},{r * .86:.1f}A{r * .7:.1f},{r * .7:.1f} 0 0 1 {r * .86:.1f},{r * .36:.1f}", "#FFFFFF", r * .14)
            + dot(r * 1.4, r * 1.45, r * .1, "#FFFFFF", .8))


def pool():
    """A round window into clear water, 300 by 300."""
    scene, middle = SCENES[1], 150
    water = radial((0, scene.above), (.6, scene.middle), (1, scene.below))
    beams = fill("M70,0H110L190,300H110ZM150,0H175L270,300H220Z", "#FFFFFF", opacity=.2)
    floor = fill("M0,236Q90,214 150,226T300,228V300H0Z", scene.ground)
    plants = place(coral(), 86, 246, .42, middle=(70, 132)) + sea_leaf(214, 246, 74, 15, 10) + sea_leaf(230, 248, 52, 13, 14, phase=1)
    return (dot(middle, middle, 146, FOAM_EDGE) + dot(middle, middle, 143, "#FFFFFF") + dot(middle, middle, 128, "#2E93C4")
            + cut(circle(middle, middle, 125), fill("M0,0H300V300H0Z", water) + beams + floor + plants)
            + line("M52,112A106,106 0 0 1 112,52", "#FFFFFF", 9, .85) + dot(44, 138, 5, "#FFFFFF", .85))


SIDE, TOP, BOTTOM = Part(side_bank(), 640, 1000, density=1), Part(edge_bank(True), 1000, 300, density=1), Part(edge_bank(False), 1000, 300,
    density=1)
POOL, FISH = Part(pool(), 300, 300, density=1.5), Part(fish(), 170, 136)
BUBBLES = {"large": Part(blue_bubble(120), 120, 120, density=1.5), "small": Part(blue_bubble(60), 60, 60)}


# What lives on while the curtain closes, waits and opens stands in clips of its own, so that nothing jumps at these moments.

def living(*layers):
    return Clip(100, 100, [Sequence("live", LOADING, layers)])


def breathing(bank, x, y, late):
    """A bank that rolls that far to the middle, back beyond its place, and home."""
    third = LOADING // 3
    return living(Layer("foam", bank, [Key(1, 0, 0, 1, 0, 1, "inOut"), Key(third + late, x, y, (1.015, 1.02), ease="inOut"),
                                       Key(2 * third + late, -.4 * x, -.4 * y, (1.01, 1), ease="inOut"), Key(LOADING, 0, 0, 1)]))


def circling():
    """The fish swims to the right in front, turns, and comes back behind."""
    keys, steps = [], 45
    for step in range(steps + 1):
        frame = min(1 + step * LOADING / steps, LOADING)
        angle = 2 * pi * (frame - 1) / LOADING
        facing = max(-1, min(1, 6 * cos(angle)))
        size = .66 + .07 * cos(angle)
        keys.append(Key(frame, 62 * sin(angle), 4 + 24 * cos(angle), (facing * size if abs(facing) > .1 else .1, size), -8 * sin(2 * angle)))
    return keys


def climbing(x, y, first, height=260):
    """A bubble that rises once within the loop."""
    last = first + 50
    return [Key(first, x, y, .3, 0, 0, "out"), Key(first + 14, x + 8, y - height * .25, 1, 0, 1), Key(first + 32, x - 8, y - height * .65),
            Key(last, x + 4, y - height, 1.15, 0, 0)]


CLIMBERS = (("large", -330, 330, 2), ("small", -250, 250, 20), ("small", 260, 300, 8), ("large", 330, 260, 34), ("small", -380, 60, 36),
            ("large", 230, -60, 16), ("small", 370, 20, 3),
            ("large", -240, -40, 30))
WINDOW = living(Layer("pool", POOL, [Key(1, 0, 0, 1, 0, 1, "inOut"), Key(45, scale=1.03, ease="inOut"), Key(LOADING, scale=1)]),
                Layer("fish", FISH, circling()))
RISING = living(*(Layer(f"bubble{i}", BUBBLES[size], climbing(x, y, first), first, first + 50)
                  for i, (size, x, y, first) in enumerate(CLIMBERS)))

# name: clip, its place when closed, its place when open, direction it looks
BANKS = (("left", breathing(SIDE, 10, 0, 0), (-210, 0), (-800, 20), 1), ("right", breathing(SIDE, 10, 0, 2), (210, 0), (800, -20), -1),
         ("bottom", breathing(BOTTOM, 0, -10, 4), (0, 345), (30, 640), 1), ("top", breathing(TOP, 0, 10, 6), (0, -345), (-30, -640), 1))


def close(closed, opened, side, late):
    """Rolls in, a little too far, and settles."""
    (x, y), (far_x, far_y) = closed, opened
    return [Key(1, far_x, far_y, (side, 1), 0, 1, "out"), Key(9 + late, x * .9, y * .9, (side * 1.03, 1.03), ease="inOut"),
            Key(SHOW, x, y, (side, 1))]


def part_again(closed, opened, side):
    (x, y), (far_x, far_y) = closed, opened
    return [Key(1, x, y, (side, 1), 0, 1, "inOut"), Key(4, x * .94, y * .94, ease="in"), Key(HIDE, far_x * 1.02, far_y * 1.02)]


@clip("Loading", "Loading")
def curtain():
    show = [Layer(name, bank, close(closed, opened, side, late)) for late, (name, bank, closed, opened, side) in enumerate(BANKS)]
    show += [Layer("window", WINDOW, [Key(1, 0, 0, 0, 0, 1, "hold"), Key(6, scale=.2, ease="out"), Key(SHOW, scale=1)])]
    loading = [Layer(name, bank, still(*closed, (side, 1))) for name, bank, closed, _, side in BANKS]
    loading += [Layer("window", WINDOW, still(0, 0)), Layer("bubbles", RISING, [Key(1, 0, 0, 1, 0, 0), Key(12, alpha=1)])]
    hide = [Layer(name, bank, part_again(closed, opened, side)) for name, bank, closed, opened, side in BANKS]
    hide += [Layer("window", WINDOW, [Key(1, 0, 0, 1, 0, 1, "out"), Key(3, scale=1.1, ease="in"), Key(8, scale=0)]),
             Layer("bubbles", RISING, [Key(1, 0, 0, 1, 0, 1), Key(5, alpha=0)])]
    return Clip(900, 900, [Sequence("show", SHOW, show), Sequence("loading", LOADING, loading), Sequence("hide", HIDE, hide)],
                corner=(-HALF, -HALF))
