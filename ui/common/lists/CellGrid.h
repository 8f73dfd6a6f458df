#pragma once
#include "engine/scene/Template.h"
#include "engine/ui/Rectangle.h"

namespace torvane {

// Cells in rows within a scroll view, as many as there may be: only those in view have a widget, which serves for
// others when they are scrolled away.
class CellGrid : public Component {
public:
    // Shows the same as it is now.
    void Refresh();
    // Puts something else where that cell is, whether or not it is in view.
    void PlaceAt(Rectangle& rectangle, size_t index) const;

    void OnLateFrame() override;

    std::shared_ptr<const Template> tile;
    float tileScale = 1;
    // Without a width there is one column, as wide as the grid.
    Vector2 cell{250, 370};
    float spacing = 0;
    MEMBERS(tile, tileScale, cell, spacing)

protected:
    // All of them are others from now on.
    void SetCount(size_t count);
    virtual void ShowCell(SceneObject& widget, size_t index) = 0;
    virtual void RefreshCell(SceneObject& widget, size_t index) { ShowCell(widget, index); }

private:
    struct Place {
        Ref<SceneObject> widget;
        size_t cell = 0;
    };

    size_t Columns() const;
    // The cells of the rows that the scroll view shows, from the first to behind the last.
    std::pair<size_t, size_t> CellsInView() const;
    Place& TakeFreePlace(size_t first, size_t end);

    size_t m_count = 0;
    std::vector<Place> m_places;
};

} // namespace torvane
