"""How cards grow: what a level costs, asks and gives, and what its stats become."""

import math
import struct

RARITIES = ["COMMON", "RARE", "EPIC"]
COMMON, RARE, EPIC, LEGENDARY, BLUEPRINT = range(5)

# From level L to L + 1 a card needs count[L - 1] copies and price[L] cash and gives xp[L] experience. Entry 0 of prices
# and experience is never read.
LEVELS = {
    "COMMON": {"cardPrices": [0, 1500, 4000, 9000, 18000, 32000, 55000, 85000, 125000, 180000],
               "cardCount": [2, 4, 10, 20, 40, 70, 110, 160, 220],
               "xpEarned": [0, 20, 40, 80, 140, 220, 340, 500, 700, 1000]},
    "RARE": {"cardPrices": [0, 5000, 12000, 26000, 50000, 85000, 130000, 190000],
             "cardCount": [2, 4, 10, 20, 35, 60, 90],
             "xpEarned": [0, 40, 90, 170, 300, 480, 720, 1050]},
    "EPIC": {"cardPrices": [0, 20000, 55000, 115000, 200000],
             "cardCount": [2, 5, 10, 25],
             "xpEarned": [0, 120, 280, 550, 1000]},
    "BLUEPRINT": {"cardPrices": [0, 0], "cardCount": [1], "xpEarned": [0, 0]},
}

# The factor of each level; entries 0 and 1 are never read.
GROWTH = {
    "COMMON": [0, 1, 1.24, 1.22, 1.2, 1.18, 1.15, 1.13, 1.08, 1.07, 1.06, 1.05, 1.04],
    "RARE": [0, 1, 1.15, 1.13, 1.11, 1.1, 1.09, 1.08, 1.07, 1.06, 1.05, 1, 1],
    "EPIC": [0, 1, 1.16, 1.13, 1.09, 1.08, 1.07, 1.06, 1, 1, 1, 1, 1],
    "MARKETING_COMMON": [0, 1, 1.25, 1.24, 1.2, 1.18, 1.16, 1.1, 1.05, 1.04, 1.03, 1.02, 1.02],
    "MARKETING_RARE": [0, 1, 1.24, 1.23, 1.2, 1.09, 1.06, 1.05, 1.04, 1.03, 1.02, 1, 1],
    "MARKETING_EPIC": [0, 1, 1.05, 1.06, 1.07, 1.08, 1.09, 1.1, 1, 1, 1, 1, 1],
}


def max_level(rarity):
    return len(LEVELS[RARITIES[rarity]]["cardCount"]) + 1


def single(value):
    """The value as the game holds it, in 32 bits."""
    return struct.unpack("f", struct.pack("f", value))[0]


def stat_at(name, value, rarity, level):
    upper = name.upper()
    if upper in ("OBJECTIVE_DRIVER", "OBJECTIVE_POSITION"):
        return value
    marketing = "MARKETING_" if upper in ("CAPACITY", "DAILY_INCOME", "OBJECTIVE_INCOME") else ""
    for factor in GROWTH[marketing + RARITIES[rarity]][2:level + 1]:
        value = math.ceil(single(single(factor) * value))
    return value
