#pragma once
#include "engine/scene/System.h"
#include "engine/scene/WorldSystem.h"

namespace torvane {

// Moves particles and trails. A game that is drawn has it; one that isn't saves the work, since nothing depends on
// them.
class EffectsMotion : public WorldSystem {
public:
    void EndFrame() override;
};

} // namespace torvane
