"""The economy's constants, the shop and the rewards that stand in one document each, their value as JSON text."""

import json

from cards import LEAGUES
from cars import BLUEPRINTS, CARS
from levelling import GROWTH
from tables import read_table

BUILDINGS = ["EMPTY", "FACTORY", "DRIVER", "RACING_CREW", "MARKETING", "RECYCLING", "HUMAN_RESOURCES", "CHASSIS",
             "AERODYNAMICS", "ENGINE", "RESEARCH", "FIRST_DRIVER", "SECOND_DRIVER", "TRAINING", "SPONSOR",
             "MERCHANDISING", "PITLANE_CREW", "RACE_INTEL", "RESEARCH_TEAM", "RECRUITMENT", "STAFF", "LASTENUM"]

SLOTS = read_table("slots")

RACE = {"entryFee": [2000, 2500, 3000, 3500, 4000], "reward": [4000, 5000, 6000, 7000, 8000],
        "loseCups": [-20, -30, -30, -30, -40], "winCups": [40, 35, 35, 30, 30], "pointsLimit": [600] * 5}
# An endurance race takes 1.7 times as long.
ENDURANCE = RACE | {"entryFee": [3500, 4500, 5000, 6000, 7000], "reward": [7000, 9000, 10000, 12000, 14000]}

# What a bar of each stat is full at: on a card, and for a whole department. The unit follows the value.
STATS = [("Acceleration", "", 200, 250), ("Top_Speed", "", 200, 250), ("Reliability", "", 200, 250),
         ("Handling", "", 200, 250),
         ("Acceleration_multiplier", "%", 15, 30), ("Top_Speed_multiplier", "%", 15, 30),
         ("Reliability_multiplier", "%", 15, 30), ("Handling_multiplier", "%", 15, 30), ("PIMax", "", 700, 700),
         ("Velocity", "", 130, 200), ("Overtaking", "", 130, 200), ("Defending", "", 130, 200),
         ("Tire_Management", "", 130, 200), ("Pit_Stop_Time", "%", 40, 80), ("Car_Setup", "%", 30, 100),
         ("Data_Accuracy", "%", 40, 100), ("Weather_Forecast", "%", 80, 100), ("Boost_Rare", "%", 15, 60),
         ("Boost_Epic", "%", 8, 30), ("Time_Research", "%", 15, 60), ("DAILY_INCOME", "", 15000, 60000),
         ("CAPACITY", "", 700, 3000), ("DAILY_INCOME_multiplier", "%", 30, 60), ("CAPACITY_multiplier", "%", 30, 60),
         ("DOLLARS_PER_RACE_POINT", "", 200, 32000), ("DOLLARS_PER_RACE_POINT_multiplier", "%", 30, 60),
         ("OBJECTIVE_INCOME", "", 10000, 30000), ("OBJECTIVE_INCOME_multiplier", "%", 30, 60),
         ("OBJECTIVE_DRIVER", "", 2, 2), ("OBJECTIVE_POSITION", "", 14, 14)]


def prices_of(building):
    return [slot["price"] for slot in SLOTS if slot["building"] == building]


def slot_prices():
    """One entry for each building in the order of their numbers, the end marker left out."""
    return [{building: [{"value": price, "currencyId": "soft"} for price in prices_of(building)]}
            for building in BUILDINGS[:-1]]


def division_points():
    """For each league below the top one: where its higher divisions begin, then where the next league does."""
    divisions = read_table("divisions")
    return [[division["points"] for place, division in enumerate(divisions) if place and
             divisions[place - 1]["id"].startswith(f"L{4 - league}")] for league in range(4)]


def cloud_code_constants():
    yield "FastTrackingCostPerHour", 10
    yield "payToPlayParameters", [{"dataSprint": RACE, "dataEndurance": ENDURANCE,
                                   "dataBonusLeaguePoints": {"loseCups": [0] * 5, "winCups": [0] * 5}}]
    yield "EndRaceRewards", {"RacePointsSprint": [20, 17, 14, 12, 10, 9, 8, 7, 6, 5, 4, 3, 2, 0],
                             "RacePointsEndurance": [30, 26, 22, 20, 16, 14, 12, 10, 8, 6, 5, 4, 3, 0]}
    yield "pricePerBlueprint", [150, 350, 750]
    yield "TradeStorePrices", [1, 1, 1, 1]
    yield "cardUpgradeStats", GROWTH
    yield "buildingSlotPrices", slot_prices()
    yield "blueprintsForCar", BLUEPRINTS
    yield "StatConstants", [{"StatName": name, "unit": unit, "cardScale": card, "buildingScale": building}
                            for name, unit, card, building in STATS]
    yield "DivisionsPerLeague", [0, 4, 5, 5, 9, 1]
    yield "DivisionPromotionPointsCondition", division_points()
    yield "MissingBlueprintsThreshold", [2, 3, 3, 4, 5]
    yield "MatchmakingRules", {"WinStreakPointsDelta": 40}
    yield "WheelRewards", wheel()
    yield "AdStreakRewards", [ad_streak(league) for league in range(5)]
    # Read by the backend alone: experience by the better car's place, and the rarity of the card draft by league.
    yield "DrawParameters", {"xp": [150, 140, 130, 122, 114, 107, 100, 94, 88, 82, 77, 72, 68, 64],
                             "cardDraftRarity": [1, 1, 100, 2, 100]}


def league_rewards():
    """What staff's reward test gives for each place: races of the game itself pay by category and sponsors."""
    constants = dict(cloud_code_constants())
    points = constants["EndRaceRewards"]["RacePointsSprint"]
    for league, reward in enumerate(RACE["reward"]):
        yield {"LeagueType": 5 - league, "RewardMapping": {
            str(place): {"Bundles": [], "Cash": reward * scored // points[0], "Points": scored, "XP": xp}
            for place, (scored, xp) in enumerate(zip(points, constants["DrawParameters"]["xp"]), 1)}}


def cash(amount):
    return {"CurrencyId": "SOFT", "Amount": amount}


def credits(amount):
    return {"CurrencyId": "HARD", "Amount": amount}


def pack(name, amount=1):
    return {"BoosterId": name, "Amount": amount}


def wheel():
    """Six slots, two of them from the rare pools; one row for each league."""
    rows = {"rareRewardSlots": 2, "FreeRewards": [], "FreeRareRewards": [], "PaidRewards": [], "PaidRareRewards": []}
    for league in range(5):
        scale = league + 1
        rows["FreeRewards"].append([cash(3000 * scale), cash(5000 * scale), cash(8000 * scale), credits(10),
                                    credits(15), {"CurrencyId": "TRADETOKEN", "Amount": 2}, pack("BRONZE")])
        rows["FreeRareRewards"].append([credits(50), pack("SILVER"), pack("RANDOMTHEMATIC"),
                                        pack(f"RANDOMBLUEPRINT_{league}", 2)])
        rows["PaidRewards"].append([cash(20000 * scale), cash(30000 * scale), credits(60), credits(90),
                                    pack("SILVER"), pack("RANDOMTHEMATIC")])
        rows["PaidRareRewards"].append([pack("GOLD"), pack("RANDOMEPIC", 2), credits(250),
                                        pack(f"RANDOMBLUEPRINT_{min(league + 1, 4)}", 4)])
    return rows


def ad_streak(league):
    return [{"rewardType": "CASH", "quantity": str(1500 * (league + 1))}, {"rewardType": "CREDITS", "quantity": "5"},
            {"rewardType": "CASH", "quantity": str(3000 * (league + 1))}, {"rewardType": "CREDITS", "quantity": "10"},
            {"rewardType": "BOOSTER", "ID": "BRONZE", "quantity": "1"}]


def offer(item, kind, name, picture, cost, currency, amount, booster="", promo=0, popular=False):
    return {"ItemId": item, "offer": kind, "Name": name, "BoosterId": booster, "CardId": 0, "SpriteId": picture,
            "Cost": cost, "Currency": currency, "Amount": amount, "Promo": promo, "MostPopular": popular}


BOOSTER, CREDITS, CASH, TOKENS, SEASON_CAR, LIVERY, CAR = 2, 3, 4, 5, 7, 8, 10
BLUEPRINT_PACKS = [("BLUEPRINT_GR_300", 260), ("BLUEPRINT_GR_400", 420), ("BLUEPRINT_GR_600", 620),
                   ("BLUEPRINT_GR_750", 760), ("BLUEPRINT_HYP", 1200)]
THEMES = ["THEMATIC_FACTORY", "THEMATIC_DRIVER", "THEMATIC_MARKETING", "THEMATIC_RACING_CREW", "THEMATIC_RESEARCH"]


def standard_items():
    for name, price in BLUEPRINT_PACKS:
        yield offer(name, BOOSTER, "Blueprint_booster", "Booster_" + name.lower(), price, "HARD", 1, name)
    for name in THEMES:
        yield offer(name, BOOSTER, name.capitalize() + "_booster", "Booster_" + name.lower(), 0, "HARD", 1, name)
    yield offer("com.vxm.torvane.300credits", CREDITS, "Credits_handful", "Credit_small", 0, "", 300)
    yield offer("com.vxm.torvane.1000credits", CREDITS, "Credits_case", "Credit_medium", 0, "", 1000, promo=10,
                popular=True)
    yield offer("com.vxm.torvane.2500credits", CREDITS, "Credits_safe", "Credit_large", 0, "", 2500, promo=24)
    yield offer("cash_1", CASH, "Cash_envelope", "Cash_small", 110, "HARD", 50000)
    yield offer("cash_2", CASH, "Cash_briefcase", "Cash_medium", 310, "HARD", 160000, promo=13, popular=True)
    yield offer("cash_3", CASH, "Cash_truck", "Cash_large", 900, "HARD", 550000, promo=34)
    yield offer("tokens_1", TOKENS, "Trade_tokens", "Tradetoken_single", 40, "HARD", 4)


def daily_offers():
    """What the shop offers each day: a gift, one for subscribers, and cards of the rarities named. Each second one of these
    is a card that the player uses."""
    slots = [(1, ["COMMON"]), (1, ["COMMON"]), (1, ["COMMON"]), (3, ["RARE"]), (1, ["COMMON"]), (8, ["RARE"]),
             (5, ["BLUEPRINT"]), (12, ["EPIC"]), (10, ["BLUEPRINT"])]
    amounts = {"Common": [8, 16, 30, 50, 80], "Rare": [4, 8, 14, 24, 40], "Epic": [1, 1, 2, 2, 3], "Legendary": [0] * 5,
               "Blueprint": [1, 1, 2, 2, 2]}            # at most, by league from Rookie; at least half of that
    quantities = [{"league": 5 - league, "divisions": [
        {"division": int(division["id"][3]), **{rarity: {"min": (most[league] + 1) // 2, "max": most[league]}
                                               for rarity, most in amounts.items()}}
        for division in read_table("divisions") if division["id"].startswith(f"L{4 - league}")]} for league in range(5)]
    return {
        "daysBlueprintCanAppear": ["Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday", "Sunday"],
        "BlueprintAppearanceProbability": 100,
        "CardQuantity": quantities,
        "SlotParameters": [{"minLevel": level, "rarities": rarities} for level, rarities in slots],
        "CardPrice": {"Common": {"Soft": [300, 400, 550, 750], "Hard": []},
                      "Rare": {"Soft": [1500, 2200, 3000], "Hard": []},
                      "Epic": {"Soft": [20000, 30000, 45000], "Hard": []}, "Legendary": {"Soft": [], "Hard": []},
                      "Blueprint": {"Soft": [], "Hard": []}},
        "BlueprintPrice": [{"Soft": [], "Hard": prices} for prices in ([90, 110, 135], [220, 260, 310],
                                                                       [520, 600, 700])],
        "DailyGifts": gifts(1), "DailyVideoGifts": [video_gift(league, 1) for league in range(5)],
        "VipDailyGifts": gifts(3), "VipDailyVideoGifts": [video_gift(league, 3) for league in range(5)]}


def gifts(scale):
    """A week of gifts for each league, one list for each day."""
    def gift(currency, quantity, booster=""):
        return [{"Currency": currency, "Quantity": quantity, "BoosterId": booster, "CardId": 0, "JokerBlueprint": -1}]
    return [{"league": 5 - league, "weekSeries": [
        gift("SOFT", 1000 * scale * (league + 1)), gift("HARD", 5 * scale), gift("SOFT", 1500 * scale * (league + 1)),
        gift("HARD", 5 * scale), gift("SOFT", 2000 * scale * (league + 1)), gift("HARD", 10 * scale),
        gift("", 1, "BRONZE")]} for league in range(5)]


def video_gift(league, scale):
    return {"Name": "Cash_envelope", "league": 5 - league, "Currency": "SOFT", "Quantity": 1, "CardId": "",
            "Amount": 1500 * scale * (league + 1), "Offer": CASH, "SpriteId": "Cash_small", "BoosterId": "",
            "ItemId": "DailyVideoOffer", "Cost": 0, "UnitPrices": []}


CAR_OFFERS = {5: [1030, 1011], 4: [1021, 1017], 3: [1023, 1022], 2: [1026, 1025], 1: [1033, 1034]}
# The player can race them now, or from the next league on.
SEASON_CARS = {"seasonkingfisher": [5, 4], "seasonverglas": [3, 2, 1]}


def timed_offer(item, kind, leagues=(), cost=0, payouts=()):
    return {"ItemId": item, "offer": kind, "startTime": "", "endTime": "", "Cost": cost, "Currency": "HARD",
            "payouts": list(payouts), "availableCountry": [], "availableLeagues": list(leagues), "Rule": "",
            "isInCarousel": 1, "isModulableOffer": int(kind == SEASON_CAR)}


def timed_offers():
    """Of each kind one runs each season, by turns: a car, whose cost is that of each blueprint, a livery, and a car of
    the season."""
    for league, offered in CAR_OFFERS.items():
        for car in offered:
            rarity = next(row["rarity"] for row in CARS if row["id"] == car)
            yield timed_offer(f"car_{car}", CAR, [league], [120, 280, 600][rarity],
                              [{"type": "Item", "subtype": "CAR", "data": str(car)}])
    for name in ("liverywren", "rezivudazozezara720r"):
        yield timed_offer(f"com.vxm.torvane.{name}", LIVERY)
    for name, leagues in SEASON_CARS.items():
        yield timed_offer(f"com.vxm.torvane.{name}", SEASON_CAR, leagues)


def shop():
    yield "DailyOffersParameters", daily_offers()
    yield "TimedOffers", list(timed_offers())
    yield "LiveryDiscount", {"DiscountValue": 20, "DiscountId": "DailyLiveries"}
    yield "StandardItems", list(standard_items())
    yield "ShopConstants", {"directPurchaseMaxSoft": 30000, "directPurchaseHardPrice": 70}
    # By the number that documents give a league; entry 0 is a player without one.
    prices = {"THEMATIC_FACTORY": 90, "THEMATIC_DRIVER": 90, "THEMATIC_MARKETING": 80, "THEMATIC_RACING_CREW": 80,
              "THEMATIC_RESEARCH": 70}
    yield "ThematicBoosterPricePerLeague", {
        name: [price, *(price + 20 * league for league in reversed(range(len(LEAGUES))))]
        for name, price in prices.items()}


def documents():
    for group, values in (("cloudCodeConstants", cloud_code_constants()), ("shop", shop()),
                          ("dailyWinsConstants", [("rewardBundles", ["BRONZE"] * 3 + ["SILVER"] * 3 + ["GOLD"] * 3)])):
        for name, value in values:
            yield f"metadata.{group}.{name}", {"Name": name, "data": json.dumps(value, separators=(",", ":"))}
