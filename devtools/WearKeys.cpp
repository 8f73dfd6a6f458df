/*
 * Empties the engine or the tank of a player's car when its key goes down during a race. Only the
 * amounts are set; breaking the car is left to the race model's update.
 */
#include "devtools/WearKeys.h"

#include "engine/scene/ComponentClass.h"
#include "race/model/RaceModel.h"

namespace torvane {

COMPONENT(WearKeys)

void WearKeys::OnFrame() {
    RaceModel& model = System<RaceModel>();
    if (model.phase != RacingState::RACE) return;
    const auto wentDown = [](size_t digit) {
        return World::Current().input.WentDown(static_cast<Key>(static_cast<size_t>(Key::Pad0) + digit));
    };
    Race& race = model.race;
    for (size_t slot = 0; slot < race.playerCars.size(); ++slot) {
        const int car = race.playerCars[slot];
        // No car in this slot, and -1 must not become an index.
        if (car == -1) continue;
        if (wentDown(1 + slot)) race.reliability[car].currentValue = race.reliability[car].currentAmount = 0;
        if (wentDown(4 + slot)) race.gas[car].currentCapacity = race.gas[car].currentAmount = 0;
    }
}

} // namespace torvane
