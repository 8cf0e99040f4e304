"""Single pictures that belong to no group: a reminder on the phone, and the pattern that moves the water."""
from art.kit import *
from art.registry import picture


@picture("assets/graphics/embed/heart.png")
def reminder_heart():
    return place(heart(), 0, 0, 2.56)


@picture("perlin")
def clouds():
    """Soft grey clouds that move the water; the middle grey moves nothing."""
    noise = ('<filter id="clouds" x="0" y="0" width="1" height="1" color-interpolation-filters="sRGB">'
             '<feTurbulence type="fractalNoise" baseFrequency=".006 .009" numOctaves="2" seed="8"/>'
             '<feColorMatrix values="1.6 0 0 0 -.3  1.6 0 0 0 -.3  1.6 0 0 0 -.3  0 0 0 0 1"/></filter>')
    return noise + '<rect width="2048" height="1024" filter="url(#clouds)"/>'
