/*
 * Holds a flat set of profile values, each of which starts at zero, empty or false. The fields are
 * named a second time in MEMBERS, so a new one has to be added in both places.
 */
#pragma once
#include "core/kinds/CardRarity.h"
#include "core/kinds/LeagueType.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <string>

namespace torvane {

// What a player's profile shows to others.
struct PublicData {
    std::string PictureId;
    std::string Flag;
    std::string TeamName;
    // Qualified because the member bears the name of its type, which would otherwise mean two
    // things within the struct.
    torvane::LeagueType LeagueType{};
    int32_t Division = 0;
    int32_t Level = 0;
    std::string CurrentLivery;
    int32_t TotalRaceCompleted = 0;
    int32_t TotalRaceWon = 0;
    float TireStrategy = 0;
    float Overtaking = 0;
    float DriverPace = 0;
    int32_t CardsOwned = 0;
    int32_t CardsEquipped = 0;
    int32_t CarsOwned = 0;
    float DistanceDriven = 0;
    int32_t Pi = 0;
    int32_t MaxPi = 0;
    CardRarity CarRarity{};
    bool HasPurchasedRacePass = false;
    bool HasPurchasedVipSubsciption = false;
    int32_t LeaguePoints = 0;
    MEMBERS(PictureId, Flag, TeamName, LeagueType, Division, Level, CurrentLivery, TotalRaceCompleted, TotalRaceWon,
            TireStrategy, Overtaking, DriverPace, CardsOwned, CardsEquipped, CarsOwned, DistanceDriven, Pi, MaxPi,
            CarRarity, HasPurchasedRacePass, HasPurchasedVipSubsciption, LeaguePoints)
};

} // namespace torvane
