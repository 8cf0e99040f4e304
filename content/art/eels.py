"""Garden eels that look out of the sand."""
from art.kit import *
from art.registry import clip, picture
from art.splash import scatter
from art.timeline import Clip, Key, Layer, Part, Sequence, still

FOOT = (42, 66)  # where the eel leaves the ground
GRAIN = Part(dot(5, 5, 3.8, colour("sand").outline) + dot(5, 5, 2.5, "#F6D79A"), 10, 10)
BACK, FRONT = Part(ring_of_sand(False), 84, 34, pivot=(42, 16)), Part(ring_of_sand(), 84, 34, pivot=(42, 16))
HOLE = (42, 62)


def eel_part(**looks):
    return Part(eel(62, **looks), 40, 64, pivot=(20, 62))


EEL_PART, LEFT, RIGHT, BLINK = eel_part(), eel_part(look=(-.3, .05)), eel_part(look=(.34, .05)), eel_part(mood="closed")


def behind_ring(layers):
    """Something in the hole, between the far and the near half of the ring."""
    return [Layer("back", BACK, still(*HOLE)), *layers, Layer("front", FRONT, still(*HOLE))]


@clip("Board", "Board_Mole")
def garden_eel():
    opening = [Key(1, *HOLE, .1, 0, 0, "out"), Key(4, scale=.5, alpha=1, ease="inOut"), Key(11, scale=(1.08, .92), ease="inOut"),
               Key(15, scale=1)]
    hole_opens = [Layer("back", BACK, opening), Layer("front", FRONT, opening),
                  *scatter("grain", [GRAIN], 42, 56, 40, 12, 2, 10, (.7, 1.3), 10, (180, 360), 3)]
    rising = [Key(1, *FOOT, (.8, .02), 0, 1, "out"), Key(4, scale=(.9, 1.14), ease="inOut"), Key(6, scale=(1.05, .94), ease="inOut"),
              Key(8, scale=1, ease="hold")]
    looking = [Key(1, *FOOT)]
    up = [Layer("eel", EEL_PART, rising, 1, 9), Layer("left", LEFT, looking, 10, 13), Layer("right", RIGHT, looking, 14, 17),
          Layer("eel", EEL_PART, looking, 18, 20)]
    sliding = [Key(1, *FOOT, 1, 0, 1, "out"), Key(4, scale=(.95, 1.08), ease="in"), Key(11, scale=(.85, .02))]
    down = [Layer("blink", BLINK, sliding, 1, 11)]
    return Clip(84, 84, [Sequence("createHole", 15, hole_opens),
                         Sequence("appear", 20, behind_ring(up)
                                  + scatter("grain", [GRAIN], 42, 58, 34, 9, 1, 7, (.6, 1.1), 8, (190, 350), 5)),
                         Sequence("disappear", 18, behind_ring(down))])


@picture("tasks/mole")
def eel_goal():
    scene_of_eel = place(ring_of_sand(False), 0, 46) + place(eel(62), 22, 4) + place(ring_of_sand(), 0, 46)
    return place(scene_of_eel, 30, 30, .7, middle=(42, 41))
