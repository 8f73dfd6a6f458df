#pragma once
#include "cards/items/Item.h"

#include <array>

namespace torvane {

// What one sponsor pays for a race.
struct SponsorGain {
    int cardId = 0;
    int cashPerPoint = 0;
    int pointsCash = 0;
    // So many of the player's cars had to reach that place.
    int objectiveCars = 0;
    int objectivePosition = 0;
    bool isObjectiveMet = false;
    int objectiveCash = 0;
};

// The cash that a race brings.
struct RaceIncome {
    // Those that the screen has room for, by slot.
    std::vector<SponsorGain> sponsors;
    // For a duel that was won, by the category of the race.
    int duel = 0;
    // On top of all that, for subscribers or for an advert.
    int extra = 0;

    int PointsCash() const;
    int ObjectiveCash() const;
    int Total() const { return PointsCash() + ObjectiveCash() + duel + extra; }
};

// Places of the player's cars count from 1; -1 stands for a second car that didn't race, and is in nobody's way.
RaceIncome ComputeRaceIncome(int racePoints, std::array<int, 2> places, bool isWon);
// The 30 % that may come on top. None for a player who is still shown around.
int ExtraCash(const RaceIncome& income);
// After the race, for an advert or for joining the club: once, and not for both.
void PayExtraCash(RaceIncome& income);
// The most cash that the player's sponsors may pay for one race: with both cars in front.
int GetMaxSponsorCash(bool isEndurance);

} // namespace torvane
