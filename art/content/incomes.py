"""What a player gets beside ranked races, day by day, for economy.py: from the same tables that the game reads."""

import cards
import cars
import constants
import progress
from tables import read_table

ADVERTS = 2                                     # a day, of a row of five
PRESENTS = 0.5                                  # on so many days a friend has a blueprint for him
FRIENDS = 4                                     # of those who trade all that they can

CONSTANTS = dict(constants.cloud_code_constants())
SHOP = dict(constants.shop())["DailyOffersParameters"]
PASS = next(progress.seasons())[1]["FreeRacePassSteps"]
POINTS_TO_STEP = next(progress.seasons())[1]["PointsToStep"]
QUESTS = read_table("quests", texts=("target",))
STORY = read_table("story")
QUEST_CONSTANTS = {name: document["data"] for name, document in progress.quest_constants()}
POINTS_TO_BOOSTER = {row["type"]: row["value"] for row in QUEST_CONSTANTS["PointsToBooster.pointsToBooster"]}
EVENTS = dict(progress.events())
OPENED = {row["unlocks"]: row["level"] for row in read_table("levels") if row["unlocks"]}
MONEY = {"SOFT": "cash", "HARD": "credits", "TRADETOKEN": "tokens"}
# By the day of the week, from 0: the event, and the points of somebody who drives each of its races twice.
WEEK = {2: (progress.DAILY_EVENTS, 63), 4: (progress.SPECIAL_EVENTS[:1], 105), 6: ([progress.ENDURANCE_SERIES], 160)}
MONTHLY = (16, progress.SPECIAL_EVENTS[1:], 105)    # on that day of the month


class Incomes:
    def __init__(self, career):
        self.career, self.random = career, career.random
        self.told, self.quest_points, self.quest_packs, self.steps = 0, 0, 0, 0

    def play_day(self):
        level = self.career.level()
        self.gifts()
        self.quests(level)
        self.wheel()
        if level >= OPENED["dailyRaces"]:
            self.lent_cars()
        if level >= OPENED["fourtyEightHoursRace"]:
            self.racing_events()
        if level >= OPENED["tradingFeature"]:
            if self.career.trades:
                self.trades()
            elif self.random.random() < PRESENTS:
                self.career.add_blueprints(min(self.career.league() + 1, 4), 1, chosen=True)
        self.race_pass()

    def pay(self, kind, amount):
        """Money by its code, or that many boosters."""
        if kind in MONEY:
            self.career.pay(f"{MONEY[kind]} {amount}")
        else:
            for _ in range(amount):
                self.career.pay(f"booster {kind}")

    def gifts(self):
        """The shop's free one, one for an advert, and the first rewards of the adverts in a row."""
        league = self.career.league()
        gift = SHOP["DailyGifts"][league]["weekSeries"][self.career.day % 7][0]
        self.pay(gift["BoosterId"] or gift["Currency"], gift["Quantity"])
        self.pay("SOFT", SHOP["DailyVideoGifts"][league]["Amount"])
        for reward in CONSTANTS["AdStreakRewards"][league][:ADVERTS]:
            self.career.pay(f"{reward['rewardType'].lower()} {reward.get('ID') or reward['quantity']}")

    def quests(self, level):
        """Three a day and two a week; their points bring packs."""
        if self.told < len(STORY):
            self.quest(STORY[self.told], 1)
            self.told += 1
        else:
            self.draw_quest("FALLBACK", level)
        for theme in ("RACE", "TEAM", *(("LONG RACE", "LONG TEAM") if self.career.day % 7 == 0 else ())):
            self.draw_quest(theme, level)
        cycle = QUEST_CONSTANTS["rewardBoosters.rewardBoosters" + ("" if self.career.league() else "GT4")]
        pack = cycle[self.quest_packs % len(cycle)]
        if self.quest_points >= POINTS_TO_BOOSTER[pack]:
            self.quest_points -= POINTS_TO_BOOSTER[pack]
            self.quest_packs += 1
            self.career.pay(f"booster {pack}")

    def draw_quest(self, theme, level):
        def suits(row):
            kind, key = (row["needs"] or "level 1").split()
            return row["theme"] == theme and level >= (int(key) if kind == "level" else OPENED[key])
        rows = [row for row in QUESTS if suits(row)]
        if self.random.random() < self.career.care:
            self.quest(self.random.choices(rows, [row["weight"] for row in rows])[0], 1000 * (self.career.league() + 1))

    def quest(self, row, scale):
        kind, value = row["reward"].split()
        if value == "DEFAULT":
            value = "SILVER" if self.career.day % 7 in (5, 6) else "BRONZE"
        self.career.pay(f"{kind} {int(value) * scale if kind == 'cash' else value}")
        self.quest_points += row.get("points", 30)

    def wheel(self):
        """One free spin: two of its six places are rare."""
        league, wheel = self.career.league(), CONSTANTS["WheelRewards"]
        pool = "FreeRareRewards" if self.random.randrange(6) < wheel["rareRewardSlots"] else "FreeRewards"
        prize = self.random.choice(wheel[pool][league])
        name = prize.get("BoosterId", "")
        if name.startswith("RANDOMBLUEPRINT"):
            self.career.add_blueprints(int(name[-1]), prize["Amount"])
        elif name == "RANDOMTHEMATIC":
            self.pay(self.random.choice(constants.THEMES), 1)
        else:
            self.pay(name or prize["CurrencyId"], prize["Amount"])

    def lent_cars(self):
        """Two races that aren't kept for subscribers, and the test drive, which pays blueprints of its car."""
        for _ in range(2):
            if self.career.wins_lent_car():
                prize = self.random.choice(progress.daily_races()["rewards"])
                if prize["ID"] == "BLUEPRINT":
                    self.career.add_blueprints(min(self.career.league() + 1, 4), prize["Amount"])
                else:
                    self.pay(prize["ID"], prize["Amount"])
        if self.career.wins_lent_car():
            self.career.add_blueprints(min(self.career.league() + 1, 4), 2)

    def trades(self):
        """The day's present is for a car that he has begun to collect. For a spare he gets what he asks for: over night from
        whoever answers his wish, and every third day from a friend with a wish. One more is sold."""
        career, league = self.career, self.career.league()
        pool = [car for car in cars.GATHERED if league - 2 <= car["gt"] <= league + 1]
        offers = self.random.choices(pool, [cards.WEIGHT[car["rarity"]] for car in pool], k=2 * FRIENDS)
        begun = [car for car in career.wanted(range(league + 1)) if car in offers and career.blueprints[car["id"]]]
        if begun:
            career.collect(min(begun, key=career.missing))
        for _ in range(2 if career.day % 3 == 0 else 1):
            wanted = career.wanted(range(league + 2))
            if wanted and career.spares:
                career.spares -= 1
                career.collect(min(wanted, key=career.missing))
        if career.spares > 3:
            career.spares -= 1
            career.credits += 20

    def racing_events(self):
        day = self.career.day
        running = [WEEK[day % 7]] if day % 7 in WEEK else []
        if day % 30 == MONTHLY[0]:
            running.append(MONTHLY[1:])
        for names, points in running:
            event = EVENTS[names[day // 7 % len(names)]]
            prizes = event["leagueRewards"][4 - self.career.league()]
            for needed, name, amount in zip(prizes["MinPointsToUnlock"], prizes["Data"], prizes["Value"]):
                if points >= needed:
                    self.pay(name, amount)
            self.career.race_points += points

    def race_pass(self):
        """The free steps that he has reached since the last time, and the pack at the season's end."""
        reached = self.career.race_points // POINTS_TO_STEP
        for step in range(self.steps, reached):
            prize = PASS[step % len(PASS)]
            kind = {progress.BOOSTER: prize["ID"], progress.CASH: "SOFT", progress.CREDITS: "HARD"}.get(prize["type"])
            if kind:
                self.pay(kind, prize["amount"])
            elif prize["type"] == progress.JOKER:
                self.career.pay(f"joker {int(prize['ID']) - 100}")
        self.steps = reached
        if self.career.day % 30 == 0:
            self.career.pay("booster SILVER")
