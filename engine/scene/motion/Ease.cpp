/*
 * Maps the share of time that has passed to the share of the way. ApplyEase holds one small
 * function per family for the way in, and Out and InOut derive the other two from it; elastic and
 * bounce have formulas of their own. Time is meant to run from 0 to 1 and isn't clamped in
 * general.
 */
#include "engine/scene/motion/Ease.h"

#include <cmath>
#include <numbers>

namespace torvane {
namespace {

constexpr float kPi = std::numbers::pi_v<float>;

// Four parabolas that meet at 1; their lowest points are 0, 0.75, 0.9375 and 0.984375, so the
// bounces get smaller.
float Bounce(float t) {
    constexpr float kStrength = 7.5625f;
    constexpr float kWidth = 2.75f;
    if (t < 1 / kWidth) return kStrength * t * t;
    if (t < 2 / kWidth) return kStrength * (t - 1.5f / kWidth) * (t - 1.5f / kWidth) + 0.75f;
    if (t < 2.5f / kWidth) return kStrength * (t - 2.25f / kWidth) * (t - 2.25f / kWidth) + 0.9375f;
    return kStrength * (t - 2.625f / kWidth) * (t - 2.625f / kWidth) + 0.984375f;
}

// Every family is written once, as the way in; the way out is the same seen from the end.
template <class In>
float Out(In in, float t) {
    return 1 - in(1 - t);
}
template <class In>
float InOut(In in, float t) {
    // Both halves run at double speed and half height: for quad, 0.25 gives 0.125 and 0.75 gives
    // 0.875.
    return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

} // namespace

float ApplyEase(Ease ease, float time, float overshoot) {
    const auto sine = [](float t) { return 1 - std::cos(t * kPi / 2); };
    const auto quad = [](float t) { return t * t; };
    const auto cubic = [](float t) { return t * t * t; };
    const auto quart = [](float t) { return t * t * t * t; };
    // The power would still be about 0.001 at 0, so the start is set to 0.
    const auto expo = [](float t) { return t <= 0 ? 0 : std::pow(2.0f, 10 * (t - 1)); };
    // Falls below 0 first: with an overshoot of 1, 0.25 gives -0.03125.
    const auto back = [overshoot](float t) { return t * t * ((overshoot + 1) * t - overshoot); };
    switch (ease) {
        case Ease::Linear: return time;
        case Ease::InSine: return sine(time);
        case Ease::OutSine: return Out(sine, time);
        case Ease::InOutSine: return InOut(sine, time);
        case Ease::InQuad: return quad(time);
        case Ease::OutQuad: return Out(quad, time);
        case Ease::InOutQuad: return InOut(quad, time);
        case Ease::InCubic: return cubic(time);
        case Ease::OutCubic: return Out(cubic, time);
        case Ease::InOutCubic: return InOut(cubic, time);
        case Ease::InQuart: return quart(time);
        case Ease::OutQuart: return Out(quart, time);
        case Ease::InOutQuart: return InOut(quart, time);
        case Ease::InExpo: return expo(time);
        case Ease::OutExpo: return Out(expo, time);
        case Ease::InOutExpo: return InOut(expo, time);
        case Ease::InBack: return back(time);
        case Ease::OutBack: return Out(back, time);
        case Ease::InOutBack: return InOut(back, time);
        case Ease::OutElastic:
            // The ends are returned as they are, since at 1 the fading wave isn't quite 0.
            if (time <= 0 || time >= 1) return time;
            return std::pow(2.0f, -10 * time) * std::sin((time - 0.075f) * 2 * kPi / 0.3f) + 1;
        case Ease::OutBounce: return Bounce(time);
    }
    return time;
}

} // namespace torvane
