#include "engine/scene/effects/Trail.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(Trail)

void Trail::Simulate(float seconds) {
    for (Point& point : m_points) point.age += seconds;
    // The oldest stand first.
    const auto young = std::ranges::find_if(m_points, [&](const Point& point) { return point.age < duration; });
    m_points.erase(m_points.begin(), young);

    if (emits) {
        constexpr float kStep = 0.25f;
        const Vector3 position = Object().WorldPose().position;
        if (!m_wasEmitting || m_points.empty() || Distance(m_points.back().position, position) > kStep) {
            m_points.push_back({position, 0, m_wasEmitting && !m_points.empty()});
        }
    }
    m_wasEmitting = emits;
}

} // namespace torvane
