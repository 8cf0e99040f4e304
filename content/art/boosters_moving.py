"""Boosters at work: the hammer strikes, the submarine passes, the torpedo falls; and the stars of a new level."""
from art.kit import *
from art.registry import clip
from art.splash import BUBBLE, PUFF, SPARK, flash, scatter, stream
from art.timeline import Clip, Key, Layer, Part, Sequence, still

# ---- hammer: the blow lands on the zero point --------------------------------------------------------------------

HAMMER_SIZE = .85
HAND = (82 * HAMMER_SIZE, -47 * HAMMER_SIZE)  # where the handle's end is held when the stone's face strikes
CHIPS = [Part(skin(polygon(corners, 2.5), "stone", width=4), 24, 24)
         for corners in (((4, 8), (14, 3), (21, 12), (13, 20)), ((5, 17), (11, 4), (20, 15)))]


@clip("Helpers", "Helpers_Hammer")
def striking():
    hammer_part = Part(hammer_handle() + hammer_head(), 130, 130, pivot=(65, 120))
    x, y = HAND
    swing = [Key(1, x + 10, y - 6, HAMMER_SIZE * .6, -50, 0, "out"), Key(3, scale=HAMMER_SIZE, alpha=1, ease="inOut"),
             Key(10, x + 16, y - 12, turn=18, ease="in"),
             Key(15, x, y, turn=-92, ease="out"), Key(17, x + 4, y - 4, turn=-80, ease="inOut"), Key(20, x, y - 2, turn=-88),
             Key(24, alpha=0)]
    ring = Part(line(ellipse(60, 24, 54, 19), "#FFFFFF", 6), 120, 48)
    wave = [Key(15, 0, 2, .2, 0, 1, "out"), Key(22, scale=1.05, alpha=0)]
    layers = [Layer("wave", ring, wave, 15, 22), Layer("hammer", hammer_part, swing), flash(0, 0, .8, 14, 7),
              *scatter("chip", CHIPS, 0, 0, 78, 9, 15, 8, (.7, 1.3), 18, (190, 350), 3),
              *scatter("splash", [PUFF], 0, 0, 60, 8, 15, 7, (.5, 1), -4, (170, 370), 5),
              *scatter("bubble", [BUBBLE], 0, 0, 62, 9, 15, 6, (.5, .9), -20, (200, 340), 8)]
    return Clip(200, 200, [Sequence("hit", 24, layers)], corner=(-70, -152))


# ---- submarine: its nose is at the zero point --------------------------------------------------------------------

BOAT = 1.35


def captain():
    """The guide's face as seen through the porthole."""
    return (cut(circle(0, 0, 17.5), place(guide(left=None, right=None), 2, 4, .27, middle=(90, 92)))
            + line("M-13,-4A14,14 0 0 1 -4,-13", "#FFFFFF", 3.6, .8))


@clip("Helpers", "Helpers_Submarine")
def passing():
    hull = Part(place(submarine_hull() + porthole(captain()), 0, 0, BOAT), 130 * BOAT, 130 * BOAT, pivot=(7 * BOAT, 76 * BOAT))
    screw = Part(place(submarine_screw(), -98, -46, 1), 34, 60, pivot=(20, 30))
    turning = [Key(1, 111 * BOAT, 0, BOAT, 0, 1, "inOut")]
    turning += [Key(1 + 29 * i / 6, scale=(BOAT, BOAT * (.12 if i % 2 else 1)), ease="inOut") for i in range(1, 7)]
    bob_keys = [Key(1, 0, 0, 1, 0, 1, "inOut"), Key(8, y=-3, turn=.8, ease="inOut"), Key(22, y=3, turn=-.8, ease="inOut"),
                Key(30, y=0, turn=0)]
    wake = stream("wake", BUBBLE, (160, 4), (262, -18), 30, 10, 24, (.5, 1.1), 3)
    return Clip(260, 150, [Sequence("movement", 30, [*wake, Layer("screw", screw, turning), Layer("hull", hull, bob_keys)])],
                corner=(0, -92))


# ---- torpedo: nose down at the zero point ------------------------------------------------------------------------

@clip("Helpers", "Helpers_Torpedo")
def falling():
    body_part = Part(torpedo(), 130, 130, pivot=(65, 124))
    screw = Part(place(torpedo_screw(), 26, 12), 52, 24)
    turning = [Key(1, 0, -113, 1, 0, 1, "inOut")] + [Key(1 + 19 * i / 4, scale=(.1 if i % 2 else 1, 1), ease="inOut") for i in range(1, 5)]
    air = stream("bubble", BUBBLE, (0, -116), (0, -196), 20, 9, 20, (.6, 1.1), 2)
    return Clip(84, 190, [Sequence("falling", 20, [*air, Layer("screw", screw, turning), Layer("torpedo", body_part, still(0, 0))])],
                corner=(-42, -190))


# ---- stars of a new player level ---------------------------------------------------------------------------------

@clip("StarsHit", "rootTimeline")
def ring_of_stars():
    """Eight golden stars fly out and shrink."""
    star_part, layers = Part(gold_star(), 100, 106), [flash(0, 0, 1.1, 1, 10)]
    for i in range(8):
        near, far = point(0, 0, 52, 45 * i - 90), point(0, 0, 80, 45 * i - 90)
        keys = [Key(1, 0, 0, .05, 0, 1, "out"), Key(8, *near, .36, 120, ease="inOut"), Key(14, *far, .3, 200, ease="in"),
                Key(24, scale=0, turn=320)]
        layers.append(Layer(f"star{i + 1}", star_part, keys))
    return Clip(180, 180, [Sequence("animate", 24, layers + scatter("spark", [SPARK], 0, 0, 70, 14, 3, 6, (.3, .6), seed=4))],
                corner=(-90, -90))
