#pragma once
#include "engine/base/Vector2.h"
#include "engine/scene/Component.h"

namespace torvane {

// A sign that rises and fades, again and again, while it is shown.
class ReliabilityPlusAnim : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override { m_timer = 0; }
    void OnFrame() override;

    // Seconds of one rise.
    float animTime = 1;
    MEMBERS(animTime)

private:
    Vector2 m_initialPos;
    float m_timer = 0;
};

} // namespace torvane
