"""The item catalogue ("metadata.allItems"), the drivers' racing records, and the boosters that the cards come in."""

import cars
from levelling import BLUEPRINT, COMMON, EPIC, LEVELS, RARE
from tables import Table

LEAGUES = ["Rookie", "Challenger", "Pro", "Elite", "Legends"]      # by the car category that each drives, GT4 to HYP
RELEASED = "2024-01-01"
MOST_DIFFERENT = 8                                                  # cards of a rarity in a booster
WEIGHT = {COMMON: 10, RARE: 6, EPIC: 3, BLUEPRINT: 3}
POOLS = {"CHASSIS": "FACTORY", "ENGINE": "FACTORY", "AERO": "FACTORY"}   # building by card type, where they differ

DRIVERS = Table("drivers", texts=("short",))
BOOSTERS = Table("boosters", texts=LEAGUES)


def LeagueValue(league):
    """The number that documents give a league: 5 for Rookie to 1 for Legends."""
    return 5 - league


def LeagueOf(division):
    """The league of a division's name, L4D3 being Rookie's third."""
    return 4 - int(division[1])


def Pools(card_type, league):
    """The booster pools that hold a card: those of its league and all above, for every card and for its building."""
    building = POOLS.get(card_type, card_type)
    names = [LEAGUES[above].upper() for above in range(league, 5)]
    return names + [f"{building}_{name}" for name in names if card_type not in ("Car", "Joker")]


def ParseStats(text):
    return [(name, int(value)) for name, value in (part.split() for part in text.split(","))]


def Card(number, kind, role, name, rarity, stats, bundles, category=-1):
    return {"ID": number, "ItemType": kind, "ItemSubCategory": role, "Gtcategory": category, "Name": name,
            "CardRarity": rarity, "Weight": WEIGHT[rarity], "Inactive": False, "Date": RELEASED,
            "ItemStats": [{"Name": stat, "Value": value} for stat, value in stats], "BundleId": bundles}


def Catalogue():
    for category in range(5):
        yield Card(100 + category, "Joker", "Blue_print", f"Joker {cars.CATEGORIES[category]}", BLUEPRINT, [],
                   Pools("Joker", category), category)
    for car in cars.CARS:
        yield Card(car["id"], "Car", "Blue_print", car["name"], car["rarity"], cars.Stats(car),
                   Pools("Car", max(car["gt"] - 1, 0)), car["gt"]) | {"Inactive": car["season"] == 1}
    for row in Table("cards"):
        yield Card(row["id"], row["type"], row["role"], row["name"], row["rarity"], ParseStats(row["stats"]),
                   [row["from"], *Pools(row["type"], LeagueOf(row["from"]))])
    for row in DRIVERS:
        stats = [("Velocity", row["velocity"]), ("Overtaking", row["overtaking"]), ("Defending", row["defending"]),
                 ("Tire_Management", row["tyres"])]
        yield Card(row["id"], "DRIVER", "DRIVER", row["name"], row["rarity"], stats,
                   [row["from"], *Pools("DRIVER", LeagueOf(row["from"]))])
    for row in Table("sponsors"):
        stats = [("DOLLARS_PER_RACE_POINT", row["per point"]), ("OBJECTIVE_INCOME", row["objective"]),
                 ("OBJECTIVE_DRIVER", row["cars"]), ("OBJECTIVE_POSITION", row["place"])]
        yield Card(row["id"], "MARKETING", "SPONSOR", row["name"], row["rarity"], stats,
                   [row["from"], *Pools("MARKETING", LeagueOf(row["from"]))])


CARDS = sorted(Catalogue(), key=lambda card: card["ID"])


def Boosters():
    for row in BOOSTERS:
        for league, column in enumerate(LEAGUES):
            common, rare, epic, blueprint = (int(count) for count in row[column].split())
            pool = column.upper() if row["pool"] == "ALL" else f"{row['pool']}_{column.upper()}"
            yield {"ID": 10 * BOOSTERS.index(row) + LeagueValue(league), "Name": row["name"],
                   "League": LeagueValue(league), "BundleId": pool, "Total": common + rare + epic + blueprint,
                   "Commune": common, "UniqueCommune": Unique(row, common),
                   "Rare": rare, "UniqueRare": Unique(row, rare), "Epic": epic, "UniqueEpic": Unique(row, epic),
                   "Blueprint": blueprint, "UniqueBlueprint": min(blueprint, 1),
                   "Gtcategory": min(league + 1, 4) if row["gt"] == "best" else row["gt"]}


def Unique(booster, count):
    """Several copies of few cards, so that a booster leads to an upgrade; a draft offers a choice."""
    return count if booster["name"].startswith("DRAFT_") else min(-(-count // 3), MOST_DIFFERENT)


def Bundles():
    for league, name in enumerate(LEAGUES):
        held = {rarity: [card["ID"] for card in CARDS if name.upper() in card["BundleId"]
                         and card["CardRarity"] == rarity and card["ItemType"] not in ("Car", "Joker")]
                for rarity in (COMMON, RARE, EPIC)}
        yield {"BundleId": name.upper(), "league": LeagueValue(league), "division": 0, "thematic": False,
               "Common": held[COMMON], "Rare": held[RARE], "Epic": held[EPIC], "Legendary": [], "Blueprint": []}


def BlueprintOdds(league):
    """The chance of each rarity among the cars that the league's boosters hold blueprints of."""
    weights = [sum(WEIGHT[rarity] for car in cars.GATHERED
                   if car["gt"] in (league, league + 1) and car["rarity"] == rarity)
               for rarity in (COMMON, RARE, EPIC)]
    return [round(weight / sum(weights), 3) for weight in weights]


def Documents():
    for card in CARDS:
        yield f"metadata.allItems.{card['ID']}", card
    for row in DRIVERS:
        yield f"items.driver.{row['id']}", {"_item": {
            "Id": row["id"], "Name": row["name"], "ShortName": row["short"], "Velocity": row["velocity"],
            "Overtaking": row["overtaking"], "Defending": row["defending"], "TireManagement": row["tyres"]}}
    yield "metadata.cardSimulator.data", {"data": LEVELS}
    for booster in Boosters():
        yield f"metadata.booster.{booster['Name']}_{booster['League']}", booster
    bundles = list(Bundles())
    for bundle in bundles:
        yield f"metadata.bundles.{bundle['BundleId']}", bundle
    # The prize wheel draws from this one when no other serves.
    yield "metadata.bundles.LVL2", bundles[0] | {"BundleId": "LVL2", "league": 0, "thematic": True}
    for division in Table("divisions"):
        league = LeagueOf(division["id"])
        common, rare, epic = BlueprintOdds(league)
        yield f"metadata.blueprintDropRates.{division['id']}", {
            "league": str(LeagueValue(league)), "division": division["id"][3], "common": common, "rare": rare,
            "epic": epic}
