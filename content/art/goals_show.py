"""The frame around a level's goals: two golden seahorses bring a garland of shells."""
from art.kit import *
from art.registry import clip
from art.splash import BUBBLE
from art.timeline import Clip, Key, Layer, Part, Sequence

WIDTH, HEIGHT, ENTER = 1024, 768, 90
GARLAND_TOP = 150


def seahorse():
    """Looks to the right, its snout at (118, 44), its curled tail below; 130 by 250."""
    gold = Colour("#FFF6B8", "#FFCB3A", "#E08F12", "#6B3C00")
    tail = branches(["M56,158C50,190 66,214 88,212C106,210 110,190 96,184C88,181 82,186 84,192"], gold, [17])
    back_fin = skin("M34,84C14,84 6,104 10,124C20,128 32,124 40,114Z", "orange",
                    line("M16,96L34,104M14,112L34,112", colour("orange").dark, 2.6, .8))
    trunk = "M44,54C28,76 26,110 38,140C44,158 50,168 60,170C72,170 74,156 76,140C82,116 84,96 76,76C72,64 58,52 44,54Z"
    ribs = "".join(line(f"M{left},{y}q22,9 42,0", gold.dark, 3, .75) for left, y in ((36, 92), (36, 108), (38, 124), (44, 140)))
    head = ("M44,58C34,44 38,22 58,18C74,14 86,22 90,35C98,38 104,38 110,37C113,32 120,31 123,36C126,41 126,46 123,50C119,54 113,52 110,47"
            "C104,49 98,51 91,56C84,68 60,72 44,58Z")
    crown = skin("M42,30L36,10L48,16L54,3L63,13L75,8L74,24Q56,18 42,30Z", "orange", width=5)
    return (tail + back_fin + skin(trunk, gold, ribs + belly(72, 116, 10, 34, "#FFF9DC")) + crown
            + skin(head, gold, gloss=(56, 26, 10, 4, -16)) + eye(74, 38, 10.5, (.2, .08), tones=gold) + cheek(82, 53, 5.5))


def garland():
    """A rope of seaweed with seven shells, 520 by 110, its ends at the left and right upper corner."""
    sag = "M14,18Q260,128 506,18"
    green = colour("kelp")
    leaves = ""
    for i in range(17):
        share = (i + .5) / 17
        x, y = 14 + 492 * share, 18 + 4 * 55 * share * (1 - share)
        turn = (-50, 40)[i % 2] + (share - .5) * 40 + 180 * (i % 3 == 0)
        leaves += place(skin("M0,0Q-9,-10 0,-22Q9,-10 0,0Z", "kelp", width=4), x, y, 1, turn)
    shells = ""
    for i, tones in enumerate(("coral", "yellow", "teal", "coral", "teal", "yellow", "coral")):
        share, size = (i + .5) / 7, 27 if i == 3 else 20
        shape, joints = fan(0, 0, size)
        ribs = "".join(line(f"M0,{size * .45:.0f}L{x:.1f},{y:.1f}", colour(tones).dark, 2.4, .75) for x, y in joints[1:-1])
        shell = skin(shape, tones, ribs, (-8, -13, 6, 3, -24))
        shells += place(shell, 14 + 492 * share, 22 + 220 * share * (1 - share), 1, (.5 - share) * 30)
    return line(sag, green.outline, 13) + line(sag, green.middle, 7) + leaves + shells


def seahorse_path(side):
    """Swims in with a curve, a little too far, and bobs to rest. side: 1 for the left one, -1 for the right one."""
    middle, rest = WIDTH / 2, 300
    spots = ((1, 620, 190, -14), (20, 430, 120, 8), (34, rest - 16, 166, 6), (46, rest + 5, 152, -3), (60, rest, 162, 2),
             (75, rest, 156, -1), (ENTER, rest, 160, 0))
    return [Key(frame, middle - side * x, y + 60, (side, 1), side * turn, 1, "inOut") for frame, x, y, turn in spots]


@clip("Board", "Board_GoalsAnimation")
def goals_frame():
    horse = Part(seahorse(), 130, 250, pivot=(65, 110))
    chain = Part(garland(), 520, 116, pivot=(260, 8))
    hang = [Key(22, WIDTH / 2, 40, (1.5, .15), 0, 0, "out"), Key(34, y=GARLAND_TOP + 16, scale=(1.06, 1.12), alpha=1, ease="inOut"),
            Key(46, y=GARLAND_TOP - 4, scale=(.98, .95), ease="inOut"), Key(60, y=GARLAND_TOP + 3, scale=(1, 1.02), ease="inOut"),
            Key(75, y=GARLAND_TOP, scale=1)]
    layers = [Layer("garland", chain, hang, 22), Layer("left", horse, seahorse_path(1)), Layer("right", horse, seahorse_path(-1))]
    for i in range(14):
        x, start, size = 262 + 39 * i, 6 + (i * 17) % 38, 1 + (i * 7 % 10) / 10
        sway = 8 * (-1) ** i
        keys = [Key(start, x, 700, size * .3, 0, 0, "out"), Key(start + 8, x + sway, 660, size, 0, .9), Key(start + 26, x - sway, 600),
                Key(start + 40, x, 560, alpha=0)]
        layers.append(Layer(f"bubble{i}", BUBBLE, keys, start, min(ENTER, start + 40)))
    return Clip(WIDTH, HEIGHT, [Sequence("enter", ENTER, layers)])
