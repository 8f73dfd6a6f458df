#pragma once
#include "engine/scene/Component.h"
#include "player/PlayerEvents.h"

namespace torvane {

// Clears away what the last race has left for the headquarters, as soon as the player is back. He has been paid before:
// what he earned was settled with the race's result.
class RaceLeftovers : public Component {
public:
    void OnCreated() override;

private:
    void Handle(const OnPlayerArrived&);
};

} // namespace torvane
