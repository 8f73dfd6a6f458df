#pragma once
#include "engine/scene/motion/Ease.h"

#include <optional>

namespace torvane {

// How the car turns on the prize wheel, as its scene sets it.
struct WheelMotionSettings {
    bool clockwise = true;
    // Of the first loop, which gathers speed, and of all others.
    float firstLoopDuration = 1;
    float spinLoopDuration = 0.5f;
    // Of the last spin.
    Ease ease = Ease::OutCubic;
    float easeOvershoot = 1.7f;
};

// Turns the car faster and faster, then evenly, and after Stop more and more slowly until it looks at a prize. Its
// speed never jumps, however long a frame takes. Yaws are in degrees; clockwise, they fall.
class WheelMotion {
public:
    explicit WheelMotion(const WheelMotionSettings& settings = {}, float yaw = 0)
        : m_settings(settings), m_begin(yaw) {}

    void Start();
    // That many more loops, and on to that yaw: from now, or from the end of the first loop.
    void Stop(float targetYaw, int loops);
    void Advance(float seconds);
    // Where it is, or where it was going.
    void Cancel(bool jumpsToEnd = false);

    float Yaw() const { return static_cast<float>(std::remainder(m_begin + Direction() * m_turned, 360.0)); }
    bool IsTurning() const { return m_phase != Phase::Resting; }
    // In degrees a second.
    float Speed() const { return m_speed; }
    // Of the last spin: how much of its time has gone by, from 0 to 1, how long it takes in all, and how long it would
    // without slowing down.
    float StoppedShare() const;
    float StopDuration() const { return m_stopDuration; }
    float EvenDuration() const { return m_settings.spinLoopDuration * static_cast<float>(m_way / 360); }

private:
    enum class Phase { Resting, Starting, Looping, Stopping };
    struct End {
        float yaw = 0;
        int loops = 0;
    };

    double Direction() const { return m_settings.clockwise ? -1 : 1; }
    void Begin(Phase phase, double from, float time);
    void BeginStop(double from, float time);
    double TurnedNow() const;

    WheelMotionSettings m_settings;
    double m_begin = 0;
    double m_turned = 0;
    float m_speed = 0;
    Phase m_phase = Phase::Resting;
    // How far it had turned when the phase began, and how long ago that was.
    double m_from = 0;
    float m_time = 0;
    std::optional<End> m_end;
    double m_way = 0;
    float m_stopDuration = 0;
};

} // namespace torvane
