/*
 * Arranges cards by category and translates between categories and scroll positions in both
 * directions. ScrollToCategory moves the view to a category, while OnFrame finds the category
 * nearest to where the player has scrolled and reports it through reached. Both measure from the
 * first card of each category, kept in m_anchors. While m_isScrolling is set, the grid's own
 * movement isn't taken for the player's.
 */
#include "garage/screens/departments/CategoryGrid.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/DestroyChildren.h"
#include "engine/scene/motion/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutSize.h"

namespace torvane {

COMPONENT(CategoryGrid, "ScrollView")

void CategoryGrid::OnCreated() {
    View().dragBegan.Add(*this, [this](const PointerEvent&) { m_isHeld = waitsForFinger; });
    View().dragEnded.Add(*this, [this](const PointerEvent&) {
        // Clearing the time as well lets the next frame check at once, without waiting out the
        // pause.
        m_isHeld = false;
        m_nextCheck = 0;
    });
}

SceneObject& CategoryGrid::AddCard(const Template& card, int32_t category) {
    SceneObject& copy = Copy(card, &gridContent->Object());
    // Only the first card of a category is inserted, so only that one begins a row.
    if (m_anchors.try_emplace(category, copy).second) copy.Add<LayoutSize>().beginsRow = true;
    return copy;
}

void CategoryGrid::Clear() {
    DestroyChildren(gridContent->Object());
    m_anchors.clear();
    // The next ones begin at the top.
    gridContent->Object().Get<Rectangle>()->position = {};
}

bool CategoryGrid::IsNear(const SceneObject& card) const {
    const Rect view = Object().Get<Rectangle>()->ScreenRect();
    const Rect place = card.Get<Rectangle>()->ScreenRect();
    const float margin = view.height / 2;
    // With a view from 0 to 1000, a card is near while some part of it lies between -500 and 1500.
    return place.High().y > view.y - margin && place.y < view.High().y + margin;
}

float CategoryGrid::PlaceOf(int32_t category) const {
    const Rect content = gridContent->Object().Get<Rectangle>()->ScreenRect();
    const Rect card = m_anchors.at(category)->Get<Rectangle>()->ScreenRect();
    // Both edges move together when scrolling, so their distance doesn't depend on the position.
    return (content.High().y - card.High().y) / Canvas::UnitScale();
}

float CategoryGrid::Hidden() const {
    const float content = gridContent->Object().Get<Rectangle>()->ActualSize().y;
    // At least 1, because PositionOf divides by it even when all the content fits.
    return std::max(1.0f, content - Object().Get<Rectangle>()->ActualSize().y);
}

float CategoryGrid::PositionOf(int32_t category) const {
    if (category == m_anchors.begin()->first) return 1;
    const float above = gridContent->padding.top * 1.5f;
    // 1 is the top and 0 the bottom. With 2000 hidden, 30 to leave above and a card at 1030, the
    // result is 0.5.
    return std::clamp(1 - (PlaceOf(category) - above) / Hidden(), 0.0f, 1.0f);
}

void CategoryGrid::ScrollToCategory(int32_t category) {
    constexpr float kSeconds = 0.5f;
    if (!m_anchors.contains(category)) return;
    KillTweens(*this);
    m_category = category;
    m_isScrolling = true;
    const float start = View().NormalizedPosition().y;
    Tween(*this, kSeconds,
          [this, category, start](float way) {
              // The target is worked out anew at each step, so it follows a layout that changes
              // meanwhile. The curve is in the formula, hence the linear ease.
              m_seen = std::lerp(start, PositionOf(category), way * way * (3 - 2 * way));
              View().SetVerticalPosition(m_seen);
          })
        .SetEase(Ease::Linear)
        .SetUnscaled()
        .OnComplete([this] { m_isScrolling = false; });
}

void CategoryGrid::OnDisabled() {
    KillTweens(*this);
    // Left set, either flag would keep OnFrame from checking.
    m_isScrolling = m_isHeld = false;
}

// A tab that was tapped stays chosen where the end of the grid keeps its category from coming to the top: only what the
// player scrolls counts.
void CategoryGrid::OnFrame() {
    constexpr double kPause = 0.5;
    constexpr float kStill = 0.002f;
    const double now = World::Current().clock.UnscaledTime();
    if (m_isScrolling || m_isHeld || now < m_nextCheck || m_anchors.empty()) return;
    m_nextCheck = now + kPause;
    const float position = View().NormalizedPosition().y;
    if (std::abs(std::exchange(m_seen, position) - position) < kStill) return;
    const int32_t nearest = NearestCategory();
    // ScrollToCategory sets m_category too, so its own target isn't reported back.
    if (std::exchange(m_category, nearest) != nearest) reached(nearest);
}

int32_t CategoryGrid::NearestCategory() const {
    // The way back from PositionOf, without the space above: 0.5 with 2000 hidden is 1000 below
    // the top.
    const float edge = (1 - View().NormalizedPosition().y) * Hidden();
    const auto distance = [&](const auto& anchor) { return std::abs(PlaceOf(anchor.first) - edge); };
    return std::ranges::min_element(m_anchors, {}, distance)->first;
}

} // namespace torvane
