"""The kit that effects are built from. Each layer makes one short wave from a start pitch, an end pitch and a length."""

import numpy as np

from materials import MATERIALS, strike
from soundfont import INSTRUMENTS, play_note
from waves import RATE, clock, fading, glide, harmonics, noise_band, rounded, sine, wobble


def bubble(random, start, end, seconds):
    """The house sound: a sine that glides up and is gone."""
    return sine(glide(start, end, seconds)) * rounded(seconds, .004, .7)


def gliss(random, start, end, seconds):
    """A pure tone gliding from one pitch to another."""
    return sine(glide(start, end, seconds)) * rounded(seconds, .02, .5)


def boom(random, start, end, seconds):
    """A deep falling tone, driven a little so that small speakers carry it too."""
    return np.tanh(3 * sine(glide(start, end, seconds)) * fading(seconds, seconds)) * fading(seconds, seconds * 1.5)


def hum(random, start, end, seconds):
    """A friendly voice with closed lips."""
    sway = 1 + .012 * np.sin(2 * np.pi * 5.5 * clock(seconds))
    return harmonics(glide(start, end, seconds) * sway, (1, .5, .22, .1, .05)) * rounded(seconds, .05, .4)


def song(random, start, end, seconds):
    """A whale's voice: slow, round, with a soft octave above."""
    sway = 1 + .008 * np.sin(2 * np.pi * 4 * clock(seconds))
    return harmonics(glide(start, end, seconds) * sway, (1, .35, .3, .06)) * rounded(seconds, .08, .5)


def squeak(random, start, end, seconds):
    """A tiny happy voice."""
    sway = 1 + .02 * np.sin(2 * np.pi * 14 * clock(seconds))
    return harmonics(glide(start, end, seconds) * sway, (1, .28, .12)) * rounded(seconds, .015, .6)


def gurgle(random, start, end, seconds):
    """A voice through water, shaken as bubbles pass."""
    shaken = glide(start, end, seconds) * 2 ** (.35 * wobble(random, seconds, 22))
    volume = .6 + .4 * wobble(random, seconds, 28)
    return harmonics(shaken, (1, .45, .3, .15)) * volume * rounded(seconds, .02, .4)


def growl(random, start, end, seconds):
    """A low rough voice."""
    rough = .65 + .35 * np.sin(2 * np.pi * 27 * clock(seconds) + 2 * wobble(random, seconds, 9))
    return harmonics(glide(start, end, seconds), (1, .8, .65, .5, .38, .28, .2, .12)) * rough * rounded(seconds, .06, .4)


def buzz(random, start, end, seconds):
    """A thin electric hum that wavers."""
    wavering = glide(start, end, seconds) * (1 + .03 * wobble(random, seconds, 16))
    return harmonics(wavering, (.5, .4, .45, .35, .3, .25, .2, .15, .1)) * rounded(seconds, .03, .35)


def rubbed(random, start, end, seconds):
    """A wet finger on the rim of a glass."""
    swell = 1 + .15 * np.sin(2 * np.pi * 7 * clock(seconds))
    return harmonics(glide(start, end, seconds), (1, .12, .05)) * swell * rounded(seconds, .06, .5)


def blown(random, start, end, seconds):
    """A note blown across a shell: half tone, half breath."""
    breath = noise_band(random, start, end, seconds, .5)
    return (sine(glide(start, end, seconds)) * .7 + breath * .8) * rounded(seconds, .025, .5)


def boing(random, start, end, seconds):
    """A spring: up to the second pitch and back, trembling."""
    time = clock(seconds) / seconds
    bend = start * (end / start) ** np.sin(np.pi * time)
    tremble = 1 + .06 * np.sin(2 * np.pi * 24 * clock(seconds))
    return harmonics(bend * tremble, (1, .5, .3, .12)) * fading(seconds, seconds * 1.4)


def jelly(random, start, end, seconds):
    """Something thick that wobbles eight times a second."""
    shaken = glide(start, end, seconds) * (1 + .22 * np.sin(2 * np.pi * 8 * clock(seconds)))
    return harmonics(shaken, (1, .6, .35, .15)) * rounded(seconds, .01, .5)


def swish(random, start, end, seconds):
    """Water moved aside: a narrow band of noise that swells and goes."""
    return noise_band(random, start, end, seconds, 1.3) * np.sin(np.pi * clock(seconds) / seconds) ** 1.2


def hiss(random, start, end, seconds):
    """Spray, sand or air: a broad band of noise that starts at once and thins out."""
    return noise_band(random, start, end, seconds, 2.2) * fading(seconds, seconds * 1.1)


def swell(random, start, end, seconds):
    """Broad noise that grows and stops."""
    growth = (clock(seconds) / seconds) ** 1.5
    return noise_band(random, start, end, seconds, 2) * growth * rounded(seconds, .01, .12)


def rustle(random, start, end, seconds):
    """Cloth, paper or leaves: noise that flutters."""
    flutter = np.maximum(np.clip(wobble(random, seconds, 45), .12, 1), fading(seconds, .05))
    return noise_band(random, start, end, seconds, 1.8) * flutter * rounded(seconds, .01, .4)


def crack(random, start, end, seconds):
    """A dry snap."""
    return noise_band(random, start, end, seconds, 2.5) * fading(seconds, seconds * .7, attack=.0005)


def creak(random, start, end, seconds):
    """Old wood under load: quick soft ticks whose pitch and pace follow the glide."""
    pace = glide(start, end, seconds) / 12
    ticks = np.flatnonzero(np.diff(np.floor(np.cumsum(pace) / RATE)))
    wave = np.zeros(len(pace))
    tick = strike(MATERIALS["wood"], random, glide(start * 2, start * 2, .03), .03)
    for tick_start in ticks:
        room = wave[tick_start:tick_start + len(tick)]
        room += tick[:len(room)]
    return wave * rounded(seconds, .05, .4)


VOICES = {layer.__name__: layer for layer in (
    bubble, gliss, boom, hum, song, squeak, gurgle, growl, buzz, rubbed, blown, boing, jelly,
    swish, hiss, swell, rustle, crack, creak)}

RINGING = 1.2  # seconds that a struck or played note gets when a recipe names no length


def make_layer(name, random, start, end, seconds):
    """The wave of one layer: a voice of the kit, else a struck material, else an instrument of the sound font."""
    if name in VOICES:
        return VOICES[name](random, start, end, seconds or .2)
    if name in MATERIALS:
        return strike(MATERIALS[name], random, glide(start, end, seconds or RINGING), seconds or RINGING)
    if name in INSTRUMENTS:
        return play_note(name, start, seconds or .3)
    raise ValueError(f"there is no layer called '{name}'")
