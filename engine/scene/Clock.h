#pragma once
#include "engine/base/DateTime.h"

#include <functional>

namespace torvane {

// The game's time, moved by whoever runs the world: by measured time in the program, by chosen time in tests.
class Clock {
public:
    static constexpr double kFixedStep = 0.02;
    // A frame that took longer still adds no more than this to the game's time.
    static constexpr double kLongestFrame = 0.3;

    // Seconds of game time in this frame; inside a fixed step, the step's length.
    float FrameTime() const { return static_cast<float>(m_insideFixedStep ? kFixedStep : m_frameTime); }
    float UnscaledFrameTime() const { return static_cast<float>(m_unscaledFrameTime); }
    // How much of the time until the next fixed step has gone by, from 0 to 1.
    float ShareOfNextStep() const { return static_cast<float>(m_unspentSteps / kFixedStep); }
    double Time() const { return m_time; }
    double UnscaledTime() const { return m_unscaledTime; }
    int64_t FrameCount() const { return m_frameCount; }

    float TimeScale() const { return m_timeScale; }
    void SetTimeScale(float scale) { m_timeScale = scale < 0 ? 0 : scale; }

    // The most frames a second that the program draws.
    int FrameCap() const { return m_frameCap; }
    void SetFrameCap(int framesPerSecond) { m_frameCap = framesPerSecond; }

    // The device's clock: the real one where `SetUtcSource` gave it, else a start date that moves with unscaled time.
    DateTime UtcNow() const;
    void SetUtcNow(DateTime now);
    void SetUtcSource(std::function<DateTime()> source) { m_utcSource = std::move(source); }

private:
    friend class World;
    void BeginFrame(double seconds);
    // Enters the next fixed step that is due; false when none is.
    bool TakeFixedStep();

    double m_frameTime = 0;
    double m_unscaledFrameTime = 0;
    double m_time = 0;
    double m_unscaledTime = 0;
    double m_unspentSteps = 0;
    int64_t m_frameCount = 0;
    float m_timeScale = 1;
    int m_frameCap = 60;
    bool m_insideFixedStep = false;
    DateTime m_start = std::chrono::sys_days{std::chrono::year{2027} / 1 / 4};
    std::function<DateTime()> m_utcSource;
};

} // namespace torvane
