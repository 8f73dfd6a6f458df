#pragma once
#include "core/events/EventService.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Ring.h"
#include "race/sim/TireType.h"

namespace torvane {

// New tyres have been chosen for one of the player's drivers.
struct OnPitstopTyreChosenUI {
    int indexDriver = 0;
    TireType tireType = TireType::Soft;
};

// One compound to choose for a stop, with the laps that it lasts.
class PitStopTireChoice : public Component {
public:
    void Show(int driver, float laps);

    void OnCreated() override;

    TireType tireLetter = TireType::Soft;
    Ref<Ring> ring;
    Ref<Label> letter;
    Ref<Label> laps;
    Ref<Label> unit;
    MEMBERS(tireLetter, ring, letter, laps, unit)

private:
    int m_driverIndex = 0;
};

} // namespace torvane
