"""A pale worm spins a piece into silk; blow by blow the cocoon opens again."""
import random

from art.kit import *
from art.registry import picture

SILK = Colour("#FFFFFF", "#F6F3FF", "#C9C3E6", "#6F6898")
COCOON = "M42,4C60,4 77,18 78,42C78,64 62,80 42,80C22,80 6,64 6,42C7,18 24,4 42,4Z"
THREADS = ("M2,30Q40,8 82,34", "M2,46Q44,20 84,50", "M4,62Q42,36 82,64", "M16,74Q46,52 74,78", "M82,24Q44,14 8,50", "M84,40Q46,30 6,66",
           "M80,60Q48,46 20,78", "M18,12Q44,2 74,20", "M10,34Q46,52 84,30", "M6,54Q46,70 82,46")

# ---- the worm ----------------------------------------------------------------------------------------------------

WORM = Colour("#FFFDF0", "#F3E3B8", "#C9A86E", "#6B4A1E")


@picture("gems/caterpillar_")
def worm(frame):
    """Crawls once around the piece and pulls a thread."""
    head = -90 + 36 * frame
    spots = [point(45, 45.5, 33 + 1.6 * (-1) ** (i + frame), head - 15 * i) for i in range(6)]
    start = point(45, 45, 33, -90)
    end = point(45, 45, 33, head - 80)
    run = min(36 * frame - 80, 359)
    path = "M%.1f,%.1fA33,33 0 %d 1 %.1f,%.1f" % (*start, run > 180, *end)
    thread = line(path, SILK.dark, 5) + line(path, "#FFFFFF", 2.6) if run > 0 else ""
    balls = [skin(circle(x, y, 7.6 - i * .5), WORM, width=4, gloss=(x - 2, y - 2.6, 2.6, 1.4, -30)) for i, (x, y) in enumerate(spots)]
    rings = "".join(reversed(balls))
    x, y = spots[0]
    return thread + rings + dot(x - 2.6, y - 1, 1.7, INK) + dot(x + 2.8, y - 1, 1.7, INK) + cheek(x, y + 2.6, 1.8)


# ---- the cocoon --------------------------------------------------------------------------------------------------

FIRST = ((50, 20), (40, 30), (46, 38), (38, 47), (52, 46), (58, 52), (62, 40), (70, 36), (60, 29))           # holes, counter-clockwise
SECOND = ((46, 12), (30, 22), (36, 34), (22, 44), (34, 52), (30, 66), (46, 62), (56, 72), (60, 58), (74, 54), (66, 42), (76, 30), (60, 26))


def silk(hole_path="", loose=0.0):
    """The cocoon, with a hole; loose: how far threads hang from it."""
    wound = "".join(line(thread, SILK.dark, 2.8, .75) + place(line(thread, "#FFFFFF", 2.4), 0, -2.6) for thread in THREADS)
    drawn = skin(COCOON + hole_path, SILK, wound, None if hole_path else (28, 20, 10, 5, -30))
    if loose:
        ends = "".join(f"M{x},{y}q{bend},{half * loose:.0f} {bend / 2:g},{2 * half * loose:.0f}"
                       for x, y, bend, half in ((34, 52, -4, 10), (60, 58, 6, 9), (46, 62, -3, 6)))
        drawn += line(ends, SILK.outline, 5.6) + line(ends, "#FFFFFF", 2.6)
    return drawn


def opening(corners, share):
    """A hole that has grown to that share."""
    if share <= 0:
        return ""
    x, y = (sum(values) / len(corners) for values in zip(*corners))
    return polygon([(x + (a - x) * share, y + (b - y) * share) for a, b in corners], 1.5)


def shreds(share, seed, count=7, size=84, reach=44):
    """Torn silk that floats off and fades."""
    chance, drawn = random.Random(seed), ""
    for i in range(count):
        x, y = point(size / 2, size / 2, 8 + reach * share * chance.uniform(.6, 1), 360 * i / count + chance.uniform(0, 30))
        bit = fill("M-7,-3Q0,-7 7,-2Q3,2 7,5Q-2,3 -6,5Q-3,1 -7,-3Z", "#FFFFFF", SILK.outline, 2)
        drawn += place(bit, x, y + 6 * share, round(chance.uniform(.7, 1.2), 2), chance.uniform(0, 360)
                       + 120 * share, opacity=round(1 - share, 2))
    return drawn


@picture("gems/cocoonbuilt")
def spinning(frame):
    """More and more threads, then the whole cocoon."""
    if frame == 10:
        return silk()
    count = min(len(THREADS), 1 + frame)
    threads = "".join(line(thread, SILK.outline, 8) + line(thread, SILK.middle, 5) + line(thread, "#FFFFFF", 2)
                      for thread in THREADS[:count])
    veil = fill(COCOON, SILK.middle, opacity=round(max(0, frame - 3) / 7, 2))
    return veil + cut(COCOON, threads) + (line(COCOON, SILK.outline, 2.5, round(frame / 10, 1)) if frame > 5 else "")


@picture("gems/cocoon32")
def first_crack(frame):
    share = (frame - 1) / 7
    return silk(opening(FIRST, min(1, share * 1.5))) + (shreds(share, 3, 5, reach=34) if 1 < frame < 8 else "")


@picture("gems/cocoon21")
def opening_further(frame):
    share = (frame - 1) / 7
    hole_path = opening(FIRST, 1) if frame == 1 else opening(SECOND, .6 + .4 * share)
    return silk(hole_path, share) + (shreds(share, 5, 6, reach=36) if 1 < frame < 8 else "")


@picture("gems/cocoon10")
def falling_apart(frame):
    """The two halves tip aside, shreds float off."""
    share, shell = (frame - 1) / 7, silk(opening(SECOND, 1), 1)
    seen = round(1 - .94 * share ** 1.4, 2)
    halves = "".join(place(cut(side, shell), 50 + way * 9 * share, 50 + 4 * share, 1, way * 16 * share, (42, 42), seen)
                     for side, way in (("M-4,-4H42V90H-4Z", -1), ("M42,-4H90V90H42Z", 1)))
    return (place(shell, 8, 8) if frame == 1 else halves) + (shreds(share, 8, 9, 100, 44) if frame > 1 else "")
