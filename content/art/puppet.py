"""Puppets: creatures whose parts hang together. Each part has a joint on its parent and moves with it.

    crab = Puppet(Joint("body", limb(BODY), 100, 215), Joint("claw", limb(claw()), -40, 0, "body"))
    crab.play("idle", 60, body=breath(60), claw=swing(60, 8), looks={"face": blink(40)})
"""
import math
from collections import namedtuple
from typing import NamedTuple, Union

from tools.timelines import EASES
from .kit.skin import place
from .timeline import Clip, Key, Layer, Part, Sequence

Pose = namedtuple("Pose", "x y across down turn alpha")
REST = Pose(0, 0, 1, 1, 0, 1)
TOLERANCE = Pose(.15, .15, .004, .004, .4, .02)  # keys that change less are left out


class Joint(NamedTuple):
    """A part and the place of its joint, counted from its parent's. looks: one Part or Clip, or several by name, shown in turn."""
    name: str
    looks: Union[Part, Clip, dict]
    x: float
    y: float
    on: str = ""
    shown: bool = True  # False: only there when a sequence gives it a look
    size: float = 1


def limb(markup, reach=70, density=2):
    """A part drawn around its joint, the point (0, 0), and not farther than `reach` from it."""
    return Part(place(markup, reach, reach), 2 * reach, 2 * reach, density=density)


class Puppet:
    """Joints in drawing order, from back to front; those without a parent stand on the timeline."""

    def __init__(self, *joints):
        self.joints = joints
        self.by_name = {joint.name: joint for joint in joints}

    def play(self, name, length, looks=None, behind=(), before=(), **moves):
        """A sequence. moves: for each joint its movements, which add up; looks: for each joint (frame, look) pairs.

        behind and before: further layers below and above the puppet.
        """
        layers = []
        for joint in self.joints:
            for look, first, last in self._spans(joint, (looks or {}).get(joint.name), length):
                keys = simplified([(frame, self.pose(joint, frame, moves)) for frame in range(first, last + 1)])
                title, content = (f"{joint.name}_{look}", joint.looks[look]) if isinstance(joint.looks, dict) else (joint.name, joint.looks)
                layers.append(Layer(title, content, keys, first, last))
        return Sequence(name, length, [*behind, *layers, *before])

    @staticmethod
    def _spans(joint, changes, length):
        """Which look is shown from which frame to which; None shows nothing. In the looks' order, so that sequences share their layers."""
        looks = list(joint.looks) if isinstance(joint.looks, dict) else [""]
        changes = changes or ((1, looks[0] if joint.shown else None),)
        ends = [frame - 1 for frame, _ in changes[1:]] + [length]
        spans = [(look, frame, end) for (frame, look), end in zip(changes, ends) if look is not None]
        return sorted(spans, key=lambda span: looks.index(span[0]) if len(looks) > 1 else 0)

    def pose(self, joint, frame, moves):
        """Where a joint's pivot stands at a frame, and how large, turned and visible its part is."""
        own = added(moves.get(joint.name, ()), frame)
        own = own._replace(across=own.across * joint.size, down=own.down * joint.size)
        if not joint.on:
            return own._replace(x=own.x + joint.x, y=own.y + joint.y)
        held = self.pose(self.by_name[joint.on], frame, moves)
        right, below = (joint.x + own.x) * held.across, (joint.y + own.y) * held.down
        angle, way = math.radians(held.turn), 1 if held.across * held.down > 0 else -1
        return Pose(held.x + right * math.cos(angle) - below * math.sin(angle), held.y + right * math.sin(angle) + below * math.cos(angle),
                    held.across * own.across, held.down * own.down, held.turn + way * own.turn, held.alpha * own.alpha)


def added(movements, frame):
    """Several movements at once: places and turns add up, sizes and opacities multiply."""
    total = REST
    for movement in movements if isinstance(movements, (tuple, list)) and not _is_keys(movements) else [movements]:
        now = keyed(movement, frame) if _is_keys(movement) else movement(frame)
        total = Pose(total.x + now.x, total.y + now.y, total.across * now.across, total.down * now.down, total.turn + now.turn,
                     total.alpha * now.alpha)
    return total


def _is_keys(movement):
    return isinstance(movement, (tuple, list)) and bool(movement) and isinstance(movement[0], Key)


def keyed(keys, frame):
    """The pose that a list of keys gives at a frame; x and y count from the joint."""
    values, poses = REST, []
    for key in keys:
        across, down = key.scale if isinstance(key.scale, tuple) else (key.scale, key.scale)
        given = (key.x, key.y, across, down, key.turn, key.alpha)
        values = Pose(*(old if new is None else new for old, new in zip(values, given)))
        poses.append((key.frame, values, key.ease))
    if frame <= poses[0][0]:
        return poses[0][1]
    for (start, before, ease), (end, after, _) in zip(poses, poses[1:]):
        if frame <= end:
            share = EASES[ease]((frame - start) / (end - start)) if frame < end else 1
            return Pose(*(a + (b - a) * share for a, b in zip(before, after)))
    return poses[-1][1]


def simplified(samples):
    """Keys for a path of poses, one for each bend."""
    kept, start = [samples[0]], 0
    while start < len(samples) - 1:
        end = start + 1
        while end + 1 < len(samples) and _straight(samples, start, end + 1):
            end += 1
        kept.append(samples[end])
        start = end
    return [Key(frame, pose.x, pose.y, (pose.across, pose.down), pose.turn, pose.alpha) for frame, pose in kept]


def _straight(samples, start, end):
    first, last = samples[start][1], samples[end][1]
    for i in range(start + 1, end):
        share = (i - start) / (end - start)
        if any(abs(a + (b - a) * share - value) > limit for a, b, value, limit in zip(first, last, samples[i][1], TOLERANCE)):
            return False
    return True


# ---- movements that end as they begin ----------------------------------------------------------------------------

def _wave(frame, length, times, late):
    return math.sin(2 * math.pi * times * (frame - 1 - late) / (length - 1))


def swing(length, degrees, times=1, late=0):
    """Rocks to both sides; `late` lets fins and feelers follow a few frames behind."""
    return lambda frame: REST._replace(turn=degrees * _wave(frame, length, times, late))


def drift(length, across=0.0, rise=4.0, times=1, late=0):
    """Floats up and down, and aside."""
    return lambda frame: REST._replace(x=across * _wave(frame, length, times, late + length / 4 / times),
                                       y=-rise * _wave(frame, length, times, late))


def breath(length, amount=.03, times=1, late=0):
    """Grows a little higher and narrower, and back."""
    def at(frame):
        share = (1 - math.cos(2 * math.pi * times * (frame - 1 - late) / (length - 1))) / 2
        return REST._replace(across=1 - amount * .6 * share, down=1 + amount * share)
    return at


def blink(*frames, look="open", closed="closed"):
    """The looks of a face that closes its eyes for two frames."""
    changes = [(1, look)]
    for frame in frames:
        changes += [(frame, closed), (frame + 2, look)]
    return changes


def poses(*rows, ease="inOut"):
    """Keys written short: (frame, turn), (frame, x, y), (frame, x, y, turn) or (frame, x, y, turn, size)."""
    keys = []
    for row in rows:
        x, y, turn, size = {2: (0, 0, row[1], 1), 3: (*row[1:], 0, 1), 4: (*row[1:], 1)}.get(len(row), row[1:])
        keys.append(Key(row[0], x, y, size, turn, 1, ease))
    return keys
