"""What flies when something bursts: bubbles, sparks, foam and splinters, and how they move. Used by all clips of the board."""
import random

from art.kit import *
from art.timeline import Key, Layer, Part
from tools.timelines import frame_markup


def soft_light(size, tone="#FFFFFF", strength=1):
    """A round light without edges."""
    r = size / 2
    paint = radial((0, tone, strength), (.35, tone, strength * .7), (.7, tone, strength * .2), (1, tone, 0))
    return f'<circle cx="{r}" cy="{r}" r="{r}" fill="{paint}"/>'


def puff(size, edge="#BDEBFA"):
    """A round white ball of foam."""
    r = size / 2
    return fill(circle(r, r, r - 1.5), radial((0, "#FFFFFF"), (.6, "#FFFFFF"), (1, edge), centre=(.4, .35), radius=.7), edge, 2)


def spark(size, tone="#FFFFFF"):
    """A four-pointed gleam with a soft light around it."""
    return soft_light(size, tone, .55) + sparkle(size / 2, size / 2, size * .42)


BUBBLE = Part(bubble(22), 22, 22)
LIGHT = Part(soft_light(160), 160, 160, density=1)
SPARK = Part(spark(40), 40, 40)
PUFF = Part(puff(30), 30, 30)


def fly(x, y, angle, reach, start, length, size=1.0, fall=0.0, spin=0.0):
    """Shoots out from (x, y), slows down, then fades while it falls (or rises, with `fall` below 0)."""
    near, far = point(x, y, reach * .85, angle), point(x, y, reach, angle)
    return [Key(start, x, y, size * .5, 0, 1, "out"), Key(start + length * .5, near[0], near[1] + fall * .25, size, spin * .6, ease="in"),
            Key(start + length, far[0], far[1] + fall, size * .5, spin, 0)]


def scatter(name, parts, x, y, reach, length, start=1, count=8, size=(.6, 1.0), fall=0.0, arc=(0, 360), seed=1):
    """Layers of `count` things that fly apart from (x, y) evenly over the arc; `parts` are used in turn."""
    chance, layers = random.Random(seed), []
    for i in range(count):
        angle = arc[0] + (arc[1] - arc[0]) * (i + chance.uniform(.2, .8)) / count
        life = length * chance.uniform(.75, 1)
        keys = fly(x, y, angle, reach * chance.uniform(.6, 1), start, life, chance.uniform(*size), fall, chance.uniform(-260, 260))
        layers.append(Layer(f"{name}{i + 1}", parts[i % len(parts)], keys, start, round(start + life)))
    return layers


def stream(name, part, start, end, length, count=6, spread=10.0, sizes=(.5, 1.0), seed=1):
    """Layers of things that flow without a gap from start to end; the loop's last picture leads to its first."""
    chance, layers = random.Random(seed), []
    for i in range(count):
        born, size = round(i * length / count), chance.uniform(*sizes)
        aside = (chance.uniform(-spread, spread), chance.uniform(-spread, spread))

        def key(frame, age):
            share = age / length
            return Key(frame, start[0] + (end[0] - start[0]) * share + aside[0] * share, start[1] + (end[1] - start[1]) * share
                       + aside[1] * share,
                       size * (.45 + .55 * share), 0, 1 - share)

        layers.append(Layer(f"{name}{i + 1}", part, [key(born + 1, 0), key(length, length - born - 1)], born + 1, length))
        if born > 1:
            layers.append(Layer(f"{name}{i + 1}Before", part, [key(1, length - born), key(born, length - 1)], 1, born))
    return layers


def flash(x, y, size=1.0, start=1, length=8, part=LIGHT):
    """A light that is brightest in its third frame."""
    keys = [Key(start, x, y, size * .4, 0, .7, "out"), Key(start + 2, scale=size, alpha=1, ease="out"),
            Key(start + length, scale=size * 1.15, alpha=0)]
    return Layer("flash", part, keys, start, start + length)


def picture_of(clip, frame):
    """One frame of a clip as a still drawing, for sequences of pictures."""
    return frame_markup(clip, "sequence", frame)
