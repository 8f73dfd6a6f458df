/*
 * Plays a gesture in a loop by moving, shrinking and fading pictures of hands. Begin notes the
 * deed and the start time and shows the pictures that it needs. OnLateFrame turns the time since
 * then into a fade and a share of the way, from which Move sets the places. It stops by itself
 * when an end of a carry or the hint it belongs to goes away.
 */
#include "onboarding/screens/OnboardingHand.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"

#include <cmath>
#include <numbers>

namespace torvane {

COMPONENT(OnboardingHand, "Rectangle")

namespace {

// Slow at both ends: 0.25 of the time gives 0.16 of the way, 0.5 gives 0.5.
float Eased(float share) { return share * share * (3 - 2 * share); }

Vector2 Between(Vector2 from, Vector2 to, float way) { return from + (to - from) * way; }

} // namespace

void OnboardingHand::Begin(Deed deed) {
    m_deed = deed;
    m_hint.reset();
    m_start = World::Current().clock.UnscaledTime();
    Object().SetActive(true);
    otherHand->Object().SetActive(deed == Deed::Pinch);
    card->Object().SetActive(deed == Deed::Carry);
    // Sets the first pose at once, with alpha 0, so that the last deed's pose isn't seen.
    OnLateFrame();
}

void OnboardingHand::PinchWhile(const SceneObject& hint) {
    // Comes first, because Begin clears the hint.
    Pinch();
    m_hint = hint.Get<Rectangle>();
}

void OnboardingHand::Carry(const SceneObject& from, const SceneObject& to) {
    // Both ends must be known before Begin, which already reads them for the first pose.
    m_from = from.Get<Rectangle>();
    m_to = to.Get<Rectangle>();
    Begin(Deed::Carry);
}

void OnboardingHand::OnLateFrame() {
    if (m_deed == Deed::Carry && !(m_from && m_to)) return Stop();
    // An empty optional means no hint at all; one that holds a lost or inactive control ends the
    // show.
    if (m_hint && !(*m_hint && (*m_hint)->IsActive())) return Stop();
    // It appears, does it, stays for a moment, and goes.
    constexpr double kPeriod = 1.8;
    constexpr float kFade = 0.15f;
    constexpr float kMove = 0.45f;
    const double time = World::Current().clock.UnscaledTime() - m_start;
    const auto phase = static_cast<float>(std::fmod(time, kPeriod) / kPeriod);
    Object().Get<CanvasGroup>()->alpha = std::clamp(std::min(phase, 1 - phase) / kFade, 0.0f, 1.0f);
    // The move lasts from phase 0.15 to 0.6. At 0.9 s the phase is 0.5, so the share is 0.35 /
    // 0.45 = 0.78, eased to 0.87.
    Move(Eased(std::clamp((phase - kFade) / kMove, 0.0f, 1.0f)));
}

void OnboardingHand::Move(float way) {
    constexpr float kPress = 0.08f;
    constexpr float kSlide = 300;
    constexpr Vector2 kClosed{40, -40};
    constexpr Vector2 kOpen{220, -220};
    // Above the words that go with it.
    constexpr Vector2 kPinchMiddle{0, 280};
    auto& place = hand->Object().Get<Rectangle>()->position;
    float scale = 1;
    switch (m_deed) {
        case Deed::Tap:
            place = {};
            // Shrinks to 0.92 halfway and is back at full size at the end.
            scale -= kPress * std::sin(way * std::numbers::pi_v<float>);
            break;
        case Deed::Slide: place = {0, (way - 0.5f) * kSlide}; break;
        case Deed::Pinch:
            place = kPinchMiddle + Between(kOpen, kClosed, way);
            otherHand->Object().Get<Rectangle>()->position = kPinchMiddle - Between(kOpen, kClosed, way);
            break;
        case Deed::Carry:
            place = Between(MiddleOf(m_from), MiddleOf(m_to), way);
            card->Object().Get<Rectangle>()->position = place;
            break;
    }
    hand->Object().SetLocalScale({scale, scale, 1});
}

Vector2 OnboardingHand::MiddleOf(const Ref<Rectangle>& control) const {
    return (control->ScreenRect().Center() - World::Current().screen.Size() / 2) / Canvas::UnitScale();
}

} // namespace torvane
