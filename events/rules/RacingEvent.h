#pragma once
#include "backend/client/content/RacingEventsContent.h"
#include "backend/client/records/RacingEventViews.h"
#include "core/content/Currency.h"
#include "core/kinds/LeagueType.h"
#include "events/rules/EventMemory.h"

#include <memory>

namespace torvane::RacingEvents {

class RacingEvent;

// One of an event's races, which can be driven again and again.
struct EventRace {
    std::string Id;
    // Its place in the event's content.
    int32_t Index = 0;
    int32_t CircuitId = 0;
    // One of the two, as the event opens its races.
    std::optional<int32_t> MinPointsToUnlock;
    std::optional<DateTime> UnlockDate;
    bool BestLapBonusPoint = false;
    std::vector<int32_t> fixedWeather;
    std::vector<float> lapChangeNb;
    // The best of all tries, each for itself. The time in milliseconds.
    int32_t Score = 0;
    int32_t Time = 0;
    // Of a team whose cars are first and second.
    int32_t MaxScore = 0;
    // What another try costs, once the free one is over.
    Currency RetryFee;
    const torvane::RacingEvents::RacingEvent* RacingEvent = nullptr;

    // Of the next try.
    Currency EntryFee() const;
    bool IsOpen(DateTime now) const;
    bool IsComplete() const { return Score > 0 && Score >= MaxScore; }
};

// A set of races for some days. The player's best results add up, open the next races and bring prizes. Made from what
// the backend knows of it, the content of its name, and the player's record.
class RacingEvent {
public:
    enum class Kind { Special, Weekend, Daily };

    // None for an event without content.
    static std::shared_ptr<RacingEvent> Parse(const RacingEventView& view,
                                              const std::vector<RacingEventsContent>& contents);
    RacingEvent(const RacingEvent&) = delete;
    RacingEvent& operator=(const RacingEvent&) = delete;

    std::string Id;
    std::string LeaderboardId;
    std::string Name;
    Kind kind = Kind::Daily;
    bool FirstTryFree = false;
    DateTime StartDate;
    DateTime EndDate;
    std::vector<EventRace> Races;
    std::vector<UpgradableReward> GlobalRewards;
    // Of the league in which the player was when the event came.
    UpgradableReward LeagueReward;
    torvane::LeagueType League{};
    std::vector<RacingEventCondition> Conditions;

    int32_t CurrentPoints() const;
    int32_t MaxPoints() const;
    int32_t CountScoredRaces() const;
    bool IsOver(DateTime now) const { return now >= EndDate; }
    // From the player's record of it.
    void ReadResults(const EventRecordStruct& record);

private:
    RacingEvent() = default;
};

} // namespace torvane::RacingEvents
