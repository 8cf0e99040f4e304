"""The guide: an orange hermit crab in a turquoise shell, 190 by 190. His parts share one place, so they can move alone."""
from .colour import colour
from .face import belly, cheek, claw, eye, laugh, smile
from .shape import circle, point
from .skin import body, branches, dot, fill, line, place, shine, skin

WHORLS = ((164, 42, 18), (154, 60, 31), (136, 88, 50))
EYES = ((71, 62), (109, 62))
CLAWS = {"left": ((37, 124), 1), "right": ((146, 132), .9)}  # joint and size


def guide(mood="open", look=(.08, .1), left=-24, right=36, mouth="laugh"):
    """The whole crab. left, right: how far his claws are turned; None leaves one out. mouth: laugh, smile or sad."""
    drawn = guide_shell() + guide_legs() + guide_body(mouth) + guide_eyes(mood, look)
    return drawn + "".join(guide_claw(side, turn) for side, turn in (("left", left), ("right", right)) if turn is not None)


def guide_shell():
    """Three whorls behind him, at the upper right."""
    teal = colour("teal")
    drawn = "".join(dot(x, y, r + 3, teal.outline) for x, y, r in WHORLS)
    for x, y, r in WHORLS:
        drawn += dot(x, y, r + 2, teal.outline) + fill(circle(x, y, r), body(teal)) + shine(x - r * .2, y - r * .62, r * .38, r * .17, -18)
    return drawn + line("M134,56a32,32 0 0 1 34,32a25,25 0 0 1 -25,25", teal.outline, 5, .5)


def guide_legs():
    """Three legs and the short arms to which the claws belong."""
    arms = ["M60,128L35,126", "M120,132L148,134"]
    return branches(["M66,150Q54,160 50,176", "M86,158Q80,170 78,183", "M118,156Q126,168 130,180", *arms], "orange", 13)


def guide_body(mouth="laugh"):
    """Stalks, body and face without eyes."""
    stalks = branches(["M74,94V66", "M108,94V66"], "orange", 13)
    egg = "M90,84C122,84 141,104 139,128C137,152 116,164 90,164C64,164 43,152 41,128C39,104 58,84 90,84Z"
    mouths = {"laugh": laugh(90, 122, 40), "smile": smile(90, 126, 30, stroke=4.5), "sad": smile(90, 134, -26, stroke=4.5)}
    return (stalks + skin(egg, "orange", belly(90, 157, 35, 20), (71, 98, 18, 6.5, -14)) + mouths[mouth] + cheek(56, 121, 8)
            + cheek(124, 121, 8))


def guide_eyes(mood="open", look=(.08, .1)):
    """His eyes; closed or laughing ones have their lids down."""
    orange, lids = colour("orange"), ""
    if mood in ("closed", "happy"):
        lids = "".join(fill(circle(x, y, 19), orange.middle, orange.outline, 3) for x, y in EYES)
    return lids + "".join(eye(x, y, 19, look, mood) for x, y in EYES)


def guide_claw(side="left", turn=0):
    """A claw; at 0 degrees it opens upwards."""
    (x, y), size = CLAWS[side]
    return place(claw(), x, y, size if side == "left" else (-size, size), turn)


def guide_holding(thing, side="left", turn=0, other=36, **looks):
    """The crab with a thing in one claw; its grip is the thing's point (0, 0), and it is turned with the claw."""
    (x, y), size = CLAWS[side]
    grip = point(x, y, 32 * size, turn - 90)
    turns = {side: None, ("right" if side == "left" else "left"): other}
    return guide(**looks, **turns) + place(thing, *grip, turn=turn) + guide_claw(side, turn)
