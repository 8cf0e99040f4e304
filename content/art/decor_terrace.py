"""Decorations of the Coral Terrace and the Kelp Forest."""
from art.decorations import decoration, mound
from art.kit import *

LILAC = Colour("#F8E8FF", "#D3AEF4", "#9468C8", "#4C2A80")
MOSS = Colour("#DDF59A", "#8CC63F", "#4E8A2A", "#264A14")
BARK = Colour("#D9A873", "#A06E3E", "#6B4422", "#3A220E")


# ---- Coral Terrace -----------------------------------------------------------------------------------------------

@decoration(9)
def brain_coral():
    """Grooves wind over the ball."""
    tones = colour("coral")
    grooves = ("M-96,-120q18,-34 44,-20t20,40t34,18t34,-30t36,-6", "M-70,-176q26,-20 44,2t40,8t30,-22t34,4",
               "M-100,-72q24,-14 40,6t36,16t34,-20t42,2t38,-18", "M-66,-34q26,-10 40,6t36,2t40,-10", "M-30,-204q22,-8 40,4")
    winding = "".join(line(path, tones.dark, 11, .55) + place(line(path, tones.light, 3.6, .7), -3, -5) for path in grooves)
    return skin(circle(0, -106, 100), tones, winding, (-40, -172, 30, 13, -32), 7) + mound(190, 24)


@decoration(10)
def coral_arch():
    """512 wide: fish swim through its holes."""
    pink, orange = colour("coral"), colour("orange")
    shape = ("M-230,0C-240,-120 -224,-250 -170,-340C-120,-420 -40,-456 30,-440C130,-420 200,-330 216,-210C226,-130 224,-60 228,0H104"
             "C110,-90 106,-180 70,-232C40,-274 -30,-280 -64,-238C-104,-186 -106,-90 -104,0Z")
    band = fill("M-260,-190C-180,-230 -140,-180 -90,-210C-40,-330 60,-330 96,-214C150,-180 190,-230 250,-200V20H-260Z", orange.middle,
                opacity=.55)
    warts = "".join(dot(x, y, r, pink.light, .75) for x, y, r in ((-190, -300, 9), (-150, -360, 7), (-60, -408, 9), (40, -404, 8),
                                                                  (130, -350, 9), (182, -270, 7),
                                                                  (-200, -120, 8), (190, -110, 9), (150, -60, 6), (-150, -60, 7)))
    holes = "".join(fill(ellipse(x, y, r, r * .86), "#3E1A3A", pink.outline, 6)
                    for x, y, r in ((-176, -212, 24), (0, -356, 28), (168, -176, 21), (-152, -100, 15)))
    twigs = "".join(place(coral(tones), x, y, size, turn, (70, 133)) for tones, x, y, size, turn in
                    (("coral", -186, -330, .62, -34), ("orange", -40, -440, .6, -6), ("coral", 110, -404, .66, 26),
                     ("orange", 206, -262, .5, 50)))
    small = place(fish("yellow"), 0, -352, .26, -4, (85, 68)) + place(fish("blue", "yellow", "#FFE680"), -172, -212, .2, 0, (85, 68))
    arch = twigs + skin(shape, pink, band + warts, (-128, -330, 40, 15, -52), 9) + holes + small
    return place(arch + place(mound(150, 24), -166) + place(mound(150, 24), 166), scale=.91)


@decoration(11)
def coral_organ():
    """Red pipes of different lengths with dark mouths."""
    red, drawn = colour("red"), ""
    for i, high in enumerate((126, 158, 188, 214, 188, 158, 126)):
        x = -90 + 30 * i
        mouth = fill(ellipse(x, -high, 11, 5), red.outline)
        drawn += skin(box(x - 16, -high - 7, 32, high, 9), red, line(f"M{x - 7},{-high + 12}V-20", red.light, 5, .7), width=6) + mouth
        drawn += fill(f"M{x - 7},{-high + 46}H{x + 7}L{x},{-high + 62}Z", red.outline)
    case = skin("M-118,-62Q0,-92 118,-62V-12Q0,2 -118,-12Z", "sand", line("M-104,-44Q0,-70 104,-44", colour("sand").dark, 5, .6),
                (-70, -54, 22, 5, -10), 7)
    return drawn + case + place(piece(2), 0, -40, .56, 0, (38, 40)) + mound(236, 12)


@decoration(12)
def clam_armchair():
    """The upper shell is the back, the lower one the seat."""
    shape, joints = fan(0, -112, 108)
    ribs = "".join(line(f"M0,-60L{x:.0f},{y:.0f}", LILAC.dark, 7, .5) for x, y in joints[1:-1])
    back = skin(shape, LILAC, ribs, (-40, -186, 28, 10, -24), 7)
    folds = line("M-66,-52Q-50,-30 -40,-18M0,-46V-16M66,-52Q50,-30 40,-18", LILAC.dark, 6, .5)
    seat = skin("M-104,-78C-112,-50 -84,-12 0,-12C84,-12 112,-50 104,-78Q0,-46 -104,-78Z", LILAC, folds, (-62, -52, 14, 6, 30), 7)
    cushion = skin("M-70,-92C-74,-108 -40,-114 0,-114C40,-114 74,-108 70,-92C74,-72 40,-64 0,-64C-40,-64 -74,-72 -70,-92Z", "coral",
                   gloss=(-30, -102, 22, 5, -4), width=6)
    feet = "".join(skin(circle(x, -7, 10), "gold", width=5) for x in (-56, 56))
    return place(feet + back + cushion + seat, scale=.94)


@decoration(13)
def coral_lamp():
    """Twisted coral carries a shade of glowing jelly."""
    light = f'<circle cx="0" cy="-180" r="60" fill="{glow("#FFE87A", 1)}"/>'
    stem = branches(["M-8,-10C-30,-50 26,-76 4,-132", "M10,-10C30,-56 -24,-80 -2,-132", "M-4,-60Q-34,-70 -42,-92",
                     "M8,-74Q34,-84 38,-104"], "coral", [15, 15, 9, 9])
    shade_drawn = ("M-34,-226Q0,-240 34,-226L66,-142C58,-128 46,-128 40,-138C32,-126 14,-126 8,-138C0,-126 -16,-126 -22,-138"
                   "C-30,-126 -56,-126 -66,-142Z")
    glowing = Colour("#FFFDE0", "#FFE45A", "#FFB52E", "#8A4A00")
    bubbles_in = "".join(dot(x, y, r, "#FFFFFF", .7) for x, y, r in ((-24, -170, 6), (14, -190, 5), (30, -158, 4)))
    return light + stem + skin(shade_drawn, glowing, bubbles_in, (-26, -204, 9, 20, 16), 7) + mound(130, 28)


@decoration(14)
def sponge_sofa():
    """Two soft seats full of holes."""
    tones = colour("yellow")

    def pores(places):
        return "".join(dot(x, y, r, tones.dark, .6) + dot(x + 1, y + 2, r * .6, tones.outline, .35) for x, y, r in places)

    back = skin("M-104,-60C-116,-150 -70,-176 -48,-166C-30,-184 30,-184 48,-166C70,-176 116,-150 104,-60Z", tones,
                pores(((-70, -138, 9), (-30, -152, 6), (20, -150, 9), (68, -134, 7), (-88, -100, 6), (90, -100, 7))),
                (-60, -156, 24, 7, -14), 7)
    seats = "".join(skin(box(x, -92, 84, 44, 20), tones, pores(((x + 22, -74, 6), (x + 58, -66, 5), (x + 40, -84, 4))),
                         (x + 28, -84, 16, 4, -4), 6) for x in (-85, 1))
    arms = "".join(place(skin("M-120,-12C-126,-70 -122,-100 -98,-100C-76,-100 -76,-78 -78,-12Z", tones,
                              pores(((-102, -70, 6), (-92, -40, 5), (-108, -36, 4))),
                              (-106, -90, 8, 4, -20), 7), 0, 0, (way, 1)) for way in (1, -1))
    base = skin("M-96,-56H96V-14Q0,-4 -96,-14Z", tones, pores(((-50, -34, 7), (0, -28, 6), (46, -36, 7))), width=7)
    return back + base + seats + arms


@decoration(15)
def shell_fountain():
    """Bubbles stream from bowl to bowl."""
    drawn = ""
    for y, width, tones in ((-44, 220, "coral"), (-108, 150, "sand"), (-162, 92, "coral")):
        half = width / 2
        bowl = (f"M{-half},{y}C{-half},{y + 40} {-half * .4:.0f},{y + 52} 0,{y + 52}C{half * .4:.0f},{y + 52} {half},{y + 40} {half},{y}"
                f"Q0,{y + 24} {-half},{y}Z")
        ribs = "".join(line(f"M{half * share:.0f},{y + 8}L{half * share * .3:.0f},{y + 50}", colour(tones).dark, 5, .55)
                       for share in (-.7, -.36, 0, .36, .7))
        drawn = (fill(ellipse(0, y, half, 12), "#BDF3FF", colour(tones).outline, 6)
                 + skin(bowl, tones, ribs, (-half * .55, y + 18, half * .2, 6, 24), 6) + drawn)
    jets = "".join(place(bubble(size), x, y) for x, y, size in
                   ((-10, -206, 20), (-26, -194, 14), (12, -224, 16), (-8, -238, 11), (46, -146, 16), (58, -126, 12), (-62, -142, 15),
                    (-74, -120, 11), (88, -84, 16), (102, -62, 12), (-106, -82, 15), (-116, -58, 11), (22, -196, 12)))
    return drawn + jets


@decoration(16)
def easel():
    """Its picture shows a smiling fish."""
    legs = branches(["M0,-222L-72,-4", "M0,-222L72,-4", "M0,-222V-30"], "wood", 12)
    canvas = fill("M-72,-196H72V-72H-72Z", linear("#BDF3FF", "#5CC6EE")) + fill("M-72,-98Q-20,-112 30,-98T72,-100V-72H-72Z", "#FFE6A8")
    painted = place(fish(mood="happy"), 4, -142, .56, -5, (85, 68)) + dot(50, -178, 5, "#FFFFFF", .8) + dot(58, -164, 3.4, "#FFFFFF", .8)
    sheet = box(-72, -196, 144, 124, 5)
    frame_drawn = (skin(box(-82, -206, 164, 144, 10), "sand", width=7) + cut(sheet, canvas + painted)
                   + line(sheet, colour("sand").outline, 3.5))
    ledge = skin(box(-78, -66, 156, 15, 6), "wood", width=6)
    blots = "".join(skin(circle(x, -70, 7), tones, width=4) for x, tones in ((-52, "red"), (-32, "yellow"), (-12, "blue")))
    return legs + frame_drawn + ledge + blots


# ---- Kelp Forest -------------------------------------------------------------------------------------------------

def moss(path):
    return skin(path, MOSS, width=5.5, rim=False)


@decoration(17)
def log_house():
    """Lies on its side; somebody lives behind the round door."""
    rings = "".join(line(ellipse(72, -66, r * .72, r), BARK.dark, 5, .5) for r in (20, 36))
    trunk = skin("M-112,-120C-80,-128 40,-128 72,-126C104,-122 104,-10 72,-6C30,-2 -80,-2 -112,-10C-126,-40 -126,-90 -112,-120Z", BARK,
                 line("M-104,-88H20M-110,-46H10M-60,-104H-10M-90,-24H-30", BARK.outline, 5, .4), width=7)
    end = skin(ellipse(72, -66, 38, 58), Colour("#FFE3B4", "#E3B272", "#B07C42", BARK.outline), rings, width=7)
    door = skin(circle(-36, -54, 34), "red", line("M-36,-92V-16M-56,-86V-24M-16,-86V-24", colour("red").dark, 4, .6),
                (-50, -74, 9, 5, -30), 6) + dot(-16, -52, 5, "#FFD85A")
    green = moss("M-116,-112C-100,-136 60,-140 84,-122C80,-106 66,-116 56,-104C44,-96 36,-112 24,-112C12,-96 -4,-112 -16,-108"
                 "C-30,-96 -40,-112 -54,-108C-70,-92 -84,-108 -94,-100C-106,-96 -118,-102 -116,-112Z")
    mushrooms = "".join(branches([f"M{x},-134V-150"], "sand", 7)
                        + skin(f"M{x - 15},-148Q{x},-176 {x + 15},-148Q{x},-142 {x - 15},-148Z", "red", dot(x - 3, -157, 2.6, "#FFFFFF"),
                                                                        width=5) for x in (-74, -46))
    return trunk + end + door + mushrooms + green


@decoration(18)
def tree_house():
    """512 wide: high between two stems of kelp, with a rope ladder."""
    def stem(x, way):
        leaves = "".join(place(skin("M0,0C16,-20 40,-20 56,-3C40,10 16,12 0,0Z", "kelp", line("M8,-2H44", colour("kelp").dark, 4, .6),
                                    width=6.5), x, y, (side * way, 1),
                         turn * side * way)
                         for y, side, turn in ((-90, 1, -14), (-170, -1, -10), (-330, -1, -26), (-420, 1, -34), (-440, -1, -50)))
        return branches([f"M{x},0C{x + 14 * way},-150 {x - 14 * way},-300 {x + 6 * way},-470"], "kelp", 34) + leaves

    ladder = ("".join(rope(f"M{x},-196V-20", 7) for x in (-26, 26))
              + "".join(skin(box(-34, y, 68, 11, 5), "wood", width=5) for y in range(-176, -20, 30)))
    floor_drawn = skin(box(-186, -216, 372, 30, 10), "wood", line("M-180,-201H180", colour("wood").dark, 4, .6), width=8)
    walls = skin(box(-118, -352, 236, 140, 8), "wood", "".join(line(f"M-118,{y}H118", colour("wood").dark, 5, .6)
                                                               for y in (-318, -284, -250)), width=8)
    door = skin("M-30,-214V-282Q-30,-312 0,-312Q30,-312 30,-282V-214Z", "teal", dot(18, -256, 5, "#FFD85A"), width=7)
    windows = "".join(fill(circle(x, -282, 22), radial((0, "#FFFBD0"), (1, "#FFC23C")), colour("wood").outline, 8)
                      + line(f"M{x},-304V-260M{x - 22},-282H{x + 22}", colour("wood").outline, 5) for x in (-74, 74))
    palm = skin("M0,-8C-40,-14 -86,8 -116,58C-80,62 -24,50 0,8Z", MOSS, line("M-12,4Q-56,16 -92,46", MOSS.dark, 5, .6), width=7)
    roof = "".join(place(palm, 0, -432, (1.2 * way, 1.2), turn * way) for turn in (8, -10, -30) for way in (1, -1))
    rail = "".join(skin(box(x, -252, 11, 42, 4), "wood", width=5) for x in (-174, 163))
    return place(stem(-184, -1) + stem(184, 1) + ladder + walls + door + windows + roof + floor_drawn + rail, scale=.97)


@decoration(19)
def stone_frog():
    """Has waited here for a long time."""
    stone = colour("stone")
    legs = "".join(place(skin("M-60,0C-112,-4 -118,-62 -78,-76C-50,-70 -40,-30 -44,0Z", stone, gloss=(-88, -54, 12, 6, -40), width=7), 0,
                         0, (way, 1)) for way in (1, -1))
    body_shape = "M0,-140C56,-140 84,-100 78,-52C74,-14 40,0 0,0C-40,0 -74,-14 -78,-52C-84,-100 -56,-140 0,-140Z"
    bumps = "".join(skin(circle(x, -140, 25), stone, width=7) + fill(circle(x, -140, 14), "#F2F8FC", stone.outline, 4)
                    + dot(x + 2, -138, 8, INK) + dot(x - 2, -142, 3, "#FFFFFF")
                    + fill(f"M{x - 16},-142A15,15 0 0 1 {x + 16},-142Z", stone.middle, stone.outline, 4) for x in (-42, 42))
    smile_line = line("M-54,-88Q0,-48 54,-88", stone.outline, 7)
    feet = "".join(skin(f"M{x - 26},0Q{x - 30},-18 {x - 12},-16Q{x},-26 {x + 12},-16Q{x + 30},-18 {x + 26},0Z", stone, width=6)
                   for x in (-34, 34))
    cracks = line("M50,-36l14,8l-4,14M-62,-64l-8,12", stone.outline, 4, .5)
    green = moss("M-30,-138C-30,-168 -10,-178 2,-172C18,-182 32,-164 30,-140C22,-128 14,-138 6,-130C-4,-124 -12,-136 -30,-138Z")
    flower = "".join(dot(*point(10, -178, 7, angle), 5.4, "#FFFFFF") for angle in range(0, 360, 72)) + dot(10, -178, 4.4, "#FFC61A")
    return legs + skin(body_shape, stone, cracks + belly(0, -16, 40, 20, "#E6EEF4"), width=7) + bumps + smile_line + feet + green + flower


@decoration(20)
def kelp_swing():
    """Hangs from a branch on ropes of kelp."""
    posts = branches(["M-96,0C-100,-80 -90,-150 -94,-216", "M96,0C100,-80 90,-150 94,-216", "M-106,-204Q0,-232 106,-204"], "wood",
                     [17, 17, 19])
    ropes = "".join(line(f"M{x},-212V-66", colour("kelp").outline, 10) + line(f"M{x},-212V-66", colour("kelp").middle, 5)
                    for x in (-44, 44))
    leaves = "".join(place(skin("M0,0C8,-12 24,-12 32,0C24,8 8,8 0,0Z", "kelp", width=4.5), x, y, (way, 1), 20) for x, y, way in
                     ((-44, -170, -1), (-44, -120, 1), (44, -150, 1), (44, -100, -1), (-94, -200, -1), (94, -190, 1)))
    seat = skin(box(-62, -74, 124, 20, 8), "wood", line("M-54,-64H54", colour("wood").dark, 4, .6), width=6)
    return place(posts + ropes + leaves + seat + place(mound(60, 16), -96) + place(mound(60, 16), 96), scale=.94)


@decoration(21)
def stump_table():
    """Laid for two with acorn cups and a leaf."""
    trunk = "M-76,-92C-70,-60 -78,-30 -104,0H-40L-28,-14L-10,0H24L40,-16L56,0H104C78,-30 70,-60 76,-92Z"
    top = skin(ellipse(0, -96, 84, 26), Colour("#FFE3B4", "#E3B272", "#B07C42", BARK.outline),
               "".join(line(ellipse(0, -96, r, r * .3), BARK.dark, 4, .45) for r in (22, 46, 66)), width=7)
    plate_leaf = skin("M-34,-94C-20,-112 22,-114 40,-100C24,-86 -14,-82 -34,-94Z", "kelp",
                      line("M-24,-96L30,-100", colour("kelp").dark, 4, .7), width=5)
    berries = "".join(skin(circle(x, y, 8), "red", width=4.5, gloss=(x - 2, y - 3, 2.6, 1.6, -20))
                      for x, y in ((-4, -104), (10, -108), (6, -98)))
    cups = "".join(skin(f"M{x - 16},-118H{x + 16}C{x + 16},-98 {x + 8},-92 {x},-92C{x - 8},-92 {x - 16},-98 {x - 16},-118Z", "wood",
                        width=5.5)
                   + fill(ellipse(x, -118, 17, 5.5), "#7FE7FF", colour("wood").outline, 4.5) for x in (-54, 58))
    return skin(trunk, BARK, line("M-50,-76Q-52,-40 -64,-14M0,-66V-20M50,-76Q52,-40 62,-14", BARK.outline, 5, .45),
                width=7) + top + plate_leaf + berries + cups + moss(
        "M-106,0C-96,-22 -70,-22 -60,0Z")


@decoration(22)
def mailbox():
    """A snail rests on it."""
    post = skin(box(-11, -120, 22, 120, 6), "wood", line("M-3,-110V-8", colour("wood").dark, 4, .5), width=6.5)
    shape = "M-80,-116V-158C-80,-190 -60,-200 -40,-200H46C70,-200 82,-184 82,-158V-116Z"
    front = skin("M-84,-114V-158C-84,-186 -70,-200 -50,-200C-30,-200 -16,-186 -16,-158V-114Z", "coral", width=6.5)
    slot = (fill(box(-68, -156, 36, 10, 5), colour("red").outline)
            + skin(box(-63, -168, 27, 17, 3), "white", line("M-59,-164L-50,-157L-41,-164", "#B4AECF", 2.6), width=4))
    flag = branches(["M50,-150V-206"], "stone", 5) + skin("M50,-208H82V-188H50Z", "yellow", width=5)
    snail = place(skin(circle(24, -222, 17), "teal", line("M24,-222a4,4 0 0 1 8,2a9,9 0 0 1 -16,2a12,12 0 0 1 20,-10",
                                                          colour("teal").outline, 3.4), width=5), -8, 0)
    foot_drawn = skin("M-24,-202C-26,-214 -18,-222 -10,-218C-2,-214 0,-206 34,-206Q38,-200 34,-198H-20Z", "sand", width=5)
    stalks = branches(["M-16,-216L-20,-230", "M-10,-218L-8,-232"], "sand", 3.4) + eye(-20, -232, 5) + eye(-7, -234, 5)
    return place(post + skin(shape, "red", gloss=(26, -188, 26, 6, 0), width=7) + front + slot + flag + stalks + snail + foot_drawn
                 + mound(120, 26), scale=.95)


@decoration(23)
def leaf_hammock():
    """A big leaf between two forked sticks."""
    sticks = branches(["M-96,0L-86,-150M-86,-150L-104,-176M-86,-150L-70,-178", "M96,0L86,-150M86,-150L104,-176M86,-150L70,-178"], "wood",
                      14)
    bed = "M-92,-142C-60,-70 60,-70 92,-142C86,-96 60,-44 0,-44C-60,-44 -86,-96 -92,-142Z"
    veins = line("M-84,-128C-50,-56 50,-56 84,-128M-40,-82L-30,-54M0,-74V-48M40,-82L30,-54", colour("kelp").dark, 5, .6)
    pillow = skin("M-74,-118C-62,-132 -40,-118 -36,-98C-46,-86 -64,-92 -74,-118Z", "yellow", width=5.5)
    ropes = rope("M-90,-146L-86,-158", 8) + rope("M90,-146L86,-158", 8)
    return place(sticks + pillow + skin(bed, "kelp", veins, (-44, -78, 20, 5, 34), 7) + ropes + place(mound(64, 16), -96)
                 + place(mound(64, 16), 96), scale=.94)


@decoration(24)
def basket_lantern():
    """Warm light falls through its weave."""
    stick = branches(["M-46,0C-60,-110 -50,-216 10,-220C36,-220 44,-206 44,-192"], "wood", 14)
    light = f'<circle cx="44" cy="-126" r="76" fill="{glow("#FFD85A", 1)}"/>'
    shape = "M12,-164H76C96,-140 96,-106 76,-80H12C-8,-106 -8,-140 12,-164Z"
    glowing = Colour("#FFFBD0", "#FFD85A", "#F5A623", "#6B3C00")
    weave = ("".join(line(f"M-6,{y}Q44,{y + 12} 94,{y}", "#8A5526", 6, .85) for y in (-150, -130, -110, -92))
             + line("M20,-166Q8,-122 20,-78M44,-166V-78M68,-166Q80,-122 68,-78", "#8A5526", 6, .85))
    caps = skin(box(8, -176, 72, 16, 7), "wood", width=6) + skin(box(8, -86, 72, 16, 7), "wood", width=6)
    return light + stick + rope("M44,-196V-172", 6) + skin(shape, glowing, weave, width=7) + caps + place(mound(110, 26), -36)
