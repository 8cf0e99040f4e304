"""Puppets: parts that hang together."""
import unittest

import support  # noqa: F401
from art.puppet import Joint, Puppet, limb, poses, swing


class Puppets(unittest.TestCase):
    PUPPET = Puppet(Joint("body", limb(""), 100, 50), Joint("arm", limb(""), 10, 0, "body"), Joint("thing", {"ball": limb("")}, 5, 5, shown=False))

    def test_a_part_moves_and_turns_with_its_parent(self):
        layers = {layer.name: layer for layer in self.PUPPET.play("idle", 10, body=poses((1, 0, 0, 90, 2)), arm=poses((1, 30))).layers}
        key = layers["arm"].keys[0]
        self.assertEqual((round(key.x), round(key.y), key.scale, key.turn), (100, 70, (2, 2), 120))
        self.assertNotIn("thing_ball", layers)

    def test_a_look_is_shown_in_its_frames_only(self):
        layers = self.PUPPET.play("catch", 10, {"thing": [(1, None), (3, "ball"), (8, None)]}).layers
        self.assertEqual([(layer.first, layer.last) for layer in layers if layer.name == "thing_ball"], [(3, 7)])

    def test_waves_end_as_they_begin(self):
        for times, late in ((1, 0), (3, 4)):
            turn = swing(60, 9, times, late)
            self.assertAlmostEqual(turn(1).turn, turn(60).turn)


if __name__ == "__main__":
    unittest.main()
