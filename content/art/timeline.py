"""Clips: a few pictures moved by keyframes. An art module describes sequences of layers; frames count from 1 in each.

    @clip("Board", "Board_Bottle")
    def bottle():
        body = Part(kit_drawing, 84, 84)
        return Clip(84, 84, [Sequence("idle1", 40, [Layer("body", body, breathe(42, 42, 40))])])
"""
from dataclasses import dataclass, field, replace
from typing import Optional, Union

from .registry import PICTURES, size_of


@dataclass(frozen=True)
class Part:
    """One picture of a clip. The pivot is the point that keys place and around which it turns; by default the middle."""
    markup: str = field(repr=False)
    width: float
    height: float
    pivot: Optional[tuple] = None
    density: float = 2  # pixels for each logical unit; 1 is enough for soft or large things

    @property
    def point(self):
        return self.pivot or (self.width / 2, self.height / 2)


@dataclass(frozen=True)
class Text:
    """A text field that the program fills in; keys place its middle."""
    width: float
    height: float
    size: float
    colour: str = "#FFFFFF"
    align: str = "center"
    text: str = ""


@dataclass(frozen=True)
class Key:
    """Where a layer stands at a frame. Values left out stay as in the key before; ease leads to the next key."""
    frame: float
    x: Optional[float] = None
    y: Optional[float] = None
    scale: Union[float, tuple, None] = None
    turn: Optional[float] = None   # degrees, clockwise
    alpha: Optional[float] = None
    ease: str = "linear"           # linear, in, out, inOut or hold


@dataclass(frozen=True)
class Layer:
    """A named thing on the timeline, from its first to its last frame in the sequence (by default all)."""
    name: str
    content: Union[Part, Text, "Clip"]
    keys: tuple
    first: int = 1
    last: Optional[int] = None


@dataclass(frozen=True)
class Sequence:
    """A named run of frames; its layers are drawn in the order given."""
    name: str
    length: int
    layers: tuple


@dataclass(frozen=True)
class Clip:
    """A timeline. width and height are its fixed size, and `corner` the place of its upper left corner."""
    width: float
    height: float
    sequences: tuple
    corner: tuple = (0, 0)


def drawn(name, *frame, density=2):
    """A picture of the tables as a part: drawn("gem1"), or frame 3 of a sequence: drawn("bubble", 3)."""
    drawing = PICTURES[name]
    return Part(drawing.draw(*drawing.values, *frame), *size_of(name), density=density)


# ---- movements; all return a list of keys, and lists can be joined with + ----------------------------------------

def still(x, y, scale=1, turn=0, alpha=1):
    return [Key(1, x, y, scale, turn, alpha)]


def breathe(x, y, length, amount=.03, scale=1):
    """Grows and shrinks a little once; the first and last picture are alike."""
    wide, high = scale * (1 - amount * .6), scale * (1 + amount)
    return [Key(1, x, y, scale, 0, 1, "inOut"), Key(1 + length // 2, scale=(wide, high), ease="inOut"), Key(length, scale=scale)]


def sway(x, y, length, degrees=5, late=0):
    """Rocks to both sides once; `late` lets fins and weed follow a few frames behind the body."""
    quarter = length / 4
    start = [Key(1, x, y, 1, 0, 1, "inOut")]
    moves = [Key(round(1 + (2 * half + 1) * quarter + late), turn=turn, ease="inOut") for half, turn in enumerate((degrees, -degrees))]
    return start + moves + [Key(length, turn=0)]


def mirrored(clip_layers, width):
    """The same layers mirrored around the middle of that width, for things that come from both sides."""
    def flip(key):
        across, down = key.scale if isinstance(key.scale, tuple) else (key.scale, key.scale)
        return replace(key, x=None if key.x is None else width - key.x, turn=None if key.turn is None else -key.turn,
                       scale=None if across is None else (-across, down))
    return [replace(layer, name=layer.name + "Mirrored", keys=[flip(key) for key in layer.keys]) for layer in clip_layers]
