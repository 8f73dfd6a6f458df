#include "race/hud/slots/GaugeNotifications.h"

#include <utility>

namespace torvane {

bool GaugeNotifications::Low::Wait(float delta) {
    if (left < 0 || (left -= delta) > 0) return false;
    Stop();
    return true;
}

void GaugeNotifications::Watch(Low& low, bool isLow, const Gauges& gauges) const {
    if (!isLow) {
        low.isSaid = false;
    } else if (!low.isSaid && !gauges.isLastLap && !gauges.isStopPlanned) {
        low.Start(m_limits.delay);
    }
}

bool GaugeNotifications::WatchEngine(const Gauges& gauges) {
    m_engineRanLow = false;
    if (gauges.isLastMeters) {
        m_engine = {.isSaid = true};
        return false;
    }
    if (gauges.engine <= m_limits.lowEngine) {
        if (std::exchange(m_engine.isSaid, true)) return false;
        m_engineWasLow = m_engineRanLow = true;
        m_engine.Start(m_limits.delay);
    } else if (gauges.engine < m_limits.safeEngine) {
        if (!m_engine.isSaid || !m_engineWasLow) return false;
        m_engine.isSaid = m_engineWasLow = false;
        m_engineWasMiddle = true;
        m_engine.Start(m_limits.delay);
    } else if (gauges.isEngineRecovering && m_engineWasMiddle) {
        m_engineWasMiddle = false;
        m_engine = {};
        return true;
    }
    return false;
}

GaugeNotifications::Messages GaugeNotifications::Update(const Gauges& gauges, float delta) {
    const bool isTireLow = gauges.tire < m_limits.lowTire;
    Watch(m_tire, isTireLow, gauges);
    Watch(m_fuel, gauges.fuel <= m_limits.lowFuel, gauges);
    const bool isEngineWell = WatchEngine(gauges);

    Messages messages{.engine = m_engine.Wait(delta), .engineIsWell = isEngineWell};
    if (m_tire.Wait(delta)) {
        m_tire.isSaid = true;
        messages.tire = isTireLow;
    }
    if (m_fuel.Wait(delta)) messages.fuel = m_fuel.isSaid = true;
    return messages;
}

void GaugeNotifications::HearPitStop() {
    m_tire = {.isSaid = true};
    m_fuel = {.isSaid = true};
}

} // namespace torvane
