"""The first picture of the game and the buttons that lie on it."""
from art.kit import *
from art.registry import picture

SIDE, MIDDLE = 1664, 832
FLOOR = 972  # the ground begins here; below it bar and buttons find calm sand


@picture("SplashScreen")
def splash():
    """All that matters lies within 448 to 1216; the rest shows only on long or tall screens."""
    return backdrop(1, SIDE, SIDE, FLOOR, reef() + friends() + logo())


def reef():
    """Corals and weed at both sides, farther ones paler."""
    far = "".join(place(coral(shade(tones, .35)), x, FLOOR + 12, size, middle=(70, 132), opacity=.8)
                  for x, size, tones in ((330, 1.5, "teal"), (520, 1.1, "coral"), (1150, 1.2, "orange"), (1330, 1.6, "teal")))
    leaves = "".join(shadow(x, FLOOR + foot - 5, height * .13, height * .025)
                     + sea_leaf(x, FLOOR + foot, height, height * .16, lean, 3, phase) for x, foot, height, lean, phase in
                     ((90, 70, 420, 30, 0), (170, 60, 320, -20, 1.4), (250, 80, 260, 30, 2.4), (1400, 70, 300, -30, .6),
                      (1490, 60, 430, 20, 2), (1580, 80, 340, 40, 1)))
    near = "".join(shadow(x, FLOOR + foot - 4, 64 * size, 9 * size) + place(coral(tones), x, FLOOR + foot, size, turn, (70, 132))
                   for x, foot, size, turn, tones in
                   ((390, 74, 1.75, -4, "coral"), (1290, 78, 1.8, 5, "orange"), (30, 100, 1.9, 6, "orange"), (1630, 100, 1.9, -6, "coral")))
    stones = "".join(skin(ellipse(x, FLOOR + y, r, r * .62), tones, gloss=(x - r * .3, FLOOR + y - r * .3, r * .35, r * .14, -12))
                     for x, y, r, tones in ((478, 84, 34, "stone"), (520, 98, 22, "sand"), (1196, 90, 30, "stone"),
                                            (300, 104, 40, "stone"), (1385, 108, 42, "sand")))
    return far + leaves + near + stones


def friends():
    """The guide waves in the middle, fish come from both sides."""
    crab = shadow(MIDDLE - 4, FLOOR + 22, 120, 18) + place(guide(left=-12, right=24), MIDDLE, FLOOR + 24, 1.32, middle=(92, 184))
    swimming = "".join(place(fish(tones, fins, stripe, mood), x, y, (side * size, size), turn, (85, 68))
                       for x, y, size, side, turn, tones, fins, stripe, mood in (
        (572, 856, 1.02, 1, -6, "yellow", "blue", "#6FC9FF", "open"), (1100, 846, .92, -1, 6, "blue", "yellow", "#FFE680", "happy"),
        (330, 700, .66, 1, 4, "orange", "yellow", "#FFFFFF", "open"), (1350, 640, .7, -1, -4, "coral", "violet", "#FFFFFF", "open"),
        (1235, 800, .42, -1, 0, "orange", "yellow", "#FFFFFF", "open")))
    air = "".join(place(bubble(size), x, y) for x, y, size in ((654, 800, 34), (684, 762, 20), (1010, 780, 30), (1036, 742, 18),
                                                               (420, 600, 44), (1220, 560, 52), (470, 540, 24), (1180, 520, 26)))
    return swimming + crab + air


def logo():
    """The game's name in golden letters on a fan of light."""
    light = place(sunburst(900, "#FFFFFF", 14, .5), MIDDLE, 626, (1, .72), middle=(450, 450))
    star_piece = place(piece(1), 536, 538, 1.2, -16, (38, 38)) + place(piece(2), 1134, 546, 1.15, 16, (38, 38))
    return light + word("Olvara", 205, MIDDLE, 676, "yellow", .075) + star_piece


@picture("/assets/graphics/apple_btn.png")
def sign_in():
    """Plain black and white, as the rules for this button ask."""
    words = fill(outline("Sign in with Apple", 27, 150, 52), "#FFFFFF")
    return fill(box(2, 2, 296, 80, 18), "#000000", "#FFFFFF", 2) + words
