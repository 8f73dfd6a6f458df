#pragma once

namespace torvane {

// When the crew speaks of a driver's gauges without being asked: some seconds after one has run low, once until it has
// recovered. It tells the gauges as they are by then.
class GaugeNotifications {
public:
    struct Limits {
        float lowTire = 0.3f;
        float lowFuel = 0.4f;
        float lowEngine = 0.35f;
        float safeEngine = 0.6f;
        // Seconds.
        float delay = 3;
    };
    struct Gauges {
        float tire = 1;
        float fuel = 1;
        float engine = 1;
        // It is ordered, or he is in the lane.
        bool isStopPlanned = false;
        // These tyres reach the finish: a stop would cost more than it gives.
        bool doTiresLast = false;
        bool isLastLap = false;
        bool isLastMeters = false;
        // Its health grows.
        bool isEngineRecovering = false;
        // He listens to somebody. Only an engine can't wait until that is over.
        bool isListening = false;
    };
    struct Messages {
        bool engine = false;
        // The good news after it.
        bool engineIsWell = false;
        bool tire = false;
        bool fuel = false;
        bool operator==(const Messages&) const = default;
    };

    explicit GaugeNotifications(const Limits& limits) : m_limits(limits) {}

    // What is said now, `delta` seconds after the last call.
    Messages Update(const Gauges& gauges, float delta);
    // New tyres and fuel leave nothing to say.
    void HearPitStop();

private:
    // Said once while the gauge is low.
    struct Low {
        float left = -1;
        bool isSaid = false;

        void Start(float delay) { left = left < 0 ? delay : left; }
        void Stop() { left = -1; }
        // True when the waiting is over.
        bool Wait(float delta);
    };
    // True when it is time to speak of it.
    bool Watch(Low& low, bool isLow, bool isStopNeedless, bool isListening, float delta) const;
    // True when it has recovered from having been low.
    bool WatchEngine(const Gauges& gauges);

    Limits m_limits;
    Low m_tire;
    Low m_fuel;
    Low m_engine;
    bool m_engineWasLow = false;
    bool m_engineWasMiddle = false;
};

} // namespace torvane
