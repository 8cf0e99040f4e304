"""Sea friends that take what is collected: the water bears and the cardinalfish."""
from art.kit import *
from art.registry import clip
from art.splash import BUBBLE, SPARK, scatter
from art.timeline import Clip, Key, Layer, Part, Sequence

def _where(moves, frame):
    """Place and size on a path of keys, on straight lines between them."""
    x, y, size, before = moves[0].x, moves[0].y, moves[0].scale, moves[0].frame
    for key in moves[1:]:
        wide = key.scale[0] if isinstance(key.scale, tuple) else key.scale
        new_x, new_y, new_size = (old if new is None else new for old, new in ((x, key.x), (y, key.y), (size, wide)))
        if frame <= key.frame:
            share = (frame - before) / (key.frame - before)
            return x + (new_x - x) * share, y + (new_y - y) * share, size + (new_size - size) * share
        x, y, size, before = new_x, new_y, new_size, key.frame
    return x, y, size


# ---- water bears, around the point (140, 125) --------------------------------------------------------------------

SANDY, MINTY = Colour("#FFEBC9", "#E9B778", "#B47B3E", "#5C3614"), Colour("#E4FBD0", "#A5D58A", "#5F9A56", "#274B2A")


def bear_body(tones, mood="open"):
    """Upright and plump, with a round snout and six of its eight short legs; 90 by 92, standing on (45, 86)."""
    legs = branches([f"M{45 + way * 20},{y}L{45 + way * reach},{y + 5}" for way in (-1, 1) for y, reach in ((52, 33), (67, 34))]
                    + ["M33,78V84", "M57,78V84"], tones, 11)
    shape = "M45,8C63,8 72,24 74,46C76,68 66,82 45,82C24,82 14,68 16,46C18,24 27,8 45,8Z"
    folds = line("M17,50Q45,62 73,50M19,66Q45,78 71,66", tones.dark, 3, .55)
    snout = skin(ellipse(45, 42, 11, 8.4), Colour("#FFFFFF", tones.light, tones.middle, tones.outline), width=3.6)
    face = eyes(45, 28, 8.6, 22, mood=mood, tones=tones, look=(.1, .1)) + fill(ellipse(45, 42, 4, 4.6), "#7A1424", tones.outline, 2.2)
    cheeks = cheek(26, 41, 4.6) + cheek(64, 41, 4.6)
    return legs + skin(shape, tones, folds + belly(45, 72, 18, 16), (33, 15, 8, 3.4, -24)) + snout + face + cheeks


def arm_part(tones, painted):
    """An arm whose paw may be full of paint; its joint is (8, 24)."""
    paw = skin(circle(8, 8, 6.5), painted or tones, width=4)
    return Part(branches(["M8,24V10"], tones, 9) + paw, 17, 30, pivot=(8, 24))


def pot(paint):
    bucket = skin("M5,10H33L30,32Q19,36 8,32Z", "stone", width=4.5, gloss=(12, 19, 2.2, 7, 0))
    surface = (fill(ellipse(19, 10, 14.5, 5), colour(paint).outline, colour("stone").outline, 3.4)
               + fill(ellipse(19, 10, 12, 3.6), colour(paint).middle))
    return bucket + surface + skin("M22,11Q28,12 28,20Q28,24 25,24Q22,24 22,19Z", paint, width=3)


def brush(paint):
    """Its hand end is (6, 34)."""
    return branches(["M6,36V16"], "wood", 4.5) + skin("M1,15H11L9,5Q6,0 3,5Z", paint, width=3.6)


BEARS = {"left": (SANDY, 98, 174, 1), "right": (MINTY, 182, 174, -1)}  # colour, where it stands, the way it looks
POTS = {"left": Part(pot("teal"), 38, 38), "right": Part(pot("coral"), 38, 38)}
BRUSH = Part(brush("teal"), 14, 40, pivot=(6, 34))
BLOB = Part(skin("M4,16C2,8 10,3 18,4C28,3 34,10 32,17C31,25 22,27 16,26C9,27 5,23 4,16Z", "teal", gloss=(13, 9, 5, 2.4, -20), width=4), 36,
            30)


def mirrored_bear(side, keys):
    """Keys given for the left bear, for either."""
    _, x, y, way = BEARS[side]
    return [Key(key.frame, None if key.x is None else x + way * key.x, None if key.y is None else y + key.y,
                (way * (key.scale or 1), key.scale or 1) if not isinstance(key.scale, tuple) else (way * key.scale[0], key.scale[1]),
                None if key.turn is None else way * key.turn, key.alpha, key.ease) for key in keys]


def bear(side, moves, arms, painted=None, mood="open"):
    """A whole bear. moves: keys of its body; arms: (frame, degrees of the arm towards its friend, degrees of the other)."""
    tones = BEARS[side][0]
    body_part = Part(bear_body(tones, mood), 90, 92, pivot=(45, 86))

    def arm(way, column):
        return mirrored_bear(side, [Key(arm_keys[0], way * 25 + _where(moves, arm_keys[0])[0], -46, 1, way * arm_keys[column], 1, "inOut")
                                    for arm_keys in arms])

    part = arm_part(tones, painted)
    return [Layer(f"{side}Far", part, arm(-1, 2)), Layer(f"{side}Body", body_part, mirrored_bear(side, moves)),
            Layer(f"{side}Near", part, arm(1, 1))]


@clip("task_bears", "task_bears")
def water_bears():
    """They nudge each other, dab a jelly blob, and show their painted paws."""
    pots = [Layer("potLeft", POTS["left"], [Key(1, 65, 174, .82)]), Layer("potRight", POTS["right"], [Key(1, 216, 174, .82)])]
    nudge = [Key(1, 0, 0, 1, 0, 1, "inOut"), Key(10, -3, turn=-3, ease="inOut"), Key(16, 6, turn=5, ease="inOut"),
             Key(22, 0, turn=0, ease="inOut"), Key(30, 0), Key(46, -2, ease="inOut"), Key(60, 0)]
    nudged = [Key(1, 0, 0, 1, 0, 1, "inOut"), Key(16, 0, ease="inOut"), Key(20, -5, turn=-5, ease="inOut"),
              Key(28, 0, turn=0, ease="inOut"),
              Key(38, -3, ease="inOut"), Key(45, 6, turn=5, ease="inOut"), Key(52, 0, turn=0), Key(60, 0)]
    calm = ((1, 120, 120), (16, 80, 130), (24, 120, 120), (45, 95, 120), (60, 120, 120))
    idle = [*bear("left", nudge, calm), *bear("right", nudged, calm), *pots]
    blob = [Key(1, 140, 108, .2, 0, 0, "out"), Key(4, scale=1.15, alpha=1, ease="inOut"), Key(7, scale=1), Key(14),
            Key(16, scale=(1.2, .8), ease="out"), Key(20, scale=1), Key(25, ease="in"), Key(30, y=100, scale=.4, alpha=0)]
    dip = [Key(1, 68, 140, 1, -30, 0, "inOut"), Key(3, alpha=1), Key(6, 64, 154, turn=-160, ease="inOut"),
           Key(9, 64, 160, turn=-165, ease="inOut"),
           Key(15, 118, 124, turn=40, ease="out"), Key(18, 122, 120, turn=62, ease="inOut"), Key(24, 110, 132, turn=20, ease="inOut"),
           Key(30, alpha=0)]
    lean = [Key(1, 0, 0, 1, 0, 1, "inOut"), Key(8, -6, turn=-7, ease="inOut"), Key(15, 5, turn=6, ease="inOut"), Key(30, 0, turn=0)]
    watch = [Key(1, 0, 0, 1, 0, 1, "inOut"), Key(15, 0, scale=(1.03, .96), ease="inOut"), Key(30, 0, scale=1)]
    dabbing = ((1, 120, 120), (7, 130, 120), (15, 42, 120), (22, 60, 120), (30, 120, 120))
    catch = [Layer("blob", BLOB, blob), *bear("left", lean, dabbing),
             *bear("right", watch, ((1, 120, 120), (16, 40, 60), (30, 120, 120))),
             Layer("brush", BRUSH, dip), *pots, *scatter("drop", [SPARK], 140, 108, 30, 10, 17, 4, (.3, .5), seed=3)]
    hug = [Key(1, 0, 0, 1, 0, 1, "inOut"), Key(6, 0, -6, (.97, 1.05), ease="in"), Key(10, 0, 0, (1.06, .94), ease="inOut"),
           Key(14, scale=1, ease="inOut"),
           Key(28, 9, turn=6, ease="inOut"), Key(34, 7, turn=4), Key(45, 8, turn=5)]
    show = ((1, 120, 120), (6, 20, 20), (10, 30, 30), (15, 16, 16), (22, 24, 24), (30, 84, 40), (45, 80, 44))
    end = [*bear("left", hug, show, "teal", "happy"), *bear("right", hug, show, "coral", "happy"), *pots]
    return Clip(185, 130, [Sequence("idle", 60, idle), Sequence("catch", 30, catch), Sequence("end", 45, end)], corner=(48, 60))


# ---- cardinalfish, around the point (100, 150) -------------------------------------------------------------------

CARDINAL = Colour("#FFB09A", "#E8303A", "#9E0F30", "#560722")


FEATHERS = ("M46,26C42,12 50,2 62,2C60,10 62,18 66,24Z", "M58,22C60,8 70,4 82,8C77,13 76,20 78,26Z",
            "M72,24C78,14 88,12 96,18C90,22 87,28 86,34Z")
SHUT_BEAK = ("M26,44Q12,44 6,50Q14,53 26,52Z", "M26,52Q14,53 9,56Q14,62 27,60Z")  # upper and lower half
OPEN_BEAK = ("M26,42Q12,38 6,42Q14,48 26,50Z", "M26,56Q14,57 9,63Q16,68 27,63Z")


def cardinal_body(mood="open", beak=False, cheeks=1.0):
    """Looks to the left; 120 by 96. Its mouth is at (12, 52)."""
    crest = "".join(skin(path, CARDINAL, width=4.5) for path in FEATHERS)
    shape = "M20,52C20,32 38,18 62,18C86,18 102,34 102,52C102,72 84,82 62,82C36,82 20,72 20,52Z"
    mask = fill("M14,40Q34,34 40,52Q38,70 20,70Z", CARDINAL.outline, opacity=.75)
    upper, lower = OPEN_BEAK if beak else SHUT_BEAK
    mouth = skin(lower, "gold", width=4) + skin(upper, "gold", width=4, gloss=(15, 48 if not beak else 43, 3.6, 1.4, -8))
    return (crest + skin(shape, CARDINAL, mask + belly(66, 80, 26, 12, "#FFD9C8"), (62, 27, 14, 4.4, -4)) + mouth
            + eye(43, 44, 9.5, (-.18, .06), mood, CARDINAL) + cheek(50, 60, 6 * cheeks))


FISH_MIDDLE = (62, 52)
OPEN_FACE, PECKING, PROUD = (Part(cardinal_body(*look), 120, 96, pivot=FISH_MIDDLE)
                             for look in (("open",), ("open", True), ("happy", False, 1.5)))
WING = Part(skin("M4,10C14,0 34,2 42,16C36,22 40,26 34,30C28,28 26,34 20,34C10,32 4,22 4,10Z", CARDINAL,
                 line("M12,14L30,24M10,20L22,29", CARDINAL.dark, 2.6, .7), width=4.5), 48, 38, pivot=(7, 12))
FISH_TAIL = Part(skin("M4,18C14,10 24,2 36,4C34,12 36,16 30,20C36,24 34,30 36,36C24,38 14,28 4,22Z", CARDINAL, width=4.5), 42, 42,
                 pivot=(6, 20))
BERRY = Part(place(coral_berry(), 1, 1, .36), 29, 30)
HOME = (112, 148)  # where its middle rests, so that the mouth lies 28 to the left of the point and 33 above


def cardinal(face, moves, beats, length):
    """Tail, body and wing that follow the same path; beats: how often the fins beat."""
    def along(dx, dy, swing, base):
        keys = []
        for step in range(2 * beats + 1):
            frame = 1 + (length - 1) * step / (2 * beats)
            x, y, size = _where(moves, frame)
            keys.append(Key(frame, x + dx * size, y + dy * size, size, base + swing * (step % 2), 1, "inOut"))
        return keys
    return [Layer("tail", FISH_TAIL, along(36, 0, 16, -8)), Layer("body", face, moves), Layer("wing", WING, along(2, 8, 44, -14))]


@clip("task_cardinal_bird", "task_cardinal_bird")
def cardinalfish():
    x, y = HOME
    enters = [Key(1, x - 190, y - 150, 1), Key(14, x - 90, y - 50), Key(26, x + 10, y + 8), Key(34, x - 4, y - 5), Key(45, x, y)]
    floats = [Key(1, x, y, 1), Key(16, x, y - 4), Key(31, x, y), Key(46, x, y + 3), Key(60, x, y)]
    pecks = [Key(1, x, y, 1), Key(7, x + 8, y - 2), Key(11, x - 10, y + 3), Key(15, x + 2, y), Key(20, x, y + 2, 1.05), Key(30, x, y, 1)]
    berry = [Key(1, x - 48, y, .4, 0, 0, "out"), Key(4, scale=1, alpha=1), Key(11, x - 52, y + 3, ease="in"), Key(14, x - 34, y + 2, .3),
             Key(15, alpha=0)]
    puffs = [Key(1, x, y, 1), Key(6, x, y + 3, .94), Key(14, x, y - 5, 1.18), Key(20, x, y - 3, 1.12), Key(30, x, y - 3, 1.14)]
    climbs = [Key(1, x, y, 1), Key(10, x, y - 8), Key(20, x, y)]
    eating = [layer for layer in cardinal(OPEN_FACE, pecks, 4, 30) if layer.name != "body"]
    faces = [Layer("pecking", PECKING, pecks, 5, 13), Layer("body", OPEN_FACE, pecks, 1, 4), Layer("body", OPEN_FACE, pecks, 14, 19),
             Layer("proud", PROUD, pecks, 20, 30)]
    return Clip(185, 130, [
        Sequence("entrance", 45, cardinal(OPEN_FACE, enters, 9, 45)), Sequence("idle", 60, cardinal(OPEN_FACE, floats, 5, 60)),
        Sequence("catch", 30, [eating[0], *faces, eating[1], Layer("berry", BERRY, berry, 1, 15),
                               *scatter("bubble", [BUBBLE], x - 40, y - 6, 24, 12, 15, 4, (.3, .6), -18, (200, 340), 3)]),
        Sequence("end", 30, cardinal(PROUD, puffs, 3, 30)), Sequence("flight", 20, cardinal(OPEN_FACE, climbs, 5, 20))], corner=(7, 85))
