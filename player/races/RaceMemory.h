#pragma once
#include "backend/client/records/RaceReport.h"
#include "engine/base/OrderedMap.h"

#include <algorithm>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace torvane {

// What the player's document keeps of his races.
struct RaceMemory {
    int32_t TotalRaceCompeted = 0;
    int32_t TotalRaceWon = 0;
    int32_t TotalRankedRaces = 0;
    int32_t TodayRaceCompeted = 0;
    int32_t YesterdayRaceCompeted = 0;
    // Sprints as 0, endurance races as 1.
    std::map<int32_t, int32_t> TotalRaceCompetedDetail;
    OrderedMap<int32_t, int32_t> RacesPerCar;
    double TotalMetersTraveled = 0;
    // Since the game was started; not stored.
    int32_t TotalRankedRacesCompeted = 0;
    int32_t TotalRankedRacesWon = 0;

    // In a row, for a card draft.
    static constexpr int32_t kWinsForCard = 3;
    // Of ranked races; after a draft it begins anew.
    int32_t RankedWinStreak = 0;
    int32_t WinstreakCount = 0;
    // Below 0 for losses.
    int32_t WinStreak = 0;
    std::vector<int32_t> LpPerCategory;
    // What the running one may cost, taken before it starts.
    int32_t InRaceLeaguePoints = 0;
    int32_t PrevLeaguePoints = 0;
    // Its result isn't known yet.
    std::optional<OpenRaceStruct> OpenRace;
    std::vector<std::string> PreviousOpponents;
    // How he has done in lent cars. The higher it is, the stronger are the teams that the backend finds for them.
    int32_t LentCarForm = 0;

    // A loss weighs as much as two wins: so he comes to teams against which he wins two of three.
    void NoteLentCar(bool isWon) {
        constexpr int32_t kBest = 15;
        LentCarForm = std::clamp(LentCarForm + (isWon ? 1 : -2), -kBest, kBest);
    }
    float RankedWinRate() const {
        if (TotalRankedRacesCompeted == 0) return 0;
        return static_cast<float>(TotalRankedRacesWon) / static_cast<float>(TotalRankedRacesCompeted);
    }

    MEMBERS(TotalRaceCompeted, TotalRaceWon, TotalRankedRaces, TodayRaceCompeted, YesterdayRaceCompeted,
            TotalRaceCompetedDetail, RacesPerCar, TotalMetersTraveled, RankedWinStreak, WinstreakCount, WinStreak,
            LpPerCategory, InRaceLeaguePoints, PrevLeaguePoints, OpenRace, PreviousOpponents, LentCarForm)
};

} // namespace torvane
