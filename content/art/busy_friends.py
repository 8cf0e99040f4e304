"""Sea friends at work on what is collected: the catfish with its cart, the lobster, the cook and the cleaner."""
from art.kit import *
from art.puppet import Joint, Puppet, blink, breath, drift, limb, poses, swing
from art.registry import clip
from art.splash import BUBBLE, PUFF, SPARK, scatter, stream
from art.timeline import Clip, Key, drawn

# ---- catfish with a handcart, around the point (180, 185) --------------------------------------------------------

CATFISH, DENIM = Colour("#E4EDB4", "#A0B662", "#5E7838", "#2A3C18"), Colour("#A6C8FF", "#4A7FD6", "#244C9A", "#122A5C")


def catfish_body():
    """Upright, in dungarees."""
    egg = "M0,-52C28,-52 38,-26 38,2C38,32 24,48 0,48C-24,48 -38,32 -38,2C-38,-26 -28,-52 0,-52Z"
    trousers = fill("M-50,14H-20V4H20V14H50V60H-50Z", DENIM.middle) + line("M-50,14H-20V4H20V14H50M-12,26H12V40H-12Z", DENIM.outline, 3.4)
    straps = line("M-20,6L-30,-14M20,6L30,-14", DENIM.outline, 9) + line("M-20,6L-30,-14M20,6L30,-14", DENIM.middle, 4.6)
    buttons = dot(-18, 9, 3.4, colour("gold").middle) + dot(18, 9, 3.4, colour("gold").middle)
    return skin(egg, CATFISH, straps + trousers + buttons, (-14, -41, 12, 4.6, -20), 5.5)


def catfish_face(mood):
    mouth = skin("M-22,-12Q0,-20 22,-12Q20,0 0,2Q-20,0 -22,-12Z", Colour("#F6FAD8", "#D6E2A0", CATFISH.middle, CATFISH.outline), width=4)
    return eyes(0, -28, 9.6, 28, mood=mood, tones=CATFISH, look=(.2, .05)) + mouth + line("M-16,-9Q0,1 16,-9", CATFISH.outline, 3.2)


def cart():
    """A wooden box on one wheel; the handle reaches to the left, the load lies on (0, -24)."""
    handle = branches(["M-40,4L-74,-10"], "wood", 7)
    planks = line("M-48,-2H48M-14,-22V18M18,-22V18", colour("wood").dark, 3, .7)
    spokes = line("M8,12V18M8,34V40M-6,26H0M16,26H22", colour("stone").outline, 3, .7)
    wheel = skin(circle(8, 26, 17), "stone", width=5) + skin(circle(8, 26, 6), "gold", width=4) + spokes
    return handle + skin("M-46,-22H48L40,18H-36Z", "wood", planks, (-24, -16, 10, 2.6, 0)) + wheel


def catfish():
    curl = "M0,0C14,-8 28,-4 36,10"
    whisker = line(curl, CATFISH.outline, 6.4) + line(curl, CATFISH.light, 2.4)
    fin = skin("M-6,-4C6,-12 24,-4 28,8C22,18 2,14 -6,6Z", CATFISH, width=5)
    thumb = skin("M-6,-4C4,-12 12,-12 16,-22C24,-24 26,-14 22,-8C32,-6 32,12 22,14C8,16 0,10 -6,6Z", CATFISH, width=5)
    tail = skin("M-10,-8C-14,6 -28,14 -30,26C-18,32 -6,26 0,16C6,26 18,32 30,26C28,14 14,6 10,-8Z", CATFISH)
    bottle = limb(place(drawn("tasks/blocker").markup, 0, 0, .84, 0, (42, 42)))
    ropes = line("M-30,-30Q0,-52 30,-30M-10,-42Q6,-28 26,-20M10,-42Q-6,-28 -26,-20", "#6B4A1E", 6) + line(
        "M-30,-30Q0,-52 30,-30M-10,-42Q6,-28 26,-20M10,-42Q-6,-28 -26,-20", "#F0D49A", 2.6)
    whiskers = [Joint(f"whisker{row}{side}", limb(place(whisker, 0, 0, (way, 1), turn * way)), way * 20, -12 + 8 * row, "body")
                for row, turn in ((0, -30), (1, 12)) for side, way in (("Left", -1), ("Right", 1))]
    return Puppet(
        Joint("tail", limb(tail), 0, 46, "body"), Joint("farFin", limb(place(fin, scale=(-1, 1))), -30, 10, "body"),
        Joint("body", limb(catfish_body()), 124, 192),
        Joint("face", {mood: limb(catfish_face(mood)) for mood in ("open", "closed", "happy")}, 0, 0, "body"),
        *whiskers,
        Joint("load1", bottle, -18, -30, "cart"), Joint("load2", bottle, 16, -28, "cart"), Joint("rope", limb(ropes), 0, 0, "cart", False),
        Joint("bottle", bottle, 216, 167, shown=False), Joint("cart", limb(cart(), 84), 228, 226),
        Joint("nearFin", {"flat": limb(fin), "thumb": limb(thumb)}, 30, 12, "body"))


@clip("olvara_catfish", "olvara_catfish")
def catfish_with_cart():
    """Stacks green bottles on its handcart."""
    friend = catfish()

    def feelers(length, times):
        return {f"whisker{row}{side}": swing(length, 12 * way, times, 4 * row) for row in (0, 1)
                for side, way in (("Left", 1), ("Right", -1))} | {
            "tail": swing(length, 7, times)}

    lean = poses((1, 0, 0, 5), (30, 3, 1, 8), (60, 0, 0, 5))
    stack = poses((1, 0, 0, 0, 1), (6, -6, -14, -10), (12, 6, -6, 14), (17, 12, 26, 30), (19, 12, 24, 28), (30, 12, 24, 28))
    bump = poses((1, 0, 0), (16, 0, 0), (18, 0, 4), (21, 0, -2), (24, 0, 0))
    reach = poses((1, 20), (6, -46), (12, -30), (18, 16), (24, 20), (30, 20))
    fade = [Key(1, 0, 0, 1, 0, 1), Key(25, alpha=1), Key(30, alpha=0)]
    tug = poses((1, 0, 0, 5), (4, 4, 0, 9), (8, -8, 0, -8), (12, 2, 0, 4), (16, 0, 0, 0), (30, 0, 0, 5))
    cheer = poses((1, 20), (6, -10), (12, 20), (16, -30), (20, -20), (30, -24))
    return Clip(250, 180, [
        friend.play("idle", 60, {"face": blink(26)}, body=lean, nearFin=[poses((1, 20)), swing(60, 3)], farFin=swing(60, 8),
                    **feelers(60, 2)),
        friend.play("catch", 30, {"face": [(1, "open"), (18, "happy"), (28, "open")], "bottle": [(1, "")]},
                    body=[poses((1, 0, 0, 5)), breath(30, .04)], bottle=[stack, fade], cart=bump, nearFin=reach, **feelers(30, 1)),
        friend.play("end", 30, {"face": [(1, "open"), (12, "happy")], "rope": [(5, "")], "nearFin": [(1, "flat"), (14, "thumb")]}, body=tug,
                    rope=poses((5, 0, -14, 0, (1.2, .4)), (9, 0, 0, 0, (1, 1.1)), (12, 0, 0, 0, 1)),
                    cart=poses((1, 0, 0), (8, 0, 0), (10, 0, 3), (13, 0, 0)),
                    nearFin=cheer, before=scatter("spark", [SPARK], 168, 180, 26, 9, 18, 4, (.3, .6), seed=3), **feelers(30, 1)),
        friend.play("flight", 20, {"face": [(1, "happy")], "rope": [(1, "")]}, body=[poses((1, 0, 0, 12)), drift(20, 0, 3, 1, 3)],
                    cart=[drift(20, 0, 4), poses((1, 0, 0, -8))], nearFin=poses((1, 16)), **{**feelers(20, 1), "tail": swing(20, 24, 2)})],
                    corner=(55, 95))


# ---- dark blue lobster in an apron, around the point (150, 210) --------------------------------------------------

LOBSTER, LEATHER = Colour("#A9BEF6", "#3D5CC0", "#1F3282", "#0C1746"), Colour("#F0C58A", "#C98B4A", "#8A5526", "#4A2A10")


def lobster_body():
    """Upright with a leather apron and a ruler in its pocket."""
    egg = "M0,-44C26,-44 36,-22 36,4C36,30 22,44 0,44C-22,44 -36,30 -36,4C-36,-22 -26,-44 0,-44Z"
    apron = fill("M-22,4H22L34,54H-34Z", LEATHER.middle, LEATHER.outline, 3.4) + line("M-22,4L-32,-14M22,4L32,-14", LEATHER.outline, 4)
    pocket = fill(box(-13, 16, 26, 17, 4), LEATHER.light, LEATHER.outline, 2.6) + line("M5,20V8", colour("yellow").middle, 5)
    return skin(egg, LOBSTER, apron + pocket, (-14, -34, 11, 4.4, -20), 5.5)


def lobster_face(mood):
    return (eyes(0, -20, 10, 25, mood=mood, tones=LOBSTER, look=(-.1, .1)) + smile(0, -7, 15, LOBSTER, 3.4) + cheek(-22, -8, 5)
            + cheek(22, -8, 5))


RAFT_LOGS = 6


def raft():
    """Grows log by log within 30 frames; its middle is (0, 0)."""
    stick = limb(log(128, 12, False))
    logs = Puppet(*(Joint(f"log{i}", stick, 6 * (-1) ** i, 12 - 7 * i, shown=False) for i in range(RAFT_LOGS)),
                  Joint("ropes", limb(rope("M-40,22V-26", 6) + rope("M40,22V-26", 6)), 0, 0, shown=False))
    moves = {f"log{i}": poses((1 + 4 * i, 0, -18, 0, (.2, 1)), (4 + 4 * i, 0, 2), (5 + 4 * i, 0, 0)) for i in range(RAFT_LOGS)}
    built = {f"log{i}": [(2 + 4 * i, "")] for i in range(RAFT_LOGS)} | {"ropes": [(27, "")]}
    return Clip(150, 60, [logs.play("build", 30, built, **moves)], corner=(-75, -30))


def lobster():
    arm = branches(["M0,0C10,4 16,-4 18,-16"], LOBSTER, 10) + place(claw(LOBSTER), 18, -14, .68, 6)
    hammer = branches(["M0,14V-24"], "wood", 7) + skin(box(-16, -37, 32, 17, 5), "stone", gloss=(-6, -33, 6, 2, 0), width=5)
    feelers = branches(["M-8,0C-12,-18 -30,-26 -40,-22", "M8,0C12,-18 30,-26 40,-22"], LOBSTER, 3.6)
    tail = skin("M-14,-6C-16,6 -28,10 -28,20Q-14,28 0,20Q14,28 28,20C28,10 16,6 14,-6Z", LOBSTER)
    return Puppet(
        Joint("progress", raft(), 150, 268), Joint("tail", limb(tail), 0, 44, "body"), Joint("feelers", limb(feelers), 0, -40, "body"),
        Joint("hammer", limb(hammer), 26, -40, "armRight"), Joint("armRight", limb(arm), 32, 6, "body"),
        Joint("body", limb(lobster_body()), 152, 204),
        Joint("face", {mood: limb(lobster_face(mood)) for mood in ("open", "closed", "happy")}, 0, 0, "body"),
        Joint("logs", drawn("tasks/logs"), 110, 210, shown=False), Joint("armLeft", limb(place(arm, scale=(-1, 1))), -32, 6, "body"))


@clip("olvara_lobster", "olvara_lobster")
def lobster_with_hammer():
    """Builds a raft of driftwood; progress is the raft as far as it has come."""
    friend = lobster()

    def feelers(length, times):
        return {"feelers": swing(length, 5, times), "tail": breath(length, .1, times)}

    taps = poses(*((frame, turn) for start in (1, 16, 31)
                   for frame, turn in ((start, 0), (start + 5, -34), (start + 9, 16), (start + 12, 0))),
                 (60, 0))
    takes = poses((1, 0, 0, 0, 1), (6, -2, -4, 4), (12, 0, 10, -6), (18, 34, 56, 0, (1.1, .7)), (20, 34, 58, 0, (1.2, .3)))
    grabs = poses((1, -20), (6, 6), (12, -30), (18, -66), (24, -10), (30, -20))
    onto_raft = poses((1, 0, 0, 0, 1), (4, 0, 5, 0, (1.05, .93)), (9, 0, -24, 0, (.96, 1.06)), (14, 0, 4, 0, (1.07, .92)), (18, 0, 0, 0, 1))
    arms_up = poses((1, 0), (9, -26), (16, -10), (22, -26), (30, -16))
    rises = [drift(20, 0, 4)]
    return Clip(235, 165, [
        friend.play("idle", 60, {"face": blink(46)}, body=breath(60), armRight=taps, hammer=taps, armLeft=[poses((1, -20)), swing(60, 5)],
                    before=scatter("chip", [SPARK], 206, 168, 18, 7, 10, 3, (.2, .4), seed=1), **feelers(60, 2)),
        friend.play("catch", 30, {"face": [(1, "open"), (16, "happy"), (28, "open")], "logs": [(1, ""), (21, None)]}, body=breath(30, .05),
                    logs=takes, armLeft=grabs, progress=poses((1, 0, 0), (19, 0, 0), (21, 0, 3), (24, 0, 0)), **feelers(30, 1)),
        friend.play("end", 30, {"face": [(1, "happy")]}, body=onto_raft, armLeft=arms_up, armRight=arms_up,
                    progress=poses((1, 0, 0), (13, 0, 0), (15, 0, 4), (19, 0, 0)), **feelers(30, 2)),
        friend.play("flight", 20, {"face": [(1, "happy")]}, body=rises, progress=rises, armLeft=swing(20, 8), armRight=swing(20, -8),
                    behind=stream("lift", BUBBLE, (150, 280), (150, 330), 20, 8, 60, (.6, 1.1)), **feelers(20, 2))], corner=(32, 127))


# ---- penguin with a cooking pot, around the point (150, 155) -----------------------------------------------------

COAT, APRON = Colour("#8FA8D8", "#2E4374", "#182648", "#0A1228"), colour("white")


def penguin_body():
    egg = "M0,-56C28,-56 38,-28 38,2C38,34 24,50 0,50C-24,50 -38,34 -38,2C-38,-28 -28,-56 0,-56Z"
    front = fill("M0,-40C10,-50 28,-44 28,-24C28,-14 34,4 28,24C22,44 -22,44 -28,24C-34,4 -28,-14 -28,-24C-28,-44 -10,-50 0,-40Z",
                 "#F8FBFF")
    return skin(egg, COAT, front, (-18, -46, 10, 3.4, -24), 5.5)


def penguin_face(mood):
    beak = skin("M-10,-16Q0,-24 10,-16Q6,-5 0,-3Q-6,-5 -10,-16Z", "orange", line("M-9,-14Q0,-9 9,-14", colour("orange").outline, 2.2, .7),
                width=4)
    return eyes(0, -27, 9.6, 25, mood=mood, tones=COAT, look=(.12, .1)) + beak + cheek(-20, -13, 5) + cheek(20, -13, 5)


def cooks_hat():
    puffs = "M-20,0C-34,-8 -28,-26 -14,-24C-10,-36 10,-36 14,-24C28,-26 34,-8 20,0Z"
    return (skin(puffs, APRON, line("M-8,-4V-14M8,-4V-14", APRON.dark, 3, .7), (-10, -22, 7, 3, -18), 5)
            + skin(box(-20, -4, 40, 11, 4), APRON, width=5))


def cooking_pot():
    """Its mouth is at (0, 0)."""
    soup = (fill(ellipse(0, 1, 29, 7.5), colour("orange").middle, colour("stone").outline, 4) + dot(-10, 1, 3, "#FFD08A")
            + dot(8, 2, 2.4, "#FFD08A"))
    ears = branches(["M-32,10H-38V18H-32", "M32,10H38V18H32"], "stone", 4)
    return ears + skin("M-32,1Q0,15 32,1L29,34Q0,48 -29,34Z", "stone", gloss=(-18, 20, 4, 10, 4)) + soup


def penguin():
    flipper = skin("M-6,-4C6,-10 18,4 22,20C24,32 16,34 10,26C2,18 -6,10 -8,4Z", COAT, width=5)
    feet = "".join(skin(ellipse(x, 50, 14, 7), "orange", width=5) for x in (-15, 15))
    spoon = branches(["M0,0V-44"], "wood", 5.5) + skin(ellipse(0, 4, 8, 10), "wood", width=5)
    return Puppet(
        Joint("feet", limb(feet), 0, 0, "body"), Joint("flipperLeft", limb(place(flipper, scale=(-1, 1))), -34, -8, "body"),
        Joint("body", limb(penguin_body()), 136, 162),
        Joint("face", {mood: limb(penguin_face(mood)) for mood in ("open", "closed", "happy")}, 0, 0, "body"),
        Joint("hat", limb(cooks_hat()), 2, -52, "body"), Joint("lava", drawn("tasks/toadstool"), 222, 139, shown=False),
        Joint("spoon", limb(spoon), 4, 2, "pot"), Joint("pot", limb(cooking_pot()), 216, 164),
        Joint("flipperRight", limb(flipper), 34, -8, "body"))


def steam(x, y, start, length=14):
    return scatter("steam", [PUFF], x, y, 46, length, start, 6, (.5, 1.1), -16, (220, 320), 4)


@clip("olvara_penguin", "olvara_penguin")
def penguin_with_pot():
    """Cooks soup of lava bubbles."""
    friend = penguin()
    stir = poses(*((frame, 9 * across, 0, 16 * across) for frame, across in ((1, 0), (8, 1), (23, -1), (38, 1), (53, -1), (60, 0))))
    hold = poses((1, -58))
    falls = poses((1, 0, 0, 0, .9), (6, 0, -8, 40, .9), (13, -4, 30, 130, .7), ease="in")
    offers = poses((1, 0, 0), (6, 2, 6), (12, 0, -4), (15, 0, 7), (19, 0, -2), (23, 0, 0))
    leans = poses((1, 0, 0, 0), (6, 0, 3, -3), (12, 2, 0, 5), (18, 0, 0, 0), (30, 0, 0, 0))
    tastes = poses((1, 0, 0, 0), (8, -46, -28, -70), (15, -46, -28, -76), (21, 0, 0, 0), (30, 0, 0, 0))
    jump = poses((1, 0, 0, 0, 1), (14, 0, 0, 0, 1), (17, 0, 4, 0, (1.06, .92)), (22, 0, -18, 0, (.96, 1.06)), (26, 0, 2, 0, (1.05, .94)),
                 (30, 0, 0, 0, 1))
    dash = {"body": [poses((1, 14, -6, 0, (.92, 1.1))), drift(20, 0, 2, 2)], "pot": [poses((1, -66, 6, 0, .86)), drift(20, 0, 2, 2)],
            "spoon": poses((1, 10))}
    return Clip(235, 165, [
        friend.play("idle", 60, {"face": blink(30)}, body=[breath(60), swing(60, 1.5)], spoon=stir, hat=swing(60, 3, 2, 4),
                    flipperRight=[hold, swing(60, 5, 2)], flipperLeft=swing(60, 5)),
        friend.play("catch", 30, {"face": [(1, "open"), (14, "happy"), (28, "open")], "lava": [(1, ""), (14, None)]}, body=leans,
                    lava=falls, pot=offers,
                    spoon=poses((1, 0, 0), (5, -10, 0, -30), (16, -10, 0, -30), (24, 0, 0, 0)), flipperRight=[hold, offers],
                    before=steam(218, 150, 14)),
        friend.play("end", 30, {"face": [(1, "open"), (9, "closed"), (16, "happy")]}, body=jump, spoon=tastes,
                    hat=poses((1, 0, 0), (20, 0, 0), (24, 0, -8), (28, 0, 0)),
                    flipperRight=poses((1, -58), (8, -96), (15, -96), (21, -58)), flipperLeft=poses((1, 0), (17, 0), (22, 70), (28, 0))),
        friend.play("flight", 20, {"face": [(1, "happy")]}, **dash, flipperLeft=[poses((1, -34)), swing(20, 4)],
                    flipperRight=[poses((1, 34)), swing(20, -4)],
                    behind=stream("wake", BUBBLE, (150, 200), (150, 290), 20, 9, 36, (.5, 1.1)))], corner=(32, 72))


# ---- pink shrimp with mop and bucket, around the point (170, 155) ------------------------------------------------

SHRIMP, PALE = Colour("#FFDCD2", "#FF9A8E", "#DD5566", "#7E2038"), Colour("#FFFFFF", "#EFFBFF", "#A5CBDD", "#3B6A84")


def shrimp_body():
    """Upright and bent like a C that is open to the left; its head is the upper end."""
    shape = ("M-26,-38C-24,-58 10,-64 28,-46C48,-26 50,8 36,32C26,50 4,60 -14,54C-22,50 -20,40 -12,38C4,36 14,24 14,8"
             "C14,-4 4,-12 -8,-12C-24,-14 -30,-26 -26,-38Z")
    rings = line("M18,-18Q32,-26 44,-24M20,0Q34,-4 48,0M16,18Q30,20 42,26M6,32Q14,42 24,50", SHRIMP.dark, 4, .65)
    return skin(shape, SHRIMP, rings, (4, -50, 14, 4.6, 8), 5.5)


def shrimp_face(mood):
    return eyes(-8, -34, 9.5, 23, mood=mood, tones=SHRIMP, look=(-.15, .12)) + smile(-10, -21, 13, SHRIMP, 3.2) + cheek(10, -22, 5)


def mop():
    """Held at (0, 0); its woolly head is 60 below."""
    wool = "M-20,56C-28,66 -26,82 -16,80C-10,88 -2,86 0,80C4,88 14,86 16,80C26,82 28,66 20,56Z"
    threads = line("M-10,60V76M0,60V78M10,60V76", PALE.dark, 3, .8)
    return (branches(["M0,-46V54"], "wood", 6.5) + skin(wool, PALE, threads, width=5)
            + skin(box(-16, 48, 32, 11, 4), "coral", width=5, rim=False))


def water_bucket():
    """Its mouth is at (0, 0)."""
    handle = line("M-24,2Q0,-40 24,2", colour("stone").outline, 7) + line("M-24,2Q0,-40 24,2", colour("stone").light, 3)
    suds = "".join(dot(x, y, r + 1.4, "#7FC4E0") + dot(x, y, r, "#FFFFFF") for x, y, r in ((-12, -1, 6), (0, -4, 7.4), (12, -1, 6)))
    return handle + skin("M-27,0Q0,12 27,0L21,34Q0,44 -21,34Z", "blue", gloss=(-14, 14, 4, 9, 6)) + suds


def shrimp():
    fan_tail = skin("M10,-6C-2,-12 -18,-10 -22,-2C-16,2 -18,6 -24,10C-18,18 0,16 10,8Z", SHRIMP,
                    line("M4,0L-14,-2M4,4L-14,9", SHRIMP.dark, 2.6, .6))
    feelers = branches(["M0,0C-10,-24 -36,-30 -48,-14", "M6,-2C4,-26 26,-36 44,-26"], SHRIMP, 3.4)
    legs = branches(["M0,0Q-14,2 -18,10", "M4,10Q-8,14 -12,22", "M2,22Q-8,26 -12,33"], SHRIMP, 5)
    arm = branches(["M0,0Q-20,12 -44,2"], SHRIMP, 7) + skin(circle(-46, 1, 7), SHRIMP, width=4.5)
    return Puppet(
        Joint("bucket", limb(water_bucket()), 104, 196), Joint("feelers", limb(feelers), -6, -50, "body"),
        Joint("legs", limb(legs), 14, -4, "body"),
        Joint("tail", limb(fan_tail), -14, 48, "body"), Joint("body", limb(shrimp_body()), 206, 166),
        Joint("face", {mood: limb(shrimp_face(mood)) for mood in ("open", "closed", "happy")}, 0, 0, "body"),
        Joint("puddle", drawn("tasks/collectWaterSpots"), 140, 143, shown=False), Joint("mop", limb(mop(), 90), 162, 150),
        Joint("arm", limb(arm), 8, -8, "body"))


@clip("olvara_shrimp", "olvara_shrimp")
def shrimp_with_mop():
    """Wipes glowing puddles out of the water."""
    friend = shrimp()

    def feelers(length, times):
        return {"feelers": swing(length, 7, times), "tail": swing(length, 12, times, 4), "legs": swing(length, 8, times, 8)}

    leaning = [poses((1, 0, 0, 8))]
    wipes = poses((1, 0, 0, 8), (5, 6, 4, 18), (9, -6, -52, 8), (12, 8, -56, -12), (15, -6, -52, 10), (20, -56, -34, 2), (25, -56, -30, 2),
                  (30, 0, 0, 8))
    soaked = [Key(1, 0, 0, 1.5, 0, 1), Key(8, scale=(1.6, 1.3)), Key(15, -4, 4, .4, 0, 0)]
    polish = poses((1, 0, 0, 8), (5, -4, -62, 30), (9, -20, -66, -8), (13, 0, -62, 30), (17, -20, -66, -8), (22, -4, -50, 20),
                   (30, 0, 0, 8))
    gleam = scatter("gleam", [SPARK], 134, 140, 26, 14, 15, 6, (.5, 1.1), seed=8)
    drips = scatter("drip", [BUBBLE], 106, 176, 26, 10, 20, 5, (.3, .6), 10, (200, 340), 3)
    return Clip(235, 165, [
        friend.play("idle", 60, {"face": blink(42)}, body=[breath(60), swing(60, 2)], mop=leaning, arm=swing(60, 3), **feelers(60, 2)),
        friend.play("catch", 30, {"face": [(1, "open"), (18, "happy"), (28, "open")], "puddle": [(1, ""), (16, None)]},
                    body=poses((1, 0, 0, 0), (8, -8, -4, -6), (15, -8, -4, -6), (20, -46, 2, -9), (25, -44, 2, -9), (30, 0, 0, 0)),
                    mop=wipes, puddle=soaked, arm=poses((1, 0), (8, 26), (18, 22), (30, 0)), before=drips, **feelers(30, 1)),
        friend.play("end", 30, {"face": [(1, "happy")]}, body=breath(30, .05, 2), mop=polish,
                    arm=poses((1, 0), (5, 30), (9, 40), (13, 30), (17, 40), (30, 0)), before=gleam, **feelers(30, 2)),
        friend.play("flight", 20, {"face": [(1, "happy")]}, body=[poses((1, -30, -6, -6)), drift(20, 0, 4)],
                    mop=[poses((1, 14, 16, 24)), drift(20, 0, 4)], bucket=[poses((1, 10, -6, 10)), drift(20, 0, 4)], arm=poses((1, 10)),
                    behind=stream("wake", BUBBLE, (150, 214), (140, 280), 20, 6, 24, (.4, .9)), **feelers(20, 2))], corner=(52, 72))
