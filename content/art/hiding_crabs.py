"""Tiny dotted crabs that hide behind pieces."""
from art.kit import *
from art.registry import clips, picture, pictures
from art.splash import BUBBLE, scatter
from art.timeline import Clip, Key, Layer, Part, Sequence, still

HIDDEN, PEEKING = (42, 46), (65, 67)  # the crab's middle
CRAB = Part(dotted_crab(), 60, 50, pivot=(30, 25))
HAPPY = Part(dotted_crab("happy"), 60, 50, pivot=(30, 25))
SIZE = .56


@pictures("gems/gem{}Alt", range(1, 7))
def piece_with_crab(number):
    return place(dotted_crab(), *PEEKING, SIZE, 12, (30, 25)) + place(piece(number), 0, 0)


@clips("Board", "Board_gem{}Alt", range(1, 7))
def peeking_crab(number):
    """Looks out, waves and hides again; when collected it jumps up from behind the piece and swims off."""
    front = Part(piece(number), 76, 76)
    peek = [Key(1, *HIDDEN, .3, 0, 1, "inOut"), Key(5, 46, 50, SIZE, ease="out"), Key(11, 69, 70, turn=14, ease="inOut"),
            Key(15, *PEEKING, turn=10, ease="inOut"),
            Key(19, turn=22, ease="inOut"), Key(23, turn=4, ease="inOut"), Key(27, turn=22, ease="inOut"), Key(31, turn=10, ease="inOut"),
            Key(35, 69, 70, ease="in"),
            Key(40, *HIDDEN, .3, 0), Key(45)]
    away = [Key(1, *HIDDEN, .3, 0, 1, "out"), Key(4, 52, 60, (.68, .55), ease="out"), Key(11, 46, -2, .78, -14, ease="inOut"),
            Key(14, 50, 0, turn=10, ease="in"),
            Key(24, 98, -34, .7, 30, 0)]
    piece_layer = Layer("piece", front, still(38, 38))
    collect = [Layer("happy", HAPPY, away), piece_layer, *scatter("bubble", [BUBBLE], 50, 30, 34, 14, 6, 6, (.3, .6), -16, (200, 340), 3)]
    return Clip(84, 84, [Sequence("idle", 45, [Layer("crab", CRAB, peek), piece_layer]), Sequence("collect", 24, collect)])


@picture("tasks/ladybug")
def crab_goal():
    return place(dotted_crab(), 30, 31, .9, middle=(30, 26))
