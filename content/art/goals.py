"""Pictures of goals that don't belong to a thing on the board."""
from art.covers import small_jelly
from art.kit import *
from art.registry import picture


@picture("tasks/multi")
def list_of_goals():
    """Whatever the goals are: a list in a bubble, with a tick for each."""
    paper = skin("M26,17H63Q67,17 67,21V68Q67,72 63,72H26Q22,72 22,68V21Q22,17 26,17Z", "sand", width=5)
    rows = "".join(place(line("M0,5L5,10L13,0", colour("green").outline, 7) + line("M0,5L5,10L13,0", colour("green").middle, 3.6)
                         + line("M21,5H32", colour("sand").outline, 5), 28, y) for y in (24, 39.5, 55))
    return place(blue_bubble(85), 2, 2) + paper + rows


@picture("tasks/plant")
def young_plant():
    """Three bright leaves in a pot of sand."""
    leaves = "".join(place(skin("M0,0C-13,-12 -13,-30 0,-44C13,-30 13,-12 0,0Z", "kelp", line("M0,-4V-34", colour("kelp").dark, 2.6, .6),
                                (-4, -27, 3, 7, 10)), 44.5, 54, size, turn) for turn, size in ((-48, .92), (48, .92), (0, 1.06)))
    pot = skin("M19,60H70L63,82Q44.5,88 26,82Z", "orange", gloss=(32, 70, 3.4, 8, -6))
    rim = skin(box(15, 53, 59, 12, 5), "orange", width=5)
    sand_top = fill(ellipse(44.5, 54, 25, 5), "#F6D79A", colour("sand").outline, 3)
    return sand_top + leaves + rim + pot


@picture("tasks/collectJellies")
def little_jelly():
    return place(small_jelly(((60, 58, 8),)), 20, 20, .43, middle=(42, 42))


@picture("tasks/createJellies")
def one_more_jelly():
    return place(small_jelly(()), 19, 21, .4, middle=(42, 42)) + place(PLUS, 26, 25, .8)


@picture("tasks/collectIces")
def little_ice():
    return place(skin(box(4, 4, 52, 52, 10), Colour("#FFFFFF", "#BFEBFF", "#6FC1F0", "#2E7FC0"),
                      fill("M4,4H56L44,16H16V44L4,56Z", "#FFFFFF", opacity=.75), width=7), 20, 20, .62, middle=(30, 30))


@picture("tasks/collectSlimes")
def little_heap():
    return place(sand_heap_front(), 20, 32, (.56, .95), middle=(33, 24))
