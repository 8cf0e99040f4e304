"""Stand-ins for what nobody has drawn yet: a soft shape in the colours of the sea with the name on it."""
import re
import zlib

from art.kit import SCENES, backdrop, box, colour, fill, outline, text_width
from art.kit.paint import document
from art.timeline import Clip, Layer, Part, Sequence, breathe

TONES = ("teal", "coral", "blue", "orange", "kelp", "purple", "gold")


def picture_standin(row, frame=None):
    width, height = int(row["width"]), int(row["height"])
    if row["kind"] == "backdrop":
        return document(width, height, _scene(row["name"], width, height))
    return document(width, height, soft_shape(row["name"], width, height, frame))


def _scene(name, width, height):
    number = int((re.findall(r"\d+", name) or ["1"])[0])
    number = number if number in SCENES else 1
    return backdrop(number, width, height, height * .63, dim=.18) if height > width else backdrop(number, width, height)


def soft_shape(name, width, height, frame=None):
    tones = colour(TONES[zlib.crc32(name.encode()) % len(TONES)])
    inset = min(width, height) * .04
    shape = box(inset, inset, width - 2 * inset, height - 2 * inset, min(width, height) * .3)
    text = name.split("/")[-1] + (f" {frame}" if frame else "")
    size = min(height * .4, 18, 18 * width * .86 / max(text_width(text, 18), 1))
    letters = fill(outline(text, size, width / 2, height / 2 + size * .36), tones.outline) if size > 3 else ""
    return fill(shape, tones.light, tones.middle, max(inset, 1), .8) + letters


def clip_standin(name, sequences, width, height):
    """A clip of the right size and sequences in which the soft shape breathes."""
    part = Part(soft_shape(name, width, height), width, height, density=1)
    return Clip(width, height, [Sequence(title, length, [Layer("shape", part, breathe(width / 2, height / 2, length))])
                                for title, length in sequences])
