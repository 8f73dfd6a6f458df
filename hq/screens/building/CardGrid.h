#pragma once
#include "cards/screens/ItemController.h"
#include "engine/scene/Template.h"

namespace torvane {

// Cards in rows within a scroll view, as many as there may be: only those in view have a tile.
class CardGrid : public Component {
public:
    void SetCards(ItemList shown);
    const ItemList& Cards() const { return m_cards; }
    // Shows the same cards as they are now.
    void Refresh();

    void OnLateFrame() override;

    // Its root has an ItemController.
    std::shared_ptr<const Template> tile;
    float tileScale = 1;
    Vector2 cell{250, 370};
    float spacing = 0;
    MEMBERS(tile, tileScale, cell, spacing)

private:
    struct Place {
        Ref<ItemController> tile;
        size_t card = 0;
    };

    size_t Columns() const;
    // The cards of the rows that the scroll view shows, from the first to behind the last.
    std::pair<size_t, size_t> CardsInView() const;
    Place& TakeFreePlace(size_t first, size_t end);
    void ShowCard(Place& place, size_t card);

    ItemList m_cards;
    std::vector<Place> m_places;
};

} // namespace torvane
