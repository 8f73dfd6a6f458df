#pragma once
#include "engine/scene/WorldSystem.h"

#include <utility>

namespace torvane {

// The device's back key does one thing at each press. A field in which somebody types has it first, then the foremost
// BackButton; what is left belongs to whoever takes it: popups, and the question whether to end the game.
class BackKey : public WorldSystem {
public:
    // True once for a press that nobody has used.
    bool Take() { return std::exchange(m_isLeft, false); }

    // Answers before anything in the frame has changed what lies over what.
    void BeginFrame() override;

private:
    bool m_isLeft = false;
};

} // namespace torvane
