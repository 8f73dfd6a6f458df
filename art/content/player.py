"""The starting save of a new player, in the form in which the backend answers with it."""

import json

from constants import BUILDINGS, prices_of

LIVERY_PRICES = [80, 120, 180, 260, 360]        # credits, by car category
BUILT = ("FACTORY", "CHASSIS")


def slots(building):
    """1 for each slot that must be bought; buildings without slots have one entry."""
    return [int(price > 0) for price in prices_of(building)] or [-1]


def starting_save():
    player = {
        "PlayerId": "", "Name": "", "Currencies": {"SOFT": 0, "HARD": 60, "TRADETOKEN": 4}, "League": 5, "Division": 4,
        "Level": 1, "Xp": 0, "TipIndex": 0, "Stats": "", "Logo": "", "TeamId": "",
        "TutorialProgression": "LOAD_FIRSTRACE", "LastToken": "1970-01-01T00:00:00Z", "PlayerDailyRaces": [],
        "DailyTradeAvailable": True, "ReachedMilestones": ["Level 1"], "BoughtOffers": [], "PayToPlayCars": [],
        "CarsInReserve": [], "BlockList": [], "RacesPerCar": {},
        "BuildingLevels": [int(building in BUILT) for building in BUILDINGS],
        "BuildingSlots": {building: slots(building) for building in BUILDINGS}, "QuestsProgress": [],
        "SelectedFlag": "GB", "PurchasedCars": [], "OwnedLiveries": [], "UsedLiveries": [],
        "JokersPerCarCategory": [0] * 5, "LeaguePoints": 0, "LpPerCategory": [0] * 5, "RankedWinStreak": 0,
        "WinStreak": 0, "OpenCardDraft": 0, "CardDraftRarityIndex": 0, "TotalRankedRaces": 0, "Season": "{season}",
        "SlotToEquip": [], "BetterCards": [], "CardsToUpgrade": [], "DailyOffersData": [], "PreviousOpponents": [],
        "iapBuyList": [], "specialEventWelcomePopupList": [], "TotalRaceCompetedDetail": {"0": 0, "1": 0},
        "SponsorUsedToday": 0}
    # Sold for money as long as its offer runs: as its car's fourth one it would stay hidden otherwise.
    sold = {"101504": {"StartDate": "2026-01-01T00:00:00Z", "EndDate": "2100-01-01T00:00:00Z", "Stores": ["All"]}}
    prices = {"_liveryPricesByCategory": LIVERY_PRICES, "_liveryDiscounts": {}, "_storeExclusiveLiveries": sold}
    return {"Player": player, "LiveryPrices": json.dumps(prices), "CalendarId": "", "CalendarDay": 0}
