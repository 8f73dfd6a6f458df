#pragma once
#include "engine/base/OrderedMap.h"

#include <cstdint>
#include <string>

namespace torvane {

// The blueprints that friends may have.
struct UserTradeItems {
    std::string PlayerId;
    std::string Flag;
    std::string Name;
    std::string Photo;
    // How many by the car's id.
    OrderedMap<std::string, int32_t> TradedItems;
    MEMBERS(PlayerId, Flag, Name, Photo, TradedItems)
};

} // namespace torvane
