#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>

namespace torvane {

// A livery and its car.
struct LiveryVO {
    int32_t ID = 0;
    int32_t CarID = 0;
    std::string Name;
    MEMBERS(ID, CarID, Name)

    int32_t GetId() const { return ID; }
};

} // namespace torvane
