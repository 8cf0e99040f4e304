"""Ropes between cells, the net that a cannon throws, and the sack."""
from art.kit import *
from art.registry import clip, picture, pictures
from art.splash import PUFF, scatter
from art.timeline import Clip, Key, Layer, Part, Sequence

# ---- ropes along a cell's edge -----------------------------------------------------------------------------------

SIDES = {"Top": 0, "Right": 90, "Bottom": 180, "Left": 270}


def knot(x, y):
    return skin(ellipse(x, y, 8, 6.8), ROPE, line(f"M{x - 3},{y - 8}Q{x + 4},{y} {x - 3},{y + 8}", ROPE.dark, 2.4), width=4.5)


@pictures("gems/rope{}", SIDES)
def edge_rope(side):
    """Lies on the border to the next cell, so the program moves it 6 further out."""
    return place(rope("M-4,8H88", 8) + knot(23, 8) + knot(61, 8), 42, 42, 1, SIDES[side], (42, 42))


# ---- the net -----------------------------------------------------------------------------------------------------

MESH = 4


def knots_at(size, middle, bulge=0.0):
    """The crossings of a net with its middle there; with `bulge` its sides bend inwards."""
    def spot(i, j):
        x, y = i / MESH * 2 - 1, j / MESH * 2 - 1
        return middle + x * size * (1 - bulge * (1 - y * y)), middle + y * size * (1 - bulge * (1 - x * x))
    return [[spot(i, j) for i in range(MESH + 1)] for j in range(MESH + 1)]


def net(size, middle=46, bulge=.08):
    """A net of ropes, `size` from its middle to a side, with a lead ball at each corner."""
    rows = knots_at(size, middle, bulge)
    threads = [curve(row, closed=False) for row in rows] + [curve(column, closed=False) for column in zip(*rows)]
    inner, edge = "".join(threads[1:MESH] + threads[MESH + 2:-1]), "".join((threads[0], threads[MESH], threads[MESH + 1], threads[-1]))
    balls = "".join(skin(circle(x, y, 4.6), "stone", width=3.6, gloss=(x - 1.4, y - 1.6, 1.6, 1, -30))
                    for x, y in (rows[0][0], rows[0][-1], rows[-1][0], rows[-1][-1]))
    return (line(inner, ROPE.outline, 5.6) + line(edge, ROPE.outline, 7.5) + line(inner, ROPE.light, 2.6) + line(edge, ROPE.middle, 3.8)
            + balls)


DROP = ((14, -.12, 22), (28, -.12, 7), (37, -.02, 1), (35, .14, 0), (33, .18, 0), (38, .05, 0), (37, .08, 0))  # size, bulge, height


@picture("effects/cannonProjectileLand")
def falling_net(frame):
    """Opens while it falls, lands and tightens."""
    size, bulge, above = DROP[frame - 1]
    return place(net(size, 46, bulge), 0, -above)


@picture("effects/netBreaking")
def tearing_net(frame):
    """The threads tear in the middle; their ends whip out."""
    share, rows = (frame - 1) / 7, knots_at(37 + 5 * (frame - 1) / 7, 50, .08)
    halves = ""
    for threads, turned in ((rows, False), (zip(*rows), True)):
        for number, thread in enumerate(threads):
            for end in (list(thread)[:3], list(thread)[:1:-1]):
                whip = 14 * share * (-1) ** number
                tip = tuple(a + (b - a) * (1 - 1.5 * share) for a, b in zip(end[0], end[2]))
                bend = (end[1][0] + (whip if turned else 0), end[1][1] + (0 if turned else whip))
                if frame == 1:
                    tip, bend = end[2], end[1]
                halves += "M%.1f,%.1fQ%.1f,%.1f %.1f,%.1f" % (*end[0], *bend, *tip)
    drawn = line(halves, ROPE.outline, 6) + line(halves, ROPE.light, 2.8)
    return place(drawn, opacity=round(1 - share ** 2 * .95, 2))


# ---- the sack ----------------------------------------------------------------------------------------------------

CLOTH = Colour("#FBE8C4", "#D9B57E", "#A67C45", "#553716")


def sack():
    """A full sack, 92 by 100, tied at y = 30."""
    shape = "M34,30C16,38 5,56 7,76C9,92 22,96 46,96C70,96 83,92 85,76C87,56 76,38 58,30Z"
    folds = line("M38,32C32,44 30,52 32,62M54,32C60,44 62,50 60,60M46,32V48", CLOTH.dark, 3, .7)
    patch = (fill(box(54, 62, 19, 18, 3), "#E98A6A", CLOTH.outline, 2.6)
             + line("M52,67h5M52,75h5M70,66h5M70,74h5M60,60v5M67,60v5", CLOTH.outline, 2))
    ruffle = "M36,28C28,22 24,12 28,6C34,10 38,6 44,8C50,5 56,10 64,6C68,14 64,22 56,28Z"
    return (skin(ruffle, CLOTH, line("M40,24L36,12M46,24V11M52,24L57,12", CLOTH.dark, 2.6, .7))
            + skin(shape, CLOTH, folds + patch, (24, 54, 6, 14, 24)))


def tie():
    return rope("M33,29Q46,35 59,29", 6) + line("M46,33Q40,44 34,46M46,33Q54,42 57,48", ROPE.outline, 7) \
        + line("M46,33Q40,44 34,46M46,33Q54,42 57,48", ROPE.middle, 3.4) + skin(circle(46, 32, 5), ROPE, width=4)


@clip("Board", "Board_SackState")
def sack_over_piece():
    cloth, cord = Part(sack(), 92, 100, pivot=(46, 94)), Part(tie(), 92, 100, pivot=(46, 94))
    falls = [Key(1, 46, 40, (.9, 1.1), 0, 0, "in"), Key(5, y=94, alpha=1), Key(6, scale=(1.16, .84), ease="out"),
             Key(9, scale=(.95, 1.06), ease="inOut"),
             Key(12, scale=1)]
    tied = [Key(8, 46, 94, (1.5, 1), 0, 0, "in"), Key(11, scale=(.9, 1), alpha=1, ease="out"), Key(14, scale=1)]
    wriggle = [Key(1, 46, 94, 1, 0, 1, "inOut"), Key(6, scale=(1.04, .97), turn=4, ease="inOut"),
               Key(11, scale=(.97, 1.03), turn=-4, ease="inOut"),
               Key(16, scale=(1.03, .98), turn=3, ease="inOut"), Key(21, scale=1, turn=-1.5, ease="inOut"), Key(26, turn=0), Key(30)]
    slips = [Key(1, 46, 94, 1, 0, 1, "out"), Key(4, scale=(1.1, .92), ease="in"), Key(15, 40, 128, (1.2, .6), -16, 0)]
    snaps = [Key(1, 46, 94, 1, 0, 1, "out"), Key(4, y=88, scale=(1.4, 1), ease="in"), Key(10, y=70, scale=(1.9, 1.1), turn=20, alpha=0)]
    return Clip(92, 100, [
        Sequence("create", 15, [Layer("sack", cloth, falls), Layer("tie", cord, tied, 8),
                                *scatter("dust", [PUFF], 46, 92, 42, 8, 5, 5, (.3, .6), -4, (180, 360), 2)]),
        Sequence("idle", 30, [Layer("sack", cloth, wriggle), Layer("tie", cord, wriggle)]),
        Sequence("remove", 15, [Layer("sack", cloth, slips), Layer("tie", cord, snaps, 1, 10)])])
