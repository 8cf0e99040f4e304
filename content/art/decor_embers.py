"""Decorations of the Ember Vents and the Pearl Palace."""
import math

from art.decor_grotto import shining
from art.decorations import decoration, mound
from art.kit import *

LAVA_ROCK = Colour("#B79AB0", "#66485E", "#3A2436", "#1C0E1A")
IRON = Colour("#A9B4C4", "#4E5A6E", "#2A3342", "#12181F")
EMBER = Colour("#FFF3A6", "#FF8A2B", "#D23A0C", "#6E1A00")
PEARLY = Colour("#FFFFFF", "#FDF0F4", "#DDB9CC", "#7E5670")
VELVET = Colour("#F1D2FF", "#A95CE0", "#67249E", "#36105A")


def glowing(path, width=6):
    """A crack in which lava shines."""
    return line(path, "#D2500C", width * 2, .7) + line(path, "#FF8A2B", width) + line(path, "#FFF0A0", width * .4)


# ---- Ember Vents -------------------------------------------------------------------------------------------------

@decoration(57)
def small_volcano():
    """512 wide: bubbles rise from its glowing top."""
    shape = "M-228,0C-170,-40 -130,-150 -84,-290C-60,-316 60,-316 84,-290C130,-150 170,-40 228,0Z"
    flow = ("M-84,-292C-60,-316 60,-316 84,-292C80,-260 66,-250 62,-220C60,-180 40,-180 36,-214C30,-250 14,-250 8,-210"
            "C4,-130 -24,-130 -26,-190C-30,-240 -44,-240 -50,-214"
            "C-58,-196 -72,-210 -76,-250Z")
    lava_flow = (fill(flow, linear((0, "#FFF3A6"), (.3, "#FFB52E"), (1, "#F2501C")), "#7A1E08", 7)
                 + line("M-40,-276Q0,-290 40,-276", "#FFFFFF", 8, .7))
    cracks = glowing("M-130,-90l24,-36l-4,-40", 8) + glowing("M120,-60l-20,-40l10,-30", 8)
    ridges = line("M-160,-40q20,-30 30,-70M96,-150q16,50 46,90M-40,-60q10,-30 6,-70M40,-40q-4,-40 10,-80", LAVA_ROCK.outline, 7, .4)
    balls = "".join(place(bubble(size), x, y) for x, y, size in ((-30, -370, 42), (26, -400, 30), (-54, -424, 26), (8, -452, 36),
                                                                 (50, -350, 24), (-14, -330, 22)))
    return shining(0, -310, 150, "#FF8A2B", .8) + balls + skin(shape, LAVA_ROCK, ridges + cracks, (-108, -170, 12, 40, 22), 9) + lava_flow


@decoration(58)
def lava_lamp():
    glass = "M-30,-196H30L52,-60H-52Z"
    blobs = "".join(fill(path, radial((0, "#FFD08A"), (1, "#FF6A1C"))) for path in
                    (ellipse(-6, -82, 32, 17), circle(12, -120, 14), ellipse(-12, -150, 11, 15), circle(8, -176, 9), circle(-22, -112, 7)))
    body_glass = (fill(glass, linear((0, "#FFE9A8"), (1, "#FFB04A")), colour("gold").outline, 7)
                  + cut(glass, blobs + fill("M-60,-200H-22L-38,-50H-70Z", "#FFFFFF", opacity=.35)))
    cap = skin("M-24,-222Q0,-234 24,-222L33,-190H-33Z", "gold", gloss=(-8, -212, 7, 4, 0), width=6.5)
    foot_drawn = skin("M-56,-66H56L34,-34L62,0H-62L-34,-34Z", "gold", line("M-34,-34H34", colour("gold").dark, 5, .7),
                      (-30, -54, 10, 4, 0), 7)
    return shining(0, -120, 104, "#FFB04A", .7) + body_glass + cap + foot_drawn


@decoration(59, scale=.88)
def stone_oven():
    """A loaf of bread bakes in it."""
    dome = "M-108,0V-70C-108,-150 -60,-190 0,-190C60,-190 108,-150 108,-70V0Z"
    joints = line("M-110,-44H-62M62,-44H110M-106,-92L-64,-84M106,-92L64,-84M-84,-146L-50,-116M84,-146L50,-116M-30,-184L-18,-138M30,-184"
                  "L18,-138", LAVA_ROCK.outline, 5.5, .6)
    chimney = (skin("M24,-176V-226H62V-150Z", LAVA_ROCK, width=7)
               + "".join(place(bubble(size), x, y) for x, y, size in ((34, -250, 18), (48, -264, 12))))
    mouth = "M-58,-20V-66C-58,-112 -30,-130 0,-130C30,-130 58,-112 58,-66V-20Z"
    fire = fill(mouth, radial((0, "#FFF3A6"), (.5, "#FF9E2B"), (1, "#8A2408"), centre=(.5, .9), radius=.85), LAVA_ROCK.outline, 7)
    loaf = skin("M-38,-24C-48,-44 -34,-62 -16,-58C-6,-68 14,-68 22,-58C40,-60 48,-42 38,-24Z",
                Colour("#FFE0A8", "#E09A4A", "#A8602A", "#5A2E10"), line("M-18,-54L-12,-40M2,-60V-44M22,-54L16,-40", "#FFE9C0", 5), width=5)
    ledge = skin(box(-78, -26, 156, 26, 7), LAVA_ROCK, width=7)
    return chimney + skin(dome, LAVA_ROCK, joints, (-56, -150, 22, 8, -40), 7) + shining(0, -74, 80, "#FFB04A", .6) + fire + loaf + ledge


@decoration(60)
def basalt_pillars():
    """Six-sided and of different heights."""
    drawn = ""
    for x, high, wide in ((-66, 150, 48), (-18, 212, 52), (36, 176, 50), (82, 108, 44), (-94, 74, 40), (-42, 100, 46), (10, 124, 48),
                          (58, 64, 44)):
        half, top = wide / 2, -high
        column = f"M{x - half},0V{top}L{x - half * .5:.0f},{top + 9}H{x + half * .5:.0f}L{x + half},{top}V0Z"
        lid = polygon([(x - half, top), (x - half * .5, top - 9), (x + half * .5, top - 9), (x + half, top), (x + half * .5, top + 9),
                       (x - half * .5, top + 9)], 2)
        faces = fill(f"M{x - half * .5:.0f},{top}H{x + half * .5:.0f}V0H{x - half * .5:.0f}Z", "#FFFFFF", opacity=.12) + line(
            f"M{x - half * .5:.0f},{top + 8}V0M{x + half * .5:.0f},{top + 8}V0", LAVA_ROCK.outline, 4, .5)
        drawn += skin(column, LAVA_ROCK, faces, width=6) + fill(lid, mix(LAVA_ROCK.light, "#FFFFFF", .2), LAVA_ROCK.outline, 5)
    return drawn + glowing("M-60,-30l14,-20l-4,-22", 6) + glowing("M40,-20l-10,-24l8,-16", 6)


@decoration(61)
def dragon_egg():
    """Keeps warm between hot stones."""
    crimson = Colour("#FF9A8A", "#C22A34", "#7A1024", "#43061A")
    egg = "M0,-216C50,-216 84,-140 84,-90C84,-44 48,-16 0,-16C-48,-16 -84,-44 -84,-90C-84,-140 -50,-216 0,-216Z"
    scales_drawn = ""
    for row, y in enumerate(range(-196, -10, 26)):
        for x in range(-96, 110, 32):
            left = x + 16 * (row % 2)
            scales_drawn += line(f"M{left - 16},{y}Q{left - 14},{y + 20} {left},{y + 22}Q{left + 14},{y + 20} {left + 16},{y}",
                                 crimson.outline, 4.5, .5)
            scales_drawn += line(f"M{left - 8},{y + 8}q2,6 7,7", crimson.light, 3.5, .7)
    stones = "".join(skin(ellipse(x, y, rx, rx * .62), LAVA_ROCK,
                          glowing(f"M{x - rx * .4:.0f},{y}l{rx * .4:.0f},{-rx * .2:.0f}l{rx * .3:.0f},{rx * .24:.0f}", 4), width=6)
                     for x, y, rx in ((-84, -18, 32), (84, -18, 32), (-38, -12, 30), (40, -12, 30), (0, -8, 28)))
    return shining(0, -94, 102, "#FF8A2B", .8) + skin(egg, crimson, scales_drawn, (-32, -160, 13, 30, 20), 7) + stones


@decoration(62)
def kettle():
    """Hangs over the embers."""
    frame_drawn = branches(["M-84,0L0,-214", "M84,0L0,-214", "M-14,-222L14,-206"], IRON, 11)
    chain = "".join(line(ellipse(0, y, 5, 7), IRON.outline, 8) + line(ellipse(0, y, 5, 7), IRON.light, 3) for y in (-196, -182, -168))
    handle = line("M-48,-118C-48,-172 48,-172 48,-118", IRON.outline, 11) + line("M-48,-118C-48,-172 48,-172 48,-118", IRON.middle, 5)
    pot = (skin("M-62,-122H62C72,-76 44,-44 0,-44C-44,-44 -72,-76 -62,-122Z", IRON, gloss=(-34, -100, 9, 18, 14), width=7)
           + skin(box(-68, -132, 136, 16, 7), IRON, width=6))
    rising = "".join(place(bubble(size), x, y) for x, y, size in ((-36, -158, 20), (14, -154, 16), (30, -184, 22), (-22, -192, 14)))
    embers = "".join(skin(circle(x, y, r), LAVA_ROCK, glowing(f"M{x - r * .4:.0f},{y}l{r * .5:.0f},{-r * .3:.0f}", 4), width=5)
                     for x, y, r in ((-40, -10, 15), (-14, -14, 16), (16, -14, 16), (42, -10, 14)))
    flames = fill("M-40,-20C-44,-36 -30,-40 -28,-50C-18,-42 -14,-36 -8,-48C2,-42 8,-34 14,-46C22,-40 24,-34 30,-42C38,-34 40,-28 38,-18Z",
                  "#FF9E2B", "#D2500C", 4)
    return place(shining(0, -42, 48, "#FF8A2B", 1) + frame_drawn + chain + handle + rising + flames + embers + pot, scale=.98)


@decoration(63)
def fire_bowl():
    coals = "".join(skin(circle(x, y, r), LAVA_ROCK, width=5, rim=False)
                    + glowing(f"M{x - r * .5:.0f},{y + 2}l{r * .4:.0f},{-r * .5:.0f}l{r * .5:.0f},{r * .3:.0f}", 5)
                    for x, y, r in ((-66, -122, 21), (-28, -136, 24), (18, -138, 24), (60, -124, 21), (-6, -120, 22), (36, -114, 17),
                                    (-46, -112, 17)))
    flames = fill("M-70,-128C-78,-160 -50,-166 -50,-194C-30,-176 -28,-160 -16,-178C-10,-196 -4,-206 4,-222C20,-196 16,-180 26,-168"
                  "C38,-180 40,-190 44,-200C62,-176 78,-156 68,-126Z",
                  linear((0, "#FFC23C"), (1, "#FF6A1C")), "#B8340C",
                  6) + fill("M-36,-126C-40,-148 -20,-150 -16,-168C-4,-150 6,-156 8,-176C22,-156 36,-146 32,-124Z", "#FFF3A6")
    bowl = skin("M-112,-112Q0,-88 112,-112C104,-54 60,-32 26,-30V-16H54V0H-54V-16H-26V-30C-60,-32 -104,-54 -112,-112Z", "stone",
                line("M-90,-76Q0,-52 90,-76", colour("stone").dark, 6, .6), (-66, -82, 18, 7, 22), 7)
    return shining(0, -136, 100, "#FF9E2B", .8) + flames + coals + bowl


@decoration(64, scale=0.93)
def anvil():
    """With a hammer and a horseshoe that still glows."""
    block = skin(polygon([(-70, 0), (-60, -64), (60, -64), (70, 0)], 6), "wood",
                 line("M-40,-60V-4M0,-60V-4M40,-60V-4", colour("wood").dark, 5, .6), width=7)
    iron_body = skin("M-112,-150C-84,-148 -70,-150 -56,-152H84Q92,-152 92,-144V-126Q92,-118 84,-118H40C30,-104 34,-92 52,-82V-62H-52V-82"
                     "C-34,-92 -30,-104 -44,-116C-76,-118 -104,-130 -112,-150Z",
                     IRON, gloss=(-14, -144, 40, 4.5, 0), width=7)
    shoe = line("M-22,-162C-34,-190 -16,-208 6,-206C28,-206 42,-186 32,-162", EMBER.outline,
                20) + line("M-22,-162C-34,-190 -16,-208 6,-206C28,-206 42,-186 32,-162", EMBER.middle, 13) + line(
        "M-22,-162C-34,-190 -16,-208 6,-206C28,-206 42,-186 32,-162", EMBER.light, 5)
    small_hammer = place(branches(["M0,0V-66"], "wood", 9) + skin(box(-24, -90, 48, 26, 6), "stone", gloss=(-8, -84, 10, 3, 0), width=6),
                         76, -4, .9, 16)
    return shining(6, -180, 62, "#FF8A2B", .8) + shoe + block + iron_body + small_hammer


# ---- Pearl Palace ------------------------------------------------------------------------------------------------

@decoration(65)
def giant_clam():
    """512 wide: golden-edged, with a large pearl."""
    shape, joints = fan(0, -232, 226, 7)
    ribs = "".join(line(f"M0,-140L{x:.0f},{y:.0f}", PEARLY.dark, 14, .5) for x, y in joints[1:-1])
    gold_edge = fill(shape, colour("gold").outline, colour("gold").outline, 30) + fill(shape, "#FFC630", "#FFC630", 16)
    back = place(gold_edge + skin(shape, PEARLY, ribs, (-90, -380, 56, 18, -24), 8), 0, 34, (1, .94))
    inner = skin("M-206,-150C-150,-196 150,-196 206,-150C150,-96 -150,-96 -206,-150Z", "coral", width=7)
    ball = shining(0, -190, 130, "#FFFFFF", .9) + place(piece(5), 0, -186, 2.2, 0, (38, 38))
    lip = ("M-228,-164C-190,-130 -180,-150 -150,-126C-120,-104 -104,-132 -72,-112C-44,-94 -26,-124 0,-106C26,-124 44,-94 72,-112"
           "C104,-132 120,-104 150,-126C180,-150 190,-130 228,-164"
           "C232,-60 130,-4 0,-4C-130,-4 -232,-60 -228,-164Z")
    folds = line("M-168,-124C-150,-70 -110,-34 -80,-20M-84,-100C-76,-60 -50,-30 -36,-14M0,-96V-10M84,-100C76,-60 50,-30 36,-14M168,-124"
                 "C150,-70 110,-34 80,-20", PEARLY.dark, 11, .5)
    front = (fill(lip, colour("gold").outline, colour("gold").outline, 22) + fill(lip, "#FFC630", "#FFC630", 11)
             + skin(lip, PEARLY, folds, (-150, -92, 26, 10, 40), 6))
    return place(back + inner + ball + front, scale=.98)


@decoration(66, scale=0.95)
def pearl_pillar():
    shaft = skin(box(-26, -204, 52, 190, 6), PEARLY, line("M-10,-200V-20M10,-200V-20", PEARLY.dark, 5, .5), width=7)
    ends = "".join(skin(box(x, y, w, h, 8), tones, width=6.5) for x, y, w, h, tones in
                   ((-44, -222, 88, 22, "gold"), (-38, -26, 76, 14, "gold"), (-54, -14, 108, 14, PEARLY)))
    strings = ""
    for y in (-184, -148, -112, -76):
        strings += "".join(place(piece(5), -30 + 10 * i, y + 4.4 * i, .19, 0, (38, 38)) for i in range(7))
    top = place(piece(5), 0, -222, .42, 0, (38, 50))
    return top + shaft + ends + strings


@decoration(67)
def shell_piano():
    """A small grand piano whose lid is a scallop."""
    shape, joints = fan(0, 0, 104)
    ribs = "".join(line(f"M0,40L{x:.0f},{y:.0f}", colour("coral").dark, 7, .5) for x, y in joints[1:-1])
    lid = place(skin(shape, "coral", ribs, (-40, -70, 28, 9, -24), 7), 18, -140, (.98, .82), 14)
    prop = branches(["M58,-84L70,-150"], "gold", 6)
    legs = "".join(branches([f"M{x},-44V-6"], "gold", 11) for x in (-82, 0, 84))
    body_drawn = skin("M-112,-92H70C104,-92 116,-74 108,-58C100,-42 70,-42 60,-40H-112Z", "coral",
                      line("M-106,-54H66", colour("coral").light, 4, .7), width=7)
    keys = (fill(box(-112, -104, 104, 18, 4), "#FFFFFF", colour("coral").outline, 5)
            + line("".join(f"M{x},-102V-88" for x in range(-99, -12, 13)), "#B4AECF", 2.6)
            + line("".join(f"M{x},-102V-95" for x in (-99, -86, -60, -47, -34)), INK, 5.5))
    return place(legs + lid + prop + body_drawn + keys, 0, 0, .96)


@decoration(68)
def coral_mirror():
    """Oval, in a frame of golden coral."""
    gold = colour("gold")
    twig = branches(["M0,0C-4,-10 -10,-14 -12,-24", "M0,-4C6,-12 8,-18 8,-26"], "gold", 7.5)
    twigs = "".join(place(twig, 76 * math.cos(math.radians(angle)), -122 + 92 * math.sin(math.radians(angle)), 1, angle + 90)
                    for angle in range(0, 360, 30))
    rim = (line(ellipse(0, -122, 72, 88), gold.outline, 25) + line(ellipse(0, -122, 72, 88), gold.middle, 17)
           + line(ellipse(-1.5, -124, 73, 89), gold.light, 4.5, .9))
    glass = fill(ellipse(0, -122, 62, 78), linear((0, "#F2FDFF"), (.5, "#A9E4F8"), (1, "#5FB4DC"), to=(1, 1)))
    gleams = cut(ellipse(0, -122, 62, 78), fill("M-70,-90L30,-220H56L-50,-64Z", "#FFFFFF", opacity=.6)
                 + fill("M-24,-50L60,-160H72L-8,-40Z", "#FFFFFF", opacity=.45))
    foot_drawn = skin("M-60,0C-60,-18 -30,-28 0,-28C30,-28 60,-18 60,0Z", "gold", width=6.5)
    return place(twigs + glass + gleams + rim + foot_drawn, scale=.95)


@decoration(69, hanging=True)
def pearl_chandelier():
    """Five soft lights on golden arms."""
    chain = "".join(line(ellipse(0, y, 5, 7), colour("gold").outline, 8) + line(ellipse(0, y, 5, 7), colour("gold").light, 3.4)
                    for y in (-222, -209, -196))
    arms = branches(["M0,-120C-50,-90 -92,-100 -94,-136", "M0,-120C50,-90 92,-100 94,-136", "M0,-116C-26,-84 -50,-90 -50,-122",
                     "M0,-116C26,-84 50,-90 50,-122", "M0,-190V-96"], "gold", 8)
    lights = "".join(shining(x, y - 22, 32, "#FFFFFF", .95) + skin(box(x - 11, y - 10, 22, 10, 4), "gold", width=4.5)
                     + place(piece(5), x, y - 26, .52, 0, (38, 38))
                     for x, y in ((-94, -136), (94, -136), (-50, -122), (50, -122), (0, -104)))
    garlands = ""
    for left, right in ((-90, -46), (-46, 0), (0, 46), (46, 90)):
        for i in range(1, 6):
            share = i / 6
            garlands += place(piece(5), left + (right - left) * share, -96 + 44 * share * (1 - share) * 2, .15, 0, (38, 38))
    drop_pearl = place(piece(5), 0, -62, .34, 0, (38, 38)) + place(piece(5), 0, -38, .22, 0, (38, 38))
    return chain + arms + garlands + lights + drop_pearl


@decoration(70)
def velvet_couch():
    """Curved, with golden feet."""
    feet = "".join(skin(f"M{x - 12},-30H{x + 12}C{x + 10},-16 {x + 18},-10 {x + 14},0H{x - 10}C{x - 8},-10 {x - 12},-16 {x - 12},-30Z",
                        "gold", width=5.5) for x in (-88, 84))
    back = skin("M-112,-60C-124,-150 -84,-176 -56,-158C-20,-132 30,-112 96,-112C108,-112 112,-92 104,-60Z", VELVET,
                "".join(dot(x, y, 5, VELVET.outline, .6) for x, y in ((-78, -124), (-46, -108), (-10, -94), (28, -86), (66, -84),
                                                                      (-84, -92))), (-82, -148, 16, 6, -30), 7)
    seat = skin("M-114,-74Q0,-92 110,-74C122,-56 118,-28 104,-28H-104C-120,-28 -124,-56 -114,-74Z", VELVET,
                line("M-106,-44H106", VELVET.dark, 5, .6), (-60, -70, 34, 5, -3), 7)
    trim = line("M-110,-30H106", colour("gold").outline, 11) + line("M-110,-30H106", colour("gold").middle, 5.5)
    cushion = place(skin(box(-28, -20, 56, 40, 16), "coral", place(piece(2), 0, 0, .3, 0, (38, 40)), width=5.5), -66, -96, 1, -16)
    return feet + back + seat + trim + cushion


@decoration(71)
def jewel_box():
    """Necklaces spill out of it."""
    lid = skin("M-88,-108L-104,-196H84L96,-108Z", "blue", fill("M-78,-114L-92,-186H74L84,-114Z", VELVET.middle)
               + line("M-92,-186L84,-114", VELVET.light, 4, .3), width=7)
    jewels = (heap(coin(), ((-50, -118, 0), (46, -116, 10)), .44) + heap(diamond(), ((-8, -126, 6),), .5)
              + place(heart(), 24, -122, .32, -14, (50, 50)) + place(gold_star("coral"), -30, -132, .3, 10, (50, 50)))
    chest_front = skin(box(-96, -110, 192, 104, 10), "blue", line("M-90,-58H90", colour("blue").dark, 5, .5), (-62, -98, 22, 5, 0), 7)
    corners = "".join(skin(f"M{x},{y}h{22 * way}v{24 * down}q{-18 * way},0 {-22 * way},{-24 * down}Z", "gold", width=4.5)
                      for x, y, way, down in ((-94, -108, 1, 1), (94, -108, -1, 1), (-94, -8, 1, -1), (94, -8, -1, -1)))
    lock = skin(circle(0, -78, 17), "gold", width=5.5) + place(piece(2), 0, -78, .24, 0, (38, 40))
    strings = ""
    for path_points in ([(-66, -108), (-74, -84), (-72, -60), (-58, -42), (-40, -38), (-26, -50), (-24, -74), (-30, -98)],
                        [(36, -108), (40, -80), (48, -52), (62, -28), (82, -12), (104, -8)]):
        strings += line("M" + "L".join("%d,%d" % spot for spot in path_points), "#D9B0C8", 3)
        for (x0, y0), (x1, y1) in zip(path_points, path_points[1:]):
            strings += place(piece(5), x0, y0, .2, 0, (38, 38)) + place(piece(5), (x0 + x1) / 2, (y0 + y1) / 2, .17, 0, (38, 38))
    return place(lid + jewels + chest_front + corners + lock + strings, -4, 0)


@decoration(72, scale=0.94)
def seahorse_banner():
    pole = skin(box(-8, -226, 16, 226, 7), "gold", width=6) + skin(circle(0, -228, 12), "gold", gloss=(-4, -232, 4, 2.4, -30), width=5.5)
    bar_drawn = skin(box(-66, -206, 132, 14, 7), "gold", width=6)
    cloth = skin("M-56,-196H56V-58L0,-30L-56,-58Z", VELVET, line("M-46,-190V-64L0,-42L46,-64V-190", "#FFD85A", 4.5), width=7)
    emblem = place(baby_seahorse("happy"), -2, -122, 1.5, 0, (24, 30))
    tassels = "".join(line(f"M{x},-194V-176", colour("gold").outline, 5)
                      + skin(f"M{x - 6},-178H{x + 6}L{x + 8},-154H{x - 8}Z", "gold", width=4) for x in (-66, 66))
    return pole + cloth + bar_drawn + tassels + emblem + mound(110, 24)
