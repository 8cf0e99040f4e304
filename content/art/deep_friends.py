"""Sea friends that take the collected pieces: the blue whale, the white cuttlefish and the purple moray."""
from art.kit import *
from art.puppet import Joint, Puppet, blink, breath, drift, limb, poses, swing
from art.registry import clip
from art.splash import BUBBLE, SPARK, scatter, stream
from art.timeline import Clip, Key

# ---- small blue whale with a hat, around the point (150, 190) ----------------------------------------------------

WHALE = Colour("#B4ECFF", "#3C9CF0", "#1450B4", "#082E78")
WHALE_BODY = "M72,-2C72,26 44,40 6,40C-30,40 -56,26 -74,2C-70,-8 -60,-14 -48,-20C-30,-38 -8,-44 14,-44C50,-44 72,-30 72,-2Z"


def whale_body():
    pleats = line("M58,18Q24,29 -22,22M46,26Q18,35 -10,30", "#9CC8EA", 3, .9)
    pale = fill("M78,10Q30,26 -40,16Q-20,52 40,50Z", "#EAF8FF", opacity=.95)
    return skin(WHALE_BODY, WHALE, pale + pleats, (2, -33, 20, 5.4, -8), 5.5)


def whale_face(mood, mouth="smile"):
    lips = {"smile": line("M70,6Q52,16 36,6", WHALE.outline, 4), "open": laugh(52, 2, 26, WHALE)}[mouth]
    return eye(34, -8, 10, (.2, .04), mood, WHALE) + cheek(28, 8, 6) + lips


def sailor_hat():
    """White with a ribbon; it sits on (0, 0)."""
    crown = skin("M-20,-4C-28,-20 -14,-28 0,-28C14,-28 28,-20 20,-4Z", "white", gloss=(-8, -20, 7, 3, -12), width=5)
    return crown + skin(box(-21, -8, 42, 11, 5), "red", width=5, rim=False) + skin(circle(0, -29, 5.5), "red", width=4, rim=False)


def water_spout():
    """A little fountain that stands on (0, 0), 40 high."""
    outer = "M-5,0C-5,-16 -8,-24 -18,-28C-24,-38 -10,-44 -4,-36Q0,-42 4,-36C10,-44 24,-38 18,-28C8,-24 5,-16 5,0Z"
    return fill(outer, linear((0, "#FFFFFF"), (1, "#8FDCFF")), "#3C9CF0", 2.6) + line("M0,-4V-28", "#FFFFFF", 3)


def whale():
    faces = {name: limb(whale_face(*look), 84) for name, look in {
        "open": ("open",), "closed": ("closed",), "wide": ("open", "open"), "happy": ("happy", "open")}.items()}
    tail = skin("M8,-12C-6,-10 -14,-18 -18,-28C-30,-34 -42,-32 -46,-26C-42,-16 -34,-14 -28,-14C-36,-6 -38,2 -34,10C-24,10 -16,2 -12,-2"
                "C-6,6 2,10 10,12Z", WHALE)
    fin = skin("M-10,-4C6,-8 22,4 24,20C20,28 6,22 -4,14Z", shade(WHALE, -.12))
    return Puppet(
        Joint("spout", limb(water_spout()), 58, -30, "body"), Joint("tail", limb(tail), -66, 0, "body"),
        Joint("body", limb(whale_body(), 84), 192, 212), Joint("hat", limb(sailor_hat()), 18, -42, "body"),
        Joint("face", faces, 0, 0, "body"), Joint("fin", limb(fin), 2, 18, "body"),
        Joint("piece", limb(place(piece(4), 0, 0, .44, middle=(38, 40))), 254, 158, "", False))


@clip("olvara_main_blue", "olvara_main_blue")
def whale_with_hat():
    """Tosses every drop from its fountain into its mouth."""
    friend = whale()

    def beats(length, times, degrees=9):
        return {"tail": swing(length, degrees, times), "fin": swing(length, 12, times, 4)}

    def fountain(length, times, size=1.0):
        return [poses((1, 0, 0, 0, size)), breath(length, .3, times)]

    toss = poses((1, 0, 0), (6, 0, 6, 20), (9, -2, -34, 80), (14, 4, -20, 140), (19, -2, 54, 220), ease="linear")
    duck = poses((1, 0, 0, 0), (6, 0, 5, 2), (10, 0, -5, -6), (18, 0, 0, -12), (24, 0, 1, 4), (30, 0, 0, 0))
    jet = poses((1, 0, 0, 0, (1, .9)), (6, 0, 0, 0, (1.1, .6)), (9, 0, 0, 0, (1.1, 1.6)), (16, 0, 0, 0, (.9, .7)), (30, 0, 0, 0, (1, 1)))
    blow = poses((1, 0, 0, 0, 1), (5, 0, 0, 0, (1.2, .5)), (10, 0, 0, 0, (1.5, 2)), (22, 0, 0, 0, (1.4, 1.8)), (30, 0, 0, 0, 1))
    hop = poses((1, 0, 0), (10, 0, 0), (13, 0, -9), (18, 0, 1), (21, 0, 0))
    return Clip(235, 165, [
        friend.play("idle", 60, {"face": blink(38)}, body=[drift(60, 0, 5), swing(60, 2, late=8)], spout=fountain(60, 4), **beats(60, 2)),
        friend.play("catch", 30, {"face": [(1, "open"), (10, "wide"), (20, "closed"), (26, "open")], "piece": [(1, ""), (19, None)]},
                    body=duck, piece=toss, spout=jet, hat=hop, **beats(30, 1)),
        friend.play("end", 30, {"face": [(1, "happy")]}, body=drift(30, 0, 5, 2), spout=blow, hat=hop,
                    before=scatter("drop", [BUBBLE], 250, 140, 46, 16, 10, 8, (.4, .9), 20, (200, 340), 5), **beats(30, 2)),
        friend.play("flight", 20, {"face": [(1, "happy")]}, body=[drift(20, 0, 6), poses((1, -16))], spout=fountain(20, 2, .7),
                    **beats(20, 1, 24))], corner=(32, 107))


# ---- white cuttlefish with a string of pearls, around the point (150, 176) ---------------------------------------

CUTTLE, VEIL = Colour("#FFFFFF", "#F1EDFB", "#B9AEDB", "#5F5688"), Colour("#F6E0FF", "#CFA4F0", "#9468C8", "#4C2C80")


def mantle():
    """An upright egg with pale stripes on its brow."""
    stripes = "".join(line(f"M{-reach},{y}q{reach},-9 {2 * reach},0", "#D9C8F0", 5, .9) for reach, y in ((11, -40), (17, -28), (21, -16)))
    egg = "M0,-58C26,-58 39,-28 39,4C39,26 28,40 0,40C-28,40 -39,26 -39,4C-39,-28 -26,-58 0,-58Z"
    return skin(egg, CUTTLE, stripes, (-17, -38, 6, 13, 20), 5.5)


def frill():
    """The wavy fin at the right edge of the mantle."""
    edge = "M-14,-40C-4,-48 8,-44 8,-35C18,-34 22,-24 16,-17C26,-13 27,-2 19,3C27,10 24,21 14,22C14,30 4,34 -6,30Z"
    return skin(edge, VEIL, line("M2,-30L8,-27M8,-12L15,-10M8,8L16,10", VEIL.dark, 2.6, .6), width=5)


def cuttle_face(mood):
    return (eyes(0, 6, 11, 26, mood=mood, tones=CUTTLE, look=(.05, .1)) + smile(0, 21, 13, CUTTLE, 3.2) + cheek(-24, 21, 5)
            + cheek(24, 21, 5))


def necklace(half, sag, count, size):
    """Pearls on a thread between (-half, 0) and (half, 0); the middle one is the largest."""
    drawn = line(f"M{-half},0Q0,{2 * sag} {half},0", VEIL.outline, 2.8)
    for i in range(count):
        share = (i + .5) / count * 2 - 1
        larger = 1.35 if i == count // 2 else 1
        drawn += place(piece(5), half * share * .86, sag * (1 - (share * .86) ** 2), size * larger, middle=(38, 38))
    return drawn


def cuttlefish():
    short_arms = branches(["M-16,0Q-18,22 -26,32", "M0,2Q-2,24 -6,38"], CUTTLE, 9)
    long_arm = branches(["M0,0C16,14 36,10 40,-30"], CUTTLE, 8) + skin(ellipse(41, -38, 7.5, 11), CUTTLE, width=5)
    right, left = limb(long_arm), limb(place(long_arm, scale=(-1, 1)))
    return Puppet(
        Joint("frillRight", limb(frill()), 34, -4, "body"), Joint("frillLeft", limb(place(frill(), scale=(-1, 1))), -34, -4, "body"),
        Joint("armsLeft", limb(short_arms), -8, 36, "body"), Joint("armsRight", limb(place(short_arms, scale=(-1, 1))), 8, 36, "body"),
        Joint("longLeft", left, -24, 28, "body"), Joint("longRight", right, 24, 28, "body"), Joint("body", limb(mantle()), 150, 166),
        Joint("face", {mood: limb(cuttle_face(mood)) for mood in ("open", "closed", "happy")}, 0, 0, "body"),
        Joint("necklace", {"string": limb(necklace(64, 44, 7, .22)), "worn": limb(necklace(37, 15, 9, .2))}, 0, -6, "body"),
        Joint("piece", limb(place(piece(5), 0, 0, .4, middle=(38, 38))), 214, 162, "", False))


@clip("olvara_main_white", "olvara_main_white")
def cuttlefish_with_pearls():
    """Threads pearls on its string and puts the finished necklace on."""
    friend = cuttlefish()

    def ripple(length, times):
        fins = [breath(length, .1, times), swing(length, 3, times, 4)]
        return {"frillRight": fins, "frillLeft": fins, "armsLeft": swing(length, 8, times, 6), "armsRight": swing(length, 8, times, 9)}

    threads = poses((1, 0, 0, 0, 1), (7, 6, -6, 0, 1), (12, 0, -2, 0, .85), (21, -54, 40, 0, .6))
    reach, guides = poses((1, 0), (6, 16), (10, -6), (14, 0)), poses((1, 0), (12, 0), (16, -8), (24, 0))
    bounce = poses((1, 0, 0), (12, 0, 0), (20, 0, 5), (24, 0, -2), (28, 0, 0))
    holds_up = poses((1, 0), (5, 8), (10, -10), (17, -8), (23, 100), (30, 96))
    closes = poses((1, 0), (5, -8), (10, 10), (17, 8), (23, -100), (30, -96))
    shown = poses((1, 0, 0), (5, 0, 5), (10, 0, -9), (17, 0, -7), (18, 0, 28), (21, 0, 40), (24, 0, 36))
    clothed = {"face": [(1, "happy")], "necklace": [(1, "worn")]}
    return Clip(235, 165, [
        friend.play("idle", 60, {"face": blink(28, 34)}, body=[drift(60, 0, 4), breath(60)], necklace=swing(60, 1.5, 2, 6),
                    **ripple(60, 2)),
        friend.play("catch", 30, {"face": [(1, "open"), (18, "happy"), (28, "open")], "piece": [(1, ""), (22, None)]}, body=breath(30, .04),
                    piece=threads, longRight=reach, longLeft=guides, necklace=bounce, **ripple(30, 1),
                    before=scatter("spark", [SPARK], 160, 204, 30, 9, 20, 5, (.3, .6), seed=2)),
        friend.play("end", 30, {"face": [(1, "happy")], "necklace": [(1, "string"), (18, "worn")]}, body=breath(30, .05, 2), necklace=shown,
                    longRight=holds_up, longLeft=closes, **ripple(30, 2),
                    before=scatter("spark", [SPARK], 150, 200, 54, 12, 18, 7, (.4, .8), seed=4)),
        friend.play("flight", 20, clothed, body=breath(20, .1), necklace=poses((1, 0, 36)), longRight=[poses((1, 96)), swing(20, 5)],
                    longLeft=[poses((1, -96)), swing(20, -5)], frillRight=breath(20, .2, 2), frillLeft=breath(20, .2, 2),
                    armsLeft=[poses((1, -14)), swing(20, 6)], armsRight=[poses((1, 14)), swing(20, -6)],
                    behind=stream("wake", BUBBLE, (150, 236), (150, 290), 20, 5, 14, (.4, .9)))], corner=(32, 94))


# ---- purple moray in a pot, around the point (150, 176) ----------------------------------------------------------

MORAY = colour("purple")
CLAY = Colour("#F6C9A2", "#C97A4C", "#86452A", "#451E10")
LAMPS = ((-44, 4, 24), (-23, 13, 10), (0, 16, 0), (23, 13, -10), (44, 4, -24))  # places on the pot's rope, and how they hang


def pot_front():
    """The pot's mouth is at (0, -30)."""
    shape = "M-30,-30C-34,-22 -58,-14 -58,10C-58,36 -34,46 0,46C34,46 58,36 58,10C58,-14 34,-22 30,-30Z"
    pattern = line("M-60,28q10,-9 20,0t20,0t20,0t20,0t20,0t20,0", CLAY.dark, 4, .7)
    lip = skin("M-36,-36Q0,-24 36,-36Q40,-26 34,-22Q0,-10 -34,-22Q-40,-26 -36,-36Z", CLAY, width=5)
    return (skin(shape, CLAY, pattern, (-34, -4, 8, 13, 30)) + lip + line("M-54,-4Q0,24 54,-4", "#5E3A16", 4.4)
            + line("M-54,-4Q0,24 54,-4", "#E2B56C", 2))


def lamps(lit):
    """Cone shells on the rope; the first `lit` of them (from the middle) shine."""
    order, drawn = (2, 1, 3, 0, 4), ""
    dark = skin(piece_shape(6), shade("purple", -.5), width=7)
    for i, (x, y, turn) in enumerate(LAMPS):
        on = order.index(i) < lit
        light = f'<circle cx="{x}" cy="{y + 7}" r="24" fill="{glow("#FFE45A", 1)}"/>' if on else ""
        drawn += light + place(piece(6) if on else dark, x, y + 7, .34, turn + 40, (38, 38)) + (sparkle(x + 3, y + 1, 7) if on else "")
    return drawn


def moray_head(mood):
    """Looks to the left; its neck is joined at (0, 0)."""
    head = "M14,-20C20,-8 18,12 4,16C-12,20 -38,16 -46,6C-50,-2 -44,-10 -32,-14C-20,-28 4,-32 14,-20Z"
    crest = skin("M-10,-22C-6,-34 10,-36 20,-24C24,-16 20,-6 16,-2Z", VEIL, width=5)
    dots = "".join(dot(x, y, r, MORAY.light, .8) for x, y, r in ((2, -14, 2.6), (8, -4, 2.2), (-2, 6, 2)))
    return (crest + skin(head, MORAY, dots, (-10, -19, 8, 3, -14)) + eye(-18, -8, 8.4, (-.2, .06), mood, MORAY) + cheek(-10, 6, 4.4)
            + line("M-42,4Q-30,11 -20,7", MORAY.outline, 3.4))


def moray_in_pot():
    neck = branches(["M4,40C12,20 -10,4 0,-26"], MORAY, 23) + line("M17,30C22,14 8,2 13,-22", VEIL.middle, 5)
    faces = {mood: limb(moray_head(mood)) for mood in ("sleepy", "open", "closed", "happy")}
    return Puppet(
        Joint("potBack", limb(fill(ellipse(0, 0, 33, 9), CLAY.outline)), 0, -33, "pot"), Joint("neck", limb(neck), 4, -34, "pot"),
        Joint("head", faces, 0, -34, "neck"), Joint("pot", limb(pot_front()), 156, 210),
        Joint("lamps", {f"lit{lit}": limb(lamps(lit)) for lit in (0, 3, 5)}, 0, 0, "pot"),
        Joint("piece", limb(place(piece(6), 0, 0, .42, middle=(38, 38))), 158, 148, "", False))


SEGMENTS, STEP = 17, 8.2


def swimming_moray():
    """The whole eel from its head at the left to its tail, a row of discs over darker ones."""
    edge = limb(dot(0, 0, 17, MORAY.outline))
    inside = limb(fill(circle(0, 0, 14.4), linear((0, MORAY.light), (.3, MORAY.middle), (1, MORAY.dark))))
    ridge = limb(dot(0, -13, 12, VEIL.outline) + dot(0, -13, 9.4, VEIL.middle))
    joints = [Joint(f"{name}{i}", part, 98 + STEP * i, 170) for name, part in (("ridge", ridge), ("edge", edge), ("skin", inside))
              for i in range(SEGMENTS - 1, -1, -1)]
    return Puppet(*joints, Joint("head", limb(moray_head("open")), 94, 174))


def swimming(length, leaving=0):
    """Moves of all discs. leaving: the frame in which the head comes out of the pot."""
    moves = {"head": [drift(length, 0, 7), swing(length, 6, 1, 5)]}
    if leaving:
        moves["head"].append(out_of_pot(leaving, 62))
    for i in range(SEGMENTS):
        move = [drift(length, 0, 7, 1, length * i / 20), poses((1, 0, 0, 0, 1 - .7 * (i / SEGMENTS) ** 2.2))]
        if leaving:
            move.append(out_of_pot(leaving + i * .45, 58 - STEP * i))
        moves |= {f"{name}{i}": move for name in ("ridge", "edge", "skin")}
    return moves


def out_of_pot(start, across):
    """From the pot's mouth to the place in the row."""
    return [Key(1, across, 12, .6, 0, 0), Key(start, alpha=0, ease="out"), Key(start + 1, alpha=1, ease="out"),
            Key(start + 7, across * .4, -26, 1, ease="inOut"), Key(start + 12, 0, 0)]


@clip("olvara_main_purple", "olvara_main_purple")
def moray_with_lamps():
    """Its pot gets brighter with every shell, and so does its mood."""
    friend, eel = moray_in_pot(), swimming_moray()

    def hang_up(number, before, after, face):
        takes = poses((1, 0, 0), (6, -30, 2), (15, -14, 52, 60), (18, 0, 62, 40))
        nod = poses((1, 0), (5, 6), (8, -8), (15, -22), (20, -18), (27, 0))
        return friend.play(f"catch{number}", 30, {"head": [(1, "open"), (20, "happy"), (27, face)], "lamps": [(1, before), (18, after)],
                                                  "piece": [(1, ""), (18, None)]}, piece=takes, neck=nod, head=nod,
                           before=scatter("spark", [SPARK], 156, 222, 48, 10, 18, 6, (.4, .8), seed=number))

    bow = poses((1, 0), (4, 6), (9, -30), (13, 0), (30, 0))
    dive = [Key(1, 0, 0), Key(13, ease="in"), Key(17, 0, 70), Key(30)]
    sinks = [Key(1, 0, 0, 1, 0, 1), Key(14, ease="out"), Key(16, 0, 3, (1.08, .92)), Key(19, 0, 0, (.96, 1.05)), Key(22, 0, 0, 1),
             Key(30, 0, 24, 1, 0, 0)]
    leaving = eel.play("end", 30, **swimming(30, 15)).layers
    return Clip(235, 165, [
        friend.play("idle1", 60, {"head": [(1, "sleepy"), (30, "closed"), (44, "sleepy")], "lamps": [(1, "lit0")]}, neck=swing(60, 3),
                    head=poses((1, -8), (30, -18), (44, -6), (60, -8))), hang_up(1, "lit0", "lit3", "open"),
        friend.play("idle2", 60, {"head": blink(36), "lamps": [(1, "lit3")]}, neck=swing(60, 5), head=swing(60, 5, 1, 5)),
        hang_up(2, "lit3", "lit5", "happy"),
        friend.play("idle3", 60, {"head": [(1, "happy"), (24, "open"), (50, "happy")], "lamps": [(1, "lit5")]}, neck=swing(60, 8, 2),
                    head=swing(60, 9, 2, 5), pot=swing(60, 1.5, 2, 8)),
        friend.play("end", 30, {"head": [(1, "happy"), (17, None)], "neck": [(1, ""), (17, None)], "lamps": [(1, "lit5")]},
                    neck=[bow, dive], head=bow, pot=sinks, before=leaving),
        eel.play("flight", 20, **swimming(20))], corner=(32, 94))
