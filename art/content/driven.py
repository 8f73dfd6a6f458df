#!/usr/bin/env python3
"""Plays careers whose races are all driven in the running game, and prints how many of them are won, week by week:

    python3 art/content/driven.py [player [weeks [careers]]]

./torvane bench builds what it needs. docs/economy.md holds the outcome.
"""

import json
import subprocess
import sys
from collections import defaultdict
from pathlib import Path

import economy

BENCH = Path(__file__).parents[2] / "build" / "bench"

# Races a day, and how much he does of all else that there is to do. How he drives says devtools/bench/WayOfPlaying.cpp.
PLAYERS = {"casual": (3, 0.5), "average": (10, 0.8), "keen": (25, 1)}


class DrivenCareer(economy.Career):
    def __init__(self, seed, player):
        races, care = PLAYERS[player]
        self.player, self.seed = player, 1000000 * seed
        self.bench = subprocess.Popen([BENCH, "career"], stdin=subprocess.PIPE, stdout=subprocess.PIPE, text=True)
        # Won or not, by kind of race.
        self.ends = defaultdict(list)
        super().__init__(seed, races, care=care)

    def drive(self, kind):
        self.seed += 1
        race = {"Seed": self.seed, "Player": self.player, "LeaguePoints": self.points, "Car": self.car()["id"],
                "Cards": self.team(), "IsCarLent": kind == "lent",
                "IsSunny": self.level() < economy.OPENED["RACING_CREW"]}
        print(json.dumps(race), file=self.bench.stdin, flush=True)
        end = json.loads(self.bench.stdout.readline())
        self.ends[kind].append(end["IsWon"])
        return end["IsWon"], sorted(place - 1 for place in end["Places"])

    def duel(self, chance):
        return self.drive("duel")

    def wins_lent_car(self):
        return self.random.random() < self.care and self.drive("lent")[0]

    def spend(self):
        """He doesn't look after his team after each race."""
        if self.random.random() < self.care:
            super().spend()


def main(player="average", weeks="4", careers="1"):
    ends = defaultdict(list)
    for seed in range(int(careers)):
        career = DrivenCareer(seed, player)
        for week in range(int(weeks)):
            career.ends.clear()
            for day in range(1, 8):
                career.play_day(7 * week + day)
            for kind, won in career.ends.items():
                ends[kind, week] += won
    for (kind, week), won in sorted(ends.items()):
        print(f"{kind} week {week + 1:2}: {100 * sum(won) / len(won):3.0f} % of {len(won)}")


if __name__ == "__main__":
    main(*sys.argv[1:])
