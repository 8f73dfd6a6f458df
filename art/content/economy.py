#!/usr/bin/env python3
"""Plays typical careers with the written numbers, day by day, and prints when a player reaches what is worth it:

    python3 art/content/economy.py

The player drives ten ranked races a day, does most of his quests, and spends his cash on the cheapest thing that helps.
How often he wins follows from his car and his rival's. docs/economy.md holds the outcome.
"""

import math
import random
import statistics
from bisect import bisect_right
from collections import Counter
from functools import lru_cache

import cards
import cars
import constants
import race
from incomes import Incomes
from levelling import LEVELS, RARITIES, max_level, stat_at
from tables import read_table

RACES = 10                                      # a day; others drive less or more
DAYS = 120
CAREERS = 12
CASH, POINTS = 206000, 140                      # what the first race leaves
WELCOME_PACK = [4804, 4805, 5000, 5801, 2100, 2100, 4003, 4007]

SAVED = 200000                                  # the dearest level, which he can always pay before he collects

SHOPS_WELCOME = ["cash 30000", "credits 80", "booster CHROME"]     # the shop's free pack for new players

CATALOGUE = {card["ID"]: card for card in cards.CARDS}
LEVEL_ROWS = read_table("levels")
LEVEL_XP = [row["xp"] for row in LEVEL_ROWS]
DIVISIONS = read_table("divisions")
DIVISION_POINTS = [row["points"] for row in DIVISIONS]
BOOSTERS = {(booster["Name"], booster["League"]): booster for booster in cards.boosters()}
CONSTANTS = dict(constants.cloud_code_constants())
RACE_POINTS = CONSTANTS["EndRaceRewards"]["RacePointsSprint"]
DRAW = CONSTANTS["DrawParameters"]
DAILY = dict(constants.shop())["DailyOffersParameters"]
OPENED = {"CHASSIS": 1, "FIRST_DRIVER": 2, "SECOND_DRIVER": 2, "SPONSOR": 3, "PITLANE_CREW": 5, "RESEARCH_TEAM": 9} | {
    row["unlocks"]: row["level"] for row in LEVEL_ROWS if row["unlocks"]}
# How driven races go, by league: by how many points a car must be better than its rival for an even duel, and how many more
# make it three to one.
EVEN, MORE = [10, 4, 20, 18, 10], [44, 20, 27, 20, 35]
MOST = 200                                      # of a stat counts on the road
WINS = 0.6                                      # of those who never meet a stronger or a weaker team
LENT_CARS_WON = 0.6
SLOTS = [(place, slot["takes"].split(), slot["price"], OPENED[slot["department"]])
         for place, slot in enumerate(constants.SLOTS) if slot["takes"].split()[0].isupper()]


@lru_cache(maxsize=None)
def card_stats(number, level):
    card = CATALOGUE[number]
    return {stat["Name"]: stat_at(stat["Name"], stat["Value"], card["CardRarity"], level) for stat in card["ItemStats"]}


@lru_cache(maxsize=None)
def worth(number, level):
    return sum(card_stats(number, level).values())


@lru_cache(maxsize=None)
def pool_of(bundle, rarity):
    return [card["ID"] for card in cards.CARDS
            if bundle in card["BundleId"] and card["CardRarity"] == rarity and card["Gtcategory"] < 0]


def car_stats(car, team):
    """With what the team's cards add to it."""
    flat, percent = Counter(), Counter()
    for number, level in team.items():
        if CATALOGUE[number]["ItemType"] in ("CHASSIS", "ENGINE", "AERO"):
            for name, value in card_stats(number, level).items():
                (percent if name.endswith("_multiplier") else flat)[name.removesuffix("_multiplier")] += value
    return {name: math.ceil((flat[name] + own) * (1 + percent[name] / 100)) for name, own in cars.stats(car)[:4]}


def pace(car, team, strength=1):
    """What the road sees of the car."""
    return sum(min(strength * value, MOST) for name, value in car_stats(car, team).items() if name != "Reliability")


class Career:
    """`rivals`: the teams that he meets, by the league points from which on; without any he always wins as often.
    `trades`: all that he can with some friends, in place of a present now and then.
    `care`: how much of his quests he does."""

    def __init__(self, seed, races=RACES, rivals=None, trades=False, care=0.8):
        self.random, self.races, self.rivals, self.trades, self.care = random.Random(seed), races, rivals, trades, care
        self.cash, self.credits, self.xp, self.points, self.best = CASH, 60, 0, POINTS, -1
        self.copies, self.levels, self.slots, self.equipped, self.numbers = Counter(), {}, set(), {}, {}
        self.blueprints, self.cars, self.spares = Counter(), {1016}, 0
        self.race_points, self.streak, self.income, self.day, self.reached = 0, 0, 0, 1, {}
        self.claimed = 1                        # the level whose rewards he has had
        self.due = 0                            # wins
        self.teams = {}                         # the cards in use when he got to each stage
        self.incomes = Incomes(self)
        for card in WELCOME_PACK:
            self.add_card(card)
        for reward in SHOPS_WELCOME:
            self.pay(reward)
        self.milestones()

    def level(self):
        return bisect_right(LEVEL_XP, self.xp)

    def league(self):
        return cards.league_of(DIVISIONS[bisect_right(DIVISION_POINTS, self.points) - 1]["id"])

    def car(self):
        """The best car that his league lets him race."""
        league = self.league()
        return max((car for car in cars.CARS if car["id"] in self.cars and car["gt"] <= league),
                   key=lambda car: (car["gt"], pace(car, self.equipped)))

    # What he gets

    def add_card(self, number, count=1):
        self.levels.setdefault(number, 1)
        self.copies[number] += count

    def add_blueprints(self, category, count, chosen=False):
        """For a car that he lacks: drawn by weight, or the one nearest to complete when he may choose. Without such a car
        what is drawn is spare."""
        wanted = self.wanted([category])
        if wanted and count:
            weights = [cards.WEIGHT[car["rarity"]] for car in wanted]
            self.collect(min(wanted, key=self.missing) if chosen else self.random.choices(wanted, weights)[0], count)
        elif not chosen:
            self.spares += count

    def collect(self, car, count=1):
        self.blueprints[car["id"]] += count
        if self.missing(car) <= 0:
            self.spares -= self.missing(car)
            self.cars.add(car["id"])
            self.reached.setdefault(f"first {cars.CATEGORIES[car['gt']]} car", self.day)

    def wanted(self, categories):
        return [car for car in cars.GATHERED if car["gt"] in categories and car["id"] not in self.cars]

    def missing(self, car):
        return cars.blueprints(car) - self.blueprints[car["id"]]

    def open(self, name):
        booster = BOOSTERS[name, cards.league_value(self.league())]
        reached = {row["id"] for row in DIVISIONS if row["points"] <= self.best}
        for rarity, kind in enumerate(("Commune", "Rare", "Epic")):
            pool = [number for number in pool_of(booster["BundleId"], rarity)
                    if CATALOGUE[number]["BundleId"][0] in reached]
            drawn = self.random.sample(pool, min(booster[f"Unique{kind}"], len(pool)))
            for copy in range(booster[kind] if drawn else 0):
                self.add_card(drawn[copy % len(drawn)])
        below = 0 if name.startswith("BLUEPRINT_") else self.random.randint(0, 1)
        self.add_blueprints(booster["Gtcategory"] - below, booster["Blueprint"])

    def pay(self, reward):
        kind, value = reward.split()
        if kind == "booster":
            self.open(value)
        elif kind == "joker":
            self.add_blueprints(int(value[0]), int(value[2:] or 1), chosen=True)
        elif kind == "cash":
            self.cash += int(value)
        elif kind == "credits":
            self.credits += int(value)

    # What he makes of it

    def equip(self):
        """The best card into each open slot."""
        level, free, self.equipped, self.numbers = self.level(), dict(self.levels), {}, {}
        for place, roles, price, opened in SLOTS:
            if level >= opened and (not price or place in self.slots):
                fits = [number for number in free if CATALOGUE[number]["ItemSubCategory"] in roles]
                if fits:
                    best = max(fits, key=lambda number: worth(number, free[number]))
                    self.equipped[best] = free.pop(best)
                    self.numbers[best] = constants.SLOTS[place]["number"]

    def drivers(self):
        drivers = [number for number in self.levels if CATALOGUE[number]["ItemSubCategory"] == "DRIVER"]
        return sorted(drivers, key=lambda number: worth(number, self.levels[number]))[-2:]

    def team(self):
        """What he races with, each card in its slot."""
        self.equip()
        seats = {number: -seat for seat, number in enumerate(self.drivers(), 1)}
        return [{"Id": number, "Level": self.levels[number], "Slot": slot}
                for number, slot in sorted((self.numbers | seats).items())
                if CATALOGUE[number]["ItemType"] not in ("MARKETING", "RESEARCH")]

    def spend(self):
        """On slots and levels, the cheapest first. What his team can't use now goes into the rest of his collection."""
        reserve = 3 * constants.RACE["entryFee"][self.league()]
        while True:
            self.equip()
            level = self.level()
            offers = [(price, "slot", place) for place, _, price, opened in SLOTS
                      if price and place not in self.slots and level >= opened]
            offers += self.next_levels([*self.equipped, *self.drivers()])
            chosen = (min((offer for offer in offers if offer[0] <= self.cash - reserve), default=None) or
                      min((offer for offer in self.next_levels(self.levels) if offer[0] <= self.cash - SAVED),
                          default=None))
            if not chosen:
                return
            price, kind, what = chosen
            self.cash -= price
            if kind == "slot":
                self.slots.add(what)
            else:
                table = LEVELS[RARITIES[CATALOGUE[what]["CardRarity"]]]
                self.copies[what] -= table["cardCount"][self.levels[what] - 1]
                self.xp += table["xpEarned"][self.levels[what]]
                self.levels[what] += 1

    def next_levels(self, numbers):
        """What the next level of each of these cards costs that has the copies for it."""
        for number in numbers:
            rarity, own = CATALOGUE[number]["CardRarity"], self.levels[number]
            table = LEVELS[RARITIES[rarity]]
            if own < max_level(rarity) and self.copies[number] >= table["cardCount"][own - 1]:
                yield table["cardPrices"][own], "level", number

    def buy_cards(self):
        """The day's offers while the cash lasts. Every other one is a card that he uses."""
        league, level = self.league(), self.level()
        amounts = DAILY["CardQuantity"][league]["divisions"][0]
        for place, slot in enumerate(DAILY["SlotParameters"]):
            kind = slot["rarities"][0].capitalize()
            if kind == "Blueprint" or level < slot["minLevel"]:
                continue
            rarity = RARITIES.index(kind.upper())
            used, others = ([number for number in numbers if CATALOGUE[number]["CardRarity"] == rarity
                             and self.levels[number] < max_level(rarity)] for numbers in (self.equipped, self.levels))
            is_used = used and place % 2 == 1
            if is_used or others:
                number, amount = self.random.choice(used if is_used else others), amounts[kind]["max"]
                for price in DAILY["CardPrice"][kind]["Soft"]:
                    if price * amount < (self.cash - (0 if is_used else SAVED)) / 3:
                        self.cash -= price * amount
                        self.add_card(number, amount)

    def performance(self, car):
        """What parts add to a car, as a share of what they may add."""
        added = sum(car_stats(car, self.equipped).values()) - sum(value for _, value in cars.stats(car)[:4])
        return min(added / cars.HEADROOM[car["gt"]], 1)

    # How his days go

    def chance(self, car):
        """Of winning a duel, by how much better his car is than his rival's."""
        if not self.rivals:
            return WINS
        division = DIVISIONS[bisect_right(DIVISION_POINTS, self.points) - 1]["id"]
        league = cards.league_of(division)
        team = self.rivals[max(stage for stage in self.rivals if stage <= self.points)]
        strength = race.CONFIG["RivalBoost"][f"RivalBoostL{5 - league}"][-int(division[3:])] / 100
        rival = statistics.mean(pace(other, team, strength) for other in cars.CARS if other["gt"] == car["gt"])
        lead = pace(car, self.equipped) - rival
        return 1 / (1 + 3 ** ((EVEN[league] - lead) / MORE[league]))

    def duel(self, chance):
        """Whether he wins, and the places of his cars."""
        # Without rivals he wins evenly, or the other teams' cards would follow his luck.
        self.due += chance
        won = self.random.random() < chance if self.rivals else self.due >= 1
        self.due -= won
        return won, sorted(self.random.sample(range(8) if won else range(3, 14), 2))

    def wins_lent_car(self):
        """Whether he reaches the goal of a race in a lent car."""
        return self.random.random() < LENT_CARS_WON

    def race(self, chance):
        league = self.league()
        won, places = self.duel(chance)
        self.won.append(won)
        scored = sum(RACE_POINTS[place] for place in places)
        earned = self.sponsors(places, scored) - constants.RACE["entryFee"][league]
        earned += constants.RACE["reward"][league] if won else 0
        self.cash += earned
        self.income += earned
        self.xp += DRAW["xp"][places[0]]
        self.race_points += scored
        floor = next(row["points"] for row in DIVISIONS if cards.league_of(row["id"]) == league)
        self.points = max(floor, self.points + constants.RACE["winCups" if won else "loseCups"][league])
        self.streak = self.streak + 1 if won else 0
        if self.streak == 3:
            self.streak = 0
            self.draft(DRAW["cardDraftRarity"][league], league)

    def draft(self, rarity, league):
        if rarity == 100:
            self.add_blueprints(min(league + 1, 4), 1, chosen=True)
        else:
            drawn = self.random.sample(pool_of(cards.LEAGUES[league].upper(), rarity), 3)
            self.add_card(max(drawn, key=lambda number: number in self.equipped))

    def sponsors(self, places, scored):
        staff = [card_stats(number, level) for number, level in self.equipped.items()
                 if CATALOGUE[number]["ItemType"] == "MARKETING"]
        cash = 1 + sum(stats.get("DOLLARS_PER_RACE_POINT_multiplier", 0) for stats in staff) / 100
        objective = 1 + sum(stats.get("OBJECTIVE_INCOME_multiplier", 0) for stats in staff) / 100
        total = 0
        for stats in staff:
            if "OBJECTIVE_INCOME" in stats:
                total += scored * int(cash * stats["DOLLARS_PER_RACE_POINT"])
                if places[stats["OBJECTIVE_DRIVER"] - 1] < stats["OBJECTIVE_POSITION"]:
                    total += int(objective * stats["OBJECTIVE_INCOME"])
        return total

    def milestones(self):
        """What he has reached since the last time."""
        claimed, self.claimed = self.claimed, self.level()
        for row in LEVEL_ROWS[claimed:self.claimed]:
            if row["pays"]:
                self.pay(row["pays"])
            else:
                self.reached.setdefault(row["unlocks"], self.day)
        best, self.best = self.best, max(self.best, self.points)
        for stage in STAGES:
            if best < stage <= self.best:
                self.teams[stage] = self.team()
        for row, end in zip(DIVISIONS, DIVISION_POINTS[1:] + [DIVISION_POINTS[-1] + 1000]):
            if best < row["points"] <= self.best and row["opens"] != "":
                self.reached.setdefault(f"{cars.CATEGORIES[row['opens']]} races", self.day)
            for step, reward in ((1, row["first step"]), (2, row["second step"])):
                if best < row["points"] + (end - row["points"]) * step // 3 <= self.best:
                    self.pay(reward)

    def merchandise(self):
        """The marketing developer raises what all merchandise brings."""
        staff = [card_stats(number, level) for number, level in self.equipped.items()]

        def total_of(stat):
            factor = 1 + sum(stats.get(f"{stat}_multiplier", 0) for stats in staff) / 100
            return int(factor * sum(stats.get(stat, 0) for stats in staff))
        return total_of("DAILY_INCOME") + self.races * total_of("CAPACITY")

    def recycle(self):
        """One job a day: of the cards at rest those with the most copies, two common ones, a rare and an epic one."""
        if self.level() < OPENED["RECYCLING"]:
            return
        idle = [number for number in self.levels if number not in self.equipped and number not in self.drivers()]
        for rarity, places, cash in ((0, 2, 100), (1, 1, 500), (2, 1, 2500)):
            spare = sorted((number for number in idle if CATALOGUE[number]["CardRarity"] == rarity),
                           key=lambda number: self.copies[number])[-places:]
            for number in spare:
                kept = min(self.copies[number], int(self.levels[number] == 1))
                self.cash += cash * (self.copies[number] - kept)
                self.copies[number] = kept

    def research(self):
        """One job a day: each researcher brings parts of his own field."""
        fields = {"RESEARCHER_CHASSIS": "CHASSIS", "RESEARCHER_ENGINE": "ENGINE", "RESEARCHER_AERO": "AERO"}
        team = {number: level for number, level in self.equipped.items()
                if CATALOGUE[number]["ItemSubCategory"] in fields}
        epic, rare = (sum(card_stats(*member).get(stat, 0) for member in team.items())
                      for stat in ("Boost_Epic", "Boost_Rare"))
        for number in team:
            roll = 100 * self.random.random()
            rarity = 2 if roll < epic else 1 if roll < epic + rare else 0
            kind = fields[CATALOGUE[number]["ItemSubCategory"]]
            parts = [card["ID"] for card in cards.CARDS if card["ItemType"] == kind and card["CardRarity"] == rarity
                     and not card["ItemSubCategory"].startswith("HEAD")]
            self.add_card(self.random.choice(parts), (6, 3, 1)[rarity])

    def buy_blueprints(self):
        prices = [row["Hard"][0] for row in DAILY["BlueprintPrice"]]
        category = min(self.league() + 1, 4)
        while wanted := self.wanted([category]):
            car = min(wanted, key=self.missing)
            if self.credits < prices[car["rarity"]]:
                return
            self.credits -= prices[car["rarity"]]
            self.collect(car)
        self.buy_packs()

    def buy_packs(self):
        """For the factory, once he has the cars of his category."""
        price = dict(constants.shop())["ThematicBoosterPricePerLeague"]["THEMATIC_FACTORY"][5 - self.league()]
        while self.credits >= price:
            self.credits -= price
            self.open("THEMATIC_FACTORY")

    def play_day(self, day):
        self.day, self.income, self.won = day, 0, []
        for half in range(2):
            self.spend()
            chance = self.chance(self.car())
            for _ in range(self.races // 2 + half * (self.races % 2)):
                self.race(chance)
            self.milestones()
        self.incomes.play_day()
        self.cash += self.merchandise()
        self.research()
        self.recycle()
        self.spend()
        self.buy_cards()
        self.buy_blueprints()
        if len(self.slots) == sum(price > 0 for _, _, price, _ in SLOTS):
            self.reached.setdefault("all slots", day)

    def state(self):
        car = self.car()
        return (self.level(), self.points, 100 * statistics.mean(self.won), car["gt"], 100 * self.performance(car),
                len(self.cars), self.income / self.races, self.cash)


# Of the teams that only fill the rankings: how many stand above, and their league points there. A daily player passes
# them as docs/economy.md says.
CROWD = [(0, 12000), (40, 7680), (140, 4120), (212, 2790), (400, 865), (518, 30), (550, 0)]
REGULARS = 128
# League points at which other teams have the cards of that time: each division, and the way on at the top.
STAGES = DIVISION_POINTS + [3700, 3900, 4100, 4300, 4500, 4800, 5100, 5500, 6000, 6500, 7000]
CHAMPIONS = 8000                                # from there on each card has its last level
# A complete team meets its match only in one that is stronger than its cards. So rivals in the top league are, and their cards
# are those of so many points below.
LAG = 1200


def crowd(teams):
    """Gives each of them its league points; neighbours in the table are far from each other in the ranking."""
    step = next(step for step in range(round(len(teams) * 0.618), len(teams)) if math.gcd(step, len(teams)) == 1)
    for index, team in enumerate(teams):
        place = index * step % len(teams) * CROWD[-1][0] / len(teams)
        (above, more), (below, less) = next(span for span in zip(CROWD, CROWD[1:]) if place < span[1][0])
        points = round(more + (less - more) * (place - above) / (below - above))
        yield {"Name": team["name"], "Flag": team["flag"], "LeaguePoints": points}


@lru_cache(maxsize=None)
def typical_teams():
    """What a typical player races with at each stage."""
    career = Career(0)
    day = 0
    while len(career.teams) < len(STAGES):
        day += 1
        career.play_day(day)
    top = DIVISION_POINTS[-1]
    teams = {stage: career.teams[max(own for own in STAGES if own <= stage - LAG * (stage >= top))] for stage in STAGES}
    return teams | {CHAMPIONS: [card | {"Level": max_level(CATALOGUE[card["Id"]]["CardRarity"])}
                                for card in teams[STAGES[-1]]]}


def rival_teams():
    """What the local backend makes other teams of."""
    teams = read_table("teams", ["name"])
    return {"Names": [{"Name": team["name"], "Flag": team["flag"]} for team in teams[:REGULARS]],
            "Crowd": list(crowd(teams[REGULARS:])),
            "UtcHours": {row["flag"]: row["hours"] for row in read_table("countries")},
            "Divisions": [{"LeaguePoints": stage, "Cards": team} for stage, team in typical_teams().items()]}


def meeting(seed, races=RACES, trades=False):
    """A player among these teams."""
    return Career(seed, races, {stage: {card["Id"]: card["Level"] for card in team}
                                for stage, team in typical_teams().items()}, trades)


def report():
    careers = [meeting(seed) for seed in range(CAREERS)]
    traders = [meeting(seed, trades=True) for seed in range(CAREERS)]
    print("  day  level  points  won %  car  parts %  cars  with trades  cash a race     cash")
    for day in range(1, DAYS + 1):
        for career in careers + traders:
            career.play_day(day)
        if day in (1, 2, 3, 5, 7, 10, 14, 21, 30, 45, 60, 75, 90, DAYS):
            level, points, won, gt, parts, owned, income, cash = (int(statistics.median_low(values))
                                                             for values in zip(*(career.state() for career in careers)))
            traded = statistics.median_low(len(career.cars) for career in traders)
            print(f"{day:5}  {level:5}  {points:6}  {won:5}  {cars.CATEGORIES[gt]}  {parts:7}  {owned:4}  {traded:11}"
                  f"  {income:11}  {cash:7}")
    for title, group in (("reached on day", careers), ("with trades", traders)):
        names = {what for career in group for what in career.reached}
        days = sorted((statistics.median_low(career.reached.get(what, DAYS + 1) for career in group), what)
                      for what in names)
        print(f"{title}: " + ", ".join(f"{what} {day}" for day, what in days if day <= DAYS))


if __name__ == "__main__":
    report()
