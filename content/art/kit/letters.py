"""Letters as shapes: praise and digits that are drawn by the recipe, in the game's own typeface."""
import math
from functools import lru_cache

from fontTools.pens.basePen import BasePen

from tools.font import typeface
from .colour import INK, colour
from .paint import linear
from .skin import fill, place, skin


def outline(text, size, x=0, y=0, anchor="middle"):
    """The text as one path; (x, y) is the middle (or "start") of its base line."""
    width = text_width(text, size)
    left = x - width / 2 if anchor == "middle" else x
    path = ""
    for letter in text:
        path += _glyph(letter, size, left, y)
        left += text_width(letter, size)
    return path


def text_width(text, size):
    glyphs, characters, units = typeface()
    return sum(glyphs[characters[ord(letter)]].width for letter in text) * size / units


def label(text, size, x, y, tone="#FFFFFF", edge=INK, width=None):
    """Flat letters with an outline and the same colour 2 below. Without an edge (None) plain letters, as on sand."""
    path = outline(text, size, x, y)
    if edge is None:
        return fill(path, tone)
    width = width or size / 3
    return place(fill(path, edge, edge, width), 0, 2) + fill(path, edge, edge, width) + fill(path, tone)


def word(text, size, x, y, tones="yellow", arch=.12):
    """A word of praise: letters of candy, a little arched, with white rim and ink outline. (x, y): middle of its base line."""
    tones = colour(tones)
    full = text_width(text, size)
    left, letters = -full / 2, []
    for letter in text:
        advance = text_width(letter, size)
        offset = (left + advance / 2) / (full / 2 or 1)
        letters.append((letter, left + advance / 2, offset))
        left += advance

    def each(draw):
        return "".join(place(draw(letter), x + middle, y + full * arch * offset * offset,
                             turn=math.degrees(arch * 2 * offset)) for letter, middle, offset in letters)

    scale = max(size / 80, .5)
    edge = each(lambda letter: fill(outline(letter, size), INK, INK, 24 * scale))
    rim = each(lambda letter: fill(outline(letter, size), "#FFFFFF", "#FFFFFF", 12 * scale))
    gleam = linear((0, "#FFFFFF", .75), (1, "#FFFFFF", .1))

    def candy(letter):
        shape = outline(letter, size)
        shine = f'<rect x="{-size}" y="{-size * .78:.1f}" width="{2 * size}" height="{size * .4:.1f}" fill="{gleam}"/>'
        inner = f'<path d="{shape}" fill="none" stroke="{tones.middle}" stroke-width="{7 * scale:.1f}"/>'
        return skin(shape, tones, shine + inner, width=4 * scale)
    return edge + rim + each(candy)


def _glyph(letter, size, x, y):
    return "".join(f"M{x + left:.2f},{y + top:.2f}{strokes}" for left, top, strokes in _contours(letter, size))


@lru_cache(maxsize=None)
def _contours(letter, size):
    """The letter's lines as (start x, start y, strokes from there on)."""
    glyphs, characters, units = typeface()
    pen = _ContourPen(glyphs, size / units)
    glyphs[characters[ord(letter)]].draw(pen)
    return pen.contours


class _ContourPen(BasePen):
    """Writes strokes relative to where each one begins, so that a letter can be moved without drawing it anew."""

    def __init__(self, glyphs, scale):
        super().__init__(glyphs)
        self.scale, self.contours = scale, []

    def _moveTo(self, point):
        self.contours.append((point[0] * self.scale, -point[1] * self.scale, ""))

    def _lineTo(self, point):
        self._add("l", point)

    def _qCurveToOne(self, control, point):
        self._add("q", control, point)

    def _curveToOne(self, first, second, point):
        self._add("c", first, second, point)

    def _closePath(self):
        self._extend("z")

    def _add(self, stroke, *points):
        here = self._getCurrentPoint()
        self._extend(stroke + " ".join(f"{(x - here[0]) * self.scale:.2f},{(here[1] - y) * self.scale:.2f}" for x, y in points))

    def _extend(self, strokes):
        left, top, before = self.contours[-1]
        self.contours[-1] = (left, top, before + strokes)
