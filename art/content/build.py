#!/usr/bin/env python3
"""Writes the game's content from the tables beside it and checks it. Run it after every change of a table:

    python3 art/content/build.py

With --check it writes nothing, and fails where the written files say something else: a test does that.
docs/content.md tells what it writes, docs/economy.md what the numbers are for.
"""

import json
import sys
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


def to_json(value, indent=0):
    """Short records on one line each, so that changes read well."""
    text = json.dumps(value, ensure_ascii=False)
    if len(text) <= LINE or not isinstance(value, (dict, list)):
        return text
    start = "\n" + " " * (indent + 1)
    if isinstance(value, dict):
        members = [f"{json.dumps(name, ensure_ascii=False)}: {to_json(member, indent + 1)}"
                   for name, member in value.items()]
    else:
        members = [to_json(member, indent + 1) for member in value]
    first, last = "{}" if isinstance(value, dict) else "[]"
    return first + start + ("," + start).join(members) + "\n" + " " * indent + last


def by_family(documents):
    """The documents by content type: an id is the type, a dot and the document's name."""
    families = {}
    for name, record in documents.items():
        family, _, own = name.rpartition(".")
        families.setdefault(family, {})[own] = record
    return families


def written_files(documents, save, tables, store):
    """All that is written, by path."""
    for family, records in by_family(documents).items():
        yield DOCUMENTS / f"{family}.json", records
    yield DOCUMENTS / "startingPlayerData.json", save
    yield DOCUMENTS / "rivalTeams.json", economy.rival_teams()
    yield DOCUMENTS / "eventCalendar.json", progress.event_calendar()
    for name, table in tables.items():
        yield CONTENT / "Texts" / "en" / f"{name}.json", table
    yield CONTENT / "Data" / "TipsDatabase.json", texts.tips_database()
    yield CONTENT / "Data" / "Slots.json", {"slots": list(slots.slots())}
    yield CONTENT / "Data" / "StoreProducts.json", store
    yield CONTENT / "Data" / "AIList.json", list(race.bench_teams())
    yield CONTENT / "Data" / "leagueRewards.json", list(constants.league_rewards())
    for name, script in race.tutorial_races():
        yield CONTENT / "Data" / "Tuto" / f"{name}.json", script


def compare(files):
    """What somebody has corrected in the written files alone would be lost with the next build."""
    others = [path for path, text in files.items()
              if not path.exists() or path.read_text(encoding="utf-8") != text]
    others += set(DOCUMENTS.glob("*.json")) - set(files)
    if others:
        raise SystemExit("These aren't what the tables say:\n  " + "\n  ".join(map(str, others)))


def write(files):
    for old in DOCUMENTS.glob("*.json"):
        old.unlink()
    for path, text in files.items():
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_text(text, encoding="utf-8")


def main():
    documents = {}
    for module in (cars, cards, race, constants, progress):
        for name, record in module.documents():
            assert name not in documents, f"{name} is written twice"
            documents[name] = record
    save = player.starting_save()
    tables = dict(texts.tables())
    store = list(products.products())
    check.everything(documents, save, tables, store)
    files = {path: to_json(record) + "\n" for path, record in written_files(documents, save, tables, store)}
    if "--check" in sys.argv:
        return compare(files)
    write(files)
    print(f"{len(documents)} documents and {sum(map(len, tables.values()))} texts written")


if __name__ == "__main__":
    main()
