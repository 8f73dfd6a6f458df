#pragma once
#include "engine/base/Members.h"

#include <cstdint>

namespace torvane {

// A variant of a car's tyres.
struct TireSetupsVO {
    int32_t id = 0;
    float Durability = 0;
    float Grip = 0;
    MEMBERS(id, Durability, Grip)

    int32_t GetId() const { return id; }
};

} // namespace torvane
