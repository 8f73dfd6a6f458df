/*
 * Hands a list of cards to the cell grid and fills a tile's ItemController by index; the list is
 * stored before the count is set, so that cells shown from then on find their card.
 */
#include "hq/screens/building/CardGrid.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(CardGrid, "LayoutSize")

void CardGrid::SetCards(ItemList shown) {
    m_cards = std::move(shown);
    SetCount(m_cards.size());
}

void CardGrid::ShowCell(SceneObject& widget, size_t index) {
    widget.SetName(m_cards[index]->Name());
    widget.Get<ItemController>()->SetItem(m_cards[index], true);
}

void CardGrid::RefreshCell(SceneObject& widget, size_t) { widget.Get<ItemController>()->UpdateInformation(true); }

} // namespace torvane
