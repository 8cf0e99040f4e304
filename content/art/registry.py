"""Where art modules enter their drawings: the build asks here for a picture or a clip by its name in the tables."""
from typing import Callable, NamedTuple

from tools.tables import read_table


class Drawing(NamedTuple):
    draw: Callable
    values: tuple
    source: str


class ArtError(Exception):
    """A fault in an art module, told with module and name."""


PICTURES = {}  # name in pictures.tsv: Drawing
CLIPS = {}     # (bundle, timeline) in clips.tsv: Drawing

_sizes = {row["name"]: (int(row["width"]), int(row["height"])) for row in read_table("pictures")}


def picture(name, *values):
    """Enters the function as the drawing of a picture. It gets `values`, then for a sequence the frame's number from 1."""
    return lambda draw: _enter(PICTURES, name, draw, values)


def pictures(names, values):
    """Enters one function for many pictures: pictures("gem{}", range(1, 7)) calls it with 1 for gem1 and so on."""
    def enter(draw):
        for value in values:
            _enter(PICTURES, names.format(value), draw, (value,))
        return draw
    return enter


def clip(bundle, timeline, *values):
    """Enters the function as the maker of a clip; it gets `values` and returns an art.timeline.Clip."""
    return lambda draw: _enter(CLIPS, (bundle, timeline), draw, values)


def clips(bundle, timelines, values):
    """Enters one function for many clips: clips("Board", "Board_gem{}", range(1, 7))."""
    def enter(draw):
        for value in values:
            _enter(CLIPS, (bundle, timelines.format(value)), draw, (value,))
        return draw
    return enter


def size_of(name):
    """Width and height of a picture by the table, for drawings that serve many sizes."""
    return _sizes[name]


def _enter(table, name, draw, values):
    source = draw.__module__
    if name in table:
        raise ArtError(f"{source}: {name} is already drawn in {table[name].source}")
    table[name] = Drawing(draw, values, source)
    return draw
