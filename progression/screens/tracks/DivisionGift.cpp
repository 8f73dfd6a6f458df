/*
 * Fills the view of one division on the league track: its logo and number, how many cards it
 * brings, the amounts still to collect, and as many of its cards as there are faces.
 */
#include "progression/screens/tracks/DivisionGift.h"

#include "engine/base/Texts.h"
#include "engine/scene/ComponentClass.h"
#include "progression/screens/tracks/LeagueCards.h"

namespace torvane {

COMPONENT(DivisionGift)

void DivisionGift::Show(const NewLeagueMilestonesContent& division) {
    const ItemList items = CardsOf(division);
    league->picture = LookOfDivision(division).picture;
    title->SetText(LookOfDivision(division).name);
    const std::string amounts = division.isClaimed ? "" : "   " + AmountsOf(division.consumable);
    brings->SetText(System<Texts>().Get("Progression.Cards", items.size()) + amounts);
    newCards->SetActive(!items.empty());
    // With three faces, five cards show the first three, while two cards hide the parent of the
    // third face.
    for (size_t i = 0; i < cards.size(); ++i) {
        cards[i]->Object().Parent()->SetActive(i < items.size());
        if (i < items.size()) cards[i]->Show(*items[i]);
    }
}

} // namespace torvane
