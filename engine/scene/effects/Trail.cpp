#include "engine/scene/effects/Trail.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(Trail)

void Trail::Simulate(float seconds) {
    for (Point& point : m_points) point.age += seconds;
    // The oldest stand first. The far end lies between two of them, so that the ribbon is as long in each picture.
    auto first = std::ranges::find_if(m_points, [&](const Point& point) { return point.age < duration; });
    if (first != m_points.begin() && first != m_points.end() && first->isConnected) {
        const Point& next = *first--;
        const float share = (duration - next.age) / (first->age - next.age);
        first->position = Lerp(next.position, first->position, share);
        first->age = duration;
    }
    m_points.erase(m_points.begin(), first);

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
