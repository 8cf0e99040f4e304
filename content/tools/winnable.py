"""Whether a level can be played at all: its goals can be reached, and its board has a first move."""
import re
from dataclasses import dataclass
from itertools import product


@dataclass(frozen=True)
class Source:
    """Where the pieces for a goal come from."""
    codes: str  # cells that hold one each
    endless: str = ""  # cells that bring more and more
    rates: tuple = ()  # settings by which new ones fall in


SOURCES = {
    "collectBlueberries": Source("b", "W"),
    "collectCBaskets": Source("k)"),
    "collectCages": Source("Vv"),
    "collectChickens": Source("hH", rates=("eggRate", "eggShellRate")),
    "collectCoins": Source("gw", rates=("silverRate", "stumpRate")),
    "collectCrates": Source("=~", rates=("crateRate", "doubleCrateRate", "mysteryRate")),
    "collectDropItems": Source("q", rates=("dropItemRate",)),
    "collectIces": Source("*"),
    "collectJellies": Source("jJ"),
    "collectLadybugs": Source("u", rates=("ladybugRate",)),
    "collectLocks": Source("/X"),
    "collectMoles": Source("M"),
    "collectRaspberries": Source("r", rates=("raspberryRate",)),
    "collectSlimes": Source("dD"),
    "collectSpiderwebs": Source("c", "C"),
    "collectStones": Source("sS$@#", "m", ("mysteryRate",)),
    "collectToadstools": Source("", "f"),
    "collectTortoise": Source("T", "n", ("tortoiseRate",)),
    "collectTurnBombs": Source("B", rates=("bombRate",)),
    "collectWaterSpots": Source("eE", rates=("waterBucketRate",)),
}

# Three cells that would hold one colour after a swap, and where the piece of the last one goes for that.
_PAIR = [((0, 0), (0, 1), step, (0, -1)) for step in ((0, -2), (-1, -1), (1, -1))]
_PAIR += [((0, 0), (0, 1), step, (0, 2)) for step in ((0, 3), (-1, 2), (1, 2))]
_GAP = [((0, 0), (0, 2), step, (0, 1)) for step in ((-1, 1), (1, 1))]
_MOVES = _PAIR + _GAP
_MOVES += [tuple((column, row) for row, column in move) for move in _MOVES]


def fault_of(values, cells):
    """What keeps the level from being won, or None."""
    for task in values["tasks"]:
        fault = _goal_fault(task, values, cells)
        if fault:
            return f"{task['taskType']}: {fault}"
    return None if _has_move(cells) else "the board starts without a move"


def _goal_fault(task, values, cells):
    kind, amount = task["taskType"], task["amount"]
    if kind == "collectItems" and not values["colorWeights"][task["target"] - 1]:
        return f"no piece of colour {task['target']} comes in"
    if kind == "collectFishes":
        fish = [one for one in values.get("bottomObjects", ()) if one["type"].startswith("fish")]
        return None if len(fish) >= amount else f"{len(fish)} fish lie under the board, not {amount}"
    if kind == "collectDropItems" and not values.get("exitpoints"):
        return "there is no exit"
    source = SOURCES.get(kind)
    if not source or values.get("mode") == "boss" or "rate" in task or any(values.get(rate) for rate in source.rates):
        return None
    codes = [code for row in cells for code in row]
    if any(letter in code for code, letter in product(codes, source.endless)):
        return None
    found = sum(any(letter in code for letter in source.codes) for code in codes)
    return None if found >= amount else f"the board holds {found} for it, not {amount}"


def _has_move(cells):
    """A piece whose colour is drawn can have any; the game draws until there is a move."""
    colours = {(row, column): _colour(code) for row, line in enumerate(cells) for column, code in enumerate(line)}
    for (row, column), move in product(colours, _MOVES):
        first, second, third, gap = ((row + down, column + right) for down, right in move)
        given = {colours.get(cell) for cell in (first, second, third)}
        if None not in given and len(given - {"any"}) <= 1 and colours.get(gap):
            return True
    return any(re.search(r"[_|+x%]", code) for line in cells for code in line)


def _colour(code):
    """Of a piece that can be swapped; None for everything else."""
    if code == "-" or re.search(r"[O/X*sS$@#CcAKkTnVvmPMtUWIiLfhHwgGbEq=~]", code):
        return None
    digit = re.search(r"\d", code)
    return digit.group() if digit else "any"
