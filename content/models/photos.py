"""Takes the shop's photos of finished models, so that a player gets exactly the friend that the picture shows."""

import io

import numpy as np
from PIL import Image, ImageFilter

from look import draw, posed, read_glb, seen_from
from texture import tones

SMOOTH = 4          # drawn that many times larger
MARGIN, EDGE = 7, 2  # free room, and the width of the dark outline, in pixels of the photo
SIDE, FRONT = (-62, 14), (-28, 12)  # turned by, seen from how high
FACING = ("fish50", "fish58", "fish59", "fish86", "fish87", "fish88")  # whose face is in front, not at an end
FRAME = 8           # of the swimming movement: the tail is a little bent


def photo(model, creature, name, size, frame=FRAME):
    """A PNG of that size with clear ground. model: the file's bytes or its path."""
    document, read, picture = read_glb(model)
    primitive = document["meshes"][0]["primitives"][0]
    uvs, triangles = read(primitive["attributes"]["TEXCOORD_0"]), read(primitive["indices"]).reshape(-1, 3)
    seen = seen_from(posed(document, read, frame), *(FRONT if name in FACING else SIDE)) * [1, -1, 1]
    still = seen_from(posed(document, read, FRAME), *(FRONT if name in FACING else SIDE)) * [1, -1, 1]
    low, high = still[:, :2].min(axis=0), still[:, :2].max(axis=0)
    room = np.array(size) * SMOOTH
    scale = ((room - 2 * MARGIN * SMOOTH) / (high - low)).min()
    seen = seen * [scale, scale, 1] + [*(room / 2 - (low + high) / 2 * scale), 0]
    image, covered = draw(seen, uvs, triangles, picture, tuple(room))
    return finish(image, covered, tones(creature.skin)[3], size)


def finish(image, covered, edge, size):
    """Outlines the creature in its own dark tone, as all drawings are, and makes it small and smooth."""
    mask = Image.fromarray(np.uint8(covered) * 255)
    wide = mask.filter(ImageFilter.GaussianBlur(EDGE * SMOOTH * .8)).point(lambda value: min(max(value - 18, 0) * 12, 255))
    outline = Image.new("RGB", mask.size, tuple(np.uint8(edge * 255).tolist()))
    outline.paste(Image.fromarray(np.uint8(image)), mask=mask)
    outline.putalpha(wide)
    file = io.BytesIO()
    outline.resize(size, Image.BOX, reducing_gap=None).save(file, "PNG")
    return file.getvalue()
