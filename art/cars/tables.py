"""The content tables' cars and liveries."""
import pathlib
from dataclasses import dataclass

TABLES = pathlib.Path(__file__).resolve().parents[1] / "content/tables"


@dataclass
class Record:
    id: int
    name: str
    team: str
    category: int
    liveries: list        # ([three colours], pattern) of each


def rows(name):
    for line in (TABLES / name).read_text().splitlines():
        if line and not line.startswith("#"): yield [cell.strip() for cell in line.split("|")]


def cars():
    liveries = {cells[0]: [(text.split()[:3], text.split()[3]) for text in cells[1:] if text]
                for cells in rows("liveries.txt") if cells[0].isdigit()}
    # Shown for a car that has no model.
    default = Record(0, "Default", "Torvane", 0, [(["8E959D", "787F87", "A9AFB6"], "plain")])
    return [default] + [Record(int(cells[0]), cells[1], cells[2], int(cells[3]), liveries[cells[0]])
                        for cells in rows("cars.txt") if cells[0].isdigit()]
