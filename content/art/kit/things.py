"""Things that appear all over the game: drawn here once and copied everywhere. Each says its size."""
from .colour import INK, colour
from .face import belly, cheek, eye, smile
from .paint import glow, linear, radial
from .shape import box, circle, drop, ellipse, fan, frond, heart as heart_shape, plump_star, point, polygon, star
from .skin import body, branches, cut, dot, fill, line, mark, place, shine, skin

# ---- the six pieces, 76 by 76 ------------------------------------------------------------------------------------

WHORLS = ((25, 49, 22.5), (40, 35.5, 17.5), (51, 25, 12.8), (59.2, 17, 8.8), (65, 11, 5.4))
SHELL, SHELL_JOINTS = fan(38, 50, 33)


def piece_shape(colour_number):
    """The outline of a piece; the cone shell's is made of circles."""
    return {1: star(38, 40, 35), 2: SHELL, 3: box(7, 7, 62, 62, 12), 4: drop(38, 4, 56, 69), 5: circle(38, 38, 31),
            6: "".join(circle(*whorl) for whorl in WHORLS)}[colour_number]


def piece(colour_number):
    """One of the six pieces: 1 starfish, 2 fan shell, 3 sea glass, 4 water drop, 5 pearl, 6 cone shell."""
    return {1: _starfish, 2: _fan_shell, 3: _sea_glass, 4: _water_drop, 5: _pearl, 6: _cone_shell}[colour_number]()


def _starfish():
    light = colour("red").light
    dots = dot(38, 40, 3.6, light, .85)
    for arm in range(5):
        dots += "".join(dot(*point(38, 40, r, 72 * arm - 90), 3.1 - r * .07, light, .85) for r in (9, 16, 22.5))
    return skin(piece_shape(1), "red", dots, (32, 19, 5.5, 8, 15))


def _fan_shell():
    dark = colour("yellow").dark
    ribs = "".join(line(f"M38,66L{x:.1f},{y:.1f}", dark, 2.6, .75) for x, y in SHELL_JOINTS[1:-1])
    return skin(SHELL, "yellow", ribs + line("M28,63H48", dark, 3, .7), (27, 25, 12, 6, -20))


def _sea_glass():
    tones = colour("green")
    facets = (fill(box(20, 20, 36, 36, 4), tones.light, opacity=.38)
              + line("M7,7L21,21M69,7L55,21M7,69L21,55M69,69L55,55", tones.light, 2, .45)
              + fill("M20,56H56V20L69,7V69H7Z", tones.dark, opacity=.28))
    return skin(piece_shape(3), tones, facets, (25, 15, 13, 4.2, 0))


def _water_drop():
    return skin(piece_shape(4), "blue", gloss=(25, 40, 5.5, 11, 22))


def _pearl():
    shimmer = (f'<circle cx="50" cy="48" r="20" fill="{glow("#FF9CCB", .5)}"/>'
               f'<ellipse cx="25" cy="52" rx="18" ry="15" fill="{glow("#7FE3FF", .7)}"/>')
    return skin(piece_shape(5), "white", shimmer, (28, 22, 12, 7.5, -28))


def _cone_shell():
    tones = colour("purple")
    drawn = "".join(dot(x, y, r + 2.5, tones.outline) for x, y, r in WHORLS)
    for x, y, r in reversed(WHORLS):
        drawn += dot(x, y, r + 1.6, tones.outline, .85) + fill(circle(x, y, r), body(tones))
        drawn += line(f"M{x + r * .93:.1f},{y + r * .1:.1f}A{r * .93:.1f},{r * .93:.1f} 0 0 1 {x + r * .1:.1f},{y + r * .93:.1f}",
                      tones.light, round(r * .14, 1), .5)
    mouth = fill(ellipse(0, 0, 12.5, 9.5), tones.outline) + fill(ellipse(.6, .8, 9.8, 6.6), "#FFD9F2")
    drawn += place(mouth, 20, 55, turn=45)
    return drawn + "".join(shine(*gleam, -42) for gleam in ((17, 36.5, 8.5, 4.2), (35, 25.5, 5.5, 2.8), (47.5, 17.5, 3.6, 1.8)))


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


# ---- blasters: marks over the six pieces, 84 by 84 ---------------------------------------------------------------

BAND = linear((0, "#FFFFFF"), (.55, "#FFFFFF"), (1, "#BDF1FF"))
ARROW = "M0,0L-13,-11.5Q-10,0 -13,11.5Z"


def blaster(colour_number, kind):
    """A special piece; kind: row, column, cross or wrapped."""
    if kind == "wrapped":
        ring = (f'<circle cx="42" cy="42" r="38" fill="none" stroke="{INK}" stroke-width="6"/>'
                f'<circle cx="42" cy="42" r="38" fill="{radial((0, "#FFFFFF", 0), (.72, "#CFF6FF", .12), (.95, "#CFF6FF", .75), (1, "#FFFFFF", .95))}"'
                ' stroke="#FFFFFF" stroke-width="3"/>')
        return _small(piece(colour_number), .74) + ring + line("M14,32A30,30 0 0 1 32,13", "#FFFFFF", 6) + dot(12.5, 42, 2.6, "#FFFFFF")
    directions = {"row": (0, 180), "column": (90, 270), "cross": (45, 135, 225, 315)}[kind]
    angles, width, reach = directions[:len(directions) // 2], (11 if kind == "cross" else 16), (50 if kind == "cross" else 42)
    bands = "".join(f'<rect x="-20" y="{38 - width / 2}" width="116" height="{width}" fill="{BAND}" stroke="'
                    f'{colour(colour_number).outline}" stroke-width="3" transform="rotate({angle} 38 38)"/>' for angle in angles)
    if kind == "cross":
        bands += '<rect x="33.2" y="33.2" width="9.6" height="9.6" fill="#FFFFFF" transform="rotate(45 38 38)"/>'
    heads = "".join(place(mark(ARROW, edge=3), *point(42, 42, reach - 2.5, angle), turn=angle) for angle in directions)
    return _small(piece(colour_number), .86) + _small(cut(piece_shape(colour_number), bands), .86) + heads


def _small(content, scale):
    return place(content, 42, 42, scale, middle=(38, 38))


def rainbow_pearl():
    """The strongest blaster: a dark pearl with the six colours around a light, 84 by 84."""
    night = radial((0, "#6D5BD0"), (.5, "#33207A"), (1, "#170A3E"), centre=(.4, .3), radius=.8)
    core = radial((0, "#FFFFFF"), (.55, "#FFFFFF"), (.7, "#E8DCFF", .8), (1, "#B9A4FF", 0))
    drawn = dot(42, 42, 39, "#12072E") + fill(circle(42, 42, 36.5), night) + fill(circle(42, 42, 21), core)
    for number in range(1, 7):
        x, y = point(42, 42, 25.5, 60 * number - 150)
        drawn += dot(x, y, 10, colour(number).outline) + fill(circle(x, y, 8.2), body(number)) + dot(x - 2.6, y - 3, 2.2, "#FFFFFF", .85)
    return drawn + line("M12,30A33,33 0 0 1 30,11.5", "#FFFFFF", 4, .7)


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
    return place(drawn, 0, 3)


def sea_king():
    """The dark red ruler of the deep, more pompous than mean, 200 by 200."""
    red, gold = colour("red"), colour("gold")
    king = type(red)("#F08A7A", "#B5243A", "#6E0F2C", "#430818")
    drawn = branches(["M40,130C14,126 10,150 24,168", "M160,130C186,126 190,150 176,168", "M76,168Q70,182 62,190",
                      "M124,168Q130,182 138,190"],
                     king, 22)
    drawn += skin("M100,46C150,46 178,84 174,124C170,166 138,184 100,184C62,184 30,166 26,124C22,84 50,46 100,46Z", king,
                  belly(100, 176, 56, 26, "#F2B79A"), (66, 66, 24, 9, -18))
    jaw = "M44,122Q100,102 156,122Q152,162 100,164Q48,162 44,122Z"
    drawn += skin(jaw, king, fill("M54,128Q100,114 146,128Q138,148 100,150Q62,148 54,128Z", "#5A0A1E"), width=4)
    drawn += "".join(fill(f"M{x - 8},149Q{x},124 {x + 8},149Z", "#FFFFFF", king.outline, 3) for x in (68, 132))
    drawn += eye(74, 94, 17, (.15, .1), "grumpy", king) + place(eye(0, 0, 17, (.15, .1), "grumpy", king), 126, 94, (-1, 1))
    crown = "M70,44L62,14L82,28L98,6L114,28L134,12L130,44Q100,54 70,44Z"
    pearls = dot(98, 8, 5, "#FFFFFF") + dot(63, 16, 4, "#FFFFFF") + dot(133, 14, 4, "#FFFFFF")
    return drawn + place(skin(crown, gold, dot(100, 38, 5, colour("teal").middle)) + pearls, 104, 34, turn=7, middle=(100, 30))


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
