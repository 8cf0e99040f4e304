"""Round buttons with a golden rim and a white sign."""
from art.kit import *
from art.registry import picture, size_of

# name: colour, sign for a size of 60, its scale
ROUND = {
    "panels/closeButton": ("red", CROSS, 1),
    "panels/closeButton2": ("red", CROSS, 1),
    "bars/addButton": ("green", PLUS, 1.1),
    "bars/settingsButton": ("blue", ships_wheel(), 1),
    "exitButton": ("red", door_out(), 1),
    "panels/logOutButton": ("red", leaving(), 1),
    "panels/contactUsButton": ("blue", envelope(), 1),
    "panels/privacyPolicyButton": ("blue", shield(), 1),
    "panels/helpButton": ("blue", question(), 1),
    "panels/musicOnButton": ("blue", note(), 1),
    "panels/musicOffButton": ("grey", crossed(note()), 1),
    "panels/soundOnButton": ("blue", horn(), 1),
    "panels/soundOffButton": ("grey", crossed(horn(waves=False)), 1),
    "panels/maximizeButton": ("blue", four_arrows(), .9),
    "panels/minimizeButton": ("blue", four_arrows(True), .95),
    "olvara/moveButton": ("blue", move_arrows(), .95),
    "olvara/rotateButton": ("blue", mirror_arrows(), .95),
    "olvara/increaseButton": ("grey", PLUS, 1.1),
    "olvara/decreaseButton": ("grey", MINUS, 1.1),
    "olvara/reloadButton": ("orange", dice(), 1.05),
    "scrollButton": ("blue", NEXT, 1.1),
    "panels/acceptButtonRound": ("green", TICK, 1.1),
    "panels/denyButton": ("red", sign([("M11,0H-9M0,-10L-10.5,0L0,10", 6)]), 1),
}


def sign_button(name):
    tones, content, scale = ROUND[name]
    return round_button(size_of(name)[0], tones, place(content, 0, -.5, scale * .92))


for button_name in ROUND:
    picture(button_name, button_name)(sign_button)


@picture("panels/localeButton")
def language_button():
    """The program lays the flag (60 by 40, made smaller) on the white middle."""
    return round_button(64, "blue", dot(0, 0, 19, INK) + dot(0, 0, 16.5, "#FFFFFF"))


@picture("olvara/decorationMenu")
def plate_for_two_buttons():
    return fill(box(2, 2, 172, 84, 42), "#8CC7EA") + fill(box(5, 5, 166, 78, 39), linear("#FFFFFF", "#E4F5FD"), "#C9EBFA", 3)
