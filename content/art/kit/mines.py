"""Sea mines, 84 by 84."""
from .colour import Colour, colour
from .paint import glow, linear
from .pieces import piece
from .shape import box, circle
from .skin import dot, fill, place, shine, skin

NIGHT = Colour("#7FA6D8", "#2C4A86", "#14264F", "#07122E")


def mine_horns():
    """A brass horn at each side."""
    horn = skin(box(37, 13, 10, 12, 3), "gold", width=4.5) + skin(circle(42, 12, 5.5), "gold", gloss=(40, 10, 2, 1.2, -30), width=4)
    return "".join(place(horn, 42, 48, 1, turn, (42, 48)) for turn in (-68, 68))


def counting_mine(colour_number):
    """In a piece's colour, with the piece on top and a dark disc for the number."""
    gold = colour("gold")
    body_ball = skin(circle(42, 50, 28), colour_number) + shine(25, 35, 8, 4, -46)
    rim = dot(42, 52, 20, gold.outline) + fill(circle(42, 52, 18), linear(gold.light, gold.middle, gold.dark))
    disc = rim + dot(42, 52, 14.6, gold.outline) + fill(circle(42, 52, 13.4), linear("#0A2A48", "#123F68"))
    return mine_horns() + body_ball + disc + place(piece(colour_number), 42, 16, .42, middle=(38, 38))


def dark_mine():
    """Dark blue, with a glowing red lamp on top."""
    red = colour("red")
    lamp = (f'<circle cx="42" cy="15" r="17" fill="{glow("#FF6A5A", .9)}"/>' + skin(box(34, 17, 16, 9, 3), "gold", width=4.5)
            + fill(circle(42, 14, 8), red.outline) + fill(circle(42, 14, 5.8), linear("#FFB3A0", "#FF3B30")) + dot(40, 12, 1.8, "#FFFFFF"))
    rivets = "".join(dot(x, y, 2.6, NIGHT.light, .7) for x, y in ((27, 60), (42, 68), (57, 60)))
    return mine_horns() + lamp + skin(circle(42, 50, 28), NIGHT, rivets) + shine(26, 36, 9, 4.4, -46)
