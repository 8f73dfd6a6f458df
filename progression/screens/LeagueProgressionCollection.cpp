/*
 * Shows the cards revealed by the player's leagues for as long as the component is enabled.
 * OnEnabled sorts them, sets the count at once and hands the list to Display, which adds the cards
 * over several frames; OnDisabled clears them away.
 */
#include "progression/screens/LeagueProgressionCollection.h"

#include "cards/items/InventorySort.h"
#include "cards/screens/ProgressionItemController.h"
#include "engine/scene/ComponentClass.h"
#include "player/progress/LeagueMilestones.h"

namespace torvane {

COMPONENT(LeagueProgressionCollection, "Rectangle")

void LeagueProgressionCollection::OnEnabled() {
    ItemList cards = System<LeagueMilestones>().RevealedCards();
    InventorySort(System<UserService>().Inventory, System<DatabaseService>(), System<BundleService>())
        .SortItemsBy(cards, InventorySortOptions::OWNEDWITHRARITY);
    count->SetKey("Progression.Cards", cards.size());
    StartRoutine(Display(std::move(cards)));
}

void LeagueProgressionCollection::OnDisabled() {
    // The list is copied first, so that destroying cards can't disturb the walk through it.
    const std::vector<SceneObject*> shown = contentParent->Children();
    for (SceneObject* card : shown) Destroy(*card);
}

// There may be hundreds: no frame waits for all of them.
Routine LeagueProgressionCollection::Display(ItemList cards) {
    // With 20 cards it waits after i = 7 and i = 15: 8, 8, then 4.
    constexpr size_t kEachFrame = 8;
    for (size_t i = 0; i < cards.size(); ++i) {
        SceneObject& card = Copy(*progressionCardTemplate, contentParent.Get());
        card.Get<ProgressionItemController>()->SetItem(cards[i], true);
        if (i % kEachFrame == kEachFrame - 1) co_await NextFrame();
    }
}

} // namespace torvane
