#pragma once
#include "engine/base/Members.h"

#include <cstdint>

namespace torvane {

// A variant of a whole car.
struct CarSetupsVO {
    int32_t id = 0;
    float CorneringStiffness = 0;
    float MaxGrip = 0;
    float AeroDrag = 0;
    MEMBERS(id, CorneringStiffness, MaxGrip, AeroDrag)

    int32_t GetId() const { return id; }
};

} // namespace torvane
