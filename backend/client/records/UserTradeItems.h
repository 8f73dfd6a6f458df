#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <map>
#include <string>

namespace torvane {

// The blueprints that friends may have.
struct UserTradeItems {
    std::string PlayerId;
    std::string Flag;
    std::string Name;
    std::string Photo;
    // How many by the car's id.
    std::map<std::string, int32_t> TradedItems;
    MEMBERS(PlayerId, Flag, Name, Photo, TradedItems)
};

} // namespace torvane
