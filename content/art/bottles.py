"""Bottles that carry a letter: open, or corked, sealed and roped."""
import math

from art.kit import *
from art.registry import clip, picture, pictures
from art.splash import BUBBLE, SPARK, scatter
from art.timeline import Clip, Key, Layer, Part, Sequence, still

TILT = 40
GLASS = Colour("#D9FFB0", "#4DBE55", "#12804A", "#07452B")
BODY = "M34,22V12H50V22C50,28 68,32 68,46V70Q68,79 59,79H25Q16,79 16,70V46C16,32 34,28 34,22Z"  # standing; its middle is (42, 42)


def tilted(markup):
    """From standing to lying askew, the neck to the upper right."""
    return place(markup, 39.5, 45, .91, TILT, (42, 46))


def bottle():
    """Green glass with a scroll inside."""
    paper = skin(box(30, 42, 24, 32, 6), "sand", line("M36,52H48M36,59H48", colour("sand").outline, 2.2, .5), width=3.6)
    ribbon = fill("M29,62H55V67H29Z", colour("red").middle)
    inside = place(paper + cut(box(30, 42, 24, 32, 6), ribbon), 42, 58, 1, -12, (42, 58))
    back = (fill(BODY, GLASS.outline, GLASS.outline, 5)
            + fill(BODY, radial((0, "#9BE8A0"), (.6, "#3AA557"), (1, "#0E6B40"), centre=(.4, .3), radius=.8)))
    veil = fill(BODY, GLASS.middle, opacity=.34)
    lights = (line("M24,44V66", "#FFFFFF", 6, .75) + dot(24, 74, 2.6, "#FFFFFF", .7) + line("M61,50V70Q61,73 58,73", GLASS.light, 3.4, .7)
              + line("M38.5,17V22", "#FFFFFF", 3, .7))
    lip = skin(box(30, 7, 24, 9, 4), GLASS, width=4.5, gloss=(37, 10, 5, 1.6, 0))
    return back + inside + cut(BODY, veil + lights) + lip


def cork():
    """The cork with its seal of red wax, in the bottle's neck."""
    wax = "M30,8Q30,2 42,2Q54,2 54,8V15Q53,22 49,16Q46,24 42,16Q38,22 35,16Q31,20 30,14Z"
    return (skin(box(35, -6, 14, 14, 3), "wood", dot(40, 0, 1.4, colour("wood").dark), width=4.5)
            + skin(wax, "red", width=4.5, gloss=(37, 7, 4, 2, 0)))


def belt_of_rope():
    return rope("M15,52Q42,60 69,52", 6) + rope("M15,60Q42,68 69,60", 6) + skin(circle(42, 60, 5.5), ROPE, width=4)


@pictures("{}", ("gems/blocker", "tasks/blocker"))
def open_bottle(name):
    return tilted(bottle()) if name.startswith("gems") else place(tilted(bottle()), 42, 42, .76, middle=(42, 42))


@picture("gems/doubleBlocker")
def closed_bottle():
    return tilted(bottle() + belt_of_rope() + cork())


GREEN_CHIPS = [Part(skin(polygon(corners, 2), GLASS, fill("M0,0L22,0L0,22Z", "#FFFFFF", opacity=.4), width=3.8), 24, 24)
               for corners in (((4, 6), (17, 3), (20, 14), (9, 21)), ((5, 18), (11, 3), (20, 16)), ((3, 11), (20, 7), (15, 18)))]


@clip("Board", "Board_Bottle")
def moving_bottle():
    glass, belt = Part(tilted(bottle()), 84, 84), Part(tilted(belt_of_rope()), 84, 84)
    stopper = Part(tilted(cork()), 84, 84, pivot=(62, 19))
    scroll = Part(skin(box(4, 4, 24, 32, 6), "sand", fill("M0,22H32V27H0Z", colour("red").middle), width=3.6), 32, 40)
    breath = [Key(8, 63, 17, .2, 0, 0, "out"), Key(13, scale=.75, alpha=1), Key(24, 71, 2, .8), Key(36, 66, -14, .9, alpha=0)]
    rock_once = [Key(1, 42, 42, 1, 0, 1, "inOut"), Key(8, turn=-5, ease="inOut"), Key(17, turn=5, ease="inOut"),
                 Key(25, turn=-2.5, ease="inOut"), Key(32, turn=0),
                 Key(40)]
    tip = (62, 19)
    follow = [Key(key.frame, *_turned(tip, key.turn or 0), 1, key.turn or 0, 1, "inOut") for key in rock_once]
    off = [Key(1, 62, 19, 1, 0, 1, "out"), Key(4, 58, 23, (1.1, .9), ease="out"), Key(12, 96, -26, 1, 220), Key(18, 104, 6, .8, 380, 0)]
    slip = [Key(1, 42, 42, 1, 0, 1, "out"), Key(5, scale=1.15, ease="in"), Key(12, y=62, scale=1.2, turn=24, alpha=0)]
    settle = [Key(1, 42, 42, 1, 0, 1, "out"), Key(4, scale=(.94, 1.05), ease="inOut"), Key(8, scale=(1.06, .96), ease="inOut"),
              Key(13, scale=1)]
    burst = [Key(1, 42, 42, 1, 0, 1, "out"), Key(3, scale=1.12, ease="in"), Key(5, scale=1.2, alpha=0)]
    letter = [Key(2, 42, 44, .9, 28, 0), Key(4, alpha=1, ease="out"), Key(8, 46, 22, 1, 60, ease="in"), Key(12, 50, 34, .8, 90, 0)]
    return Clip(84, 84, [
        Sequence("idle1", 40, [Layer("bottle", glass, still(42, 42)), Layer("bubble", BUBBLE, breath, 8, 36)]),
        Sequence("idle2", 40, [Layer("bottle", glass, rock_once), Layer("belt", belt, rock_once), Layer("cork", stopper, follow)]),
        Sequence("hit1", 12, [Layer("bottle", glass, burst, 1, 5), Layer("letter", scroll, letter, 2),
                              *scatter("chip", GREEN_CHIPS, 42, 42, 54, 9, 2, 9, (.7, 1.2), 16, seed=2)]),
        Sequence("hit2", 20, [Layer("bottle", glass, settle), Layer("belt", belt, slip, 1, 12), Layer("cork", stopper, off, 1, 18),
                              *scatter("spark", [SPARK], 64, 18, 30, 8, 2, 4, (.3, .6), seed=5),
                              *scatter("air", [BUBBLE], 64, 16, 34, 15, 3, 5, (.4, .8), -20, (220, 340), 6)])])


def _turned(spot, degrees):
    """Where a point lies after the bottle has turned around its middle."""
    (x, y), angle = spot, math.radians(degrees)
    dx, dy = x - 42, y - 42
    return 42 + dx * math.cos(angle) - dy * math.sin(angle), 42 + dx * math.sin(angle) + dy * math.cos(angle)
