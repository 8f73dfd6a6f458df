#!/usr/bin/env python3
"""Writes the game's content from the tables beside it and checks it. Run it after every change of a table:

    python3 art/content/build.py

docs/content.md tells what it writes, docs/economy.md what the numbers are for.
"""

import json
from pathlib import Path

import cards
import cars
import check
import constants
import economy
import player
import products
import progress
import race
import slots
import texts

CONTENT = Path(__file__).parents[2] / "content"
DOCUMENTS = CONTENT / "OfflineContents"
LINE = 1000                 # a longer record or list takes a line for each of its members


def Json(value, indent=0):
    """Short records on one line each, so that changes read well."""
    text = json.dumps(value, ensure_ascii=False)
    if len(text) <= LINE or not isinstance(value, (dict, list)):
        return text
    start = "\n" + " " * (indent + 1)
    if isinstance(value, dict):
        members = [f"{json.dumps(name, ensure_ascii=False)}: {Json(member, indent + 1)}"
                   for name, member in value.items()]
    else:
        members = [Json(member, indent + 1) for member in value]
    first, last = "{}" if isinstance(value, dict) else "[]"
    return first + start + ("," + start).join(members) + "\n" + " " * indent + last


def Families(documents):
    """The documents by content type: an id is the type, a dot and the document's name."""
    families = {}
    for name, record in documents.items():
        family, _, own = name.rpartition(".")
        families.setdefault(family, {})[own] = record
    return families


def Write(path, record):
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(Json(record) + "\n", encoding="utf-8")


def Main():
    documents = {}
    for module in (cars, cards, race, constants, progress):
        for name, record in module.Documents():
            assert name not in documents, f"{name} is written twice"
            documents[name] = record
    save = player.StartingSave()
    tables = dict(texts.Tables())
    store = list(products.Products())
    check.All(documents, save, tables, store)

    for old in DOCUMENTS.glob("*.json"):
        old.unlink()
    for family, records in Families(documents).items():
        Write(DOCUMENTS / f"{family}.json", records)
    Write(DOCUMENTS / "startingPlayerData.json", save)
    Write(DOCUMENTS / "rivalTeams.json", economy.RivalTeams())
    Write(DOCUMENTS / "eventCalendar.json", progress.EventCalendar())
    for name, table in tables.items():
        Write(CONTENT / "Texts" / "en" / f"{name}.json", table)
    Write(CONTENT / "Data" / "TipsDatabase.json", texts.TipsDatabase())
    Write(CONTENT / "Data" / "Slots.json", {"slots": list(slots.Slots())})
    Write(CONTENT / "Data" / "StoreProducts.json", store)
    Write(CONTENT / "Data" / "AIList.json", list(race.BenchTeams()))
    Write(CONTENT / "Data" / "leagueRewards.json", list(constants.LeagueRewards()))
    for name, script in race.TutorialRaces():
        Write(CONTENT / "Data" / "Tuto" / f"{name}.json", script)
    print(f"{len(documents)} documents and {sum(map(len, tables.values()))} texts written")


if __name__ == "__main__":
    Main()
