#pragma once
#include "engine/base/Members.h"

#include <cstdint>

namespace torvane {

// A variant of a car's wings.
struct AeroSetupsVO {
    int32_t id = 0;
    float Torque = 0;
    float AeroDrag = 0;
    MEMBERS(id, Torque, AeroDrag)

    int32_t GetId() const { return id; }
};

} // namespace torvane
