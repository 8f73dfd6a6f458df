#pragma once
#include "app/boot/FirstScene.h"
#include "engine/scene/Component.h"

namespace torvane {

// Leads from home straight into a race, as long as the player can't choose one. Who comes here in his first run gets
// this device's account, as long as nobody asks him for his team's name.
class RaceStarter : public Component {
public:
    void OnStarted() override;
    void StartRace() { EnterRace(); }
    OPERATIONS(StartRace)
};

} // namespace torvane
