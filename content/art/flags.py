"""Flags for the eleven languages, 60 by 40 with round corners."""
from art.kit import *
from art.registry import pictures

WIDTH, HEIGHT = 60, 40
RED, BLUE, WHITE = "#E0293A", "#2460C8", "#FFFFFF"


def bands(*tones, upright=False):
    """Bands of equal width, or (tone, share) for others."""
    parts = [tone if isinstance(tone, tuple) else (tone, 1 / len(tones)) for tone in tones]
    drawn, start = "", 0
    for tone, share in parts:
        drawn += fill(box(start * WIDTH, 0, share * WIDTH + .5, HEIGHT) if upright else box(0, start * HEIGHT, WIDTH, share * HEIGHT + .5),
                      tone)
        start += share
    return drawn


def nordic(ground, cross, inner=None):
    """A cross whose upright beam lies left of the middle."""
    def beams(width, tone):
        return fill(box(22 - width / 2, 0, width, HEIGHT) + box(0, 20 - width / 2, WIDTH, width), tone)
    return bands(ground) + beams(13 if inner else 9, cross) + (beams(6, inner) if inner else "")


def stripes(path, tone, width):
    return f'<path d="{path}" stroke="{tone}" stroke-width="{width}"/>'


def british():
    diagonals, beams = "M-4,-3L64,43M64,-3L-4,43", "M30,0V40M0,20H60"
    return bands(BLUE) + stripes(diagonals, WHITE, 10) + stripes(diagonals, RED, 4) + stripes(beams, WHITE, 15) + stripes(beams, RED, 8.5)


def greek():
    ground = "#2B6FD2"
    rows = bands(*(ground, WHITE) * 4, ground)
    return rows + fill(box(0, 0, 22.5, 22.4), ground) + stripes("M11.2,0V22.3M0,11.1H22.5", WHITE, 4.6)


def turkish():
    return bands(RED) + dot(23, 20, 10.5, WHITE) + dot(26.2, 20, 8.4, RED) + fill(plump_star(39.5, 20, 6.6), WHITE)


def portuguese():
    return bands(("#1C8A4A", .4), (RED, .6), upright=True) + dot(24, 20, 8.6, "#FFC630") + dot(24, 20, 5, WHITE) + dot(24, 20, 2.8, BLUE)


FLAGS = {
    "de": lambda: bands("#2B2B33", "#DD2A2F", "#FFC72E"), "el": greek, "en": british,
    "es": lambda: bands((RED, .25), ("#FFC72E", .5), (RED, .25)), "fr": lambda: bands(BLUE, WHITE, RED, upright=True),
    "it": lambda: bands("#1F9A4E", WHITE, RED, upright=True), "nb": lambda: nordic(RED, WHITE, BLUE), "nl": lambda: bands(RED, WHITE, BLUE),
    "pt": portuguese, "sv": lambda: nordic("#2270C4", "#FFCB2E"), "tr": turkish,
}


@pictures("flags/{}", FLAGS)
def flag(language):
    """The cloth with a dark edge and a soft gleam."""
    cloth = box(3, 3, WIDTH - 6, HEIGHT - 6, 7)
    gleam = fill(box(0, 0, WIDTH, HEIGHT * .45), linear((0, WHITE, .42), (1, WHITE, .08)))
    return fill(cloth, INK, INK, 4) + cut(cloth, FLAGS[language]() + gleam)
