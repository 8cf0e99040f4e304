"""What makes the scene dirty and what cleans it: rubbish, slime, the landing net; and the tin of fish food."""
import random

from art.kit import *
from art.registry import picture, pictures

MOSS = Colour("#C9D98A", "#7F9A45", "#46632B", "#25381A")
RUST = Colour("#F0B98E", "#C0703C", "#7C3B1E", "#42200F")
MUD = Colour("#D9B5EE", "#8B5BB0", "#522E78", "#2E1649")
RUBBER = Colour("#9AA6B4", "#4A5868", "#2A3543", "#141B25")


def old_seaweed():
    blades = ("M30,112C10,90 34,70 16,44", "M50,114C40,84 62,66 44,26", "M72,114C70,88 92,70 78,18", "M94,114C100,86 114,74 104,36",
              "M114,112C130,94 118,80 136,58")
    clump = "M14,112C14,92 34,88 48,94C58,82 84,80 94,92C110,84 136,94 138,112C136,124 110,126 76,126C40,126 14,124 14,112Z"
    slime = (line("M30,104q12,-8 24,0M78,102q14,-8 28,2", MOSS.light, 3.5, .8) + dot(66, 112, 4, MOSS.light, .8)
             + dot(112, 113, 3, MOSS.light, .8))
    return branches(blades, MOSS, [14, 16, 17, 15, 13]) + skin(clump, MOSS, slime, (46, 96, 13, 4.5, -10))


def tin_can():
    body_shape = "M40,46L48,112Q78,126 112,108L108,40Z"
    ridges = line("M42,62Q76,76 109,56M45,84Q78,98 111,78", RUST.dark, 3.5, .7)
    label_piece = fill("M60,64L92,60L95,84L63,89Z", "#E9DCC4", opacity=.9) + place(fill(FISH_MARK, RUST.dark), 78, 75, .13, -6, (66, 66))
    lid = "M44,40C34,18 56,4 80,8C104,12 112,26 106,38Z"
    return (skin(lid, "stone", line("M54,34Q76,14 98,32", colour("stone").dark, 3, .7), (66, 18, 13, 4.5, -10))
            + skin(body_shape, RUST, ridges + label_piece, (56, 72, 4, 14, 6))
            + fill(ellipse(74, 43, 34.5, 11), RUST.outline, RUST.outline, 4) + fill(ellipse(74, 44, 31, 8), "#3A2318")
            + line("M44,42L46,36M70,52V57M100,46L104,50", "#E8EEF2", 3, .7))


def old_boot():
    boot = "M40,14H86Q90,14 90,20L92,66C104,70 132,72 136,94Q138,106 128,108H46Q36,108 36,98Z"
    sole = skin(box(32, 100, 108, 16, 7), RUBBER, width=5)
    laces = line("M66,30L88,34M66,44L89,48M68,58L91,62", "#F3E3C3", 4, .9)
    tear = fill("M108,80Q120,76 127,86Q122,96 110,94Z", colour("wood").outline, "#2A1608", 3) + dot(118, 87, 3, "#F3B7A0")
    return (skin(boot, "wood", line("M40,30H60", colour("wood").dark, 3, .7), (52, 42, 5, 18, 4))
            + fill(ellipse(64, 16, 26, 7), colour("wood").outline) + laces + tear + sole)


def plastic_bag():
    bag = "M60,40C34,48 16,74 20,98C24,120 50,124 76,122C104,124 128,118 130,96C132,72 112,46 88,40Z"
    creases = line("M62,48C50,64 44,82 46,104M84,48C94,62 104,78 102,106M74,50C72,70 76,92 72,112", colour("stone").dark, 3, .55)
    ears = skin("M66,34C50,30 40,14 48,6C60,8 70,18 74,32ZM80,34C84,16 98,6 108,12C110,24 96,34 84,38Z", "stone", width=5)
    return (ears + skin(bag, "stone", creases + fill("M24,100Q76,130 128,96V130H20Z", "#FFFFFF", opacity=.25), (48, 68, 7, 15, 24))
            + skin(box(57, 30, 34, 15, 7), "stone", width=5))


def fish_bone():
    white = colour("white")
    spine = "M38,68H112"
    ribs = "M54,50V86M70,44V92M86,48V88M100,54V82"
    tail = "M112,68L134,44Q140,52 134,68Q140,84 134,92Z"
    skull = "M50,66C50,42 38,32 24,36C8,42 4,60 8,76C12,94 30,100 42,92C48,86 50,78 50,66Z"
    bones = (line(spine + ribs, white.outline, 14) + skin(tail, "white", width=5) + line(spine + ribs, white.middle, 8)
             + line("M54,48V60M70,42V58M86,46V58", "#FFFFFF", 3))
    face = dot(27, 58, 9, INK) + dot(24, 55, 2.8, "#FFFFFF") + fill(ellipse(20, 82, 5, 6), INK)
    return bones + skin(skull, "white", gloss=(24, 42, 10, 3.6, -16)) + face


def cracked_bottle():
    glass = Colour("#F0C98A", "#B9773A", "#6E3D16", "#3C1F08")
    shape = "M66,8H88V38C88,48 106,54 106,72V114Q106,124 96,124H58Q48,124 48,114V72C48,54 66,48 66,38Z"
    cracks = line("M100,78L84,86L92,96L74,104M84,86L72,80", "#FFF0D0", 3, .9)
    weed = branches(["M60,44C76,54 88,50 98,40C106,32 118,38 114,50", "M70,46C60,60 46,54 40,66"], MOSS, [9, 8])
    return place(skin(shape, glass, cracks, (60, 82, 4.5, 20, 0)) + skin(box(62, 5, 30, 12, 5), glass, width=4.5) + weed, 76, 66, .97, 14,
                 (76, 66))


def bicycle_tyre():
    rubber = RUBBER
    rings = (line(ellipse(75, 66, 55, 46), rubber.outline, 25) + line(ellipse(75, 66, 55, 46), rubber.middle, 19)
             + line(ellipse(75, 65, 48, 39.5), rubber.dark, 5))
    treads = "".join("M%.1f,%.1fL%.1f,%.1f" % (75 + 1.06 * x, 66 + .9 * y, 75 + 1.2 * x, 66 + 1.03 * y)
                     for x, y in (point(0, 0, 51, 15 * i) for i in range(24)))
    stains = "".join(fill(circle(x, y, r), colour("wood").middle, colour("wood").outline, 2.5)
                     for x, y, r in ((30, 92, 8), (42, 103, 5), (118, 40, 7), (106, 29, 4)))
    return rings + line(treads, rubber.outline, 4, .8) + line("M24,52A55,46 0 0 1 58,23", rubber.light, 5, .8) + stains


def puddle():
    blot = ("M20,84C6,66 26,48 44,52C48,28 82,22 92,40C112,30 138,44 132,64C148,78 132,98 114,94C112,112 106,122 102,122C97,122 96,108"
            " 92,100C78,108 64,104 58,98C57,110 52,116 48,116C43,116 43,104 40,96C32,96 24,92 20,84Z")
    spots = "".join(dot(x, y, r, MUD.light, .7) for x, y, r in ((64, 76, 4), (98, 66, 3), (84, 88, 3)))
    bubbles_on = "".join(skin(circle(x, y, r), MUD, width=4, gloss=(x - r * .3, y - r * .35, r * .34, r * .2, -30))
                         for x, y, r in ((58, 58, 13), (106, 74, 9)))
    return skin(blot, MUD, spots, (66, 38, 14, 5, -10)) + bubbles_on


def torn_net():
    tones = colour("orange")
    cords = ("M14,40Q70,22 134,44M22,64Q74,48 132,68M30,88Q78,76 124,92M40,108Q76,100 110,110M28,36Q40,76 62,116M54,30Q60,70"
             " 84,118M82,28Q84,68 104,112M108,34Q106,70 122,94M130,44Q112,80 70,112M104,32Q84,74 40,108M76,28Q56,64 30,88")
    cork = skin("M96,14H128Q136,14 136,24V38L124,44L118,36L108,46L96,42Q90,28 96,14Z", "wood", dot(108, 24, 2.5, colour("wood").dark)
                + dot(122, 28, 2.5, colour("wood").dark), (106, 20, 8, 3, 0))
    return line(cords, tones.outline, 8.5) + line(cords, tones.middle, 4) + cork


DIRT = (old_seaweed, tin_can, old_boot, plastic_bag, fish_bone, cracked_bottle, bicycle_tyre, puddle, torn_net)


@pictures("dirt{}", range(len(DIRT)))
def rubbish(number):
    return DIRT[number]()


@picture("goo")
def slime():
    """Murky water over the whole screen with slimy edges."""
    width, height = 384, 288
    film = f"M0,0H{width}V{height}H0Z"
    inner = ("M30,40C60,20 80,44 110,30C150,14 170,40 210,28C250,16 280,38 320,26C350,24 362,60 352,90C342,130 366,150 354,190"
             "C350,230 356,250 330,262C290,272 270,250 230,262C190,276 170,250 130,260C90,270 60,268 36,252C16,230 40,190 26,160"
             "C14,120 40,90 26,66Z")
    chance = random.Random(4)
    pearls = ""
    for _ in range(14):
        x, y, r = chance.choice((chance.uniform(8, 40), chance.uniform(344, 376))), chance.uniform(10, 278), chance.uniform(3, 8)
        slim = r * .75  # round on the screen, which is wider
        glint = ellipse(x - slim * .3, y - r * .3, slim * .3, r * .3)
        pearls += fill(ellipse(x, y, slim, r), "#C9DE7A", opacity=.5) + fill(glint, "#FFFFFF", opacity=.6)
    edge = f'<path d="{film}{inner}" fill="#4C6B22" fill-rule="evenodd" opacity=".5"/>'
    return (fill(film, radial((0, "#7E9A3C", .32), (.7, "#5C7A2A", .45), (1, "#3C5A1E", .62))) + edge + line(inner, "#A9C25A", 4, .5)
            + pearls)


# ---- the landing net ---------------------------------------------------------------------------------------------

CATCH = ((old_boot, 44, 58, .24, 20), (tin_can, 66, 52, .25, -25), (fish_bone, 52, 38, .24, 50), (old_seaweed, 74, 36, .22, 10),
         (cracked_bottle, 38, 36, .24, -35))


@picture("olvara/garbageNet")
def landing_net(frame):
    """Empty at first, then with one more piece of rubbish in each picture; the bag sags more and more."""
    wood, sag = colour("wood"), 62 + frame * 5
    bag = f"M14,32C16,{sag} 34,{sag + 3} 56,{sag + 3}C80,{sag + 3} 96,{sag - 4} 100,32Z"
    mesh = "".join(f"M{x},24L{x + 40},{sag + 8}M{x + 40},24L{x},{sag + 8}" for x in range(-20, 110, 15))
    handle = line("M98,50L158,92", wood.outline, 14) + line("M98,50L158,92", wood.middle, 8) + line("M100,49L156,88", wood.light, 2.6, .9)
    caught = "".join(place(thing(), x, y + frame, scale, turn, (75, 65)) for thing, x, y, scale, turn in CATCH[:frame - 1])
    hoop = ellipse(57, 28, 45, 20)
    return (handle + fill(hoop, INK, opacity=.3) + fill(bag, "#DDF3FA", opacity=.3) + caught + cut(bag, line(mesh, "#FFFFFF", 2.2, .85))
            + line(bag[:-1], "#FFFFFF", 3, .9)
            + line(hoop, wood.outline, 10) + line(hoop, wood.middle, 5.5) + line("M16,20A45,20 0 0 1 50,9", wood.light, 2.5, .9))


@picture("olvara/foodCan")
def fish_food():
    """An upright open tin; the game tips it over."""
    label_paper = (fill("M0,40H90V92H0Z", "#FFF6DC") + line("M0,40H90M0,92H90", colour("orange").middle, 4)
                   + place(fish(), 45, 66, .34, middle=(85, 68)))
    flakes = "".join(place(fill(polygon([(-6, -4), (6, -5), (6, 5), (-5, 5)], 2), colour(tone).middle, colour(tone).outline, 2.4), x, y, 1,
                           turn)
                     for x, y, tone, turn in ((28, 13, "red", 12), (43, 9, "yellow", 50), (58, 13, "green", 20), (36, 19, "orange", 70),
                                              (52, 20, "red", 35)))
    rim = fill(ellipse(45, 18, 39, 12), colour("stone").light, colour("stone").outline, 4) + fill(ellipse(45, 18.5, 32.5, 8), "#5A3A20")
    return (skin("M6,18V104Q6,117 45,117Q84,117 84,104V18Z", "teal", label_paper, (16, 60, 4, 26, 0)) + rim + flakes
            + line("M7,22Q14,31 45,31Q76,31 83,22", colour("stone").outline, 3))
