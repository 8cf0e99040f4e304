"""What bursts on the board: the pieces, each into bits of its own, and the white puff for everything else."""
from functools import lru_cache

from art.kit import *
from art.registry import picture, pictures
from art.splash import BUBBLE, LIGHT, flash, picture_of, scatter, soft_light
from art.timeline import Clip, Key, Layer, Part, Sequence

SIZE, MIDDLE = 100, 50
LENGTH = 10  # one frame longer than what is shown, so that the last picture isn't empty

# A piece's own splinters, around (13, 13).
BITS = {
    1: ("M5,20C3,12 9,4 16,3C22,3 23,9 20,14C17,20 10,25 5,20Z", "M6,9C12,4 20,8 20,14C18,20 8,20 6,9Z"),
    2: ("M13,22L4,9A6,6 0 0 1 14,5A6,6 0 0 1 22,9Z", "M12,21L7,7A5,5 0 0 1 18,7Z"),
    3: (polygon([(4, 7), (16, 3), (22, 15), (9, 22)], 2.5), polygon([(5, 18), (12, 4), (21, 17)], 2.5)),
    4: (drop(13, 2, 16, 21), drop(13, 6, 11, 15)),
    5: (circle(13, 13, 8), circle(13, 13, 5.5)),
    6: (polygon([(5, 19), (11, 3), (21, 9), (16, 21)], 4), circle(13, 13, 7)),
}


def bit(number, path):
    return Part(skin(path, number, gloss=(10, 9, 3.4, 2, -25), width=3.6), 26, 26)


@lru_cache(maxsize=None)
def burst(number):
    """A flash in the piece's colour; splinters, droplets and bubbles fly apart."""
    tones = colour(number)
    light = Part(soft_light(160, tones.light), 160, 160)
    splash_drop = Part(fill(circle(6, 6, 4.4), tones.light, tones.middle, 2), 12, 12)
    bits = [bit(number, path) for path in BITS[number]]
    ring = Part(line(circle(40, 40, 34), tones.light, 7, .55) + line(circle(40, 40, 34), "#FFFFFF", 3.5), 80, 80)
    spread = [Key(1, MIDDLE, MIDDLE, .35, 0, 1, "out"), Key(4, scale=.95, alpha=.85), Key(7, scale=1.15, alpha=0)]
    layers = [flash(MIDDLE, MIDDLE, .68, length=5, part=light), flash(MIDDLE, MIDDLE, .42, length=4, part=LIGHT),
              Layer("ring", ring, spread, 1, 7),
              *scatter("bubble", [BUBBLE], MIDDLE, MIDDLE, 34, 9, count=4, size=(.45, .8), fall=-8, seed=number + 20),
              *scatter("drop", [splash_drop], MIDDLE, MIDDLE, 42, 7.5, count=6, size=(.6, 1.1), fall=3, seed=number + 4),
              *scatter("bit", bits, MIDDLE, MIDDLE, 36, 8.5, count=7, size=(.8, 1.15), fall=7, seed=number)]
    return Clip(SIZE, SIZE, [Sequence("break", LENGTH, layers)])


@pictures("effects/gem{}Break", range(1, 7))
def breaking_piece(number, frame):
    return picture_of(burst(number), frame)


@lru_cache(maxsize=None)
def puff_of_foam():
    """Plain white, so that it can take any tint."""
    ring = Part(line(circle(45, 45, 38), "#FFFFFF", 9), 90, 90)
    spread = [Key(1, MIDDLE, MIDDLE, .3, 0, 1, "out"), Key(4, scale=.85, alpha=.8), Key(8, scale=1.05, alpha=0)]
    balls = Part(fill(circle(15, 15, 13.5), "#FFFFFF"), 30, 30)
    layers = [flash(MIDDLE, MIDDLE, .6, length=5), Layer("ring", ring, spread, 1, 8),
              *scatter("puff", [balls], MIDDLE, MIDDLE, 36, 8, count=9, size=(.6, 1.0), seed=5),
              *scatter("bubble", [BUBBLE], MIDDLE, MIDDLE, 40, 9, count=6, size=(.4, .75), fall=-5, seed=8)]
    return Clip(SIZE, SIZE, [Sequence("puff", LENGTH, layers)])


@picture("effects/removeEffect")
def white_puff(frame):
    return picture_of(puff_of_foam(), frame)
