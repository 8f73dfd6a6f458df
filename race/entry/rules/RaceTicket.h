#pragma once
#include "backend/client/records/Player.h"
#include "core/content/Currency.h"
#include "race/entry/rules/RaceCategories.h"
#include "race/model/SceneTransitionController.h"
#include "race/sim/RaceWeather.h"

#include <memory>
#include <optional>

namespace torvane {

namespace RacingEvents {
class RacingEvent;
struct RaceData;
} // namespace RacingEvents
struct WeeklyEvent;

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
    // Of a daily race or a test drive: what wins it, and what that brings.
    std::optional<ChallengeRaceStruct> challenge;
    // The ID of a daily race among the player's own; -1 for the test drive.
    int dailyRaceId = -1;
    // One of a racing event. It keeps its event.
    std::shared_ptr<const RacingEvents::RaceData> eventRace;
    // One of the weekly event; -1 in all others.
    int weeklyRace = -1;
};

RaceTicket TicketForRanked(RaceMode mode, const GRCategoryInfo& category);
// The day's test drive, or another challenge of its kind.
RaceTicket TicketForChallenge(const ChallengeRaceStruct& race);
RaceTicket TicketForEvent(const std::shared_ptr<const RacingEvents::RacingEvent>& event,
                          const RacingEvents::RaceData& race);
RaceTicket TicketForWeeklyEvent(const WeeklyEvent& event, size_t race);

} // namespace torvane
