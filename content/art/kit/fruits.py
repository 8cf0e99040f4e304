"""Fruits of the sea: sea grapes and the coral berry."""
from .colour import colour
from .paint import radial
from .shape import circle, point
from .skin import dot, fill, line, place, skin


def grape(size=32):
    """One round blue sea grape of that width."""
    r, blue = size / 2, colour("blue")
    glow_inside = radial((0, blue.light, .9), (1, blue.light, 0))
    inner = f'<circle cx="{r * 1.2:.1f}" cy="{r * 1.35:.1f}" r="{r * .5:.1f}" fill="{glow_inside}"/>'
    return (skin(circle(r, r, r - 2.5), "blue", inner, (r * .68, r * .58, r * .34, r * .22, -30), 4.5)
            + dot(r * .45, r * 1.05, max(r * .09, 1.3), "#FFFFFF", .85))


def leaf(length=16):
    """A small green leaf that grows from (0, 0) to the upper right."""
    shape = f"M0,0C{length * .1:.1f},{-length * .7:.1f} {length * .6:.1f},{-length:.1f} {length},{-length * .9:.1f}" \
            f"C{length},{-length * .3:.1f} {length * .6:.1f},{length * .1:.1f} 0,0Z"
    return skin(shape, "kelp", line(f"M2,-2L{length * .7:.1f},{-length * .6:.1f}", colour("kelp").dark, 2, .7), width=4)


GRAPES = ((24, 46, 36), (48, 46, 36), (36, 25, 36))  # x, y, width of the three in 72 by 72


def sea_grapes():
    """Three grapes with one leaf, 72 by 72."""
    return place(leaf(13), 42, 18) + "".join(place(grape(size), x - size / 2, y - size / 2 + 2) for x, y, size in GRAPES)


def coral_berry():
    """A round red berry made of beads with a green cap, 74 by 76."""
    red = colour("red")
    beads = dot(37, 42, 28, red.dark)
    for count, reach, r in ((13, 24.5, 8), (8, 13.5, 8.6), (1, 0, 9)):
        for i in range(count):
            x, y = point(37, 42, reach, 360 * i / count - 90)
            beads += fill(circle(x, y, r), radial((0, red.light), (.5, red.middle), (1, red.dark), centre=(.36, .28), radius=.8),
                          red.outline, 1.6)
            beads += dot(x - r * .3, y - r * .38, r * .24, "#FFFFFF", .75)
    whole = dot(37, 42, 32.6, red.outline) + beads
    caps = "".join(place(skin("M0,2C-7,-2 -8,-12 0,-20C8,-12 7,-2 0,2Z", "kelp", width=4), 37, 18, 1, turn)
                   for turn in (-100, -58, 58, 100))
    stem = line("M37,16V5", colour("kelp").outline, 8.5) + line("M37,15V6", colour("kelp").middle, 4)
    return whole + stem + caps
