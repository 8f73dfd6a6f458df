/*
 * Looks up how a tyre compound is shown and estimates how many laps a new set of it lasts.
 */
#include "race/model/TireLook.h"

#include "core/config/Configuration.h"
#include "core/content/RacingContent.h"

namespace torvane {

TireLook TireLook::Of(TireType type) {
    const auto& colors = System<Configuration>().tireColors;
    // Compounds count from 1 and the colours from 0. A type of 0 wraps round to a huge index,
    // which the check below turns into the default colour.
    const size_t index = static_cast<size_t>(type) - 1;
    return {System<RacingContent>().tires.Get(static_cast<int32_t>(type)).ShortName,
            index < colors.size() ? colors[index] : Color()};
}

float LapsOfNewTire(const Race& race, int car, TireType type) {
    const RaceRules& rules = race.rules;
    const size_t index = static_cast<size_t>(type) - 1;
    const float wear = rules.CurrentTireRatio * rules.Of(DriverState::NEUTRAL).TireModifier[index] *
                       rules.Of(race.weather.current).Durability[index] * (1 - race.tires[car].driverTyreManagement);
    // More wear means fewer laps: a life of 30000 m on a track of 5000 m with a wear of 1.5 gives
    // 4 laps.
    return RacingTire(rules, type).lifeTimeMeter / (race.track->Length(1) * wear);
}

} // namespace torvane
