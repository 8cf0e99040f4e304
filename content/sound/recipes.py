"""Reads the effect recipes and performs them.

A recipe is one line, "id: layer | layer | …". A layer names a sound of the kit, its pitches, and how they are played:

    match1:  marimba C5 E5 every=.07 | bubble 500>900 .06 x.4
    crate:   boom 300>120 .1 | @.06 glass 2000~4000 .2 grains=9 over=.3

- pitches are notes (C5), Hertz (500), glides (500>900), or any pitch between two (2000~4000)
- a plain number is the length of each tone in seconds
- every=T  plays the pitches one after another, T seconds apart; without it they sound together
- times=N  repeats them all; grains=N over=T  scatters N of them by chance over T seconds
- @T  starts the layer at T seconds; xN  makes it N times as loud
"""

import re
import zlib
from dataclasses import dataclass, field
from pathlib import Path

import numpy as np

from layers import make_layer
from waves import RATE

STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


@dataclass
class Layer:
    """One layer of a recipe."""
    name: str
    pitches: list = field(default_factory=list)  # texts such as "C5", "500>900", "2000~4000"
    seconds: float = 0  # 0: as long as the sound rings
    start: float = 0
    gain: float = 1
    every: float = 0
    times: float = 1
    grains: float = 0
    over: float = 0


def frequency(text):
    """Hertz from "C5" or "440"."""
    note = re.fullmatch(r"([A-G])(\d)", text)
    if not note:
        return float(text)
    return 440 * 2 ** ((STEPS[note[1]] - 9) / 12 + int(note[2]) - 4)


def is_pitch(word):
    """Whether a word is a pitch; plain numbers below 20 are lengths."""
    return bool(re.fullmatch(r"[A-G]\d|[\w.]+[>~][\w.]+", word)) or (word.isdigit() and int(word) >= 20)


def read_layer(text):
    """One layer from its text."""
    words = text.split()
    start = float(words.pop(0)[1:]) if words[0].startswith("@") else 0
    layer = Layer(words.pop(0), start=start)
    for word in words:
        name, _, value = word.partition("=")
        if value:
            if name not in ("every", "times", "grains", "over"):
                raise ValueError(f"'{word}' is not an option")
            setattr(layer, name, float(value))
        elif word.startswith("x"):
            layer.gain = float(word[1:])
        elif is_pitch(word):
            layer.pitches.append(word)
        else:
            layer.seconds = float(word)
    if not layer.pitches:
        raise ValueError(f"'{text.strip()}' has no pitch")
    return layer


def read_recipes(folder):
    """All recipes of a folder's text files by id; a fault names its file and line."""
    recipes = {}
    for path in sorted(Path(folder).glob("*.txt")):
        for number, line in enumerate(path.read_text().splitlines(), 1):
            if not line.strip() or line.startswith("#"):
                continue
            name, _, text = line.partition(":")
            try:
                if name in recipes:
                    raise ValueError(f"'{name}' has two recipes")
                for layer in text.split("|"):
                    read_layer(layer)
            except (ValueError, IndexError) as fault:
                raise SystemExit(f"{path.name}, line {number}: {fault}")
            recipes[name] = text.strip()
    return recipes


def strokes(layer, random):
    """When each tone of a layer starts, and its pitch."""
    if layer.grains:
        for _ in range(int(layer.grains)):
            yield layer.start + random.uniform(0, layer.over), random.choice(layer.pitches)
        return
    for turn in range(int(layer.times)):
        for index, pitch in enumerate(layer.pitches):
            yield layer.start + (turn * len(layer.pitches) + index) * layer.every, pitch


def pitch_range(text, random):
    """Start and end frequency of a pitch text."""
    if "~" in text:
        low, high = map(frequency, text.split("~"))
        chosen = low * (high / low) ** random.uniform()
        return chosen, chosen
    start, _, end = text.partition(">")
    return frequency(start), frequency(end or start)


def perform_recipe(name, text, seconds):
    """The wave of an effect, exactly as long as asked; the name seeds its chance."""
    random = np.random.default_rng(zlib.crc32(name.encode()))
    wave = np.zeros(int(seconds * RATE))
    for layer in map(read_layer, text.split("|")):
        for start, pitch in strokes(layer, random):
            tone = make_layer(layer.name, random, *pitch_range(pitch, random), layer.seconds)
            room = wave[int(start * RATE):][:len(tone)]
            room += layer.gain * tone[:len(room)]
    return wave
