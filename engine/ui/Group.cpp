#include "engine/ui/Group.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/LayoutSize.h"
#include "engine/ui/Rectangle.h"

namespace torvane {

COMPONENT(LayoutSize, "Rectangle")
COMPONENT(Fitter, "Rectangle")
COMPONENT(Row, "Rectangle")
COMPONENT(Column, "Rectangle")
COMPONENT(Grid, "Rectangle")

namespace {

bool IsLeftOut(const Rectangle& rectangle) {
    const LayoutSize* sizing = rectangle.Beside().sizing;
    return sizing && sizing->isLeftOut;
}

} // namespace

const std::vector<Rectangle*>& Group::Members() const {
    m_members.clear();
    for (const SceneObject* child : Object().Children()) {
        auto* rectangle = child->IsActive() ? child->Get<Rectangle>() : nullptr;
        if (rectangle && !IsLeftOut(*rectangle)) m_members.push_back(rectangle);
    }
    return m_members;
}

namespace {

// The direction in which a row runs, and the one across.
float& Along(Vector2& size, bool isVertical) { return isVertical ? size.y : size.x; }
float& Across(Vector2& size, bool isVertical) { return isVertical ? size.x : size.y; }

// Those that the group passes over keep their own place.
void ArrangeLeftOut(const Rectangle& own) {
    for (const SceneObject* child : own.Object().Children()) {
        auto* rectangle = child->IsActive() ? child->Get<Rectangle>() : nullptr;
        if (rectangle && IsLeftOut(*rectangle)) rectangle->Arrange(own.ActualSize(), own.PivotPoint());
    }
}

} // namespace

Vector2 Row::PreferredSize(float availableWidth) {
    Vector2 total;
    const std::vector<Rectangle*>& members = Members();
    const float inner = availableWidth - padding.left - padding.right;
    for (Rectangle* member : members) {
        Vector2 size = member->PreferredSize(isVertical ? inner : 0);
        Along(total, isVertical) += Along(size, isVertical);
        Across(total, isVertical) = std::max(Across(total, isVertical), Across(size, isVertical));
    }
    if (!members.empty()) Along(total, isVertical) += spacing * static_cast<float>(members.size() - 1);
    return total + padding.Total();
}

void Row::Arrange(Rectangle& own) {
    const std::vector<Rectangle*>& members = Members();
    Vector2 inner = own.ActualSize() - padding.Total();
    std::vector<Vector2>& sizes = m_sizes;
    sizes.clear();
    float used = members.empty() ? 0 : spacing * static_cast<float>(members.size() - 1);
    float growing = 0;
    for (Rectangle* member : members) {
        sizes.push_back(member->PreferredSize(isVertical ? inner.x : 0));
        used += Along(sizes.back(), isVertical);
        if (const LayoutSize* sizing = member->Beside().sizing) growing += sizing->grow;
    }
    const float free = Along(inner, isVertical) - used;
    const Vector2 place = align.Middle();
    // Rows run to the right, columns down.
    float at = growing > 0 ? 0 : std::max(0.0f, free) * (isVertical ? 1 - place.y : place.x);
    for (size_t k = 0; k < members.size(); ++k) {
        const size_t i = isReversed ? members.size() - 1 - k : k;
        Vector2 size = sizes[i];
        const LayoutSize* sizing = members[i]->Beside().sizing;
        if (growing > 0 && sizing) Along(size, isVertical) += free * sizing->grow / growing;
        if (stretches) Across(size, isVertical) = Across(inner, isVertical);
        const float across = (Across(inner, isVertical) - Across(size, isVertical)) * (isVertical ? place.x : place.y);
        const Vector2 corner = isVertical ? Vector2{across, inner.y - at - size.y} : Vector2{at, across};
        members[i]->ArrangeAt(own.LocalRect().Low() + Vector2{padding.left, padding.bottom} + corner, size);
        at += Along(size, isVertical) + spacing;
    }
    ArrangeLeftOut(own);
}

int Grid::ColumnsIn(float width) const {
    if (columns > 0) return columns;
    const float inner = width - padding.left - padding.right + spacing;
    return std::max(1, static_cast<int>(inner / (cell.x + spacing) + 0.001f));
}

Vector2 Grid::PreferredSize(float availableWidth) {
    const int count = static_cast<int>(Members().size());
    const int across = std::min(std::max(count, 1), ColumnsIn(availableWidth));
    const int down = (count + across - 1) / across;
    const auto length = [this](int cells, float size) {
        return cells > 0 ? static_cast<float>(cells) * (size + spacing) - spacing : 0;
    };
    return Vector2{length(across, cell.x), length(down, cell.y)} + padding.Total();
}

void Grid::Arrange(Rectangle& own) {
    const Vector2 inner = own.ActualSize() - padding.Total();
    const int across = ColumnsIn(own.ActualSize().x);
    const std::vector<Rectangle*>& members = Members();
    const Vector2 used = PreferredSize(own.ActualSize().x) - padding.Total();
    const Vector2 place = align.Middle();
    const Vector2 start{(inner.x - used.x) * place.x, inner.y - (inner.y - used.y) * (1 - place.y)};
    for (size_t i = 0; i < members.size(); ++i) {
        const auto column = static_cast<float>(static_cast<int>(i) % across);
        const auto row = static_cast<float>(static_cast<int>(i) / across);
        const Vector2 corner{start.x + column * (cell.x + spacing), start.y - row * (cell.y + spacing) - cell.y};
        members[i]->ArrangeAt(own.LocalRect().Low() + Vector2{padding.left, padding.bottom} + corner, cell);
    }
    ArrangeLeftOut(own);
}

} // namespace torvane
