/*
 * Carries another player's identity, league standing, looks, items and performance in a single
 * record. The items and the performance are records of their own that are held by value, and
 * whatever isn't filled in stays zero, empty or false.
 */
#pragma once
#include "backend/client/records/Inventory.h"
#include "backend/client/records/PlayerPerf.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// What a race needs of another player.
struct SmallPlayerDataStruct {
    // Text, whereas RankEntry has a number for the player's id, so matching the two takes a
    // conversion.
    std::string PlayerId;
    std::string Name;
    int32_t League = 0;
    int32_t LeaguePoints = 0;
    int32_t Level = 0;
    int32_t Division = 0;
    std::string PictureUploadID;
    std::string SelectedFlag;
    bool HasPurchasedVipSubscription = false;
    std::vector<int32_t> UsedLiveries;
    std::vector<int32_t> LiveryColors;
    int32_t InRaceLeaguePoints = 0;
    int32_t WinStreak = 0;
    int32_t TotalRankedRaces = 0;
    bool HasPurchasedRacePass = false;
    std::string CountryCode;
    std::vector<ItemStruct> items;
    PlayerPerf playerPerf;
    MEMBERS(PlayerId, Name, League, LeaguePoints, Level, Division, PictureUploadID, SelectedFlag,
            HasPurchasedVipSubscription, UsedLiveries, LiveryColors, InRaceLeaguePoints, WinStreak, TotalRankedRaces,
            HasPurchasedRacePass, CountryCode, items, playerPerf)
};

} // namespace torvane
