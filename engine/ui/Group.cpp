/*
 * Lays out the children of a group's object, in one line for Row and Column, in like cells for
 * Grid. PreferredSize says how much room a group would like, Arrange gives out the room that it
 * really has; both start from the same calculation, Measure for rows and FormIn for grids. The
 * members are gathered anew for these steps, and a row's sizes are matched to them by index.
 * Children that are left out get their places last. Places count from the lower left, with y
 * upwards.
 */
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

// The cell of a member behind one in that cell.
int CellBehind(int cell, const Rectangle& member, int across) {
    // Rounds up to the start of the next row: behind cell 1 of 4 columns, (1 + 4) / 4 * 4 gives 4.
    // From -1, before the first member, it gives 0, so a first member that begins a row leaves no
    // empty row above it.
    const LayoutSize* sizing = member.Beside().sizing;
    return sizing && sizing->beginsRow ? (cell + across) / across * across : cell + 1;
}

} // namespace

const std::vector<Rectangle*>& Group::Members() const {
    // The list is refilled in place, so a loop over Members() must not call it again for the same
    // group, not even through LastCellIn or FormIn.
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
void ArrangeLeftOut(const Rectangle& own, const Edges& padding) {
    for (const SceneObject* child : own.Object().Children()) {
        auto* rectangle = child->IsActive() ? child->Get<Rectangle>() : nullptr;
        if (!rectangle || !IsLeftOut(*rectangle)) continue;
        Rect area = own.LocalRect();
        // IsLeftOut has held here, so sizing isn't null.
        if (rectangle->Beside().sizing->keepsPadding) {
            area = Rect::FromCorners(area.Low() + Vector2{padding.left, padding.bottom},
                                     area.High() - Vector2{padding.right, padding.top});
        }
        rectangle->Arrange(area);
    }
}

} // namespace

float Row::Measure(Vector2 inner) {
    float natural = 0;
    const std::vector<Rectangle*>& members = Members();
    m_sizes.clear();
    float free = Along(inner, isVertical);
    if (!members.empty()) free -= spacing * static_cast<float>(members.size() - 1);
    float parts = 0;
    const auto part = [](const Rectangle& member) {
        const LayoutSize* sizing = member.Beside().sizing;
        return sizing ? sizing->grow + sizing->share : 0;
    };
    const bool isEndless = Along(inner, isVertical) <= 0;
    for (Rectangle* member : members) {
        Vector2& size = m_sizes.emplace_back(member->PreferredSize(isVertical ? inner.x : 0));
        natural += Along(size, isVertical);
        const LayoutSize* sizing = member->Beside().sizing;
        // A share starts from nothing, while grow adds to the member's own size. The full size is
        // already in natural, so the group still wishes for it.
        if (sizing && sizing->share > 0 && !isEndless) Along(size, isVertical) = 0;
        free -= Along(size, isVertical);
        parts += part(*member);
    }
    if (parts <= 0 || isEndless) return natural;
    for (size_t i = 0; i < members.size(); ++i) {
        const float own = part(*members[i]);
        if (own <= 0) continue;
        float& length = Along(m_sizes[i], isVertical);
        // Two shares of 1 in a width of 900 with a spacing of 20 get 0 + 880 * 1 / 2 = 440 each.
        // Where members are too long, free is negative and those with a part shrink, at most down
        // to 0.
        length = std::max(0.0f, length + free * own / parts);
        // Texts break differently in the width that they have now.
        if (!isVertical) m_sizes[i].y = members[i]->HeightAt(length);
    }
    return natural;
}

Vector2 Row::PreferredSize(float availableWidth) {
    Vector2 total;
    // The height of 0 makes a column endless, so nothing grows in it. A row of known width shares
    // it out even here, because the heights below depend on it.
    Along(total, isVertical) = Measure({std::max(0.0f, availableWidth - padding.left - padding.right), 0});
    for (Vector2& size : m_sizes) {
        Across(total, isVertical) = std::max(Across(total, isVertical), Across(size, isVertical));
    }
    if (!m_sizes.empty()) Along(total, isVertical) += spacing * static_cast<float>(m_sizes.size() - 1);
    return total + padding.Total();
}

void Row::Arrange(Rectangle& own) {
    Vector2 inner = own.ActualSize() - padding.Total();
    Measure(inner);
    const std::vector<Rectangle*>& members = Members();
    float free = Along(inner, isVertical);
    if (!members.empty()) free -= spacing * static_cast<float>(members.size() - 1);
    for (Vector2& size : m_sizes) free -= Along(size, isVertical);
    const Vector2 place = align.Middle();
    // Rows run to the right, columns down.
    float at = std::max(0.0f, free) * (isVertical ? 1 - place.y : place.x);
    for (size_t k = 0; k < members.size(); ++k) {
        // Only the order of placing turns round; i still fits both lists, as m_sizes keeps the
        // members' own order.
        const size_t i = isReversed ? members.size() - 1 - k : k;
        Vector2 size = m_sizes[i];
        if (stretches) Across(size, isVertical) = Across(inner, isVertical);
        const float across = (Across(inner, isVertical) - Across(size, isVertical)) * (isVertical ? place.x : place.y);
        const Vector2 corner = isVertical ? Vector2{across, inner.y - at - size.y} : Vector2{at, across};
        members[i]->ArrangeAt(own.LocalRect().Low() + Vector2{padding.left, padding.bottom} + corner, size);
        at += Along(size, isVertical) + spacing;
    }
    ArrangeLeftOut(own, padding);
}

int Grid::ColumnsIn(float width) const {
    if (columns > 0) return columns;
    // One spacing is added because n cells have n - 1 gaps: 340 with cells of 100 and a spacing of
    // 10 gives 350 / 110, so 3. The 0.001 keeps rounding from taking a column away where the cells
    // fit exactly.
    const float inner = width - padding.left - padding.right + spacing;
    return std::max(1, static_cast<int>(inner / (cell.x + spacing) + 0.001f));
}

int Grid::LastCellIn(int across) const {
    int last = -1;
    for (const Rectangle* member : Members()) last = CellBehind(last, *member, across);
    return last;
}

float Grid::Length(int cells, float size) const {
    return cells > 0 ? static_cast<float>(cells) * (size + spacing) - spacing : 0;
}

Grid::Form Grid::FormIn(float width) const {
    // A little larger isn't worth another row.
    constexpr float kNoticeably = 1.1f;
    const int usual = ColumnsIn(width);
    if (fewestColumns == 0) return {usual};
    const float inner = width - padding.left - padding.right;
    const float filling = columns > 0 ? 1 : std::max(1.0f, inner / Length(usual, cell.x));
    // The parent must have a Rectangle. Its height is the limit, since the grid's own may follow
    // from this very result.
    const float room = Object().Parent()->Get<Rectangle>()->ActualSize().y - padding.Total().y;
    Form largest{usual, filling};
    for (int across = fewestColumns; across < usual; ++across) {
        // Four columns in a width of 430 could be twice as large in two. Three members then make
        // two rows of 50, 110 with the spacing: a room of 280 would allow 2.5, so they get 2, but
        // a room of 165 holds them to 1.5.
        const float wide = filling * static_cast<float>(usual) / static_cast<float>(across);
        const float scale = std::min(wide, room / Length(RowsIn(across), cell.y));
        if (scale > largest.scale * kNoticeably) largest = {across, scale};
    }
    return largest;
}

Vector2 Grid::PreferredSize(float availableWidth) {
    const Form form = FormIn(availableWidth);
    // Few members ask for no more width than they fill. Without any, it is still one cell wide,
    // but has no rows.
    const int across = std::clamp(static_cast<int>(Members().size()), 1, form.columns);
    return Vector2{Length(across, cell.x), Length(RowsIn(form.columns), cell.y)} * form.scale + padding.Total();
}

void Grid::Arrange(Rectangle& own) {
    const Vector2 inner = own.ActualSize() - padding.Total();
    const auto [across, scale] = FormIn(own.ActualSize().x);
    const int last = LastCellIn(across);
    const float used = Length(RowsIn(across), cell.y) * scale;
    const Vector2 place = align.Middle();
    const float top = inner.y - (inner.y - used) * (1 - place.y);
    const Vector2 size = cell * scale;
    const float gap = spacing * scale;
    // As many as fit stand from edge to edge.
    const bool isSpread = columns == 0 && place.x <= 0 && across > 1;
    // Three columns of 100 in 340 step by (340 - 100) / 2 = 120 instead of 110.
    const float step = isSpread ? (inner.x - size.x) / static_cast<float>(across - 1) : size.x + gap;
    int at = -1;
    for (Rectangle* member : Members()) {
        at = CellBehind(at, *member, across);
        const int column = at % across;
        // The first cell of this row is at - column. The fourth member in 3 columns has min(3, 4 -
        // 3) = 1 in its row, so align places that one by itself.
        const int inRow = std::min(across, last + 1 - (at - column));
        const Vector2 corner{(inner.x - Length(inRow, cell.x) * scale) * place.x + static_cast<float>(column) * step,
                             top - static_cast<float>(at / across) * (size.y + gap) - size.y};
        // The member keeps the size of a cell and its scale enlarges it. At a scale of 2 with its
        // pivot in the middle, a cell of 100 is placed 50 further along and then covers 0 to 200.
        if (fewestColumns > 0) member->Object().SetLocalScale({scale, scale, 1});
        // It grows around its pivot.
        member->ArrangeAt(own.LocalRect().Low() + Vector2{padding.left, padding.bottom} + corner +
                              member->PivotPoint() * (size - cell),
                          cell);
    }
    ArrangeLeftOut(own, padding);
}

} // namespace torvane
