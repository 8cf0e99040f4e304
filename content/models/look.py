#!/usr/bin/env python3
"""Draws finished models on a sheet, as the game shows them: from above the side, from the front quarter, in a turn.

    content/models/look.py SHEET.png FILE.glb …
"""

import io
import json
import struct
import sys
from multiprocessing import Pool
from pathlib import Path

import numpy as np
from PIL import Image, ImageDraw

VIEWS = ((90, 40, 6), (-90, 40, 90), (35, 8, 12))  # turned by, seen from how high (degrees), and the frame
CELL, SMOOTH, COLUMNS = 210, 2, 3
WATER = (110, 196, 222)


def read_glb(path):
    """The JSON of a file and a function that reads an accessor."""
    data = Path(path).read_bytes()
    length = struct.unpack_from("<I", data, 12)[0]
    document, binary = json.loads(data[20:20 + length]), data[28 + length:]

    def read(number):
        accessor = document["accessors"][number]
        view = document["bufferViews"][accessor["bufferView"]]
        kind = {5126: "<f4", 5121: "u1", 5123: "<u2"}[accessor["componentType"]]
        values = np.frombuffer(binary, kind, view["byteLength"] // np.dtype(kind).itemsize, view["byteOffset"])
        return values.reshape(accessor["count"], -1)

    view = document["bufferViews"][document["images"][0]["bufferView"]]
    picture = binary[view["byteOffset"]:view["byteOffset"] + view["byteLength"]]
    return document, read, np.asarray(Image.open(io.BytesIO(picture)).convert("RGB"))


def turned(quaternion):
    """A quaternion as a matrix."""
    x, y, z, w = quaternion / np.linalg.norm(quaternion)
    return np.array([[1 - 2 * (y * y + z * z), 2 * (x * y - z * w), 2 * (x * z + y * w)],
                     [2 * (x * y + z * w), 1 - 2 * (x * x + z * z), 2 * (y * z - x * w)],
                     [2 * (x * z - y * w), 2 * (y * z + x * w), 1 - 2 * (x * x + y * y)]])


def posed(document, read, frame):
    """The vertices at a frame of the timeline."""
    attributes = document["meshes"][0]["primitives"][0]["attributes"]
    positions = read(attributes["POSITION"])
    if "skins" not in document:
        return positions
    moves, animation = {}, document["animations"][0]
    for channel in animation["channels"]:
        sampler = animation["samplers"][channel["sampler"]]
        times, keys = read(sampler["input"])[:, 0], read(sampler["output"])
        value = [np.interp(frame / 30, times, column) for column in keys.T]
        moves[channel["target"]["node"], channel["target"]["path"]] = np.array(value)

    world = {index: np.eye(4) for index in document["scenes"][0]["nodes"]}
    for index, node in enumerate(document["nodes"]):
        local = np.eye(4)
        local[:3, :3] = turned(moves.get((index, "rotation"), np.array([0, 0, 0, 1.]))) * moves.get((index, "scale"), np.ones(3))
        local[:3, 3] = node.get("translation", (0, 0, 0))
        world[index] = world[index] @ local
        world.update({child: world[index] for child in node.get("children", ())})

    skin = document["skins"][0]
    matrices = np.array([world[joint] @ rest.reshape(4, 4).T for joint, rest in
                         zip(skin["joints"], read(skin["inverseBindMatrices"]))])
    mixed = np.einsum("vj,vjab->vab", read(attributes["WEIGHTS_0"]) / 255, matrices[read(attributes["JOINTS_0"])])
    return np.einsum("vab,vb->va", mixed, np.hstack([positions, np.ones((len(positions), 1))]))[:, :3]


def draw(points, uvs, triangles, picture, size):
    """The triangles with their texture and a depth buffer; x and y are pixels, z grows towards the viewer."""
    image, depth = np.zeros((size, size, 3)) + WATER, np.full((size, size), -1e9)
    texels = uvs * (np.array(picture.shape[1::-1]) - 1)
    for corners in triangles:
        a, b, c = points[corners]
        area = (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0])
        low = np.maximum(np.floor(np.minimum(np.minimum(a, b), c)[:2]).astype(int), 0)
        high = np.minimum(np.ceil(np.maximum(np.maximum(a, b), c)[:2]).astype(int) + 1, size)
        if abs(area) < 1e-6 or np.any(high <= low):
            continue
        x, y = np.arange(low[0], high[0])[None, :] + .5, np.arange(low[1], high[1])[:, None] + .5
        second = ((x - a[0]) * (c[1] - a[1]) - (y - a[1]) * (c[0] - a[0])) / area
        third = ((b[0] - a[0]) * (y - a[1]) - (b[1] - a[1]) * (x - a[0])) / area
        first = 1 - second - third
        near = first * a[2] + second * b[2] + third * c[2]
        window = slice(low[1], high[1]), slice(low[0], high[0])
        seen = (first >= -1e-3) & (second >= -1e-3) & (third >= -1e-3) & (near > depth[window])
        place = (first[..., None] * texels[corners[0]] + second[..., None] * texels[corners[1]]
                 + third[..., None] * texels[corners[2]])[seen].round().astype(int)
        image[window][seen] = picture[place[:, 1], place[:, 0]]
        depth[window][seen] = near[seen]
    return image


def draw_model(path):
    """One row of views with the file's name."""
    document, read, picture = read_glb(path)
    primitive = document["meshes"][0]["primitives"][0]
    uvs, triangles = read(primitive["attributes"]["TEXCOORD_0"]), read(primitive["indices"]).reshape(-1, 3)
    reach = np.linalg.norm(read(primitive["attributes"]["POSITION"]), axis=1).max() * 1.02
    row = Image.new("RGB", (CELL * len(VIEWS), CELL))
    for index, (yaw, height, frame) in enumerate(VIEWS):
        points = posed(document, read, frame) * [-1, 1, 1]  # the scene's x axis points left
        yaw, height = np.radians(yaw), np.radians(height)
        x = points[:, 0] * np.cos(yaw) + points[:, 2] * np.sin(yaw)
        away = -points[:, 0] * np.sin(yaw) + points[:, 2] * np.cos(yaw)
        y = points[:, 1] * np.cos(height) + away * np.sin(height)
        near = points[:, 1] * np.sin(height) - away * np.cos(height)
        half = CELL * SMOOTH / 2
        seen = np.stack([half + x / reach * half, half - y / reach * half, near], -1)
        image = draw(seen, uvs, triangles, picture, CELL * SMOOTH)
        row.paste(Image.fromarray(np.uint8(image)).resize((CELL, CELL), Image.BOX), (index * CELL, 0))
    ImageDraw.Draw(row).text((4, 2), Path(path).stem, fill="white")
    return row


if __name__ == "__main__":
    sheet_path, *files = sys.argv[1:]
    with Pool() as pool:
        rows = pool.map(draw_model, files, chunksize=1)
    width = CELL * len(VIEWS) + 4
    sheet = Image.new("RGB", (width * min(COLUMNS, len(rows)), (CELL + 4) * -(-len(rows) // COLUMNS)))
    for number, row in enumerate(rows):
        sheet.paste(row, (number % COLUMNS * width, number // COLUMNS * (CELL + 4)))
    sheet.save(sheet_path)
