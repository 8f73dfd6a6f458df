"""What the game relies on in its content. Every fault is listed, then the build stops."""

import json
from datetime import date
from pathlib import Path

import cars
import dates
import levelling
import progress
import texts
from constants import BUILDINGS, SLOTS, prices_of
from tables import read_table

CONTENT = Path(__file__).parents[2] / "content"
CASH_AFTER_FIRST_RACE = 206000
CAR_STATS = ["Acceleration", "Top_Speed", "Reliability", "Handling"]
DRIVER_STATS = ["Velocity", "Overtaking", "Defending", "Tire_Management"]
MARKETING_STATS = ["DOLLARS_PER_RACE_POINT", "OBJECTIVE_INCOME", "DAILY_INCOME", "CAPACITY"]
CREW_STATS = ["Pit_Stop_Time", "Car_Setup", "Data_Accuracy", "Weather_Forecast"]

# Cards that the tutorial, the first race and other scripts name.
NAMED = {
    **{number: ("Car", "Blue_print") for number in (1001, 1002, 1005, 1008, 1011, 1014, 1015, 1016, 1030, 1031)},
    **{number: ("DRIVER", "DRIVER") for number in (4001, 4002, 4003, 4004, 4007, 4010, 4011)},
    **{100 + category: ("Joker", "Blue_print") for category in range(5)},
    4804: ("DRIVER", "DRIVER_ENGINEER"), 4805: ("DRIVER", "DRIVER_ENGINEER"), 2100: ("CHASSIS", "SUSPENSION"),
    5000: ("MARKETING", "BUSINESS_DEVELOPER"), 5801: ("MARKETING", "SPONSOR"), 3004: ("RACING_CREW", "METEOROLOGIST"),
    3010: ("RACING_CREW", "STRATEGY_MANAGER")}
FIRST_RACE_CARS = (1005, 1008, 1011, 1014, 1016, 1030, 1031)
SHOP_NEVER_OPENS_ON = (1000, 1020)
MOST_CARDS = 500            # in a booster

# Roles that a slot takes; the drivers have places of their own.
ROLES = {role for slot in SLOTS for role in slot["takes"].split() if role.isupper()} | {"DRIVER"}

# Objectives that the game never draws, and two that nothing advances.
NEVER_DRAWN = {"WIN_TYRES", "WIN_TYRES_SOFT", "WIN_TYRES_MEDIUM", "FINISH_TYRES_SOFT", "FINISH_TYRES_MEDIUM",
               "FINISH_RACE_FAST", "WIN_RACE_FAST", "FINISH_FRIENDLY", "COMPARE_PROFILE", "USE_FAST_RACE",
               "BUY_PASS_TIER", "GET_NEW_CAR", "FINISH_ONBOARDING", "LAUNCH_CAR_DELIVERY", "REACH_LEAGUE_UP"}


class Checker:
    def __init__(self, documents, save, tables, store):
        self.faults = []
        self.documents = documents
        self.save = save
        self.store = store
        self.texts = {key: text for table in tables.values() for key, text in table.items()}
        self.cards = {card["ID"]: card for card in self.family("metadata.allItems")}
        self.boosters = {(booster["Name"], booster["League"]): booster for booster in self.family("metadata.booster")}

    def family(self, family):
        return [record for name, record in self.documents.items() if name.startswith(family + ".")]

    def data(self, name):
        return json.loads(self.documents[name]["data"])

    def expect(self, holds, fault):
        if not holds:
            self.faults.append(fault)

    def check_numbers(self):
        for name in self.documents:
            if name.startswith("metadata.cloudCodeConstants."):
                self.expect(self.documents[name].get("data"), f"{name} has no data")
        calendars = self.family("metadata.calendar")
        self.expect(calendars and all(json.loads(calendar["Days"]) for calendar in calendars), "a calendar has no days")
        self.expect(all(row["Total"] <= MOST_CARDS for row in self.boosters.values()), "a booster holds too many cards")
        for card in self.cards.values():
            self.expect(card["CardRarity"] in range(5), f"card {card['ID']}: unknown rarity")
        self.expect(read_table("teams") and read_table("divisions")[0]["points"] <= 0,
                    "a new player meets no other teams")

    def check_cards(self):
        scales = {row["StatName"]: row["buildingScale"]
                  for row in self.data("metadata.cloudCodeConstants.StatConstants")}
        names = [card["Name"].upper() for card in self.cards.values()]
        self.expect(len(set(names)) == len(names), "two cards share a name")
        for number, (kind, role) in NAMED.items():
            card = self.cards.get(number)
            self.expect(card and (card["ItemType"], card["ItemSubCategory"]) == (kind, role),
                        f"card {number} must be {kind}/{role}")
        for card in self.cards.values():
            where = f"card {card['ID']} {card['Name']}"
            stats = [stat["Name"] for stat in card["ItemStats"]]
            raced = card["ItemType"] in ("Car", "Joker")
            self.expect(card["Gtcategory"] in range(5) if raced else card["Gtcategory"] == -1,
                        f"{where}: wrong category")
            self.expect(raced or card["ItemSubCategory"] in ROLES and card["ItemType"] != "BRAKES",
                        f"{where}: no slot takes it")
            self.expect(all(stat["Value"] for stat in card["ItemStats"]), f"{where}: a stat is 0")
            self.expect(set(stats) <= scales.keys(), f"{where}: no constant for {set(stats) - scales.keys()}")
            self.expect(len(stats) <= 5, f"{where}: too many stats")
            self.expect(card["Name"].isascii(), f"{where}: names on cards are plain letters")
            if not raced:
                first = card["BundleId"][0]
                self.expect(first in {division["id"] for division in read_table("divisions")},
                            f"{where}: no division {first}")
            if card["ItemSubCategory"] == "DRIVER":
                self.expect(stats == DRIVER_STATS, f"{where}: skills out of order")
            if card["ItemSubCategory"] == "SPONSOR":
                self.expect(stats[1:] == ["OBJECTIVE_INCOME", "OBJECTIVE_DRIVER", "OBJECTIVE_POSITION"],
                            f"{where}: stat order")
        for role in sorted(ROLES):
            rarities = {card["CardRarity"] for card in self.cards.values() if card["ItemSubCategory"] == role}
            self.expect(rarities == {0, 1, 2}, f"{role}: needs common, rare and epic cards")
        for stat in CREW_STATS:
            self.expect(self.most(stat) <= 100, f"{stat}: a full crew reaches {self.most(stat)} of 100")
        for stat in MARKETING_STATS:
            self.expect(self.most_income(stat) <= scales[stat], f"{stat}: its bar ends before {self.most_income(stat)}")

    def most(self, stat):
        """The sum of the best card of each crew role at its highest level."""
        best = {}
        for card in self.cards.values():
            for own in card["ItemStats"]:
                if card["ItemType"] == "RACING_CREW" and own["Name"] == stat:
                    value = levelling.stat_at(stat, own["Value"], card["CardRarity"],
                                              levelling.max_level(card["CardRarity"]))
                    best[card["ItemSubCategory"]] = max(value, best.get(card["ItemSubCategory"], 0))
        return sum(best.values())

    def most_income(self, stat):
        """What the three best cards and the best head of a marketing department bring at their highest levels."""
        def highest(name):
            return sorted((levelling.stat_at(name, own["Value"], card["CardRarity"],
                                             levelling.max_level(card["CardRarity"]))
                           for card in self.cards.values() for own in card["ItemStats"] if own["Name"] == name),
                          reverse=True)

        points = sum(self.data("metadata.cloudCodeConstants.EndRaceRewards")["RacePointsEndurance"][:2])
        times = points if stat == "DOLLARS_PER_RACE_POINT" else 1
        return sum(highest(stat)[:3]) * times * (100 + highest(stat + "_multiplier")[0]) // 100

    def check_cars(self):
        records = {record["_item"]["Id"]: record["_item"] for record in self.family("items.car")}
        self.expect(len({record["Name"] for record in records.values()}) == len(records), "two cars share a name")
        for number, record in records.items():
            where, card = f"car {number} {record['Name']}", self.cards[number]
            stats = {stat["Name"]: stat["Value"] for stat in card["ItemStats"]}
            self.expect(list(stats) == CAR_STATS + ["PIMax"], f"{where}: stats out of order")
            self.expect(sum(stats[name] for name in CAR_STATS) <= stats["PIMax"], f"{where}: above its ceiling")
            self.expect(card["CardRarity"] <= levelling.EPIC, f"{where}: rarity")
            self.expect(record["Liveries"] == [number * 100 + place for place in range(1, len(record["Liveries"]) + 1)]
                        and len(record["Liveries"]) >= 3, f"{where}: liveries")
            self.expect(len(record["HexColor"]) == 6 and int(record["HexColor"], 16) >= 0, f"{where}: colour")
        for number in (1008, 1014, 1015):
            self.expect(len(records[number]["Liveries"]) >= 4, f"car {number} needs four liveries")
        self.expect(all(records[number]["GT"] == 0 for number in FIRST_RACE_CARS),
                    "the first race is driven in GT4 cars")
        self.expect(not set(SHOP_NEVER_OPENS_ON) & set(records), f"no car may be one of {SHOP_NEVER_OPENS_ON}")
        self.expect({record["GT"] for record in records.values()} == set(range(5)), "a category has no car")
        self.expect(len({record["Team"] for record in records.values()}) == 7, "there are seven makes")

    def check_levelling(self):
        for rarity, table in levelling.LEVELS.items():
            steps = len(table["cardCount"])
            self.expect(len(table["cardPrices"]) == len(table["xpEarned"]) == steps + 1, f"{rarity}: lists don't agree")
            self.expect(steps <= 11, f"{rarity}: no growth above level 12")
        counts = [len(levelling.LEVELS[rarity]["cardCount"]) for rarity in levelling.RARITIES]
        self.expect(counts == [9, 7, 4], "cards above the old highest levels are refunded for 9, 7 and 4 counts")
        common = levelling.LEVELS["COMMON"]
        self.expect(common["cardCount"][0] <= 2 and common["cardPrices"][1] <= CASH_AFTER_FIRST_RACE,
                    "the tutorial upgrades a common card with two copies and the first race's cash")

    def check_race(self):
        config = self.documents["metadata.configs.configs1"]
        race = config["Race"]
        self.expect(len(config) == 12, "the tuning has 12 blocks")
        self.expect(race["CarBufferSize"] >= 1 and race["FrameSkip"] > 1, "buffer or frame skip stop the race")
        self.expect(all(len(race[name]) == 3 for name in ("TireRatio", "GasRatio", "ReliabilityRatio")),
                    "three ratios each")
        self.expect(all(isinstance(value, int) for value in race["GasRatio"]), "fuel ratios are whole numbers")
        self.expect([tyre["_id"] for tyre in config["Tires"]] == [1, 2, 3, 4], "tyre ids")
        self.expect(len({len(tyre["PitStopThreshold"]) for tyre in config["Tires"]}) == 1, "tyre thresholds")
        self.expect([mode["id"] for mode in config["DrivesModes"]] == list(range(5)), "drive modes")
        self.expect([weather["Id"] for weather in config["Weathers"]] == list(range(4)), "weathers")
        for block in ("AIBoost", "RivalBoost", "AIQualifBoost", "AIBoostWinStreak"):
            self.expect(all(len(values) == 9 for values in config[block].values()),
                        f"{block}: one value for each division")
        self.expect(all(set(row) <= {0, 1, 2} and len(row) == 5 for row in config["AI"].values()),
                    "levels of the opponents")

    def check_levels(self):
        levels = sorted(self.family("metadata.newMilestone.newLevelMilestones"), key=lambda level: level["pointsValue"])
        self.expect([level["id"] for level in levels] == [f"Level {n}" for n in range(1, len(levels) + 1)],
                    "level order")
        starts = [level["pointsValue"] for level in levels]
        self.expect(starts[:3] == [0, 200, 300] and len(set(starts)) == len(starts),
                    "levels 1 to 3 begin at 0, 200 and 300")
        self.expect(starts[24] == 74000, "test drives change at 74,000 experience, which is level 25")
        for number, building in ((1, "DRIVER"), (2, "MARKETING")):
            self.expect([row["buildingName"] for row in levels[number]["buildings"]] == [building],
                        f"level {number + 1}")
        for level in levels:
            self.expect(all(row["buildingName"] in BUILDINGS for row in level["buildings"]), f"{level['id']}: building")
            self.check_rewards(level)
        for feature in progress.FEATURES:
            self.expect(any(level[feature] for level in levels), f"no level opens {feature}")

    def check_rewards(self, milestone):
        for row in milestone["boosters"]:
            self.expect(all((row["boosterName"], league) in self.boosters for league in range(1, 6)),
                        f"{milestone['id']}: no booster {row['boosterName']}")
        self.expect(len(milestone["boosters"]) <= 1, f"{milestone['id']}: more than one booster")

    def check_divisions(self):
        milestones = self.family("metadata.newMilestone.newLeagueMilestones")
        points = [milestone["pointsValue"] for milestone in milestones]
        self.expect(points == sorted(set(points)), "league milestones must rise")
        divisions = [milestone for milestone in milestones if len(milestone["id"]) == 4]
        counts = self.data("metadata.cloudCodeConstants.DivisionsPerLeague")
        for row in range(1, 6):
            own = [milestone for milestone in divisions if milestone["id"][1] == str(row)]
            self.expect([int(milestone["id"][3]) for milestone in own] == list(range(counts[row], 0, -1)),
                        f"league row {row}")
            self.expect(all(milestone["leagueType"] == 6 - row for milestone in own), f"league row {row}: wrong league")
        self.expect([category for milestone in divisions for category in milestone["carCategories"]] == list(range(5)),
                    "each category opens once, in order")
        bundles = {card["BundleId"][0] for card in self.cards.values()}
        for milestone in divisions:
            name = milestone["bundles"][0]["BundleName"]
            self.expect(name in bundles, f"{milestone['id']}: no card in {name}")
        conditions = self.data("metadata.cloudCodeConstants.DivisionPromotionPointsCondition")
        firsts = [next(m["pointsValue"] for m in divisions if m["id"][1] == str(row)) for row in range(2, 6)]
        self.expect([row[-1] for row in conditions] == firsts and all(row == sorted(row) for row in conditions),
                    "the divisions' points don't agree")
        for milestone in milestones:
            self.check_rewards(milestone)

    def check_quests(self):
        quests = self.family("metadata.quests")
        themes = self.documents["questsConstants.questsThematics.Thematics"]["data"]
        slots = [slot["array"] for slot in themes["daily"] + themes["weekly"]] + [themes["storyFallbackThemes"]]
        flat = [theme for slot in slots for theme in slot]
        self.expect(len(flat) == len(set(flat)), "two quest slots share a theme and could draw the same quest")
        for league in range(1, 6):
            for place, slot in enumerate(slots[1:], 1):
                weekly = place in (3, 4)
                found = {quest["objective"] for quest in quests
                         if quest["thematic"] in slot and quest["League"] == league and quest["Daily"] != weekly
                         and quest["Weight"] > 0 and quest["condition"] == "NONE"}
                least = 4 if slot == themes["storyFallbackThemes"] else 5
                self.expect(len(found) >= least, f"league {league}, {slot}: only {len(found)} objectives")
        story = {quest["id"]: quest for quest in quests if quest["thematic"] == "STORY"}
        quest, seen = story[themes["firstStoryId"]], 0
        while quest:
            quest, seen = story.get(quest["nextQuestId"]), seen + 1
        self.expect(seen == len(story), "the story breaks off")
        for quest in quests:
            where = f"quest {quest['id']}"
            drawn = quest["thematic"] != "STORY"
            first = ["S"] if not drawn else ["D", "F"] if quest["Daily"] else ["W"]
            self.expect(quest["id"][0] in first, f"{where}: wrong first letter")
            self.expect(not drawn or quest["objective"] not in NEVER_DRAWN, f"{where}: never drawn")
            self.expect(any(f"{prefix}.{quest['objective']}" in self.texts for prefix in texts.PREFIXES),
                        f"{where}: no text")
            if quest["reward"] == "BOOSTER" and quest["rewardId"] != "DEFAULT":
                self.expect((quest["rewardId"], 5) in self.boosters, f"{where}: no booster {quest['rewardId']}")
            if quest["objective"].endswith("_TOP"):
                self.expect(len(quest["KeyParameters"]) == 2, f"{where}: needs both parameters")
        needed = {row["type"] for row in self.documents["questsConstants.PointsToBooster.pointsToBooster"]["data"]}
        for name in ("rewardBoosters", "rewardBoostersGT4"):
            cycle = self.documents[f"questsConstants.rewardBoosters.{name}"]["data"]
            self.expect(cycle and set(cycle) <= needed, f"{name}: boosters without points")

    def check_boosters(self):
        for (name, league), booster in self.boosters.items():
            held = [card for card in self.cards.values() if booster["BundleId"] in card["BundleId"]]
            for rarity, count in enumerate((booster["UniqueCommune"], booster["UniqueRare"], booster["UniqueEpic"])):
                choice = [card for card in held if card["CardRarity"] == rarity
                          and card["ItemType"] not in ("Car", "Joker")]
                self.expect(len(choice) >= count,
                            f"booster {name} of league {league}: too few {levelling.RARITIES[rarity]}")
            self.expect(f"Shop.{name.capitalize()}_booster" in self.texts, f"booster {name}: no name")
        for name in ("BRONZE", "SILVER", "GOLD", "STARTER", "DRAFT_COMMON", "DRAFT_RARE", "DRAFT_EPIC",
                     "DRAFT_BLUEPRINT"):
            self.expect((name, 5) in self.boosters, f"no booster {name}")
        wheel = self.data("metadata.cloudCodeConstants.WheelRewards")
        rare = wheel["rareRewardSlots"]
        for pool, least in (("Free", 6 - rare), ("FreeRare", rare), ("Paid", 6 - rare), ("PaidRare", rare)):
            self.expect(all(len(row) >= least for row in wheel[f"{pool}Rewards"]),
                        f"prize wheel: {pool} has too few rewards")

    def check_products(self):
        """Whatever somebody pays for exists, and every pack that a milestone offers is sold."""
        liveries = {livery for own in cars.LIVERIES.values() for livery in own}
        needed = {car["id"]: cars.blueprints(car) for car in cars.CARS}
        ids = [product["id"] for product in self.store]
        self.expect(len(set(ids)) == len(ids), "two products share an id")
        for product in self.store:
            for payout in product["payouts"]:
                kind, data = payout["subtype"], payout["data"]
                exists = payout["type"] != 2 or (
                    int(data) in self.cards if kind in ("CAR", "CARD") else int(data) in liveries
                    if kind == "LIVERY" else all((data, league) in self.boosters for league in range(1, 6)))
                self.expect(exists and payout["quantity"] > 0, f"{product['id']}: there is no {kind} {data}")
            self.expect(all(payout["quantity"] >= needed[int(payout["data"])] for payout in product["payouts"]
                            if payout["subtype"] == "CAR"), f"{product['id']}: blueprints of its car are missing")
        for milestone in self.family("metadata.newMilestone.newLeagueMilestones") + self.family(
                "metadata.newMilestone.newLevelMilestones"):
            for member in ("specialOfferID", "leaguePackId"):
                self.expect(milestone.get(member, ids[0]) in ids, f"{milestone['id']}: the store lacks its pack")
        for item in self.data("metadata.shop.StandardItems") + self.data("metadata.shop.TimedOffers"):
            self.expect(item["Cost"] > 0 or item["ItemId"] in ids or item["ItemId"].startswith("THEMATIC"),
                        f"the shop has no price for {item['ItemId']}")

    def check_events(self):
        circuits = {circuit["sprint"] for circuit in progress.CIRCUITS}
        drives = {drive["car_restriction"]: drive for drive in self.family("metadata.challenges")
                  if drive["featured"] == 1}
        self.expect(set(drives) == {car["id"] for car in cars.GATHERED}, "a car has no test drive")
        for drive in drives.values():
            self.expect(len(drive["circuits"]) >= 2 and set(drive["circuits"]) <= circuits, f"{drive['ID']}: circuits")
            self.expect(drive["win_condition"] != "beat_opp", f"{drive['ID']}: a test drive shows no rival")

    def check_racing_events(self):
        events = {event["_id"]: event for event in self.family("metadata.racingEvents")}
        planned = [name for row in progress.event_calendar() for name in row["Events"]]
        self.expect(sorted(planned) == sorted(events), "events and calendar don't agree")
        flags = {team["flag"] for team in read_table("teams", ["name"])}
        self.expect(flags <= {row["flag"] for row in read_table("countries")}, "a team's country has no time")
        table = (CONTENT / "Data" / "EventLooks.json").read_text(encoding="utf-8")
        looks = {look["RacingEventName"]: look for look in json.loads(table)}
        self.expect(set(looks) == set(progress.SPECIAL_EVENTS), "each special event has a look")
        for look in looks.values():
            for part in ("Background", "BackgroundPopup"):
                self.expect(list(CONTENT.glob(f"{look[part]}.*")), f"{look['RacingEventName']}: no picture {part}")
        points = self.data("metadata.cloudCodeConstants.EndRaceRewards")
        most = {circuit[kind]: sum(table[:2]) + 1 for circuit in progress.CIRCUITS for kind, table in
                (("sprint", points["RacePointsSprint"]), ("endurance", points["RacePointsEndurance"]))}
        for name, event in events.items():
            self.expect(all(race["CircuitId"] in most for race in event["races"]), f"{name}: circuits")
            best = max(most.get(race["CircuitId"], 0) for race in event["races"])
            self.expect(len(event["leagueRewards"]) == 5, f"{name}: a reward for each league")
            for reward in event["leagueRewards"] + event["rewardsGlobal"]:
                steps = reward["MinPointsToUnlock"]
                self.expect(steps == event["leagueRewards"][0]["MinPointsToUnlock"]
                            and len(steps) == len(reward["Types"]) == len(reward["Data"]) == len(reward["Value"]),
                            f"{name}: all rewards have the same steps")
                self.expect(all(step + best <= following for step, following in zip(steps, steps[1:])),
                            f"{name}: one race can pass two steps, of which only the higher one is paid")
                money = {data for kind, data in zip(reward["Types"], reward["Data"]) if kind == progress.CURRENCY}
                self.expect(len(money) == 1 and reward["Data"][-1] in money, f"{name}: its tile shows one currency")
                self.expect(all((data, 5) in self.boosters for kind, data in zip(reward["Types"], reward["Data"])
                                if kind == progress.BUNDLE), f"{name}: there is no such booster")

    def check_seasons(self):
        seasons = json.dumps(self.family("metadata.seasons"))
        for today in (date(2026, 1, 1), date(2026, 12, 31), date(2027, 6, 15), date(2032, 2, 29)):
            ends = {season["ID"]: date.fromisoformat(season["EndDate"])
                    for season in json.loads(dates.resolve(seasons, today))}
            running = dates.season_of(today)
            self.expect(running in ends and ends.get(running - 1) <= today < ends[running],
                        f"no running season on {today}")
            self.expect(running + 1 in ends, f"no next season on {today}")
        for season in self.family("metadata.seasons"):
            steps = season["FreeRacePassSteps"], season["PaidRacePassSteps"]
            self.expect(len(steps[0]) == len(steps[1]), f"season {season['ID']}: ladders of different lengths")

    def check_save(self):
        player = self.save["Player"]
        self.expect(len(player["BuildingLevels"]) == 22 and list(player["BuildingSlots"]) == BUILDINGS,
                    "buildings of the save")
        for building in {slot["building"] for slot in SLOTS}:
            slots = 12 if building in ("FACTORY", "DRIVER") else 8
            self.expect(len(player["BuildingSlots"][building]) == slots, f"{building}: {slots} slots")
        filled = (("FACTORY", 0), ("DRIVER", 0), ("DRIVER", 4), ("MARKETING", 0), ("MARKETING", 3), ("RACING_CREW", 3))
        self.expect(all(prices_of(building)[slot] == 0 for building, slot in filled),
                    "a slot that the tutorial fills is locked")

    def check_texts(self):
        for card in self.cards.values():
            self.expect(f"ItemType.{card['Name'].upper()}" in self.texts, f"card {card['ID']}: no name")
            for stat in card["ItemStats"]:
                self.expect(f"ItemStat.{stat['Name'].upper()}" in self.texts, f"no text for stat {stat['Name']}")
            self.expect(f"ItemSubCat.{card['ItemSubCategory'].upper()}" in self.texts,
                        f"no text for {card['ItemSubCategory']}")
        categories = texts.tips_database()["categories"]
        self.expect(categories[0]["minLevel"] == 1 and categories[-1]["maxLevel"] == 999
                    and all(len(category["tipsID"]) >= 2 for category in categories), "levels without two tips")


def everything(documents, save, tables, store):
    checker = Checker(documents, save, tables, store)
    for check in (Checker.check_numbers, Checker.check_cards, Checker.check_cars, Checker.check_levelling,
                  Checker.check_race, Checker.check_levels, Checker.check_divisions, Checker.check_quests,
                  Checker.check_boosters, Checker.check_events, Checker.check_racing_events, Checker.check_seasons,
                  Checker.check_save, Checker.check_texts, Checker.check_products):
        check(checker)
    if checker.faults:
        raise SystemExit("The content has faults; nothing was written:\n  " + "\n  ".join(checker.faults))
