#pragma once
#include "core/content/CircuitDetailVO.h"

namespace torvane {

// One circuit as the game offers it. Each place has one for sprints and one for endurance races.
struct CircuitVO {
    int32_t Id = 0;
    // 0 when the circuit isn't offered.
    int32_t Available = 0;
    int32_t UnlockLevel = 0;
    std::string SceneName;
    // 0 for a sprint, 1 for an endurance race.
    int32_t Type = 0;
    int32_t LapNb = 0;
    std::string Weather;
    int32_t CircuitDataId = 0;
    int32_t CircuitDetailId = 0;
    MEMBERS(Id, Available, UnlockLevel, SceneName, Type, LapNb, Weather, CircuitDataId, CircuitDetailId)

    // The place itself, as `CircuitDetailId` names it. `RacingContent` has it in all of its circuits.
    CircuitDetailVO Detail;

    int32_t GetId() const { return Id; }
    bool IsSprint() const { return Type == 0; }
    bool IsByNight() const { return SceneName.find("Night") != std::string::npos; }
};

} // namespace torvane
