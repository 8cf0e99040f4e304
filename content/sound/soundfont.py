"""Notes and pieces played by the General MIDI sound font."""

import math
import struct
import subprocess
import tempfile
from dataclasses import dataclass
from functools import lru_cache
from pathlib import Path

import numpy as np

from waves import RATE

SOUND_FONT = "/usr/share/sounds/sf2/FluidR3_GM.sf2"  # Debian's fluid-soundfont-gm
TICKS = 480  # in a quarter note
DRUM_CHANNEL = 9

INSTRUMENTS = {
    "harpsichord": 6, "electricPiano": 4, "celesta": 8, "glockenspiel": 9, "musicBox": 10, "vibraphone": 11,
    "marimba": 12, "xylophone": 13, "tubularBells": 14, "concertina": 21, "guitar": 24, "acousticBass": 32,
    "softBass": 35, "violin": 40, "cello": 42, "pizzicato": 45, "orchestraHarp": 46, "strings": 48, "choir": 52,
    "trumpet": 56, "trombone": 57, "mutedTrumpet": 59, "horn": 60, "brass": 61, "bassoon": 70, "piccolo": 72,
    "flute": 73, "recorder": 74, "panFlute": 75, "whistle": 78, "ocarina": 79, "warmPad": 89, "glassPad": 92,
    "crystal": 98, "kalimba": 108, "fiddle": 110, "taiko": 116, "surf": 122,
}


@dataclass(frozen=True)
class Note:
    """One note of a part: when it starts and how long it lasts in quarter notes, its MIDI key and loudness to 127."""
    start: float
    length: float
    key: int
    loudness: int


@dataclass(frozen=True)
class Part:
    """The notes of one instrument on its channel, with its place between left (0) and right (127)."""
    channel: int
    program: int
    notes: tuple
    volume: int = 100
    place: int = 64
    echo: int = 40


def midi_key(frequency):
    """The piano key nearest to a frequency."""
    return round(69 + 12 * math.log2(frequency / 440))


def variable_length(value):
    """A number as MIDI files write times: seven bits a byte, the last byte without the top bit."""
    digits = [value & 0x7F]
    while value := value >> 7:
        digits.insert(0, value & 0x7F | 0x80)
    return bytes(digits)


def track(events):
    """One MIDI track from (tick, bytes) pairs; of events at one tick, note ends come first."""
    body, now = b"", 0
    for tick, message in sorted(events, key=lambda event: (event[0], event[1][0] & 0xF0 != 0x80)):
        body += variable_length(tick - now) + message
        now = tick
    body += b"\0\xFF\x2F\0"
    return b"MTrk" + struct.pack(">I", len(body)) + body


def part_events(part):
    """Everything that one instrument does."""
    channel = part.channel
    yield 0, bytes((0xC0 | channel, part.program))
    for control, value in ((7, part.volume), (10, part.place), (91, part.echo)):
        yield 0, bytes((0xB0 | channel, control, value))
    for note in part.notes:
        yield round(note.start * TICKS), bytes((0x90 | channel, note.key, note.loudness))
        yield round((note.start + note.length) * TICKS), bytes((0x80 | channel, note.key, 0))


def midi_file(parts, beats_a_minute):
    """A whole MIDI file."""
    tempo = b"\xFF\x51\x03" + round(60e6 / beats_a_minute).to_bytes(3, "big")
    tracks = [track([(0, tempo)])] + [track(part_events(part)) for part in parts]
    return b"MThd" + struct.pack(">IHHH", 6, 1, len(tracks), TICKS) + b"".join(tracks)


def perform(parts, beats_a_minute):
    """Plays the parts and gives the wave as two rows, left and right."""
    with tempfile.TemporaryDirectory() as folder:
        score, recording = Path(folder, "score.mid"), Path(folder, "recording.raw")
        score.write_bytes(midi_file(parts, beats_a_minute))
        subprocess.run(
            ["fluidsynth", "-ni", "-q", "-r", str(RATE), "-g", "0.5", "-T", "raw", "-O", "float",
             "-o", "synth.dynamic-sample-loading=1", "-o", "synth.chorus.active=0",
             "-F", str(recording), SOUND_FONT, str(score)],
            check=True, capture_output=True)
        return np.fromfile(recording, "<f4").reshape(-1, 2).T.astype(float)


@lru_cache(maxsize=None)
def play_note(instrument, frequency, seconds):
    """One dry note for an effect, as loud as the layers of the kit."""
    note = Note(0, seconds * 2, midi_key(frequency), 110)
    wave = perform([Part(0, INSTRUMENTS[instrument], (note,), echo=0)], 120).mean(axis=0)
    return wave / (np.abs(wave).max() + 1e-9)
