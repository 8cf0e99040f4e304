"""Things that appear all over the game: drawn here once and copied everywhere. Each says its size."""
from .colour import INK, colour
from .face import cheek, eye, smile
from .paint import linear, radial
from .shape import box, circle, frond, heart as heart_shape, plump_star, polygon
from .skin import body, branches, dot, fill, line, place, skin

# ---- money, lives and prizes, 100 by 100 -------------------------------------------------------------------------

FISH_MARK = "M20,66C20,32 54,12 92,14C126,16 146,40 146,66C146,94 124,116 90,117C52,118 20,98 20,66ZM32,66L-8,34V98Z"


def coin():
    """Gold coin with a little fish."""
    hollow = fill(circle(50, 50, 34.5), linear("#B96A06", "#E79A12")) + fill(circle(50, 51.5, 32.5), linear("#F5B21E", "#FFD85A"))
    fish = fill(FISH_MARK, "#C07408", "#C07408", 16) + place(fill(FISH_MARK, "#FFF0A0", "#FFF0A0", 4), -3, -4)
    gleam = line("M13.5,42A38,38 0 0 1 36,15", "#FFFFFF", 4.5, .85)
    return skin(circle(50, 50, 44), "gold") + hollow + place(fish, 50, 50.5, .3, middle=(66, 66)) + gleam


def diamond():
    """A cut diamond seen from the front."""
    facets = (("M0,42L27,10H50L33,42Z", "#BFF0FF"), ("M33,42L50,12L67,42Z", "#FFFFFF"), ("M50,10H73L100,42H67Z", "#8EDDFF"),
              ("M0,42H33L50,95Z", "#6FD3FF"), ("M33,42H67L50,95Z", "#B4ECFF"), ("M67,42H100L50,95Z", "#2E96E6"))
    girdle = line("M5,42H95", "#FFFFFF", 2, .8)
    body_shape = polygon([(27, 14), (73, 14), (95, 42), (50, 92), (5, 42)], 6)
    return skin(body_shape, "diamond", "".join(fill(*facet) for facet in facets) + girdle) + sparkle(22, 24, 14)


def heart(tones="red"):
    return skin(heart_shape(50, 48, 43), tones, gloss=(27, 27, 11, 6.5, -32))


def xp_star():
    """The star of experience, with a blue pearl in its middle."""
    return (gold_star() + dot(50, 57, 14.5, colour("gold").outline) + fill(circle(50, 57, 12), body("blue"))
            + dot(46, 52.5, 3.6, "#FFFFFF", .9))


def gold_star(tones="yellow"):
    """A plain plump star, as won in a level."""
    return skin(plump_star(50, 54, 47), tones, gloss=(36, 33, 10, 5, -38))


def sparkle(x, y, r, tone="#FFFFFF"):
    """A four-pointed gleam."""
    k = r * .25
    return fill(f"M{x},{y - r}l{k},{r - k}l{r - k},{k}l{k - r},{k}l{-k},{r - k}l{-k},{k - r}l{k - r},{-k}l{r - k},{-k}Z", tone)


def padlock(tones="gold"):
    shackle = line("M32,46V32a18,18 0 0 1 36,0V46", colour("stone").outline, 15) \
        + line("M32,46V32a18,18 0 0 1 36,0V46", colour("stone").light, 8)
    keyhole = dot(50, 64, 7, INK) + line("M50,66V77", INK, 6)
    return shackle + skin(box(18, 42, 64, 50, 13), tones, gloss=(36, 51, 12, 4.5, 0)) + keyhole


def bubble(size):
    """A clear bubble of that width."""
    r = size / 2
    water = radial((0, "#FFFFFF", 0), (.72, "#CFF6FF", .12), (.95, "#CFF6FF", .75), (1, "#FFFFFF", .95))
    return (fill(circle(r, r, r * .96), water, "#FFFFFF", round(max(r * .07, 1), 1))
            + line(f"M{r * .34:.1f},{r * .84:.1f}A{r * .72:.1f},{r * .72:.1f} 0 0 1 {r * .84:.1f},{r * .34:.1f}", "#FFFFFF", r * .15)
            + dot(r * .34, r * 1.12, r * .07, "#FFFFFF"))


# ---- friends -----------------------------------------------------------------------------------------------------

def fish(tones="yellow", fins="blue", stripe="#6FC9FF", mood="open", look=(.16, .06), mouth=24):
    """A round little fish looking to the right, 170 by 136; the yellow one with blue fins is the game's mascot.

    mouth: the width of its smile; below 0 it is sad.
    """
    parts = ("M52,66C38,48 24,36 8,34C0,48 6,58 16,66C6,74 0,84 8,98C24,96 38,84 52,66Z",
             "M72,24C76,4 100,-6 128,2C132,12 130,16 124,22Z", "M84,110C80,126 92,134 108,132C110,124 108,114 104,110Z")
    egg = "M40,66C40,32 74,12 112,14C146,16 166,40 166,66C166,94 144,116 110,117C72,118 40,98 40,66Z"
    pale = linear((0, "#FFFFFF", 0), (1, "#FFFFFF", .6))
    pattern = (fill("M62,0C50,44 50,92 66,126H84C70,92 70,44 82,0Z", stripe, opacity=.92)
               + fill("M34,82C64,108 136,110 170,80V124H34Z", pale))
    drawn = "".join(skin(part, fins, rim=False) for part in parts) + skin(egg, tones, pattern, (100, 28, 26, 7, -7))
    drawn += skin("M94,80C80,82 72,94 76,104C90,106 104,98 108,88Z", fins, rim=False)
    drawn += eye(132, 56, 19, look, mood, tones) + smile(138, 87 if mouth > 0 else 96, mouth, tones, 4) + cheek(118, 82, 8)
    return place(drawn, 85, 68, .96, middle=(85, 65))


# ---- plants ------------------------------------------------------------------------------------------------------

CORAL_LIMBS = (["M70,121C72,100 62,84 40,66C30,58 26,44 28,30", "M70,121C72,96 78,70 72,42C70,30 72,20 78,14",
                "M70,121C76,96 96,86 108,66C114,54 112,40 116,30", "M52,76C50,62 56,52 54,40", "M92,84C92,70 88,60 94,46",
                "M34,56C24,54 16,48 14,40", "M112,60C120,58 126,52 130,44"], [17, 18, 17, 12, 12, 12, 12])


def coral(tones="coral"):
    """A branching coral, 144 by 136."""
    return branches(*CORAL_LIMBS[:1], tones, CORAL_LIMBS[1]) + skin("M42,134Q46,114 70,112Q94,114 98,134Z", tones)


def sea_leaf(x, foot, height, width, lean=0, waves=2.5, phase=0, tones="kelp"):
    """One broad wavy leaf that stands on (x, foot), its tip moved sideways by `lean`."""
    outline, rib = frond(x, foot, height, width, lean, waves, phase)
    return skin(outline, tones, line(rib, colour(tones).dark, max(width / 9, 2), .7))


def kelp(height=180, tones="kelp"):
    """Three blades of seaweed, 128 wide, standing on y = height + 4."""
    from .shape import blade
    drawn = ""
    for x, share, lean in ((24, .82, -14), (46, .96, 6), (70, .75, 20)):
        middle = colour(tones).dark
        drawn += skin(blade(x, height + 2, 16, height * share, lean), tones,
                      line(f"M{x + 8},{height}C{x - 8},{height * .65:.0f} {x + 28},{height * .4:.0f} {x + 8 + lean},{height * (1 - share):.0f}", middle, 3, .7))
    return drawn
