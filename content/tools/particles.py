"""Particle descriptions: data/particles.json holds them all; `like` takes over what another one says."""
import json

from .paths import DATA
from .tables import SourceError, read_table

USUAL = {"version": 1, "texture": "", "max": 100, "rate": 20, "life": 1, "startSize": 1, "endSize": 1, "startColor": "#FFFFFF",
         "endColor": "#FFFFFF", "startAlpha": 1, "endAlpha": 0, "speed": 0, "angle": 0, "area": [0, 0], "gravity": [0, 0], "drag": 0,
         "rotation": 0, "spin": 0, "blend": "normal"}
PAIRS = ("area", "gravity")


def particles():
    """All descriptions by name, each complete."""
    sources = json.loads((DATA / "particles.json").read_text("utf-8"))
    pictures = {row["name"] for row in read_table("pictures")}
    return {name: _complete(name, sources, pictures) for name in sources}


def _complete(name, sources, pictures):
    values, chain = {}, name
    while chain:
        if chain not in sources:
            raise SourceError(f"data/particles.json: {name} is like {chain}, which is not there")
        values = {**sources[chain], **values, "like": sources[chain].get("like")}
        chain = values.pop("like")
    unknown = [key for key in values if key not in USUAL]
    if unknown:
        raise SourceError(f"data/particles.json: {name} has an unknown value {unknown[0]}")
    if values["texture"] not in pictures:
        raise SourceError(f"data/particles.json: {name} shows {values['texture']}, which is no picture of pictures.tsv")
    whole = {**USUAL, **values}
    return {key: [value, value] if key in PAIRS and not isinstance(value, list) else value for key, value in whole.items()}
