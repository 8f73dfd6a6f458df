#pragma once
#include "engine/scene/Component.h"

namespace torvane {

// Shows on the tile beside it what the player's race brings when it is a challenge.
class ChallengePrize : public Component {
public:
    void OnCreated() override;
};

} // namespace torvane
