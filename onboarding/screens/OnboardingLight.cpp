/*
 * Draws a pulsing frame over a control and, if asked, a tapping hand with a beam. Follow takes the
 * control's outline and the beam's colour once. After that OnLateFrame reads the control's place
 * on the screen anew, and TakePlace picks the hand's side before Move swings it, since Move builds
 * on the place and direction chosen there.
 */
#include "onboarding/screens/OnboardingLight.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"

#include <cmath>
#include <numbers>

namespace torvane {

COMPONENT(OnboardingLight, "Rectangle")

namespace {

// Where the hand comes from, and the point of the control that it taps.
struct HandSide {
    Vector2 anchor;
    Vector2 place;
    Vector2 way;
    float turn;
    bool isMirrored = false;
};
constexpr HandSide kFromRight{{1, 0.5f}, {-14, -20}, {1, 0}, 100};
constexpr HandSide kFromLeft{{0, 0.5f}, {14, -20}, {-1, 0}, -100, true};
// To what takes the whole width.
constexpr HandSide kFromAbove{{0.8f, 1}, {}, {0, 1}, 130};

} // namespace

void OnboardingLight::Follow(const SceneObject& control, bool hasHand) {
    m_control = control.Get<Rectangle>();
    hand->Object().SetActive(hasHand);
    m_beamColor = beam->bottomColor.value_or(beam->color);
    // It leans like the control, or like the buttons of a group.
    Outline outline = m_control->outline;
    // The first child stands for the group, and is asked only if the control itself is a plain
    // box. If that gives no other shape, a slant of 8 is used.
    const Rectangle* first = control.Children().empty() ? nullptr : control.Children().front()->Get<Rectangle>();
    if (outline.shape == Shape::Box && first) outline = first->outline;
    if (outline.shape == Shape::Box) outline = {Shape::Slant, 8};
    for (const auto& part : {glow, plate, frame}) part->Object().Get<Rectangle>()->outline = outline;
    TakePlace();
}

void OnboardingLight::ChooseHandsSide() {
    const Rect area = m_control->ScreenRect();
    // In screen measures, like the area it is compared with. If the hand needs 200 and the control
    // reaches from 100 to 900 on a screen 1080 wide, 180 on the right and 100 on the left are both
    // too little, so it comes from above.
    const float room = hand->size.x * Canvas::UnitScale();
    const bool hasRoomOnRight = World::Current().screen.Size().x - area.High().x >= room;
    const HandSide& side = hasRoomOnRight ? kFromRight : area.Low().x >= room ? kFromLeft : kFromAbove;
    hand->anchors = {side.anchor, side.anchor};
    SceneObject& object = hand->Object();
    object.SetLocalPose({object.LocalPose().position,
                         Quaternion::FromEuler({0, 0, side.turn}),
                         {side.isMirrored ? -1.0f : 1.0f, 1, 1}});
    m_handPlace = side.place;
    m_handWay = side.way;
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
    ChooseHandsSide();
    // The beam leads up to the message, which lies above the lower controls only.
    const bool isLow = area.Center().y < World::Current().screen.Size().y / 2;
    // The hand's own switch still holds what Follow was told, so a light without a hand has no
    // beam either.
    beam->Object().SetActive(isLow && hand->Object().IsSelfActive());
}

void OnboardingLight::Move() const {
    constexpr double kPeriod = 0.9;
    // What stands beside the control stays in view.
    constexpr float kNear = 4;
    constexpr float kFar = 12;
    constexpr float kReach = 40;
    const double phase = std::fmod(World::Current().clock.UnscaledTime(), kPeriod) / kPeriod;
    // Half a sine wave: from 0 up to 1 and back within each period, so the loop has no jump.
    const auto swing = static_cast<float>(std::sin(phase * std::numbers::pi));
    // Negative margins push the frame outwards, from 4 units at rest to 12 at full swing.
    const float out = -(kNear + (kFar - kNear) * swing);
    frame->Object().Get<Rectangle>()->margins = {out, out, out, out};
    // Starts from the kept colour each time; otherwise the factor would pile up from frame to
    // frame and the beam would fade away.
    beam->bottomColor = m_beamColor;
    beam->bottomColor->a *= 0.4f + 0.6f * swing;
    hand->position = m_handPlace + m_handWay * (kReach * swing);
}

} // namespace torvane
