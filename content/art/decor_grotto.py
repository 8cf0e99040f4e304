"""Decorations of the Crystal Grotto and Iceberg Bay."""
import math

from art.decorations import decoration, mound
from art.kit import *

DARK_ROCK = Colour("#A79AD0", "#5D4E92", "#332860", "#1A1240")
PINK_GEM, SKY_GEM = Colour("#FFE9FB", "#FF9BE8", "#C04FB8", "#5E1C66"), Colour("#E6FAFF", "#74D8FF", "#2A8FD0", "#0E3F78")
VIOLET_GEM = Colour("#F1DCFF", "#B06CF0", "#6A2CB4", "#34105E")
ICE = Colour("#FFFFFF", "#BFE9FF", "#6DBBEA", "#2C6FA8")


def shining(x, y, r, tone, strength=.8):
    return f'<circle cx="{x}" cy="{y}" r="{r}" fill="{glow(tone, strength)}"/>'


def dark_foot(width, height=34):
    """A lump of dark rock; its foot is (0, 0)."""
    half = width / 2
    return skin(polygon([(-half, 0), (-half * .86, -height * .6), (-half * .4, -height), (half * .1, -height * .8), (half * .62, -height),
                         (half, -height * .4), (half * .96, 0)],
                        9), DARK_ROCK, line(f"M{-half * .4:.0f},{-height * .5:.0f}l{half * .2:.0f},{height * .2:.0f}", DARK_ROCK.outline,
                                            4, .5), width=6.5)


def crystal(height, width, tones, lean=0):
    """A tall crystal of three faces."""
    tip, half = (lean, -height), width / 2
    shoulder = -height + width * 0.8
    outer = polygon([(-half, 0), (-half + lean * 0.7, shoulder), tip, (half + lean * 0.7, shoulder + 10), (half, 0)], 4)
    bright = f"M{-half * .2:.0f},0L{-half * .2 + lean * .7:.0f},{shoulder + 16:.0f}L{tip[0]},{tip[1]}L{-half + lean * .7:.0f},{shoulder:.0f}L{-half},0Z"
    return skin(outer, tones, fill(bright, "#FFFFFF", opacity=0.4), width=6)


def mushroom(x, y, size, tones=SKY_GEM):
    cap = skin("M-22,-22C-22,-46 22,-46 22,-22Q0,-12 -22,-22Z", tones, dot(-7, -31, 3.6, "#FFFFFF", .8) + dot(8, -28, 2.8, "#FFFFFF", .8),
               width=5)
    return place(shining(0, -28, 34, tones.middle, .6) + branches(["M0,0Q3,-10 0,-20"], "white", 9) + cap, x, y, size)


# ---- Crystal Grotto ----------------------------------------------------------------------------------------------

@decoration(41)
def violet_crystals():
    points = ((-58, 120, 44, VIOLET_GEM, -34), (54, 134, 46, VIOLET_GEM, 32), (-24, 176, 52, VIOLET_GEM, -12),
              (24, 212, 58, VIOLET_GEM, 8), (78, 76, 34, PINK_GEM, 34), (-86, 70, 34, PINK_GEM, -34), (0, 96, 40, PINK_GEM, 0))
    gems = "".join(place(crystal(high, wide, tones, lean), x, -8) for x, high, wide, tones, lean in points)
    return place(shining(0, -110, 112, "#C58CFF", .6) + gems + dark_foot(226, 32), scale=.94)


@decoration(42)
def crystal_throne():
    """512 wide: cut from one blue crystal, with a seat of velvet."""
    back = "".join(place(crystal(high, wide, SKY_GEM, lean), x, -100) for x, high, wide, lean in
                   ((-122, 240, 84, -36), (122, 240, 84, 36), (-66, 310, 96, -14), (66, 310, 96, 14), (0, 374, 112, 0)))
    rest = skin("M-84,-110V-262Q0,-330 84,-262V-110Z", VIOLET_GEM,
                "".join(dot(x, y, 8, VIOLET_GEM.light, .8) for x, y in ((-38, -232), (38, -232), (0, -196), (-38, -160), (38, -160))),
                (-44, -262, 22, 8, -20), 8)
    seat = skin("M-120,-140Q0,-164 120,-140V-96Q0,-76 -120,-96Z", VIOLET_GEM, gloss=(-60, -138, 34, 7, -4), width=8)
    block = skin(polygon([(-140, 0), (-126, -104), (126, -104), (140, 0)], 8), SKY_GEM,
                 fill("M-126,-104L-60,0H-140ZM30,-104L90,0H20Z", "#FFFFFF", opacity=.35), width=8)
    arms = "".join(place(skin(polygon([(112, -10), (104, -196), (134, -222), (166, -196), (170, -10)], 8), SKY_GEM,
                              fill("M104,-196L134,-222L130,-10H112Z", "#FFFFFF", opacity=.4),
                              width=8) + skin(circle(136, -214, 21), "gold", gloss=(129, -221, 7, 4, -30), width=6), 0, 0, (way, 1))
                              for way in (1, -1))
    return shining(0, -250, 230, "#9BE4FF", .5) + back + block + rest + seat + arms


@decoration(43)
def mushroom_ring():
    back = "".join(mushroom(x, y, size) for x, y, size in ((-44, -60, .8), (0, -66, .78), (44, -60, .8), (-84, -46, .95), (84, -46, .95)))
    front = "".join(mushroom(x, y, size) for x, y, size in ((-62, -18, 1.15), (62, -18, 1.15), (0, -8, 1.25)))
    slab = skin("M-116,-20C-112,-62 -60,-74 0,-74C60,-74 112,-62 116,-20C110,-2 60,0 0,0C-60,0 -110,-2 -116,-20Z", DARK_ROCK,
                line("M-60,-40q20,8 40,0M30,-34q20,8 36,-2", DARK_ROCK.outline, 4, .4), width=7)
    return slab + back + front


@decoration(44)
def geode():
    """Split open: it sparkles inside."""
    stone = colour("stone")
    outer = around(0, -98, lambda t: 98 + 5 * math.cos(5 * t) + 3 * math.sin(3 * t))
    rim = fill(around(6, -96, lambda t: 78 + 4 * math.cos(5 * t)), "#FFFFFF", stone.outline, 5)
    inside = around(8, -95, lambda t: 66 + 4 * math.cos(5 * t))
    facets = ""
    for ring, (radius, count, tone) in enumerate(((52, 12, PINK_GEM.dark), (36, 9, PINK_GEM.middle), (19, 6, PINK_GEM.light))):
        for i in range(count):
            x, y = point(8, -95, radius, 360 * i / count + 14 * ring)
            facets += place(fill(polygon([(0, -17), (11, -2), (6, 14), (-7, 13), (-11, -3)], 2), tone, PINK_GEM.outline, 2.4)
                            + fill("M0,-17L-11,-3L-2,2Z", "#FFFFFF", opacity=.6), x, y, 1, 40 * i)
    gleams = sparkle(-18, -126, 15) + sparkle(38, -82, 11) + sparkle(6, -60, 8)
    return (shining(8, -96, 110, "#FF9BE8", .35) + skin(outer, stone, gloss=(-58, -158, 22, 8, -42), width=7) + rim
            + cut(inside, fill(inside, PINK_GEM.dark) + facets) + gleams + mound(150, 20))


@decoration(45)
def mine_cart():
    """Filled with gems of all colours."""
    gems = "".join(place(skin(polygon([(-20, -6), (-11, -19), (11, -19), (20, -6), (0, 18)], 3), tones,
                              fill("M-20,-6L-11,-19H0L-6,-6Z", "#FFFFFF", opacity=.6), width=5), x, y, size, turn)
                   for x, y, size, turn, tones in ((-54, -132, 1.2, -20, "red"), (50, -134, 1.2, 16, "green"),
                                                   (-20, -148, 1.3, 8, SKY_GEM), (20, -152, 1.2, -12, "yellow"),
                                                   (0, -128, 1.2, 30, VIOLET_GEM), (-74, -118, 1, 20, "yellow"),
                                                   (76, -118, 1, -30, PINK_GEM), (-2, -172, 1.1, 0, PINK_GEM)))
    planks = line("M-96,-92H96M-92,-66H92M-34,-118V-40M34,-118V-40", colour("wood").dark, 5, .6)
    tub = skin("M-104,-120H104L86,-40H-86Z", "wood", planks, (-60, -108, 20, 5, 0), 7) + skin(box(-112, -130, 224, 17, 7), "stone", width=6)
    wheels = "".join(skin(circle(x, -24, 24), "stone", width=6) + skin(circle(x, -24, 8), "gold", width=4.5) for x in (-50, 50))
    return gems + tub + wheels


@decoration(46)
def stalagmite():
    """Three rings of light around it."""
    pale = Colour("#FBF3FF", "#D9C8EE", "#9C82C4", "#4C3878")
    shape = "M-70,0C-50,-50 -40,-110 -24,-166C-18,-200 -8,-226 0,-234C8,-226 16,-204 22,-170C38,-110 50,-50 70,0Z"
    drips = line("M-30,-130Q-22,-118 -24,-96M14,-190Q20,-176 16,-160M26,-110Q34,-94 30,-72", pale.dark, 6, .55)

    def half_ring(y, width, front):
        arc = f"M{-width},{y}A{width},{width * .26:.0f} 0 0 {0 if front else 1} {width},{y}"
        return line(arc, "#FFE27A", 17, .35) + line(arc, "#FFD85A", 8) + line(arc, "#FFFFFF", 3)

    rings = ((-46, 92), (-104, 70), (-160, 48))
    return (shining(0, -110, 110, "#FFE27A", .4) + "".join(half_ring(*ring, False) for ring in rings)
            + skin(shape, pale, drips, (-14, -150, 6, 30, 12), 7) + "".join(half_ring(*ring, True) for ring in rings) + dark_foot(150, 18))


@decoration(47, hanging=True)
def crystal_chimes():
    """Hangs from a branch; the current makes it sound."""
    branch_drawn = branches(["M-112,-206Q-40,-226 10,-212T112,-214", "M54,-214Q70,-232 88,-232"], "wood", [17, 9])
    rods = ""
    for i, (tones, high) in enumerate(((PINK_GEM, 92), (SKY_GEM, 124), (VIOLET_GEM, 150), ("green", 118), ("yellow", 136), (PINK_GEM, 84))):
        x = -84 + 33 * i
        rods += line(f"M{x},-208V-176", "#FFF0C8", 4) + skin(polygon([(x, -182), (x + 12, -168), (x + 9, -178 + high), (x, -168 + high),
                                                                      (x - 9, -178 + high), (x - 12, -168)], 3), tones,
                                                          fill(f"M{x},-182L{x - 12},-168L{x - 9},{-178 + high}L{x - 2},{-172 + high}Z",
                                                               "#FFFFFF", opacity=.5), width=5.5)
    return rods + branch_drawn


@decoration(48)
def miners_helmet():
    """A small crab lives in it."""
    shape = "M-92,-44C-92,-130 -50,-172 4,-172C62,-172 96,-126 96,-44Z"
    ridge = line("M4,-172C-16,-140 -22,-90 -20,-46M4,-172C26,-140 34,-90 32,-46", colour("yellow").dark, 6, .6)
    brim = skin("M-112,-52Q0,-78 114,-52C122,-36 112,-26 100,-28Q0,-50 -100,-28C-114,-26 -120,-38 -112,-52Z", "yellow", width=7)
    lamp = (shining(6, -138, 70, "#FFF3A6", 1) + skin(circle(6, -138, 27), "stone", width=6)
            + fill(circle(6, -138, 17), radial((0, "#FFFFFF"), (1, "#FFE45A")), colour("stone").outline, 4))
    hole = fill("M-44,-30C-44,-66 44,-66 44,-30Z", colour("yellow").outline)
    guest = cut("M-60,-90H60V-26H-60Z", place(dotted_crab(), 0, -36, 1.15, 0, (30, 27)))
    return skin(shape, "yellow", ridge, (-44, -132, 18, 8, -44), 7) + lamp + brim + hole + guest + place(mound(210, 26), 0)


# ---- Iceberg Bay -------------------------------------------------------------------------------------------------

def ice_shape(path, pattern="", gloss=None, width=6.5):
    return skin(path, ICE, pattern, gloss, width)


def icicles(x, y, width, lengths):
    """A row of icicles that hang from (x, y) to the right."""
    step, path = width / len(lengths), f"M{x},{y}"
    for i, length in enumerate(lengths):
        path += f"L{x + step * (i + .5):.0f},{y + length}L{x + step * (i + 1):.0f},{y}"
    return skin(path + f"V{y - 8}H{x}Z", ICE, width=4.5, rim=False)


@decoration(49)
def igloo():
    """512 wide: warm light shines from inside."""
    dome = "M-216,0C-216,-170 -130,-300 -10,-300C110,-300 200,-170 200,0Z"
    rows = "".join(line(f"M-230,{y}Q-10,{y - 26} 220,{y}", ICE.dark, 7, .55) for y in (-60, -122, -184, -240))
    joints = "".join(line(f"M{x},{y}l{lean},-56", ICE.dark, 7, .5) for x, y, lean in
                     ((-150, -8, 6), (-70, -14, 4), (120, -10, -8), (-190, -70, 16), (-110, -76, 10), (60, -78, -6), (150, -70, -14),
                      (-140, -134, 20), (-50, -142, 8), (50, -142, -8), (120, -132, -22), (-80, -200, 20), (0, -204, 0), (70, -198, -18)))
    tunnel = ice_shape("M-40,0V-92C-40,-150 10,-168 52,-168C100,-168 146,-146 146,-92V0Z",
                       line("M-36,-60H6M-30,-116L10,-100M52,-168V-136M136,-116L98,-100M146,-60H100", ICE.dark, 7, .5), width=9)
    door = fill("M-2,0V-84C-2,-120 24,-134 53,-134C82,-134 108,-120 108,-84V0Z",
                radial((0, "#FFFBD0"), (.5, "#FFD85A"), (1, "#E98A2B"), centre=(.5, .75), radius=.8), ICE.outline, 7)
    window = fill(circle(-110, -150, 27), "#FFD85A", ICE.outline, 8) + line("M-110,-176V-124M-136,-150H-84", ICE.outline, 6)
    snow = skin("M-136,-238C-110,-300 -50,-320 -6,-318C44,-318 96,-290 116,-244C100,-228 88,-246 74,-240C60,-222 44,-244 24,-238"
                "C6,-216 -14,-244 -34,-238C-56,-220 -66,-242 -86,-236"
                "C-100,-224 -124,-226 -136,-238Z", "white", width=7)
    return (skin(dome, ICE, rows + joints, (-120, -190, 30, 12, -54), 9) + window + snow + shining(53, -66, 84, "#FFD85A", .7) + tunnel
            + door
            + skin("M-246,0C-236,-26 -190,-30 -160,-16C-130,-30 -90,-26 -80,0Z", "white", width=7)
            + skin("M130,0C140,-26 180,-30 200,-16C220,-24 240,-18 244,0Z", "white", width=7))


@decoration(50)
def snow_globe():
    base = (skin("M-70,-44H70L88,-4Q0,10 -88,-4Z", "wood", line("M-78,-22Q0,-10 78,-22", colour("wood").dark, 5, .6), width=7)
            + skin(box(-76, -54, 152, 17, 7), "gold", width=6))
    ball = circle(0, -138, 92)
    house = (skin(box(-28, -104, 56, 40, 3), "coral", width=5) + fill(box(-9, -92, 18, 28, 8), "#FFD85A", colour("coral").outline, 4)
             + skin("M-40,-100L0,-140L40,-100Q0,-92 -40,-100Z", "white", width=5))
    tree = "".join(skin(f"M46,{y - 26}L{46 + half},{y}H{46 - half}Z", "kelp", width=4.5) for y, half in ((-72, 19), (-90, 15)))
    ground_drawn = fill("M-110,-72Q-40,-92 20,-74T110,-78V-20H-110Z", "#FFFFFF")
    flakes = "".join(dot(x, y, r, "#FFFFFF", .95) for x, y, r in ((-56, -160, 5), (-30, -194, 4), (4, -170, 5), (36, -196, 4),
                                                                  (60, -150, 5), (-70, -120, 4), (-14, -210, 4), (22, -146, 3.4),
                                                                  (-44, -136, 3.4), (66, -116, 4)))
    glass = fill(ball, linear((0, "#7FC4F0"), (1, "#CFF0FF")), ICE.outline, 7) + cut(ball, ground_drawn + tree + house + flakes)
    rim = (fill(ball, radial((0, "#FFFFFF", 0), (.8, "#FFFFFF", .05), (1, "#FFFFFF", .7)))
           + line("M-70,-154A74,74 0 0 1 -30,-206", "#FFFFFF", 11, .85) + dot(-76, -128, 6, "#FFFFFF", .85))
    return glass + rim + base


@decoration(51)
def ice_penguin():
    """A statue that waves."""
    wing = ice_shape("M48,-130C66,-150 88,-186 92,-200C106,-200 110,-184 104,-164C96,-136 74,-110 54,-100Z")
    other = ice_shape("M-54,-134C-78,-120 -88,-86 -84,-66C-70,-62 -58,-78 -50,-98Z")
    shape = ("M0,-222C36,-222 50,-198 50,-168C64,-132 68,-84 58,-52C48,-26 24,-20 0,-20C-24,-20 -48,-26 -58,-52C-68,-84 -64,-132 -50,-168"
             "C-50,-198 -36,-222 0,-222Z")
    front = fill("M0,-146C30,-146 42,-110 38,-74C34,-48 18,-40 0,-40C-18,-40 -34,-48 -38,-74C-42,-110 -30,-146 0,-146Z", "#FFFFFF",
                 opacity=.6)
    sheen = fill("M-70,-60L30,-230H60L-40,-30Z", "#FFFFFF", opacity=.3)
    face = eyes(0, -180, 9, 34, tones=ICE, look=(.1, 0)) + skin("M-13,-170Q0,-180 13,-170Q8,-154 0,-152Q-8,-154 -13,-170Z", ICE, width=5)
    foot_drawn = ice_shape(polygon([(-76, 0), (-70, -26), (70, -26), (76, 0)], 6))
    return wing + other + ice_shape(shape, front + sheen, (-26, -198, 11, 5, -30), 7) + face + foot_drawn


@decoration(52)
def frozen_flag():
    pole = skin(box(-66, -226, 15, 226, 6), "wood", width=6) + skin(circle(-58, -228, 10), "gold", width=5)
    cloth = skin("M-52,-212C-10,-226 30,-196 88,-212L92,-132C40,-116 0,-146 -52,-132Z", "red",
                 line("M-20,-212Q-12,-172 -20,-136M34,-206Q40,-166 34,-130", colour("red").dark, 6, .5), (-24, -200, 18, 5, -4), 7)
    frost = skin("M-52,-214C-10,-228 30,-198 88,-214L89,-194C76,-184 66,-200 54,-190C38,-178 24,-204 8,-194C-8,-184 -24,-206 -52,-194Z",
                 ICE, width=4.5)
    return (pole + cloth + frost + icicles(-44, -134, 128, (30, 46, 26, 50, 34))
            + place(skin("M-60,0C-54,-32 -20,-40 4,-30C30,-40 56,-26 62,0Z", "white", width=6), -50))


@decoration(53)
def ice_slide():
    steps = "".join(ice_shape(box(-112, -36 * i - 36, 66 - 4 * i, 36, 5)) for i in range(5))
    chute = "M-62,-188C-30,-182 -20,-120 20,-70C46,-40 80,-34 116,-34V0H40C-10,-8 -40,-60 -62,-130Z"
    run = line("M-50,-168C-20,-120 0,-40 110,-18", "#FFFFFF", 11, .7)
    rail = (line("M-62,-196C-26,-186 -14,-124 24,-80C50,-50 84,-44 116,-44", ICE.outline, 14)
            + line("M-62,-196C-26,-186 -14,-124 24,-80C50,-50 84,-44 116,-44", "#FFFFFF", 8))
    platform = ice_shape(box(-118, -198, 70, 18, 6)) + branches(["M-110,-196V-226", "M-110,-226H-66"], ICE, 7)
    return place(steps + platform + ice_shape(chute, run) + rail + skin("M70,0C76,-18 100,-22 122,0Z", "white", width=5.5), -2, 0, .96)


@decoration(54)
def scarf_post():
    """Somebody has knitted very long."""
    post = skin("M-26,0V-196C-26,-220 26,-220 26,-196V0Z", "wood", line("M-10,-190V-10M10,-190V-10", colour("wood").dark, 4, .5), width=7)
    tones, wraps = ("red", "white", "blue"), ""
    for i in range(6):
        y = -176 + 23 * i
        wraps += skin(f"M-38,{y}Q0,{y + 16} 38,{y - 8}V{y + 14}Q0,{y + 38} -38,{y + 22}Z", tones[i % 3], width=5.5)
    end = "".join(skin(f"M24,{y}L70,{y + 8}L{66},{y + 30}L20,{y + 22}Z", tones[i % 3], width=5.5)
                  for i, y in enumerate((-172, -150, -128, -106)))
    fringe = "".join(line(f"M{x},-78l-2,20", colour("red").outline, 8) + line(f"M{x},-78l-2,20", colour("red").middle, 4)
                     for x in (28, 40, 52, 62))
    cap_of_snow = skin("M-32,-196C-34,-226 -14,-236 0,-232C16,-238 36,-226 32,-196C22,-186 14,-198 4,-192C-8,-184 -18,-198 -32,-196Z",
                       "white", width=5.5)
    return post + fringe + end + wraps + cap_of_snow + skin("M-70,0C-62,-34 -24,-40 0,-28C28,-40 64,-30 72,0Z", "white", width=6)


@decoration(55)
def ice_lantern():
    """A flame in a block of ice."""
    block = polygon([(-82, 0), (-92, -150), (-60, -196), (62, -196), (92, -150), (82, 0)], 10)
    inner = shining(0, -84, 92, "#FFC23C", 1) + fill("M0,-150C30,-116 32,-84 26,-66C20,-48 -20,-48 -26,-66C-32,-84 -30,-116 0,-150Z",
                                                     "#FF8A2B") + fill(
        "M0,-122C16,-100 18,-82 14,-70C8,-58 -8,-58 -14,-70C-18,-82 -16,-100 0,-122Z", "#FFF3A6")
    wax = skin(box(-24, -60, 48, 38, 6), "white", width=5)
    facets = (fill("M-92,-150L-60,-196H-20L-50,-150L-44,0H-82Z", "#FFFFFF", opacity=.45)
              + line("M-92,-150H92M-50,-150L-44,0M50,-150L44,0", "#FFFFFF", 5, .6))
    return shining(0, -104, 108, "#FFC23C", .5) + ice_shape(block, inner + facets, (-46, -174, 20, 6, 0), 7) + wax + skin(
        "M-112,0C-104,-24 -74,-26 -60,-12C-46,-26 -24,-20 -20,0Z", "white", width=5.5)


@decoration(56)
def sledge():
    """With a rope and a folded blanket."""
    runners = branches(["M-104,-14H70C106,-14 112,-46 92,-62", "M-70,-20V-56", "M0,-20V-56", "M56,-20V-56"], "wood", [12, 10, 10, 10])
    deck = skin("M-108,-76H84L92,-56H-108Z", "red", line("M-104,-66H86", colour("red").dark, 4.5, .6), width=6.5)
    blanket = "".join(skin(f"M-66,{y}H34Q46,{y} 46,{y + 11}T34,{y + 23}H-66Q-76,{y + 11} -66,{y}Z", tones,
                           line(f"M-46,{y + 2}V{y + 22}M-10,{y + 2}V{y + 22}M22,{y + 2}V{y + 22}", "#FFFFFF", 5, .7),
                           width=5.5) for y, tones in ((-98, "blue"), (-120, "blue"), (-142, "blue")))
    return (runners + deck + blanket + rope("M90,-62Q116,-40 112,-6", 7)
            + place(skin("M-40,0C-34,-16 -6,-18 0,-10C10,-18 34,-16 40,0Z", "white", width=5.5), -64, 2))
