"""The washing station for muddy fish, built of shells, around the point (380, 175)."""
import math

from art.kit import *
from art.puppet import REST, Joint, Puppet, limb, poses, swing
from art.registry import clip
from art.splash import BUBBLE, PUFF, SPARK, scatter, stream
from art.timeline import Clip, Key

MUD = Colour("#C9A47A", "#8E6640", "#5C3D22", "#33200F")
STONE = Colour("#FFF3E4", "#F2CFB4", "#C9957A", "#6E3F30")

# For each size: colour, fins, stripe, how large it is (across, high)
FISH = {"fish1x2": ("orange", "orange", "#FFFFFF", (.5, .34)), "fish2x2": ("yellow", "orange", "#FFF9DC", .46),
        "fish2x3": ("blue", "blue", "#EAF8FF", (.6, .56)), "fish2x4": ("kelp", "kelp", "#F2FFCF", (.74, .6))}


def muddy(fish_drawn):
    """The fish under splashes of mud."""
    splashes = "".join(fill(around(x, y, lambda t, r=r: r * (.86 + .14 * math.cos(5 * t)), 30), MUD.middle, MUD.outline, 3)
                       + dot(x - r * .3, y - r * .3, r * .2, MUD.light)
                       for x, y, r in ((70, 38, 20), (104, 96, 22), (58, 88, 15), (24, 64, 12), (136, 104, 11)))
    return fish_drawn + splashes


def arch():
    """Two posts and a curved beam of shells; the fish pass behind its front."""
    posts = "".join(skin(box(x, -26, 22, 78, 8), STONE, line(f"M{x},{-2}h22M{x},{24}h22", STONE.dark, 3, .6), width=5) for x in (-66, 44))
    beam = skin("M-78,-20C-78,-66 -40,-70 0,-70C40,-70 78,-66 78,-20H54C54,-42 30,-46 0,-46C-30,-46 -54,-42 -54,-20Z", STONE,
                gloss=(-34, -60, 16, 3.6, -12), width=5.5)
    shells = ""
    for x, y, turn, tones in ((-63, -40, -48, "coral"), (-34, -58, -16, "yellow"), (34, -58, 16, "yellow"), (63, -40, 48, "coral")):
        shape, joints = fan(0, 0, 12)
        ribs = "".join(line(f"M0,6L{a:.1f},{b:.1f}", colour(tones).dark, 2, .7) for a, b in joints[1:-1])
        shells += place(skin(shape, tones, ribs, width=4), x, y, 1, turn)
    return posts + beam + shells


def sign_plate(is_open):
    """A fish on green: open; a sleeping moon on red: closed."""
    mark_on_it = place(fill(FISH_MARK, "#FFFFFF", "#FFFFFF", 14), 0, 0, .15, 0,
                       (66, 66)) if is_open else line("M-9,-9L9,9M9,-9L-9,9", "#FFFFFF", 5.5)
    return skin(box(-24, -14, 48, 28, 9), "green" if is_open else "red", width=5, gloss=(-10, -8, 8, 2.4, 0)) + mark_on_it


def brush():
    """A round roll of kelp, seen from the front."""
    leaves = "".join(place(skin("M-6,0C-8,-12 -4,-22 0,-26C4,-22 8,-12 6,0Z", "kelp", width=4, rim=False), 0, 0, 1, angle)
                     for angle in range(0, 360, 40))
    return leaves + skin(circle(0, 0, 9), "wood", width=4.5)


def station():
    sizes = {name: fish(tones, fins, stripe) for name, (tones, fins, stripe, _) in FISH.items()}

    def visitor(draw):
        return {name: limb(place(draw(drawn), 0, 0, (-FISH[name][3][0], FISH[name][3][1]) if isinstance(FISH[name][3], tuple)
                                 else (-FISH[name][3], FISH[name][3]), 0, (85, 68)), 76) for name, drawn in sizes.items()}

    lamp = {name: limb((f'<circle r="17" fill="{glow("#FFF09A", .95)}"/>' if name == "on" else "")
                       + skin(circle(0, 0, 7), tones, width=4.5))
            for name, tones in (("off", "orange"), ("on", "yellow"))}
    return Puppet(
        Joint("brushLeft", limb(brush()), 352, 168), Joint("brushRight", limb(brush()), 408, 168),
        Joint("muddy", visitor(muddy), 476, 176, shown=False), Joint("clean", visitor(lambda drawn: drawn), 476, 176, shown=False),
        Joint("arch", limb(arch(), 100), 380, 186), Joint("lamp", lamp, 0, -74, "arch"),
        Joint("sign", {"open": limb(sign_plate(True)), "closed": limb(sign_plate(False))}, 0, -55, "arch"))


def rolls(length, turn):
    """Both brushes turn towards the middle."""
    return {"brushLeft": poses((1, 0), (length, -turn), ease="linear"), "brushRight": poses((1, 0), (length, turn), ease="linear")}


def washed(friend, size):
    """Goes in muddy at the right, is brushed in foam and comes out clean at the left."""
    way = poses((1, 0, 0), (8, 4, -2), (20, -88, 2), (24, -96, 0), (40, -96, 0), (44, -90, 0), (56, -196, -4), (60, -206, -4))
    scrubbed = swing(60, 5, 12)
    fades = [Key(1, alpha=1), Key(54), Key(60, alpha=0)]
    moves = [way, fades, lambda frame: scrubbed(frame) if 22 < frame < 42 else REST]
    foam = [layer for i in range(4) for layer in scatter(f"foam{i}", [PUFF, PUFF, BUBBLE], 380 - 16 * (-1) ** i, 182, 40, 14, 21
                                                         + 5 * i, 7, (.8, 1.7), -6, seed=i + 3)]
    return friend.play(size, 60, {"muddy": [(1, size), (32, None)], "clean": [(32, size)], "lamp": [(1, "on"), (42, "off")]}, muddy=moves,
                       clean=moves, **rolls(60, 1080),
                       before=[*foam, *scatter("gleam", [SPARK], 290, 168, 34, 12, 46, 5, (.4, .8), seed=2)])


@clip("olvara_carwash", "olvara_carwash")
def washing_station():
    friend = station()
    flips = poses((1, 0, 0, 0, 1), (18, 0, 0, 0, 1), (21, 0, 0, 0, (1, .05)), (25, 0, 0, 0, (1, 1.15)), (29, 0, 0, 0, 1))
    jets = (stream("jet", BUBBLE, (326, 196), (350, 150), 60, 5, 12, (.3, .5))
            + stream("jetRight", BUBBLE, (434, 196), (410, 150), 60, 5, 12, (.3, .5), 2))
    return Clip(280, 135, [
        friend.play("idle", 60, {"lamp": [(1, "off"), (20, "on"), (30, "off"), (50, "on"), (60, "off")]}, behind=jets, **rolls(60, 40 * 3)),
        *(washed(friend, size) for size in FISH),
        friend.play("end", 45, {"lamp": [(1, "off")], "sign": [(1, "open"), (21, "closed")]}, sign=flips,
                    brushLeft=poses((1, 0), (16, -60), (30, -80), ease="out"), brushRight=poses((1, 0), (16, 60), (30, 80), ease="out"))],
                    corner=(240, 108))
