#pragma once
#include "engine/scene/Component.h"

namespace torvane {

// Keys of the keypad that end a race of the player's cars: 1 and 2 leave nothing of the first or second car's engine,
// 4 and 5 nothing in its tank.
class WearKeys : public Component {
public:
    void OnFrame() override;
};

} // namespace torvane
