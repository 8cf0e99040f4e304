"""The rainbow pearl's clip and everything it sends out in all six colours."""
from functools import lru_cache

from art.kit import *
from art.registry import clip, picture
from art.splash import BUBBLE, LIGHT, SPARK, flash, picture_of, scatter, soft_light
from art.timeline import Clip, Key, Layer, Part, Sequence

ORDER = (1, 2, 3, 4, 6)  # the colours of a rainbow among the pieces
TONES = [mix(colour(number).middle, "#FFFFFF", .12) for number in ORDER]


def rainbow_ring(size, width=.26, strength=1.0):
    """A round rainbow; width: its share of the radius."""
    r, inner, step = size / 2, 1 - width, width / (len(TONES) + 1)
    stops = [(0, "#FFFFFF", 0), (inner - width * .7, "#FFFFFF", 0), (inner, "#FFFFFF", .5 * strength)]
    stops += [(inner + step * (i + .8), tone, strength) for i, tone in enumerate(reversed(TONES))]
    return f'<circle cx="{r}" cy="{r}" r="{r}" fill="{radial(*stops, (1, TONES[0], 0))}"/>'


@picture("effects/scRing")
def thin_ring():
    return rainbow_ring(150, .2) + line(circle(75, 75, 62), "#FFFFFF", 2.4, .8)


# ---- the pearl itself --------------------------------------------------------------------------------------------

SIZE, MIDDLE = 94, 47
IDLE, BLAST = 60, 30
TURN_STEP = 15  # degrees between two keys of a bead's circle


def bead(number):
    return dot(11, 11, 10, colour(number).outline) + fill(circle(11, 11, 8.2), body(number)) + dot(8.4, 8, 2.2, "#FFFFFF", .85)


def circling(number):
    """Once around the pearl, always lit from the upper left."""
    start, steps = 60 * number - 150, 360 // TURN_STEP
    return [Key(1 + (IDLE - 1) * step / steps, *point(MIDDLE, MIDDLE, 25.5, start + TURN_STEP * step)) for step in range(steps + 1)]


BALL, GLEAM = Part(rainbow_ball(), 84, 84), Part(rainbow_gleam(), 84, 84)
BEADS = {number: Part(bead(number), 22, 22) for number in range(1, 7)}
HALO = Part(soft_light(SIZE, "#E3C8FF"), SIZE, SIZE, density=1)


def resting_pearl():
    halo = [Key(1, MIDDLE, MIDDLE, .97, 0, .5, "inOut"), Key(30, scale=1, alpha=1, ease="inOut"), Key(IDLE, scale=.97, alpha=.5)]
    heart = [Key(1, MIDDLE, MIDDLE, .3, 0, .5, "inOut"), Key(30, scale=.38, alpha=.9, ease="inOut"), Key(IDLE, scale=.3, alpha=.5)]
    beads = [Layer(f"bead{number}", part, circling(number)) for number, part in BEADS.items()]
    return [Layer("halo", HALO, halo), Layer("ball", BALL, [Key(1, MIDDLE, MIDDLE)]), Layer("heart", LIGHT, heart), *beads,
            Layer("gleam", GLEAM, [Key(1, MIDDLE, MIDDLE)])]


def comet(number):
    """A bead with a tail of light, flying to the right."""
    tones = colour(number)
    tail = fill("M4,20Q60,4 84,9A11,11 0 0 1 84,31Q60,36 4,20Z", linear((0, tones.middle, 0), (1, tones.middle), to=(1, 0)))
    core = fill("M40,20Q70,13 85,15A5,5 0 0 1 85,25Q70,27 40,20Z", linear((0, "#FFFFFF", 0), (1, "#FFFFFF"), to=(1, 0)))
    return tail + core + place(bead(number), 73, 9)


def blast_layers():
    """The pearl draws itself together to a white point; then a ring and six comets burst over three cells."""
    shrink = [Key(1, MIDDLE, MIDDLE, 1, 0, 1, "out"), Key(4, scale=1.12, ease="in"), Key(9, scale=.08, turn=200)]
    white = [Key(2, MIDDLE, MIDDLE, .1, 0, 0, "in"), Key(9, scale=.5, alpha=1, ease="out"), Key(12, scale=2.3, ease="out"),
             Key(22, scale=2.6, alpha=0)]
    ring = [Key(9, MIDDLE, MIDDLE, .1, 0, 1, "out"), Key(15, scale=.8, ease="out"), Key(24, scale=1.05, alpha=0)]
    layers = [Layer("pearl", Part(rainbow_pearl(), 84, 84), shrink, 1, 9), Layer("white", LIGHT, white, 2, 22),
              Layer("ring", Part(rainbow_ring(252, .3), 252, 252, density=1), ring, 9, 24)]
    for number in range(1, 7):
        angle = 60 * number - 150
        keys = [Key(9, *point(MIDDLE, MIDDLE, 8, angle), (.3, .8), angle, 1, "out"),
                Key(14, *point(MIDDLE, MIDDLE, 88, angle), 1, ease="out"),
                Key(24, *point(MIDDLE, MIDDLE, 124, angle), (.5, .5), alpha=0)]
        layers.append(Layer(f"comet{number}", Part(comet(number), 100, 40, pivot=(84, 20)), keys, 9, 24))
    return layers + scatter("spark", [SPARK], MIDDLE, MIDDLE, 118, 17, 11, 9, (.5, 1.0), seed=3) \
        + scatter("bubble", [BUBBLE], MIDDLE, MIDDLE, 96, 17, 13, 7, (.5, 1.0), fall=-24, seed=4)


@clip("bomb_animations", "colorBomb")
def moving_rainbow_pearl():
    return Clip(SIZE, SIZE, [Sequence("idle", IDLE, resting_pearl()), Sequence("explosion", BLAST, blast_layers())])


# ---- what flies to the targets -----------------------------------------------------------------------------------

BEAM = (200, 56)


@picture("effects/colorBullet")
def beam(frame):
    """Colours race side by side from the left to the right end, then fade from behind."""
    head = min(.2 + .2 * frame, 1) * (BEAM[0] - 26)
    tail = min(max(5, 34 * (frame - 4)), head - 20)
    fade, drawn = 1 - max(0, frame - 7) / 6, ""
    for i, tone in enumerate(TONES):
        y, wave = 28 + (i - 2) * 7.5, 5 * (-1) ** (i + frame)
        path = f"M{tail:.0f},28C{tail + (head - tail) * .3:.0f},{y + wave:.1f} {tail + (head - tail) * .7:.0f},{y - wave:.1f} {head:.0f},28"
        drawn += line(path, tone, 7 * fade + 1.5, .9)
    drawn += line(f"M{tail + 6:.0f},28H{head:.0f}", "#FFFFFF", 5 * fade + 1)
    size = round(48 * fade, 1)
    front = soft_light(size) + sparkle(size / 2, size / 2, round(size * .46, 1))
    return place(drawn + place(front, head - size / 2, 28 - size / 2), opacity=round(.25 + .75 * fade, 2))


@lru_cache(maxsize=None)
def opening_star():
    """A star of six coloured rays, then sparks."""
    rays = "".join(place(fill("M0,-5Q26,-7 42,0Q26,7 0,5Z", mix(colour(number).middle, "#FFFFFF", .15)), 42, 42, 1, 60 * number)
                   for number in range(1, 7))
    star_part = Part(rays + dot(42, 42, 11, "#FFFFFF"), 84, 84)
    opening = [Key(1, 42, 42, .25, 0, 1, "out"), Key(4, scale=.95, turn=24, ease="in"), Key(9, scale=.5, turn=60, alpha=0)]
    ring = [Key(2, 42, 42, .2, 0, 1, "out"), Key(6, scale=.85, alpha=.9), Key(10, scale=1, alpha=0)]
    dust = [Part(dot(8, 8, 6, colour(number).middle, .55) + dot(8, 8, 3.6, colour(number).light), 16, 16) for number in range(1, 7)]
    layers = [Layer("ring", Part(rainbow_ring(84, .3), 84, 84), ring, 2, 10), Layer("star", star_part, opening, 1, 9),
              flash(42, 42, .5, length=7), *scatter("dust", dust, 42, 42, 38, 10, 3, 12, (.5, 1.0), seed=2)]
    return Clip(84, 84, [Sequence("open", 13, layers)])


@picture("effects/colorExplosion")
def rainbow_star(frame):
    return picture_of(opening_star(), frame)


@lru_cache(maxsize=None)
def closing_ring():
    """A ring of colours draws in around the target and flashes white."""
    ring = [Key(1, 48, 48, 1, 0, .4, "in"), Key(5, scale=.62, alpha=1, ease="in"), Key(7, scale=.2, alpha=.8)]
    white = [Key(5, 48, 48, .1, 0, .5, "out"), Key(7, scale=.58, alpha=1, ease="out"), Key(9, scale=.6, alpha=.2)]
    layers = [Layer("ring", Part(rainbow_ring(94, .34), 94, 94), ring, 1, 7), Layer("flash", LIGHT, white, 5, 9)]
    return Clip(96, 96, [Sequence("close", 9, layers)])


@picture("effects/teTarget")
def target_ring(frame):
    return picture_of(closing_ring(), frame)
