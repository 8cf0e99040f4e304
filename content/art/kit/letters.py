"""Letters as shapes: praise and digits that are drawn by the recipe, in the game's own typeface."""
import math

from fontTools.pens.svgPathPen import SVGPathPen
from fontTools.pens.transformPen import TransformPen

from tools.font import typeface
from .colour import INK, colour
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
    return edge + rim + each(lambda letter: skin(outline(letter, size), tones, width=4 * scale))


def _glyph(letter, size, x, y):
    glyphs, characters, units = typeface()
    pen = SVGPathPen(glyphs, lambda value: f"{value:.2f}".rstrip("0").rstrip("."))
    scale = size / units
    glyphs[characters[ord(letter)]].draw(TransformPen(pen, (scale, 0, 0, -scale, x, y)))
    return pen.getCommands()
