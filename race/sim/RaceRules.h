#pragma once
#include "core/config/RaceSwitches.h"
#include "core/config/TuningValues.h"
#include "core/content/DriveModeVO.h"
#include "core/content/PushToPassModel.h"
#include "core/content/RaceTuning.h"
#include "core/content/RacingContent.h"
#include "core/content/TireVO.h"
#include "core/content/WeatherVO.h"
#include "race/sim/DriverState.h"
#include "race/sim/TireType.h"
#include "race/sim/Weather.h"

#include <array>

namespace torvane {

// What a race is computed by, laid out so that no step looks anything up by id. Fixed while the race runs.
struct RaceRules {
    TuningValues tuning;
    RaceTuning race;
    RaceSwitches switches;
    PushToPassModel pushToPass;
    std::array<DriveModeVO, 5> driveModes;
    std::array<TireVO, 4> tires;
    std::array<WeatherVO, 4> weathers;
    // The race's factors of wear, chosen by its length.
    float CurrentTireRatio = 1;
    float CurrentGasRatio = 1;
    float CurrentReliabilityRatio = 1;
    // A sprint takes no fuel.
    bool isSprint = true;
    // The opponents follow a script.
    bool isTutorial = false;
    // Before the tutorial's end no car breaks down.
    bool carsBreak = true;

    const DriveModeVO& Of(DriverState mode) const { return driveModes[static_cast<size_t>(mode)]; }
    const TireVO& Of(TireType type) const { return tires[static_cast<size_t>(type) - 1]; }
    const WeatherVO& Of(Weather weather) const { return weathers[static_cast<size_t>(weather)]; }

    // The ratios are those of a race of `lapNb` laps.
    static RaceRules Create(const RacingContent& content, const RaceTuning& race, const TuningValues& tuning,
                            bool isSprint, int lapNb);
};

} // namespace torvane
