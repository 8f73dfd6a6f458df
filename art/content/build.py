#!/usr/bin/env python3
"""Writes the game's content documents from the tables beside it. Run it after every change of a table:

    python3 art/content/build.py
"""

import json
from pathlib import Path

import cars

DOCUMENTS = Path(__file__).parents[2] / "content" / "OfflineContents"


def Text(record):
    """One member a line, so that changes read well."""
    lines = (f" {json.dumps(name)}: {json.dumps(value, ensure_ascii=False)}" for name, value in record.items())
    return "{\n" + ",\n".join(lines) + "\n}\n"


def Write(documents):
    DOCUMENTS.mkdir(parents=True, exist_ok=True)
    for old in DOCUMENTS.glob("*.json"):
        old.unlink()
    for name, record in documents.items():
        (DOCUMENTS / f"{name}.json").write_text(Text(record), encoding="utf-8")


def Main():
    documents = dict(cars.Documents())
    Write(documents)
    print(f"{len(documents)} documents")


if __name__ == "__main__":
    Main()
