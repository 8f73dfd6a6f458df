#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>

namespace torvane {

// One driver; the four skills are those of his card.
struct DriverVO {
    int32_t Id = 0;
    std::string Name;
    // Of three letters, for the standings.
    std::string ShortName;
    float Velocity = 0;
    float Overtaking = 0;
    float Defending = 0;
    float TireManagement = 0;
    MEMBERS(Id, Name, ShortName, Velocity, Overtaking, Defending, TireManagement)

    int32_t GetId() const { return Id; }
};

} // namespace torvane
