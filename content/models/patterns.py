"""What is painted on a creature's skin. Each pattern gives a Mark: a colour, and where on the skin it covers."""

from collections.abc import Callable
from dataclasses import dataclass

import numpy as np


@dataclass(frozen=True)
class Mark:
    """A colour and the function that says how much of it covers each point, from 0 to 1."""
    colour: str
    cover: Callable
    strength: float = .95


@dataclass(frozen=True)
class Skin:
    """The points to be painted: where along (0 nose, 1 tail) and around (0 back, 1 belly) the body, and in space."""
    along: np.ndarray
    around: np.ndarray
    points: np.ndarray
    surface: Callable  # the point in space for a place along and around
    random: np.random.Generator


def soft(inside, width=.012):
    """1 where a value is well above 0, 0 where it is below, with a smooth edge."""
    return np.clip(inside / width + .5, 0, 1)


def bands(colour, count, start=.3, end=.92, share=.45, wavy=0, down_to=1.1, slant=0):
    """Upright stripes around the body, ending `down_to` of the way to the belly."""
    def cover(skin):
        place = skin.along + wavy * np.sin(skin.around * 9) + slant * (skin.around - .4)
        step = (place - start) / (end - start) * count
        stripe = soft(share / 2 - np.abs(step % 1 - .5), .05)
        return stripe * (step > 0) * (step < count) * soft(down_to - skin.around, .06)
    return Mark(colour, cover)


def lines(colour, count, start=.28, end=1, share=.4, wavy=0):
    """Stripes from head to tail."""
    def cover(skin):
        step = (skin.around + wavy * np.sin(skin.along * 26)) * count
        return soft(share / 2 - np.abs(step % 1 - .5), .06) * soft(skin.along - start, .03) * soft(end - skin.along, .03)
    return Mark(colour, cover)


def line(colour, around=.46, width=.05, start=.28, end=1, bow=0):
    """One line along the side."""
    def cover(skin):
        middle = around + bow * np.sin((skin.along - start) / (end - start) * np.pi)
        return soft(width - np.abs(skin.around - middle), .02) * soft(skin.along - start, .03) * soft(end - skin.along, .02)
    return Mark(colour, cover)


def spots(colour, count, size=1, start=.24, end=.95, top=.02, bottom=.7, ring=0):
    """Round spots scattered with room between them; `ring` leaves their middles free."""
    def cover(skin):
        centres = scattered(skin, count, start, end, top, bottom)
        sizes = size * skin.random.uniform(.75, 1.2, len(centres))
        covered = np.zeros(skin.along.shape)
        for centre, radius in zip(centres, sizes):
            distance = np.linalg.norm(skin.points - centre, axis=-1)
            covered = np.maximum(covered, soft(radius - distance, .25) * soft(distance - radius * ring, .25))
        return covered
    return Mark(colour, cover)


def scattered(skin, count, start, end, top, bottom):
    """Chance points of the skin, each the farthest of several tries from those already chosen."""
    chosen = []
    for _ in range(count):
        tries = [skin.surface(skin.random.uniform(start, end), skin.random.uniform(top, bottom)) for _ in range(12)]
        chosen.append(max(tries, key=lambda point: min((np.sum((point - other) ** 2) for other in chosen), default=0)))
    return np.array(chosen)


def dots(colour, places, size=1.5):
    """Spots at given places (along, around)."""
    def cover(skin):
        distances = [np.linalg.norm(skin.points - skin.surface(*place), axis=-1) for place in places]
        return soft(size - np.min(distances, axis=0), .25)
    return Mark(colour, cover)


def clouds(skin, grain):
    """A soft chance landscape over the skin, between -1 and 1."""
    waves = skin.random.normal(size=(14, 3)) / grain
    turns = skin.random.uniform(0, 2 * np.pi, 14)
    return np.sin(np.abs(skin.points) @ waves.T + turns).mean(axis=-1) * 3


def patches(colour, share=.4, grain=4.5, start=0, end=1.1, bottom=1.1):
    """Irregular patches, as on a koi."""
    def cover(skin):
        land = clouds(skin, grain)
        inside = soft(land - np.quantile(land, 1 - share), .16)
        return inside * soft(skin.along - start, .03) * soft(end - skin.along, .03) * soft(bottom - skin.around, .05)
    return Mark(colour, cover)


def veins(colour, width=.16, grain=3.5, start=0, bottom=1.1):
    """Thin winding lines, as in marble or between glowing rocks."""
    def cover(skin):
        return soft(width - np.abs(clouds(skin, grain)), .12) * soft(skin.along - start, .03) * soft(bottom - skin.around, .05)
    return Mark(colour, cover)


def scales(colour, rows=11, start=.3, end=.97, strength=.4, bottom=.8):
    """Rows of round scales, drawn by their rims."""
    def cover(skin):
        column = skin.along * rows * 2.2
        row = skin.around * rows + (np.floor(column) % 2) / 2
        reach = np.hypot(column % 1 - .1, (row % 1 - .5) * 1.5)
        rim = soft(.2 - np.abs(reach - .72), .2)
        return rim * soft(skin.along - start, .05) * soft(end - skin.along, .03) * soft(bottom - skin.around, .1)
    return Mark(colour, cover, strength)


def front(colour, end=.3, lean=.1):
    """The head in another colour."""
    return Mark(colour, lambda skin: soft(end - skin.along - lean * (skin.around - .4), .015))


def rear(colour, start=.6, lean=0, blend=.015):
    """Everything behind a place in another colour."""
    return Mark(colour, lambda skin: soft(skin.along - start - lean * (skin.around - .4), blend))


def back(colour, bottom=.3, blend=.06, start=0):
    """The back in another colour."""
    return Mark(colour, lambda skin: soft(bottom - skin.around, blend) * soft(skin.along - start, .03))


def checks(colour, columns=9, rows=6, start=.28):
    """A chessboard."""
    def cover(skin):
        product = np.sin(skin.along * columns * np.pi) * np.sin(skin.around * rows * np.pi)
        return soft(product, .12) * soft(skin.along - start, .02)
    return Mark(colour, cover)


def curl(colour, along=.55, around=.42, size=3.4, width=.42):
    """A curl on the side, like the end of a fern."""
    def cover(skin):
        offset = skin.points - skin.surface(along, around)
        reach, turn = np.hypot(offset[..., 2], offset[..., 1]), np.arctan2(offset[..., 1], offset[..., 2])
        arm = (reach / size * 1.5 - turn / (2 * np.pi)) % 1
        return soft(width / 2 - np.abs(arm - .5), .1) * soft(size - reach, .3)
    return Mark(colour, cover)


def bones(colour):
    """A backbone with ribs, seen through clear skin."""
    ribs, spine = bands(colour, 9, .34, .9, .3, slant=.12), line(colour, .4, .035, .28, 1)
    return Mark(colour, lambda skin: np.maximum(ribs.cover(skin) * (np.abs(skin.around - .4) < .24), spine.cover(skin)), .85)


def rainbow(start=.05, end=1):
    """Seven bright bands from nose to tail."""
    colours = ("red", "orange", "yellow", "green", "teal", "blue", "purple")
    width = (end - start) / len(colours)
    return tuple(rear(colour, start + index * width, .12) for index, colour in enumerate(colours))
