/*
 * Lists cards in a panel over the track, either those of all reached divisions or those of a
 * single one. Both ways in set the title and end in Show, which sorts and counts the cards, turns
 * the panel on and lets a routine build the widgets over several frames. Closing turns the panel
 * off, and that clears the list for the next opening.
 */
#include "progression/screens/tracks/LeagueProgressionCollection.h"

#include "cards/items/InventorySort.h"
#include "cards/screens/ProgressionItemController.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/DestroyChildren.h"
#include "player/progress/LeagueMilestones.h"
#include "progression/screens/tracks/LeagueCards.h"
#include "progression/screens/tracks/MilestoneLook.h"

namespace torvane {

COMPONENT(LeagueProgressionCollection, "Rectangle")

void LeagueProgressionCollection::Open() {
    title->SetKey("Progression.Collection");
    // With an alpha of 1, cards he lacks look the same as those he has.
    Show(System<LeagueMilestones>().RevealedCards(), 1);
}

void LeagueProgressionCollection::OpenDivision(const NewLeagueMilestonesContent& division) {
    constexpr float kMissing = 0.35f;
    title->SetKey("Progression.DivisionNumber", LookOfDivision(division).name);
    Show(CardsOf(division), kMissing);
}

void LeagueProgressionCollection::Show(ItemList cards, float missingAlpha) {
    InventorySort(System<UserService>().Inventory).SortItemsBy(cards, InventorySortOptions::OWNEDWITHRARITY);
    count->SetKey("Progression.Cards", cards.size());
    Object().SetActive(true);
    StartRoutine(Display(std::move(cards), missingAlpha));
}

// Display only adds widgets, so without this the next opening would list its cards below the old
// ones.
void LeagueProgressionCollection::OnDisabled() { DestroyChildren(*contentParent); }

// There may be hundreds: no frame waits for all of them. Few become larger, which he shouldn't see.
Routine LeagueProgressionCollection::Display(ItemList cards, float missingAlpha) {
    constexpr size_t kFew = 24;
    constexpr size_t kEachFrame = 8;
    for (size_t i = 0; i < cards.size(); ++i) {
        auto& card = *Copy(*progressionCardTemplate, contentParent.Get()).Get<ProgressionItemController>();
        const bool isOwned = System<UserService>().Inventory.HasItem(cards[i]->Id());
        card.SetItem(cards[i], true);
        card.SetAlpha(isOwned ? 1 : missingAlpha);
        // The first pause comes after card 24 (i = 23), the next after 32 and 40: 24 cards at
        // once, then 8 a frame.
        if (i + 1 >= kFew && i % kEachFrame == kEachFrame - 1) co_await NextFrame();
    }
}

} // namespace torvane
