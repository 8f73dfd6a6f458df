#pragma once
#include "core/time/GameClock.h"
#include "engine/scene/World.h"

#include <optional>

namespace torvane {

// What the game clock says about days, weeks and seasons, and how screens write the time that is left.
class TimeService {
public:
    // Works out the next midnight, the next Monday and the season's weeks. Every start does, and whoever needs them
    // fresh.
    void GenerateConstants();
    // Until the seasons are loaded, the season is taken to end with this week.
    void SetSeason(DateTime start, DateTime end);
    DateTime NextDailyReset;
    DateTime NextWeeklyReset;
    DateTime NextSeasonReset;
    DateTime LastSeasonReset;
    // None once it is over: in a game that runs on over its end it waits for the next load.
    std::optional<DateTime> SeasonEnd() const {
        return NextSeasonReset > Now() ? std::optional(NextSeasonReset) : std::nullopt;
    }
    // Of the season, from 1, and how many it has.
    int32_t CurrentWeek = 0;
    int32_t MaxWeek = 0;

    // Until when the race pass is offered as a subscription.
    DateTime SubscriptionOfferEndDate() const;

    // "2d 05h", "05h 30m", "30m 12s" or "12s".
    std::string GetTimerString(std::chrono::milliseconds left) const;
    std::string GetTimerString(DateTime date) const { return GetTimerString(date - Now()); }
    // Its first and its last day behind a clock's picture, "Mar 3 - Mar 10". At `end` it is over.
    std::string GetEventDates(DateTime start, DateTime end) const;

private:
    bool m_hasSeason = false;
};

} // namespace torvane
