/*
 * Lays out cards in a grid under category headings and keeps the chosen category and the scroll
 * position in step. AddCard records in m_anchors the index at which a category begins, and PlaceOf
 * and PositionOf turn that index into a height and a scroll position. ScrollToCategory moves the
 * view by a tween, while OnFrame looks at where the player has scrolled and reports a new category
 * through reached. Both share m_seen, m_category and m_isScrolling.
 */
#include "garage/screens/CategoryGrid.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/DestroyChildren.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/motion/Tween.h"

namespace torvane {

COMPONENT(CategoryGrid, "ScrollView")

SceneObject& CategoryGrid::AddCard(const Template& card, int32_t category) {
    // Cards of one category must be added one after another: a late one for an earlier category
    // would land at the end, under whichever category came last.
    if (!m_anchors.contains(category)) {
        FillRow();
        m_anchors[category] = m_count;
    }
    ++m_count;
    return Copy(card, &gridContent->Object());
}

void CategoryGrid::Clear() {
    DestroyChildren(gridContent->Object());
    m_anchors.clear();
    m_count = 0;
    // The next ones begin at the top.
    gridContent->Object().Get<Rectangle>()->position = {};
}

bool CategoryGrid::IsNear(const SceneObject& card) const {
    const Rect view = Object().Get<Rectangle>()->ScreenRect();
    const Rect place = card.Get<Rectangle>()->ScreenRect();
    const float margin = view.height / 2;
    return place.High().y > view.y - margin && place.y < view.High().y + margin;
}

void CategoryGrid::FillRow() {
    SceneObject& content = gridContent->Object();
    // Empty places count in m_count too, as the anchors are indices into the whole grid. With 3
    // columns and 4 cards, two are added and the next category begins at index 6.
    for (; m_count % static_cast<size_t>(gridContent->columns) != 0; ++m_count) {
        content.GetScene().Create("Space", &content).Add<Rectangle>();
    }
}

float CategoryGrid::PlaceOf(int32_t category) const {
    // With 3 columns, index 6 is row 2. At a cell height of 200, spacing 10 and top padding 20,
    // the row's middle lies at 20 + 2 * 210 + 100 = 540.
    const size_t row = m_anchors.at(category) / static_cast<size_t>(gridContent->columns);
    const float height = gridContent->cell.y;
    return gridContent->padding.top + static_cast<float>(row) * (height + gridContent->spacing) + height / 2;
}

float CategoryGrid::Hidden() const {
    const float content = gridContent->Object().Get<Rectangle>()->ActualSize().y;
    // At least 1, since PositionOf divides by it and a grid shorter than the view hides nothing.
    return std::max(1.0f, content - Object().Get<Rectangle>()->ActualSize().y);
}

float CategoryGrid::PositionOf(int32_t category) const {
    if (category == m_anchors.begin()->first) return 1;
    // Leaves half the top padding free above the row. In the example above it is 130, so with 820
    // hidden the position is 1 - 410 / 820 = 0.5.
    const float above = gridContent->cell.y / 2 + gridContent->padding.top * 1.5f;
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
              // The curve is slow at both ends, hence the linear ease below. Keeping m_seen up to
              // date makes the next check in OnFrame find no movement, so the tapped category
              // stays.
              m_seen = std::lerp(start, PositionOf(category), way * way * (3 - 2 * way));
              View().SetVerticalPosition(m_seen);
          })
        .SetEase(Ease::Linear)
        .SetUnscaled()
        .OnComplete([this] { m_isScrolling = false; });
}

void CategoryGrid::OnDisabled() {
    KillTweens(*this);
    // Left set, it would keep OnFrame from ever looking again until another scroll had finished.
    m_isScrolling = false;
}

// A tab that was tapped stays chosen where the end of the grid keeps its category from coming to the top: only what the
// player scrolls counts.
void CategoryGrid::OnFrame() {
    constexpr double kPause = 0.5;
    constexpr float kStill = 0.002f;
    const double now = World::Current().clock.UnscaledTime();
    if (m_isScrolling || now < m_nextCheck || m_anchors.empty()) return;
    m_nextCheck = now + kPause;
    const float position = View().NormalizedPosition().y;
    // Compares with the position at the last check, half a second ago, so less than 0.002 of the
    // range counts as standing still.
    if (std::abs(std::exchange(m_seen, position) - position) < kStill) return;
    const int32_t nearest = NearestCategory();
    if (std::exchange(m_category, nearest) != nearest) reached(nearest);
}

int32_t CategoryGrid::NearestCategory() const {
    // Where the middle of a row is that begins at the upper edge.
    const float row = (1 - View().NormalizedPosition().y) * Hidden() + gridContent->cell.y / 2;
    const auto distance = [&](const auto& anchor) { return std::abs(PlaceOf(anchor.first) - row); };
    return std::ranges::min_element(m_anchors, {}, distance)->first;
}

} // namespace torvane
