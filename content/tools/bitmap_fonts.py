"""Descriptions of the letter sheets, in the common XML form of bitmap fonts."""
from xml.sax.saxutils import quoteattr

from art.kit.letters import text_width
from art.letter_sheets import BASE, CELL, CHARACTERS, COLUMNS, SHEETS, SIZE

FACES = {"FishBarFont": "Fish Bar Font"}  # a font whose name is not that of its picture
EDGE = 2                                  # clear units at the sheet's left and top


def descriptions():
    """{font name: XML}; all numbers are units of the sheet's picture."""
    return {FACES.get(picture, picture): _describe(FACES.get(picture, picture), picture) for picture in SHEETS}


def _describe(face, picture):
    letters = [_letter(letter, EDGE + i % COLUMNS * CELL, EDGE + i // COLUMNS * CELL, CELL)
               for i, letter in enumerate(CHARACTERS)]
    return "\n".join(['<?xml version="1.0" encoding="UTF-8"?>', "<font>",
                      f'  <info face={quoteattr(face)} size="{SIZE}"/>',
                      f'  <common lineHeight="{CELL}" base="{BASE}"/>',
                      f'  <pages><page id="0" file={quoteattr(picture + ".png")}/></pages>',
                      f'  <chars count="{len(letters) + 1}">', _letter(" ", 0, 0, 0), *letters, "  </chars>", "</font>", ""])


def _letter(letter, x, y, cell):
    advance = text_width(letter, SIZE)
    return (f'    <char id="{ord(letter)}" x="{x}" y="{y}" width="{cell}" height="{cell}" '
            f'xoffset="{(advance - cell) / 2:.1f}" yoffset="0" xadvance="{advance:.1f}"/>')
