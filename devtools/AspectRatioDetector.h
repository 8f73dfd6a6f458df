#pragma once
#include "engine/ui/Label.h"

namespace torvane {

// Writes the screen's proportions, for the game's makers.
class AspectRatioDetector : public Component {
public:
    void OnFrame() override;

private:
    float m_shown = 0;
};

} // namespace torvane
