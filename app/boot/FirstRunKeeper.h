#pragma once
#include "engine/scene/Component.h"

namespace torvane {

// Stands at home: who comes here past the lessons of a first run gets this device's account, even if nobody asks him
// for his team's name.
class FirstRunKeeper : public Component {
public:
    void OnStarted() override;
};

} // namespace torvane
