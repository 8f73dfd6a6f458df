#pragma once
#include "engine/scene/Component.h"

namespace torvane {

// Stands on each main screen: there the back key asks whether to end the game, as long as nothing lies over it.
class BackKeyQuits : public Component {
public:
    void OnFrame() override;
};

} // namespace torvane
