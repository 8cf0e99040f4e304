"""White signs with a dark edge for buttons, around the point (0, 0), for a round button of 60."""
from .colour import INK, colour
from .shape import box, circle, hole, point, polygon
from .skin import dot, fill, line, place

EDGE = 3


def sign(shapes, details="", ink=INK, edge=EDGE):
    """Several white shapes with one edge around them all. shapes: paths to fill, or (path, width) for lines."""
    pairs = [(shape, 0) if isinstance(shape, str) else shape for shape in shapes]

    def draw(tone, more):
        return "".join(line(path, tone, width + 2 * more) if width else fill(path, tone, *((tone, 2 * more) if more else ()))
                       for path, width in pairs)

    return draw(ink, edge) + draw("#FFFFFF", 0) + details


def heads(ink=INK):
    """Two friends side by side."""
    def person(x, y, scale):
        return place(sign([circle(0, -7.5, 6.6), "M-11.5,12Q-11.5,1.5 0,1.5Q11.5,1.5 11.5,12Q0,14.5 -11.5,12Z"], ink=ink), x, y, scale)
    return person(8, -1.5, .86) + person(-6, 1, 1)


def film(ink=INK, play=True):
    """A strip of film with a play triangle."""
    holes = "".join(fill(box(x, y, 3.8, 3.6, 1), ink) for y in (-10.2, 6.6) for x in (-14, -5.9, 2.2, 10.3))
    mark = fill(polygon([(-4.5, -5), (6, 0), (-4.5, 5)], 1.5), ink) if play else ""
    return sign([box(-17, -12.5, 34, 25, 4)], holes + mark, ink)


def boat(ink=INK):
    """A little paper boat."""
    hull = polygon([(-17, 3), (17, 3), (9.5, 13), (-9.5, 13)], 2.5)
    sail = polygon([(0, -14), (11, 3), (-11, 3)], 2)
    return sign([hull, sail], line("M0,-9V2M-11,3H11", ink, 1.8, .55), ink)


def note(ink=INK):
    return sign([(("M-5.5,9V-9.5L9,-12.5V6"), 4), "M-12,9.5a5,4 0 1 0 8.5,-1.5a5,4 0 1 0 -8.5,1.5Z",
                 "M2.5,6.5a5,4 0 1 0 8.5,-1.5a5,4 0 1 0 -8.5,1.5Z",
                 "M-6,-10L9.5,-13V-7L-6,-4Z"], ink=ink)


def horn(ink=INK, waves=True):
    """A horn shell to blow into, with sound."""
    shell = "M-15,-2Q-15,3 -10,4.5L2,12Q5,13 5,9V-9Q5,-13 2,-12L-10,-5.5Q-15,-5 -15,-2Z"
    whorls = line("M-9,-4.5Q-6.5,0 -9,4M-3,-8Q.5,0 -3,8", ink, 2, .6)
    sound = [("M9.5,-5Q12,0 9.5,5", 3), ("M14,-9Q18.5,0 14,9", 3)] if waves else []
    return sign([shell, *sound], whorls, ink)


def crossed(content, tones="red"):
    """Strikes a sign out."""
    tones = colour(tones)
    return (content + line("M-14,14L14,-14", "#FFFFFF", 10) + line("M-14,14L14,-14", tones.outline, 8.5)
            + line("M-14,14L14,-14", tones.middle, 5))


def envelope(ink=INK):
    return sign([box(-15, -10.5, 30, 21, 3.5)], line("M-13,-8L0,2.5L13,-8", ink, 2.6, .8), ink)


def shield(ink=INK):
    keyhole = dot(0, -2.5, 3.4, ink) + line("M0,-1V5", ink, 3.2)
    return sign(["M0,-14.5Q6,-10.5 12.5,-10.5Q13.5,7 0,14.5Q-13.5,7 -12.5,-10.5Q-6,-10.5 0,-14.5Z"], keyhole, ink)


def question(ink=INK):
    return sign([("M-7,-6.5Q-6,-13 .5,-13Q7.5,-13 7.5,-7Q7.5,-3 3,-1Q0,.5 0,4", 5.5), circle(0, 12, 3.3)], ink=ink)


def dice(ink=INK):
    pips = "".join(dot(x, y, 2.4, ink) for x, y in ((-5.5, -5.5), (5.5, -5.5), (0, 0), (-5.5, 5.5), (5.5, 5.5)))
    return place(sign([box(-12, -12, 24, 24, 5)], pips, ink), turn=-10)


def door_out(ink=INK):
    """An open door and an arrow out of it."""
    frame = box(-13, -14, 17, 28, 3) + hole(-9.5, -10.5, 10, 21, 1.5)
    return sign([frame, "M-10,-11L-2.5,-7.5V14L-10,11Z", ("M1,0H13M8.5,-5.5L14,0L8.5,5.5", 4.5)], dot(-5, 2, 1.4, ink), ink)


def leaving(ink=INK):
    """A figure that walks out through a doorway."""
    frame = box(-14, -14, 18, 28, 3) + hole(-10.5, -10.5, 11, 21, 1.5)
    return sign([frame, circle(6.5, -8.5, 3.6), ("M5,-1L3,5.5M4,5L-1,11M4,4L9,7.5L9.5,12M5.5,-1.5L11,2L14.5,0M4,-1L-1,2", 4)], ink=ink)


def four_arrows(inward=False, ink=INK):
    """Arrows to the corners, or from them to the middle."""
    tip = "M13,13V4M13,13H4M13,13L5.5,5.5" if not inward else "M4.5,4.5V13M4.5,4.5H13M4.5,4.5L13,13"
    return _turned(tip, (0, 90, 180, 270), 4, ink)


def move_arrows(ink=INK):
    """Arrows to all four sides."""
    return _turned("M0,4V14M-4.8,9.8L0,14.5L4.8,9.8", (0, 90, 180, 270), 4.4, ink)


def mirror_arrows(ink=INK):
    """An arrow to the left and its mirror image to the right, with an axis between them."""
    return sign([(("M5,0H13M9,-6L15,0L9,6M-5,0H-13M-9,-6L-15,0L-9,6"), 4.5), ("M0,-11V11", 2.6)], ink=ink)


def _turned(path, angles, width, ink):
    return ("".join(place(line(path, ink, width + 2 * EDGE), turn=angle) for angle in angles)
            + "".join(place(line(path, "#FFFFFF", width), turn=angle) for angle in angles))


def ships_wheel(ink=INK):
    """A steering wheel with six handles."""
    handles = [("M%.1f,%.1fL%.1f,%.1f" % (*point(0, 0, 3, angle), *point(0, 0, 17, angle)), 4) for angle in range(30, 390, 60)]
    rim = [(circle(0, 0, 10.6), 4.2)]
    return sign(handles + rim + [circle(0, 0, 4.2)], dot(0, 0, 1.8, ink), ink, 2.4)


def lightning(ink=INK):
    return sign([polygon([(3, -16), (-10, 3), (-1.5, 3), (-4, 16), (10, -4), (1.5, -4)], 2)], ink=ink)


def pointing_hand():
    """A white glove that points up, around (0, 0), 60 high; its finger tip is at (-8, -31)."""
    fingers = ["M-8,0V-26", "M3,0V-12", "M12,2V-9", "M-8,6L-19,-3"]
    shapes = [(finger, 11) for finger in fingers] + ["M-14,-2H18V12Q18,24 4,24H-2Q-10,24 -14,12Z"]
    return sign(shapes, line("M-2.4,-8V0M7.5,-7V1", INK, 2, .5), INK, 3.5)
