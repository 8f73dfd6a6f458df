/*
 * Gathers the race's tuning into one published record: each struct covers one area, and
 * ConfigsContent holds one of each beside lists of weather, tyre and drive mode records. It is
 * plain data without any checks, so whoever reads a list has to mind its length. The league
 * families keep one member per league, so a league is chosen by the member's name and only then is
 * an index used within its list.
 */
#pragma once
#include "core/content/DriveModeVO.h"
#include "core/content/TireVO.h"
#include "core/content/WeatherConfigurationVO.h"
#include "core/content/WeatherVO.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// The lists start empty and are independent of each other. Code that uses one index for several of
// them, such as TireRatio and ReliabilityRatio, must check every length.
struct RaceConfigStruct {
    int32_t CarBufferSize = 0;
    int32_t EventBufferSize = 0;
    int32_t FrameSkip = 0;
    int32_t ReliabilityThreshold = 0;
    float ReliabilityCrashMaxRatio = 0;
    int32_t PitStopReliability = 0;
    float MaxTyreWearReduction = 0;
    std::vector<float> LapMultiplier;
    std::vector<float> TireRatio;
    // Whole numbers, unlike the float ratios around it. Dividing two of them drops the fraction, 3
    // / 2 giving 1, unless one is converted first.
    std::vector<int32_t> GasRatio;
    std::vector<float> ReliabilityRatio;
    float NewPlayerBoostRatio = 0;
    int32_t NewPlayerBoostRaceAmount = 0;
    // A list of lists, so it takes two indices, and the inner lists may differ in length.
    // AIConfigStruct has difficulties too, but in one flat list per league.
    std::vector<std::vector<int32_t>> LeagueDifficulty;
    std::vector<float> RefillPercent;
    std::vector<int32_t> BoostCountMax;
    std::vector<int32_t> BoostMaxProba;
    std::vector<int32_t> PushMaxProba;
    std::vector<bool> BlockFirstPlacePush;
    std::vector<float> ReliabilityRemainingThreshold;
    std::vector<float> GasLapRemainingThreshold;
    std::vector<float> TireDegradationThreshold;
    MEMBERS(CarBufferSize, EventBufferSize, FrameSkip, ReliabilityThreshold, ReliabilityCrashMaxRatio,
            PitStopReliability, MaxTyreWearReduction, LapMultiplier, TireRatio, GasRatio, ReliabilityRatio,
            NewPlayerBoostRatio, NewPlayerBoostRaceAmount, LeagueDifficulty, RefillPercent, BoostCountMax,
            BoostMaxProba, PushMaxProba, BlockFirstPlacePush, ReliabilityRemainingThreshold, GasLapRemainingThreshold,
            TireDegradationThreshold)
};

// One base performance stands beside a list of further ones. The list may be empty while the base
// is set, so neither can be taken as proof of the other.
struct PushToPassConfigStruct {
    std::string Id;
    float Duration = 0;
    int32_t Amount = 0;
    float BasePerformance = 0;
    std::vector<float> PerformanceList;
    float ReliabilityImpact = 0;
    float TireImpact = 0;
    int32_t ComboAmount = 0;
    MEMBERS(Id, Duration, Amount, BasePerformance, PerformanceList, ReliabilityImpact, TireImpact, ComboAmount)
};

// Opponents and the rival have lists of their own, which may differ in length.
struct TireStratToleranceTimerStruct {
    std::vector<float> OpponentToleranceTime;
    std::vector<float> RivalToleranceTime;
    MEMBERS(OpponentToleranceTime, RivalToleranceTime)
};

// League 1 is the top one, so its list is LeagueDifficultyL1, and a player who rises moves from L5
// towards L1. A loop that counts leagues upwards walks down from the top.
struct AIConfigStruct {
    std::vector<int32_t> LeagueDifficultyL5;
    std::vector<int32_t> LeagueDifficultyL4;
    std::vector<int32_t> LeagueDifficultyL3;
    std::vector<int32_t> LeagueDifficultyL2;
    std::vector<int32_t> LeagueDifficultyL1;
    MEMBERS(LeagueDifficultyL5, LeagueDifficultyL4, LeagueDifficultyL3, LeagueDifficultyL2, LeagueDifficultyL1)
};

// The same five-league layout as AIConfigStruct, but with fractional values.
struct AIBoostConfigStruct {
    std::vector<float> AIBoostL5;
    std::vector<float> AIBoostL4;
    std::vector<float> AIBoostL3;
    std::vector<float> AIBoostL2;
    std::vector<float> AIBoostL1;
    MEMBERS(AIBoostL5, AIBoostL4, AIBoostL3, AIBoostL2, AIBoostL1)
};

// Separate from AIBoostConfigStruct, so a change to the rival's values leaves those of the other
// cars as they are.
struct RivalBoostConfigStruct {
    std::vector<float> RivalBoostL5;
    std::vector<float> RivalBoostL4;
    std::vector<float> RivalBoostL3;
    std::vector<float> RivalBoostL2;
    std::vector<float> RivalBoostL1;
    MEMBERS(RivalBoostL5, RivalBoostL4, RivalBoostL3, RivalBoostL2, RivalBoostL1)
};

// Yes or no for each entry, not an amount. These lists are packed as well, so elements can't be
// bound to a bool&.
struct AIQualifBoostConfigStruct {
    std::vector<bool> AIQualifBoostL5;
    std::vector<bool> AIQualifBoostL4;
    std::vector<bool> AIQualifBoostL3;
    std::vector<bool> AIQualifBoostL2;
    std::vector<bool> AIQualifBoostL1;
    MEMBERS(AIQualifBoostL5, AIQualifBoostL4, AIQualifBoostL3, AIQualifBoostL2, AIQualifBoostL1)
};

// A further set of values by league, held apart from AIBoostConfigStruct; nothing here combines
// the two.
struct AIBoostWinStreakConfigStruct {
    std::vector<float> AIBoostWinstreakL5;
    std::vector<float> AIBoostWinstreakL4;
    std::vector<float> AIBoostWinstreakL3;
    std::vector<float> AIBoostWinstreakL2;
    std::vector<float> AIBoostWinstreakL1;
    MEMBERS(AIBoostWinstreakL5, AIBoostWinstreakL4, AIBoostWinstreakL3, AIBoostWinstreakL2, AIBoostWinstreakL1)
};

// The race's tuning. Lists whose names end in L5 to L1 belong to one league each, from the first to the top.
struct ConfigsContent {
    RaceConfigStruct Race;
    PushToPassConfigStruct PushToPass;
    AIConfigStruct AI;
    AIBoostConfigStruct AIBoost;
    RivalBoostConfigStruct RivalBoost;
    AIQualifBoostConfigStruct AIQualifBoost;
    AIBoostWinStreakConfigStruct AIBoostWinStreak;
    TireStratToleranceTimerStruct TireStratToleranceTimer;
    // This list and the three after it hold whole records and are empty in a fresh object, so
    // check before taking the first entry.
    std::vector<WeatherConfigurationVO> WeatherConfigurations;
    std::vector<WeatherVO> Weathers;
    std::vector<TireVO> Tires;
    std::vector<DriveModeVO> DrivesModes;
    MEMBERS(Race, PushToPass, AI, AIBoost, RivalBoost, AIQualifBoost, AIBoostWinStreak, TireStratToleranceTimer,
            WeatherConfigurations, Weathers, Tires, DrivesModes)

    static constexpr const char* kContentType = "metadata.configs";
};

} // namespace torvane
