"""Golden chains with a padlock that hold a piece."""
from art.kit import *
from art.registry import clip
from art.timeline import Clip, Key, Layer, Part, Sequence, still, sway

LENGTH = 104


def chain():
    """Links in a row, 104 by 20, lying level."""
    gold = colour("gold")
    links = [ellipse(x, 10, 6.5, 4.5) for x in range(12, LENGTH, 20)]
    joints = [f"M{x - 5},10h10" for x in range(22, LENGTH - 10, 20)]
    return ("".join(line(link, gold.outline, 9) + line(link, gold.middle, 4.5) for link in links)
            + "".join(line(joint, gold.outline, 8) + line(joint, gold.light, 4) for joint in joints))


CHAIN = Part(chain(), LENGTH, 20)
LEFT, RIGHT = (Part(place(chain(), x), LENGTH / 2, 20) for x in (0, -LENGTH / 2))
PADLOCK = Part(place(padlock(), 2, 2, .42), 46, 46, pivot=(23, 12))


@clip("Board", "Board_Locked")
def locked():
    idle = [Layer("chain", CHAIN, still(42, 42, turn=45)), Layer("padlock", PADLOCK, sway(42, 31, 24, 7))]
    remove = [
        Layer("left", LEFT, [Key(1, 24, 24, 1, 45, 1), Key(4, 20, 22, turn=38, ease="in"), Key(15, 10, 74, turn=-20, alpha=0)]),
        Layer("right", RIGHT, [Key(1, 60, 60, 1, 45, 1), Key(4, 64, 58, turn=52, ease="in"), Key(15, 74, 96, turn=110, alpha=0)]),
        Layer("padlock", PADLOCK, [Key(1, 42, 31, 1, 0, 1, "out"), Key(4, 42, 24, 1.15, -12, ease="in"), Key(15, 46, 84, .9, 60, 0)]),
    ]
    return Clip(84, 84, [Sequence("idle", 24, idle), Sequence("remove", 15, remove)])
