"""The colours of the sea: each has a light, a middle, a dark and an outline tone."""
from typing import NamedTuple


class Colour(NamedTuple):
    light: str
    middle: str
    dark: str
    outline: str


COLOURS = {
    "red": Colour("#FFA98A", "#F23A33", "#A80F2A", "#6B0A1F"),
    "yellow": Colour("#FFF6A6", "#FFC61A", "#E58A00", "#8A4A00"),
    "green": Colour("#CBFF96", "#3DBF3F", "#0C7A3C", "#084F2A"),
    "blue": Colour("#A6EBFF", "#1E90F4", "#0B49B4", "#082E78"),
    "white": Colour("#FFFFFF", "#F3F0FA", "#B4AECF", "#67618A"),
    "purple": Colour("#EDB2FF", "#A23CE2", "#5B1298", "#3A0A64"),
    "violet": Colour("#EDB2FF", "#A23CE2", "#5B1298", "#3A0A64"),
    "orange": Colour("#FFD08A", "#FF8A2B", "#D2500C", "#6E2400"),
    "coral": Colour("#FFC0C8", "#FF6E86", "#C92F5B", "#7A0F38"),
    "teal": Colour("#B8FFF0", "#2BC4BE", "#0E7A92", "#064B5C"),
    "kelp": Colour("#D8FF8A", "#58C13C", "#1B7A3E", "#0B4A2B"),
    "gold": Colour("#FFF0A0", "#FFC630", "#D98A10", "#6B3C00"),
    "wood": Colour("#F0C58A", "#C98B4A", "#8A5526", "#4A2A10"),
    "stone": Colour("#DCE6EE", "#9FB3C2", "#6A8092", "#3B4F60"),
    "grey": Colour("#DCE6EE", "#9FB3C2", "#6A8092", "#3B4F60"),
    "sand": Colour("#FFF9E8", "#FBE6BC", "#E3C48C", "#8A5E33"),
    "diamond": Colour("#E8FCFF", "#6FD3FF", "#1E86DC", "#0B3A86"),
}

INK = "#0B3558"    # eyes, dark glass, edges of white marks
BROWN = "#5B3212"  # text on sand
MOUTH = "#7A1424"  # inside of an open mouth
CHEEK = "#FF5A5A"

# The colours of the six pieces, by their number in names.
PIECES = {1: "red", 2: "yellow", 3: "green", 4: "blue", 5: "white", 6: "purple"}


def colour(name):
    """A colour by name ("red"), by piece number (1), or a Colour handed through."""
    if isinstance(name, Colour):
        return name
    return COLOURS[PIECES.get(name, name)]


def mix(first, second, share):
    """The tone that lies `share` of the way from the first to the second: mix("#000000", "#FFFFFF", .5)."""
    channels = [(int(first[i:i + 2], 16), int(second[i:i + 2], 16)) for i in (1, 3, 5)]
    return "#%02X%02X%02X" % tuple(round(a + (b - a) * share) for a, b in channels)


def shade(name, share):
    """A whole colour moved towards white (share above 0) or ink (below 0), for far things and second tones."""
    target = "#FFFFFF" if share > 0 else INK
    return Colour(*(mix(tone, target, abs(share)) for tone in colour(name)))
