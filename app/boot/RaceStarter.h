#pragma once
#include "app/boot/FirstScene.h"
#include "engine/scene/Component.h"

namespace torvane {

// Leads from home straight into a race, as long as the player can't choose one.
class RaceStarter : public Component {
public:
    void StartRace() { EnterRace(); }
    OPERATIONS(StartRace)
};

} // namespace torvane
