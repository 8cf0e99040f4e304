"""Atlases and clips."""
import json
import unittest
import xml.etree.ElementTree as xml
import zipfile
from pathlib import Path
from tempfile import TemporaryDirectory
from unittest.mock import patch

from PIL import Image, ImageChops

import support  # noqa: F401
from art import registry
from art.kit import box, fill
from art.timeline import Clip, Key, Layer, Part, Sequence, still
from tools import bundles, store
from tools.atlases import Sprite, atlas, unpacked
from tools.tables import SourceError
from tools.timelines import state, tracks


class CacheAside(unittest.TestCase):
    """Gives each test a cache of its own."""

    def setUp(self):
        folder = TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        self.folder = Path(folder.name)
        change = patch.object(store, "CACHE", self.folder / "cache")
        change.start()
        self.addCleanup(change.stop)


class Atlas(CacheAside):
    def sprites(self):
        made = []
        for number, (size, mark) in enumerate((((40, 40), (10, 12, 20, 30)), ((70, 30), (0, 0, 70, 30)), ((30, 90), (5, 5, 9, 80)), ((20, 20), None))):
            image = Image.new("RGBA", size)
            if mark:
                image.paste((50 * number, 90, 200, 255), mark)
            path = self.folder / f"{number}.png"
            image.save(path)
            made.append(Sprite(f"picture{number}", path))
        return made

    def test_every_picture_can_be_unpacked_again(self):
        sprites = self.sprites()
        pictures, description = atlas("sheet", "png", sprites, 2)
        file, root = pictures.read_bytes(), xml.fromstring(description.read_text())
        self.assertEqual((root.get("imagePath"), root.get("scale")), ("sheet.png", "2"))
        for sprite, entry in zip(sprites, root, strict=True):
            width, height, left, top, full_width, full_height = (
                int(entry.get(name, entry.get(other, 0))) for name, other in (
                    ("width", ""), ("height", ""), ("frameX", ""), ("frameY", ""), ("frameWidth", "width"), ("frameHeight", "height")))
            image = Image.new("RGBA", (full_width, full_height))
            image.paste(unpacked(file, (width, height), *(int(entry.get(name)) for name in ("at", "reduced", "length"))), (-left, -top))
            self.assertIsNone(ImageChops.difference(image, Image.open(sprite.path)).getbbox(), sprite.name)


class Clips(CacheAside):
    ROW = {"bundle": "Test", "timeline": "Test_Thing", "sequences": "idle*:10 hit:5", "width": "50", "height": "40", "line": 2}

    def draw(self, clip):
        drawing = registry.Drawing(lambda: clip, (), "art.test")
        change = patch.dict(registry.CLIPS, {("Test", "Test_Thing"): drawing})
        change.start()
        self.addCleanup(change.stop)

    def test_a_returning_layer_goes_on_in_one_track(self):
        part = Part(fill(box(0, 0, 20, 20), "#FF0000"), 20, 20)
        baby = Clip(20, 20, [Sequence("end", 3, [Layer("body", part, still(10, 10))])])
        clip = Clip(50, 40, [
            Sequence("idle", 10, [Layer("body", part, [Key(1, 10, 10), Key(10, 20)]), Layer("baby1", baby, still(5, 5))]),
            Sequence("hit", 5, [Layer("flash", part, still(0, 0)), Layer("body", part, still(30, 30)), Layer("baby1", baby, still(5, 5), last=2)])])
        made = tracks(clip, "Test_Thing")
        self.assertEqual([(track.name, track.spans) for track in made], [("flash", [[11, 15]]), ("body", [[1, 15]]), ("baby1", [[1, 12]])])
        self.assertEqual([state(made[1], frame)[0] for frame in (1, 10, 11, 15)], [10, 20, 30, 30])

        self.draw(clip)
        path = bundles.finished(bundles.describe("Test", [self.ROW]))
        with zipfile.ZipFile(path) as archive:
            bundle = json.loads(archive.read("bundle.json"))
            pictures = archive.read("pictures")
        nested, timeline = bundle["timelines"]
        body = bundle["pictures"][timeline["layers"][1]["picture"]]
        image = unpacked(pictures, (body["w"], body["h"]), body["at"], body["reduced"], body["length"])
        self.assertEqual(image.getpixel((5, 5)), (255, 0, 0, 255))
        self.assertEqual(timeline["labels"], [{"name": "idle", "first": 1, "last": 10}, {"name": "hit", "first": 11, "last": 15}])
        self.assertEqual(timeline["layers"][2]["clip"], nested["name"])

    def test_a_missing_sequence_is_told(self):
        part = Part("", 20, 20)
        self.draw(Clip(50, 40, [Sequence("idle", 10, [Layer("body", part, still(0, 0))])]))
        with self.assertRaises(SourceError) as caught:
            bundles.describe("Test", [self.ROW])
        for word in ("Test_Thing", "hit:5", "clips.tsv, line 2"):
            self.assertIn(word, str(caught.exception))

    def test_the_same_sources_give_the_same_file(self):
        first = bundles.finished(bundles.describe("Test", [self.ROW])).read_bytes()
        with patch.object(store, "CACHE", self.folder / "other"):
            self.assertEqual(bundles.finished(bundles.describe("Test", [self.ROW])).read_bytes(), first)


if __name__ == "__main__":
    unittest.main()
