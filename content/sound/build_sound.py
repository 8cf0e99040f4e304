#!/usr/bin/env python3
"""Makes all sound of the game: the package of effects and the music tracks.

    content/sound/build_sound.py --out DIR

The game fetches sound from the asset server, so everything goes below DIR/remote. Finished waves are kept in DIR/cache
under a name made of their recipe and this code; only what changed is made again.
"""

import argparse
import hashlib
import io
import json
import subprocess
import sys
import tempfile
import wave
from multiprocessing import Pool
from pathlib import Path

import numpy as np

HERE = Path(__file__).resolve().parent
sys.path[:0] = [str(HERE), str(HERE.parent)]

from levels import finish_effect, finish_music  # noqa: E402
from recipes import perform_recipe, read_recipes  # noqa: E402
from score import effects_of, length_of, read_score, write_parts  # noqa: E402
from soundfont import perform  # noqa: E402
from tools.tables import read_table  # noqa: E402
from waves import RATE  # noqa: E402

SILENCE = .2  # seconds between two effects in the package
EFFECTS_RATE = 96  # kbit/s, one channel
MUSIC_RATE = 76  # kbit/s, both channels together


def make_effect(name, recipe, seconds):
    """The finished wave of one effect as 16-bit samples."""
    return to_samples(finish_effect(perform_recipe(name, recipe, seconds)))


def make_track(name, text, kind):
    """One music track as the bytes of an MP3 file."""
    score = read_score(text)
    arrangement = score.arrangements[kind]
    track = np.zeros((2, int(length_of(score, arrangement) * RATE)))
    played = perform(write_parts(score, arrangement), arrangement.tempo)[:, :track.shape[1]]
    track[:, :played.shape[1]] += played / np.abs(played).max()
    for start, recipe in effects_of(score, arrangement):
        track[:, int(start * RATE):] += perform_recipe(name, recipe, track.shape[1] / RATE - start)
    return to_mp3(to_samples(finish_music(track)), ["--abr", str(MUSIC_RATE)])


def to_samples(sound):
    """16-bit samples, left and right in turn if there are two sides."""
    return np.round(sound.T * 32767).astype("<i2")


def to_mp3(samples, options):
    """Samples as the bytes of an MP3 file."""
    recording = io.BytesIO()
    with wave.open(recording, "wb") as file:
        file.setparams((samples[0].size, 2, RATE, 0, "NONE", None))
        file.writeframes(samples.tobytes())
    # A file, not a pipe: only there can the encoder note how much silence it added, so that players leave it out.
    with tempfile.NamedTemporaryFile(suffix=".mp3") as encoded:
        subprocess.run(["lame", "--quiet", *options, "-", encoded.name], input=recording.getvalue(), check=True)
        return Path(encoded.name).read_bytes()


def code_mark():
    """Changes whenever the code that makes sound changes."""
    return hashlib.sha256(b"".join(path.read_bytes() for path in sorted(HERE.glob("*.py")))).hexdigest()


def make_cached(job):
    """Runs a job (make, arguments) unless its result lies in the cache; gives the file that holds it."""
    cache, mark, make, arguments = job
    digest = hashlib.sha256(repr((mark, make.__name__, arguments)).encode()).hexdigest()
    path = cache / digest[:32]
    if not path.exists():
        made = make(*arguments)
        unfinished = path.with_suffix(".part")
        unfinished.write_bytes(made if isinstance(made, bytes) else made.tobytes())
        unfinished.rename(path)
    return path


def effect_jobs():
    """What each effect is made of, in the order of the table."""
    recipes = read_recipes(HERE / "effects")
    rows = [row for row in read_table("sounds") if row["kind"] == "effect"]
    without = {row["id"] for row in rows} ^ recipes.keys()
    if without:
        raise SystemExit(f"sounds.tsv and content/sound/effects disagree about: {', '.join(sorted(without))}")
    return [(make_effect, (row["id"], recipes[row["id"]], float(row["seconds"]))) for row in rows]


def music_jobs():
    """Each score is played twice: as the hub's track and as the levels' track of its scene."""
    for path in sorted((HERE / "music").glob("*.txt")):
        for kind in ("menu", "game"):
            yield make_track, (f"{kind}Music{path.stem}", path.read_text(), kind)


def pack_effects(names, effects):
    """All effects one after another with silence between them, and where each lies: start and length in ms."""
    gap = np.zeros(int(SILENCE * RATE), "<i2")
    pieces, places, start = [gap], {}, len(gap)
    for name, effect in zip(names, effects):
        places[name] = [round(start * 1000 / RATE, 1), round(len(effect) * 1000 / RATE, 1)]
        pieces += [effect, gap]
        start += len(effect) + len(gap)
    return np.concatenate(pieces), places


def build(out):
    """Makes everything and writes it where the asset server looks for it."""
    sounds, cache = out / "remote/assets/sounds", out / "cache/sound"
    for folder in (sounds / "music", cache):
        folder.mkdir(parents=True, exist_ok=True)
    music, effects, mark = list(music_jobs()), effect_jobs(), code_mark()
    with Pool() as pool:
        files = pool.map(make_cached, [(cache, mark, *job) for job in music + effects], chunksize=1)

    for (_, (name, *_)), file in zip(music, files):
        (sounds / "music" / f"{name}.mp3").write_bytes(file.read_bytes())
    names = [arguments[0] for _, arguments in effects]
    package, places = pack_effects(names, [np.fromfile(file, "<i2") for file in files[len(music):]])
    (sounds / "Sounds.mp3").write_bytes(to_mp3(package, ["-b", str(EFFECTS_RATE)]))
    (sounds / "Sounds.json").write_text(json.dumps({"sprite": places}, indent=1))


if __name__ == "__main__":
    parser = argparse.ArgumentParser(description="Makes the effects package and the music.")
    parser.add_argument("--out", type=Path, required=True, help="folder of the content pack")
    build(parser.parse_args().out)
