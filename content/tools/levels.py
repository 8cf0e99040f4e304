"""Reads the levels, one file each, and refuses what the game could not read.

A file begins with settings, one a line as `name: JSON value`; after an empty line follows the board, a row a line and
cells parted by blanks. The codes are listed in settings.tsv under LEVELS.layout, the settings under LEVELS.
"""
import json
import re

from .paths import DATA
from .tables import SourceError, read_table

WIDEST = 9
CODES = set("-oO/X*=~sS$@#CcB?AKk_|+x%&bwgGTnVvmPtMuWUIiLjJdDeEfhHr><q^l")
NUMBERED = {"A:": r"A:[1-6]", "K)": r"K\)[1-6](\.[1-6])*\)\d+(\.\d+)*", "k": r"k[1-6]:\d+", "t": r"t:[1-8]", "V": r"V[1-3]?"}
FITS = {"text": str, "int": int, "number": (int, float), "list of int": list, "list of objects": list}
ROW_PARTS = {"mode", "stars", "layout", "bottomObjects", "topObjects"}


def level_rows():
    """The rows of the table LEVELS, in order."""
    settings = {row["key"]: row["type"] for row in read_table("settings") if row["table"] == "LEVELS"}
    goals = {row["key"] for row in read_table("settings") if row["table"] == "LEVELS.tasks"}
    rows = []
    for path in sorted((DATA / "levels").glob("*.txt")):
        rows.append(_row(path, settings, goals))
    numbers = [row[0] for row in rows]
    if numbers != list(range(1, len(rows) + 1)):
        raise SourceError(f"data/levels: levels must be numbered from 001 without gaps, but there are {numbers}")
    return rows


def _row(path, settings, goals):
    head, _, board = path.read_text("utf-8").partition("\n\n")
    values = {}
    for number, line in enumerate(head.splitlines(), 1):
        if line.startswith("#"):
            continue
        name, _, value = line.partition(":")
        where = f"data/levels/{path.name}, line {number}"
        try:
            values[name] = json.loads(value)
        except ValueError:
            raise SourceError(f"{where}: {value.strip()} is no JSON value") from None
        _check_setting(name, values[name], settings, where)
    cells = [line.split() for line in board.splitlines() if line.strip()]
    _check_board(cells, path.name)
    _check_goals(values, goals, path.name)
    parameters = {name: value for name, value in values.items() if name not in ROW_PARTS}
    layout = ",".join(" ".join(row) for row in cells)
    return [int(path.stem), values.get("mode", "tasks"), values["stars"], parameters, layout,
            values.get("bottomObjects"), 0, 0, values.get("topObjects")]


def _check_setting(name, value, settings, where):
    if name not in settings:
        raise SourceError(f"{where}: a level has no setting {name}")
    kind = settings[name]
    if kind in FITS and (not isinstance(value, FITS[kind]) or isinstance(value, bool)):
        raise SourceError(f"{where}: {name} must be of the kind {kind}, not {json.dumps(value)}")


def _check_goals(values, goals, file):
    for name, length in (("stars", 3), ("moves", 3), ("colorWeights", 6)):
        if len(values.get(name, ())) != length:
            raise SourceError(f"data/levels/{file}: {name} needs {length} numbers")
    for task in values.get("tasks", ()):
        if task.get("taskType") not in goals or task.get("amount", 0) < 1:
            raise SourceError(f"data/levels/{file}: {json.dumps(task)} is no goal")
    if not values.get("tasks"):
        raise SourceError(f"data/levels/{file}: a level needs tasks")


def _check_board(cells, file):
    if not cells or len(cells) > WIDEST or len(cells[0]) > WIDEST:
        raise SourceError(f"data/levels/{file}: a board has 1 to {WIDEST} rows of 1 to {WIDEST} cells")
    for number, row in enumerate(cells, 1):
        if len(row) != len(cells[0]):
            raise SourceError(f"data/levels/{file}, board row {number}: {len(row)} cells instead of {len(cells[0])}")
        for cell in row:
            fault = cell_fault(cell)
            if fault:
                raise SourceError(f"data/levels/{file}, board row {number}: {cell}: {fault}")


def cell_fault(cell):
    """What is wrong with a cell's code, or None."""
    for start, pattern in NUMBERED.items():
        if start in cell and cell != "A":
            if start in ("A:", "K)", "k"):
                return None if re.fullmatch(pattern, cell) else "its numbers can't be read"
            cell, count = re.subn(pattern, "", cell)
            if not count:
                return "its number is missing"
    unknown = [code for code in cell if code not in CODES and code not in "123456"]
    if unknown:
        return f"there is no code {unknown[0]}"
    if sum(code in "123456" for code in cell) > 1:
        return "more than one colour"
    if "O" in cell and any(code in cell for code in "*/Xu"):
        return "an empty cell can't be covered"
    return None
