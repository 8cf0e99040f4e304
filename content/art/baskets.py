"""Woven baskets that ask for pieces of certain colours."""
from art.kit import *
from art.registry import picture, pictures

DARK, LIGHT = Colour("#A9C25A", "#6E8A2E", "#43591A", "#25340C"), Colour("#E6F59A", "#A9C94A", "#6F922A", "#33480F")


def weave(width, height, tones, step):
    """Upright and lying bands that go over and under each other."""
    drawn = ""
    for row in range(int(height / step) + 2):
        for column in range(int(width / step) + 2):
            x, y = column * step - step / 2, row * step - step / 2
            lying = (row + column) % 2
            w, h = (step * 1.16, step * .7) if lying else (step * .7, step * 1.16)
            drawn += fill(box(x + (step - w) / 2, y + (step - h) / 2, w, h, step * .28), tones.light if lying else tones.middle, tones.dark,
                          1.8)
    return drawn


def bucket_shape(width, left, top, sag, foot):
    """The outline of a basket's wall: its upper edge sags by `sag` (or rises), its foot is narrower."""
    low = width * .1
    return (f"M{left:.1f},{top:.1f}Q{width / 2},{top + sag:.1f} {width - left:.1f},{top:.1f}L{width - low:.1f},{foot - 6}"
            f"Q{width / 2},{foot + 4} {low:.1f},{foot - 6}Z")


def rim_line(width, left, top, sag):
    return f"M{left:.1f},{top:.1f}Q{width / 2},{top + sag:.1f} {width - left:.1f},{top:.1f}"


def basket_back(width, height):
    """The inside and the far rim."""
    thick = width / 20 + 2
    edge = (thick / 2 + 3.5, height * .26, -height * .33)
    shape, all_over = bucket_shape(width, *edge, height - 2), f"M0,0H{width}V{height}H0Z"
    inside = (fill(shape, DARK.outline, DARK.outline, 4) + fill(shape, DARK.dark)
              + cut(shape, place(weave(width, height, DARK, width / 11), opacity=.7)))
    dusk = cut(shape, fill(all_over, linear((0, "#1A2606", .15), (1, "#1A2606", .75))))
    rim = rim_line(width, *edge)
    return inside + dusk + line(rim, LIGHT.outline, thick + 4.5) + line(rim, LIGHT.dark, thick)


def basket_front(width, height, handle):
    """The near wall; its rim hangs a little."""
    thick = width / 18 + 2
    edge = (thick / 2 + 3.5, thick / 2 + 3, height * .24)
    shape, all_over = bucket_shape(width, *edge, height - 3), f"M0,0H{width}V{height}H0Z"
    wall = fill(shape, LIGHT.outline, LIGHT.outline, 4) + fill(shape, LIGHT.middle) + cut(shape, weave(width, height, LIGHT, width / 11))
    shading = cut(shape, fill(all_over, linear((0, "#FFFFFF", .12), (.5, "#FFFFFF", 0), (1, "#25340C", .4))))
    path, high = rim_line(width, *edge), edge[1] + height * .2
    rim = (line(path, LIGHT.outline, thick + 4.5) + line(path, LIGHT.middle, thick)
           + place(line(path, LIGHT.light, thick * .3), 0, -thick * .2))
    loop = rope(f"M{width * .34:.0f},{high:.0f}Q{width / 2},{height * .82:.0f} {width * .66:.0f},{high:.0f}", 7) if handle else ""
    return wall + shading + rim + loop


@picture("gems/cbasketback")
def wide_back():
    return basket_back(164, 150)


@picture("gems/cbasketfront")
def wide_front():
    return basket_front(164, 96, True)


@picture("gems/cbasketsmallback")
def small_back():
    return basket_back(80, 74)


@picture("gems/cbasketsmallfront")
def small_front():
    return basket_front(80, 46, False)


@pictures("gems/cbasketsmallGems{}", range(1, 7))
def heap_of_pieces(number):
    return "".join(place(piece(number), x, y, .44, turn, (38, 38)) for x, y, turn in ((19, 25, -12), (41, 25, 12), (30, 20, 0)))


@pictures("gems/cbi{}", range(1, 7))
def colour_badge(number):
    """Plain in the middle for a number; a tiny piece on its edge."""
    return badge(40, number) + place(piece(number), 8.5, 8.5, .21, middle=(38, 38))


@picture("gems/cbchecker")
def white_tick():
    path, green = "M6,15L12.5,21.5L24,7", colour("green")
    return line(path, green.outline, 10.5) + line(path, "#FFFFFF", 5.5)


def little_basket(content):
    """A basket with things in it, 60 by 60."""
    return place(basket_back(80, 74), 4, 6, .65) + content + place(basket_front(80, 46, False), 4, 28, .65)


@picture("tasks/basket")
def mixed_basket():
    spots = ((16, 24), (30, 18), (44, 24), (23, 31), (37, 31), (30, 27))
    return little_basket("".join(place(piece(number + 1), x, y, .24, middle=(38, 38)) for number, (x, y) in enumerate(spots)))


@picture("tasks/cbasket")
def starfish_basket():
    return little_basket(place(piece(1), 21, 24, .36, -14, (38, 38)) + place(piece(1), 39, 23, .36, 14, (38, 38)))
