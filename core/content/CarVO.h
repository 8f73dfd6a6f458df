#pragma once
#include "engine/base/Members.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// One car model, as the race computes with it.
struct CarVO {
    // The same number as its card.
    int32_t Id = 0;
    // With underscores in place of spaces; models and pictures are named so.
    std::string Name;
    std::string HexColor;
    float Wheelbase = 0;
    // From the centre of mass to the front and to the rear axle.
    float B = 0;
    float C = 0;
    float Mass = 0;
    float Inertia = 0;
    float Braking = 0;
    float Torque = 0;
    float CorneringStiffness = 0;
    float MaxGrip = 0;
    float AeroDrag = 0;
    float TopSpeed = 0;
    float CarBoost = 0;
    int32_t GT = 0;
    std::string Team;
    float GasCapacity = 0;
    float GasEconomy = 0;
    float Reliability = 0;
    // By the number of the livery on the model.
    std::vector<int32_t> Liveries;
    MEMBERS(Id, Name, HexColor, Wheelbase, B, C, Mass, Inertia, Braking, Torque, CorneringStiffness, MaxGrip, AeroDrag,
            TopSpeed, CarBoost, GT, Team, GasCapacity, GasEconomy, Reliability, Liveries)

    int32_t GetId() const { return Id; }
    std::string DisplayName() const {
        std::string name = Name;
        std::ranges::replace(name, '_', ' ');
        return name;
    }
    // The speed at which the engine's traction and the air's resistance are equal.
    void CalculateTopSpeed() {
        TopSpeed = (std::sqrt(Torque * (AeroDrag * 4 * 100) + 1000000.0f) - 1000) / (2 * AeroDrag);
    }
};

} // namespace torvane
