"""Decorations of the Mangrove Roots and the Lantern Deep."""
import math

from art.decor_grotto import shining
from art.decorations import decoration, mound
from art.kit import *

ROOT = Colour("#D9A873", "#94643A", "#5E3B20", "#301C0C")
LEAFY = Colour("#E4F59A", "#9CC84A", "#5A8A2E", "#2C4A16")
COPPER = Colour("#FFD2AE", "#D08048", "#8A4A22", "#46220C")
ABYSS = Colour("#8FA6DC", "#40569E", "#222F66", "#0E1638")


# ---- Mangrove Roots ----------------------------------------------------------------------------------------------

@decoration(73)
def stilt_house():
    """512 wide: on crooked stilts, under palm leaves."""
    stilts = branches(["M-150,0C-160,-60 -130,-110 -146,-190", "M-50,0C-36,-60 -62,-120 -46,-190", "M60,0C44,-70 70,-120 52,-190",
                       "M152,0C166,-60 136,-120 150,-190", "M-148,-70L-50,-130", "M150,-60L56,-126"], ROOT, [24, 22, 22, 24, 13, 13])
    deck = skin(box(-196, -214, 392, 30, 10), "wood", line("M-188,-199H188", colour("wood").dark, 5, .6), width=8)
    planks = "".join(line(f"M{x},-340V-210", colour("wood").dark, 6, .55) for x in (-106, -64, -22, 22, 64, 106))
    walls = skin(polygon([(-140, -212), (-128, -346), (132, -340), (144, -212)], 6), "wood", planks, width=8)
    door = skin("M-92,-212V-286Q-92,-314 -62,-314Q-32,-314 -32,-286V-212Z", "orange", line("M-62,-312V-214", colour("orange").dark, 5, .6)
                + dot(-44, -262, 5, "#FFF6A6"), width=7)
    window = (fill(box(16, -304, 86, 56, 8), radial((0, "#FFFBD0"), (1, "#FFC23C")), colour("wood").outline, 9)
              + line("M59,-304V-248M16,-276H102", colour("wood").outline, 6))
    flowers_box = (skin(box(8, -248, 102, 18, 6), "wood", width=6)
                   + "".join(skin(circle(x, -254, 9), tone, width=4.5)
                             for x, tone in ((24, "coral"), (46, "yellow"), (68, "coral"), (90, "white"))))
    palm = skin("M0,-8C-40,-14 -92,8 -126,58C-84,62 -24,50 0,8Z", LEAFY, line("M-12,4Q-58,16 -98,46", LEAFY.dark, 5, .6), width=7)
    roof = "".join(place(palm, x, y, (1.36 * way, 1.36), turn * way) for x, y, turn, way in
                   ((-50, -384, 12, 1), (50, -384, 12, -1), (-40, -410, -6, 1), (40, -410, -6, -1), (0, -432, 4, 1), (0, -432, 4, -1),
                    (0, -432, -26, 1), (0, -432, -26, -1)))
    ladder = "".join(line(f"M{x},-186L{x - 26},-6", colour("wood").outline, 13) + line(f"M{x},-186L{x - 26},-6", colour("wood").middle, 7)
                     for x in (-104, -70)) + "".join(
        line(f"M{-104 - 26 * share:.0f},{-186 + 180 * share:.0f}h34", colour("wood").outline, 11)
        + line(f"M{-104 - 26 * share:.0f},{-186 + 180 * share:.0f}h34", colour("wood").light, 5) for share in (.16, .34, .52, .7, .88))
    return stilts + ladder + walls + door + window + flowers_box + roof + deck


@decoration(74)
def root_bridge():
    """Woven by patient hands."""
    back = line("M-112,-70Q0,-158 112,-70", ROOT.outline, 13) + line("M-112,-70Q0,-158 112,-70", ROOT.dark, 7)
    steps = ""
    for i in range(11):
        x = -100 + 20 * i
        y = -30 - 62 * (1 - (x / 104) ** 2)
        steps += place(skin(box(-8, -24, 16, 40, 6), ROOT if i % 2 else "wood", width=5), x, y, 1, x * .3)
    near = "M-116,-14Q0,-112 116,-14"
    rail = "M-116,-60Q0,-152 116,-60"
    twists = "".join(line(f"M{x},{-14 - 49 * (1 - (x / 116) ** 2):.0f}L{x + 10},{-60 - 46 * (1 - (x / 116) ** 2):.0f}", ROOT.outline, 10)
                     + line(f"M{x},{-14 - 49 * (1 - (x / 116) ** 2):.0f}L{x + 10},{-60 - 46 * (1 - (x / 116) ** 2):.0f}", ROOT.middle, 5)
                     for x in range(-96, 100, 32))
    posts = branches(["M-112,0C-118,-40 -106,-70 -114,-96", "M112,0C118,-40 106,-70 114,-96"], ROOT, 15)
    leaves = "".join(place(skin("M0,0C8,-14 26,-14 34,0C26,8 8,8 0,0Z", "kelp", width=5), x, y, (way, 1), -20)
                     for x, y, way in ((-110, -92, 1), (110, -94, -1), (-30, -100, -1), (50, -94, 1)))
    return place(back + steps + twists + branches([near, rail], ROOT, 12) + posts + leaves, scale=.97)


@decoration(75, scale=.94)
def fishing_rod():
    """It has caught a boot."""
    rod = branches(["M-84,0C-70,-90 -40,-190 40,-214Q74,-222 86,-200"], "wood", 9)
    reel = skin(circle(-66, -62, 16), "stone", width=5.5) + skin(circle(-66, -62, 6), "gold", width=4)
    thread = line("M86,-200V-130", "#FFFFFF", 3.4) + line("M86,-132q0,14 -9,14t-7,-9", colour("stone").outline, 5)
    boot = skin("M44,-126L92,-118L86,-62C100,-56 116,-50 112,-34L108,-26H46C38,-26 40,-40 42,-50Z", "teal",
                line("M46,-108L90,-100", colour("teal").light, 5, .7), (58, -96, 5, 15, -4), 7)
    sole = skin(box(38, -32, 78, 13, 6), "wood", width=5.5)
    drops = "".join(place(bubble(size), x, y) for x, y, size in ((106, -128, 14), (96, -150, 10), (28, -78, 11)))
    return rod + reel + thread + boot + sole + drops + place(mound(130, 28), -60)


@decoration(76)
def jar_of_lights():
    """The lid is open; the lights may leave."""
    glass = "M-44,-164H44V-150C72,-140 78,-122 78,-100V-22Q78,-2 56,-2H-56Q-78,-2 -78,-22V-100C-78,-122 -72,-140 -44,-150Z"
    lights = "".join(shining(x, y, r * 3.4, "#FFE45A", .95) + dot(x, y, r, "#FFFBD0") for x, y, r in
                     ((-40, -40, 7), (-6, -66, 8), (36, -34, 7), (40, -92, 6), (-36, -100, 7), (2, -122, 6), (6, -24, 6), (10, -186, 6),
                      (34, -208, 7), (-24, -204, 5)))
    moss_in = fill("M-90,-22Q-50,-34 -20,-22T50,-24T90,-20V10H-90Z", "#8CC63F")
    jar_drawn = fill(glass, "#DFF8FF", opacity=.35) + cut(glass, moss_in)
    front = (fill(glass, radial((0, "#FFFFFF", .05), (.8, "#D8F6FF", .1), (1, "#FFFFFF", .7)), INK, 6)
             + line("M-60,-30V-96Q-60,-122 -44,-130", "#FFFFFF", 8, .85) + dot(-60, -16, 4, "#FFFFFF"))
    lid = place(skin(box(-48, -10, 96, 20, 8), COPPER, line("M-36,-8V8M-18,-8V8M0,-8V8M18,-8V8M36,-8V8", COPPER.dark, 3.4, .6), width=6),
                80, -176, 1, 58)
    return jar_drawn + lights + front + skin(box(-50, -168, 100, 12, 5), "diamond", width=5) + lid


@decoration(77, scale=.95)
def painted_canoe():
    """Lies on its side and shows its zigzag."""
    hull = "M-118,-60C-90,-20 -50,-4 0,-4C50,-4 90,-20 118,-60C96,-70 60,-74 0,-74C-60,-74 -96,-70 -118,-60Z"
    zigzag = ("M-104,-44" + "L{},{}".format(-88, -26)
              + "".join(f"L{x},{-46 if i % 2 == 0 else -20}" for i, x in enumerate(range(-70, 90, 18))) + "L104,-44")
    pattern = (line(zigzag, "#FFD85A", 9) + place(line(zigzag, colour("teal").middle, 6), 0, 14)
               + line("M-110,-60Q0,-84 110,-60", "#FFFFFF", 5, .5))
    inside = skin("M-118,-60C-96,-96 -50,-108 0,-108C50,-108 96,-96 118,-60C96,-70 60,-74 0,-74C-60,-74 -96,-70 -118,-60Z", ROOT,
                  line("M-40,-104V-76M0,-106V-76M40,-104V-76", ROOT.outline, 7, .6), width=7)
    paddle = place(branches(["M0,60V-50"], "wood", 8) + skin("M-13,-46C-18,-80 -10,-104 0,-108C10,-104 18,-80 13,-46Z", "orange",
                                                             line("M-14,-70H14", "#FFFFFF", 6), width=6), 64, -86, .98, 38)
    return place(paddle + inside + skin(hull, "red", pattern, width=7), -2, 0, .97)


@decoration(78)
def frog_drum():
    """Two sticks lie on its skin."""
    barrel = "M-78,-140C-92,-96 -92,-44 -74,-4Q0,12 74,-4C92,-44 92,-96 78,-140Z"
    carved = ("".join(skin(circle(x, -96, 17), LEAFY, width=5.5) + fill(circle(x, -96, 9), "#FFFDF0", LEAFY.outline, 3)
                      + dot(x, -95, 5, INK) for x in (-30, 30))
              + skin("M-52,-74C-52,-94 52,-94 52,-74C52,-34 30,-22 0,-22C-30,-22 -52,-34 -52,-74Z", LEAFY, width=5.5)
              + line("M-34,-56Q0,-30 34,-56", LEAFY.outline, 5.5) + cheek(-36, -52, 7) + cheek(36, -52, 7))
    zigzag = line("M-84,-118l14,12l14,-12l14,12l14,-12l14,12l14,-12l14,12l14,-12l14,12l14,-12l14,12", "#FFD85A", 5.5)
    head = (skin(ellipse(0, -142, 80, 23), "sand", width=7)
            + "".join(rope(f"M{x},{-132 + abs(x) * -.06:.0f}L{x * .96:.0f},-108", 5) for x in (-64, -34, 0, 34, 64)))
    sticks = "".join(place(branches(["M-46,0H44"], "wood", 7) + skin(circle(48, 0, 11), "coral", width=5), x, y, 1, turn)
                     for x, y, turn in ((-16, -156, -16), (22, -150, 12)))
    return skin(barrel, ROOT, zigzag, (-58, -70, 7, 24, 4), 7) + carved + head + sticks


@decoration(79)
def leaf_mask():
    """Tall, carved, with a friendly grin."""
    hair = "".join(place(skin("M-11,0C-18,-26 -10,-52 0,-62C10,-52 18,-26 11,0Z", LEAFY, line("M0,-6V-44", LEAFY.dark, 4, .6), width=5.5),
                         x, -176, 1, turn)
                   for x, turn in ((-52, -52), (52, 52), (-36, -30), (36, 30), (-16, -10), (16, 10)))
    shape = "M0,-196C52,-196 70,-160 66,-110C62,-60 44,-14 0,-6C-44,-14 -62,-60 -66,-110C-70,-160 -52,-196 0,-196Z"
    paint = (line("M-50,-92H-26M-48,-78H-28M26,-92H50M28,-78H48", "#FFD85A", 6) + line("M0,-192V-156", "#FF6E86", 9)
             + line("M-14,-186V-164M14,-186V-164", colour("teal").light, 6) + line("M-56,-150Q0,-170 56,-150", ROOT.dark, 5, .5))
    face = "".join(fill(ellipse(x, -124, 17, 13), "#FFFDF0", ROOT.outline, 5) + dot(x, -122, 7.5, INK)
                   + dot(x - 2.4, -125, 2.6, "#FFFFFF") for x in (-27, 27))
    nose = skin("M-10,-118C-14,-94 -18,-86 -12,-80Q0,-74 12,-80C18,-86 14,-94 10,-118Z", "wood", width=5)
    lips = "M-36,-64Q0,-48 36,-64Q30,-28 0,-26Q-30,-28 -36,-64Z"
    teeth = fill("M-40,-70H40V-50Q0,-38 -40,-50Z", "#FFFDF0") + line("M-18,-66V-44M0,-62V-42M18,-66V-44", ROOT.outline, 3)
    grin = fill(lips, "#6E1A00", ROOT.outline, 5) + cut(lips, teeth)
    return hair + skin(shape, "wood", paint, (-36, -160, 9, 20, 24), 7) + face + nose + grin + place(mound(120, 22), 0, 2)


# ---- Lantern Deep ------------------------------------------------------------------------------------------------

@decoration(80)
def big_submarine():
    """512 wide: round and yellow, with two portholes."""
    hull = "M-212,-150C-212,-250 -120,-304 0,-304C120,-304 196,-250 200,-160C200,-64 110,-14 0,-14C-120,-14 -212,-54 -212,-150Z"
    yellow, orange = colour("yellow"), colour("orange")
    keel = fill("M-240,-78Q0,-26 230,-78V20H-240Z", orange.middle) + line("M-240,-78Q0,-26 230,-78", yellow.outline, 6)
    rivets = "".join(dot(x, y, 6, yellow.dark) for x, y in ((-176, -210), (-150, -240), (-118, -262), (160, -214), (176, -180),
                                                            (184, -140), (-192, -170), (130, -248)))
    tower = skin("M-70,-294C-70,-350 -40,-366 0,-366H50C80,-366 90,-330 90,-290Z", orange, gloss=(-20, -350, 22, 6, -6), width=8)
    scope = (branches(["M30,-360V-436H-20"], "gold", 17) + skin(box(-52, -452, 34, 34, 8), "gold", width=7)
             + fill(ellipse(-50, -435, 7, 12), "#9BE4FF", colour("gold").outline, 4))
    ports = ""
    for x, guest in ((-84, place(fish(), 0, 0, .42, 0, (85, 68))), (58, place(dotted_crab(), 0, 4, 1.05, 0, (30, 27)))):
        glass = radial((0, "#D6F8FF"), (.6, "#5CC6EE"), (1, "#1C76B4"), centre=(.4, .3), radius=.75)
        ports += (skin(circle(x, -166, 60), "gold", width=8) + fill(circle(x, -166, 45), glass, colour("gold").outline, 6)
                  + cut(circle(x, -166, 43), place(guest, x, -162)) + line(f"M{x - 32},-172A34,34 0 0 1 {x - 8},-198", "#FFFFFF", 9, .85))
    lamp = (shining(-228, -96, 18, "#FFF3A6", 0) + skin(circle(-196, -92, 25), "stone", width=7)
            + fill(circle(-204, -92, 14), "#FFF6A6", colour("stone").outline, 5))
    beam = fill("M-212,-110L-250,-150V-20L-212,-74Z", linear((0, "#FFF6A6", 0), (1, "#FFF6A6", .8), to=(1, 0)))
    blade = skin("M0,0C-16,-24 -6,-62 4,-66C18,-52 18,-18 0,0Z", "gold", width=7)
    screw = (skin(box(196, -172, 26, 24, 6), "stone", width=6) + place(blade, 224, -160) + place(blade, 224, -160, (1, -1))
             + skin(circle(224, -160, 11), "gold", width=6))
    fin = skin("M110,-70C150,-70 176,-50 184,-24C150,-16 118,-30 100,-48Z", orange, width=7)
    feet = branches(["M-90,-30L-104,-4", "M80,-30L94,-4"], "stone", 14)
    return place(beam + screw + feet + scope + tower + skin(hull, yellow, keel + rivets, (-110, -252, 60, 17, -20), 9) + ports + lamp
                 + fin, scale=.98)


@decoration(81)
def diving_helmet():
    """Old copper with a round window."""
    shape = "M-84,-66V-118C-84,-182 -50,-216 0,-216C50,-216 84,-182 84,-118V-66Z"
    collar = skin("M-104,-58C-104,-76 104,-76 104,-58L112,-10Q0,12 -112,-10Z", COPPER, line("M-104,-34Q0,-14 104,-34", COPPER.dark, 6, .7),
                  width=7)
    bolts = "".join(skin(circle(x, y, 8), "gold", width=4.5) for x, y in ((-82, -26), (-42, -17), (0, -14), (42, -17), (82, -26)))
    glass = radial((0, "#D6F8FF"), (.6, "#5CC6EE"), (1, "#1C76B4"), centre=(.4, .3), radius=.75)
    window = (skin(circle(0, -128, 57), "gold", width=7) + fill(circle(0, -128, 42), glass, colour("gold").outline, 5)
              + line("M-30,-134A32,32 0 0 1 -8,-158", "#FFFFFF", 9, .85))
    grid = line("M-42,-128H42M0,-170V-86", colour("gold").outline, 11) + line("M-42,-128H42M0,-170V-86", colour("gold").middle, 5.5)
    side = "".join(skin(circle(x, -126, 17), COPPER, width=6) for x in (-86, 86))
    pipe = branches(["M0,-208V-228H26"], COPPER, 12)
    patina = "".join(fill(path, "#6FC9B0", opacity=.6)
                     for path in (ellipse(56, -186, 13, 8), ellipse(-62, -84, 10, 6), ellipse(70, -80, 9, 5)))
    return side + pipe + skin(shape, COPPER, patina, (-44, -184, 17, 9, -44), 7) + window + grid + collar + bolts


@decoration(82)
def striped_lighthouse():
    """Its beam turns through the dark."""
    beam = "".join(place(fill("M0,-192L120,-226V-158Z", linear((0, "#FFF6A6", .9), (1, "#FFF6A6", 0), to=(1, 0))), 0, 0, (way, 1))
                   for way in (1,)) + fill(
        "M0,-192L-120,-226V-158Z", linear((0, "#FFF6A6", 0), (1, "#FFF6A6", .9), to=(1, 0)))
    tower = "M-34,-160H34L50,-18H-50Z"
    stripes = "".join(fill(f"M-70,{y}H70V{y + 26}H-70Z", colour("red").middle) for y in (-134, -82, -30))
    room = fill(box(-24, -214, 48, 46, 4), radial((0, "#FFFFFF"), (1, "#FFE45A")), INK, 6) + line("M0,-212V-170", INK, 5)
    gallery = skin(box(-46, -172, 92, 14, 6), "stone", width=6)
    roof = skin("M-34,-210L0,-234L34,-210Z", "red", width=6)
    door = (fill("M-13,-18V-42Q-13,-56 0,-56Q13,-56 13,-42V-18Z", INK)
            + "".join(fill(circle(0, y, 7), "#FFE45A", INK, 4) for y in (-112, -68)))
    rock_drawn = skin("M-100,0C-96,-26 -60,-34 -40,-26C-10,-40 30,-40 46,-26C70,-32 96,-20 102,0Z", ABYSS, width=7)
    return (beam + skin(tower, "white", stripes, (-26, -110, 5, 34, 6), 7) + door + shining(0, -192, 44, "#FFF6A6", .9) + room + gallery
            + roof + rock_drawn)


@decoration(83)
def lighted_arch():
    """Tiny blue lights run along the dark stone."""
    shape = "M-112,0C-118,-130 -80,-222 0,-222C80,-222 118,-130 112,0H62C66,-100 48,-166 0,-166C-48,-166 -66,-100 -62,0Z"
    cracks = line("M-92,-60l18,8M-84,-130l16,2M84,-90l-14,10M30,-206l-6,20", ABYSS.outline, 5, .5)
    spots = []
    for angle in range(0, 181, 15):
        spots.append((-math.cos(math.radians(angle)) * (88 + 2 * math.sin(math.radians(angle))),
                      -64 - 132 * math.sin(math.radians(angle)) ** .9))
    spots += [(-88, -34), (88, -34), (-87, -8), (87, -8)]
    lights = "".join(shining(x, y, 19, "#7FE7FF", .95) + dot(x, y, 5.4, "#E9FDFF") for x, y in spots)
    return place(shining(0, -110, 116, "#7FE7FF", .3) + skin(shape, ABYSS, cracks, (-74, -150, 7, 26, 24), 7) + lights, scale=.98)


@decoration(84)
def telescope():
    legs = branches(["M0,-104L-74,-4", "M0,-104L74,-4", "M0,-104V-6"], "wood", 12)
    tube = (skin(box(-88, -20, 96, 40, 9), "gold", line("M-70,-18V18M-40,-18V18", colour("gold").dark, 6, .7), (-46, -11, 26, 4, 0), 7)
            + skin(box(-4, -26, 84, 52, 10), "gold", line("M18,-24V24M58,-24V24", colour("gold").dark, 6, .7), (36, -15, 24, 4.5, 0), 7)
            + skin(box(76, -32, 20, 64, 9), "gold", width=6.5) + skin(box(-104, -13, 20, 26, 7), "wood", width=6))
    gleam = sparkle(92, -214, 15) + sparkle(112, -180, 8)
    return legs + skin(circle(0, -106, 19), "gold", width=6) + place(tube, 0, -134, .98, -40) + gleam


@decoration(85)
def compass_stone():
    """Its rose glows in the dark."""
    stone_shape = "M-116,-58C-116,-96 -60,-112 0,-112C60,-112 116,-96 116,-58C116,-22 66,0 0,0C-66,0 -116,-22 -116,-58Z"
    rose = ""
    for turn, long, wide, tone in ((45, 62, 13, "#7FE7FF"), (135, 62, 13, "#7FE7FF"), (225, 62, 13, "#7FE7FF"), (315, 62, 13, "#7FE7FF"),
                                   (0, 94, 17, "#FFD86B"), (90, 94, 17, "#FFD86B"), (180, 94, 17, "#FFD86B"), (270, 94, 17, "#FFD86B")):
        rose += place(fill(f"M0,{-long}L{wide},{-wide}L0,0L{-wide},{-wide}Z", tone, ABYSS.outline, 4)
                      + fill(f"M0,{-long}L0,0L{-wide},{-wide}Z", "#FFFFFF", opacity=.55), turn=turn)
    ring = line(circle(0, 0, 80), "#7FE7FF", 6, .9)
    glow_over = shining(0, -88, 96, "#9BE4FF", .6)
    return (skin(stone_shape, ABYSS, width=7) + fill(ellipse(0, -64, 104, 44), ABYSS.middle, ABYSS.outline, 4) + glow_over
            + place(ring + rose + skin(circle(0, 0, 10), "gold", width=5), 0, -64, (1, .44)))


@decoration(86)
def old_radio():
    """Its dial still glows."""
    case = skin("M-104,0V-100C-104,-140 -70,-150 0,-150C70,-150 104,-140 104,-100V0Z", "wood",
                line("M-96,-8H96", colour("wood").dark, 6, .6), (-60, -134, 24, 6, -8), 7)
    mesh = "M-84,-22V-90C-84,-112 -64,-118 -30,-118H-6V-22Z"
    cloth = (fill(mesh, colour("sand").middle, colour("wood").outline, 5)
             + cut(mesh, line("".join(f"M{x},-130V-10" for x in range(-80, 0, 11)), colour("sand").dark, 4, .8)))
    dial = shining(48, -96, 52, "#FFE27A", .7) + fill(ellipse(48, -92, 37, 24), radial((0, "#FFFDE0"), (1, "#FFC23C")),
                                                      colour("wood").outline, 5) + line(
        "M24,-92H30M32,-106L36,-101M48,-112V-106M64,-106L60,-101M72,-92H66", "#8A4A00",
        3.6) + line("M48,-84L62,-100", colour("red").middle, 4.5)
    knobs = "".join(skin(circle(x, -40, 14), "gold", line(f"M{x},-40L{x + 6},-48", colour("gold").outline, 4), width=5.5) for x in (28, 68))
    aerial = (line("M-60,-140L-90,-206L-60,-232", colour("stone").outline, 9)
              + line("M-60,-140L-90,-206L-60,-232", colour("stone").light, 4) + dot(-60, -232, 6, colour("red").middle))
    tones = "".join(place(fill("M0,0a7,5.4 0 1 0 12,-2V-30L26,-26V-34L8,-40V-8Q0,-8 0,0Z", "#FFFFFF", INK, 4), x, y, size, turn)
                    for x, y, size, turn in ((78, -176, .9, 8), (28, -190, .7, -8)))
    feet = "".join(skin(box(x - 14, -8, 28, 12, 4), "wood", width=5) for x in (-70, 70))
    return aerial + feet + case + cloth + dial + knobs + tones
