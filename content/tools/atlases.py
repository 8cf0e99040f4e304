"""Packs pictures into atlas pages: one PNG and its XML."""
from typing import NamedTuple
from xml.sax.saxutils import quoteattr

from PIL import Image

from .store import fingerprint, kept

LIMIT = 4096
GAP = 2       # clear pixels between pictures; the inner one repeats the picture's edge, so that nothing bleeds in
RECIPE = "2"  # raise it when the packing changes


class Sprite(NamedTuple):
    """A picture to be packed; whole ones keep their clear edges, since the game stretches or tiles them."""
    name: str
    path: object
    whole: bool = False


class Spot(NamedTuple):
    name: str
    x: int
    y: int
    width: int
    height: int
    left: int         # clear pixels cut off at the left and top
    top: int
    full_width: int
    full_height: int


def pack(sprites):
    """Opens and places sprites on one page. Gives (page size, [(Spot, image)]), or None when they don't fit."""
    cut = [_trim(sprite) for sprite in sorted(sprites, key=lambda sprite: sprite.name)]
    order = sorted(range(len(cut)), key=lambda i: (-cut[i][1].height, -cut[i][1].width, i))
    sizes = [(cut[i][1].width + 2 * GAP, cut[i][1].height + 2 * GAP) for i in order]
    placed = _smallest_page(sizes)
    if placed is None:
        return None
    (width, height), corners = placed
    spots = [(Spot(cut[i][0].name, x + GAP, y + GAP, cut[i][1].width, cut[i][1].height, *cut[i][2]), cut[i][1])
             for i, (x, y) in zip(order, corners)]
    return (width, height), sorted(spots, key=lambda spot: spot[0].name)


def _trim(sprite):
    image = Image.open(sprite.path).convert("RGBA")
    full, edges = image.size, image.getchannel("A").getbbox()
    worth = edges and (edges[2] - edges[0]) * (edges[3] - edges[1]) < .9 * full[0] * full[1]
    if sprite.whole or not worth:
        return sprite, image, (0, 0, *full)
    return sprite, image.crop(edges), (edges[0], edges[1], *full)


def _smallest_page(sizes):
    area = sum(width * height for width, height in sizes)
    for width in (256, 512, 1024, 2048, LIMIT):
        if width * min(2 * width, LIMIT) < area or width < max(size[0] for size in sizes):
            continue
        corners, height = _skyline(sizes, width)
        if height <= min(2 * width, LIMIT):
            return (width, (height + 3) // 4 * 4), corners
    return None


def _skyline(sizes, page_width):
    """Lays each rectangle where its top comes lowest; returns the corners and the height used."""
    line, corners, used = [(0, 0, page_width)], [], 0  # stretches of the upper edge: x, y, width
    for width, height in sizes:
        best = None
        for i, (x, _, _) in enumerate(line):
            if x + width > page_width:
                break
            y, reach, k = 0, x + width, i
            while k < len(line) and line[k][0] < reach:
                y = max(y, line[k][1])
                k += 1
            if best is None or (y, x) < best[:2]:
                best = (y, x, i)
        y, x, _ = best
        corners.append((x, y))
        used = max(used, y + height)
        line = _raise(line, x, width, y + height)
    return corners, used


def _raise(line, x, width, top):
    end, raised = x + width, []
    for start, y, length in line:
        stop = start + length
        if start < x:
            raised.append((start, y, min(stop, x) - start))
        if stop > end:
            raised.append((max(start, end), y, stop - max(start, end)))
    raised.append((x, top, width))
    raised.sort()
    merged = [raised[0]]
    for start, y, length in raised[1:]:
        if y == merged[-1][1]:
            merged[-1] = (merged[-1][0], y, merged[-1][2] + length)
        else:
            merged.append((start, y, length))
    return merged


def paint(size, spots):
    """The page with all pictures, each with its edge pixels repeated once around it."""
    page = Image.new("RGBA", size)
    for spot, image in spots:
        if not spot.width or not spot.height:
            continue
        x, y, w, h = spot.x, spot.y, spot.width, spot.height
        page.paste(image.crop((0, 0, w, 1)), (x, y - 1))
        page.paste(image.crop((0, h - 1, w, h)), (x, y + h))
        page.paste(image.crop((0, 0, 1, h)), (x - 1, y))
        page.paste(image.crop((w - 1, 0, w, h)), (x + w, y))
        page.paste(image, (x, y))
    return page


def atlas(name, ending, sprites, scale):
    """Paths of the cached page and XML of an atlas, or None when it is too large at this scale."""
    key = fingerprint(RECIPE, name, ending, scale, *(f"{sprite.name} {sprite.path.name} {sprite.whole}" for sprite in sprites))

    def make(path):
        packed = pack(sprites)
        if packed is None:
            path.write_text("too large")
            return
        size, spots = packed
        kept("atlases", key, ".png", lambda target: paint(size, spots).save(target, "PNG", compress_level=6))
        path.write_text(_xml(f"{name}.{ending}", scale, [spot for spot, _ in spots]))

    xml = kept("atlases", key, ".xml", make)
    return None if xml.read_text() == "too large" else (xml.with_suffix(".png"), xml)


def _xml(image, scale, spots):
    lines = ['<?xml version="1.0" encoding="UTF-8"?>', f'<TextureAtlas imagePath="{image}" scale="{scale:g}">']
    for spot in spots:
        frame = ""
        if (spot.width, spot.height) != (spot.full_width, spot.full_height):
            frame = f' frameX="{-spot.left}" frameY="{-spot.top}" frameWidth="{spot.full_width}" frameHeight="{spot.full_height}"'
        place = f'x="{spot.x}" y="{spot.y}" width="{spot.width}" height="{spot.height}"'
        lines.append(f"  <SubTexture name={quoteattr(spot.name)} {place}{frame}/>")
    return "\n".join([*lines, "</TextureAtlas>", ""])
