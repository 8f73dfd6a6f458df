"""Reads the tables under tables/: columns parted by '|', the first row names them, '#' begins a comment line."""

from pathlib import Path

TABLES = Path(__file__).parent / "tables"


def read_value(text):
    for kind in (int, float):
        try:
            return kind(text)
        except ValueError:
            pass
    return text


def read_table(name, texts=()):
    """The rows of a table as dictionaries; columns in `texts` are never read as numbers."""
    lines = [line for line in (TABLES / f"{name}.txt").read_text(encoding="utf-8").splitlines()
             if line.strip() and not line.startswith("#")]
    columns = [cell.strip() for cell in lines[0].split("|")]
    rows = []
    for line in lines[1:]:
        cells = [cell.strip() for cell in line.split("|")]
        if len(cells) != len(columns):
            raise ValueError(f"{name}.txt: {len(cells)} cells in place of {len(columns)}: {line}")
        rows.append({column: cell if column in texts else read_value(cell) for column, cell in zip(columns, cells)})
    return rows
