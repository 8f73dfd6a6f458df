#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <vector>

namespace torvane {

// The tuning of all races. Lists by level go by an opponent's level of skill: easy, medium, hard.
struct RaceTuning {
    // Frames held back before the view reads them.
    int32_t CarBufferSize = 0;
    int32_t EventBufferSize = 0;
    // How much faster a race runs that the player skips.
    int32_t FrameSkip = 0;
    // The least and the most of its wear that a car's own reliability saves.
    float ReliabilityThreshold = 0.15f;
    float ReliabilityCrashMaxRatio = 0.2f;
    float PitStopReliability = -0.0025f;
    // Factors of wear, one for each length of races.
    std::vector<float> TireRatio = {1.01f, 1.02f, 1.03f};
    std::vector<float> GasRatio = {2.85f, 1.02f, 1.03f};
    std::vector<float> ReliabilityRatio = {1.8f, 1.01f, 1.02f};
    // The share of the tank that one stop fills.
    std::vector<float> RefillPercent;
    // Boosts in one lap, and the chance of each: one in so many.
    std::vector<int32_t> BoostCountMax = {1, 1, 2};
    std::vector<int32_t> BoostMaxProba = {4, 3, 2};
    std::vector<int32_t> PushMaxProba = {3, 2, 1};
    std::vector<bool> BlockFirstPlacePush = {true, true, true};
    // Below these an opponent saves his car.
    std::vector<float> ReliabilityRemainingThreshold = {0.35f, 0.35f, 0.35f};
    std::vector<float> GasLapRemainingThreshold = {1, 1, 1};
    std::vector<float> TireDegradationThreshold = {0.3f, 0.3f, 0.3f};
    // From simulated seconds to those that the player sees.
    float TimerMultiplier = 2.1f;
    MEMBERS(CarBufferSize, EventBufferSize, FrameSkip, ReliabilityThreshold, ReliabilityCrashMaxRatio,
            PitStopReliability, TireRatio, GasRatio, ReliabilityRatio, RefillPercent, BoostCountMax, BoostMaxProba,
            PushMaxProba, BlockFirstPlacePush, ReliabilityRemainingThreshold, GasLapRemainingThreshold,
            TireDegradationThreshold, TimerMultiplier)
};

} // namespace torvane
