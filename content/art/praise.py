"""The words that praise a big move."""
from math import atan2, cos, hypot, pi, sin
from typing import NamedTuple

from art.kit import *
from art.registry import pictures, size_of


class Praise(NamedTuple):
    text: str
    size: float
    tones: str


PRAISE = {2: Praise("Nice!", 84, "yellow"), 3: Praise("Super!", 82, "orange"), 4: Praise("Bravo!", 90, "coral"),
          5: Praise("Fantastic!", 78, "gold")}


WATER = Colour("#D6F6FF", "#6CCBF7", "#2E93E0", "#0B4A9A")


def oval(across, down, count):
    """Points on an oval around (0, 0), all equally far from each other, with the direction outwards."""
    fine = [(across * cos(2 * pi * i / 720), down * sin(2 * pi * i / 720)) for i in range(720)]
    steps = [hypot(x - before[0], y - before[1]) for before, (x, y) in zip(fine, fine[1:] + fine[:1])]
    gap, walked, spots = sum(steps) / count, 0, []
    for (x, y), step in zip(fine, steps):
        if walked >= gap * len(spots):
            spots.append((x, y, atan2(y * across, x * down)))
        walked += step
    return spots[:count]


def splash(width, height):
    """Water that jumps up behind a word: tongues of one size all around, and drops that fly off."""
    points, drops = [], ""
    for i, (x, y, away) in enumerate(oval(width * .42, height * .33, 54)):
        swell = (-5, 6, 13, 6, -5, -9)[i % 6] * (1.25 if i // 6 % 2 else .8)
        points.append((width / 2 + x + cos(away) * swell, height * .52 + y + sin(away) * swell))
        if i % 12 == 5:
            drops += skin(circle(width / 2 + x + cos(away) * 13, height * .52 + y + sin(away) * 13, 4.5), WATER, width=4)
    crown = curve(points)
    foam = place(fill(crown, "#F2FDFF"), width / 2, height * .52, (.93, .84), middle=(width / 2, height * .52))
    return skin(crown, WATER, foam, width=5) + drops


def small_bubbles(spots):
    return "".join(place(bubble(size), x - size / 2, y - size / 2) for x, y, size in spots)


def rays_behind(width, height):
    """Golden light, flattened to the word's width."""
    return place(sunburst(200, "#FFE27A", 16, .95), width / 2, height / 2, (width / 204, height / 204), middle=(100, 100))


def decoration(number, width, height):
    """What stands behind and before each word."""
    if number == 2:
        return "", small_bubbles(((24, 30, 24), (40, 96, 16), (314, 28, 18), (320, 92, 26), (300, 12, 10)))
    if number == 3:
        return splash(width, height), small_bubbles(((22, 34, 18), (360, 100, 20)))
    if number == 4:
        return splash(width, height), place(piece(1), 404, 32, .8, 16, (38, 40)) + small_bubbles(((24, 34, 20), (36, 112, 14)))
    crests = "".join(f"q{8 + i % 2 * 4},-{22 + i % 2 * 8} 34,-12q2,14 24,{12 + (i > 3) * 2 - (i < 3) * 2}" for i in range(8))
    wave = skin(f"M20,{height - 24}{crests}Q{width / 2},{height + 14} 20,{height - 24}Z", WATER)
    pearls = "".join(place(piece(5), x, y, scale, middle=(38, 38))
                     for x, y, scale in ((40, 124, .44), (72, 138, .3), (460, 124, .44), (428, 138, .3)))
    return rays_behind(width, height) + wave, pearls


@pictures("messages/emessage{}", PRAISE)
def praise(number):
    width, height = size_of(f"messages/emessage{number}")
    behind, before = decoration(number, width, height)
    said = PRAISE[number]
    return behind + word(said.text, said.size, width / 2, height * .5 + said.size * .3, said.tones, .08) + before
