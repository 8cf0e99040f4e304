"""Decorations that players buy for their scenes. Each stands on the lower edge of its box of 256 (or 512).

A drawing stands on the point (0, 0); @decoration enters it for the scene and for the shop. This module has those of the first scene.
"""
from functools import wraps

from art.kit import *
from art.registry import picture, size_of

FOOT = .945  # where the ground lies in the box

def decoration(number, hanging=False, scale=1):
    """Enters a drawing that stands on (0, 0), or hangs above it, as the decoration of that number."""
    def enter(draw):
        name = f"decoration{number:02}"
        size = size_of(name)[0]

        @wraps(draw)
        def in_scene():
            drawn = place(draw(), scale=scale)
            return place(drawn, size / 2, size * FOOT) if hanging else on_ground(drawn, size)

        @wraps(draw)
        def in_shop():
            return place(in_scene(), 4, 4, 142 / size)

        picture(name)(in_scene)
        picture(f"store/{name}.png")(in_shop)
        return draw
    return enter


def mound(width, height=34):
    """A little heap of sand that things stand in; its foot is the point (0, 0)."""
    half = width / 2
    return skin(
        f"M{-half},0C{-half * .8:.0f},{-height} {-half * .3:.0f},{-height * 1.2:.0f} 0,{-height}S{half * .8:.0f},{-height} {half},0Z",
        "sand",
        line(f"M{-half * .5:.0f},-10q14,-8 28,0M{half * .1:.0f},-8q14,-8 28,0", colour("sand").dark, 4, 0.7),
    )


def on_ground(content, size=256):
    """Moves a thing that stands on (0, 0) to the lower edge of its box."""
    return shadow(size / 2, size * FOOT, size * 0.4, size * 0.04) + place(content, size / 2, size * FOOT)


@decoration(1)
def sand_castle():
    sand = colour("sand")

    def tower(x, width, height):
        battlements = f"M{x - width / 2},0V{-height}h{width * .24:.0f}v16h{width * .14:.0f}v-16h{width * .24:.0f}v16h{width * .14:.0f}v-16h{width * .24:.0f}V0Z"
        return skin(
            battlements,
            sand,
            line(f"M{x - width / 2},{-height * .62:.0f}h{width}", sand.dark, 5, 0.7),
            (x - width * 0.2, -height * 0.8, width * 0.1, height * 0.16, 0),
        ) + fill(box(x - 7, -height * 0.52, 14, 24, 7), sand.outline)

    flag = line("M0,-196V-232", BROWN, 6) + skin("M2,-232L40,-220L2,-208Z", "red", width=4)
    gate = skin(box(-34, -54, 68, 50, 25), "wood", line("M-12,-50V-6M12,-50V-6", colour("wood").dark, 4, 0.7))
    shell = place(piece(2), 0, -78, 0.62, middle=(38, 40))
    return (
        flag
        + tower(0, 74, 196)
        + tower(-76, 64, 140)
        + tower(76, 64, 148)
        + skin(box(-84, -86, 168, 86, 8), sand)
        + gate
        + shell
        + mound(230, 16)
    )


@decoration(2)
def pink_scallop():
    shape, joints = fan(0, -98, 106)
    ribs = "".join(line(f"M0,-44L{x:.0f},{y:.0f}", colour("coral").dark, 7, 0.5) for x, y in joints[1:-1])
    return skin(shape, "coral", ribs, (-32, -166, 30, 10, -22), width=6) + mound(190, 40)


@decoration(3)
def beach_ball():
    ball, r = circle(0, -92, 90), 90
    stripes = "".join(
        fill(f"M{x},-182C{x + a},-150 {x + a},-30 {x},0L{x + w},0C{x + w + b},-30 {x + w + b},-150 {x + w},-182Z", tone)
        for x, w, a, b, tone in ((-92, 46, -20, -14, "#F23A33"), (-24, 48, -8, 8, "#1E90F4"), (46, 50, 14, 20, "#F23A33"))
    )
    return skin(
        ball,
        "white",
        stripes + fill(circle(0, -92, r), linear((0, "#FFFFFF", 0.25), (1, "#0B3558", 0.3))),
        (-34, -142, 28, 13, -30),
        width=6,
    ) + mound(220, 44)


@decoration(4)
def signpost():
    def board(y, turn, flip, tones):
        arrow = polygon([(-66, -19), (52, -19), (80, 0), (52, 19), (-66, 19)], 6)
        return place(skin(arrow, tones, line("M-60,-4H50M-40,8H40", colour(tones).dark, 3.5, 0.5)), 0, y, (flip, 1), turn)

    post = skin(box(-11, -226, 22, 226, 8), "wood", line("M-3,-210V-10", colour("wood").dark, 4, 0.5))
    return post + board(-190, -6, 1, "wood") + board(-142, 5, -1, "wood") + board(-94, -4, 1, "wood") + mound(130, 26)


@decoration(5)
def letter_bottle():
    glass = "M-40,0V-112C-40,-140 -15,-140 -15,-164V-190H15V-164C15,-140 40,-140 40,-112V0Z"
    paper = place(skin(box(-15, -104, 30, 88, 8), "sand", line("M-15,-80H15M-15,-40H15", "#F23A33", 6)), 2, 0, turn=4)
    bottle = (
        skin(box(-14, -212, 28, 30, 6), "wood")
        + skin(glass, "green", fill(glass, "#FFFFFF", opacity=0.25))
        + paper
        + line("M-26,-104V-30", "#FFFFFF", 8, 0.75)
    )
    return place(bottle, -16, -20, 0.94, 16) + mound(180, 44)


@decoration(6)
def toy_bucket():
    handle = line("M-58,-126Q0,-222 58,-126", colour("grey").outline, 13) + line("M-58,-126Q0,-222 58,-126", "#FFFFFF", 6)
    pail = skin(
        "M-64,-132H64L48,0H-48Z", "yellow", place(piece(1), 0, -62, 0.8, middle=(38, 40)), (-36, -104, 10, 24, 4), width=6
    ) + skin(box(-70, -142, 140, 22, 11), "yellow")
    spade = place(
        skin(box(-6, -150, 12, 90, 6), "red")
        + skin(box(-22, -166, 44, 18, 9), "red")
        + skin("M-24,-66H24V-26Q0,2 -24,-26Z", "red"),
        90,
        -6,
        turn=14,
    )
    return place(spade + handle + pail + place(mound(100, 40), 84, 0) + place(mound(60, 22), -76, 0), -16, 0, 0.92)


@decoration(7)
def starfish_stone():
    stone = skin(
        "M-112,0C-124,-70 -84,-150 -10,-156S112,-90 112,0Z",
        "grey",
        line("M-70,-40q20,-16 44,-6M30,-110q20,4 30,20", colour("grey").dark, 6, 0.5),
        (-50, -118, 30, 12, -30),
        width=6,
    )

    def friend(x, y, size, turn):
        body_part = skin(star(0, 0, 42), "orange", gloss=(-8, -22, 6, 9, 12))
        return place(body_part + eyes(0, -3, 7, 17) + smile(0, 9, 14, stroke=3), x, y, size, turn)

    return stone + friend(-34, -74, 1, -12) + friend(52, -52, 0.78, 16) + mound(244, 14)


@decoration(8)
def rowing_boat():
    """512 wide: a sunken boat with an oar."""
    inside = skin("M-196,-150Q0,-96 196,-168L176,-112Q0,-64 -176,-100Z", "wood", width=7)
    sand = fill("M-160,-112Q-60,-168 20,-132T160,-124L150,-92H-150Z", colour("sand").middle, colour("sand").outline, 6)
    hull = "M-204,-152Q0,-84 204,-172C196,-70 150,-10 120,0H-130C-168,-20 -196,-90 -204,-152Z"
    planks = "".join(line(f"M-200,{y}Q0,{y + 64} 200,{y - 16}", colour("blue").dark, 6, 0.5) for y in (-112, -74, -38))
    oar = place(
        skin(box(-8, -250, 16, 210, 8), "wood") + skin("M-20,-250C-34,-300 -20,-330 0,-334C20,-330 34,-300 20,-250Z", "wood"),
        30,
        -80,
        0.9,
        34,
    )
    rim = line("M-204,-152Q0,-84 204,-172", colour("white").outline, 20) + line("M-204,-152Q0,-84 204,-172", "#FFFFFF", 12)
    boat = place(inside + sand + oar + skin(hull, "blue", planks, width=8) + rim, 0, -4, turn=-4)
    return place(boat + place(mound(210, 50), -150, 6) + place(mound(170, 34), 160, 6), scale=0.95)
