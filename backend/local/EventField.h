#pragma once
#include "backend/client/content/RacingEventsContent.h"
#include "backend/local/EventCalendar.h"
#include "backend/local/ServerContent.h"
#include "engine/base/Random.h"

namespace torvane {

struct SmallPlayerDataStruct;

// How the other teams fare in a racing event. It follows from the event, the team and the time, so nothing is stored:
// each begins at an hour of its own, drives while its country is awake, and tries some races again. All follow the
// event's rules, and each result is one that two cars can have.
class EventField {
public:
    // The content has to stay.
    EventField(const ServerContent& content, const EventCalendar::Run& run);

    struct Result {
        int32_t points = 0;
        // The best of each race, in milliseconds.
        int32_t time = 0;
    };
    // As it stands at that moment; none for a team that doesn't take part, or hasn't yet.
    std::optional<Result> ResultOf(const SmallPlayerDataStruct& team, DateTime moment) const;

private:
    struct Try {
        int32_t points = 0;
        int32_t time = 0;
    };
    struct Race {
        const RaceData* data = nullptr;
        // Since the event's begin.
        std::chrono::days opensAfter{};
        bool isEndurance = false;
        // From 0 for the quickest circuit to 1.
        double length = 0;
    };
    // One team's way through the event.
    struct Progress {
        std::vector<Try> best;
        std::vector<int> tries;
        int32_t Points() const;
    };

    bool MayEnter(const SmallPlayerDataStruct& team) const;
    size_t ChooseRace(const Progress& progress, std::chrono::days day) const;
    Try Drive(const Race& race, int32_t league, Random& random) const;

    const ServerContent& m_content;
    EventCalendar::Run m_run;
    const RacingEventsContent* m_rules = nullptr;
    std::vector<Race> m_races;
    std::vector<int32_t> m_sprintPoints;
    std::vector<int32_t> m_endurancePoints;
};

} // namespace torvane
