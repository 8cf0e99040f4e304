"""The sea king, dark red, more pompous than mean, 200 by 200. His parts share one place, so they can move alone."""
from .colour import MOUTH, Colour, colour
from .face import belly, cheek, eye
from .skin import branches, dot, fill, place, skin

KING = Colour("#F08A7A", "#B5243A", "#6E0F2C", "#430818")
GUMS = "#5A0A1E"
CROWN = "M70,44L62,14L82,28L98,6L114,28L134,12L130,44Q100,54 70,44Z"


def sea_king(mood="grumpy", crown=True, mouth="growl"):
    """mood: of his eyes. mouth: growl, roar or smile."""
    arms = branches(["M40,130C14,126 10,150 24,168", "M160,130C186,126 190,150 176,168"], KING, 22)
    cheeks = cheek(48, 122, 10) + cheek(152, 122, 10) if mouth == "smile" else ""
    return arms + king_legs() + king_body() + cheeks + king_jaw(mouth) + king_eyes(mood) + (king_crown() if crown else "")


def king_legs():
    return branches(["M76,168Q70,182 62,190", "M124,168Q130,182 138,190"], KING, 22)


def king_body():
    return skin("M100,46C150,46 178,84 174,124C170,166 138,184 100,184C62,184 30,166 26,124C22,84 50,46 100,46Z", KING,
                belly(100, 176, 56, 26, "#F2B79A"), (66, 66, 24, 9, -18))


def king_jaw(mouth="growl"):
    """The big jaw with his two teeth."""
    if mouth == "smile":
        grin = fill("M58,118Q100,140 142,118Q136,158 100,158Q64,158 58,118Z", MOUTH, KING.outline, 5)
        return grin + _tooth(78, 126, -1) + _tooth(122, 126, -1)
    low = 180 if mouth == "roar" else 164
    jaw = f"M44,122Q100,102 156,122Q152,{low - 2} 100,{low}Q48,{low - 2} 44,122Z"
    inside = f"M54,128Q100,114 146,128Q138,{low - 16} 100,{low - 14}Q62,{low - 16} 54,128Z"
    return skin(jaw, KING, fill(inside, GUMS), width=4) + "".join(_tooth(x, low - 15, 1) for x in (68, 132))


def _tooth(x, foot, way):
    """Grows up from his lower lip (way 1) or hangs from the upper one (-1)."""
    return fill(f"M{x - 8},{foot}Q{x},{foot - way * 25} {x + 8},{foot}Z", "#FFFFFF", KING.outline, 3)


def king_eyes(mood="grumpy", aside=0.0):
    """aside: how far both look to the right; at 0 they look ahead."""
    return (eye(74, 94, 17, (.15 + aside, .1), mood, KING)
            + place(eye(0, 0, 17, (.15 - aside, .1), mood, KING), 126, 94, (-1, 1)))


def king_crown(turn=7):
    """Small and crooked; it sits at (104, 34)."""
    pearls = dot(98, 8, 5, "#FFFFFF") + dot(63, 16, 4, "#FFFFFF") + dot(133, 14, 4, "#FFFFFF")
    return place(skin(CROWN, "gold", dot(100, 38, 5, colour("teal").middle)) + pearls, 104, 34, turn=turn, middle=(100, 30))
