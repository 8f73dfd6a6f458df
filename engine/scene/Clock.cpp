#include "engine/scene/Clock.h"

#include <algorithm>

namespace torvane {

DateTime Clock::UtcNow() const { return m_utcSource ? m_utcSource() : m_start + FromSeconds(m_unscaledTime); }

void Clock::SetUtcNow(DateTime now) { m_start = now - FromSeconds(m_unscaledTime); }

void Clock::BeginFrame(double seconds) {
    ++m_frameCount;
    m_unscaledFrameTime = seconds;
    m_unscaledTime += seconds;
    m_frameTime = std::min(seconds, kLongestFrame) * m_timeScale;
    m_time += m_frameTime;
    m_unspentSteps += m_frameTime;
}

bool Clock::TakeFixedStep() {
    // A step that is due but for the last rounding error is due.
    m_insideFixedStep = m_unspentSteps > kFixedStep - 1e-9;
    if (m_insideFixedStep) m_unspentSteps -= kFixedStep;
    return m_insideFixedStep;
}

} // namespace torvane
