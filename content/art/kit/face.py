"""Faces and limbs that all creatures share. Everybody is kind; obstacles are only grumpy."""
from .colour import CHEEK, INK, MOUTH, colour
from .shape import circle, point
from .skin import dot, fill, line, skin


def eye(x, y, r, look=(.12, .06), mood="open", tones="orange"):
    """One eye. look: where the pupil goes, as a share of r. mood: open, sleepy, grumpy, happy, closed, dizzy.

    `tones` is the creature's colour; lids are drawn in it.
    """
    tones = colour(tones)
    if mood == "happy":
        return line(f"M{x - r * .7:.1f},{y + r * .2:.1f}Q{x:.1f},{y - r:.1f} {x + r * .7:.1f},{y + r * .2:.1f}", INK, r * .34)
    if mood == "closed":
        return line(f"M{x - r * .7:.1f},{y:.1f}Q{x:.1f},{y + r * .7:.1f} {x + r * .7:.1f},{y:.1f}", INK, r * .34)
    white = fill(circle(x, y, r), "#FFFFFF", tones.outline, round(r * .16, 1))
    if mood == "dizzy":
        return white + line(_spiral(x, y, r * .72), INK, r * .18)
    px, py = x + r * look[0], y + r * look[1]
    ball = white + dot(px, py, r * .62, INK) + dot(px - r * .2, py - r * .26, r * .25, "#FFFFFF") \
        + dot(px + r * .22, py + r * .26, r * .12, "#FFFFFF")
    return ball + _lid(x, y, r, mood, tones)


def eyes(x, y, r, gap, **looks):
    """Two eyes beside each other, `gap` from middle to middle, around (x, y)."""
    return eye(x - gap / 2, y, r, **looks) + eye(x + gap / 2, y, r, **looks)


def _lid(x, y, r, mood, tones):
    if mood == "sleepy":
        left, right = (x - r, y), (x + r, y)
    elif mood == "grumpy":
        left, right = point(x, y, r, 205), point(x, y, r, -5)
    else:
        return ""
    half = "M%.1f,%.1fA%.1f,%.1f 0 0 1 %.1f,%.1fZ" % (*left, r, r, *right)
    return fill(half, tones.middle, tones.outline, round(r * .16, 1))


def _spiral(x, y, r):
    points = [point(x, y, r * i / 24, i * 30) for i in range(25)]
    return "M" + "L".join("%.1f,%.1f" % p for p in points)


def smile(x, y, width, tones="orange", stroke=3.5):
    """A short curved mouth; a negative width bends it down."""
    bend = abs(width) * .4 * (1 if width > 0 else -1)
    half = abs(width) / 2
    return line(f"M{x - half:.1f},{y:.1f}Q{x:.1f},{y + bend:.1f} {x + half:.1f},{y:.1f}", colour(tones).outline, stroke)


def laugh(x, y, width, tones="orange", stroke=4):
    """An open mouth."""
    half = width / 2
    return fill(f"M{x - half:.1f},{y:.1f}Q{x:.1f},{y + width * .95:.1f} {x + half:.1f},{y:.1f}Q{x:.1f},{y + width * .25:.1f} "
                f"{x - half:.1f},{y:.1f}Z", MOUTH, colour(tones).outline, stroke)


def cheek(x, y, r):
    return f'<ellipse cx="{x}" cy="{y}" rx="{r}" ry="{r * .62:.1f}" fill="{CHEEK}" opacity=".45"/>'


def belly(x, y, rx, ry, tone="#FFF0D0"):
    """The pale belly, to be used in a body's pattern."""
    return f'<ellipse cx="{x}" cy="{y}" rx="{rx}" ry="{ry}" fill="{tone}" opacity=".9"/>'


CLAW = "M0,0C-22,-6 -30,-30 -14,-46C-12,-36 -6,-30 2,-28C4,-38 12,-46 22,-46C32,-28 24,-4 0,0Z"


def claw(tones="orange"):
    """A crab's claw that opens upwards, about 50 units high; its joint is the point (0, 0)."""
    return skin(CLAW, tones, gloss=(-13, -24, 3.6, 8, 16))
