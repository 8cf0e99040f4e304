"""The six pieces of the board."""
from art.kit import *
from art.registry import clips, pictures
from art.timeline import Clip, Layer, Part, Sequence, still


@pictures("gems/gem{}", range(1, 7))
def gem(number):
    return piece(number)


@clips("Board", "Board_gem{}", range(1, 7))
def resting_piece(number):
    return Clip(76, 76, [Sequence("idle", 1, [Layer("piece", Part(piece(number), 76, 76), still(38, 38))])])
