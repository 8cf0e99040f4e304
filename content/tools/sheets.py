"""Contact sheets: overview pictures of the art, for eyes. Pictures by folder, clips by frames."""
import subprocess
from fnmatch import fnmatch
from itertools import groupby
from math import ceil

from art import registry
from art.kit.letters import outline
from art.kit.paint import document
from art.kit.skin import fill, place
from .art import call
from .tables import read_table
from .timelines import frame_markup

WIDTH = 1400
WATER = "#1C6C9E"
NEW_ROW = None


def write_sheets(folder, names=(), ground=WATER):
    """Writes a sheet for each folder of pictures and for each clip; `names` (with * allowed) picks some."""
    folder.mkdir(parents=True, exist_ok=True)

    def wanted(*titles):
        return not names or any(fnmatch(title, name) or title.startswith(name) for title in titles for name in names)

    rows = [row for row in read_table("pictures") if row["name"] in registry.PICTURES and wanted(row["name"])]
    written = []
    for group, members in groupby(sorted(rows, key=_group), key=_group):
        cells = [_picture_cell(row, frame) for row in members for frame in _frames(row)]
        written.append(_write(folder / f"{group}.png", cells, ground))
    for key, drawing in registry.CLIPS.items():
        if wanted(key[1], "/".join(key)):
            written.append(_write(folder / f"clip {'_'.join(key)}.png", _clip_cells(key, drawing), ground))
    return written


def _group(row):
    folder = row["name"].strip("/").split("/")[0] if "/" in row["name"] else "plain"
    return "backdrops" if row["kind"] == "backdrop" else folder


def _frames(row):
    count = int(row["frames"])
    return range(1, count + 1) if count > 1 else [None]


def _picture_cell(row, frame):
    body = call(registry.PICTURES[row["name"]], row["name"], *([frame] if frame else []))
    return row["name"] + (f" {frame}" if frame else ""), int(row["width"]), int(row["height"]), body


def _clip_cells(key, drawing):
    """About eight frames of every sequence, with a little room around the clip's own size."""
    clip, cells, start = call(drawing, key[1]), [], 0
    left, top, margin = *clip.corner, max(clip.width, clip.height) * .15
    for sequence in clip.sequences:
        for step in range(min(sequence.length, 8)):
            frame = 1 + round(step * (sequence.length - 1) / 7)
            body = place(frame_markup(clip, key[1], start + frame), margin - left, margin - top)
            cells.append((f"{sequence.name} {frame}", clip.width + 2 * margin, clip.height + 2 * margin, body))
        start += sequence.length
        cells.append(NEW_ROW)
    return cells


def _write(path, cells, ground):
    """Lays the cells out in rows at their real size; large ones are made smaller."""
    x = y = 10
    row_height, drawn = 0, ""
    for cell in cells:
        if cell is NEW_ROW:
            x, y, row_height = 10, y + row_height + 26, 0
            continue
        title, width, height, body = cell
        scale = min(1, 420 / max(width, height))
        w, h = width * scale, height * scale
        if x + max(w, 60) > WIDTH - 10:
            x, y, row_height = 10, y + row_height + 26, 0
        framed = f'<svg width="{width}" height="{height}">{body}</svg>'
        drawn += place(framed, x, y, scale) + fill(outline(title, 11, x, y + h + 14, "start"), "#FFFFFF")
        x, row_height = x + max(w, len(title) * 6.2) + 14, max(row_height, h)
    image = document(WIDTH, ceil(y + row_height + 30), drawn, ground)
    subprocess.run(["rsvg-convert", "--unlimited", "-o", str(path)], input=image.encode(), check=True)
    return path

