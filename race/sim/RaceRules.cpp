/*
 * Collects what a race needs from the content into arrays and picks its wear factors by the number
 * of laps. Create does it all at once, before the run.
 */
#include "race/sim/RaceRules.h"

namespace torvane {

namespace {

// Races of three and four laps, of five and nine, and all others wear cars differently.
size_t RatioIndex(int lapNb) {
    if (lapNb == 3 || lapNb == 4) return 1;
    return lapNb == 5 || lapNb == 9 ? 2 : 0;
}

} // namespace

RaceRules RaceRules::Create(const RacingContent& content, const RaceTuning& race, const TuningValues& tuning,
                            bool isSprint, int lapNb) {
    // Fields that aren't named here or set below, such as switches and carsBreak, keep their
    // defaults.
    RaceRules rules{.tuning = tuning, .race = race, .pushToPass = content.pushToPass, .isSprint = isSprint};
    for (int32_t id = 0; id < 5; ++id) rules.driveModes[id] = content.driveModes.Get(id);
    // Tyre ids begin at 1, so id 1 lands in entry 0, where Of(TireType) looks for it.
    for (int32_t id = 0; id < 4; ++id) rules.tires[id] = content.tires.Get(id + 1);
    for (int32_t id = 0; id < 4; ++id) rules.weathers[id] = content.weathers.Get(id);

    const size_t length = RatioIndex(lapNb);
    // A tuning list that is too short throws here; a race of five laps needs three entries.
    rules.CurrentTireRatio = race.TireRatio.at(length);
    rules.CurrentGasRatio = race.GasRatio.at(length);
    rules.CurrentReliabilityRatio = race.ReliabilityRatio.at(length);
    return rules;
}

} // namespace torvane
