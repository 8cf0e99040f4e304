#!/usr/bin/env python3
"""Makes a model file for every row of kind "model" in others.tsv.

    content/models/build_models.py --out DIR

Files go to DIR/package; creatures that have not changed since the last run are taken from DIR/cache.
"""

import argparse
import hashlib
import sys
from multiprocessing import Pool
from pathlib import Path

HERE = Path(__file__).resolve().parent
sys.path[:0] = [str(HERE), str(HERE.parent)]

from creature import Model  # noqa: E402
from fish import FISH  # noqa: E402
from gltf import write_glb  # noqa: E402
from ground import write_ground  # noqa: E402
from timeline import MOTIONS, animate, read_ranges  # noqa: E402
from tools.tables import read_table  # noqa: E402

FOLDER = "package/assets/graphics/mobile"


def make_model(name, description):
    """The file of one model: a creature of the table, or the ground of a scene."""
    if name not in FISH:
        return write_ground(name)
    model = Model(name, FISH[name])
    joints = model.skeleton.joints
    animation = animate(joints, MOTIONS[model.creature.motion], read_ranges(description))
    return write_glb(name, model.positions, model.mesh, model.picture, joints, animation)


def sources_mark():
    """Changes whenever the code or the table changes."""
    files = sorted([*HERE.glob("*.py"), *(HERE.parent / "art/kit").glob("colour.py")])
    return hashlib.sha256(b"".join(path.read_bytes() for path in files)).hexdigest()


def write_model(job):
    """Writes one model unless the cache has it."""
    out, mark, row = job
    name = row["name"].rpartition("/")[2]
    digest = hashlib.sha256(repr((mark, row["name"], row["shows"])).encode()).hexdigest()
    kept = out / "cache/models" / digest[:32]
    if not kept.exists():
        kept.write_bytes(make_model(name, row["shows"]))
    (out / FOLDER / f"{row['name']}.glb").write_bytes(kept.read_bytes())


def build(out):
    """Makes all models in parallel."""
    rows = [row for row in read_table("others") if row["kind"] == "model"]
    for folder in (out / "cache/models", out / FOLDER / "olvara"):
        folder.mkdir(parents=True, exist_ok=True)
    mark = sources_mark()
    with Pool() as pool:
        pool.map(write_model, [(out, mark, row) for row in rows], chunksize=1)


if __name__ == "__main__":
    parser = argparse.ArgumentParser(description="Makes all models.")
    parser.add_argument("--out", type=Path, required=True, help="folder of the content pack")
    build(parser.parse_args().out)
