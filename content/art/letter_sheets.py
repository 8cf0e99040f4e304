"""Letter sheets: the letters that old text fields show, in a grid of 9 by 9 cells of 28."""
from art.kit import *
from art.registry import pictures

CHARACTERS = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789.,:;!?+-/%'&()=#$"
CELL, COLUMNS, SIZE, BASE = 28, 9, 20, 20  # the base line lies 20 below a cell's top

# name: letter, edge and its width
SHEETS = {"Game Bold1": ("#FFFFFF", INK, 5), "Game Bold2": (colour("gold").middle, colour("gold").outline, 5),
          "Game Bold3": ("#FFFFFF", None, 0), "FishBarFont": ("#FFFFFF", "#12508C", 3.6)}


@pictures("{}", SHEETS)
def letter_sheet(name):
    tone, edge, width = SHEETS[name]
    size = 17 if name == "FishBarFont" else SIZE
    drawn = ""
    for i, letter in enumerate(CHARACTERS):
        path = outline(letter, size, (i % COLUMNS + .5) * CELL + 2, i // COLUMNS * CELL + BASE + 2)
        drawn += (fill(path, edge, edge, width) if edge else "") + fill(path, tone)
    return drawn
