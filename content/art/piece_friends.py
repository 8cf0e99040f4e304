"""Sea friends that take the collected pieces: the red crab, the green turtle and the yellow boxfish."""
from art.kit import *
from art.puppet import Joint, Puppet, blink, breath, drift, limb, poses, swing
from art.registry import clip
from art.splash import BUBBLE, SPARK, scatter
from art.timeline import Clip

# ---- red crab with a basket on its back, around the point (100, 190) ---------------------------------------------

CRAB = colour("red")
WICKER = Colour("#FFE3A8", "#DDA85A", "#A06A2C", "#553011")


def crab_body():
    """A broad egg with two short stalks."""
    egg = "M0,-34C30,-34 48,-20 46,0C44,20 26,32 0,32C-26,32 -44,20 -46,0C-48,-20 -30,-34 0,-34Z"
    dots = "".join(dot(way * x, y, r, CRAB.light, .7) for way in (-1, 1) for x, y, r in ((34, -10, 2.8), (26, -19, 2.2), (37, 0, 2)))
    return branches(["M-14,-28V-44", "M14,-28V-44"], CRAB, 9) + skin(egg, CRAB, belly(0, 28, 28, 12) + dots, (-18, -23, 11, 4, -14))


def crab_face(mood, mouth):
    """Eyes on the stalks and a mouth, drawn over the body."""
    lips = {"smile": smile(0, 0, 18, CRAB), "bored": line("M-8,4H8", CRAB.outline, 3.6), "laugh": laugh(0, -3, 26, CRAB, 3.4),
            "hum": fill(ellipse(0, 4, 4.4, 5), MOUTH, CRAB.outline, 3)}[mouth]
    lids = "".join(fill(circle(x, -45, 12), CRAB.middle, CRAB.outline, 2.6) for x in (-14, 14)) if mood in ("closed", "happy") else ""
    return lids + eyes(0, -45, 12, 28, mood=mood, tones=CRAB, look=(0, .12)) + lips + cheek(-24, 2, 5.4) + cheek(24, 2, 5.4)


def basket_front():
    """Its rim is at y = 0."""
    weave = "".join(line(f"M-50,{y}q12,6 25,0t25,0t25,0t25,0", WICKER.dark, 3, .7) for y in (14, 25, 36))
    return skin("M-44,4H44L36,50H-36Z", WICKER, weave) + skin("M-50,-6Q0,8 50,-6V5Q0,19 -50,5Z", WICKER, width=5)


HEAPS = {"few": ((-18, -2, -14), (16, -1, 18)), "half": ((-26, -3, -20), (0, -4, 8), (26, -2, 24), (-12, -17, 10)),
         "most": ((-26, -6, -20), (0, -7, 8), (26, -5, 24), (-13, -23, 12), (14, -21, -14)),
         "full": ((-26, -6, -20), (0, -7, 8), (26, -5, 24), (-13, -23, 12), (14, -21, -14), (0, -37, 4))}


def starfish_heap(places):
    return limb("".join(place(piece(1), x, y, .46, turn, (38, 40)) for x, y, turn in places))


def red_crab():
    faces = {name: limb(crab_face(*look)) for name, look in {
        "bored": ("sleepy", "bored"), "open": ("open", "smile"), "closed": ("closed", "smile"), "hum": ("open", "hum"),
        "humClosed": ("closed", "hum"), "happy": ("happy", "laugh")}.items()}
    legs = branches(["M0,0Q16,2 20,18", "M-6,4Q4,10 4,22"], CRAB, 8)
    arm = place(branches(["M0,0V-16"], CRAB, 8) + place(claw(CRAB), 0, -12, .66), turn=30)
    inside = skin("M-47,-4Q0,-18 47,-4Q0,12 -47,-4Z", Colour("#8A5A28", "#6E441C", "#4A2C10", WICKER.outline), width=5)
    return Puppet(
        Joint("basketBack", limb(inside), 0, -56, "body"),
        Joint("heap", {name: starfish_heap(places) for name, places in HEAPS.items()}, 0, 0, "basketBack", False),
        Joint("basket", limb(basket_front()), 0, 0, "basketBack"),
        Joint("legsLeft", limb(place(legs, scale=(-1, 1))), -26, 22, "body"), Joint("legsRight", limb(legs), 26, 22, "body"),
        Joint("body", limb(crab_body()), 100, 222), Joint("face", faces, 0, 0, "body"),
        Joint("armLeft", limb(place(arm, scale=(-1, 1))), -40, 6, "body"), Joint("armRight", limb(arm), 40, 6, "body"),
        Joint("piece", limb(place(piece(1), 0, 0, .46, 0, (38, 40))), 92, 190, "", False))


def crab_catches(crab, number, before, after, face):
    """Grabs the starfish, throws it over its head into the basket and looks as in the next idle."""
    crouch = poses((1, 0, 0, 0, 1), (5, 0, 3, 0, (1.05, .93)), (10, 0, -5, 0, (.96, 1.06)), (15, 0, 0, 0, 1), (18, 0, 2, 0, (1.04, .95)),
                   (24, 0, 0, 0, 1))
    throw = poses((1, 0, 0), (6, -2, 4, 10), (9, 0, -24, 40), (13, 12, -66, 150), (19, 12, -24, 240), ease="out")
    looks = {"heap": [(1, before), (18, after)], "face": [(1, "open"), (8, "happy"), (27, face)], "piece": [(1, "starfish"), (19, None)]}
    return crab.play(f"catch{number}", 30, looks, body=crouch, piece=throw, basketBack=poses((16, 0, 0), (19, 0, 5), (24, 0, 0)),
                     armLeft=poses((1, 0), (5, 30), (10, -16), (18, -10), (26, 0)),
                     armRight=poses((1, 0), (5, -30), (10, 16), (18, 10), (26, 0)),
                     before=scatter("spark", [SPARK], 104, 160, 34, 9, 18, 4, (.3, .5), seed=number))


@clip("olvara_main_red", "olvara_main_red")
def crab_with_basket():
    """From bored with an empty basket to dancing with a full one."""
    crab, tap = red_crab(), poses((1, 0), (10, 14), (16, 0), (22, 14), (28, 0))
    dance = [drift(60, 5, 3, 2), swing(60, 5, 2)]
    legs = {"legsLeft": swing(60, 7, 4), "legsRight": swing(60, 7, 4, 4)}
    lift = poses((1, 0, 0), (5, 0, 4), (11, 0, -20), (15, 0, -14), (20, 0, -19), (25, 0, -14), (30, 0, -15))
    bored, waiting = {"face": [(1, "bored"), (40, "closed"), (43, "bored")]}, {"face": blink(44), "heap": [(1, "few")]}
    humming, dancing = {"face": blink(26, look="hum", closed="humClosed"),
                        "heap": [(1, "half")]}, {"face": [(1, "happy")], "heap": [(1, "most")]}
    return Clip(180, 165, [
        crab.play("idle1", 60, bored, body=breath(60), armRight=tap, armLeft=swing(60, 3)), crab_catches(crab, 1, None, "few", "open"),
        crab.play("idle2", 60, waiting, body=breath(60), armLeft=swing(60, 5), armRight=swing(60, 5)),
        crab_catches(crab, 2, "few", "half", "hum"),
        crab.play("idle3", 60, humming, body=[breath(60, times=2), swing(60, 3)], armLeft=swing(60, 8, 2), armRight=swing(60, 8, 2, 3)),
        crab_catches(crab, 3, "half", "most", "happy"),
        crab.play("idle4", 60, dancing, body=dance, armLeft=swing(60, 18, 4), armRight=swing(60, 18, 4, 4), **legs),
        crab.play("end", 30, {"face": [(1, "happy")], "heap": [(1, "full")]}, body=breath(30, .05, 2), basketBack=lift,
                  armLeft=poses((1, 0), (5, -20), (11, 34), (30, 32)), armRight=poses((1, 0), (5, 20), (11, -34), (30, -32))),
        crab.play("flight", 20, {"face": [(1, "happy")], "heap": [(1, "full")]}, body=drift(20, 0, 3, 2), legsLeft=swing(20, 24, 2),
                  legsRight=swing(20, 24, 2), armLeft=swing(20, 10, 2), armRight=swing(20, -10, 2))], corner=(10, 108))


# ---- green sea turtle with a saddle bag, around the point (135, 185) ---------------------------------------------

GREEN, DOME = Colour("#E2FF9E", "#86D14C", "#3F8F34", "#1C4A22"), Colour("#B9F08C", "#35A552", "#14663A", "#0A3B2A")
FLIPPER = "M-8,-4C6,-12 28,0 38,20C43,32 38,38 28,33C14,27 -4,16 -9,6Z"


def turtle_dome():
    """The shell from the side, its middle at (0, 0)."""
    dome = "M-62,16C-62,-22 -34,-44 2,-44C36,-44 62,-22 64,16Q2,34 -62,16Z"
    plates = "".join(fill(polygon(corners, 5), DOME.light, opacity=.5) for corners in (
        ((-12, -36), (18, -38), (26, -18), (16, 2), (-14, 2), (-22, -16)), ((-52, -14), (-28, -32), (-30, -12), (-24, 0), (-56, 0)),
        ((28, -34), (52, -18), (58, 0), (26, 1), (34, -14))))
    rim = fill("M-70,6Q0,24 70,6V30H-70Z", DOME.light, opacity=.6) + line("M-66,6Q0,24 68,6", DOME.outline, 3, .6)
    under = skin("M-52,16Q0,46 54,16Q30,40 0,40Q-30,40 -52,16Z", "yellow", width=5)
    return under + skin(dome, DOME, plates + rim, (-22, -31, 16, 5, -14))


def turtle_face(mood):
    """A head that looks to the left; its neck grows from (0, 0)."""
    neck = branches(["M0,2Q-10,4 -22,-4"], GREEN, 17)
    head = "M-30,-34C-12,-34 -4,-22 -4,-10C-4,6 -16,14 -32,14C-50,14 -58,4 -58,-8C-58,-24 -48,-34 -30,-34Z"
    return (neck + skin(head, GREEN, gloss=(-38, -26, 9, 3.6, -14)) + eye(-38, -11, 9.6, (-.2, .05), mood, GREEN) + cheek(-26, 2, 5)
            + line("M-51,3Q-44,9 -35,5", GREEN.outline, 3.2))


def saddle_bag():
    """An open pouch, its mouth at y = 0; the flap is drawn alone."""
    straps = "M-22,4Q-30,24 -26,44M22,4Q32,24 28,44"
    strap = line(straps, colour("coral").outline, 8) + line(straps, colour("coral").middle, 3.6)
    inside = fill(ellipse(0, 2, 25, 7), colour("coral").outline)
    return strap + inside + skin("M-25,3Q0,13 25,3L23,30Q0,42 -23,30Z", "coral", gloss=(-13, 16, 4, 8, 6))


def green_turtle():
    near, far = skin(FLIPPER, GREEN), skin(FLIPPER, shade(GREEN, -.25))
    flap = skin("M-26,0Q0,-9 26,0L22,17Q0,27 -22,17Z", "coral", width=5) + place(piece(2), 0, 16, .26, middle=(38, 38))
    return Puppet(
        Joint("farBack", limb(far), 44, 18, "body"), Joint("farFront", limb(far), -22, 20, "body"),
        Joint("tail", limb(skin("M0,-6Q16,-4 20,4Q10,10 -2,8Z", GREEN)), 60, 12, "body"),
        Joint("head", {mood: limb(turtle_face(mood)) for mood in ("open", "closed", "happy")}, -54, 8, "body"),
        Joint("piece", limb(place(piece(3), 0, 0, .46, middle=(38, 38))), 144, 154, "", False),
        Joint("body", limb(turtle_dome()), 142, 206), Joint("bag", limb(saddle_bag()), 4, -42, "body"),
        Joint("flap", limb(flap), 2, -42, "body"),
        Joint("nearBack", limb(near), 36, 22, "body"), Joint("nearFront", limb(near), -36, 22, "body"))


@clip("olvara_main_green", "olvara_main_green")
def turtle_with_bag():
    turtle_friend = green_turtle()

    def strokes(length, degrees, times):
        return {"nearFront": swing(length, degrees, times), "farFront": swing(length, degrees, times, 5),
                "nearBack": swing(length, degrees * .6, times, 8), "farBack": swing(length, degrees * .6, times, 12)}

    look_round = poses((1, 0), (14, -7), (26, -7), (36, 8), (48, 8), (60, 0))
    opens = poses((1, 0, 0, 0, 1), (4, 0, 1, 0, (1.04, 1.05)), (8, 0, 0, 0, (1, -1.1)), (18, 0, 0, 0, (1, -1)), (22, 0, 1, 0, (1.06, 1.1)),
                  (25, 0, 0, 0, 1))
    drops = poses((1, 0, -6), (5, 0, -12), (13, 2, 26), ease="in")
    nods = [poses((1, 0, 0), (13, 0, 0), (16, 0, 5), (21, 0, -2), (26, 0, 0))]
    waves = poses((1, 0), (5, 12), (11, 128), (15, 108), (19, 132), (23, 108), (30, 0))
    return Clip(250, 180, [
        turtle_friend.play("idle", 60, {"head": blink(20, 42)}, body=[drift(60), swing(60, 2, late=6)], head=look_round,
                           **strokes(60, 14, 2)),
        turtle_friend.play("catch", 30, {"piece": [(1, ""), (13, None)], "head": [(1, "open"), (14, "happy"), (28, "open")]}, body=nods,
                           flap=opens, piece=drops, head=poses((1, 0), (7, 10), (16, -6), (24, 0)), **strokes(30, 10, 1)),
        turtle_friend.play("end", 30, {"head": [(1, "happy")]}, body=drift(30, 0, 4),
                           flap=poses((1, 0), (4, 0, -4, -14), (8, 0, 2), (11, 0, 0)), **{**strokes(30, 10, 1), "nearFront": waves}),
        turtle_friend.play("flight", 20, {"head": [(1, "happy")]}, body=[drift(20, 0, 6), poses((1, 14))],
                           **strokes(20, 38, 1))], corner=(10, 95))


# ---- yellow boxfish, around the point (170, 165) -----------------------------------------------------------------

BOX, FINS = colour("yellow"), colour("orange")


def boxfish_body():
    """A cushion with a little tail stalk at the right."""
    shape = ("M-44,-22C-42,-40 -26,-46 2,-46C34,-46 46,-36 50,-12C52,-8 58,-8 62,-8V10C56,10 52,12 50,18C46,36 30,42 0,42"
             "C-28,42 -42,36 -46,20Z")
    spots = "".join(dot(x, y, r, INK, .75) + dot(x - .6, y - .8, r * .5, "#BDEFFF") for x, y, r in
                    ((8, -32, 4), (28, -28, 3.4), (36, -10, 3.4), (22, -14, 3), (38, 8, 3), (10, 32, 0)))
    return skin(shape, BOX, belly(-2, 36, 30, 12) + spots, (-12, -36, 15, 4.6, -8), 5.5)


def boxfish_face(mood, mouth="smile"):
    """mouth: smile, open (wide enough for a piece) or full."""
    if mouth == "open":
        lips = skin(ellipse(-34, 12, 20, 23), BOX, width=5) + fill(ellipse(-35, 12, 14, 17), MOUTH, BOX.outline, 3) + fill(
            ellipse(-34, 22, 9, 6), "#FF7A93")
    elif mouth == "full":
        lips = skin(ellipse(-28, 12, 17, 14), BOX, gloss=(-34, 5, 6, 2.6, -18), width=4.5) + smile(-40, 12, 12, BOX, 3.4)
    else:
        lips = line("M-44,8Q-30,26 -8,16", BOX.outline, 4) + line("M-12,12Q-6,14 -6,20", BOX.outline, 3.4)
    return eye(-18, -16, 13, (-.2, .08), mood, BOX) + cheek(0, 6, 6) + lips


def boxfish():
    faces = {name: limb(boxfish_face(*look)) for name, look in {
        "open": ("open",), "closed": ("closed",), "wide": ("open", "open"), "full": ("happy", "full"), "happy": ("happy",)}.items()}
    fin = skin("M-4,-6C8,-14 26,-10 30,2C30,14 14,20 -2,10Z", FINS, line("M8,-4L22,0M6,4L20,8", FINS.dark, 2.6, .7), width=4.5)
    tail = skin("M-4,0C6,-6 16,-20 30,-18C34,-8 28,-2 26,2C28,8 32,16 28,24C14,24 6,10 -4,4Z", FINS, width=5)
    top = skin("M-14,4C-12,-14 6,-20 20,-12C18,-4 18,0 20,6Z", FINS, width=5)
    return Puppet(
        Joint("tail", limb(tail), 60, 0, "body"), Joint("top", limb(top), 18, -42, "body"),
        Joint("low", limb(place(top, scale=(1, -.8))), 18, 38, "body"),
        Joint("body", limb(boxfish_body(), 74), 184, 164), Joint("face", faces, 0, 0, "body"),
        Joint("piece", limb(place(piece(2), 0, 0, .46, middle=(38, 40))), 146, 141, "", False), Joint("fin", limb(fin), 12, 14, "body"))


@clip("olvara_main_yellow", "olvara_main_yellow")
def hungry_boxfish():
    """Snaps at every piece, and darts off when it has had enough."""
    friend = boxfish()

    def paddling(length, times):
        return {"tail": swing(length, 16, times), "fin": swing(length, 20, times, 3), "top": swing(length, 6, times, 3)}

    snap = poses((1, 0, 0), (4, 7, 2, 3), (7, -8, -6, -4), (10, 3, 0, 2), (14, 0, 0, 0))
    chew = poses(*((frame, 0, 0, 0, (1, 1) if frame % 8 == 2 else (1.03, .95)) for frame in range(10, 27, 4)), (28, 0, 0, 0, 1))
    gulp = poses((1, 0, 0, 0, 1), (7, -2, 10, 10, 1), (10, 10, 26, 30, .5))
    spin = poses((1, 0, 0, 0, 1), (20, 0, 0, 0, 1), (23, 6, -3, 0, (.1, 1)), (26, 0, -6, 0, (-1, 1)), (29, 0, -3, 0, (.1, 1)),
                 (32, 10, 0, 6, 1),
                 (35, 16, 0, 8, (.92, 1.06)), (42, -330, -14, 0, (1.2, .9)), (45, -420, -14, 0, (1.2, .9)), ease="linear")
    rub = poses((1, 0), (5, 50), (8, 80), (11, 50), (14, 80), (17, 50), (20, 0))
    trail = [layer for i in range(3)
             for layer in scatter(f"trail{i}", [BUBBLE], 150 - 46 * i, 160, 20, 8, 33 + i, 3, (.4, .8), -14, seed=i)]
    return Clip(230, 165, [
        friend.play("idle", 60, {"face": blink(34)}, body=[drift(60, 2), swing(60, 3, late=8)], **paddling(60, 4)),
        friend.play("catch", 30, {"face": [(1, "wide"), (9, "full"), (28, "open")], "piece": [(1, ""), (10, None)]}, body=[snap, chew],
                    piece=gulp, **paddling(30, 3)),
        friend.play("end", 45, {"face": [(1, "happy"), (33, "open")]}, before=trail, body=spin, **{**paddling(45, 6), "fin": rub})],
        corner=(55, 82))
