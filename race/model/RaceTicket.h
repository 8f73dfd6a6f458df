#pragma once
#include "backend/client/records/ChallengeRaceStruct.h"
#include "core/content/Currency.h"
#include "engine/scene/System.h"
#include "race/sim/RaceWeather.h"

#include <memory>
#include <optional>

namespace torvane {

namespace RacingEvents {
class RacingEvent;
struct EventRace;
} // namespace RacingEvents

enum class RaceMode { RankedSprint = 0, RankedEndurance = 1, DailyNormal = 2, DailyFeatured = 3, RacingEvent = 4 };

// Against a rival, for league points.
constexpr bool IsRanked(RaceMode mode) { return mode == RaceMode::RankedSprint || mode == RaceMode::RankedEndurance; }
// With an objective.
constexpr bool IsDaily(RaceMode mode) { return mode == RaceMode::DailyNormal || mode == RaceMode::DailyFeatured; }

// A race that the player may enter, whatever its mode, with all that is special about it. `System<RaceTicket>()` is the
// one that he has entered last: whoever wants to know what is being raced for asks it.
struct RaceTicket {
    RaceMode mode = RaceMode::RankedSprint;
    // Drawn by chance where none is given.
    std::optional<int> circuitId;
    // Of the cars that race.
    int category = 0;
    // Everybody races with it, and whoever doesn't own it is lent one. Without, each team drives its own.
    std::optional<int> carId;
    // An event for one category: that car is only his, and his opponents agree on one.
    bool isForCategory = false;
    Currency fee;
    bool givesCups = false;
    // What the start of a ranked race has taken of the player's cups in its category. The result gives it back.
    int stakedCups = 0;
    // A prescribed one comes with or without a racing crew.
    std::optional<RaceWeather> weather;
    // Of a daily race or a test drive: what wins it, and what that brings.
    std::optional<ChallengeRaceStruct> challenge;
    // The ID of a daily race among the player's own, until it is over; -1 for the test drive.
    int dailyRaceId = -1;
    // One of a racing event. It keeps its event.
    std::shared_ptr<const RacingEvents::EventRace> eventRace;
    // One of the weekly event; -1 in all others.
    int weeklyRace = -1;

    bool IsRanked() const { return torvane::IsRanked(mode); }
    bool IsEndurance() const { return mode == RaceMode::RankedEndurance; }
    bool IsDaily() const { return torvane::IsDaily(mode); }
    bool IsOfEvent() const { return mode == RaceMode::RacingEvent; }
    // The last place that wins it; 0 where places don't count.
    int WinningPlace() const {
        return challenge && challenge->winCon != ChallengeWinCon::BEAT_OPP ? challenge->winDetail : 0;
    }
    // `place` counts from 1; 0 for none.
    bool IsObjective(int place) const { return place > 0 && place <= WinningPlace(); }
};

} // namespace torvane
