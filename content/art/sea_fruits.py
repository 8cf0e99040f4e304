"""Sea grapes, the pod in which they grow, and the coral berry."""
from functools import lru_cache

from art.kit import *
from art.registry import clip, picture
from art.splash import BUBBLE, flash, picture_of, scatter
from art.timeline import Clip, Key, Layer, Part, Sequence, still

# ---- grapes ------------------------------------------------------------------------------------------------------

picture("gems/blueberry")(sea_grapes)
ONE = Part(grape(36), 36, 36)


@picture("blueberry")
def flying_grape():
    return place(grape(40), 2, 2)


@picture("tasks/blueberry")
def grapes_goal():
    return place(sea_grapes(), 60, 60, .86, middle=(36, 36))


@clip("Board", "Board_blueberry")
def growing_grapes():
    """They pop up one after another and settle."""
    twig = Part(place(leaf(13), 4, 18), 26, 24, pivot=(4, 18))
    layers = [Layer("leaf", twig, [Key(1, 42, 18, 0, 0, 1, "out"), Key(6, scale=1.15, ease="inOut"), Key(9, scale=1)])]
    layers += [Layer(f"grape{i + 1}", ONE, [Key(1 + i, x, y + 2, 0, 0, 1, "out"), Key(5 + 2 * i, scale=1.15, ease="inOut"),
                                            Key(8 + 2 * i, scale=1)])
               for i, (x, y, _) in enumerate(GRAPES)]
    resting = [Layer("leaf", twig, still(42, 18)), *(Layer(f"grape{i + 1}", ONE, still(x, y + 2)) for i, (x, y, _) in enumerate(GRAPES))]
    return Clip(72, 72, [Sequence("appear", 12, layers), Sequence("idle", 1, resting)])


# ---- the pod, two cells tall -------------------------------------------------------------------------------------

POD = Colour("#D8FF8A", "#62C245", "#1B7A3E", "#0B4A2B")
FULL = 3
SPOTS = ((42, 122), (34, 96), (50, 74))  # where the grapes lie in its belly


def pod():
    """A fat green sack with a round mouth, 84 by 168; it stands on (42, 160)."""
    roots = branches(["M30,152Q20,160 12,160", "M42,156V163", "M54,152Q64,160 72,160"], "kelp", 7)
    sack_shape = "M26,26C12,50 5,84 8,116C11,146 24,157 42,157C60,157 73,146 76,116C79,84 72,50 58,26Z"
    ribs = line("M30,30C18,60 14,110 28,154M54,30C66,60 70,110 56,154", POD.dark, 3.4, .6)
    window = fill(ellipse(42, 100, 23, 42), POD.light, opacity=.55) + line(ellipse(42, 100, 23, 42), POD.dark, 2.4, .5)
    lips = (skin(ellipse(42, 24, 25, 13), "coral", width=5) + fill(ellipse(42, 24, 17, 7.5), "#5A1230")
            + line("M25,18Q42,9 59,18", "#FFFFFF", 2.6, .5))
    return roots + skin(sack_shape, POD, window + ribs, (24, 66, 6, 20, 10)) + lips


POD_PART = Part(pod(), 84, 168, pivot=(42, 160))
BELLY_GRAPE = Part(grape(30), 30, 30)


def swallowed(count):
    """The grapes that it holds."""
    return [Layer(f"grape{i + 1}", BELLY_GRAPE, still(*SPOTS[i])) for i in range(count)]


def pod_idle(count):
    slack = count == 0
    wide, high = ((.9, .93) if slack else (1 + .02 * count, 1))
    keys = [Key(1, 42, 160, (wide, high), 0, 1, "inOut"), Key(20, scale=(wide * 1.02, high * .975), ease="inOut"),
            Key(40, scale=(wide, high))]
    return [Layer("pod", POD_PART, keys), *swallowed(count)]


def gulp(count):
    """Swallows one more; the last one also makes it spit."""
    before, after = (.9 if count == 1 else 1 + .02 * (count - 1)), 1 + .02 * count
    keys = [Key(1, 42, 160, (before, .93 if count == 1 else 1), 0, 1, "out"), Key(5, scale=(before * .93, 1.07), ease="in"),
            Key(10, scale=(after * 1.1, .92), ease="inOut"),
            Key(14, scale=(after * .98, 1.03), ease="inOut"), Key(18, scale=(after, 1))]
    x, y = SPOTS[count - 1]
    falling = [Key(4, 42, 26, .4, 0, 0, "in"), Key(6, alpha=1, ease="in"), Key(11, x, y + 4, 1.1, ease="inOut"), Key(15, x, y, 1)]
    return [Layer("pod", POD_PART, keys), *swallowed(count - 1), Layer(f"grape{count}", BELLY_GRAPE, falling, 4),
            *scatter("bubble", [BUBBLE], 42, 20, 30, 13, 5, 4, (.3, .6), -14, (220, 320), count)]


@clip("Board", "Board_wbucket")
def sea_pod():
    return Clip(84, 168, [*(Sequence(f"idle{i + 1}", 40, pod_idle(i)) for i in range(FULL + 1)),
                          *(Sequence(f"grow{i}", 18, gulp(i)) for i in range(1, FULL + 1))])


# ---- coral berry -------------------------------------------------------------------------------------------------

picture("gems/raspberry")(coral_berry)


@picture("tasks/raspberry")
def berry_goal():
    return place(coral_berry(), 30, 30, .74, middle=(37, 39))


@picture("tasks/collectRaspberries")
def little_berry():
    return place(coral_berry(), 20, 20, .5, middle=(37, 40))


@picture("gems/raspberryHolder")
def number_plate():
    """A small shell plate for a number."""
    edge = "M6,13Q4,6 12,6Q15,2 20,5Q23,1 27,5Q32,2 35,6Q42,6 40,13Q45,19 40,26Q40,34 32,33H14Q6,34 6,26Q1,19 6,13Z"
    return skin(edge, Colour("#FFFFFF", "#FFF6DC", "#E8CE98", "#6B3C1A"), width=4.5)


@lru_cache(maxsize=None)
def burst_berry():
    bead = Part(skin(circle(9, 9, 6.4), "red", gloss=(7, 6, 2.4, 1.5, -30), width=3.4), 18, 18)
    juice = Part(dot(7, 7, 5, colour("red").middle) + dot(5.4, 5.4, 1.4, "#FFFFFF", .8), 14, 14)
    swell = [Key(1, 50, 50, 1, 0, 1, "out"), Key(3, scale=1.14, ease="in"), Key(4, scale=1.2, alpha=0)]
    layers = [Layer("berry", Part(coral_berry(), 74, 76), swell, 1, 4), flash(50, 50, .5, 3, 5),
              *scatter("juice", [juice], 50, 50, 42, 6.5, 3, 10, (.5, 1.2), 8, seed=4),
              *scatter("bead", [bead], 50, 50, 36, 7, 3, 9, (.8, 1.2), 10, seed=2)]
    return Clip(100, 100, [Sequence("burst", 10, layers)])


@picture("gems/raspberryBreak")
def bursting_berry(frame):
    return picture_of(burst_berry(), frame)
