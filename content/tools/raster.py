"""Turns SVG texts into pixels, many at a time, each only once."""
import subprocess
from concurrent.futures import ThreadPoolExecutor
from os import cpu_count

from .store import fingerprint, kept
from .tables import SourceError

RECIPE = "1"  # raise it when the renderer's options change


def raster(svg, scale, name):
    """The path of the PNG of an SVG text at that many pixels for each unit."""
    def render(path):
        command = ["rsvg-convert", "--unlimited", "--zoom", str(scale), "--output", str(path)]
        done = subprocess.run(command, input=svg.encode(), capture_output=True)
        if done.returncode:
            raise SourceError(f"picture {name} can't be rendered: {done.stderr.decode().strip()}")
    return kept("pictures", fingerprint(RECIPE, scale, svg), ".png", render)


def raster_all(jobs):
    """Paths for a list of (svg, scale, name)."""
    with ThreadPoolExecutor(cpu_count()) as pool:
        return list(pool.map(lambda job: raster(*job), jobs))
