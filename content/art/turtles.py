"""Baby turtles and their nest."""
from art.kit import *
from art.registry import clip, picture
from art.splash import BUBBLE, SPARK, flash, scatter
from art.timeline import Clip, Key, Layer, Part, Sequence, still

DOME = Part(turtle_shell(), 60, 46, pivot=(30, 40))
HEAD, LOOK_LEFT, LOOK_RIGHT = (Part(turtle_head(look=(x, .05)), 36, 30, pivot=(18, 4)) for x in (.1, -.3, .36))
FLIPPER = Part(place(turtle_flipper(), 8, 6), 30, 28, pivot=(8, 6))
PLACES = {"dome": (42, 54), "head": (42, 38), "left": (21, 50), "right": (63, 50)}


def shell_mouth():
    """The dark opening of a shell into which its owner has gone."""
    return fill("M13,35Q30,26 47,35Q44,42 30,42Q16,42 13,35Z", "#0A2A1E", SHELL.outline, 3)


CLOSED = Part(turtle_shell() + shell_mouth(), 60, 46, pivot=(30, 40))


def flippers(moves):
    """moves: (frame, degrees, size) of the right one; the left one mirrors it."""
    right = [Key(frame, *PLACES["right"], size, turn, 1, "inOut") for frame, turn, size in moves]
    left = [Key(frame, *PLACES["left"], (-size, size), -turn, 1, "inOut") for frame, turn, size in moves]
    return [Layer("right", FLIPPER, right), Layer("left", FLIPPER, left)]


def looking_around():
    nod = [Key(1, *PLACES["head"], 1, 0, 1, "inOut"), Key(10, turn=5, ease="inOut"), Key(20, turn=0, ease="inOut"),
           Key(30, turn=-5, ease="inOut"), Key(40, turn=0)]
    breath = [Key(1, *PLACES["dome"], 1, 0, 1, "inOut"), Key(20, scale=(.99, 1.03), ease="inOut"), Key(40, scale=1)]
    faces = [Layer("head", HEAD, nod, 1, 6), Layer("lookLeft", LOOK_LEFT, nod, 7, 17), Layer("head", HEAD, nod, 18, 24),
             Layer("lookRight", LOOK_RIGHT, nod, 25, 35), Layer("head", HEAD, nod, 36, 40)]
    return [*flippers(((1, 0, 1), (12, 10, 1), (28, -6, 1), (40, 0, 1))), Layer("dome", DOME, breath), *faces]


def pulling_in():
    head = [Key(1, *PLACES["head"], 1, 0, 1, "out"), Key(3, scale=1.08, ease="in"), Key(8, y=40, scale=.2), Key(9, scale=0)]
    close_up = [Key(7, *PLACES["dome"], (1.12, .86), 0, 1, "out"), Key(10, scale=(.95, 1.06), ease="inOut"), Key(14, scale=1)]
    return [*flippers(((1, 0, 1), (3, -8, 1.05), (8, -30, .1), (9, -30, 0))),
            Layer("dome", DOME, [Key(1, *PLACES["dome"]), Key(6, scale=(1.05, .95))], 1, 6),
            Layer("closed", CLOSED, close_up, 7), Layer("head", HEAD, head, 1, 9)]


def spinning_away():
    spin = [Key(1, 42, 54, 1, 0, 1, "in"), Key(4, scale=(1.1, .9), ease="in"), Key(6, y=46, scale=(.2, 1)), Key(8, y=36, scale=(-.9, .9)),
            Key(10, y=28, scale=(.15, .7)), Key(12, y=22, scale=(.5, .5)), Key(14, y=16, scale=0)]
    return [Layer("closed", CLOSED, spin), flash(42, 34, .5, 8, 6),
            *scatter("bubble", [BUBBLE], 42, 40, 40, 10, 4, 7, (.4, .8), -10, seed=2),
            *scatter("spark", [SPARK], 42, 30, 36, 7, 7, 4, (.3, .6), seed=7)]


@clip("Board", "Board_Turtle")
def baby_turtle():
    rocks = [Key(1, *PLACES["dome"], 1, 0, 1, "inOut"), Key(7, turn=-6, ease="inOut"), Key(14, turn=6, ease="inOut"),
             Key(21, turn=-3, ease="inOut"), Key(27, turn=0),
             Key(30)]
    return Clip(84, 84, [Sequence("idle1", 40, looking_around()), Sequence("idle2", 30, [Layer("closed", CLOSED, rocks)]),
                         Sequence("hit1", 14, pulling_in()), Sequence("hit2", 14, spinning_away())])


@picture("tasks/snailShell")
def shell_goal():
    return place(turtle_shell() + shell_mouth(), 30, 31, .95, middle=(30, 23))


@picture("tasks/tortoise")
def creeping_turtle():
    """To the right, seen from the side."""
    legs = place(turtle_flipper(), 36, 38, .78, 14) + place(turtle_flipper(-1), 16, 38, .78, -10)
    return legs + place(turtle_shell(), 2, 9, .78) + place(turtle_head(look=(.3, .05)), 29, 20, .78)


# ---- the nest ----------------------------------------------------------------------------------------------------

EGG = "M0,-11C7,-11 9,-2 9,3C9,9 5,12 0,12C-5,12 -9,9 -9,3C-9,-2 -7,-11 0,-11Z"


def nest_egg():
    return place(skin(EGG, "white", gloss=(-3, -5, 3, 1.8, -30), width=4), 14, 15)


def pebbles(angles):
    """Small stones on the nest's rim."""
    return "".join(place(skin(ellipse(0, 0, 7.5, 5.6), "stone", width=4, gloss=(-2, -2, 2.4, 1.2, -20)), 42 + 33 * x, 45
                         + 23 * y, 1, 20 * x)
                   for x, y in (point(0, 0, 1, angle) for angle in angles))


def nest(front):
    """Sand with pebbles around it; the far half has the hollow."""
    tones = Colour("#FFF9E8", "#F6D79A", "#D9A95E", "#8A5E33")
    if front:
        return skin("M5,45Q3,80 42,80Q81,80 79,45Q72,66 42,66Q12,66 5,45Z", tones, width=5) + pebbles((12, 52, 90, 128, 168))
    hollow = fill(ellipse(42, 46, 28, 19), radial((0, "#6B4420"), (1, "#3A2210")))
    return skin(ellipse(42, 46, 37, 29), tones, hollow, width=5) + pebbles((205, 245, 290, 333))


NEST_BACK, NEST_FRONT = (Part(nest(front), 84, 84, pivot=(42, 78)) for front in (False, True))
NEST_EGG = Part(nest_egg(), 28, 30, pivot=(14, 27))


@clip("Board", "Board_tortoisenest")
def turtle_nest():
    """One egg wiggles; when it spawns the nest sinks in and flings something out of its middle."""
    lying, eggs = still(42, 78), ((28, 56, -12), (56, 56, 12), (42, 60, 0))
    wiggle = [Key(1, 42, 60, 1, 0, 1, "inOut"), Key(8, turn=0, ease="inOut"), Key(12, turn=12, ease="inOut"),
              Key(17, turn=-12, ease="inOut"), Key(22, turn=8, ease="inOut"),
              Key(27, turn=0), Key(40)]
    idle = [Layer("back", NEST_BACK, lying), *(Layer(f"egg{i + 1}", NEST_EGG, still(x, y, turn=turn) if i < 2 else wiggle)
                                               for i, (x, y, turn) in enumerate(eggs)),
            Layer("front", NEST_FRONT, lying)]
    sink = [Key(1, 42, 78, 1, 0, 1, "out"), Key(7, scale=(1.08, .78), ease="in"), Key(10, scale=(.9, 1.18), ease="inOut"),
            Key(14, scale=(1.04, .96), ease="inOut"),
            Key(18, scale=1), Key(20)]
    hop = [[Key(1, x, y, 1, turn, 1, "out"), Key(7, y=y + 8, ease="in"), Key(11, y=y - 10, ease="inOut"), Key(16, y=y), Key(20)]
           for x, y, turn in eggs]
    spawn = [Layer("back", NEST_BACK, sink), *(Layer(f"egg{i + 1}", NEST_EGG, keys) for i, keys in enumerate(hop)),
             Layer("front", NEST_FRONT, sink),
             flash(42, 44, .5, 9, 6), *scatter("bubble", [BUBBLE], 42, 42, 44, 10, 10, 6, (.4, .8), -12, (200, 340), 3)]
    return Clip(84, 84, [Sequence("idle", 40, idle), Sequence("spawn", 20, spawn)])
