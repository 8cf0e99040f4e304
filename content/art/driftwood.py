"""Driftwood: single sticks, and bundles with a silver clasp."""
from art.kit import *
from art.registry import clip, picture
from art.splash import BUBBLE, SPARK, scatter
from art.timeline import Clip, Key, Layer, Part, Sequence, still

SILVER = Colour("#FFFFFF", "#D5E1EA", "#8FA5B5", "#3B4F60")
LOGS = ((36, 52, -4), (40, 34, 3), (44, 18, -2))  # x, y, degrees of the bundle's sticks, in 80 by 74


def stick():
    """Lying a little askew, 76 by 70."""
    twig = branches(["M48,30Q54,18 62,16"], Colour("#FBE3BC", "#DDB27A", "#A4713C", "#55300F"), 6)
    return twig + place(log(64, 25), 37, 38, 1, -12)


def bundle_log(number):
    x, y, turn = LOGS[number]
    return place(log(62, 18, number != 1), x, y + 2, 1, turn)


def clasp():
    """A band of silver around all three, with a round buckle, in 80 by 74."""
    band = skin("M31,6H47V68H31Z", SILVER, line("M35,8V66", "#FFFFFF", 3, .8), width=4.5)
    return band + skin(circle(39, 37, 10), SILVER, width=4.5, gloss=(35, 32, 4, 2.2, -30)) + dot(39, 37, 3.4, SILVER.outline)


def bundle():
    return "".join(map(bundle_log, range(3))) + clasp()


picture("gems/stump")(stick)
picture("gems/silverc")(bundle)


@clip("Board", "Board_stump")
def moving_stick():
    rocks = [Key(1, 38, 35, 1, 0, 1, "inOut"), Key(6, turn=-7, ease="inOut"), Key(12, turn=6, ease="inOut"), Key(18, turn=-2, ease="inOut"),
             Key(23, turn=0), Key(30)]
    air = [Key(4, 31, 34, .2, 0, 0, "out"), Key(8, 31, 26, .5, 0, 1), Key(18, 36, 8, .6), Key(26, 32, -8, .6, 0, 0)]
    return Clip(76, 70, [Sequence("idle", 30, [Layer("stick", Part(stick(), 76, 70), rocks), Layer("bubble", BUBBLE, air, 4, 26)])])


@clip("Board", "Board_silverc")
def moving_bundle():
    parts, shut = [Part(bundle_log(i), 80, 74) for i in range(3)], Part(clasp(), 80, 74)
    sides = ((-60, 14), (60, 0), (-50, -18))
    slide = [[Key(1, 40 + dx, 37 + dy, 1, dx / 4, 0, "in"), Key(3, alpha=1, ease="in"), Key(7 + i, 40 - dx * .06, 37, turn=0, ease="inOut"),
              Key(10 + i, 40)]
             for i, (dx, dy) in enumerate(sides)]
    snap = [Key(8, 40, 37, 1.7, 0, 0, "in"), Key(11, scale=.92, alpha=1, ease="out"), Key(14, scale=1)]
    create = [Layer(f"log{i + 1}", part, keys) for i, (part, keys) in enumerate(zip(parts, slide))] + [Layer("clasp", shut, snap, 8)]
    lying = [Layer(f"log{i + 1}", part, still(40, 37)) for i, part in enumerate(parts)]
    glint = [Key(6, 36, 31, 0, 0, 1, "out"), Key(11, scale=.75, turn=45, ease="in"), Key(17, scale=0, turn=90)]
    idle = [*lying, Layer("clasp", shut, still(40, 37)), Layer("glint", SPARK, glint, 6, 17)]
    opens = [Key(1, 40, 37, 1, 0, 1, "out"), Key(3, scale=1.15, ease="in"), Key(8, y=60, turn=30, alpha=0)]
    drift = [[Key(1, 40, 37, 1, 0, 1), Key(3, ease="out"), Key(12, 40 + dx * .5, 37 + dy, .9, dx / 2, 0)] for dx, dy in sides]
    remove = [Layer(f"log{i + 1}", part, keys) for i, (part, keys) in enumerate(zip(parts, drift))] + [
        Layer("clasp", shut, opens, 1, 8), *scatter("spark", [SPARK], 40, 37, 40, 8, 2, 4, (.3, .6), seed=3)]
    return Clip(80, 74, [Sequence("create", 14, create), Sequence("idle", 30, idle), Sequence("remove", 12, remove)])


@picture("tasks/logs")
def bundle_goal():
    return place(bundle(), 30, 30, .74, middle=(39, 37))


picture("tasks/coin")(bundle_goal)


@picture("gems/goldc")
def square_coin():
    """Thick, with round corners and a wave."""
    gold = colour("gold")
    wave = line("M16,42q8,-16 16,-4q4,8 12,0q8,-10 12,-2", gold.dark, 7) + line("M16,40q8,-16 16,-4q4,8 12,0q8,-10 12,-2", gold.light, 4)
    edge = skin(box(6, 10, 60, 56, 14), Colour(gold.middle, gold.dark, "#A8660A", gold.outline), rim=False)
    return edge + skin(box(6, 5, 60, 55, 14), "gold", line(box(12, 11, 48, 43, 9), gold.dark, 2.6, .8) + wave, (24, 13, 12, 4, -6))
