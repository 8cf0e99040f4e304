"""Packs the pictures of atlases and clips. Each lies in the file by itself, so that the game reads just those that it shows."""
from typing import NamedTuple
from xml.sax.saxutils import quoteattr

import lz4.block
import numpy
from PIL import Image

from .store import fingerprint, kept

BEGINNING = b"OlvaraPictures1\n"
RECIPE = "3"  # raise it when the packing changes


class Sprite(NamedTuple):
    """A picture to be packed; whole ones keep their clear edges, since the game stretches or tiles them."""
    name: str
    path: object
    whole: bool = False


class Spot(NamedTuple):
    name: str
    width: int
    height: int
    left: int         # clear pixels cut off at the left and top
    top: int
    full_width: int
    full_height: int
    at: int           # where it lies in the file
    reduced: int      # bytes of the picture with three quarters of its width and height
    length: int       # bytes of the whole one, which comes next

    def place(self):
        return {"at": self.at, "reduced": self.reduced, "length": self.length}


def pack(sprites):
    """The file of all sprites, and a Spot for each by name."""
    file, spots = bytearray(BEGINNING), []
    for sprite in sorted(sprites, key=lambda sprite: sprite.name):
        image, frame = _trim(sprite)
        reduced, whole = (_packed(one) for one in (_reduced(image), image))
        spots.append(Spot(sprite.name, *image.size, *frame, len(file), len(reduced), len(whole)))
        file += reduced + whole
    return bytes(file), spots


def _trim(sprite):
    image = Image.open(sprite.path).convert("RGBA")
    full, edges = image.size, image.getchannel("A").getbbox()
    worth = edges and (edges[2] - edges[0]) * (edges[3] - edges[1]) < .9 * full[0] * full[1]
    if sprite.whole or not worth:
        return image, (0, 0, *full)
    return image.crop(edges), (edges[0], edges[1], *full)


def _reduced(image):
    return image.resize(tuple((3 * side + 3) // 4 for side in image.size), Image.Resampling.HAMMING)


def _packed(image):
    """Colours multiplied by alpha, the edge repeated once all around, and of each row only how it differs from the one above."""
    pixels = numpy.asarray(image).astype(numpy.uint16)
    pixels[..., :3] = (pixels[..., :3] * pixels[..., 3:] + 127) // 255
    rows = numpy.pad(pixels.astype(numpy.uint8), ((1, 1), (1, 1), (0, 0)), "edge")
    rows[1:] -= rows[:-1].copy()
    return lz4.block.compress(rows.tobytes(), mode="high_compression", compression=9, store_size=False)


def unpacked(file, size, at, reduced, length):
    """The whole picture again, its colours multiplied by alpha."""
    shape = (size[1] + 2, size[0] + 2, 4)
    rows = lz4.block.decompress(file[at + reduced:at + reduced + length], uncompressed_size=shape[0] * shape[1] * shape[2])
    pixels = numpy.frombuffer(rows, numpy.uint8).reshape(shape).cumsum(0, numpy.uint8)
    return Image.fromarray(pixels[1:-1, 1:-1])


def atlas(name, ending, sprites, scale):
    """Paths of the cached pictures and XML of an atlas."""
    key = fingerprint(RECIPE, name, ending, scale, *(f"{sprite.name} {sprite.path.name} {sprite.whole}" for sprite in sprites))

    def make(path):
        file, spots = pack(sprites)
        kept("atlases", key, f".{ending}", lambda target: target.write_bytes(file))
        path.write_text(_xml(f"{name}.{ending}", scale, spots))

    xml = kept("atlases", key, ".xml", make)
    return xml.with_suffix(f".{ending}"), xml


def _xml(image, scale, spots):
    lines = ['<?xml version="1.0" encoding="UTF-8"?>', f'<TextureAtlas imagePath="{image}" scale="{scale:g}">']
    for spot in spots:
        values = {"width": spot.width, "height": spot.height, **spot.place()}
        if (spot.width, spot.height) != (spot.full_width, spot.full_height):
            values |= {"frameX": -spot.left, "frameY": -spot.top, "frameWidth": spot.full_width, "frameHeight": spot.full_height}
        attributes = "".join(f' {key}="{value}"' for key, value in values.items())
        lines.append(f"  <SubTexture name={quoteattr(spot.name)}{attributes}/>")
    return "\n".join([*lines, "</TextureAtlas>", ""])
