"""Prizes and what they lie on: the shell buttons of the boosters, coins, rays of light."""
import math

from art.kit import *
from art.panels import tick
from art.registry import picture, pictures, size_of

# ---- booster buttons in the shape of a fan shell, 112 by 122 -----------------------------------------------------

PEARLY = Colour("#FFFFFF", "#E6F7FD", "#A5D8EC", "#1F7FA6")
SUNNY = Colour("#FFFDE0", "#FFE27A", "#F5B021", "#8A4A00")
LOBES = 5


def wide_fan():
    """An open shell with a broad foot; returns its outline and the joints of its lobes."""
    joints = [point(56, 58, 47, 186 + 168 * i / LOBES) for i in range(LOBES + 1)]
    path = "M30,108L%.1f,%.1f" % joints[0]
    for start, end in zip(joints, joints[1:]):
        r = math.dist(start, end) / 2 * 1.1
        path += "A%.1f,%.1f 0 0 1 %.1f,%.1f" % (r, r, *end)
    return path + "L82,108Q90,118 78,118H34Q22,118 30,108Z", joints


def shell_button(tones, closed=False):
    """Open it is smooth and shines from inside; closed it shows its ribs."""
    tones = colour(tones)
    shape, joints = wide_fan()
    ribs = "".join(line(f"M56,116L{x:.1f},{y:.1f}", tones.dark, 3.4, .9 if closed else .5) for x, y in joints[1:-1])
    sheen = radial((0, tones.light), (.7, tones.light, .9), (1, tones.light, 0))
    inside = "" if closed else f'<ellipse cx="56" cy="56" rx="45" ry="43" fill="{sheen}"/>'
    return skin(shape, tones, ribs + inside + line("M26,108H86", tones.dark, 3, .6), (33, 28, 13, 6, -30))


@picture("panels/boosterOwned")
def owned():
    return shell_button(PEARLY)


@picture("panels/booster")
def to_buy():
    return shell_button(PEARLY) + place(plus_sign("green"), 92, 101, .78, middle=(24, 24))


@picture("panels/boosterActive")
def chosen():
    return shell_button(SUNNY) + tick(88, 102, .92)


@picture("panels/boosterDisabled")
def locked_booster():
    return shell_button("stone", closed=True) + place(padlock("stone"), 92, 98, .46, middle=(50, 52))


# ---- coins -------------------------------------------------------------------------------------------------------

def flat_coin(x, y, width=40):
    """A coin that lies flat; (x, y) is the middle of its face."""
    gold, r, ry, thick = colour("gold"), width / 2, width * .118, width * .1
    rim = f"M{x - r:.1f},{y:.1f}v{thick:.1f}A{r:.1f},{ry:.1f} 0 0 0 {x + r:.1f},{y + thick:.1f}v{-thick:.1f}Z"
    notches = "".join(line(f"M{x + r * share:.1f},{y + ry * (1 - share * share) ** .5 + 1.2:.1f}v{thick - 2:.1f}", gold.dark, 1.4)
                      for share in (-.8, -.5, -.17, .17, .5, .8))
    face = fill(ellipse(x, y, r - .4, ry), linear("#FFF3A6", "#FFD04A"), gold.dark, 1)
    fish_mark = fill(ellipse(x, y, r * .62, ry * .6), "#F2A91C") + fill(ellipse(x - r * .05, y, r * .34, ry * .36), "#FFF0A0")
    return fill(rim, linear("#FFDF6B", "#E39A18", to=(1, 0)), gold.outline, 2) + notches + face + fish_mark


@pictures("panels/coinStack{}", range(1, 9))
def coin_stack(count):
    """Each coin is 5 higher than the last, and a little out of line."""
    bottom = size_of(f"panels/coinStack{count}")[1] - 9.8
    return "".join(flat_coin(22 + (0, 1, -1, .6, -.8, 1, -.4, .5)[i], bottom - 5 * i, 38.5) for i in range(count))


@picture("panels/itemRays")
def soft_rays():
    return sunburst(110, "#FFF3A6", 14, .9)


@picture("panels/levelBonusIcon")
def star_on_coin():
    return place(coin(), 12, 2, .25) + place(gold_star(), 1, 7, .29)
