#pragma once
#include "backend/client/records/Player.h"
#include "core/content/Currency.h"
#include "race/entry/rules/RaceCategories.h"
#include "race/model/SceneTransitionController.h"
#include "race/sim/RaceWeather.h"

#include <optional>

namespace torvane {

// A race that the player may enter, whatever its mode.
struct RaceTicket {
    RaceMode mode = RaceMode::RankedSprint;
    // Drawn by chance where none is given.
    std::optional<int> circuitId;
    // Of the cars that race.
    int category = 0;
    // Everybody races with it, and whoever doesn't own it is lent one. Without, each team drives its own.
    std::optional<int> carId;
    Currency fee;
    bool givesCups = false;
    // A prescribed one comes with or without a racing crew.
    std::optional<RaceWeather> weather;
    // What wins a daily race.
    ChallengeWinCon winCondition = ChallengeWinCon::BEAT_OPP;
    // The last place that does; 0 where places don't count.
    int winningPlace = 0;
    // The ID of a daily race among the player's own; -1 for the test drive.
    int dailyRaceId = -1;
};

RaceTicket TicketForRanked(RaceMode mode, const GRCategoryInfo& category);
// The day's test drive, or another challenge of its kind.
RaceTicket TicketForChallenge(const ChallengeRaceStruct& race);

} // namespace torvane
