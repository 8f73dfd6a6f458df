#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

struct TimedEventsStruct {
    std::string ID;
    int32_t ItemID = 0;
    std::string EndTime;
    std::vector<int32_t> ResearchBlueprints;
    std::vector<int32_t> ResearchRarity;
    MEMBERS(ID, ItemID, EndTime, ResearchBlueprints, ResearchRarity)
};

// The jobs that run in the headquarters, and those that are done but not collected.
struct TimedEvents {
    std::string PlayerId;
    std::string gsPlayerId;
    std::vector<TimedEventsStruct> timedEvents;
    MEMBERS(PlayerId, gsPlayerId, timedEvents)
};

} // namespace torvane
