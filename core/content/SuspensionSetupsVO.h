#pragma once
#include "engine/base/Members.h"

#include <cstdint>

namespace torvane {

// A variant of a car's suspension.
struct SuspensionSetupsVO {
    int32_t id = 0;
    float Torque = 0;
    float Grip = 0;
    MEMBERS(id, Torque, Grip)

    int32_t GetId() const { return id; }
};

} // namespace torvane
