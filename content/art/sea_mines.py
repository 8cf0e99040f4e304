"""Sea mines that count down, and how they go off."""
from art.kit import *
from art.registry import clip, picture, pictures
from art.splash import BUBBLE, LIGHT, flash, scatter
from art.timeline import Clip, Key, Layer, Part, Sequence

pictures("gems/movesBomb{}", range(1, 7))(counting_mine)


@picture("tasks/movesBomb")
def mine_goal():
    return place(dark_mine(), 30, 31, .72, middle=(42, 42))


@picture("tasks/collectTurnBombs")
def little_mine():
    return place(dark_mine(), 20, 20.5, .48, middle=(42, 42))


@picture("tooltip/areaBomb")
def glowing_mine():
    return f'<circle cx="42" cy="42" r="41" fill="{glow("#FFA23C", .95)}"/>' + place(dark_mine(), 42, 43, .84, middle=(42, 43))


@picture("helpers/neutralizeBomb")
def cut_wire():
    """The lamp hangs at its cut wire; small pliers hold the other end."""
    stone, red = colour("stone"), colour("red")
    wire = "M48,40C40,20 58,14 66,24M78,18C92,8 104,18 100,34"
    jaws = branches(["M84,28Q76,20 70,24", "M86,22Q80,12 72,16"], "stone", 6)
    handles = branches(["M84,26Q102,34 114,56", "M87,23Q110,22 120,40"], "red", 8)
    joint = skin(circle(86, 25, 5), "stone", width=4)
    return place(dark_mine(), 58, 80, 1.16, middle=(42, 46)) + line(wire[:wire.index("M78")], red.outline, 7) \
        + line(wire[:wire.index("M78")], red.middle, 3.4) + handles + jaws + joint + dot(66, 24, 2, stone.light)


# ---- it goes off -------------------------------------------------------------------------------------------------

BALL = 218


def fire_ball():
    """Orange clouds around a white heart."""
    middle, clouds = BALL / 2, ""
    for reach, count, r, tones in ((58, 11, 30, "orange"), (38, 8, 30, "yellow")):
        for i in range(count):
            x, y = point(middle, middle, reach, 360 * i / count + reach)
            tone = colour(tones)
            clouds += fill(circle(x, y, r), radial((0, tone.light), (.7, tone.middle), (1, tone.dark), centre=(.4, .35), radius=.8))
    heart_light = radial((0, "#FFFFFF"), (.5, "#FFFBD0"), (1, "#FFE27A", 0))
    return dot(middle, middle, 60, colour("orange").middle) + clouds + f'<circle cx="{middle}" cy="{middle}" r="58" fill="{heart_light}"/>'


@clip("TurnBombExplosion", "TurnBombExplosion")
def going_off():
    """White, then a swelling ball of fire that turns into a ring of grey bubbles."""
    middle, grey = BALL / 2, Part(skin(circle(17, 17, 13), "grey", gloss=(12, 11, 4.4, 2.4, -30), width=4), 34, 34)
    fire = [Key(2, middle, middle, .15, 0, 1, "out"), Key(6, scale=1.05, turn=14, ease="inOut"), Key(13, scale=1.12, turn=22, ease="in"),
            Key(18, scale=1.2, turn=32, alpha=0)]  # the mine shrinks in it until frame 14
    wave = [Key(3, middle, middle, .1, 0, 1, "out"), Key(12, scale=1, ease="out"), Key(18, scale=1.15, alpha=0)]
    ring = Part(line(circle(109, 109, 100), colour("orange").light, 12, .6)
                + line(circle(109, 109, 100), "#FFFFFF", 6), 218, 218, density=1)
    return Clip(BALL, BALL, [Sequence("explode", 24, [
        Layer("ring", ring, wave, 3, 18), Layer("fire", Part(fire_ball(), BALL, BALL, density=1.5), fire, 2, 18),
        Layer("white", LIGHT, [Key(1, middle, middle, .6, 0, .9, "out"), Key(3, scale=1.5, alpha=1, ease="out"),
                               Key(8, scale=1.7, alpha=0)], 1, 8),
        *scatter("smoke", [grey], middle, middle, 104, 17, 6, 13, (.6, 1.3), -14, seed=3),
        *scatter("bubble", [BUBBLE], middle, middle, 88, 16, 7, 8, (.6, 1.2), -30, seed=6), flash(middle, middle, .8, 1, 5)])])
