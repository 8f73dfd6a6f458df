#pragma once
#include "engine/scene/Component.h"

namespace torvane {

// At home once a season has ended while the game runs: leads to its best.
class SeasonEndingButton : public Component {
public:
    void OnCreated() override;
};

} // namespace torvane
