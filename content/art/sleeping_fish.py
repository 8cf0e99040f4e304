"""Fish asleep in the sand, seen from above, heads up; they fill two to eight cells."""
from art.kit import *
from art.registry import picture

ORANGE = Colour("#FFD08A", "#FF8A2B", "#D2500C", "#6E2400")
LAGOON = Colour("#B9E4FF", "#3F9BEA", "#1857B4", "#0A2E70")
MOSSY = Colour("#D9F2A0", "#6FB64A", "#2F7A3A", "#123F24")


def closed_eyes(x, y, r, gap, tones):
    """Two sleeping lids, seen from above."""
    lids = "".join(fill(circle(x + way * gap / 2, y, r), tones.middle, tones.outline, 3) for way in (-1, 1))
    return lids + "".join(line(f"M{x + way * gap / 2 - r * .6:.1f},{y - r * .1:.1f}q{r * .6:.1f},{r * .7:.1f} {r * 1.2:.1f},0",
                               tones.outline, max(r * .3, 2.6))
                          for way in (-1, 1))


def both_sides(draw, middle):
    """A part and its mirror image."""
    return draw + place(draw, 2 * middle, 0, (-1, 1))


def spine(x, top, bottom, tones, width=5):
    return line(f"M{x},{top}V{bottom}", tones.dark, width, .6)


@picture("gems/fish1x2")
def slim_fish():
    tail = skin("M42,132C34,140 22,150 24,160C32,164 38,158 42,152C46,158 52,164 60,160C62,150 50,140 42,132Z", ORANGE)
    fins = both_sides(skin("M26,62C14,64 6,76 8,88C18,90 28,84 32,76Z", ORANGE), 42)
    shape = "M42,8C58,8 64,26 64,52C64,86 54,118 42,142C30,118 20,86 20,52C20,26 26,8 42,8Z"
    bands = "".join(fill(f"M10,{y}Q42,{y + 12} 74,{y}V{y + 12}Q42,{y + 24} 10,{y + 12}Z", "#FFFFFF", opacity=.9) for y in (52, 92))
    return fins + tail + skin(shape, ORANGE, bands + spine(42, 70, 134, ORANGE), (32, 24, 4.5, 12, 8)) + closed_eyes(42, 32, 8, 27, ORANGE)


@picture("gems/fish2x2")
def puffer():
    tones, cream = colour("yellow"), "#FFF9DC"
    spines = "".join(place(skin("M-6,4L0,-13L6,4Z", tones, width=4.5, rim=False), *point(84, 82, 66, angle), 1, angle + 90)
                     for angle in range(0, 360, 24) if angle != 96)
    tail = skin("M84,140C74,146 66,156 68,162Q84,166 100,162C102,156 94,146 84,140Z", "orange")
    fins = both_sides(skin("M26,84C12,82 4,92 6,106C16,110 26,104 32,96Z", "orange"), 84)
    places = ((84, 92, 9), (60, 106, 7), (108, 106, 7), (70, 128, 5), (98, 128, 5), (44, 84, 5), (124, 84, 5))
    spots = "".join(dot(x, y, r, tones.dark, .75) for x, y, r in places)
    pale = fill(ellipse(84, 30, 40, 16), cream, opacity=.8)
    mouth = skin(ellipse(84, 22, 11, 6), tones, width=4.5) + line("M78,21Q84,25 90,21", tones.outline, 2.6)
    return (spines + tail + fins + skin(circle(84, 82, 62), tones, pale + spots, (54, 48, 18, 9, -38), 6)
            + closed_eyes(84, 52, 13, 56, tones) + mouth)


@picture("gems/fish2x3")
def angel_fish():
    fins = both_sides(skin("M44,96C20,92 6,116 12,150C22,176 40,176 56,160Z", LAGOON,
                           line("M40,108C26,118 20,136 24,156", LAGOON.dark, 4, .6)), 84)
    tail = skin("M84,196C70,206 52,222 54,242C66,250 76,242 84,232C92,242 102,250 114,242C116,222 98,206 84,196Z", LAGOON)
    shape = "M84,8C116,10 134,50 132,100C130,150 108,190 84,212C60,190 38,150 36,100C34,50 52,10 84,8Z"
    stripes = "".join(fill(f"M20,{y}Q84,{y + 24} 148,{y}V{y + 15}Q84,{y + 39} 20,{y + 15}Z", "#EAF8FF", opacity=.92)
                      for y in (78, 122, 164))
    mouth = line("M76,16Q84,21 92,16", LAGOON.outline, 4)
    return (fins + tail + skin(shape, LAGOON, stripes + spine(84, 84, 206, LAGOON, 6), (62, 40, 9, 20, 16), 6)
            + closed_eyes(84, 48, 14, 58, LAGOON) + mouth)


@picture("gems/fish2x4")
def grouper():
    fins = both_sides(skin("M38,120C16,118 4,138 8,164C24,172 40,164 50,150Z", MOSSY, line("M38,130Q24,138 20,156", MOSSY.dark, 4, .6)), 84)
    low_fins = both_sides(skin("M44,212C28,214 22,228 26,242C38,246 48,240 56,230Z", MOSSY), 84)
    tail = skin("M84,272C66,280 48,300 50,322Q84,338 118,322C120,300 102,280 84,272Z", MOSSY,
                line("M84,288V318M68,292L62,316M100,292L106,316", MOSSY.dark, 4, .6))
    shape = "M84,8C122,10 144,52 144,112C144,184 116,250 84,286C52,250 24,184 24,112C24,52 46,10 84,8Z"
    spots = "".join(fill(ellipse(x, y, r, r * .8), MOSSY.dark, opacity=.7)
                    for x, y, r in ((84, 112, 12), (52, 136, 10), (116, 136, 10), (70, 170, 9), (100, 174, 10), (84, 212, 9), (60, 206, 6),
                                    (110, 208, 6), (84, 246, 7)))
    lip = skin("M54,20Q84,0 114,20Q110,36 84,36Q58,36 54,20Z", Colour("#F2FFCF", "#A5D26E", "#5C9A40", MOSSY.outline),
               line("M60,24Q84,32 108,24", MOSSY.outline, 3.4), width=5)
    return fins + low_fins + tail + skin(shape, MOSSY, spots, (56, 62, 11, 24, 14), 6) + lip + closed_eyes(84, 68, 16, 70, MOSSY)


@picture("tasks/fish")
def fish_goal():
    """Peeps out of a heap of sand with surprised eyes."""
    head = skin("M12,46C10,20 20,8 33,8C46,8 56,20 54,46Z", ORANGE, gloss=(24, 15, 7, 3, -24))
    stripe = line("M26,10Q33,14 40,10", "#FFFFFF", 4)
    mouth = fill(ellipse(33, 41, 3.6, 4.4), "#7A1424", ORANGE.outline, 2.4)
    return head + stripe + eyes(33, 28, 8.4, 21, tones=ORANGE, look=(0, -.1)) + mouth + place(sand_heap_front(), 0, 38)


@picture("tasks/collectFishes")
def little_swimmer():
    return place(fish("orange", "red", "#FFFFFF"), 20, 20, .22, middle=(85, 71))
