"""The sea king on the board: the ruler himself, his belts and everything that shows his strength."""
from art.kit import *
from art.registry import picture, pictures
from art.splash import soft_light

LEATHER = Colour("#E0AC7A", "#9C5F35", "#663818", "#34190A")


@picture("gems/boss")
def squatting_king():
    """Arms folded, one eyebrow raised, a bare belly for his belt; 168 by 168."""
    red, gold = Colour("#F08A7A", "#B5243A", "#6E0F2C", "#430818"), colour("gold")
    feet = "".join(skin(ellipse(84 + way * 34, 152, 25, 11), red, width=5.5) for way in (-1, 1))
    shape = "M84,34C124,34 150,62 152,98C154,134 130,158 84,158C38,158 14,134 16,98C18,62 44,34 84,34Z"
    torso = skin(shape, red, belly(84, 142, 50, 32, "#F2B79A"), (54, 52, 20, 8, -20), 6)
    jaw = "M40,82Q84,66 128,82Q126,112 84,114Q42,112 40,82Z"
    mouth = skin(jaw, red, fill("M50,88Q84,76 118,88Q110,102 84,103Q58,102 50,88Z", "#5A0A1E"), width=4.5)
    teeth = "".join(fill(f"M{x - 6},102Q{x},84 {x + 6},102Z", "#FFFFFF", red.outline, 2.6) for x in (60, 108))
    look = eye(62, 64, 13, (.15, .1), "grumpy", red) + eye(106, 62, 14, (.15, .1), "open", red)
    brows = line("M48,52L72,58", red.outline, 6.5) + line("M94,44Q108,36 122,46", red.outline, 6.5)
    arms = branches(["M20,96Q34,124 66,120L92,114", "M148,96Q134,128 104,124L76,122"], red, 17)
    hands = "".join(skin(circle(x, y, 10), red, width=5, gloss=(x - 3, y - 4, 4, 2, -30)) for x, y in ((94, 114), (74, 123)))
    crown = "M58,38L50,10L68,24L82,4L96,22L116,8L110,38Q84,46 58,38Z"
    jewels = dot(82, 6, 4.4, "#FFFFFF") + dot(51, 12, 3.6, "#FFFFFF") + dot(115, 10, 3.6, "#FFFFFF")
    hat = place(skin(crown, gold, dot(84, 30, 5, colour("teal").middle), (66, 28, 6, 3, -10)) + jewels, 88, 32, turn=8, middle=(84, 28))
    return feet + torso + mouth + teeth + look + brows + hat + arms + hands


@picture("tasks/boss")
def king_goal():
    """Only the face with its crown."""
    return place(cut("M22,-10H178V152Q100,196 22,152Z", sea_king()), 30, 30, .33, middle=(100, 86))


# ---- belts, 150 by 34 --------------------------------------------------------------------------------------------

@pictures("bossHpBar{}", range(7))
def belt(number):
    """Wide, with a brass buckle in the shape of a piece; the plain one is brown."""
    tones = colour(number) if number else LEATHER
    strap_shape = "M3,7Q75,15 147,7V25Q75,34 3,25Z"
    stitches = (f'<path d="M8,11Q75,18.5 142,11M8,22.5Q75,30.5 142,22.5" fill="none" stroke="{tones.light}" stroke-width="2"'
                ' stroke-dasharray="5 4" stroke-linecap="round" opacity=".8"/>')
    gold = colour("gold")
    if number:
        plate = place(fill(piece_shape(number), gold.outline, gold.outline, 14)
                      + fill(piece_shape(number), gold.middle, gold.middle, 5), 75, 17, .38, middle=(38, 38))
        buckle = plate + place(piece(number), 75, 17, .3, middle=(38, 38))
    else:
        buckle = skin(box(60, 4, 30, 26, 6) + hole(68, 11, 14, 12, 2), "gold", width=4) + line("M75,17H86", gold.outline, 3)
    return skin(strap_shape, tones, stitches, width=4.5) + buckle


# ---- how strong he is --------------------------------------------------------------------------------------------

@picture("bossHpBar")
def strength_frame():
    """A golden frame held by coral; the glass tube behind it shows in its window."""
    frame_shape = box(4, 6, 38, 318, 19) + hole(11, 16, 24, 298, 12)
    corals = place(coral(), 23, 326, .3, middle=(70, 134)) + place(coral("orange"), 23, 6, .2, 180, (70, 134))
    rings = "".join(skin(box(4, y, 38, 9, 4), "gold", width=4) for y in (84, 160, 236))
    gleam = line("M15,30V300", "#FFFFFF", 3, .5)
    return skin(frame_shape, "gold", width=4.5) + gleam + rings + corals


@picture("bossHpMeter")
def red_liquid():
    """Even from top to bottom, so that it may be stretched."""
    red = colour("red")
    return fill("M0,0H24V298H0Z", linear((0, red.dark), (.18, red.middle), (.3, red.light), (.46, red.middle), (1, red.dark), to=(1, 0)))


@picture("bossHpMeterBackground")
def empty_tube():
    return fill(box(1, 1, 24, 298, 12), linear("#062642", INK, "#15507C", to=(1, 0)), "#041A30", 2)


@picture("bossHpMeterBg")
def lying_groove():
    gold = colour("gold")
    return (fill(box(1, 1, 142, 16, 8), linear(gold.light, gold.middle, gold.dark), gold.outline, 2)
            + fill(box(4, 4, 136, 10, 5), linear("#062642", "#15507C"), gold.outline, 1.6))


@picture("bossProgress")
def red_flag():
    """Points to the left; room for a percentage."""
    return skin("M4,20L20,4H64Q71,4 71,11V29Q71,36 64,36H20Z", "red", gloss=(42, 10, 22, 3, 0), width=4.5)


@picture("bossBag")
def bag_of_loot():
    """A net full of stones and bottles."""
    green = Colour("#D9FFB0", "#4DBE55", "#12804A", "#07452B")
    bottle_neck = place(skin("M-7,14V2Q-7,-4 -4,-6V-14H4V-6Q7,-4 7,2V14Z", green, width=4), 36, 22, 1, 20)
    stones = "".join(skin(circle(x, y, r), "stone", width=4, gloss=(x - r * .3, y - r * .4, r * .35, r * .2, -30))
                     for x, y, r in ((21, 34, 10), (38, 36, 11), (29, 46, 10)))
    shape = "M18,16C6,28 4,44 12,52Q30,62 48,52C56,44 54,28 42,16Z"
    mesh = "M4,28L40,60M10,18L52,54M24,12L58,42M56,28L20,60M50,18L8,54M36,12L2,42"
    cord = rope("M15,16Q30,22 45,16", 5) + line("M30,16Q28,6 18,4", ROPE.outline, 6) + line("M30,16Q28,6 18,4", ROPE.middle, 3)
    return (bottle_neck + stones + cut(shape, line(mesh, ROPE.outline, 4) + line(mesh, ROPE.light, 1.8)) + line(shape, ROPE.outline, 5)
            + line(shape, ROPE.middle, 2.4) + cord)


@picture("particles/pBossHit")
def white_flash():
    return soft_light(48, strength=.8) + sparkle(24, 24, 22)


@picture("effects/glow")
def white_glow():
    return soft_light(126)
