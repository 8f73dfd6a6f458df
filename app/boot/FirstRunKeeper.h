#pragma once
#include "engine/scene/Component.h"

namespace torvane {

// Stands at home: who comes here in his first run gets this device's account, as long as nobody asks him for his team's
// name.
class FirstRunKeeper : public Component {
public:
    void OnStarted() override;
};

} // namespace torvane
