"""The blasters: special pieces at rest and their blasts."""
from math import sin

from art.kit import *
from art.registry import clips, picture, pictures
from art.splash import BUBBLE, PUFF, SPARK, flash, puff, scatter, soft_light
from art.timeline import Clip, Key, Layer, Part, Sequence, still

SIZE = 94
MIDDLE = SIZE / 2
IDLE, BLAST, BIG_BLAST = 40, 20, 24
REACH = 8 * 84  # how far a jet shoots
KINDS = ("row", "column", "cross", "wrapped")


def enter_pictures(kind):
    pictures(f"gems/{kind}Bomb{{}}", range(1, 7))(lambda number: blaster(number, kind))


for one_kind in KINDS:
    enter_pictures(one_kind)


@picture("gems/colorBomb")
def still_rainbow_pearl():
    return rainbow_pearl()


@pictures("gems/areaBomb{}", range(1, 7))
def square_blaster(number):
    """A piece in a square white frame."""
    frame_line = box(7, 7, 70, 70, 14)
    return (fill(frame_line, "#CFF6FF", opacity=.3) + small_piece(number, .72) + line(frame_line, INK, 11) + line(frame_line, "#FFFFFF", 6))


# ---- at rest -----------------------------------------------------------------------------------------------------

HALO = Part(soft_light(SIZE, strength=.95), SIZE, SIZE, density=1)
HEADS = {kind: Part(place(mark(ARROW, edge=3), 20, 18), 24, 36, pivot=(13.5, 18)) for kind in ("row", "column", "cross")}
RING = Part(blaster_ring(), 84, 84)


def pulse(scale, strong, alpha=1.0, faint=1.0):
    """Swells once and comes back, in the middle of the clip."""
    return [Key(1, MIDDLE, MIDDLE, scale, 0, faint, "inOut"), Key(1 + IDLE // 2, scale=strong, alpha=alpha, ease="inOut"),
            Key(IDLE, scale=scale, alpha=faint)]


def pulsing_head(kind, angle):
    """An arrowhead that nods outwards."""
    distance = 41 if kind == "cross" else 33
    near, far = (point(MIDDLE, MIDDLE, reach, angle) for reach in (distance, distance + 3.5))
    keys = [Key(1, *near, 1, angle, 1, "inOut"), Key(1 + IDLE // 2, *far, 1.08, ease="inOut"), Key(IDLE, *near, 1)]
    return Layer(f"head{angle}", HEADS[kind], keys)


def resting(number, kind):
    """The piece with its marks; glow and marks pulse."""
    halo = Layer("halo", HALO, pulse(.96, 1, .9, .45))
    if kind == "wrapped":
        content = Part(small_piece(number, .74), 84, 84)
        return [halo, Layer("piece", content, pulse(1, .96)), Layer("ring", RING, pulse(.98, 1.03))]
    body_part = Part(banded_piece(number, kind), 84, 84)
    return [halo, Layer("piece", body_part, still(MIDDLE, MIDDLE)), *(pulsing_head(kind, angle) for angle in DIRECTIONS[kind])]


# ---- blasts ------------------------------------------------------------------------------------------------------

JET = (240, 84)  # stretched to its reach


def stream(height, length, phase):
    """Water between two round ends, with wavy edges."""
    x, y = (JET[0] - length) / 2, JET[1] / 2
    steps = 14
    upper = [(x + 16 + i * (length - 32) / steps, y - height / 2 + height * .045 * sin(phase + 2.4 * i)) for i in range(steps + 1)]
    lower = [(x, 2 * y - top + height * .03 * sin(phase + x)) for x, top in reversed(upper)]
    return curve([(x, y), *upper, (x + length, y), *lower])


def jet_part(number):
    """Water in the piece's colour with a white core."""
    tones = colour(number)
    edge = mix(tones.middle, "#FFFFFF", .1)
    layers = ((80, 236, edge, .4, 0), (64, 230, edge, .9, 1), (52, 220, tones.light, 1, 2.5), (38, 206, "#FFFFFF", 1, 4))
    streaks = (line("M34,20H74M150,64H198M44,65H70M112,20H134M170,20H190", "#FFFFFF", 2.5, .8)
               + line("M40,37H76M94,47H138M70,50H84M160,38H190", "#BDEFFF", 2.5, .9))
    return Part("".join(fill(stream(height, length, phase), tone, opacity=veil) for height, length, tone, veil, phase in layers) + streaks,
                *JET, density=1)


def foam_part(number):
    """The foaming front of a jet."""
    edge = mix(colour(number).light, colour(number).middle, .4)
    balls = ((30, 22, 15), (28, 68, 14), (44, 34, 17), (42, 57, 16), (22, 45, 18), (54, 46, 13))
    return Part("".join(place(puff(2 * r, edge), x - r, y - r) for x, y, r in balls), 72, 90, pivot=(40, 45), density=1.5)


def jet(number, angle, length, thick, reach):
    """A jet that shoots out to both sides and thins."""
    far = 2 * reach / JET[0]
    keys = [Key(1, MIDDLE, MIDDLE, (.3, thick * .5), angle, 1, "out"), Key(3, scale=(far * .62, thick * 1.12)),
            Key(6, scale=(far, thick), ease="inOut"), Key(length * .45, scale=(far, thick * .6), ease="in"),
            Key(length * .7, scale=(far, thick * .04), alpha=0)]
    return Layer(f"jet{angle}", jet_part(number), keys, 1, round(length * .7))


def front(number, angle, length, thick, reach):
    """The foam before a jet, and the bubbles that it leaves."""
    foam = [Key(1, MIDDLE, MIDDLE, thick * .5, angle, 1, "out"), Key(3, *point(MIDDLE, MIDDLE, reach * .62, angle), thick),
            Key(6, *point(MIDDLE, MIDDLE, reach, angle), thick * 1.1, ease="out"),
            Key(length * .55, *point(MIDDLE, MIDDLE, reach + 20, angle), thick * .5, alpha=0)]
    layers = [Layer(f"foam{angle}", foam_part(number), foam, 1, round(length * .55))]
    for step in range(6):
        start, size = 4 + step // 2, (.8 + .25 * (step % 3)) * thick ** .4
        spot = point(MIDDLE, MIDDLE, reach * (step + .7) / 6, angle)
        near, far = (point(*spot, (-1) ** step * side * thick, angle + 90) for side in (7, 20))
        keys = [Key(start, *near, size * .4, 0, 1, "out"), Key(start + 6, *far, size), Key(length, far[0] + 4, far[1] - 26, alpha=0)]
        layers.append(Layer(f"bubble{angle}_{step}", BUBBLE, keys, start, length))
    return layers


def line_blast(number, kind, length, thick=1.0):
    """Jets in all directions of the blaster, with a flash in the middle."""
    angles, width, reach = DIRECTIONS[kind], thick, REACH
    if kind == "cross":
        width, reach = thick * .62, REACH * 1.35
    layers = [jet(number, angle, length, width, reach) for angle in angles[:len(angles) // 2]]
    layers += [layer for angle in angles for layer in front(number, angle, length, width, reach)]
    sparks = scatter("spark", [SPARK], MIDDLE, MIDDLE, 70 * thick, 11, count=5, seed=number)
    return [*layers, flash(MIDDLE, MIDDLE, 1.3 * thick ** .5, length=9), *sparks]


WAVE = 252


def wave_part(number):
    """A round wave: white foam inside, the piece's colour at its edge."""
    tones, r = colour(number), WAVE / 2
    paint = radial((0, "#FFFFFF", 0), (.5, "#FFFFFF", .12), (.72, "#FFFFFF", .75), (.84, "#FFFFFF"), (.9, tones.light),
                   (.95, tones.middle, .95), (1, tones.middle, 0))
    return Part(f'<circle cx="{r}" cy="{r}" r="{r}" fill="{paint}"/>', WAVE, WAVE, density=1)


def bubble_blast(number, length, cells):
    """A bubble that bursts in a round wave of so many cells."""
    size = cells * 84 / WAVE
    wave = [Key(1, MIDDLE, MIDDLE, size * .25, 0, 1, "out"), Key(3, scale=size * .62, ease="out"),
            Key(length * .5, scale=size, alpha=.9, ease="in"), Key(length * .8, scale=size * 1.04, alpha=0)]
    reach = cells * 42
    return [Layer("wave", wave_part(number), wave, 1, round(length * .8)), flash(MIDDLE, MIDDLE, size * 1.35, length=9),
            *scatter("foam", [PUFF], MIDDLE, MIDDLE, reach * .95, length * .75, count=8, size=(.7 * size, 1.1 * size), seed=number),
            *scatter("bubble", [BUBBLE], MIDDLE, MIDDLE, reach * 1.05, length - 3, 3, 9, (.5, 1.1), fall=-24, seed=number + 9)]


def blast(number, kind, length, big=False):
    if kind == "wrapped":
        return bubble_blast(number, length, 5 if big else 3)
    return line_blast(number, kind, length, 3 if big else 1)


def enter_clips(kind):
    """All six colours of a blaster, and the blasts of two joined ones."""
    @clips("bomb_animations", f"{kind}Bomb{{}}", range(1, 7))
    def small(number):
        return Clip(SIZE, SIZE, [Sequence("idle", IDLE, resting(number, kind)), Sequence("explosion", BLAST, blast(number, kind, BLAST))])

    @clips("bomb_animations", f"{kind}Bomb{{}}Big", range(1, 7))
    def big(number):
        return Clip(SIZE, SIZE, [Sequence("explosion", BIG_BLAST, blast(number, kind, BIG_BLAST, big=True))])


for one_kind in KINDS:
    enter_clips(one_kind)
