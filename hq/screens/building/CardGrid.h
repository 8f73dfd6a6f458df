#pragma once
#include "cards/screens/ItemController.h"
#include "ui/common/lists/CellGrid.h"

namespace torvane {

// Cards in rows, as many as there may be. Its tile has an ItemController.
class CardGrid : public CellGrid {
public:
    void SetCards(ItemList shown);
    const ItemList& Cards() const { return m_cards; }
    DERIVED_MEMBERS(CellGrid)

private:
    void ShowCell(SceneObject& widget, size_t index) override;
    void RefreshCell(SceneObject& widget, size_t index) override;

    ItemList m_cards;
};

} // namespace torvane
