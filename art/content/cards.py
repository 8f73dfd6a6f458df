"""The item catalogue ("metadata.allItems"), the drivers' racing records, and the boosters that the cards come in."""

import cars
from levelling import BLUEPRINT, COMMON, EPIC, LEVELS, RARE
from tables import read_table

LEAGUES = ["Rookie", "Challenger", "Pro", "Elite", "Legends"]      # by the car category that each drives, GT4 to HYP
RELEASED = "2024-01-01"
MOST_DIFFERENT = 8                                                  # cards of a rarity in a booster
WEIGHT = {COMMON: 10, RARE: 6, EPIC: 3, BLUEPRINT: 3}
POOLS = {"CHASSIS": "FACTORY", "ENGINE": "FACTORY", "AERO": "FACTORY"}   # building by card type, where they differ

DRIVERS = read_table("drivers", texts=("short",))
BOOSTERS = read_table("boosters", texts=LEAGUES)


def league_value(league):
    """The number that documents give a league: 5 for Rookie to 1 for Legends."""
    return 5 - league


def league_of(division):
    """The league of a division's name, L4D3 being Rookie's third."""
    return 4 - int(division[1])


def pools_with(card_type, league):
    """The booster pools that hold a card: those of its league and all above, for every card and for its building."""
    building = POOLS.get(card_type, card_type)
    names = [LEAGUES[above].upper() for above in range(league, 5)]
    return names + [f"{building}_{name}" for name in names if card_type not in ("Car", "Joker")]


def parse_stats(text):
    return [(name, int(value)) for name, value in (part.split() for part in text.split(","))]


def make_card(number, kind, role, name, rarity, stats, bundles, category=-1):
    return {"ID": number, "ItemType": kind, "ItemSubCategory": role, "Gtcategory": category, "Name": name,
            "CardRarity": rarity, "Weight": WEIGHT[rarity], "Inactive": False, "Date": RELEASED,
            "ItemStats": [{"Name": stat, "Value": value} for stat, value in stats], "BundleId": bundles}


def catalogue():
    for category in range(5):
        yield make_card(100 + category, "Joker", "Blue_print", f"Joker {cars.CATEGORIES[category]}", BLUEPRINT, [],
                        pools_with("Joker", category), category)
    for car in cars.CARS:
        yield make_card(car["id"], "Car", "Blue_print", car["name"], car["rarity"], cars.stats(car),
                        pools_with("Car", max(car["gt"] - 1, 0)), car["gt"]) | {"Inactive": car["season"] == 1}
    for row in read_table("cards"):
        yield make_card(row["id"], row["type"], row["role"], row["name"], row["rarity"], parse_stats(row["stats"]),
                        [row["from"], *pools_with(row["type"], league_of(row["from"]))])
    for row in DRIVERS:
        stats = [("Velocity", row["velocity"]), ("Overtaking", row["overtaking"]), ("Defending", row["defending"]),
                 ("Tire_Management", row["tyres"])]
        yield make_card(row["id"], "DRIVER", "DRIVER", row["name"], row["rarity"], stats,
                        [row["from"], *pools_with("DRIVER", league_of(row["from"]))])
    for row in read_table("sponsors"):
        stats = [("DOLLARS_PER_RACE_POINT", row["per point"]), ("OBJECTIVE_INCOME", row["objective"]),
                 ("OBJECTIVE_DRIVER", row["cars"]), ("OBJECTIVE_POSITION", row["place"])]
        yield make_card(row["id"], "MARKETING", "SPONSOR", row["name"], row["rarity"], stats,
                        [row["from"], *pools_with("MARKETING", league_of(row["from"]))])


CARDS = sorted(catalogue(), key=lambda card: card["ID"])


def boosters():
    for row in BOOSTERS:
        for league, column in enumerate(LEAGUES):
            common, rare, epic, blueprint = (int(count) for count in row[column].split())
            pool = column.upper() if row["pool"] == "ALL" else f"{row['pool']}_{column.upper()}"
            yield {"ID": 10 * BOOSTERS.index(row) + league_value(league), "Name": row["name"],
                   "League": league_value(league), "BundleId": pool, "Total": common + rare + epic + blueprint,
                   "Commune": common, "UniqueCommune": unique(row, common),
                   "Rare": rare, "UniqueRare": unique(row, rare), "Epic": epic, "UniqueEpic": unique(row, epic),
                   "Blueprint": blueprint, "UniqueBlueprint": min(blueprint, 1),
                   "Gtcategory": min(league + 1, 4) if row["gt"] == "best" else row["gt"]}


def unique(booster, count):
    """Several copies of few cards, so that a booster leads to an upgrade; a draft offers a choice."""
    return count if booster["name"].startswith("DRAFT_") else min(-(-count // 3), MOST_DIFFERENT)


def league_bundles():
    for league, name in enumerate(LEAGUES):
        held = {rarity: [card["ID"] for card in CARDS if name.upper() in card["BundleId"]
                         and card["CardRarity"] == rarity and card["ItemType"] not in ("Car", "Joker")]
                for rarity in (COMMON, RARE, EPIC)}
        yield {"BundleId": name.upper(), "league": league_value(league), "division": 0, "thematic": False,
               "Common": held[COMMON], "Rare": held[RARE], "Epic": held[EPIC], "Legendary": [], "Blueprint": []}


def blueprint_odds(league):
    """The chance of each rarity among the cars that the league's boosters hold blueprints of."""
    weights = [sum(WEIGHT[rarity] for car in cars.GATHERED
                   if car["gt"] in (league, league + 1) and car["rarity"] == rarity)
               for rarity in (COMMON, RARE, EPIC)]
    return [round(weight / sum(weights), 3) for weight in weights]


def documents():
    for card in CARDS:
        yield f"metadata.allItems.{card['ID']}", card
    for row in DRIVERS:
        yield f"items.driver.{row['id']}", {"_item": {
            "Id": row["id"], "Name": row["name"], "ShortName": row["short"], "Velocity": row["velocity"],
            "Overtaking": row["overtaking"], "Defending": row["defending"], "TireManagement": row["tyres"]}}
    yield "metadata.cardSimulator.data", {"data": LEVELS}
    for booster in boosters():
        yield f"metadata.booster.{booster['Name']}_{booster['League']}", booster
    bundles = list(league_bundles())
    for bundle in bundles:
        yield f"metadata.bundles.{bundle['BundleId']}", bundle
    # The prize wheel draws from this one when no other serves.
    yield "metadata.bundles.LVL2", bundles[0] | {"BundleId": "LVL2", "league": 0, "thematic": True}
    for division in read_table("divisions"):
        league = league_of(division["id"])
        common, rare, epic = blueprint_odds(league)
        yield f"metadata.blueprintDropRates.{division['id']}", {
            "league": str(league_value(league)), "division": division["id"][3], "common": common, "rare": rare,
            "epic": epic}
