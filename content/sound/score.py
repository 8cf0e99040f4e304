"""Reads a score and writes out every note of its two arrangements.

A score has sections of music and two arrangements, "menu" for the hub and "game" for levels. Sections give chords and
a tune, bar by bar between "|", the tune in eighths: a note, "-" holds it, "." is silence. An arrangement gives tempo,
form and parts:

    form  a4 A B A end           sections in order; A4: its first four bars only; small letters: without the tune
    swing .17                    later off-beats, in quarter notes
    tune  marimba 90 +1          who plays the tune, how loud, and how many octaves higher
    part  guitar 60 C4 x . o x   an accompaniment, repeated in every bar, from a lowest note up:
                                 x all of the chord, o the same softly, 1 3 5 8 0 single notes of it from the root up
    drum  shaker 50 x o x o      percussion
    sound 9 song G3>C4 3         an effect recipe at the start of bar 9

A line that ends in "in B end" is played only in these sections.
"""

import re
from dataclasses import dataclass, field

from soundfont import DRUM_CHANNEL, INSTRUMENTS, Note, Part

STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
BENDS = {"": 0, "#": 1, "b": -1}
CHORDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "maj7": (0, 4, 7, 11)}
CHORD_TONES = {"1": 0, "3": 1, "5": 2, "8": 3, "0": 4}
DRUMS = {
    "stomp": 36, "clap": 39, "rim": 37, "tambourine": 54, "highBongo": 60, "lowBongo": 61, "highConga": 63,
    "lowConga": 64, "cabasa": 69, "shaker": 70, "shortScraper": 73, "scraper": 74, "claves": 75, "woodBlock": 76,
    "triangle": 81, "bells": 83,
}
STRUM = .025  # quarter notes between two strings of a chord
PLACES = (64, 44, 84, 54, 74, 34, 94)  # the parts in turn, from the middle outwards


@dataclass
class Section:
    """Some bars of music."""
    chords: list = field(default_factory=list)
    tune: list = field(default_factory=list)


@dataclass
class Bar:
    """One bar as it is played, with its number in the whole piece."""
    number: int
    section: str
    chords: list
    tune: list
    last: bool


@dataclass
class Arrangement:
    """How a score is played in one place."""
    tempo: float = 0
    swing: float = 0
    form: list = field(default_factory=list)
    lines: list = field(default_factory=list)  # (kind, words, sections)


@dataclass
class Score:
    """A whole score."""
    beats: int = 4
    sections: dict = field(default_factory=dict)
    arrangements: dict = field(default_factory=dict)


def read_score(text):
    """A score from its text."""
    score, current = Score(), None
    for line in text.splitlines():
        kind, *words = line.split() or ["#"]
        if kind == "#":
            continue
        if kind == "beats":
            score.beats = int(words[0])
        elif kind in ("menu", "game"):
            current = score.arrangements[kind] = Arrangement()
        elif kind == "section":
            current = score.sections[words[0]] = Section()
        elif isinstance(current, Section):
            bars = [bar.split() for bar in " ".join(words).strip("| ").split("|")]
            getattr(current, kind).extend(bars)
        elif kind in ("tempo", "swing"):
            setattr(current, kind, float(words[0]))
        elif kind == "form":
            current.form = words
        else:
            split = words.index("in") if "in" in words else len(words)
            current.lines.append((kind, words[:split], words[split + 1:]))
    return score


def key(text):
    """The MIDI key of a note such as F#5."""
    letter, bend, octave = re.fullmatch(r"([A-G])([#b]?)(\d)", text).groups()
    return STEPS[letter] + BENDS[bend] + 12 * (int(octave) + 1)


def chord_keys(name, lowest):
    """The keys of a chord, stacked upwards from its first root at or above the lowest key."""
    letter, bend, kind = re.fullmatch(r"([A-G])([#b]?)(.*)", name).groups()
    root = lowest + (STEPS[letter] + BENDS[bend] - lowest) % 12
    tones = [root + step for step in CHORDS[kind]]
    return tones[:3] + [root + 12, tones[1] + 12], [lowest + (tone - lowest) % 12 for tone in tones]


def bars_of(score, arrangement):
    """All bars in the order of the form."""
    bars = []
    for word in arrangement.form:
        name, count = re.fullmatch(r"([A-Za-z]+?)(\d*)", word).groups()
        section = score.sections.get(name) or score.sections[name.upper()]
        silent = name not in score.sections
        for index in range(int(count or len(section.chords))):
            tune = ["."] * score.beats * 2 if silent else section.tune[index]
            bars.append(Bar(len(bars), name.upper() if silent else name, section.chords[index], tune, False))
    bars[-1].last = True
    return bars


def held(pattern, index):
    """How many eighths the sound at this place of a pattern lasts."""
    length = 1
    while index + length < len(pattern) and pattern[index + length] == "-":
        length += 1
    return length


def strokes(bar, pattern, arrangement):
    """What a pattern plays in a bar: (start and length in quarters, token, accent). In the last bar only its first."""
    pattern = pattern * (len(bar.tune) // len(pattern))
    for index, token in enumerate(pattern):
        if token in ".-" or bar.last and index:
            continue
        start = bar.number * len(bar.tune) / 2 + index / 2 + (arrangement.swing if index % 2 else 0)
        length = len(pattern) if bar.last else held(pattern, index)
        yield index, start, length / 2, token, 1 if index % 4 == 0 else .86


def tune_notes(bars, arrangement, loudness, octaves="0"):
    """The tune; a note may be held across a bar line only by its own bar's end."""
    for bar in bars:
        for _, start, length, token, accent in strokes(bar, bar.tune, arrangement):
            yield Note(start, length * .95, key(token) + 12 * int(octaves), round(int(loudness) * accent))


def part_notes(bars, arrangement, loudness, lowest, *pattern):
    """An accompaniment that follows the chords."""
    for bar in bars:
        for index, start, length, token, accent in strokes(bar, list(pattern), arrangement):
            chord = bar.chords[index * len(bar.chords) // len(bar.tune)]
            stacked, close = chord_keys(chord, key(lowest))
            keys = [stacked[CHORD_TONES[token]]] if token in CHORD_TONES else sorted(close)
            strength = round(int(loudness) * accent * (.7 if token == "o" else 1))
            for number, tone in enumerate(keys):
                yield Note(start + number * STRUM, length * .97, tone, strength)


def drum_notes(bars, arrangement, drum, loudness, *pattern):
    """Percussion."""
    for bar in bars:
        for _, start, _, token, accent in strokes(bar, list(pattern), arrangement):
            yield Note(start, .25, DRUMS[drum], round(int(loudness) * accent * (.6 if token == "o" else 1)))


def write_parts(score, arrangement):
    """Every instrument's notes, ready to be played."""
    bars, parts, drums = bars_of(score, arrangement), [], []
    for kind, words, sections in arrangement.lines:
        heard = [bar for bar in bars if not sections or bar.section in sections]
        if kind == "drum":
            drums.extend(drum_notes(heard, arrangement, *words))
        elif kind in ("tune", "part"):
            write = tune_notes if kind == "tune" else part_notes
            channel = len(parts) + (len(parts) >= DRUM_CHANNEL)
            place = PLACES[len(parts) % len(PLACES)]
            notes = tuple(write(heard, arrangement, *words[1:]))
            parts.append(Part(channel, INSTRUMENTS[words[0]], notes, place=place, echo=60))
    return parts + [Part(DRUM_CHANNEL, 0, tuple(drums), echo=30)]


def effects_of(score, arrangement):
    """The effect recipes between the notes, as (start in seconds, recipe)."""
    bar_time = score.beats * 60 / arrangement.tempo
    for kind, words, _ in arrangement.lines:
        if kind == "sound":
            yield (int(words[0]) - 1) * bar_time, " ".join(words[1:])


def length_of(score, arrangement):
    """How long an arrangement lasts, in seconds."""
    return len(bars_of(score, arrangement)) * score.beats * 60 / arrangement.tempo
