/*
 * Computes the angle that the car has turned from the phase it is in, where that phase began and
 * how long ago. Start leads to the first loop, then to even loops, and Stop to the last spin,
 * after which it rests. Time left over when the first loop ends is handed to the next phase, so
 * the motion doesn't depend on where frames fall.
 */
#include "events/rules/WheelMotion.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace torvane {
namespace {

constexpr double kLoop = 360;

// How much faster than on average that motion begins.
float StartSlope(Ease ease) {
    switch (ease) {
        case Ease::OutSine: return std::numbers::pi_v<float> / 2;
        case Ease::OutQuad: return 2;
        case Ease::OutCubic: return 3;
        case Ease::OutQuart: return 4;
        default: return 1;
    }
}

} // namespace

void WheelMotion::Start() {
    m_end.reset();
    m_stopDuration = 0;
    Begin(Phase::Starting, m_turned, 0);
}

void WheelMotion::Stop(float targetYaw, int loops) {
    // While resting or already stopping, the call does nothing. During the first loop the target
    // is only noted, and Advance begins the stop once that loop is full.
    if (m_phase != Phase::Starting && m_phase != Phase::Looping) return;
    m_end = {targetYaw, loops};
    if (m_phase == Phase::Looping) BeginStop(m_turned, 0);
}

void WheelMotion::Cancel(bool jumpsToEnd) {
    if (jumpsToEnd && m_phase == Phase::Stopping) m_turned = m_from + m_way;
    m_phase = Phase::Resting;
    m_speed = 0;
}

void WheelMotion::Begin(Phase phase, double from, float time) {
    m_phase = phase;
    m_from = from;
    m_time = time;
}

void WheelMotion::BeginStop(double from, float time) {
    const double yaw = m_begin + Direction() * from;
    // What is missing to the target, in the direction in which it turns.
    double missing = std::fmod(Direction() * (m_end->yaw - yaw), kLoop);
    // fmod keeps the sign. From 810 degrees turned clockwise to yaw 180 it gives -270, so 90 are
    // missing; with three loops the way is 1170.
    if (missing < 0) missing += kLoop;
    m_way = std::max(1, m_end->loops) * kLoop + missing;
    // It begins as fast as the loops are.
    m_stopDuration = EvenDuration() * StartSlope(m_settings.ease);
    Begin(Phase::Stopping, from, time);
}

void WheelMotion::Advance(float seconds) {
    if (!IsTurning() || seconds <= 0) return;
    m_time += seconds;
    if (m_phase == Phase::Starting && m_time >= m_settings.firstLoopDuration) {
        const float left = m_time - m_settings.firstLoopDuration;
        m_end ? BeginStop(m_from + kLoop, left) : Begin(Phase::Looping, m_from + kLoop, left);
    }
    const double before = std::exchange(m_turned, TurnedNow());
    m_speed = static_cast<float>((m_turned - before) / static_cast<double>(seconds));
    // Comes after the angle is taken: the share is capped at 1, so even a long last frame ends on
    // the target.
    if (m_phase == Phase::Stopping && m_time >= m_stopDuration) Cancel();
}

double WheelMotion::TurnedNow() const {
    if (m_phase == Phase::Looping) {
        return m_from + kLoop * static_cast<double>(m_time / std::max(m_settings.spinLoopDuration, 0.0001f));
    }
    if (m_phase == Phase::Stopping) {
        const float share = ApplyEase(m_settings.ease, StoppedShare(), m_settings.easeOvershoot);
        return m_from + m_way * static_cast<double>(share);
    }
    // From standing still to the speed of the other loops.
    const float time = m_time / m_settings.firstLoopDuration;
    const float slope = m_settings.firstLoopDuration / std::max(m_settings.spinLoopDuration, 0.0001f);
    // This cubic runs from 0 to 1, starts with no speed and ends with the given slope. At a slope
    // of 2 it is simply time squared.
    return m_from + kLoop * static_cast<double>(time * time * ((slope - 2) * time + 3 - slope));
}

float WheelMotion::StoppedShare() const {
    if (m_stopDuration <= 0) return 0;
    return m_phase == Phase::Stopping ? std::min(1.0f, m_time / m_stopDuration) : 1;
}

} // namespace torvane
