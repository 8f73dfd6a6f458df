"""The race's tuning ("metadata.configs.configs1"). Found with the race bench, which runs whole races from it."""

from cars import GATHERED, LIVERIES
from tables import read_table


def ramp(first, last):
    """One value for each division, the last being division 1."""
    return [round(first + (last - first) * step / 8, 2) for step in range(9)]


def by_league(name, values):
    """Values from Rookie (L5) to Legends (L1)."""
    return {f"{name}L{5 - league}": value for league, value in enumerate(values)}


def make_tyre(number, name, slope, levels, performance):
    return {"_id": number, "Name": name, "ShortName": name[0], "Levels": levels, "Slope": slope,
            "TirePerf": performance, "ReliabilityImpact": 0, "PitStopThreshold": [50, 30, 10]}


def drive_mode(number, name, acceleration, tyre, fuel, reliability):
    return {"id": number, "Name": name, "TireModifier": [tyre] * 4, "AccelModifier": acceleration,
            "ReliabilityModifier": reliability, "FuelModifier": fuel}


CONFIG = {
    "Race": {
        "CarBufferSize": 1, "EventBufferSize": 1, "FrameSkip": 8, "ReliabilityThreshold": 0,
        "ReliabilityCrashMaxRatio": 0.1, "PitStopReliability": 0, "MaxTyreWearReduction": 0.3,
        "LapMultiplier": [1, 1, 1], "TireRatio": [1, 0.4, 1], "GasRatio": [1, 1, 1], "ReliabilityRatio": [1, 1, 1],
        "NewPlayerBoostRatio": 1, "NewPlayerBoostRaceAmount": 0, "LeagueDifficulty": [], "RefillPercent": [0.6],
        "BoostCountMax": [1, 1, 2], "BoostMaxProba": [4, 3, 2], "PushMaxProba": [3, 2, 1],
        "BlockFirstPlacePush": [True] * 3, "ReliabilityRemainingThreshold": [0.35] * 3,
        "GasLapRemainingThreshold": [1] * 3, "TireDegradationThreshold": [0.3] * 3},
    "PushToPass": {"Id": "PTP", "Duration": 4.3, "Amount": 3, "BasePerformance": 1, "PerformanceList": [1],
                   "ReliabilityImpact": 0.3, "TireImpact": 1.3, "ComboAmount": 2},
    "AI": by_league("LeagueDifficulty", [[0, 0, 0, 0, 1], [0, 0, 0, 1, 1], [0, 0, 1, 1, 2], [0, 1, 1, 2, 2],
                                         [1, 1, 2, 2, 2]]),
    "AIBoost": by_league("AIBoost", [ramp(2, 88), ramp(82, 108), ramp(87, 105), ramp(98, 104), ramp(108, 108)]),
    "RivalBoost": by_league("RivalBoost", [ramp(4, 90), ramp(84, 110), ramp(89, 107), ramp(102, 107), ramp(110, 110)]),
    "AIQualifBoost": by_league("AIQualifBoost", [[value] * 9 for value in (False, False, True, True, True)]),
    # The last duel doesn't decide the next one: league points see to it that rivals suit.
    "AIBoostWinStreak": by_league("AIBoostWinstreak", [[0] * 9] * 5),
    "TireStratToleranceTimer": {"OpponentToleranceTime": [10, 6, 3], "RivalToleranceTime": [8, 4, 1.5]},
    "WeatherConfigurations": [
        {"Id": number, "Name": name, "Sequence": sequence} for number, name, sequence in (
            (1, "Dry", [0, 0, 0]), (2, "Shower", [0, 1, 3]), (3, "Clearing", [1, 3, 0]), (4, "Storm", [0, 2, 3]),
            (5, "Wet", [2, 1, 1]))],
    "Weathers": [
        {"Id": number, "Name": name, "Grip": grip, "Durability": durability} for number, name, grip, durability in (
            (0, "Sunny", [1, 1, 0.75, 0.6], [1, 1, 1.8, 2.5]),
            (1, "LittleRain", [0.65, 0.63, 0.95, 0.85], [1, 1, 1, 1.2]),
            (2, "HeavyRain", [0.5, 0.48, 0.7, 0.92], [1, 1, 1, 1]),
            (3, "AfterRain", [0.95, 0.95, 0.8, 0.65], [1, 1, 1.3, 1.8]))],
    "Tires": [
        make_tyre(1, "Soft", [6750, 10800, 13500], [0.92, 0.72, 0.3], 1),
        make_tyre(2, "Medium", [9000, 15200, 19500], [0.92, 0.74, 0.3], 0.94),
        make_tyre(3, "Intermediate", [8500, 14500, 18500], [0.92, 0.74, 0.3], 1),
        make_tyre(4, "Wet", [8500, 14500, 18500], [0.92, 0.74, 0.3], 1)],
    "DrivesModes": [
        drive_mode(0, "MINUSTWO", 0.7, 0.8, 0.75, -0.05), drive_mode(1, "MINUSONE", 0.85, 0.9, 0.88, 0.08),
        drive_mode(2, "NEUTRAL", 1, 1, 1, 0.2), drive_mode(3, "ONE", 1.17, 1.05, 1.15, 0.3),
        drive_mode(4, "TWO", 1.35, 1.1, 1.3, 0.5)],
}


def documents():
    yield "metadata.configs.configs1", CONFIG


def bench_teams():
    """Seven teams for each league, in its category's cars. They race on the bench alone."""
    for league in range(5, 0, -1):
        cars = [car for car in GATHERED if car["gt"] == 5 - league]
        drivers = [driver for driver in read_table("drivers", texts=("from",))
                   if driver["from"].startswith(f"L{league - 1}")]
        for team in range(7):
            car = cars[team % len(cars)]
            pair = [drivers[(2 * team + seat) % len(drivers)]["id"] for seat in (0, 1)]
            skill = CONFIG["AI"][f"LeagueDifficultyL{league}"][team * 5 // 7]
            yield {"ID": (5 - league) * 7 + team + 1, "League": league, "Name": f"{car['team']} {team + 1}",
                   "CarsItemID": [car["id"]] * 2, "CarsItemLevel": [1, 1], "DriversItemID": pair,
                   "DriversItemLevel": [4, 4], "DriveModeLevel": skill, "TireSelectionLevel": skill, "BoostLevel": skill,
                   "LiveryItemID": LIVERIES[car["id"]][0], "ColorsID": [0, 0, 0]}


PITSTOP, SWITCH_DRIVE_MODE, PUSH_TO_PASS, SWITCH_TIRE = range(4)
SAVE, NEUTRAL, ATTACK = 0, 2, 4
GRID = 14


def order(kind, lap, point, data=0):
    return {"m_type": kind, "m_pointInCircuit": point, "m_lap": lap, "data": data}


def follow(orders):
    return {"m_instructions": orders, "regularAI": False, "BoostLevel": 0, "DriveModeLevel": 0, "TireSelectionLevel": 0}


def decide(level):
    return {"m_instructions": [], "regularAI": True, "BoostLevel": level, "DriveModeLevel": level,
            "TireSelectionLevel": level}


def stop(lap, point, tyre):
    """The order to come in at the end of the lap, with those tyres."""
    return [order(SWITCH_TIRE, lap, point, tyre - 1), order(PITSTOP, lap, point + 5)]


def tutorial_races():
    """By the tutorial's race. Grid places: the player's two cars, his rival's two, and then all others in their order."""
    own, rival = [5, 7], [4, 8]
    # Everybody saves his car, so that the first attacks and boosts bring the player forward; all stop in lap 2.
    drivers = [follow([] if place in own else
                      [order(SWITCH_DRIVE_MODE, 0, 30, SAVE), *stop(1, 150 + 20 * place, 2),
                       order(SWITCH_DRIVE_MODE, 2, 100, SAVE)]) for place in range(GRID)]
    yield "TutoInstructions", {"aiInstructions": drivers, "startingTire": [1] * 4, "playerAndRivalPos": own + rival}
    yield "TutoInstructions1", {"aiInstructions": [decide(0)] * GRID, "startingTire": [1] * 4,
                                "playerAndRivalPos": [4, 6, 3, 7]}
    yield "TutoInstructions2", {"aiInstructions": [decide(0)] * GRID, "startingTire": [1] * 4,
                                "playerAndRivalPos": [3, 6, 2, 5]}
