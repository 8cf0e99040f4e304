"""Decorations of the Moonlit Meadow and the Rainbow Crown."""

from art.decor_grotto import shining
from art.decorations import decoration
from art.kit import *

SILVER = Colour("#FFFFFF", "#D6E2F4", "#93A8CC", "#4D5F88")
MOONSTONE = Colour("#FFFFFF", "#EDF2FC", "#AFBEDC", "#56688E")
RAINBOW = ("red", "orange", "yellow", "green", "teal", "blue", "purple")


def crescent(r):
    """A moon that opens to the right, around (0, 0)."""
    return (f"M{r * .34:.1f},{-r * .94:.1f}A{r},{r} 0 1 0 {r * .34:.1f},{r * .94:.1f}"
            f"A{r * .8:.1f},{r * .8:.1f} 0 1 1 {r * .34:.1f},{-r * .94:.1f}Z")


# ---- Moonlit Meadow ----------------------------------------------------------------------------------------------

@decoration(87)
def moon_gate():
    """512 wide: a round gate of white stone."""
    ring = circle(0, -236, 224) + "M-138,-236a138,138 0 1 0 276,0a138,138 0 1 0 -276,0Z"
    joints = "".join(line("M%.0f,%.0fL%.0f,%.0f" % (*point(0, -236, 146, angle), *point(0, -236, 218, angle)), MOONSTONE.dark, 7, .55)
                     for angle in range(15, 375, 30))
    craters = "".join(dot(*point(0, -236, 182, angle), r, MOONSTONE.dark, .45)
                      for angle, r in ((36, 14), (64, 8), (130, 11), (172, 15), (214, 9), (250, 13), (306, 10), (340, 15)))
    veil = f'<circle cx="0" cy="-236" r="138" fill="{radial((0, "#FFFFFF", .75), (.7, "#D3E0F8", .5), (1, "#A9C0F2", .3))}"/>'
    gleams = "".join(sparkle(x, y, r) for x, y, r in ((-60, -290, 16), (50, -200, 12), (20, -330, 10), (-30, -170, 9)))
    shell_foot = "".join(skin(polygon([(x - 70, 0), (x - 58, -52), (x + 58, -52), (x + 70, 0)], 9), MOONSTONE, width=8)
                         for x in (-116, 116))
    return place(veil + gleams + f'<g fill-rule="evenodd">{skin(ring, MOONSTONE, joints + craters, (-120, -398, 46, 15, -38), 9)}</g>'
                 + shell_foot, scale=.98)


@decoration(88, hanging=True)
def hanging_stars():
    """Silver, on thin threads, around a small moon."""
    bar_drawn = skin(box(-104, -226, 208, 14, 7), SILVER, gloss=(-50, -222, 30, 3, 0), width=6)
    threads, things = "", ""
    for i, (x, long) in enumerate(((-88, 70), (-50, 126), (-4, 90), (44, 142), (86, 78))):
        threads += line(f"M{x},-214V{-214 + long}", "#FFFFFF", 3)
        if i == 2:
            things += shining(x, -112, 60, "#FFF6C8", .8) + place(skin(crescent(32), "yellow", width=6), x + 4, -100, 1, -20)
        else:
            size = (.34, .44, 0, .46, .32)[i]
            things += (shining(x, -204 + long + 14, 40, "#FFFFFF", .6)
                       + place(gold_star(SILVER), x, -214 + long + 106 * size / 2, size, (-8, 6, 0, -6, 10)[i], (50, 54)))
    return threads + bar_drawn + things


@decoration(89)
def star_tent():
    """Light shines out of it."""
    blue = colour("blue")
    stars = "".join(place(fill(plump_star(0, 0, 13), "#FFE45A", blue.outline, 3), x, y, size, turn) for x, y, size, turn in
                    ((-48, -64, 1, 10), (56, -60, 1, -12), (-26, -126, .8, 0), (34, -120, .8, 20), (-78, -26, .8, -20), (84, -24, .8, 14)))
    shape = "M0,-196C-24,-120 -70,-40 -114,-6Q0,12 114,-6C70,-40 24,-120 0,-196Z"
    opening = fill("M0,-128C-10,-84 -24,-36 -40,2H40C24,-36 10,-84 0,-128Z",
                   radial((0, "#FFFDE0"), (1, "#FFC23C"), centre=(.5, .8), radius=.8), blue.outline, 6)
    flaps = (skin("M0,-132C-16,-84 -34,-36 -60,0L-30,3C-16,-34 -4,-84 0,-132Z", blue, width=5.5)
             + skin("M0,-132C16,-84 34,-36 60,0L30,3C16,-34 4,-84 0,-132Z", blue, width=5.5))
    top = branches(["M0,-190V-212"], "gold", 6) + place(skin(crescent(11), "yellow", width=4.5), 0, -222, 1, -20)
    return shining(0, -40, 48, "#FFD85A", .6) + top + skin(shape, blue, stars, (-30, -120, 6, 26, 26), 7) + opening + flaps


@decoration(90)
def moon_lamp():
    stand = branches(["M-30,-10C-84,-60 -84,-190 -10,-214Q12,-220 16,-196"], SILVER, 12)
    thread = line("M16,-198V-172", "#FFFFFF", 3.4)
    lamp = shining(20, -118, 98, "#FFF0A0", .9) + place(skin(crescent(54), "yellow", dot(-34, 10, 6, colour("yellow").dark, .5)
                                                             + dot(-24, -26, 4, colour("yellow").dark, .5),
                                                             (-36, -20, 6, 15, 24), 7), 26, -118, 1, -12)
    face = place(eye(-26, -6, 6, (.1, .05), "closed", "yellow") + smile(-16, 14, 12, "yellow", 4), 26, -118, 1, -12)
    return stand + thread + lamp + face + place(skin("M-62,0C-62,-18 -34,-26 0,-26C34,-26 62,-18 62,0Z", SILVER, width=6.5), -26, 0)


@decoration(91)
def little_windmill():
    """The current turns its blue sails."""
    tower = skin("M-40,0L-26,-134H26L40,0Z", "white", line("M-34,-46H34M-30,-92H30", "#B4AECF", 5, .5), (-14, -84, 5, 30, 5), 7)
    cap = skin("M-34,-130C-34,-164 -16,-174 0,-174C16,-174 34,-164 34,-130Z", "coral", gloss=(-12, -160, 9, 4, -24), width=6.5)
    door = fill("M-13,0V-28Q-13,-42 0,-42Q13,-42 13,-28V0Z", "#8A5526", "#4A2A10", 5) + fill(circle(0, -80, 9), "#FFE45A", "#67618A", 5)
    sail = (branches(["M0,0V-92"], "wood", 6)
            + skin("M4,-26H32V-92H4Z", "blue", line("M4,-48H32M4,-70H32M18,-92V-26", "#FFFFFF", 3, .7), width=5))
    return (tower + door + cap + "".join(place(sail, 0, -138, .93, turn) for turn in (22, 112, 202, 292))
            + skin(circle(0, -138, 11), "gold", width=5.5))


@decoration(92)
def story_book():
    """Open; its picture of a ship glows."""
    cover = skin("M-118,-150L-110,-6Q-50,-22 0,-4Q50,-22 110,-6L118,-150Q50,-166 0,-146Q-50,-166 -118,-150Z", "purple", width=7)
    pages = "".join(place(skin("M0,-140Q50,-160 108,-146L102,-18Q48,-30 0,-14Z", "sand", width=5), 0, 0, (way, 1)) for way in (1, -1))
    lines_on = line("M-88,-118Q-56,-128 -22,-120M-88,-98Q-56,-108 -22,-100M-86,-78Q-56,-88 -22,-80M-86,-58Q-56,-68 -40,-64",
                    colour("sand").dark, 6, .9)
    light = shining(50, -116, 74, "#FFF0A0", .95)
    sea_on = fill("M16,-58q10,-9 20,0t20,0t20,0t20,0V-34Q50,-42 16,-30Z", colour("blue").middle)
    ship = (skin("M26,-66H88C82,-46 72,-42 56,-42C40,-42 32,-48 26,-66Z", "red", width=4.5) + branches(["M56,-66V-140"], "wood", 4.5)
            + skin("M60,-134C84,-118 84,-92 64,-76Q70,-104 60,-134Z", "white", width=4.5)
            + skin("M52,-128C34,-112 32,-92 46,-76Q46,-104 52,-128Z", "white", width=4.5))
    gleams = sparkle(20, -176, 10) + sparkle(92, -190, 13) + sparkle(66, -214, 8)
    return cover + pages + lines_on + light + sea_on + ship + gleams + line("M0,-142V-10", colour("sand").outline, 5)


@decoration(93)
def music_box():
    """A silver seahorse turns to its tune."""
    lid = skin("M-84,-84L-100,-166H72L88,-84Z", "wood", fill("M-74,-92L-88,-156H62L76,-92Z", colour("coral").middle)
               + line("M-60,-110Q-20,-140 40,-116", colour("coral").light, 5, .6), width=7)
    plate_drawn = (fill(ellipse(0, -84, 82, 17), colour("coral").dark, colour("wood").outline, 5)
                   + skin(ellipse(0, -88, 30, 8), "gold", width=5))
    silver = SILVER
    tail = branches(["M-4,-112C-12,-98 2,-88 10,-96C14,-102 8,-108 4,-104"], silver, 8)
    trunk = skin("M-10,-160C-22,-138 -16,-116 -2,-108C16,-110 22,-130 16,-148Z", silver,
                 line("M-14,-134Q0,-126 18,-132M-12,-120Q0,-114 12,-118", silver.dark, 3.4, .7), width=5.5)
    head = skin("M-16,-176C-16,-196 10,-202 20,-186C28,-184 36,-184 40,-180Q42,-172 36,-170H18C10,-158 -14,-160 -16,-176Z", silver,
                gloss=(-4, -188, 6, 2.6, -20), width=5.5)
    crest = skin("M-14,-184L-20,-198L-6,-196L-2,-208L8,-198L18,-200L14,-188Z", silver, width=4.5)
    sea_horse = tail + trunk + crest + head + eye(8, -180, 5.6, (.1, 0), tones=silver)
    front = skin(box(-92, -86, 184, 86, 10), "wood", line("M-86,-44H86", colour("wood").dark, 5, .5), (-60, -76, 20, 4.5, 0), 7)
    heart_on = place(heart("coral"), 0, -42, .34, 0, (50, 48))
    crank = branches(["M94,-46H110V-66"], "gold", 6) + skin(circle(110, -72, 8), "coral", width=5)
    tones = "".join(place(fill("M0,0a7,5.4 0 1 0 12,-2V-30L26,-26V-34L8,-40V-8Q0,-8 0,0Z", "#FFFFFF", INK, 4), x, y, size, turn)
                    for x, y, size, turn in ((-72, -184, .8, -10), (58, -194, .9, 8)))
    return lid + plate_drawn + sea_horse + place(front, 0, 0) + heart_on + crank + tones


# ---- Rainbow Crown -----------------------------------------------------------------------------------------------

@decoration(94)
def rainbow_castle():
    """512 wide: seven coloured towers with golden flags."""
    white = Colour("#FFFFFF", "#FFF6E4", "#DCC6A8", "#7A5A3C")

    def tower(x, high, wide, tones):
        half = wide / 2
        roof = skin(f"M{x - half - 12},{-high}Q{x - 8},{-high - wide * .5:.0f} {x},{-high - wide * 1.3:.0f}"
                    f"Q{x + 8},{-high - wide * .5:.0f} {x + half + 12},{-high}Z", tones,
                    gloss=(x - half * .3, -high - wide * .35, 5, 15, 20), width=7)
        tip = -high - wide * 1.3
        flag = (branches([f"M{x},{tip + 4:.0f}V{tip - 26:.0f}"], "gold", 4)
                + skin(f"M{x + 2},{tip - 28:.0f}L{x + 26},{tip - 20:.0f}L{x + 2},{tip - 10:.0f}Z", "gold", width=4))
        window = fill(f"M{x - 9},{-high + 62}V{-high + 40}Q{x - 9},{-high + 28} {x},{-high + 28}"
                      f"Q{x + 9},{-high + 28} {x + 9},{-high + 40}V{-high + 62}Z", "#FFD85A", white.outline, 5)
        return flag + skin(box(x - half, -high, wide, high, 5), white, line(f"M{x - half},{-high + 14}h{wide}", colour(tones).middle, 8,
                                                                            .8), width=7) + roof + window

    towers = "".join(tower(x, high, wide, tones) for x, high, wide, tones in
                     ((0, 330, 72, "purple"), (-78, 274, 62, "blue"), (78, 274, 62, "teal"), (-142, 216, 60, "green"),
                      (142, 216, 60, "yellow"), (-204, 150, 58, "orange"), (204, 150, 58, "red")))
    battlements = "M-176,0V-128h26v16h22v-16h26v16h22v-16h26v16h22v-16h26v16h22v-16h26v16h22v-16h26v16h22v-16h26V0Z"
    wall = skin(battlements, white, line("M-170,-64H170", white.dark, 6, .45), width=8)
    gate = (fill("M-44,0V-62Q-44,-98 0,-98Q44,-98 44,-62V0Z", "#8A5526", white.outline, 8)
            + line("M-20,-90V0M0,-96V0M20,-90V0", "#4A2A10", 5, .6) + dot(-8, -42, 5, "#FFD85A") + dot(8, -42, 5, "#FFD85A"))
    bows = "".join(line(f"M{-58 - 7 * i},-62A{58 + 7 * i},{58 + 7 * i} 0 0 1 {58 + 7 * i},-62", colour(tones).middle, 7.6)
                   for i, tones in enumerate(reversed(RAINBOW[::2])))
    return place(towers + wall + bows + gate, scale=.98)


@decoration(95)
def crown_fountain():
    """Rainbow bubbles rise from it."""
    balls = ""
    for i, (x, y, r) in enumerate(((0, -206, 17), (-34, -186, 13), (36, -190, 14), (-60, -212, 11), (62, -218, 11), (-16, -166, 11),
                                   (18, -160, 10), (-84, -178, 9), (86, -182, 9))):
        tones = colour(RAINBOW[i % 7])
        balls += (fill(circle(x, y, r), radial((0, "#FFFFFF", .5), (.7, tones.light, .7), (1, tones.middle)), "#FFFFFF", 3)
                  + dot(x - r * .34, y - r * .36, r * .24, "#FFFFFF"))
    crown_shape = "M-92,-30L-108,-130L-64,-92L-42,-146L0,-98L42,-146L64,-92L108,-130L92,-30Q0,-4 -92,-30Z"
    jewels = "".join(skin(circle(x, y, r), tones, width=4.5, gloss=(x - 3, y - 3, 3, 1.8, -20))
                     for x, y, r, tones in ((-56, -50, 10, "red"), (0, -42, 13, "teal"), (56, -50, 10, "green")))
    tips = "".join(skin(circle(x, y, 9), "white", width=4.5) for x, y in ((-108, -134), (-42, -150), (42, -150), (108, -134)))
    water_in = fill(ellipse(0, -102, 60, 14), "#BDF3FF", colour("blue").middle, 4)
    base = skin("M-96,-34Q0,-8 96,-34L102,-8Q0,16 -102,-8Z", "white", width=7)
    return balls + water_in + skin(crown_shape, "gold", jewels, (-60, -80, 9, 17, 14), 7) + tips + base


@decoration(96)
def carousel():
    """Three painted seahorses under a striped roof."""
    roof = "M-112,-138Q-60,-168 0,-214Q60,-168 112,-138Q0,-118 -112,-138Z"
    stripes = "".join(fill(f"M0,-216L{a},-126L{a + 32},-122Z", colour("red").middle) for a in (-112, -48, 16, 80))
    scallops = "".join(skin(f"M{x - 16},-138V-124A16,13 0 0 0 {x + 16},-124V-138Z", ("red", "white")[i % 2], width=5)
                       for i, x in enumerate(range(-96, 112, 32)))
    poles = "".join(line(f"M{x},-132V-26", colour("gold").outline, 9) + line(f"M{x},-132V-26", colour("gold").light, 4.5)
                    for x in (-66, 0, 66))
    riders = (place(baby_seahorse("happy"), -68, -72, 1.12, -4, (20, 30)) + place(baby_seahorse(), 0, -84, 1.12, 4, (20, 30))
              + place(baby_seahorse("happy"), 66, -72, 1.12, -4, (20, 30)))
    deck = skin("M-108,-30Q0,-12 108,-30V-8Q0,14 -108,-8Z", "coral", "".join(dot(x, -8 + 6 * (1 - (x / 100) ** 2), 5, "#FFE45A")
                                                                             for x in range(-84, 100, 28)), width=7)
    top = skin(circle(0, -218, 10), "gold", width=5)
    return place(poles + riders + deck + skin(roof, "white", stripes, (-40, -172, 16, 6, -36), 7) + scallops + top, scale=.98)


@decoration(97)
def golden_trident():
    shaft = branches(["M0,-20V-160"], "gold", 14)
    prongs = branches(["M-46,-196C-52,-150 -30,-138 0,-138C30,-138 52,-150 46,-196"], "gold", 13)
    tips = "".join(skin(f"M{x - 15},{y + 14}L{x},{y - 22}L{x + 15},{y + 14}Q{x},{y + 4} {x - 15},{y + 14}Z", "gold", width=6)
                   for x, y in ((-46, -198), (46, -198), (0, -210)))
    middle = branches(["M0,-150V-196"], "gold", 13)
    rings = skin(box(-14, -124, 28, 13, 5), "gold", width=5) + skin(circle(0, -138, 14), "teal", gloss=(-4, -143, 5, 3, -24), width=5.5)
    stone = skin("M-92,0C-96,-34 -70,-56 -40,-50C-24,-76 30,-74 42,-48C74,-54 98,-30 94,0Z", "white",
                 line("M-50,-26l18,-10M36,-20l16,-8", "#B4AECF", 5, .7), (-34, -46, 16, 6, -20), 7)
    return (shining(0, -140, 104, "#FFF0A0", .8) + shaft + prongs + middle + tips + rings + stone + sparkle(64, -166, 12)
            + sparkle(-70, -150, 9))


@decoration(98)
def bubble_balloon():
    """A wicker basket hangs from one huge bubble."""
    r, drawn = 86, ""
    for i, tones in enumerate(RAINBOW):
        (x0, y0), (x1, y1), bend = point(0, -146, 76 - 5 * i, 8), point(0, -146, 76 - 5 * i, 104), 76 - 5 * i
        drawn += line(f"M{x0:.1f},{y0:.1f}A{bend},{bend} 0 0 1 {x1:.1f},{y1:.1f}", colour(tones).middle, 5.4, .5)
    ball = fill(circle(0, -146, r), radial((0, "#FFFFFF", .15), (.6, "#E9DCFF", .3), (.85, "#9BE4FF", .6), (1, "#FFFFFF", .95)), "#5C8FD0",
                5)
    gleam = line("M-62,-156A66,66 0 0 1 -22,-208", "#FFFFFF", 12, .9) + dot(-66, -132, 6, "#FFFFFF", .9)
    ropes = rope("M-46,-74L-26,-40", 5) + rope("M46,-74L26,-40", 5) + rope("M0,-62V-40", 5)
    basket = skin("M-34,-42H34L27,0H-27Z", Colour("#FFE3A8", "#DDA85A", "#A06A2C", "#553011"),
                  line("M-30,-28q7,5 15,0t15,0t15,0t15,0M-28,-13q7,5 14,0t14,0t14,0t14,0", "#A06A2C", 4, .8), width=6)
    return ball + drawn + gleam + ropes + basket + skin(box(-40, -48, 80, 11, 5), "wood", width=5)


@decoration(99)
def confetti_cannon():
    bits = ""
    for i, (x, y, turn) in enumerate(((20, -196, 20), (52, -214, -30), (84, -190, 50), (66, -160, 10), (104, -150, -20), (34, -166, 70),
                                      (96, -216, 15), (8, -222, -50), (110, -118, 40), (-6, -180, 30), (82, -132, -60), (48, -188, 0))):
        bits += place(skin(box(-9, -5, 18, 10, 3), RAINBOW[i % 7], width=3.4, rim=False), x, y, 1, turn)
    streamers = "".join(line(path, colour(tones).outline, 9) + line(path, colour(tones).middle, 5)
                        for path, tones in (("M36,-128q18,-10 10,-30t14,-30", "coral"), ("M52,-118q22,2 26,-18t28,-10", "teal")))
    barrel = "M-84,-66L18,-142L56,-92L-48,-18C-76,-8 -100,-42 -84,-66Z"
    stripes = "".join(place(fill("M-10,-90H10V90H-10Z", colour("red").middle), x, y, 1, -36)
                      for x, y in ((-52, -52), (-20, -76), (12, -100)))
    mouth = place(skin(ellipse(0, 0, 15, 35), "gold", width=6) + fill(ellipse(2, 0, 8, 24), "#5E1A3A"), 38, -118, 1, -37)
    spokes = "".join(line("M-28,-36L%.0f,%.0f" % point(-28, -36, 30, angle), colour("wood").outline, 5, .6) for angle in range(0, 360, 45))
    wheel = skin(circle(-28, -36, 35), "wood", width=7) + spokes + skin(circle(-28, -36, 10), "gold", width=5)
    return (bits + streamers + skin(barrel, "white", stripes, (-40, -82, 18, 5, -36), 7) + mouth + wheel
            + skin("M-104,0L-84,-22H-60L-70,0Z", "wood", width=5.5))


@decoration(100)
def great_cup():
    """The prize of all prizes."""
    gold = colour("gold")
    handles = ""
    for way in (1, -1):
        swimmer = (fill(FISH_MARK, gold.outline, gold.outline, 30)
                   + fill(FISH_MARK, linear("#FFF0A0", "#FFC630", "#D98A10"), "#FFC630", 4) + dot(112, 54, 9, gold.outline))
        handles += place(branches(["M54,-186C104,-196 104,-128 40,-112"], "gold", 11) + place(swimmer, 88, -166, .27, 66, (66, 66)),
                         scale=(way, 1))
    bowl = "M-66,-214H66C70,-138 46,-96 14,-88V-66H-14V-88C-46,-96 -70,-138 -66,-214Z"
    emblem = place(gold_star("coral"), 0, -156, .5, 0, (50, 54))
    rim = skin(box(-76, -224, 152, 18, 8), "gold", gloss=(-34, -219, 26, 3.6, 0), width=6.5)
    knob = skin(circle(0, -66, 13), "gold", width=5.5)
    foot_drawn = skin("M-46,-34C-40,-54 40,-54 46,-34Z", "gold", width=6)
    marble = skin(box(-68, -36, 136, 36, 7), Colour("#FFFFFF", "#EFEADF", "#B9B4B6", "#6B6A7E"),
                  line("M-50,-28l26,18M6,-30l30,22", "#B9B4B6", 4, .6), width=7)
    return (shining(0, -150, 98, "#FFF0A0", .6) + handles + skin(bowl, "gold", gloss=(-42, -166, 8, 28, 8), width=7) + emblem + rim + knob
            + foot_drawn + marble)
