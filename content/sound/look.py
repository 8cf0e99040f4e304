#!/usr/bin/env python3
"""Draws the finished effects, since a wave and its spectrum show what is wrong with a sound.

    content/sound/look.py --out DIR [--of TEXT] SHEET.png

reads the effects package below DIR and draws every effect whose name contains TEXT: above the wave, below which pitches
sound when (50 Hz to 12 kHz). All have one time scale; a red line marks the end of the cut.
"""

import argparse
import json
import subprocess
from pathlib import Path

import numpy as np
from PIL import Image, ImageDraw

RATE = 44100
CELL, COLUMNS = (300, 150), 6
PIXELS_A_SECOND = 180


def read_package(folder):
    """The package's wave and where each effect lies in it."""
    command = ["lame", "--quiet", "--decode", "-t", str(folder / "Sounds.mp3"), "-"]
    samples = np.frombuffer(subprocess.run(command, capture_output=True, check=True).stdout, "<i2")
    return samples / 32768, json.loads((folder / "Sounds.json").read_text())["sprite"]


def spectrum_picture(wave, size):
    """Loudness over time and pitch, bright on dark."""
    width, height = size
    picture = np.zeros((height, width))
    rows = np.geomspace(12000, 50, height) / (RATE / 4096)
    for column in range(width):
        start = int(column / PIXELS_A_SECOND * RATE)
        piece = wave[start:start + 2048]
        if len(piece) > 64:
            loudness = np.abs(np.fft.rfft(piece * np.hanning(len(piece)), 4096))
            picture[:, column] = np.interp(rows, np.arange(len(loudness)), loudness)
    return Image.fromarray(np.uint8(np.clip(20 * np.log10(picture + 1e-3) * 4 + 60, 0, 255)))


def draw_effect(name, wave, seconds):
    """One cell of the sheet."""
    width, height = CELL
    cell = Image.new("RGB", CELL, "#10243a")
    cell.paste(spectrum_picture(wave, (width, height - 62)), (0, 62))
    draw = ImageDraw.Draw(cell)
    for column in range(width):
        start = int(column / PIXELS_A_SECOND * RATE)
        piece = wave[start:start + RATE // PIXELS_A_SECOND]
        if len(piece):
            draw.line((column, 37 - 24 * piece.max(), column, 37 - 24 * piece.min()), fill="#7fe7ff")
    end = seconds * PIXELS_A_SECOND
    draw.line((end, 14, end, height), fill="#ff5a4a")
    draw.text((3, 1), f"{name}  {seconds:.2f} s", fill="white")
    return cell


def draw_sheet(effects):
    """All cells in rows."""
    rows = -(-len(effects) // COLUMNS)
    sheet = Image.new("RGB", ((CELL[0] + 4) * COLUMNS, (CELL[1] + 4) * rows))
    for index, effect in enumerate(effects):
        sheet.paste(draw_effect(*effect), (index % COLUMNS * (CELL[0] + 4), index // COLUMNS * (CELL[1] + 4)))
    return sheet


if __name__ == "__main__":
    parser = argparse.ArgumentParser(description="Draws the finished effects.")
    parser.add_argument("--out", type=Path, required=True, help="folder of the content pack")
    parser.add_argument("--of", default="", help="only effects whose name contains this")
    parser.add_argument("sheet", type=Path)
    options = parser.parse_args()
    package, places = read_package(options.out / "remote/assets/sounds")
    draw_sheet([(name, package[int(start * RATE / 1000):int((start + length + 100) * RATE / 1000)], length / 1000)
                for name, (start, length) in places.items() if options.of in name]).save(options.sheet)
