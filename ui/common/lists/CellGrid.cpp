/*
 * Shows a grid of many cells with only as many widgets as have been needed in view at once. Each
 * late frame works out which cells are in view, gives those without a widget one whose cell has
 * left the view, or a new copy of the tile, and then places them all. SetCount only unties the
 * widgets from their cells; the next late frame fills them again.
 */
#include "ui/common/lists/CellGrid.h"

#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutSize.h"
#include "engine/ui/ScrollView.h"

namespace torvane {

void CellGrid::SetCount(size_t count) {
    m_count = count;
    // No cell has this index, so each widget counts as free and is filled through ShowCell, even
    // for an index that it showed before.
    for (Place& place : m_places) place.cell = SIZE_MAX;
}

void CellGrid::Refresh() {
    for (Place& place : m_places) {
        // Leaves out untied widgets, but includes hidden ones that still have a cell: they can
        // scroll back into view without another ShowCell.
        if (place.cell < m_count) RefreshCell(*place.widget, place.cell);
    }
}

size_t CellGrid::Columns() const {
    if (cell.x == 0) return 1;
    const float width = Object().Get<Rectangle>()->ActualSize().x;
    // The last column needs no spacing behind it, hence the one added to the width. With a width
    // of 800, cells of 250 and a spacing of 10 it is 810 / 260, so 3 columns.
    return static_cast<size_t>(std::max(1.0f, std::floor((width + spacing) / (cell.x + spacing))));
}

void CellGrid::PlaceAt(Rectangle& rectangle, size_t index) const {
    const bool isWide = cell.x == 0;
    rectangle.anchors = {{0, 1}, {isWide ? 1.0f : 0.0f, 1}};
    rectangle.pivot = Vector2{0, 1};
    if (isWide) rectangle.size = {0, cell.y};
    // The last column ends where the grid does, also on a screen with room for a part of another one.
    const size_t columns = Columns();
    const float width = Object().Get<Rectangle>()->ActualSize().x;
    // In that example (800 - 250) / 2 = 275, so the third column runs from 550 to 800.
    const float step = columns > 1 ? (width - cell.x) / static_cast<float>(columns - 1) : 0;
    rectangle.position = {static_cast<float>(index % columns) * step,
                          -static_cast<float>(index / columns) * (cell.y + spacing)};
}

std::pair<size_t, size_t> CellGrid::CellsInView() const {
    const auto* scroll = Object().GetAbove<ScrollView>();
    const Rect own = Object().Get<Rectangle>()->ScreenRect();
    const Rect view = scroll ? scroll->Object().Get<Rectangle>()->ScreenRect() : own;
    // Screen rectangles are in pixels, cells in canvas units.
    const float row = (cell.y + spacing) * Canvas::UnitScale();
    const float above = std::max(0.0f, own.High().y - view.High().y);
    const float below = std::max(0.0f, own.High().y - view.y);
    // Rows partly in view count too. With rows of 100 pixels, three columns and a view from 250 to
    // 650 below the grid's top, first is 2 * 3 = 6 and end is 7 * 3 = 21.
    const auto first = static_cast<size_t>(above / row) * Columns();
    const auto end = static_cast<size_t>(std::ceil(below / row)) * Columns();
    return {std::min(first, m_count), std::min(end, m_count)};
}

void CellGrid::OnLateFrame() {
    const size_t rows = (m_count + Columns() - 1) / Columns();
    Object().Get<LayoutSize>()->height = static_cast<float>(rows) * (cell.y + spacing);
    const auto [first, end] = CellsInView();
    for (size_t index = first; index < end; ++index) {
        if (Contains(m_places, index, &Place::cell)) continue;
        Place& place = TakeFreePlace(first, end);
        place.cell = index;
        ShowCell(*place.widget, index);
    }
    for (const Place& place : m_places) {
        place.widget->SetActive(place.cell >= first && place.cell < end);
        PlaceAt(*place.widget->Get<Rectangle>(), place.cell);
    }
}

CellGrid::Place& CellGrid::TakeFreePlace(size_t first, size_t end) {
    auto* free = FindWhere(m_places, [=](const Place& place) { return place.cell < first || place.cell >= end; });
    if (free) return *free;
    SceneObject& widget = Copy(*tile, &Object());
    widget.SetLocalScale({tileScale, tileScale, 1});
    // Growing the vector can move the places, so the returned reference holds only until the next
    // call.
    return m_places.emplace_back(Place{widget});
}

} // namespace torvane
