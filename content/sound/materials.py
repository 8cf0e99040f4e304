"""What things sound like when they are struck: their overtones, and the click of the stroke."""

from dataclasses import dataclass

import numpy as np

from waves import RATE, clock, fading, noise_band


@dataclass(frozen=True)
class Material:
    """Overtones as (frequency ratio, level, seconds until gone), and the stroke as (Hz, level, seconds)."""
    overtones: tuple
    stroke: tuple


MATERIALS = {
    "marimba": Material(((1, 1, .55), (2, .06, .3), (3.93, .22, .16), (9.5, .07, .06)), (1800, .10, .012)),
    "wood":    Material(((1, 1, .16), (2.57, .45, .08), (4.9, .2, .05)), (2200, .35, .012)),
    "knock":   Material(((1, 1, .12), (1.62, .6, .08), (2.9, .3, .05)), (900, .7, .02)),
    "bell":    Material(((1, 1, 1.2), (2, .45, .8), (2.99, .25, .5), (4.2, .16, .3), (5.4, .08, .2)), (6000, .05, .01)),
    "glass":   Material(((1, 1, .8), (2.32, .35, .4), (4.25, .22, .2), (6.63, .12, .1)), (7000, .12, .008)),
    "block":   Material(((1, 1, .2), (1.52, .3, .12), (2.7, .14, .06)), (3000, .2, .01)),
    "shell":   Material(((1, 1, .18), (2.41, .6, .12), (4.13, .5, .08), (6.8, .3, .05)), (5200, .5, .012)),
    "pearl":   Material(((1, 1, .35), (2, .05, .2)), (3000, .02, .01)),
    "coin":    Material(((1, 1, .35), (1.47, .7, .3), (2.09, .6, .24), (2.56, .4, .16), (3.4, .25, .1)), (7000, .3, .008)),
    "metal":   Material(((1, 1, .5), (1.34, .6, .4), (1.87, .5, .3), (2.71, .45, .2), (4.1, .3, .12)), (4000, .4, .015)),
    "gong":    Material(((1, 1, 1.6), (1.41, .5, 1.3), (2.02, .5, 1.1), (2.67, .3, .8), (3.9, .15, .5)), (600, .1, .05)),
    "stone":   Material(((1, 1, .07), (1.71, .8, .05), (2.9, .6, .03)), (2400, 1.4, .03)),
    "ice":     Material(((1, 1, .14), (1.83, .6, .09), (2.94, .4, .05)), (8000, .5, .01)),
    "clay":    Material(((1, 1, .12), (1.9, .7, .09), (3.3, .4, .05)), (1800, .8, .025)),
    "skin":    Material(((1, 1, .3), (1.59, .5, .16), (2.14, .3, .1)), (500, .5, .03)),
    "string":  Material(((1, 1, .5), (2, .5, .35), (3, .35, .25), (4, .22, .18), (5, .12, .12)), (1500, .2, .01)),
    "rubber":  Material(((1, 1, .22), (2, .7, .16), (3, .5, .1), (4, .25, .07)), (500, .3, .02)),
    "claves":  Material(((1, 1, .12), (2.6, .2, .05)), (2600, .3, .006)),
    "harp":    Material(((1, 1, .9), (2, .35, .5), (3, .14, .3), (4, .06, .2)), (1400, .08, .01)),
    "cloth":   Material(((1, 1, .08), (1.5, .4, .05)), (500, 1.3, .05)),
}


def strike(material, random, pitch, seconds):
    """One stroke on a material, ringing at most the given time; `pitch` is a frequency for each sample."""
    time = clock(seconds)
    turns = 2 * np.pi * np.cumsum(pitch) / RATE
    wave = np.zeros(len(time))
    for ratio, level, decay in material.overtones:
        if pitch[0] * ratio < 16000:
            wave += level * np.sin(turns * ratio) * fading(seconds, decay, attack=.001)
    band, level, length = material.stroke
    click = noise_band(random, band, band, length * 3, 2) * fading(length * 3, length * 2, attack=.0005)
    wave[:len(click)] += 2 * level * click[:len(wave)]
    return wave
