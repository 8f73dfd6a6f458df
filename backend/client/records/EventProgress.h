#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// The best that the player has reached in one race of a racing event.
struct EventRaceStruct {
    int32_t Index = 0;
    int32_t CircuitId = 0;
    int32_t Score = 0;
    // In milliseconds; 0 for none.
    int64_t Time = 0;
    MEMBERS(Index, CircuitId, Score, Time)
};

// His races in one racing event.
struct EventProgressStruct {
    std::string EventId;
    std::vector<EventRaceStruct> Races;
    // Up to how many of its points he has had the rewards.
    int32_t PaidPoints = 0;
    MEMBERS(EventId, Races, PaidPoints)
};

} // namespace torvane
