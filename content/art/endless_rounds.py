"""The extra rounds after the last level: three gift boxes, the tube that fills up to them, and the pictures of the voyage."""
from art.eggs import LOWER, UPPER, shell_part
from art.kit import *
from art.puppet import Joint, Puppet, breath, limb, poses, swing
from art.registry import clip, clips
from art.splash import BUBBLE, SPARK, flash, scatter, soft_light
from art.timeline import Clip, Key, Layer, Part, Sequence, Text, breathe, still

# ---- gift boxes; the origin is their centre ----------------------------------------------------------------------

BOXES = {1: ("coral", "white"), 2: ("blue", "white"), 3: ("gold", "red")}
SIZES = {1: (260, 240), 2: (260, 240), 3: (280, 260)}


def bow(kind):
    """On the lid: a fan shell, a pearl between loops, or a crown."""
    ribbon = BOXES[kind][1]
    loops = "".join(place(skin("M0,0C-10,-26 -44,-34 -50,-16C-54,0 -24,6 0,0Z", ribbon, gloss=(-32, -16, 10, 4, 16)), 0, 0, (way, 1))
                    for way in (1, -1))
    if kind == 1:
        shape, joints = fan(0, -16, 27)
        ribs = "".join(line(f"M0,-2L{x:.1f},{y:.1f}", colour("yellow").dark, 3, .7) for x, y in joints[1:-1])
        return loops + skin(shape, "yellow", ribs, (-9, -32, 8, 3.6, -20))
    if kind == 2:
        return loops + place(piece(5), 0, -8, .62, 0, (38, 38))
    return loops + place(king_crown(0), 0, 2, .82, 0, (104, 52))


def gift_front(kind):
    """The box without its lid, its upper edge at y = -30."""
    tones, ribbon = BOXES[kind]
    band = fill("M-14,-40H14V80H-14Z", colour(ribbon).middle) + line("M-14,-40V80M14,-40V80", colour(ribbon).outline, 4)
    dots_on = "".join(dot(x, y, 6, colour(tones).light, .7) for x, y in ((-52, -4), (-34, 30), (-56, 52), (52, 6), (36, 38), (58, 56)))
    return skin(box(-74, -32, 148, 100, 12), tones, dots_on + band + fill("M-80,-40H80V-18H-80Z", colour(tones).outline, opacity=.3),
                width=6)


def gift_lid(kind):
    """The lid with its bow; its lower edge lies on the box."""
    tones, ribbon = BOXES[kind]
    band = fill("M-14,-60H14V0H-14Z", colour(ribbon).middle) + line("M-14,-60V0M14,-60V0", colour(ribbon).outline, 4)
    return skin(box(-84, -54, 168, 32, 10), tones, band, (-46, -46, 22, 4, 0), 6) + place(bow(kind), 0, -54)


def closed_gift(kind):
    return gift_front(kind) + gift_lid(kind)


@clips("egl", "Gift{}", BOXES)
def opening_gift(kind):
    """Drops in and wobbles, the lid flies off, then it stands open and glows."""
    tones = colour(BOXES[kind][0])
    back = limb(skin(box(-74, -44, 148, 26, 10), tones, fill(box(-66, -38, 132, 30, 6), tones.outline), width=6), 100)
    light = Part(soft_light(250, "#FFF0A0"), 250, 250, density=1)
    gift = Puppet(Joint("back", back, 0, 0, "box"), Joint("light", light, 0, -52, "box", False),
                  Joint("box", limb(gift_front(kind), 100), 0, 34), Joint("lid", limb(gift_lid(kind), 120), 0, 0, "box"))
    drops = poses((1, 0, -190, 0, 1), (6, 0, 0, 0, (1.14, .86)), (9, 0, -12, 0, (.95, 1.06)), (12, 0, 0, -6, 1), (15, 0, 0, 5, 1),
                  (18, 0, 0, -3, 1), (20, 0, 0, 0, (1.06, .93)), (23, 0, 0, 0, (.96, 1.06)), (27, 0, 0, 0, 1), ease="out")
    flies = [Key(21, 0, 0, 1, 0, 1, "out"), Key(28, 40, -70, 1.05, 34), Key(36, 96, -30, .9, 96, .6), Key(40, 112, 10, .8, 120, 0)]
    glows = [Key(21, 0, 0, .3, 0, 0, "out"), Key(28, scale=1, alpha=1), Key(44, scale=.86, ease="inOut"), Key(60, scale=1, ease="inOut"),
             Key(75, scale=.9)]
    gleams = [layer for i in range(3)
              for layer in scatter(f"gleam{i}", [SPARK], 0, -30, 90, 18, 30 + 13 * i, 5, (.4, .9), -16, (200, 340), i + kind)]
    stars = [Part(place(gold_star(), scale=.34), 34, 36), SPARK]
    return Clip(*SIZES[kind], [gift.play(
        "open", 75, {"light": [(21, "")], "lid": [(1, ""), (41, None)]}, box=drops, lid=flies, light=glows,
        before=[flash(0, -10, 1.3, 20, 9), *scatter("burst", stars, 0, -10, 120, 22, 21, (8, 8, 14)[kind - 1], (.6, (1, 1, 1.5)[kind - 1]),
                                                    -20, seed=kind), *gleams])],
        corner=(-SIZES[kind][0] / 2, -SIZES[kind][1] / 2))


# ---- the reward panel's rays and title ---------------------------------------------------------------------------

@clip("egl", "rays")
def wheel_of_light():
    wheel = Part(sunburst(400, "#FFE88A", 12, .9), 400, 400, density=1)
    return Clip(400, 400, [Sequence("spin", 120, [Layer("rays", wheel, [Key(1, 0, 0), Key(120, turn=360)])])], corner=(-200, -200))


@clip("egl", "title_reward")
def golden_ribbon():
    """A gleam runs over it from left to right."""
    gold = colour("gold")
    ends = "".join(place(skin("M60,40L6,46L26,70L6,96L92,88Z", shade("gold", -.12), width=6), 0 if way > 0 else 420, 0, (way, 1))
                   for way in (1, -1))
    band_shape = "M52,30Q210,6 368,30V84Q210,60 52,84Z"
    stitches = line("M60,38Q210,14 360,38M60,76Q210,52 360,76", gold.light, 3, .9)
    shape, joints = fan(210, 46, 34)
    ribs = "".join(line(f"M210,62L{x:.1f},{y:.1f}", colour("coral").dark, 3.4, .7) for x, y in joints[1:-1])
    stars = place(gold_star("coral"), 112, 48, .36, -6, (50, 54)) + place(gold_star("coral"), 308, 48, .36, 6, (50, 54))
    ribbon_drawn = ends + skin(band_shape, "gold", stitches, width=6) + stars + skin(shape, "coral", ribs, (198, 30, 10, 4.4, -20))
    gleam = Part(fill("M20,0H54L34,80H0Z", linear((0, "#FFFFFF", 0), (.5, "#FFFFFF", .8), (1, "#FFFFFF", 0), to=(1, 0))), 54, 80, density=1)
    runs = [Key(6, 66, 58, 1, 0, 0), Key(10, 84, 54, alpha=1), Key(34, 336, 54, alpha=1), Key(38, 354, 58, alpha=0)]
    twinkles = [Layer(f"spark{i}", SPARK, [Key(start, x, y, 0, 0, 1, "out"), Key(start + 5, scale=.9, turn=40, ease="in"),
                                           Key(start + 11, scale=0, turn=80)], start, start + 11)
                for i, (start, x, y) in enumerate(((24, 196, 24), (32, 300, 36), (44, 118, 36)))]
    return Clip(420, 110, [Sequence("shine", 60, [Layer("ribbon", Part(ribbon_drawn, 420, 110), still(210, 55)),
                                                  Layer("gleam", gleam, runs, 6, 38), *twinkles])])


# ---- the tube: drawn from x 40 to 190, 440 high ------------------------------------------------------------------

TUBE, BOTTOM, TOP = 70, 418, 26                             # its middle, and the water's lowest and highest place
MARKS = {1: 15, 2: 49, 3: 93}                               # frames in which the water reaches the gift boxes


def level_at(frame):
    return BOTTOM - (BOTTOM - TOP) * frame / 100


def tube_back():
    glass = box(TUBE - 21, 8, 42, 426, 21)
    return fill(glass, linear((0, "#0A2A48"), (1, "#123F68"), to=(1, 0)), "#FFFFFF", 5)


def tube_front():
    """Gleams on the glass, brass ends, and the rope scale with its knots."""
    knots = "".join(skin(box(102, level_at(frame) - 7, 22, 14, 6), ROPE, width=4, rim=False) for frame in MARKS.values())
    ticks = "".join(line(f"M108,{level_at(share):.0f}h10", ROPE.outline, 3) for share in range(5, 100, 11))
    caps = "".join(skin(box(TUBE - 25, y, 50, 20, 9), "gold", width=5, gloss=(TUBE - 9, y + 6, 12, 2.4, 0)) for y in (3, 417))
    return (line(f"M{TUBE - 11},40V390", "#FFFFFF", 6, .5) + line(f"M{TUBE + 12},60V370", "#FFFFFF", 3, .3) + rope("M113,14V426", 7)
            + ticks + knots + caps)


@clip("egl", "thermometer")
def filling_tube():
    """The water rises through the frames; gifts and numbers stand at three marks."""
    water_column = Part(fill("M0,0H34V400H0Z", linear((0, colour("blue").light), (.12, colour("blue").middle), (1, colour("blue").dark))),
                        34, 400, pivot=(17, 400), density=1)
    surface = Part(fill(ellipse(17, 6, 17, 5), "#E6FAFF", colour("blue").middle, 2), 34, 12)
    rises = [Key(1, TUBE, BOTTOM, (1, (BOTTOM - level_at(1)) / 400)), Key(100, scale=(1, (BOTTOM - TOP) / 400))]
    floats = [Key(1, TUBE, level_at(1)), Key(100, TUBE, TOP)]
    layers = [Layer("glass", Part(tube_back(), 190, 440), still(95, 220)), Layer("water", water_column, rises),
              Layer("surface", surface, floats),
              Layer("front", Part(tube_front(), 190, 440), still(95, 220))]
    for number, frame in MARKS.items():
        y = level_at(frame)
        gift = Clip(60, 60, [Sequence("idle", 60, [Layer("box", limb(place(closed_gift(number), 0, 2, .3), 34), breathe(0, 0, 60))])],
                    corner=(-30, -30))
        tag = Part(skin(box(3, 3, 50, 24, 9), "wood", width=5), 56, 30)
        layers += [Layer(f"tag{number}", tag, still(158, y + 30)), Layer(f"gift{number}", gift, still(158, y - 6)),
                   Layer(f"txtLevel{number}", Text(48, 24, 17), still(158, y + 30))]
    return Clip(150, 440, [Sequence("fill", 100, layers)], corner=(40, 0))


# ---- the voyage, 250 by 106, shown larger ------------------------------------------------------------------------

def island(x, y, size, palm=True):
    """Sand with a palm; (x, y) is the middle of its shore."""
    trunk = branches(["M0,-8Q8,-26 2,-44"], "wood", 6)
    leaves = "".join(place(skin("M0,0C8,-10 24,-10 30,2C20,0 8,4 0,0Z", "kelp", width=3.6), 2, -45, 1, turn)
                     for turn in (-20, 30, -90, -150, 160, 200))
    shore = skin("M-38,2C-30,-14 -10,-18 4,-16C20,-18 34,-10 40,2Q0,12 -38,2Z", "sand", width=4)
    return place(fill(ellipse(0, 4, 46, 8), "#FFFFFF", opacity=.6) + shore + (trunk + leaves if palm else ""), x, y, size)


def open_sea(things):
    """Sky, sun and waves."""
    sky, water_tone = linear((0, "#8FDCFF"), (1, "#E6FAFF")), linear((0, "#4FC3EC"), (1, "#1C7FC6"))
    clouds = "".join(fill(f"M{x},{y}q4,-12 16,-9q8,-9 20,-3q13,-3 15,12Z", "#FFFFFF", opacity=.85)
                     for x, y in ((18, 26), (150, 20), (204, 32)))
    waves = "".join(line(f"M{x},{y}q6,-4 12,0t12,0", "#FFFFFF", 2, .6)
                    for x, y in ((20, 66), (120, 60), (200, 70), (60, 96), (160, 98), (222, 92)))
    return fill("M0,0H250V106H0Z", sky) + dot(222, 16, 11, "#FFF3A6") + clouds + fill("M0,52H250V106H0Z", water_tone) + waves + things


def dotted_way(path):
    return f'<path d="{path}" fill="none" stroke="#FFFFFF" stroke-width="4" stroke-dasharray="1 8" stroke-linecap="round"/>'


def ready_to_sail():
    """With a rolled map, before a row of islands."""
    roll = (skin(box(-8, -46, 16, 56, 7), "sand", line("M-3,-40V4", colour("sand").dark, 2.6), width=5)
            + line("M-9,-18H9", colour("red").middle, 6))
    islands = island(212, 56, .42) + island(158, 64, .55) + island(206, 84, .66)
    way = dotted_way("M100,88C120,98 180,100 206,92M192,78C180,74 176,72 166,68M172,60C186,58 196,58 206,56")
    sailor = place(guide_holding(roll, "left", -16, look=(.3, .05)), 60, 92, .46, 0, (92, 184))
    return open_sea(islands + way + island(62, 94, 1.2, False) + sailor)


def landed():
    """Cheers on the next island beside its flag."""
    pole = branches(["M0,0V-56"], "wood", 4.5) + skin("M2,-56L34,-46L2,-34Z", "red", width=4)
    bits = "".join(place(fill(box(-3, -2, 6, 4, 1), colour(tone).middle), x, y, 1, turn) for tone, x, y, turn in
                   (("coral", 80, 18, 30), ("violet", 100, 34, -20), ("green", 170, 22, 50), ("orange", 150, 12, 10),
                    ("red", 188, 40, -40)))
    return open_sea(island(28, 62, .5) + dotted_way("M42,68C56,78 70,82 84,86") + island(130, 92, 1.5) + place(pole, 166, 88) + bits
                    + place(guide("happy", left=-8, right=14), 120, 90, .48, 0, (92, 184)))


def becalmed():
    """Sits in its boat and waits for wind."""
    mast = (branches(["M0,0V-66"], "wood", 4.5)
            + skin("M4,-62C14,-44 12,-24 6,-10L34,-10C30,-30 20,-50 4,-62Z", "white", line("M8,-22H26", "#BFD3E6", 2.4), width=4))
    hull = skin("M-48,-12H48C44,6 32,12 20,12H-24C-36,12 -44,4 -48,-12Z", "red", line("M-44,-3H44", "#FFFFFF", 4), width=4.5)
    crab = cut("M-20,-40H220V142H-20Z", guide("sleepy", (0, .1), -150, None, "sad"))
    ripples = line("M70,98q8,-5 16,0t16,0t16,0t16,0t16,0t16,0", "#FFFFFF", 2.6, .7)
    return open_sea(island(220, 58, .46) + place(mast, 152, 82) + place(crab, 112, 80, .44, 0, (92, 142)) + place(hull, 124, 86) + ripples)


@clip("egl", "panel_pics")
def voyage_pictures():
    """Three stills, one a frame."""
    return Clip(250, 106, [Sequence(name, 1, [Layer(name, Part(draw(), 250, 106, density=3.2), still(125, 53))]) for name, draw in
                           (("start", ready_to_sail), ("won", landed), ("failed", becalmed))])


# ---- the nest on top of the tube, from (390, -250) to (540, -100) ------------------------------------------------

FROST, GRASS = Colour("#FFFFFF", "#C6EDFF", "#7FC4EC", "#2E7FB4"), Colour("#F2F0A0", "#A9B84A", "#6C7A28", "#353F12")
EGGS = ((430, -156, -8), (500, -156, 8), (465, -150, 0))    # the last one stands in front
RAY = Colour("#D8EEFF", "#7FB8EE", "#3F78B8", "#173E6E")


def frosted(markup):
    """An egg's shell under a coat of ice with icicles."""
    coat = "M-25,-22C-20,-44 20,-44 25,-22C28,-8 24,0 20,-6C16,4 10,-4 6,2C2,12 -4,0 -8,-2C-12,8 -18,0 -21,-6C-26,-2 -28,-10 -25,-22Z"
    return markup + skin(coat, FROST, gloss=(-9, -28, 7, 3.4, -30), width=4)


def egg_part(shape):
    return place(shell_part(shape, (24, 22, 9, 4.5, -40) if shape != LOWER else None), 0, 0, .76, 0, (37, 44))


def baby_ray():
    """A round little ray with a thin tail, seen from the front."""
    wings = "M0,-22C14,-22 24,-10 40,-12C38,8 22,22 0,22C-22,22 -38,8 -40,-12C-24,-10 -14,-22 0,-22Z"
    return (branches(["M0,18Q6,32 -4,42"], RAY, 3.4) + skin(wings, RAY, belly(0, 20, 16, 9, "#FFFFFF"), (-9, -15, 7, 2.8, -20), 5)
            + eyes(0, -5, 7, 18, tones=RAY) + smile(0, 6, 10, RAY, 2.8) + cheek(-16, 5, 3.6) + cheek(16, 5, 3.6))


def nest():
    whole = egg_part(LOWER) + egg_part(UPPER)
    looks = {"ice": limb(frosted(whole), 50), "bare": limb(whole, 50), "low": limb(egg_part(LOWER), 50)}
    straw = "".join(line(f"M{x},{y}q16,{bend} 34,0", GRASS.light, 3, .7)
                    for x, y, bend in ((-56, 4, 7), (-20, 10, -6), (16, 4, 7), (-40, 16, 5), (6, 18, 5)))
    tufts = "".join(place(skin(blade(0, 0, 9, high, lean), GRASS, width=4.5), x, 4)
                    for x, high, lean in ((-66, 34, -14), (-52, 26, -8), (42, 28, 10), (56, 36, 16)))
    return Puppet(
        Joint("back", limb(tufts + skin(ellipse(0, 2, 66, 15), GRASS, fill(ellipse(0, 3, 52, 10), GRASS.outline), width=5), 80), 465, -134),
        *(Joint(f"egg{i}", looks, x, y, shown=False) for i, (x, y, _) in enumerate(EGGS)),
        Joint("top", limb(egg_part(UPPER), 50), 0, 0, shown=False),
        Joint("ray", limb(baby_ray(), 50), 0, 0, shown=False),
        Joint("front", limb(skin("M-68,-4Q0,26 68,-4C70,18 46,28 0,28C-46,28 -70,18 -68,-4Z", GRASS, straw), 80), 465, -130))


def waiting(friend, left):
    """The eggs that are left wobble one after the other and settle."""
    rocks = {f"egg{i}": poses((1, EGGS[i][2]), (6 + 12 * i, EGGS[i][2]), (10 + 12 * i, EGGS[i][2] - 8), (15 + 12 * i, EGGS[i][2] + 7),
                              (20 + 12 * i, EGGS[i][2] - 3), (25 + 12 * i, EGGS[i][2]), (60, EGGS[i][2])) for i in range(left)}
    sways = {"back": swing(60, 2), "front": breath(60, .03)} if not left else {"front": breath(60, .02)}
    return friend.play(f"state{4 - left}", 60, {f"egg{i}": [(1, "ice")] for i in range(left)}, **rocks, **sways)


def hatching(friend, left):
    """The ice melts, the shell cracks, a baby ray flaps out of the picture."""
    i = left - 1
    x, y, turn = EGGS[i]
    lean = [poses((1, turn))]
    shakes = poses((1, 0, 0), (12, 0, 0), (14, -2, 0, -5), (17, 2, 0, 5), (20, -2, 0, -6), (23, 2, 0, 6), (26, 0, 0, 0), (34, 0, 0, -5),
                   (38, 0, 0, 5), (42, 0, 0, 0))
    lid = [Key(40, x, y, 1, turn, 1, "out"), Key(47, x + 18, y - 44, 1, 50, ease="in"), Key(58, x + 40, y + 10, .8, 130, 0)]
    flaps = breath(90, -.3, 11)
    leaves = [Key(40, x, y + 6, .3, 0, 1, "out"), Key(50, x, y - 38, 1, 0, 1, "inOut"), Key(64, x - 24, y - 60, 1, -14, ease="in"),
              Key(84, x + 150, y - 210, .9, 26), Key(88, alpha=0)]
    shells = {f"egg{k}": poses((1, EGGS[k][2])) for k in range(i)}
    looks = {f"egg{k}": [(1, "ice")] for k in range(i)} | {f"egg{i}": [(1, "ice"), (10, "bare"), (41, "low"), (80, None)],
                                                           "top": [(41, ""), (59, None)],
                                                          "ray": [(41, ""), (89, None)]}
    melts = scatter("drop", [BUBBLE], x, y - 10, 30, 14, 5, 7, (.3, .6), 26, seed=left)
    cracks = scatter("spark", [SPARK], x, y - 10, 40, 12, 41, 6, (.4, .8), seed=left + 3)
    return friend.play(f"{4 - left}to{5 - left}", 90, looks, **{f"egg{i}": [*lean, shakes, [Key(1, alpha=1), Key(68), Key(79, alpha=0)]]},
                       top=lid, ray=[leaves, flaps], before=[*melts, *cracks], **shells)


@clip("thermometer_fix", "thermometer_fix")
def frosted_nest():
    friend = nest()
    sequences = [waiting(friend, 3), hatching(friend, 3), waiting(friend, 2), hatching(friend, 2), waiting(friend, 1), hatching(friend, 1),
                 waiting(friend, 0)]
    return Clip(150, 150, sequences, corner=(390, -250))
