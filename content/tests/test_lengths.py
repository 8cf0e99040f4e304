"""The board's rules wait for lengths of their own, not for pictures: both must agree."""
import re
import unittest
from math import ceil
from pathlib import Path

import support  # noqa: F401
from tools.bundles import sequences_of
from tools.tables import read_table

LENGTHS = Path(__file__).resolve().parent.parent.parent / "src/board/Lengths.h"
# constexpr Steps kStoneCracking = 30; // "Board_stone1" to 5 remove, 24
ROW = re.compile(r'Steps (k\w+) = (\d+); *// "([\w/]+)"(?: to (\d))? ?(\w*), (\d+)')
STEPS_A_SECOND = 60


def frames():
    """How many frames each sequence has, by its clip's or picture's name and its own."""
    clips = {(row["timeline"], name): length for row in read_table("clips") for name, length in sequences_of(row)}
    return clips | {(row["name"], ""): int(row["frames"]) for row in read_table("pictures") if row["frames"].isdigit()}


class Lengths(unittest.TestCase):
    def test_clips_are_as_long_as_the_rules_wait(self):
        rows, known = ROW.findall(LENGTHS.read_text("utf-8")), frames()
        self.assertEqual(len(rows), LENGTHS.read_text("utf-8").count('// "'))
        for constant, steps, name, last, sequence, rate in rows:
            names = [name[:-1] + str(i) for i in range(1, int(last) + 1)] if last else [name]
            for one in names:
                with self.subTest(f"{constant}: {one} {sequence}"):
                    key = (one, "") if "/" in one else (one, sequence)
                    self.assertEqual(ceil(known[key] * STEPS_A_SECOND / int(rate)), int(steps))


if __name__ == "__main__":
    unittest.main()
