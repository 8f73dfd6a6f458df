#include "onboarding/screens/OnboardingLight.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"

#include <cmath>
#include <numbers>

namespace torvane {

COMPONENT(OnboardingLight, "Rectangle")

void OnboardingLight::Follow(const SceneObject& control, bool hasHand) {
    m_control = control.Get<Rectangle>();
    hand->Object().SetActive(hasHand);
    ChooseHandsSide();
    m_beamColor = beam->bottomColor.value_or(beam->color);
    // It leans like the control.
    Outline outline = m_control->outline;
    if (outline.shape == Shape::Box) outline = {Shape::Slant, 8};
    for (const auto& part : {glow, plate, frame}) part->Object().Get<Rectangle>()->outline = outline;
    TakePlace();
}

// It comes from the right unless the screen ends there.
void OnboardingLight::ChooseHandsSide() {
    const float left = World::Current().screen.Size().x - m_control->ScreenRect().High().x;
    if (left < hand->size.x * Canvas::UnitScale()) {
        hand->anchors = {{0, 0.5f}, {0, 0.5f}};
        hand->position.x *= -1;
        SceneObject& object = hand->Object();
        const Vector3 turned = object.LocalPose().rotation.ToEuler();
        object.SetLocalPose({object.LocalPose().position, Quaternion::FromEuler(turned * -1), {-1, 1, 1}});
    }
    m_handPlace = hand->position;
}

void OnboardingLight::OnLateFrame() {
    if (!m_control) return;
    TakePlace();
    Move();
}

void OnboardingLight::TakePlace() {
    const Rect area = m_control->ScreenRect();
    const float scale = Canvas::UnitScale();
    auto& place = *Object().Get<Rectangle>();
    place.anchors = {{0, 0}, {0, 0}};
    place.position = area.Low() / scale;
    place.size = area.Size() / scale;
    // The beam leads up to the message, which lies above the lower controls only.
    const bool isLow = area.Center().y < World::Current().screen.Size().y / 2;
    beam->Object().SetActive(isLow && hand->Object().IsSelfActive());
}

void OnboardingLight::Move() const {
    constexpr double kPeriod = 0.9;
    constexpr float kNear = 12;
    constexpr float kFar = 22;
    constexpr float kReach = 40;
    const double phase = std::fmod(World::Current().clock.UnscaledTime(), kPeriod) / kPeriod;
    const auto swing = static_cast<float>(std::sin(phase * std::numbers::pi));
    const float out = -(kNear + (kFar - kNear) * swing);
    frame->Object().Get<Rectangle>()->margins = {out, out, out, out};
    beam->bottomColor = m_beamColor;
    beam->bottomColor->a *= 0.4f + 0.6f * swing;
    const float side = hand->anchors.min.x > 0 ? 1 : -1;
    hand->position = m_handPlace + Vector2{side * kReach * swing, 0};
}

} // namespace torvane
