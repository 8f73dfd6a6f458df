/*
 * Decides on which call the crew speaks of worn tyres, low fuel or an ailing engine. Update lets
 * WatchEngine apply the engine's own rules before its delay is counted down, while tyres and fuel
 * share Watch. Each gauge has a Low, whose countdown and isSaid flag make a message come late and
 * once.
 */
#include "race/hud/slots/GaugeNotifications.h"

#include <utility>

namespace torvane {

bool GaugeNotifications::Low::Wait(float delta) {
    // Negative means that no countdown runs. Stop makes it negative again, so one countdown comes
    // true once.
    if (left < 0 || (left -= delta) > 0) return false;
    Stop();
    return true;
}

bool GaugeNotifications::Watch(Low& low, bool isLow, bool isStopNeedless, bool isListening, float delta) const {
    if (!isLow) {
        low = {};
    } else if (isStopNeedless) {
        low.Stop();
    } else if (!low.isSaid) {
        low.Start(m_limits.delay);
        // A step of 0 holds the countdown while he listens; it goes on afterwards.
        low.isSaid = low.Wait(isListening ? 0 : delta);
        return low.isSaid;
    }
    return false;
}

bool GaugeNotifications::WatchEngine(const Gauges& gauges) {
    if (gauges.isLastMeters) {
        m_engine = {.isSaid = true};
        return false;
    }
    if (gauges.engine <= m_limits.lowEngine) {
        if (std::exchange(m_engine.isSaid, true)) return false;
        m_engineWasLow = true;
        m_engine.Start(m_limits.delay);
    } else if (gauges.engine < m_limits.safeEngine) {
        if (!m_engine.isSaid || !m_engineWasLow) return false;
        // Cleared, so that 0.5 after 0.3 brings a second message, and a fall back to 0.3 another.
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
    const bool isEngineWell = WatchEngine(gauges);
    const bool isStopNeedless = gauges.isLastLap || gauges.isStopPlanned;
    return {.engine = m_engine.Wait(delta),
            .engineIsWell = isEngineWell,
            .tire = Watch(m_tire, gauges.tire < m_limits.lowTire, isStopNeedless || gauges.doTiresLast,
                          gauges.isListening, delta),
            .fuel = Watch(m_fuel, gauges.fuel <= m_limits.lowFuel, isStopNeedless, gauges.isListening, delta)};
}

void GaugeNotifications::HearPitStop() {
    // Counted as said, a gauge that still reads low stays silent; the first reading that isn't low
    // resets it in Watch.
    m_tire = {.isSaid = true};
    m_fuel = {.isSaid = true};
}

} // namespace torvane
