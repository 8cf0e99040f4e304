"""Water effects of the hub: the bursting bubble and the light net on the sea floor."""
import math
import random

from art.kit import *
from art.registry import picture

GROWING, LAST = 20, 27  # frames of the bubble: it wobbles and swells, then bursts; the last picture is empty


@picture("bubble")
def bubble_frame(frame):
    if frame >= LAST:
        return ""
    if frame > GROWING:
        return burst((frame - GROWING) / (LAST - GROWING))
    phase = (frame - 1) / GROWING
    wobble = .055 * math.sin(phase * 4 * math.pi) * (1 - phase * .3)
    size = 34 + 18 * phase ** 2
    return place(bubble(size), 30, 30, (1 + wobble, 1 - wobble), middle=(size / 2, size / 2))


def burst(progress):
    """Drops that fly apart and grow thin; brightest at first."""
    reach, veil = 20 + 8 * progress ** .6, 1 - progress
    drops = "".join(dot(*point(30, 30, reach * (1 if i % 2 else .86), 40 * i + 10), (3.6 if i % 2 else 2.4) * (1 - progress * .6),
                        "#FFFFFF") for i in range(9))
    arcs = "".join("M%.1f,%.1fA%.1f,%.1f 0 0 1 %.1f,%.1f" % (*point(30, 30, reach, 90 * i), reach, reach,
                                                             *point(30, 30, reach, 90 * i + 42)) for i in range(4))
    flash = f'<circle cx="30" cy="30" r="{reach:.1f}" fill="{glow("#FFFFFF", .5)}" opacity="{veil * .6:.2f}"/>'
    return f'<g opacity="{.35 + veil * .65:.2f}">{flash}{line(arcs, "#FFFFFF", 3 * veil + .8)}{drops}</g>'


# ---- the net of light --------------------------------------------------------------------------------------------

TILE, CELLS = 384, 5  # the tile's side and how many cells lie along it


@picture("CausticsRender_001")
def net_of_light():
    """Soft cells in a grid that closes at the edges; the light is what lies between them."""
    centres = _centres()
    shifts = [(dx, dy) for dx in (-TILE, 0, TILE) for dy in (-TILE, 0, TILE)]
    everywhere = [(x + dx, y + dy) for x, y in centres for dx, dy in shifts]
    near = [spot for spot in everywhere if -90 < spot[0] < TILE + 90 and -90 < spot[1] < TILE + 90]
    cells = [_cell(spot, everywhere) for spot in near]
    wide, narrow = ("".join(_hollow(cell, share) for cell in cells) for share in (.86, .965))
    ground = f"M-100,-100H{TILE + 100}V{TILE + 100}H-100Z"

    def net(holes, blur, opacity):
        return (f'<filter id="soft{blur}" filterUnits="userSpaceOnUse" x="-60" y="-60" width="{TILE + 120}" height="{TILE + 120}">'
                f'<feGaussianBlur stdDeviation="{blur}"/></filter>'
                f'<path d="{ground}{holes}" fill="#FFFFFF" fill-rule="evenodd" opacity="{opacity}" filter="url(#soft{blur})"/>')
    return net(wide, 9, .3) + net(narrow, 1.2, .8)


def _centres():
    chance, step = random.Random(12), TILE / CELLS
    return [((i + .5 + chance.uniform(-.36, .36)) * step, (j + .5 + chance.uniform(-.36, .36)) * step) for i in range(CELLS)
            for j in range(CELLS)]


def _cell(centre, others):
    """The corners of the area nearer to this centre than to any other."""
    x, y = centre
    corners = [(x - 200, y - 200), (x + 200, y - 200), (x + 200, y + 200), (x - 200, y + 200)]
    for a, b in others:
        if (a, b) != centre and math.dist(centre, (a, b)) < 280:
            corners = _clip(corners, ((x + a) / 2, (y + b) / 2), (a - x, b - y))
    return corners


def _clip(corners, middle, away):
    """What remains of a polygon on the near side of a line."""
    def side(spot):
        return (spot[0] - middle[0]) * away[0] + (spot[1] - middle[1]) * away[1]
    kept = []
    for start, end in zip(corners, corners[1:] + corners[:1]):
        here, there = side(start), side(end)
        if here <= 0:
            kept.append(start)
        if here * there < 0:
            share = here / (here - there)
            kept.append((start[0] + (end[0] - start[0]) * share, start[1] + (end[1] - start[1]) * share))
    return kept


def _hollow(corners, share):
    """The cell made smaller, with round corners."""
    x, y = (sum(values) / len(corners) for values in zip(*corners))
    small = [(x + (a - x) * share, y + (b - y) * share) for a, b in corners]
    return polygon([spot for spot, after in zip(small, small[1:] + small[:1]) if math.dist(spot, after) > 9], 25)
