"""Sea friends that make a party of what is collected: the clownfish family, the dolphins, the octopus."""
from art.kit import *
from art.puppet import Joint, Puppet, blink, breath, drift, limb, poses, swing
from art.registry import clip
from art.splash import BUBBLE, SPARK, scatter
from art.timeline import Clip, Key, drawn

# ---- clownfish mother at her anemone, around the point (140, 183) ------------------------------------------------

ANEMONE = colour("violet")
FULL_SIZE, BABY_SIZE = 1.25, .5


def tentacles(reaches):
    """Soft arms that stand on (0, 0); reaches: (x of the tip, height)."""
    limbs = branches([f"M{x * .45:.0f},0Q{x * .9:.0f},{-high * .45:.0f} {x},{-high}" for x, high in reaches], ANEMONE, 11)
    return limbs + "".join(dot(x, -high, 4, "#FFD1F5") for x, high in reaches)


def little_one():
    """A baby that cuddles up: it nestles against the anemone and comes back."""
    baby = Puppet(Joint("fish", {mood: limb(place(clownfish(mood), -35, -28)) for mood in ("open", "happy")}, 0, 0, size=BABY_SIZE))
    nestles = poses((1, 0, 0, 0), (6, 4, -4, -8), (13, -3, 5, 6), (18, -2, 4, -4), (23, -3, 5, 4), (30, 0, 0, 0))
    return Clip(40, 32, [baby.play("end", 30, {"fish": [(1, "open"), (7, "happy"), (27, "open")]}, fish=nestles)], corner=(-20, -16))


def clownfish_family():
    baby = little_one()
    middle = (-35, -29)
    mothers = {"worried": limb(place(clownfish_body("open", (.05, -.25)) + line("M57,38Q60,34 64,37", CLOWN.outline, 2.4), *middle)),
               "open": limb(place(clownfish_body(), *middle)), "closed": limb(place(clownfish_body("closed"), *middle)),
               "happy": limb(place(clownfish_body("happy"), *middle))}
    return Puppet(
        Joint("back", limb(tentacles(((-52, 52), (-32, 74), (-10, 84), (14, 82), (36, 70), (54, 48))), 96), 0, -16, "anemone"),
        Joint("tail", limb(place(clownfish_tail(), -18, -29)), -17, 0, "mother"), Joint("mother", mothers, 118, 160, size=FULL_SIZE),
        *(Joint(f"baby{i + 1}", baby, x, y, "anemone", False) for i, (x, y) in enumerate(((-42, -46), (34, -62), (62, -86), (-4, -36)))),
        Joint("front", limb(tentacles(((-42, 34), (-20, 46), (2, 52), (24, 46), (44, 32)))), 0, -14, "anemone"),
        Joint("anemone", limb(skin("M-50,10Q-54,-20 0,-22Q54,-20 50,10Q0,22 -50,10Z", ANEMONE, gloss=(-24, -12, 13, 4, -6))), 158, 250))


@clip("olvara_clownfish", "olvara_clownfish")
def clownfish_at_home():
    """The more little ones come back, the happier is their mother."""
    family = clownfish_family()

    def waving(length, times=1):
        return {"back": [swing(length, 4, times), breath(length, .05, times)], "front": swing(length, -5, times, 5),
                "tail": swing(length, 18, 4 * times)}

    def idle(number, face, restless):
        babies = {f"baby{i}": [(1, "")] for i in range(1, number)}
        moves = {f"baby{i}": drift(60, 3, 3, 1, 14 * i) for i in range(1, number)}
        return family.play(f"idle{number}", 60, {"mother": face, **babies}, mother=[drift(60, *restless), swing(60, 4, 2, 6)], **moves,
                           **waving(60))

    def slip(start, across, down):
        return [Key(start, 0, 0, 1, 0, 1, "in"), Key(start + 9, across, down, .6, 0, 1), Key(start + 11, alpha=0)]

    closes = [Key(1, 0, 0, 1, 0, 1), Key(20, ease="inOut"), Key(24, scale=(1.08, .94), ease="inOut"), Key(31, scale=(.6, 1.1), ease="in"),
              Key(38, scale=.05, alpha=1), Key(40, alpha=0)]
    homes = {"mother": slip(9, 40, 62)} | {f"baby{i}": slip(2 * i, x, y)
                                           for i, x, y in ((1, 40, 40), (2, -34, 46), (3, 6, 58), (4, -8, 24))}
    inside = {f"baby{i}": [(1, ""), (2 * i + 12, None)] for i in range(1, 5)}
    return Clip(235, 165, [
        idle(1, [(1, "worried"), (34, "closed"), (36, "worried")], (10, 4, 2)), idle(2, blink(40), (5, 4, 1)),
        idle(3, blink(22, 48), (3, 4, 1)), idle(4, [(1, "happy")], (3, 6, 2)),
        family.play("end", 40, {"mother": [(1, "happy"), (21, None)], "tail": [(1, ""), (21, None)], **inside}, anemone=closes, **homes,
                    **{**waving(40), "tail": swing(40, 18, 4)}, before=scatter("bubble", [BUBBLE], 158, 200, 46, 12, 26, 7, (.4, .9), -20,
                                                                               (200, 340), 4))],
        corner=(22, 100))


# ---- two dolphins and a ring, around the point (300, 180) --------------------------------------------------------

DOLPHIN, STEEL_DOLPHIN = Colour("#D2EDFA", "#6FAFDA", "#37709E", "#173A5C"), Colour("#D9E2F4", "#8A9FCE", "#4C5F94", "#222E56")


def dolphin_body(tones):
    """Stands upright and looks to the right, from the tail's root (0, 62) to the beak's tip (28, -88)."""
    shape = ("M0,66C-20,40 -34,6 -30,-28C-27,-56 -14,-76 4,-76C10,-76 14,-74 17,-76C20,-84 25,-93 32,-94C40,-94 41,-85 37,-78"
             "C32,-70 28,-64 28,-54C32,-36 34,-10 26,18C20,38 10,54 0,66Z")
    pale = fill("M40,-78C24,-66 14,-58 16,-44C22,-16 14,20 2,52L40,60V-70Z", "#F6FBFF", opacity=.95)
    return skin(shape, tones, pale, (-17, -34, 5, 17, 10), 5.5)


def dolphin_face(tones, mood, mouth="smile"):
    lips = line("M33,-81Q24,-68 12,-68", tones.outline, 3.4)
    if mouth == "laugh":
        lips = fill("M33,-82Q24,-70 11,-69Q17,-56 28,-65Z", MOUTH, tones.outline, 3.2)
    return eye(-1, -58, 8.6, (.2, -.1), mood, tones) + cheek(5, -44, 5) + lips


def ring():
    """A swimming ring seen from the side, 44 wide."""
    band = (line(ellipse(0, 0, 19, 34), colour("red").outline, 15) + line(ellipse(0, 0, 19, 34), "#FFFFFF", 9.4)
            + "".join(line(f"M{x},{y}q{bend},{rise} {reach},{low}", colour("red").middle, 9.4) for x, y, bend, rise, reach, low in
                      ((-14, -23, 6, -11, 14, -11), (19, -5, 2, 14, -3, 22), (-11, 27, -7, -8, -7, -20))))
    return band


def dolphins():
    joints = []
    for name, tones, x, y, way in (("left", DOLPHIN, 204, 186, 1), ("right", STEEL_DOLPHIN, 392, 196, -1)):
        fluke = skin("M0,-8C-6,6 -24,8 -34,18C-26,28 -8,24 0,16C8,24 26,28 34,18C24,8 6,6 0,-8Z", tones)
        fin = skin("M-4,-6C10,-6 22,6 24,22C12,26 -4,14 -10,4Z", tones, width=5)
        back = skin("M6,-16C-8,-14 -22,-2 -28,14C-14,16 0,14 8,14Z", tones)

        def side(markup, way=way):
            return limb(place(markup, scale=(way, 1)), 100)

        faces = {look: side(dolphin_face(tones, *face)) for look, face in
                 {"open": ("open",), "closed": ("closed",), "chat": ("open", "laugh"), "happy": ("happy", "laugh")}.items()}
        joints += [Joint(f"{name}Fluke", side(fluke), 0, 64, f"{name}"), Joint(f"{name}Back", side(back), -26 * way, -4, name),
                   Joint(name, side(dolphin_body(tones)), x, y, size=.98 if way > 0 else .9), Joint(f"{name}Face", faces, 0, 0, name),
                   Joint(f"{name}Fin", side(fin), 12 * way, -20, name)]
    return Puppet(*joints[:5], Joint("ring", limb(ring()), 300, 126), *joints[5:],
                  Joint("ball", drawn("tasks/dropItem"), 216, 72, shown=False))


@clip("olvara_dolphins", "olvara_dolphins")
def dolphins_at_play():
    """The left one heads every ball through the ring to the other."""
    pair = dolphins()

    def fins(length, times, degrees=10):
        return {f"{side}{part}": swing(length, degrees * way, times, late) for side, way in (("left", 1), ("right", -1)) for part, late in
                (("Fin", 3), ("Fluke", 6))}

    chatter = {"leftFace": [(1, "open"), (8, "chat"), (14, "open"), (17, "chat"), (23, "open"), (44, "closed"), (46, "open")],
               "rightFace": [(1, "open"), (30, "chat"), (36, "open"), (39, "chat"), (45, "open")]}
    header = poses((1, 0, 0, 0, 1), (4, 0, 8, 0), (8, 0, -2, 30), (14, 84, -2, 120), (20, 150, 20, 210), (23, 156, 10, 230),
                   (27, 170, -26, 280), (30, 176, -20, 300), ease="linear")
    fades = [Key(1, 0, 0, 1, 0, 1), Key(26), Key(30, alpha=0)]
    nods = poses((1, 0, 0, 0), (4, 0, 5, -3), (8, 2, -8, 7), (14, 0, 0, 0), (30, 0, 0, 0))
    gets = poses((1, 0, 0, 0), (16, -2, -4, -4), (20, 0, 4, 3), (25, 0, -6, 0), (30, 0, 0, 0))
    touch, touched = (poses((1, 0, 0, 0), (5, -8 * way, 0, -6 * way), (10, 52 * way, 4, 8 * way), (14, 40 * way, 0, 4 * way),
                            (19, 52 * way, 4, 8 * way), (30, 0, 0, 0)) for way in (1, -1))
    joy = {"leftFace": [(1, "happy")], "rightFace": [(1, "happy")]}
    return Clip(280, 200, [
        pair.play("idle", 60, chatter, left=[swing(60, 3, 1), drift(60, 0, 3, 2)], right=[swing(60, 3, 1, 20), drift(60, 0, 3, 2, 12)],
                  ring=swing(60, 4), **fins(60, 2)),
        pair.play("catch", 30, {"leftFace": [(1, "open"), (8, "happy"), (27, "open")],
                                "rightFace": [(1, "open"), (20, "happy"), (27, "open")], "ball": [(1, "")]},
                  left=nods, right=gets, ball=[header, fades], ring=poses((1, 0), (13, 0), (16, 7), (20, -5), (25, 2), (30, 0)),
                  **fins(30, 1)),
        pair.play("end", 30, joy, left=touch, right=touched, ring=poses((1, 0, 0), (6, 0, -24), (24, 0, -24), (30, 0, 0)), **fins(30, 2),
                  before=scatter("spark", [SPARK], 298, 112, 40, 12, 10, 7, (.3, .8), seed=4)),
        pair.play("flight", 20, joy, left=[drift(20, 0, 7), poses((1, 8))], right=[drift(20, 0, 7, 1, 5), poses((1, -8))],
                  ring=drift(20, 0, 5, 1, 3), **fins(20, 1, 24))], corner=(160, 80))


# ---- orange octopus with jelly bowls, around the point (205, 189) ------------------------------------------------

OCTOPUS, JELLY = colour("orange"), Colour("#D2FFF6", "#2FD3C9", "#0F95A2", "#075A6B")


def octopus_head():
    egg = "M0,-50C30,-50 44,-28 42,-4C41,18 28,34 0,34C-28,34 -41,18 -42,-4C-44,-28 -30,-50 0,-50Z"
    spots = "".join(dot(x, y, r, OCTOPUS.dark, .6) for x, y, r in ((24, -34, 5), (34, -20, 3.6), (14, -42, 3)))
    return skin(egg, OCTOPUS, spots, (-16, -38, 13, 5, -22), 5.5)


def octopus_face(mood, tongue=False):
    lips = laugh(0, 2, 22, OCTOPUS, 3.4) if mood == "happy" else smile(0, 6, 16, OCTOPUS, 3.6)
    lick = fill(ellipse(-9, 12, 6, 8), "#FF7A93", OCTOPUS.outline, 2.4) if tongue else ""
    return eyes(0, -11, 11, 29, mood=mood, tones=OCTOPUS, look=(-.15, .1)) + lips + lick + cheek(-27, 4, 5.4) + cheek(27, 4, 5.4)


def bowl(full=True):
    """A glass bowl on a foot; its mouth is at (0, 0)."""
    sweet = skin("M-20,2C-22,-16 -8,-22 0,-20C10,-24 22,-14 20,2Z", JELLY, dot(8, -6, 2.6, "#FFFFFF", .6), (-8, -13, 6, 2.8, -20),
                 4.5) if full else ""
    return sweet + skin("M-25,0H25C23,14 12,19 4,20V25H13V30H-13V25H-4V20C-12,19 -23,14 -25,0Z", "diamond", gloss=(-12, 6, 4, 5, 20),
                        width=4.5)


def octopus():
    curl = branches(["M0,0C6,16 22,12 26,24C30,36 18,42 12,36"], OCTOPUS, 11)
    arms = [Joint(f"arm{i}", limb(place(curl, scale=(way, 1))), x, 30, "head") for i, (x, way) in
            enumerate(((-32, -1), (32, 1), (-20, -1), (20, 1), (-8, -1), (8, 1)))]
    long_arm = branches(["M0,0C-16,18 -40,14 -44,-8Q-46,-20 -38,-22"], OCTOPUS, 11)
    faces = {"open": limb(octopus_face("open")), "closed": limb(octopus_face("closed")), "happy": limb(octopus_face("happy")),
             "lick": limb(octopus_face("happy", True))}
    return Puppet(
        *(Joint(f"bowl{i}", limb(bowl(i < 3)), x, y, "table") for i, (x, y) in enumerate(((-26, -36), (26, -36), (0, -68)))),
        Joint("table", limb(skin("M-58,-6Q0,-14 58,-6Q60,6 50,6H-50Q-60,6 -58,-6Z", "wood", line("M-40,0H40", colour("wood").dark, 3, .6),
                                 width=5)), 142, 246),
        Joint("head", limb(octopus_head()), 248, 180), *arms, Joint("face", faces, 0, 0, "head"),
        Joint("jelly", drawn("tasks/collectJellies"), 161, 166, shown=False), Joint("reach", limb(long_arm), -34, 18, "head"),
        Joint("wave", limb(place(long_arm, scale=(-1, 1))), 34, 18, "head"))


@clip("olvara_octopus", "olvara_octopus")
def octopus_with_bowls():
    """Fills bowls with turquoise jelly and lays a whole table."""
    friend = octopus()

    def arms(length, times):
        return {f"arm{i}": [swing(length, 12, times, 4 * i), breath(length, .08, times, 3 * i)] for i in range(6)}

    serves = poses((1, 0, 0, 0, 1), (5, 4, -6, 6, 1), (11, -20, 8, -10, 1), (14, -20, 4, 0, (1.2, .7)), (17, -20, 6, 0, (.9, 1)),
                   (20, -20, 6, 0, (.9, .9)))
    fades = [Key(1, alpha=1), Key(16), Key(21, alpha=0)]
    tucks = poses((1, 0), (5, -14), (11, 16), (15, 8), (20, -30), (25, -30), (30, 0))
    bumps = poses((1, 0, 0, 0, 1), (12, 0, 0, 0, 1), (14, 0, 2, 0, (1.08, .9)), (18, 0, 0, 0, 1))
    bow = poses((1, 0, 0, 0), (8, 0, -6, 4), (16, 0, 0, 0), (22, -12, 14, -24), (29, -12, 14, -24), (36, 0, -2, 4), (45, 0, 0, 0))
    shows = poses((1, 0), (6, -10), (14, 26), (18, 20), (36, 22), (45, 0))
    return Clip(250, 140, [
        friend.play("idle", 60, {"face": blink(44)}, head=drift(60, 0, 3), reach=swing(60, 9), wave=swing(60, 12, 1, 10), **arms(60, 2)),
        friend.play("catch", 30, {"face": [(1, "open"), (12, "happy"), (20, "lick"), (27, "open")], "jelly": [(1, "")]},
                    head=breath(30, .04), jelly=[serves, fades],
                    reach=tucks, wave=swing(30, 12), bowl2=bumps, **arms(30, 1),
                    before=scatter("spark", [SPARK], 142, 172, 28, 9, 15, 5, (.3, .5), seed=7)),
        friend.play("end", 45, {"face": [(1, "happy")]}, head=bow, reach=shows, wave=[shows, swing(45, 10, 2)], **arms(45, 2),
                    bowl0=bumps, bowl1=bumps, bowl2=bumps, before=scatter("spark", [SPARK], 142, 190, 60, 14, 14, 8, (.4, .9), seed=9))],
                    corner=(80, 119))
