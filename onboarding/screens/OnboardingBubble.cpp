/*
 * Shows a speech bubble either beside a control, with a tail towards it, or at a fixed height
 * without one. PointTowards writes the words and then goes through TurnTo, which swaps the target
 * and leaves the words alone. While it points, OnLateFrame places it anew through Follow, and
 * hides it once the target is gone, inactive or covered. Say ends the pointing, so that its fixed
 * place isn't overwritten.
 */
#include "onboarding/screens/OnboardingBubble.h"

#include "core/audio/SoundManager.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "ui/common/CoversHome.h"
#include "ui/common/TextWriter.h"

namespace torvane {

COMPONENT(OnboardingBubble, "Rectangle")

namespace {

// Between the control and the bubble, whose tail is in between.
constexpr float kGap = 50;
constexpr float kEdge = 20;
constexpr Vector2 kMiddle{0.5f, 0.5f};

Vector2 DirectionOf(OnboardingBubble::Side side) {
    switch (side) {
        case OnboardingBubble::Side::Below: return {0, -1};
        case OnboardingBubble::Side::Left: return {-1, 0};
        case OnboardingBubble::Side::Right: return {1, 0};
        default: return {0, 1};
    }
}

} // namespace

void OnboardingBubble::PointTowards(const SceneObject& target, Side side, std::string words) {
    m_side = side;
    m_isPointing = true;
    Write(std::move(words));
    TurnTo(target);
}

void OnboardingBubble::TurnTo(const SceneObject& target) {
    m_target = target.Get<Rectangle>();
    Object().SetActive(true);
    Follow();
}

void OnboardingBubble::Say(std::string words, float height) {
    m_isPointing = false;
    tail->Object().SetActive(false);
    auto& place = *Object().Get<Rectangle>();
    place.anchors = {{0.5f, height}, {0.5f, height}};
    place.pivot = kMiddle;
    place.position = {};
    Write(std::move(words));
}

void OnboardingBubble::Write(std::string words) {
    Object().SetActive(true);
    System<TextWriter>().WriteText(*this, std::move(words), 0, *text);
    System<SoundManager>().PlaySound("PopUp_Open", 0.5f);
}

void OnboardingBubble::OnLateFrame() {
    if (!m_isPointing) return;
    // The order counts: the later checks read the target, which may no longer exist.
    const bool isInSight = m_target && m_target->IsActive() && !CoversHome::IsHiding(m_target->Object());
    if (!isInSight) return Object().SetActive(false);
    Follow();
}

void OnboardingBubble::Follow() {
    const float scale = Canvas::UnitScale();
    const Rect control = m_target->ScreenRect();
    // Screen measures are divided by the scale to mix with the bubble's size and gaps, which are
    // in units.
    const Vector2 aim = control.Center() / scale;
    const Vector2 screen = World::Current().screen.Size() / scale;
    const Vector2 way = DirectionOf(m_side);
    auto& place = *Object().Get<Rectangle>();
    const Vector2 half = place.size / 2;
    // From middle to middle: beside a control 200 wide, a bubble 600 wide stands 100 + 300 + 50 =
    // 450 units away.
    const Vector2 distance = control.Size() / scale / 2 + half + Vector2{kGap, kGap};
    const auto onScreen = [](float middle, float reach, float end) {
        // The inner maximum keeps the upper bound from falling below the lower one, as std::clamp
        // needs, when the bubble is larger than the screen.
        return std::clamp(middle, reach + kEdge, std::max(reach + kEdge, end - reach - kEdge));
    };
    place.anchors = {{0, 0}, {0, 0}};
    place.pivot = kMiddle;
    place.position = {onScreen(aim.x + way.x * distance.x, half.x, screen.x),
                      std::max(onScreen(aim.y + way.y * distance.y, half.y, screen.y), lowest + half.y)};
    tail->Object().SetActive(true);
    tail->anchors = {{0.5f, 0.5f}, {0.5f, 0.5f}};
    const Vector2 side = aim - place.position;
    // The tail slides along the edge that faces the control, and stops short of the corners when
    // the bubble was pushed aside.
    tail->position = way.x == 0 ? Vector2{std::clamp(side.x, 60 - half.x, half.x - 60), -way.y * (half.y - 4)}
                                : Vector2{-way.x * (half.x - 20), std::clamp(side.y, 40 - half.y, half.y - 40)};
}

} // namespace torvane
