"""Reads the layout: where everything stands and how texts look, one file for each group of views.

A line of data/layout/*.txt is a key and its values:
    LevelEndPanel.txtLevel  40 36 420 52  look=title
    LevelEndPanel.goals     50 330        scale=0.9
    RatePanel.stars.gap     6
Plain numbers are x, y, width and height (or the value itself for number and list keys). scale sets scaleX and scaleY.
look names a row of data/looks.tsv; whatever the line gives itself comes before it. A section line [LevelEndPanel] is put
before keys that begin with a dot. `View = Other` copies all entries of another view that come before it.
[LevelEndPanel upright] begins what is different while the phone is held upright; all else stays as in [LevelEndPanel].
"""
import json

from .paths import DATA
from .tables import SourceError, read_rows, read_table

PLACE = ("x", "y", "width", "height")
UPRIGHT = "Upright."  # before the keys that hold for an upright phone
OUTLINE = .1  # width of letters' outlines, as a share of their size


def layout():
    """The flat entries by key, {"A.b": {...}}."""
    looks, kinds = read_looks(), {row["key"]: row["kind"] for row in read_table("layout")}
    entries, origins = {}, {}
    for path in sorted((DATA / "layout").glob("*.txt")):
        section = ""
        for number, line in enumerate(path.read_text("utf-8").splitlines(), 1):
            line = line.split("# ")[0].strip()
            if not line:
                continue
            where = f"data/layout/{path.name}, line {number}"
            if line.startswith("["):
                section, *turned = line.strip("[]").split()
                if turned:
                    section = UPRIGHT + section
                    _copy(f"{section} = {section.removeprefix(UPRIGHT)}", entries, origins, where)
                continue
            if " = " in line:
                _copy(line, entries, origins, where)
                continue
            key, *values = line.split()
            key = section + key if key.startswith(".") else key
            kind = kinds.get(key.removeprefix(UPRIGHT))
            if not kind:
                raise SourceError(f"{where}: {key} is no key of layout.tsv")
            if key in entries and origins[key] != "copied":
                raise SourceError(f"{where}: {key} already stands in {origins[key]}")
            entries[key], origins[key] = _entry(values, kind, looks, where), where
    return entries


def with_standins(entries):
    """The entries, and a harmless one for every key of layout.tsv that nobody has placed yet."""
    text = {"x": 0, "y": 0, "width": 200, "height": 34, **read_looks()["brown"]}
    usual = {"place": {"x": 0, "y": 0}, "rect": {"x": 0, "y": 0, "width": 100, "height": 100}, "style": text,
             "number": 0, "list": []}
    return {**{row["key"]: usual[row["kind"]] for row in read_table("layout")}, **entries}


def tree(entries):
    """The nested table that the game asks: {"A": {"b": {...}}}."""
    table = {}
    for key, entry in sorted(entries.items()):
        *parents, name = key.split(".")
        node = table
        for parent in parents:
            node = node.setdefault(parent, {})
        if isinstance(entry, dict):
            node.setdefault(name, {}).update(entry)
        else:
            node[name] = entry
    return table


def read_looks():
    """Named text looks: {"title": {"size": 38, "color": 5976594, ...}}."""
    looks = {}
    for row in read_rows(DATA / "looks.tsv"):
        values = {name: _value(text, f"looks.tsv, line {row['line']}") for name, text in row.items()
                  if name not in ("look", "line", "for") and text}
        looks[row["look"]] = values
    return looks


def _copy(line, entries, origins, where):
    target, source = line.split(" = ")
    found = {key: entry for key, entry in entries.items() if key.startswith(source + ".")}
    if not found:
        raise SourceError(f"{where}: nothing to copy from {source}")
    for key, entry in found.items():
        copy = target + key[len(source):]
        entries[copy], origins[copy] = entry, "copied"


def _entry(values, kind, looks, where):
    plain = [_value(value, where) for value in values if "=" not in value]
    if kind == "number":
        return plain[0]
    if kind == "list":
        return plain
    named = dict(value.split("=", 1) for value in values if "=" in value)
    entry = dict(zip(PLACE, plain))
    if "look" in named:
        look = named.pop("look")
        if look not in looks:
            raise SourceError(f"{where}: there is no look {look} in looks.tsv")
        entry.update({"kerning": True, **looks[look]})
    elif kind == "style":
        raise SourceError(f"{where}: a text needs a look")
    if "scale" in named:
        entry["scaleX"] = entry["scaleY"] = _value(named.pop("scale"), where)
    entry.update({name: _value(value, where) for name, value in named.items()})
    if entry.get("glowStrength"):
        entry.setdefault("glowBlur", round(max(entry["size"] * OUTLINE, 2), 1))
    if kind == "rect" and not all(side in entry for side in PLACE):
        raise SourceError(f"{where}: a rectangle needs x, y, width and height")
    return entry


def _value(text, where):
    """A number, a colour as #RRGGBB, true, false, or plain text."""
    if text.startswith("#"):
        return int(text[1:], 16)
    try:
        return json.loads(text)
    except ValueError:
        if text.replace("-", "").isalpha():
            return text
        raise SourceError(f"{where}: {text} is neither a number, a colour nor a word") from None
