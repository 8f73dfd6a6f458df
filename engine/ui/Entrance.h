#pragma once
#include "engine/scene/Component.h"

namespace torvane {

// Lets its object come in whenever it becomes active: it fades in and grows to its size, as the theme has it.
class Entrance : public Component {
public:
    // Behind the others of its screen.
    float delay = 0;
    MEMBERS(delay)

    void OnEnabled() override;
    void OnDisabled() override;
};

} // namespace torvane
