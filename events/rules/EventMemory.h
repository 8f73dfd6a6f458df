#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/Members.h"

#include <string>
#include <vector>

namespace torvane {

// What the player has reached in one racing event. Kept here, because what was sent to its board may have been lost.
struct EventRecordStruct {
    struct Race {
        int32_t CircuitId = 0;
        int32_t Index = 0;
        // The best of all tries, each for itself. The time in milliseconds.
        int32_t Score = 0;
        int32_t Time = 0;
        MEMBERS(CircuitId, Index, Score, Time)
        bool operator==(const Race&) const = default;
    };
    std::string EventId;
    DateTime EndDate;
    std::vector<Race> Races;
    // Up to how many points his prizes have been paid.
    int32_t PaidPoints = 0;
    // He has seen his final place, and nothing is left to collect.
    bool IsClosed = false;
    MEMBERS(EventId, EndDate, Races, PaidPoints, IsClosed)
};

// What the player's record keeps of events: `System<UserService>().Part<EventMemory>()`.
struct EventMemory {
    // The latest ones, the newest last.
    std::vector<EventRecordStruct> EventRecords;
    // Those that have greeted him.
    std::vector<std::string> specialEventWelcomePopupList;
    MEMBERS(EventRecords, specialEventWelcomePopupList)
};

} // namespace torvane
