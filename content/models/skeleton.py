"""The joints of a creature: a spine from neck to tail, and one for each fin or limb that moves by itself."""

from dataclasses import dataclass, field

import numpy as np

# Spine joints: name, parent, where it bends, and where along the body it alone holds the skin.
SPINE = (("body", None, .42, .42), ("neck", 0, .3, .18), ("tail1", 0, .53, .64), ("tail2", 2, .74, .84), ("tail3", 3, .94, 1))
HOLDERS = (1, 0, 2, 3, 4)  # the spine's joints from nose to tail


@dataclass
class Joint:
    """One joint: where it lies, what moves it ("spine", "fin", "limb"), on which side (-1, 0, 1), and its turn to move."""
    name: str
    parent: int
    position: np.ndarray
    kind: str = "spine"
    side: int = 0
    phase: float = 0


@dataclass
class Skeleton:
    """All joints; a parent comes before its children."""
    joints: list = field(default_factory=list)

    @classmethod
    def of(cls, body):
        """The spine of a body."""
        return cls([Joint(name, parent, body.middle(np.array([bend]))[0]) for name, parent, bend, _ in SPINE])

    def add(self, name, along, position, kind, side=0, phase=0):
        """A joint of its own for a fin or limb, hanging on the spine; gives its number."""
        self.joints.append(Joint(name, self.holder(along), np.asarray(position, float), kind, side, phase))
        return len(self.joints) - 1

    def holder(self, along):
        """The spine joint that holds most of the skin at this place."""
        return int(self.spine_binding(np.array([along]))[0, 0])

    @staticmethod
    def spine_binding(along):
        """The two spine joints that move the skin at each place; the stronger one first."""
        places = np.array([SPINE[joint][3] for joint in HOLDERS])
        position = np.interp(along, places, np.arange(len(places)))
        nearest = np.round(position).astype(int)
        other = np.clip(nearest + np.where(position < nearest, -1, 1), 0, len(places) - 1)
        holders = np.array(HOLDERS)
        return np.stack([holders[nearest], holders[other], np.abs(position - nearest)], -1)
