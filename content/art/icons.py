"""Pictures for the phone's own notices."""
from art.kit import *
from art.registry import picture


@picture("assets/graphics/embed/heart.png")
def reminder_heart():
    return place(heart(), 0, 0, 2.56)
