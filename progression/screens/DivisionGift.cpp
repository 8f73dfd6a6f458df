/*
 * Shows a division's name and its cards in a fixed row of slots; slots without a card are hidden,
 * and the count in the text includes cards for which there is no slot.
 */
#include "progression/screens/DivisionGift.h"

#include "engine/scene/ComponentClass.h"
#include "progression/screens/LeagueCards.h"

namespace torvane {

COMPONENT(DivisionGift)

void DivisionGift::Show(const NewLeagueMilestonesContent& division) {
    const ItemList items = CardsOf(division);
    title->SetText(LookOfDivision(division).name);
    brings->SetKey("Progression.Cards", items.size());
    for (size_t i = 0; i < cards.size(); ++i) {
        cards[i]->Object().Parent()->SetActive(i < items.size());
        if (i < items.size()) cards[i]->Show(*items[i]);
    }
}

} // namespace torvane
