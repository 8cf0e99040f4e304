"""Sea friends that swallow what is collected: the anglerfish, the puffer fish and the jellyfish."""
from art.kit import *
from art.puppet import Joint, Puppet, blink, breath, drift, limb, poses, swing
from art.registry import clip
from art.splash import PUFF, SPARK, flash, scatter, soft_light
from art.timeline import Clip, Key, Part, drawn

# ---- anglerfish with a lamp, around the point (130, 187) ---------------------------------------------------------

NIGHT = Colour("#C2B2F6", "#7058CC", "#392882", "#1E1450")


def angler_body():
    egg = "M-50,4C-50,-28 -24,-48 6,-48C38,-48 54,-26 53,2C52,34 28,48 0,48C-28,48 -50,34 -50,4Z"
    freckles = "".join(dot(x, y, r, NIGHT.light, .7) for x, y, r in ((-34, -14, 3.4), (-24, -26, 2.6), (-38, 2, 2.4), (-26, 24, 3),
                                                                     (-12, 34, 2.4)))
    return skin(egg, NIGHT, belly(2, 46, 30, 12, "#D9CCFF") + freckles, (-12, -37, 15, 5, -16), 5.5)


def angler_face(mood, mouth="grin"):
    """mouth: grin, pout (to suck) or burp."""
    if mouth == "pout":
        lips = skin(ellipse(50, 2, 10, 12), NIGHT, width=5) + fill(ellipse(53, 2, 4.4, 6), MOUTH)
    elif mouth == "burp":
        lips = skin(ellipse(42, 6, 15, 16), NIGHT, width=5) + fill(ellipse(44, 6, 9, 10.5), MOUTH, NIGHT.outline, 3)
    else:
        teeth = fill("M16,31Q19,20 24,31ZM38,27Q40,17 45,24Z", "#FFFFFF", NIGHT.outline, 2)
        lips = fill("M2,8Q30,18 54,2Q52,30 26,32Q8,30 2,8Z", MOUTH, NIGHT.outline, 4.5) + teeth
    return lips + eye(16, -14, 13.5, (.25, -.1), mood, NIGHT) + cheek(0, 4, 6)


def rod():
    """Bends forward from the brow; its lamp hangs from (58, -34)."""
    return branches(["M0,4C-2,-34 34,-52 56,-36"], NIGHT, 5)


def anglerfish():
    lamp = skin(circle(0, 10, 9.5), "yellow", gloss=(-3, 6, 3, 2, -30), width=4.5)
    tail = skin("M10,0C2,-8 -10,-26 -24,-26C-28,-14 -24,-6 -20,0C-24,8 -28,16 -22,28C-10,28 2,10 10,4Z", "teal")
    faces = {name: limb(angler_face(*look)) for name, look in {"open": ("open",), "closed": ("closed",), "suck": ("open", "pout"),
                                                               "happy": ("happy",), "burp": ("closed", "burp")}.items()}
    return Puppet(
        Joint("tail", limb(tail), -46, 6, "body"), Joint("top", limb(skin("M-16,8C-16,-12 2,-20 14,-14L14,8Z", "teal")), -16, -44, "body"),
        Joint("rod", limb(rod()), 12, -42, "body"), Joint("body", limb(angler_body()), 110, 206), Joint("face", faces, 0, 0, "body"),
        Joint("fin", limb(skin("M6,-6C-8,-12 -24,-4 -24,10C-16,18 0,14 8,4Z", "teal", width=4.5)), -14, 14, "body"),
        Joint("light", Part(soft_light(130, "#FFF3A6", .9), 130, 130, density=1), 58, -26, "rod"),
        Joint("lamp", limb(lamp), 58, -36, "rod"),
        Joint("blot", drawn("tasks/virus"), 166, 171, shown=False),
        Joint("bubble", limb(place(bubble(40), -20, -20)), 54, 4, "body", False))


@clip("olvara_anglerfish", "olvara_anglerfish")
def angler_with_lamp():
    """Sucks ink blots in like noodles."""
    friend = anglerfish()

    def fins(length, times):
        return {"tail": swing(length, 16, times), "fin": swing(length, 18, times, 4), "top": swing(length, 5, times, 4)}

    flickering = ((1, .9), (14, 1), (17, .7), (19, 1), (22, .8), (25, 1.05), (46, .95), (60, .9))
    flicker = poses(*((frame, 0, 0, 0, size) for frame, size in flickering))
    noodle = poses((1, 0, 0, 0, .62), (5, 2, 2, 6, .62), (9, -2, 22, -8, (.7, .5)), (15, -10, 34, 0, (.85, .26)),
                   (19, -24, 36, 0, (.3, .16)))
    gulps = poses((1, 0, 0, 0, 1), (5, -5, 2, -4, (.96, 1.04)), (12, 4, 0, 2, (1.05, .96)), (19, 2, 0, 0, (.98, 1.02)),
                  (23, 0, 0, 0, (1.06, .95)), (30, 0, 0, 0, 1))
    pops_out = poses((12, 0, 0, 0, .2), (17, 18, -2, 0, .7), (24, 30, -34, 0, 1), (30, 26, -70, 0, .9))
    bright = {"light": poses((1, 0, 0, 0, .9), (8, 0, 0, 0, 1.9), (24, 0, 0, 0, 1.8), (30, 0, 0, 0, 1.2))}
    return Clip(235, 165, [
        friend.play("idle", 60, {"face": blink(40)}, body=[drift(60, 0, 5), swing(60, 2, late=8)], rod=swing(60, 7, 2, 4),
                    lamp=swing(60, 16, 2, 10), light=flicker, **fins(60, 3)),
        friend.play("catch", 30, {"face": [(1, "suck"), (20, "happy"), (28, "open")], "blot": [(1, ""), (20, None)]}, body=gulps,
                    blot=noodle, rod=swing(30, 8, 1, 3), lamp=swing(30, 14, 1, 7), light=poses((1, 0, 0, 0, .9)), **fins(30, 2)),
        friend.play("end", 30, {"face": [(1, "happy"), (10, "burp"), (17, "happy")], "bubble": [(12, "")]}, body=breath(30, .05, 2),
                    bubble=pops_out, rod=swing(30, 8, 1), lamp=swing(30, 14, 1, 5), **bright, **fins(30, 2)),
        friend.play("flight", 20, {"face": [(1, "happy")]}, body=[drift(20, 0, 4), poses((1, -18))], rod=poses((1, 8)), lamp=swing(20, 10),
                    light=poses((1, 0, 0, 0, 1.2)), **fins(20, 2))], corner=(12, 104))


# ---- yellow puffer fish in a helmet, around the point (150, 155) -------------------------------------------------

PUFFER, STEEL = colour("yellow"), Colour("#DDF0C8", "#7FA05C", "#4A6B34", "#24381A")


def spikes():
    """A ring of short thorns."""
    thorn = skin("M-6,6L0,-11L6,6Z", "orange", width=4.5, rim=False)
    return "".join(place(thorn, *point(0, 0, 43, angle), 1, angle + 90) for angle in range(0, 360, 24))


def puffer_body():
    spots = "".join(dot(x, y, r, PUFFER.dark, .7) for x, y, r in ((-26, -12, 4), (-32, 2, 3), (-20, 10, 3.4), (-10, -2, 2.6),
                                                                  (-24, -24, 2.6)))
    return skin(circle(0, 0, 42), PUFFER, belly(4, 34, 34, 18, "#FFFBE4") + spots, (-14, -30, 13, 5, -24), 5.5)


def puffer_face(mood, mouth="pout"):
    lips = {"pout": skin(ellipse(31, 8, 8, 6), PUFFER, width=4) + line("M27,8H35", PUFFER.outline, 2.6),
            "open": skin(ellipse(32, 4, 13, 15), PUFFER, width=5) + fill(ellipse(33, 4, 8, 10), MOUTH, PUFFER.outline, 3),
            "full": skin(ellipse(29, 9, 12, 9), PUFFER, width=4.5) + line("M22,9H37", PUFFER.outline, 3),
            "smile": smile(26, 6, 17, PUFFER, 3.6)}[mouth]
    far = eye(32, -12, 10, (.15, .05), mood, PUFFER)
    return far + eye(8, -12, 11.5, (.15, .05), mood, PUFFER) + cheek(8, 8, 5.6) + lips


def helmet():
    """A round helmet with a star; it sits on (0, 0)."""
    dome = "M-34,2C-34,-24 -16,-34 2,-34C22,-34 36,-22 36,2Z"
    badge_star = place(gold_star(), 8, -15, .2, 0, (50, 54))
    return skin(dome, STEEL, gloss=(-12, -23, 11, 4, -24)) + skin(box(-40, -3, 82, 10, 5), STEEL, width=5, rim=False) + badge_star


def puffer_fish():
    faces = {name: limb(puffer_face(*look)) for name, look in {
        "open": ("open",), "closed": ("closed",), "swallow": ("open", "open"), "bang": ("closed", "full"), "dizzy": ("dizzy", "smile"),
        "rings": ("happy", "open"), "happy": ("happy", "smile")}.items()}
    fin = skin("M4,-8C-8,-14 -24,-6 -24,8C-14,18 0,14 8,4Z", "orange", width=4.5)
    tail = skin("M10,-6C0,-12 -10,-20 -18,-18C-22,-8 -18,-2 -16,2C-18,8 -22,14 -16,22C-8,22 2,12 10,8Z", "orange")
    return Puppet(
        Joint("tail", limb(tail), -44, 2, "body"), Joint("spikes", limb(spikes()), 0, 0, "body"),
        Joint("body", limb(puffer_body()), 162, 162), Joint("face", faces, 0, 0, "body"), Joint("helmet", limb(helmet()), -2, -28, "body"),
        Joint("fin", limb(fin), -12, 12, "body"), Joint("mine", drawn("tasks/movesBomb"), 214, 127, shown=False))


def smoke_rings():
    """Three rings that grow as they rise from its mouth."""
    ring = limb(line(ellipse(0, 0, 15, 8), "#DCE6EE", 6, .9) + line(ellipse(0, 0, 15, 8), "#FFFFFF", 2.4))
    rings = Puppet(*(Joint(f"ring{i}", ring, 200, 160, shown=False) for i in range(3)))
    moves = {f"ring{i}": [Key(5 + 6 * i, 0, 0, .3, 0, 1, "out"), Key(19 + 6 * i, 12, -62, 1.5, 0, .9),
                          Key(23 + 6 * i, 14, -76, 1.7, 0, 0)] for i in range(3)}
    return rings.play("rings", 40, {f"ring{i}": [(5 + 6 * i, ""), (24 + 6 * i, None)] for i in range(3)}, **moves).layers


@clip("olvara_pufferFish", "olvara_pufferFish")
def puffer_in_helmet():
    """Swallows sea mines; one hears only a muffled bang."""
    friend = puffer_fish()

    def fins(length, times):
        return {"tail": swing(length, 16, times), "fin": swing(length, 22, times, 3)}

    gulp = poses((1, 0, 0, 0, .9), (5, 4, -2, 10, .9), (9, -18, 36, 40, .4))
    swells = poses((1, 0, 0, 0, 1), (5, -4, 2, -4, (.95, 1.05)), (9, 4, 0, 3, (1.04, .96)), (12, 0, 0, 0, (.92, .94)), (15, 0, 0, 0, 1.34),
                   (18, 0, 0, 0, 1.26), (21, 0, 0, 0, 1.3), (26, 0, 0, 0, .95), (30, 0, 0, 0, 1))
    hat_jumps = poses((1, 0, 0, 0), (13, 0, 0, 0), (17, 4, -16, 14), (23, 0, 0, -4), (26, 0, 0, 0))
    salute = poses((1, 0), (22, 0), (27, 134), (30, 122), (40, 126))
    return Clip(235, 165, [
        friend.play("idle", 60, {"face": blink(22, 48)}, body=[drift(60, 0, 6), breath(60, .04, 2)], helmet=swing(60, 2, 2, 6),
                    **fins(60, 4)),
        friend.play("catch", 30, {"face": [(1, "swallow"), (9, "bang"), (21, "dizzy"), (28, "open")], "mine": [(1, ""), (10, None)]},
                    body=swells,
                    mine=gulp, helmet=hat_jumps, spikes=poses((1, 0, 0, 0, .94), (13, 0, 0, 0, .94), (15, 0, 0, 0, 1.1), (22, 0, 0, 0, 1.1),
                                                              (27, 0, 0, 0, .94)), **fins(30, 2),
                    before=scatter("puff", [PUFF], 206, 150, 34, 12, 15, 5, (.3, .7), -10, (250, 400), 3)),
        friend.play("end", 40, {"face": [(1, "rings"), (21, "happy")]}, body=breath(40, .04, 2), before=smoke_rings(),
                    **{**fins(40, 3), "fin": salute}),
        friend.play("flight", 20, {"face": [(1, "happy")]}, body=[poses((1, 0, 0, 0, 1.18)), swing(20, 5)], **fins(20, 3))],
        corner=(32, 72))


# ---- blue jellyfish with a glass dome, around the point (150, 168) -----------------------------------------------

AQUA = Colour("#D3F4FF", "#5CBDF6", "#1F6FD0", "#0A3470")
GLASS_DOME = "M-48,28C-52,-18 -32,-46 0,-46C32,-46 52,-18 48,28Q0,40 -48,28Z"


def juice(tones):
    """What fills the dome, up to y = -12."""
    tones = colour(tones)
    level = "M-60,-12q15,-8 30,0t30,0t30,0t30,0V50H-60Z"
    return cut(GLASS_DOME, fill(level, linear((0, tones.light), (.35, tones.middle), (1, tones.dark)), opacity=.9)
               + line("M-60,-12q15,-8 30,0t30,0t30,0t30,0", "#FFFFFF", 3.4, .8)
               + "".join(dot(x, y, r, "#FFFFFF", .6) for x, y, r in ((-30, 12, 3), (32, 2, 4), (24, 20, 2.4), (-20, -2, 2))))


def glass_dome():
    shine_in = fill(GLASS_DOME, radial((0, "#FFFFFF", .1), (.75, "#D8F6FF", .16), (1, "#FFFFFF", .75)), AQUA.outline, 4.5)
    return shine_in + line("M-36,10C-38,-12 -28,-28 -14,-35", "#FFFFFF", 6, .85) + dot(-36, 20, 3, "#FFFFFF", .85)


def collar():
    """The frilly ring below the dome."""
    frills = ("M-54,22Q0,40 54,22C60,32 56,42 48,40C44,48 32,50 27,44C22,52 8,54 0,47C-8,54 -22,52 -27,44C-32,50 -44,48 -48,40"
              "C-56,42 -60,32 -54,22Z")
    return skin(frills, AQUA, line("M-48,30Q0,47 48,30", "#FFFFFF", 3, .5), width=5)


def jellyfish():
    lid = (skin("M-17,0Q0,-8 17,0L14,9Q0,14 -14,9Z", "coral", width=5)
           + skin(circle(0, -8, 6), "coral", gloss=(-2, -10, 2, 1.4, -20), width=4.5))
    frilly = branches(["M0,0C10,14 -10,24 2,40Q8,48 0,54"], AQUA, 9)
    arms = [Joint(f"arm{i}", limb(place(frilly, scale=(way, size))), x, 38, "dome")
            for i, (x, way, size) in enumerate(((-34, 1, .8), (-12, -1, 1), (12, 1, 1), (34, -1, .8)))]
    faces = {mood: limb(eyes(0, 10, 10.5, 34, mood=mood, tones=AQUA, look=(.05, -.05)) + smile(0, 20, 13, AQUA, 3.4) + cheek(-29, 21, 5)
                        + cheek(29, 21, 5)) for mood in ("open", "closed", "happy")}
    liquids = {name: limb(juice(tones)) for name, tones in (("pale", AQUA), ("deep", "blue"))}
    return Puppet(
        *arms, Joint("glow", Part(soft_light(170, "#4FB4FF", .9), 170, 170, density=1), 0, 0, "dome", False),
        Joint("juice", liquids, 0, 0, "dome"),
        Joint("grape", limb(place(sea_grapes(), -36, -36)), 126, 124, shown=False), Joint("dome", limb(glass_dome()), 150, 150),
        Joint("face", faces, 0, 0, "dome"), Joint("collar", limb(collar()), 0, 0, "dome"), Joint("lid", limb(lid), 0, -48, "dome"))


@clip("olvara_jellyfish", "olvara_jellyfish")
def jellyfish_with_dome():
    """Sea grapes dissolve under its lid."""
    friend = jellyfish()

    def arms(length, degrees, times):
        return {f"arm{i}": [swing(length, degrees, times, 3 * i), breath(length, .14, times, 4)] for i in range(4)}

    dissolves = [Key(1, 0, 0, .5, 0, 1, "in"), Key(8, 14, 26, .5, 30, 1, "inOut"), Key(14, 24, 22, (.6, .4), 140, .8),
                 Key(22, 24, 26, .9, 300, 0)]
    hops = poses((1, 0, -14, 20), (4, 10, -22, 34), (9, 0, 0, 0), (11, 0, -4, 0), (14, 0, 0, 0))
    stirs = poses((1, 0, 0), (9, 0, 0), (11, 4, 0, 4), (13, -4, 0, -4), (15, 4, 0, 4), (17, -4, 0, -4), (19, 3, 0, 3), (22, 0, 0, 0),
                  ease="linear")
    twirl = poses((1, 0, 0, 0, 1), (4, 0, 3, 0, (1.08, .92)), (8, 0, -6, 0, (.1, 1.08)), (12, 0, -10, 0, (-1, 1.05)),
                  (16, 0, -10, 0, (-.1, 1.05)), (20, 0, -5, 0, (1, 1)), (25, 0, 2, 0, (1.04, .97)), (30, 0, 0, 0, 1))
    pulse = poses((1, 0, 0, 0, 1), (5, 0, 5, 0, (1.12, .88)), (10, 0, -7, 0, (.88, 1.14)), (20, 0, 0, 0, 1))
    lit = {"face": [(1, "happy")], "juice": [(1, "deep")], "glow": [(1, "")]}
    return Clip(210, 165, [
        friend.play("idle", 60, {"face": blink(36)}, dome=[drift(60, 0, 4), breath(60, .06, 2)], lid=drift(60, 0, 1.5, 4),
                    **arms(60, 9, 2)),
        friend.play("catch", 30, {"face": [(1, "open"), (10, "happy"), (28, "open")], "grape": [(1, ""), (23, None)],
                                  "juice": [(1, "pale"), (13, "deep"), (27, "pale")]}, dome=stirs, grape=dissolves, lid=hops,
                                  **arms(30, 12, 2),
                    before=scatter("spark", [SPARK], 150, 130, 50, 10, 14, 5, (.3, .6), seed=6)),
        friend.play("end", 30, lit, dome=twirl, glow=breath(30, .3, 2), **arms(30, 22, 2),
                    before=[flash(150, 146, 1.1, 8, 10)]),
        friend.play("flight", 20, lit, dome=pulse, **arms(20, 6, 1))], corner=(45, 85))
