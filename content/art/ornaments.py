"""Ornaments around the panels: plants, shells and things. Creatures are in ornament_friends.py."""
from art.kit import *
from art.kit.shape import heart as heart_shape
from art.registry import picture


def ornament(number):
    return picture(f"panels/decorations/decoration{number}")


def fan_shell(x, y, radius, tones="coral", turn=0):
    """A closed scallop around (x, y)."""
    shape, joints = fan(0, 0, radius)
    ribs = "".join(line(f"M0,{radius * .42:.1f}L{a:.1f},{b:.1f}", colour(tones).dark, max(radius * .09, 1.8), .65) for a, b in joints[1:-1])
    return place(skin(shape, tones, ribs, (-radius * .3, -radius * .55, radius * .32, radius * .15, -22), min(5, 2 + radius * .08)), x, y,
                 turn=turn)


def pearl(x, y, r):
    return skin(circle(x, y, r), "white", f'<circle cx="{x + r * .35}" cy="{y + r * .3}" r="{r * .6}" fill="{glow("#FF9CCB", .6)}"/>',
                (x - r * .3, y - r * .45, r * .4, r * .24, -28), 4)


def corner_plants(tones):
    """A coral before two leaves, rooted at the bottom, leaning right."""
    leaves = sea_leaf(46, 176, 168, 34, 34, phase=.4) + sea_leaf(84, 176, 122, 28, 40, 2, .9)
    return leaves + place(coral(tones), 66, 174, .86, 7, (70, 134)) + ground_foot(72, 170, 56)


def ground_foot(x, y, half):
    """A few pebbles that hide where plants are rooted."""
    stones = ((-.62, 0, .2, "stone"), (.6, 1, .17, "stone"), (-.2, 2, .16, "sand"), (.25, 1, .2, "sand"))
    return "".join(skin(ellipse(x + half * at, y + lower, half * size, half * size * .68), tones, width=4,
                        gloss=(x + half * (at - size * .3), y + lower - half * size * .28, half * size * .35, 2, -15))
                   for at, lower, size, tones in stones)


@ornament(0)
def pink_corner():
    return corner_plants("coral")


@ornament(1)
def orange_corner():
    return place(corner_plants("orange"), 150, 0, (-1, 1))


@ornament(2)
def tall_kelp():
    return sea_leaf(34, 226, 158, 27, -16, 2, 2.4) + sea_leaf(76, 226, 180, 28, 14, 2.4, .2) + sea_leaf(55, 226, 218, 33, 4, 3, 1.2) \
        + skin("M24,227Q28,208 55,208Q82,208 86,227Z", "kelp", width=4)


@ornament(3)
def grass_with_shells():
    blades = ((14, 52, -8), (28, 74, -6), (42, 58, 2), (56, 84, 4), (72, 66, -4), (86, 82, 8), (102, 60, 8), (116, 70, 16), (130, 44, 12))
    grass = "".join(skin(blade(x - 5, 95, 10, height, lean), "kelp", width=4) for x, height, lean in blades)
    return (grass + skin("M4,97Q10,82 40,84Q76,78 110,84Q142,82 146,97Z", "sand", width=4) + fan_shell(40, 82, 13, turn=-14)
            + fan_shell(108, 84, 10.5, turn=18))


@ornament(5)
def shell_with_pearl():
    """The upper half stands open behind the pearl, the lower one holds it."""
    upper, joints = fan(60, 53, 42)
    ribs = "".join(line(f"M60,72L{x:.1f},{y:.1f}", colour("coral").dark, 3.4, .5) for x, y in joints[1:-1])
    inside = fill(ellipse(60, 66, 34, 16), "#FFE3EA", colour("coral").outline, 3)
    bowl = "M13,64Q18,92 60,92Q102,92 107,64Q96,74 84,68Q72,78 60,70Q48,78 36,68Q24,74 13,64Z"
    lines = line("M36,70L48,90M60,72V92M84,70L72,90", colour("coral").dark, 3, .6)
    return skin(upper, "coral", ribs, (44, 23, 13, 5, -16)) + inside + pearl(60, 56, 15) + skin(bowl, "coral", lines, (34, 76, 9, 3, 24))


@ornament(6)
def rising_bubbles():
    spots = ((46, 142, 10), (30, 127, 15), (57, 113, 18), (33, 92, 23), (66, 80, 16), (52, 52, 32), (22, 34, 19), (67, 20, 25),
             (38, 10, 12))
    return "".join(place(bubble(size), x, y, middle=(size / 2, size / 2)) for x, y, size in spots)


@ornament(8)
def sea_bed():
    """A long strip that fills the bottom of a panel's field from corner to corner."""
    corners = "M0,0H600V44Q600,70 574,70H26Q0,70 0,44Z"
    ground_shape = "M-10,80V46Q40,30 90,40Q150,52 210,38Q280,26 340,42Q400,54 460,38Q530,24 610,46V80Z"
    ripples = line("M30,60q28,-10 56,0M130,64q30,-9 60,1M236,56q26,-9 52,0M330,64q28,-9 56,0M430,56q26,-8 52,1M530,62q22,-8 44,0",
                   colour("sand").dark, 4, .9) \
        + line("M30,56q28,-10 56,0M236,52q26,-9 52,0M430,52q26,-8 52,1", "#FFFFFF", 2.5, .8)
    stones = "".join(skin(ellipse(x, y, r, r * .7), tones, width=4, gloss=(x - r * .25, y - r * .3, r * .35, r * .16, -12))
                     for x, y, r, tones in ((112, 40, 13, "stone"), (134, 45, 9, "coral"), (308, 37, 10, "stone"), (470, 38, 14, "stone"),
                                            (492, 42, 8, "teal")))
    return (cut(corners, skin(ground_shape, "sand", ripples, width=4)) + stones + fan_shell(52, 38, 15, "coral", -12)
            + fan_shell(392, 46, 13, "yellow", 10) + fan_shell(548, 36, 12, "coral", 16))


@ornament(10)
def stacked_presents():
    tall = place(present("coral", "kelp"), 46, 92, .86, middle=(50, 50))
    wide = place(present("teal", "kelp"), 108, 96, .78, 3, (50, 50))
    return shadow(76, 134, 70, 6) + tall + wide + place(present("blue", "kelp"), 76, 40, .68, -5, (50, 50))


@ornament(13)
def streamers():
    """Paper ribbons that curl in from the left."""
    ribbons = (("M-8,30C24,6 42,56 72,32C98,12 116,48 146,28", "coral"),
               ("M-8,74C30,52 46,104 84,78C112,60 132,100 168,78C180,70 190,78 192,88", "yellow"),
               ("M-8,122C22,96 44,150 76,124C100,106 118,140 140,122", "teal"))
    drawn = "".join(line(path, colour(tones).outline, 17) + line(path, colour(tones).middle, 11.5)
                    + place(line(path, colour(tones).light, 3.4, .9), 0, -2.6)
                    for path, tones in ribbons)
    spots = ((160, 40, 20), (178, 56, 11), (116, 104, 14), (160, 118, 24), (98, 52, 11), (44, 96, 12))
    return drawn + "".join(place(bubble(size), x, y, middle=(size / 2, size / 2)) for x, y, size in spots)


@ornament(16)
def half_open_chest():
    """Warm light shines out between the lid and the coins."""
    glow_oval = f'<ellipse cx="85" cy="60" rx="82" ry="44" fill="{radial((0, "#FFFFFF", .95), (.4, "#FFE27A", .8), (1, "#FFE27A", 0))}"/>'
    gap = fill("M18,44H148V84H18Z", colour("wood").outline, colour("wood").outline, 5) + cut("M18,44H148V84H18Z", glow_oval)
    coins = heap(coin(), ((42, 72, -12), (72, 66, 10), (102, 67, -8), (128, 73, 14), (58, 78, 0), (90, 78, 6), (116, 80, 0)), .3)
    lid = place(chest_lid(1), 83, 46, (1, .84), -5, (80, 76))
    edge = skin(box(8, 68, 144, 13, 5), "gold", width=5, rim=False) + line("M15,72.5H145", "#FFFFFF", 2.6, .55)
    return place(gap + coins + place(chest_trunk(1) + edge + chest_lock(1, 3), 5, 0) + lid, 85, 137, .89, 0, (83, 139))


@ornament(17)
def anchor():
    iron = Colour("#C3D2DE", "#71879A", "#42566A", "#22313F")
    ring = line(circle(55, 18, 10), iron.outline, 12) + line(circle(55, 18, 10), iron.middle, 6.5)
    rope = "M60,26C92,30 100,54 78,64C52,74 22,70 20,92C20,106 30,110 34,120"
    shank = branches(["M55,32V138"], iron, 13) + branches(["M34,46H76"], iron, 11)
    arms = ("M12,96L30,100L25,106C30,124 42,132 55,132C68,132 80,124 85,106L80,100L98,96L100,116L95,113C88,136 74,150 55,152C36,150"
            " 22,136 15,113L10,116Z")
    moss = (fill("M30,118Q36,112 42,120Q48,116 50,126Q40,132 32,126Z", colour("kelp").middle, colour("kelp").outline, 2.5)
            + dot(80, 126, 4, colour("kelp").middle))
    cord = line(rope, colour("wood").outline, 11.5) + line(rope, "#F0D6A2", 6.5) \
        + f'<path d="{rope}" fill="none" stroke="#B98F54" stroke-width="6.5" stroke-dasharray="2.4 6"/>'
    return ring + skin(arms, iron, gloss=(26, 118, 3.4, 10, -28)) + shank + moss + cord


@ornament(21)
def pebbles():
    stones = ((24, 49, 21, "stone"), (124, 50, 22, "stone"), (54, 44, 24, "sand"), (96, 45, 23, "teal"), (74, 52, 19, "stone"),
              (38, 55, 14, "coral"), (108, 56, 13, "sand"))
    return "".join(skin(ellipse(x, y - 4, r, r * .62), tones, width=4.5, gloss=(x - r * .3, y - 4 - r * .3, r * .36, r * .15, -12))
                   for x, y, r, tones in stones) \
        + fan_shell(76, 19, 14, "coral", 8)


@ornament(22)
def tube_sponges():
    drawn = ""
    for x, top, width, lean in ((24, 58, 27, -5), (84, 40, 29, 6), (54, 12, 33, 0)):
        left, right = x - width / 2, x + width / 2
        tube_shape = (f"M{left + lean},{top + 8}Q{left - 3},{top + 60} {left + 4},147H{right - 4}"
                      f"Q{right + 3},{top + 60} {right + lean},{top + 8}Z")
        pores = "".join(dot(x + lean * .5 + a, top + 30 + b, 2.4, colour("yellow").dark, .7)
                        for a, b in ((-5, 0), (6, 12), (-3, 28), (5, 44), (-5, 58)))
        drawn += (skin(tube_shape, "yellow", pores, (left + 6 + lean, top + 38, 3.2, 15, 3))
                  + fill(ellipse(x + lean, top + 8, width / 2 + 2, 7.5), colour("yellow").light, colour("yellow").outline, 4)
                  + fill(ellipse(x + lean, top + 8.5, width / 2 - 5, 3.8), "#A85B08"))
    return drawn + ground_foot(55, 141, 46)


@ornament(23)
def heap_of_coins():
    rows = ((84, (20, 44, 68, 92, 116, 140)), (67, (32, 56, 80, 104, 128)), (51, (46, 69, 92, 115)), (36, (60, 84, 104)))
    lying = "".join(place(lying_coin(), x, y - 9, 1, (-1) ** i * 5) for y, row in rows for i, x in enumerate(row))
    return lying + place(coin(), 36, 42, .36, -14, (50, 50)) + place(diamond(), 84, 21, .42, 4, (50, 50))


def lying_coin():
    """A coin seen from the side, 32 wide."""
    gold = colour("gold")
    return (fill(box(-16, -6, 32, 17, 8), gold.dark, gold.outline, 3)
            + fill(ellipse(0, 0, 16, 7), linear(gold.light, gold.middle), gold.outline, 2.6) + fill(ellipse(0, 0, 9.5, 3.4), "#E79A12"))


@ornament(24)
def light_fan():
    return sunburst(320, "#FFF3A6", 12, .8)


@picture("panels/rays")
def light_burst():
    return sunburst(320, "#FFF6B8", 16, .9)


@picture("panels/header")
def crest():
    """A golden shell between two sprigs of seaweed."""
    def sprig(side):
        stem = "M0,0C26,8 52,2 84,-16"
        leaves = "".join(place(skin("M0,0C8,-12 24,-14 36,-6C30,8 12,12 0,0Z", "kelp",
                                    line("M6,-1Q18,-6 28,-5", colour("kelp").dark, 2.2, .7), width=4), x, y, .84, turn)
                         for x, y, turn in ((78, -13, -28), (56, -4, 34), (58, -6, -62), (34, 3, 40), (36, 0, -66), (14, 2, 46),
                                            (16, 0, -60)))
        return place(line(stem, colour("kelp").outline, 8) + line(stem, colour("kelp").middle, 4) + leaves, 130 + side * 18, 62, (side, 1))
    shape, joints = fan(130, 52, 39)
    ribs = "".join(line(f"M130,69L{x:.1f},{y:.1f}", colour("gold").dark, 3.4, .75) for x, y in joints[1:-1])
    return sprig(-1) + sprig(1) + skin(shape, "gold", ribs, (116, 25, 13, 5, -18)) + pearl(130, 73, 8.5)


@picture("panels/grayHeart")
def quiet_heart():
    shape = heart_shape(17, 14.5, 14)
    return fill(shape, "#DDBB7F") + place(fill(shape, "#F0D5A2"), 17, 16, .93, middle=(17, 14.5))


@picture("panels/maxLivesButton")
def full_lives():
    green, path = colour("green"), "M30,36L36,42L47,29"
    return (place(heart(), 25, 24, .5, middle=(50, 50)) + line(path, green.outline, 12) + line(path, "#FFFFFF", 9)
            + line(path, green.middle, 5.5))


@picture("panels/plus")
def golden_plus():
    return plus_sign()
