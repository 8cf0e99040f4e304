"""How creatures move: one timeline with a swimming stroke and two turns, written as keys for each joint."""

import re
from dataclasses import dataclass

import numpy as np

FRAMES_A_SECOND = 30
KEYS = 29  # in each range, both ends included


@dataclass(frozen=True)
class Motion:
    """Angles in degrees. The spine's are for neck, body and the three tail joints; each joint follows the one before."""
    spine: tuple = (4, 2, 8, 13, 20)
    level: bool = False  # the tail beats up and down, as a whale's, instead of sideways
    fins: float = 16
    limbs: float = 10
    pulse: float = 0  # how much the whole body breathes
    strokes: int = 3  # in each range
    bend: tuple = (16, 0, 14, 16, 18)  # the curve of a turning body


MOTIONS = {
    "wag": Motion(),
    "wave": Motion((3, 2, 6, 10, 16), level=True, strokes=2, fins=12),
    "wriggle": Motion((9, 5, 15, 20, 24), strokes=2),
    "fly": Motion((1, 1, 3, 5, 7), level=True, fins=30, strokes=2, bend=(10, 0, 6, 8, 8)),
    "hover": Motion((2, 2, 3, 6, 8), level=True, fins=24, limbs=8, strokes=2, bend=(8, 8, 4, 4, 4)),
    "pulse": Motion((0, 2, 2, 3, 4), level=True, limbs=14, pulse=.07, strokes=2, bend=(0, 14, 0, 0, 0)),
    "walk": Motion((1, 2, 1, 1, 1), level=True, limbs=18, fins=14, strokes=4, bend=(4, 10, 2, 2, 2)),
}
SPINE_ORDER = {"neck": 0, "body": 1, "tail1": 2, "tail2": 3, "tail3": 4}
FOLLOWS = .13  # of a stroke, from one spine joint to the next


def read_ranges(text):
    """The frame ranges that a row describes, as (first frame, last frame, turn): 0 swims, 1 turns right, -1 left."""
    turns = {"swim": 0, "turn right": 1, "turn left": -1}
    found = re.findall(r"(swim|turn right|turn left) (\d+)-(\d+)", text)
    return sorted((int(first), int(last), turns[name]) for name, first, last in found)


def key_frames(ranges):
    """The frame of each key with its progress through its range and its turn; ranges may share a frame."""
    keys = {}
    for first, last, turn in ranges:
        for progress in np.linspace(0, 1, KEYS):
            keys.setdefault(round(first + (last - first) * progress, 3), (progress, turn))
    return [(frame, *keys[frame]) for frame in sorted(keys)]


def leaning(progress):
    """How far a turning body has bent: it is straight at both ends of its range."""
    rise = np.clip(min(progress / .16, (1 - progress) / .2), 0, 1)
    return rise * rise * (3 - 2 * rise)


def rotation_of(joint, motion, progress, turn):
    """A joint's angles (pitch, yaw, roll) in degrees at one moment."""
    stroke = 2 * np.pi * motion.strokes * progress
    if joint.kind == "spine":
        order = SPINE_ORDER[joint.name]
        beat = motion.spine[order] * (np.sin(stroke - 2 * np.pi * FOLLOWS * order) - np.sin(-2 * np.pi * FOLLOWS * order))
        bend = turn * leaning(progress) * motion.bend[order] * (1 if order < 2 else -1)
        return (beat, bend, 0) if motion.level else (0, beat + bend, 0)
    beat = np.sin(stroke + 2 * np.pi * joint.phase) - np.sin(2 * np.pi * joint.phase)
    if joint.kind == "fin":
        return motion.fins * .3 * beat, 0, joint.side * motion.fins * beat
    return motion.limbs * beat, 0, joint.side * motion.limbs * .5 * beat


def quaternion(angles):
    """Pitch about x, yaw about y and roll about z, yaw first, as x, y, z, w."""
    (sx, sy, sz), (cx, cy, cz) = np.sin(np.radians(angles) / 2), np.cos(np.radians(angles) / 2)
    return (cy * sx * cz + sy * cx * sz, sy * cx * cz - cy * sx * sz, cy * cx * sz - sy * sx * cz, cy * cx * cz + sy * sx * sz)


def animate(joints, motion, ranges):
    """Key times in seconds, a quaternion for each joint and key, and the size of the whole body for each key."""
    keys = key_frames(ranges)
    times = np.array([frame / FRAMES_A_SECOND for frame, _, _ in keys])
    rotations = np.array([[quaternion(rotation_of(joint, motion, progress, turn)) for _, progress, turn in keys]
                          for joint in joints])
    breath = np.array([motion.pulse * np.sin(2 * np.pi * motion.strokes * progress) for _, progress, _ in keys])
    sizes = np.stack([1 + breath, 1 - breath, 1 + breath], -1)
    return times, rotations, sizes
