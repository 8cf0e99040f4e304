"""Reads the project's tab-separated tables."""
from .paths import TABLES


class SourceError(Exception):
    """A source that can't be used; the message names file, row and reason."""


def read_rows(path):
    """The rows of a table with a header line, as dicts. Lines that begin with # are notes."""
    lines = [(number, line) for number, line in enumerate(path.read_text("utf-8").split("\n"), 1)
             if line.strip() and not line.startswith("#")]
    header = lines[0][1].split("\t")
    rows = []
    for number, line in lines[1:]:
        cells = line.split("\t")
        if len(cells) > len(header):
            raise SourceError(f"{path.name}, line {number}: {len(cells)} cells, but only {len(header)} columns")
        cells += [""] * (len(header) - len(cells))
        rows.append(dict(zip(header, cells), line=number))
    return rows


def read_table(name):
    return read_rows(TABLES / f"{name}.tsv")
