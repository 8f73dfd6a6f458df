"""The English texts that belong to the content: names of cards, boosters, quests and stats, and the tips."""

import cards
import cars
import progress
from tables import read_table

TIPS = read_table("tips", texts=("levels",))

STATS = {"ACCELERATION": "Acceleration", "TOP_SPEED": "Top speed", "RELIABILITY": "Reliability", "HANDLING": "Handling",
         "PIMAX": "Performance ceiling", "VELOCITY": "Pace", "OVERTAKING": "Overtaking", "DEFENDING": "Defending",
         "TIRE_MANAGEMENT": "Tyre management", "PIT_STOP_TIME": "Pit stop time", "CAR_SETUP": "Car set-up",
         "DATA_ACCURACY": "Data accuracy", "WEATHER_FORECAST": "Weather forecast", "BOOST_RARE": "Chance of rare cards",
         "BOOST_EPIC": "Chance of epic cards", "TIME_RESEARCH": "Shorter research", "DAILY_INCOME": "Daily income",
         "CAPACITY": "Income per race", "DOLLARS_PER_RACE_POINT": "Points, at best",
         "OBJECTIVE_INCOME": "Objective", "OBJECTIVE_DRIVER": "Cars", "OBJECTIVE_POSITION": "Position"}
# Where what a card adds is called otherwise than what it adds to.
BONUSES = {"DOLLARS_PER_RACE_POINT": "Cash per race point"}

ROLES = {"DRIVER": "Driver", "SIMULATOR": "Simulator", "SPORT_ROOM": "Gym", "TRAINING_RACE": "Training race",
         "SPORT_COACH": "Racing coach", "STRATEGY_LEARNING": "Strategy course", "RELAX_ROOM": "Rest room",
         "PHYSIOTHERAPIST": "Physiotherapist", "MENTAL_COACH": "Mental coach",
         "BUSINESS_DEVELOPER": "Business developer", "MARKETING_DEVELOPER": "Marketing developer",
         "PUBLIC_RELATION": "Public relations", "SPONSOR": "Sponsor", "MERCHANDISING": "Merchandise",
         "HEAD_OF_CHASSIS": "Head of chassis", "SUSPENSION": "Suspension", "BRAKE": "Brakes", "STEERING": "Steering",
         "HEAD_OF_ENGINE": "Head of engines", "ENGINE_BLOCK": "Engine block", "EXHAUST": "Exhaust",
         "GEARBOX": "Gearbox", "HEAD_OF_AERO": "Head of aerodynamics", "REAR_WING": "Rear wing",
         "FRONT_SPOILER": "Front spoiler", "DIFFUSER": "Diffuser", "PITSTOP_CREW": "Pit crew",
         "TYRE_ENGINEER": "Tyre engineer", "STRATEGY_MANAGER": "Strategist", "METEOROLOGIST": "Meteorologist",
         "CHASSIS_ENGINEER": "Chassis engineer", "ENGINE_ENGINEER": "Engine engineer",
         "AERO_ENGINEER": "Aerodynamics engineer", "BRAKE_ENGINEER": "Brake engineer",
         "DRIVER_ENGINEER": "Race engineer", "RESEARCHER": "Researcher", "RESEARCHER_CHASSIS": "Chassis researcher",
         "RESEARCHER_ENGINE": "Engine researcher", "RESEARCHER_AERO": "Aerodynamics researcher",
         "BLUE_PRINT": "Blueprint"}

GROUPS = {"DRIVER": "Drivers", "DRIVER_ENGINEER": "Race engineers", "DRIVER_COACH": "Coaches", "TRAINING": "Training",
          "CHASSIS": "Chassis", "ENGINE": "Engine", "AERODYNAMICS": "Aerodynamics", "FACTORY_HEAD": "Factory heads",
          "PUBLIC_RELATION": "Public relations", "SPONSOR": "Sponsors", "MERCHANDISING": "Merchandise",
          "PITLANE_CREW": "Pit lane crew", "RACE_INTELLIGENCE": "Race intelligence", "RESEARCH_TEAM": "Research team",
          "RECYCLING": "Recycling", "OTHER": "Others"}

BUILDINGS = {"FACTORY": "Factory", "DRIVER": "Drivers' centre", "RACING_CREW": "Racing crew", "MARKETING": "Marketing",
             "RECYCLING": "Recycling", "HUMAN_RESOURCES": "Human resources", "CHASSIS": "Chassis",
             "AERODYNAMICS": "Aerodynamics", "ENGINE": "Engine", "RESEARCH": "Research", "FIRST_DRIVER": "First driver",
             "SECOND_DRIVER": "Second driver", "TRAINING": "Training", "SPONSOR": "Sponsors",
             "MERCHANDISING": "Merchandising", "PITLANE_CREW": "Pit lane crew", "RACE_INTEL": "Race intelligence",
             "RESEARCH_TEAM": "Research team", "RECRUITMENT": "Recruitment", "STAFF": "Staff"}

BOOSTERS = {"STARTER": "Welcome Pack", "BRONZE": "Bronze Pack", "SILVER": "Silver Pack", "GOLD": "Gold Pack",
            "BLUEPRINT": "Blueprint Pack", "THEMATIC_FACTORY": "Factory Pack",
            "THEMATIC_DRIVER": "Drivers' Pack", "THEMATIC_MARKETING": "Marketing Pack",
            "THEMATIC_RACING_CREW": "Crew Pack", "THEMATIC_RESEARCH": "Research Pack",
            "BLUEPRINT_GR_300": "GT4 Blueprints", "BLUEPRINT_GR_400": "GT3 Blueprints",
            "BLUEPRINT_GR_600": "GT2 Blueprints", "BLUEPRINT_GR_750": "GTE Blueprints",
            "BLUEPRINT_HYP": "Hypercar Blueprints", "CHROME": "Chrome Pack",
            "DRAFT_COMMON": "Common Draft", "DRAFT_RARE": "Rare Draft",
            "DRAFT_EPIC": "Epic Draft", "DRAFT_BLUEPRINT": "Blueprint Draft"}

OFFERS = {"Credits_handful": "Handful of Credits", "Credits_case": "Case of Credits", "Credits_safe": "Safe of Credits",
          "Cash_envelope": "Envelope of Cash", "Cash_briefcase": "Briefcase of Cash", "Cash_truck": "Truck of Cash",
          "Trade_tokens": "Trade Tokens"}

# By objective: for a target of one, for a higher one, and both again for a first parameter above one. {0} is the
# target, {1} and {2} are the quest's parameters. None where the game never asks for the form.
QUESTS = {
    "FINISH_RACE": ("Finish a ranked race", "Finish {0} ranked races"),
    "FINISH_SPRINT": ("Finish a sprint race", "Finish {0} sprint races"),
    "FINISH_ENDURANCE": ("Finish an endurance race", "Finish {0} endurance races"),
    "WIN_RACE": ("Beat your rival in a ranked race", "Beat your rival in {0} ranked races"),
    "WIN_SPRINT": ("Beat your rival in a sprint race", "Beat your rival in {0} sprint races"),
    "WIN_ENDURANCE": ("Beat your rival in an endurance race", "Beat your rival in {0} endurance races"),
    "FINISH_TOP": ("Finish a race with a car in the top {2}", "Finish {0} races with a car in the top {2}",
                   "Finish a race with both cars in the top {2}", "Finish {0} races with both cars in the top {2}"),
    "WIN_TOP": ("Beat your rival with a car in the top {2}", "Beat your rival {0} times with a car in the top {2}",
                "Beat your rival with both cars in the top {2}",
                "Beat your rival {0} times with both cars in the top {2}"),
    "FINISH_SPRINT_PIT": ("Finish a sprint race with one stop for each car",
                          "Finish {0} sprint races with one stop for each car",
                          "Finish a sprint race with {1} stops for each car",
                          "Finish {0} sprint races with {1} stops for each car"),
    "FINISH_RACE_PTP": ("Finish a race with exactly {1} boosts on each car",
                        "Finish {0} races with exactly {1} boosts on each car"),
    "FINISH_DAILY_FEATURED": ({"one": "Finish a daily race", "other": "Finish {0} daily races"},),
    "WIN_DAILY_FEATURED": ("Win {0} daily races",),
    "BEST_LAP": ({"one": "Set the fastest lap of a race", "other": "Set the fastest lap of {0} races"},),
    "OPEN_BOOSTER": ("Open a pack", "Open {0} packs"),
    "PASS_TIER": (None, {"one": "Complete a step of the race pass", "other": "Complete {0} steps of the race pass"}),
    "COLLECT_CARD": (None, "Collect {0} cards"), "COLLECT_CARD_RARE": (None, "Collect {0} rare cards"),
    "COLLECT_CARD_EPIC": (None, "Collect {0} epic cards"),
    "COLLECT_SOFT": (None, "Earn {0:N0} <sprite name=CASH>"), "COLLECT_RACEPOINT": (None, "Collect {0:N0} race points"),
    "COLLECT_XP": (None, "Gain {0:N0} XP"), "COLLECT_CUPS": (None, "Win {0:N0} cups"),
    "COMPLETE_RESEARCH": (None, "Complete {0} research jobs"),
    "UPGRADE_CARD": ("Upgrade a card", "Upgrade {0} cards"),
    "UPGRADE_CARD_FACTORY": ("Upgrade a car part", "Upgrade {0} car parts"),
    "UPGRADE_CARD_DRIVER": ("Upgrade a driver or their staff", "Upgrade {0} drivers or their staff"),
    "UPGRADE_CARD_MARKETING": ("Upgrade a marketing card", "Upgrade {0} marketing cards"),
    "UPGRADE_CARD_CREW": ("Upgrade a crew member", "Upgrade {0} crew members"),
    "LAUNCH_RESEARCH": ("Start a research job", "Start {0} research jobs"),
    "COLLECT_DAILY_INCOME": ("Collect the daily income of your merchandise",),
    "REACH_DIVISION_UP": ("Reach the next division",), "FINISH_ONBOARDING": ("Finish the tutorial",)}
PREFIXES = ("CHALLENGE", "CHALLENGES", "CHALLENGE2", "CHALLENGES2")


def item_stats():
    yield from STATS.items()
    for card in cards.CARDS:
        for stat in card["ItemStats"]:
            name = stat["Name"].upper()
            if name.endswith("_MULTIPLIER"):
                stem = name.removesuffix("_MULTIPLIER")
                yield name, BONUSES.get(stem, STATS[stem])
    for place in range(1, 15):
        target = "Win" if place == 1 else f"Top {place}"
        yield f"SponsorObj_1_{place}", f"{target} with one car"
        yield f"SponsorObj_2_{place}", f"{target} with both cars"


def card_texts():
    for card in cards.CARDS:
        yield f"ItemType.{card['Name'].upper()}", card["Name"].replace("_", " ")
    for area, names in (("ItemStat", dict(item_stats())), ("ItemSubCat", ROLES), ("InventoryGroup", GROUPS),
                        ("BuildingName", BUILDINGS), ("BuildingNameFull", BUILDINGS)):
        for key, text in names.items():
            yield f"{area}.{key}", text
    for key, text in (("COMMON", "Common"), ("RARE", "Rare"), ("EPIC", "Epic"), ("LEGENDARY", "Legendary"),
                      ("BLUEPRINT", "Blueprint")):
        yield f"Rarity.{key}", text
    for category, text in enumerate(cars.CATEGORIES):
        yield f"CarCategory.{category}", text
    for livery, text in cars.LIVERY_NAMES.items():
        if text:
            yield f"LiveryName.{livery}", text
    for league, text in enumerate(reversed(cards.LEAGUES)):
        yield f"LeagueName.{league}", text
    yield "LeagueName.All", "{0} League"
    yield "League.DivisionFullName", "{0} {1}"
    yield "InventoryItem.CAR", "Car"


def shop_texts():
    for name, text in BOOSTERS.items():
        yield f"Shop.{name.capitalize()}_booster", text
    for name, text in OFFERS.items():
        yield f"Shop.{name}", text


def quest_texts():
    for objective, forms in QUESTS.items():
        for prefix, text in zip(PREFIXES, forms):
            if text:
                yield f"{prefix}.{objective}", text


def tip_texts():
    for tip in TIPS:
        yield f"TipTitle.{tip['id']}", tip["title"]
        yield f"TipContent.{tip['id']}", tip["text"]


def tables():
    yield "cards", dict(card_texts())
    yield "shopitems", dict(shop_texts())
    yield "quests", dict(quest_texts()) | dict(progress.quest_titles())
    yield "tips", dict(tip_texts())


def tips_database():
    """The tips of each span of levels over which the same ones are shown."""
    spans = {tip["id"]: [int(level) for level in tip["levels"].split("-")] for tip in TIPS if "-" in tip["levels"]}
    starts = sorted({first for first, _ in spans.values()} | {last + 1 for _, last in spans.values()})
    categories = [{"minLevel": first, "maxLevel": after - 1,
                   "tipsID": [name for name, (least, most) in spans.items() if least <= first <= most]}
                  for first, after in zip(starts, starts[1:])]
    return {"firstTutorialTip": "FirstRace", "secondTutorialTip": "TwoCars", "categories": categories}
