#pragma once
#include <string>

namespace torvane {

// The parts of the shop that other screens lead to.
enum class PackOffer {
    NONE = 0,
    CASH = 1,
    CREDITS = 2,
    DAILY_OFFER = 3,
    DIVISION_PACK = 4,
    LEAGUE_PACK = 5,
    SPECIAL_OFFER = 6,
    STARTER_PACK = 7,
    TRADE_TOKEN = 8,
    DAILY_BLUEPRINTS = 9,
    BLUEPRINT_BOOSTER = 10,
    THEMATIC_BOOSTER = 11
};

// Where the shop scrolls to, as soon as it is open and filled: `System<PackToShow>()`.
struct PackToShow {
    PackOffer pack = PackOffer::NONE;
    // By its id, where there are several to leaf through; empty for any.
    std::string offer;
};

// The shop's special offers ask for attention once, at the first visit after the lessons.
struct OfferAttention {
    bool isWanted = false;
};

} // namespace torvane
