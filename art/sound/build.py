#!/usr/bin/env python3
"""Makes the game's sounds, all of them or those that are named:

    python3 art/sound/build.py [InRace Cash …]

Needs the Debian packages python3-numpy and vorbis-tools.
"""

import sys
from pathlib import Path

from effects import EFFECTS, LOUDNESS
from engines import Engine, rev
from music import MUSIC
from synth import save
from variants import variants

ROOT = Path(__file__).parents[2]
SOUNDS = ROOT / "content/Sounds"

# What a make builds its cars around: cylinders, how rough they run, and the pitch of the exhaust.
MAKES = {"Solvik": (5, 0.5, 210), "Ironwood": (8, 1.0, 130), "Serac": (6, 0.2, 300), "Eisenfeld": (6, 0.6, 240),
         "Kestrane": (4, 0.3, 350), "Hayakaze": (4, 0.15, 420), "Luccara": (12, 0.2, 480)}


def cars():
    """The engine of each car; its class gives it the manner, its make the voice."""
    for line in (ROOT / "art/content/tables/cars.txt").read_text().splitlines():
        cells = [cell.strip() for cell in line.split("|")]
        if not cells[0].isdigit():
            continue
        number, name, make, category = int(cells[0]), cells[1], cells[2], int(cells[3])
        cylinders, roughness, exhaust = MAKES[make]
        engine = Engine(cylinders, roughness, exhaust * (1 + 0.02 * (number % 7)), number)
        yield name, lambda engine=engine, category=category: rev(engine, category)


def main(wanted):
    sounds = [(name, make, LOUDNESS.get(name, 0.21)) for name, make in EFFECTS.items()]
    sounds += [(f"Engine_Car/{name}", make, 0.12) for name, make in cars()]
    sounds += [(f"Music/{name}", make, 0.18) for name, make in MUSIC.items()]
    # Softer than all others, because they come so often, but not lost in a race.
    sounds += [(f"Random/{name}", make, 0.07 if "InGame" in name else 0.045) for name, make in variants()]
    for name, make, loudness in sounds:
        if not wanted or name.split("/")[-1] in wanted:
            save(SOUNDS / f"{name}.ogg", make(), loudness)


if __name__ == "__main__":
    main(sys.argv[1:])
