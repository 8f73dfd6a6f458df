#include "race/hud/slots/ReliabilityPlusAnim.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Graphic.h"

namespace torvane {

COMPONENT(ReliabilityPlusAnim, "Rectangle")

namespace {

// Units.
constexpr float kRise = 40;

} // namespace

void ReliabilityPlusAnim::OnCreated() { m_initialPos = Object().Get<Rectangle>()->position; }

// It keeps its colour for the first half, and half of it to the end.
void ReliabilityPlusAnim::OnFrame() {
    const float share = std::min(m_timer / animTime, 1.0f);
    Object().Get<Rectangle>()->position = m_initialPos + Vector2{0, kRise * share};
    Object().Get<Graphic>()->color.a = 1 - std::max(share - 0.5f, 0.0f);
    m_timer += World::Current().clock.FrameTime();
    if (m_timer > animTime) m_timer = 0;
}

} // namespace torvane
