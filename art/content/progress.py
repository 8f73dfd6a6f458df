"""What a player works towards: levels, divisions, quests, seasons, test drives and events."""

import json
from pathlib import Path

import cars
from cards import league_of, league_value
from tables import read_table

FEATURES = ["dailyRaces", "enduranceRaces", "fourtyEightHoursRace", "tradingFeature"]
STARTER_PACK = "com.vxm.torvane.starterpack"
CURRENCIES = {"cash": "softCurrency", "credits": "hardCurrency"}

ENDURANCE_SERIES = "EnduranceSeries"
DAILY_EVENTS = ["DailyGT4", "DailyGT3"]
# The first one comes each week, in time for a new player's first weekend; the others take turns, once a month.
SPECIAL_EVENTS = ["RookieRumble", "AutumnOpen", "MidnightMasters", "GrandTour"]

BUILT_IN = Path(__file__).parents[2] / "content" / "Data" / "Circuits.json"


def read_circuits():
    """The places that can be raced, with the scene names that their records give."""
    built_in = [circuit for circuit in json.loads(BUILT_IN.read_text(encoding="utf-8")) if circuit["Available"]]
    scenes = {circuit["Id"]: circuit["SceneName"] for circuit in built_in if circuit["Type"] == 0}
    endurance = {circuit["SceneName"]: circuit["Id"] for circuit in built_in if circuit["Type"] == 1}
    return [row | {"scene": scenes[row["sprint"]], "endurance": endurance[scenes[row["sprint"]]]}
            for row in read_table("circuits") if row["sprint"] in scenes]


CIRCUITS = read_circuits()


def make_milestone(name, points, reward=""):
    """A milestone that pays the reward, or one that unlocks something when there is none."""
    milestone = {"id": name, "pointsValue": points, "isConsumable": bool(reward), "bundles": [], "boosters": [],
                 "cards": [], "softCurrency": 0, "hardCurrency": 0}
    if reward:
        kind, value = reward.split()
        if kind in CURRENCIES:
            milestone[CURRENCIES[kind]] = int(value)
        elif kind == "booster":
            milestone["boosters"] = [{"boosterName": value}]
        elif kind == "joker":
            milestone["jokers"] = [{"itemId": 100 + int(value[0])}] * int(value[2:] or 1)
        else:
            raise ValueError(f"{name} can't pay {reward}")
    return milestone


def levels():
    for row in read_table("levels"):
        milestone = make_milestone(f"Level {row['level']}", row["xp"], row["pays"])
        milestone |= {"level": row["level"], "buildings": [], "blueprints": [], **{name: False for name in FEATURES}}
        if row["unlocks"] in FEATURES:
            milestone[row["unlocks"]] = True
        elif row["unlocks"]:
            milestone["buildings"] = [{"buildingName": row["unlocks"]}]
        if row["level"] == 1:
            milestone |= {"specialOfferID": STARTER_PACK, "offerDurationHours": 168}
        yield f"Level{row['level']:02}", milestone


def league_milestone(name, league, points, reward="", categories=(), tracks=()):
    return make_milestone(name, points, reward) | {
        "leagueType": league_value(league), "season": -1, "resetEachSeason": False, "carCategories": list(categories),
        "tracks": [{"trackName": track} for track in tracks]}


def milestone_id(division):
    """Milestones count the leagues from the lowest as 1, the bundles of their cards from the highest as 0."""
    return f"L{league_of(division) + 1}{division[2:]}"


def divisions():
    """Each division with the two steps on the way to the next, and what waits beyond the last one."""
    yield "00_Starter", league_milestone("Starter", 0, -1)
    rows = read_table("divisions")
    last = rows[-1]["points"] + 1000
    for place, (row, end) in enumerate(zip(rows, [row["points"] for row in rows[1:]] + [last]), 1):
        league, name, points = league_of(row["id"]), milestone_id(row["id"]), row["points"]
        opens = row["opens"] != ""
        tracks = [circuit["scene"] for circuit in CIRCUITS if opens and circuit["league"] == 4 - league]
        division = league_milestone(name, league, points, categories=[row["opens"]] if opens else [], tracks=tracks)
        division["bundles"] = [{"BundleName": row["id"]}]
        if place > 1:
            division |= {"specialOfferID": f"com.vxm.torvane.{name}", "offerDurationHours": 72}
            if opens:
                division["leaguePackId"] = f"com.vxm.torvane.l{league}pack"
        yield f"{place:02}_{name}", division
        for step, reward in ((1, row["first step"]), (2, row["second step"])):
            yield f"{place:02}_{name}_step{step}", league_milestone(
                f"{name}_step{step}", league, points + (end - points) * step // 3, reward)
    for step, row in enumerate(read_table("summit"), 3):
        yield f"{place:02}_{name}_step{step}", league_milestone(
            f"{name}_step{step}", league, row["points"], row["pays"])
    yield "99_Fake6500", league_milestone("Fake6500", 4, 6500) | {"fakeMilestone": True}


def quest_titles():
    for row in read_table("quests", texts=("target",)):
        yield f"QuestTitle.{row['id']}", row["title"]
    for place, row in enumerate(read_table("story"), 1):
        yield f"QuestTitle.S_{place:02}", row["title"]


def quest(name, title, row, league, target, reward, thematic, daily, following=""):
    condition, key = "NONE", ""
    if row.get("needs"):
        kind, key = row["needs"].split()
        condition = {"level": "LEVEL_MAJOR", "built": "HAS_CONSTRUCTED"}[kind]
    parameters = [{"Name": part, "Value": row[part]} for part in ("first", "second") if row[part] != ""]
    kind, value = reward
    return {"id": name, "Daily": daily, "thematic": thematic, "text": row["title"], "objective": row["objective"],
            "ObjectiveCount": target, "condition": condition, "keyCondition": key, "Level": 1, "League": league,
            "reward": kind, "rewardId": value if kind == "BOOSTER" else "",
            "RewardCount": 1 if kind == "BOOSTER" else value, "QuestPoints": row.get("points", 30),
            "Weight": row.get("weight", 1), "title": f"QuestTitle.{title}", "nextQuestId": following,
            "KeyParameters": parameters}


def parse_reward(text, scale):
    kind, value = text.split()
    if kind == "booster":
        return "BOOSTER", value
    if kind == "cash":
        return "CASH", int(value) * scale
    return {"credits": "CREDITS", "tokens": "TRADETOKEN"}[kind], int(value)


def quests():
    for value, league in [(league_value(league), league) for league in range(5)]:
        for row in read_table("quests", texts=("target",)):
            targets = [int(target) for target in row["target"].split()]
            target = targets[min(league, len(targets) - 1)]
            name = f"{row['id']}_{value}"
            weekly = row["theme"].startswith("LONG")
            reward = parse_reward(row["reward"], 1000 * (league + 1))
            yield name, quest(name, row["id"], row, value, target, reward, row["theme"], not weekly)
    story = read_table("story")
    for place, row in enumerate(story, 1):
        following = f"S_{place + 1:02}" if place < len(story) else "none"
        name, reward = f"S_{place:02}", parse_reward(row["reward"], 1)
        yield name, quest(name, name, row, 5, row["target"], reward, "STORY", True, following)


def theme_lists(*slots):
    return [{"array": list(themes)} for themes in slots]


def quest_constants():
    yield "questsThematics.Thematics", {"Name": "Thematics", "data": {
        "daily": theme_lists(["STORY"], ["RACE"], ["TEAM"]), "weekly": theme_lists(["LONG RACE"], ["LONG TEAM"]),
        "storyFallbackThemes": ["FALLBACK"], "firstStoryId": "S_01"}}
    points = {"SILVER": 180, "THEMATIC_FACTORY": 200, "THEMATIC_DRIVER": 200, "GOLD": 280}
    yield "PointsToBooster.pointsToBooster", {"Name": "pointsToBooster", "data": [
        {"type": name, "value": value} for name, value in points.items()]}
    for name, boosters in (("rewardBoosters", ["GOLD", "THEMATIC_FACTORY", "GOLD", "THEMATIC_DRIVER"]),
                           ("rewardBoostersGT4", ["SILVER", "THEMATIC_DRIVER", "GOLD"])):
        yield f"rewardBoosters.{name}", {"Name": name, "data": boosters, "season": 0}


BOOSTER, ITEM, CASH, CREDITS, LIVERY, TRADETOKEN, JOKER = range(7)
COLOURS = ["3A86FF", "C1121F", "2A9D8F", "FFB703", "6A994E", "FB8500", "E63946", "F4A261", "8338EC", "BC6C25",
           "577590", "0FA3B1"]


def pass_steps(steps):
    return [{"type": kind, "ID": str(name), "amount": amount} for kind, name, amount in steps]


def seasons():
    """One season for each month of the year; the braces are filled in when the text is read."""
    prizes = {category: [cars.LIVERIES[car["id"]][2] for car in cars.GATHERED if car["gt"] in category]
              for category in ((0, 1), (2, 3))}
    free = [(CASH, "", 5000), (BOOSTER, "BRONZE", 1), (TRADETOKEN, "", 2), (CASH, "", 8000), (CREDITS, "", 20),
            (BOOSTER, "BRONZE", 1), (CASH, "", 12000), (TRADETOKEN, "", 2), (JOKER, 101, 1), (BOOSTER, "SILVER", 1)]
    paid = [(BOOSTER, "SILVER", 1), (CASH, "", 25000), (CREDITS, "", 50), (JOKER, 102, 1), (BOOSTER, "SILVER", 1),
            (CASH, "", 40000), (CREDITS, "", 60), (JOKER, 103, 1), (CASH, "", 60000), (BOOSTER, "GOLD", 1)]
    for month in range(1, 13):
        liveries = {14: prizes[(0, 1)][month - 1], 29: prizes[(2, 3)][month - 1]}
        yield f"{month:02}", {
            "ID": f"{{season:{month}}}", "EndDate": f"{{seasonEnd:{month}}}", "PointsToStep": 200,
            "Color": f"#{COLOURS[month - 1]}", "ColorText": "#FFFFFF", "DisplayID": "",
            "FreeRacePassSteps": pass_steps(free * 3),
            "PaidRacePassSteps": pass_steps((LIVERY, liveries[step], 1) if step in liveries else paid[step % 10]
                                            for step in range(30))}


# One car has to get there: two of three races end like that, as economy.py reckons them.
TEST_DRIVE_PLACE = 5


def test_drives():
    """One for each car, lent for the race; the prize is blueprints of it. The first circuit is never drawn."""
    circuits = [circuit["sprint"] for circuit in CIRCUITS]
    for car in cars.GATHERED:
        amount = 1 if car["rarity"] == 2 else 2
        yield str(car["id"]), {
            "ID": f"TestDrive{car['id']}", "league": [], "car_restriction": car["id"],
            "circuits": circuits[-1:] + circuits, "ai_difficulty": 1, "rewardType": "CARD", "rewardId": str(car["id"]),
            "rewardAmount": amount, "vipRewardType": "CARD", "vipRewardId": str(car["id"]),
            "vipRewardAmount": amount + 1, "entryFee": 1, "win_condition": "place_1", "win_detail": TEST_DRIVE_PLACE,
            "featured": 1, "daily": 0, "circuit": 0}


def daily_races():
    def listed(*rewards):
        return [{"RewardType": kind, "ID": name, "Amount": amount} for kind, name, amount in rewards]
    item, currency, booster = range(3)
    # Boosters, because these grow with the league.
    return {"rewards": listed((booster, "BRONZE", 1), (booster, "BRONZE", 2), (booster, "SILVER", 1),
                              (booster, "BLUEPRINT", 1), (currency, "HARD", 15), (currency, "HARD", 20)),
            "vipRewards": listed((booster, "SILVER", 2), (booster, "GOLD", 1), (booster, "BLUEPRINT", 2),
                                 (currency, "HARD", 40))}


def calendar():
    days = [{"CurrencyId": "SOFT", "Amount": 5000}, {"CurrencyId": "HARD", "Amount": 15},
            {"BoosterId": "BRONZE", "Amount": 1},
            {"CurrencyId": "SOFT", "Amount": 10000}, {"CurrencyId": "TRADETOKEN", "Amount": 2},
            {"CurrencyId": "HARD", "Amount": 30}, {"BoosterId": "SILVER", "Amount": 1}]
    return {"season": 0, "league": 0, "index": 0, "currentDay": 0,
            "Days": json.dumps([{"Rewards": [reward]} for reward in days], separators=(",", ":"))}


def discounts():
    """Weekly discounts, each on its day of the week (1 Monday to 7 Sunday)."""
    liveries = [{"LiveryId": livery, "DiscountValue": 30} for livery in (101602, 101402, 103002)]
    for day, category, credits, cash, vip, liveries in (
            (2, "Liveries", 0, 0, 0, liveries), (3, "Cash", 0, 15, 0, []), (5, "Credits", 20, 0, 30, []),
            (7, "Cash", 0, 25, 0, [])):
        yield f"day{day}", {"Category": category, "Date": f"{{weekday:{day}}}", "DiscountCreditValue": credits,
                            "DiscountCashValues": cash, "Liveries": liveries, "IsVip": False,
                            "VIPDiscountCreditValue": vip}


CURRENCY, BUNDLE = range(2)
CAR_CLASS = 1                # the condition's type
PRO = 3                      # the league, as documents count them


def league_prizes(value, points, prizes):
    """What a league's teams collect: the money grows with the league."""
    scaled = [(kind, name, amount * (6 - value) if name == "SOFT" else amount) for kind, name, amount in prizes]
    return {"Id": f"league{value}", "Types": [kind for kind, _, _ in scaled], "Data": [name for _, name, _ in scaled],
            "Value": [amount for _, _, amount in scaled], "MinPointsToUnlock": points}


def event(name, races, points, prizes, category=None, higher=None):
    """A better score in a race replaces the old one, and the sum leads to the prizes. Only the highest step that a team
    has reached is paid at once, so the steps lie further apart than one race can take it. `higher` are the prizes from the
    Pro league on, where they differ."""
    return {"_id": name, "unlockMode": int(races[-1]["MinPointsToUnlock"] > 0), "firstTryFree": True,
            "startDate": "2024-01-01T00:00:00Z", "endDate": "2024-01-01T00:00:00Z", "races": races, "rewardsGlobal": [],
            "leagueRewards": [league_prizes(value, points, higher if higher and value <= PRO else prizes)
                              for value in range(1, 6)],
            "Conditions": [] if category is None else [{"LeagueType": 0, "Type": CAR_CLASS, "Info": str(category)}]}


def event_races(name, kind, first, count, fee, opens=0):
    """On places in turn, each opened by so many points more than the last one."""
    return [{"Id": f"{name}{race + 1}", "CircuitId": CIRCUITS[(first + race) % len(CIRCUITS)][kind], "EntryFee": fee,
             "EntryFeeCurrency": "SOFT", "MinPointsToUnlock": race * opens, "BestLapBonusPoint": True,
             "FixedWeather": [], "LapChangeNb": []} for race in range(count)]


def events():
    """A weekend for everybody, a day for one class of cars, and some with a look of their own."""
    yield ENDURANCE_SERIES, event(
        ENDURANCE_SERIES, event_races(ENDURANCE_SERIES, "endurance", 0, 5, 5000, opens=20), [25, 85, 145, 205],
        [(CURRENCY, "HARD", 15), (BUNDLE, "SILVER", 1), (CURRENCY, "HARD", 30), (CURRENCY, "HARD", 60)])
    for category, name in enumerate(DAILY_EVENTS):
        yield name, event(name, event_races(name, "sprint", 3 * category, 3, 2500), [12, 50, 88],
                          [(CURRENCY, "SOFT", 4000), (BUNDLE, "BRONZE", 1), (CURRENCY, "SOFT", 10000)], category)
    for category, name in enumerate(SPECIAL_EVENTS):
        prizes = [(CURRENCY, "SOFT", 6000), (BUNDLE, "SILVER", 1), (BUNDLE, "GOLD", 1), (CURRENCY, "SOFT", 20000)]
        higher = None
        if category == 0:
            prizes = [(CURRENCY, "SOFT", 4000), (BUNDLE, "BRONZE", 1), (BUNDLE, "SILVER", 1), (CURRENCY, "SOFT", 8000)]
            # Players leave GT4 within days. Here they collect its cars later, when new ones have become rare.
            higher = [prizes[0], (BUNDLE, "BLUEPRINT_GR_300", 1), *prizes[2:]]
        yield name, event(name, event_races(name, "sprint", category, 5, 2500), [15, 55, 95, 135], prizes, category,
                          higher)


def event_calendar():
    """When they run, in UTC. A week's days go to the first line that wants them; its events take turns. With a `Week`
    it comes once a month, in that one."""
    return [{"Events": SPECIAL_EVENTS[1:], "FirstDay": 1, "Days": 3, "Week": 3},
            {"Events": DAILY_EVENTS, "FirstDay": 3, "Days": 1, "Week": 0},
            {"Events": SPECIAL_EVENTS[:1], "FirstDay": 4, "Days": 2, "Week": 0},
            {"Events": [ENDURANCE_SERIES], "FirstDay": 6, "Days": 2, "Week": 0}]


def documents():
    for family, records in (
            ("metadata.newMilestone.newLevelMilestones", levels()),
            ("metadata.newMilestone.newLeagueMilestones", divisions()),
            ("metadata.quests", quests()), ("questsConstants", quest_constants()), ("metadata.seasons", seasons()),
            ("metadata.challenges", test_drives()),
            ("metadata.dailyRaceRewards", [("DailyRaceRewards", daily_races())]),
            ("metadata.calendar", [("_(CalendarContent)28_Start", calendar())]),
            ("metadata.discountCalendar", discounts()), ("metadata.racingEvents", events())):
        for name, record in records:
            yield f"{family}.{name}", record
