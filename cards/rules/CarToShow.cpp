/*
 * Narrows a list of cars down step by step: first to those below the highest level, then to the
 * highest category among these, and last by the inventory's order for missing blueprints.
 */
#include "cards/rules/CarToShow.h"

#include "cards/items/InventorySort.h"
#include "engine/base/Log.h"
#include "player/record/UserService.h"

namespace torvane {

std::shared_ptr<Item> ChooseCarToShow(const ItemList& cars) {
    for (const auto& card : cars) {
        if (card->ItemType() == InventoryItem::CAR) continue;
        Log::Error(card->Name() + " is not an inventory item of type CAR.");
        return nullptr;
    }
    // A single car needs no choice and is returned as it was passed.
    if (cars.size() <= 1) return cars.empty() ? nullptr : cars.front();

    ItemList candidates;
    std::ranges::copy_if(cars, std::back_inserter(candidates), [](const auto& car) { return !car->IsMaxLevel(); });
    // When all are at their highest level, all stay in the running, so the list is never empty
    // below.
    if (candidates.empty()) candidates = cars;
    const int32_t highest = (*std::ranges::max_element(candidates, {}, &Item::GTcategory))->GTcategory();
    std::erase_if(candidates, [highest](const auto& car) { return car->GTcategory() != highest; });

    const PlayerInventory& inventory = System<UserService>().Inventory;
    InventorySort(inventory).SortItemsBy(candidates, InventorySortOptions::MISSINGBP);
    // The player's own item is preferred to the one passed in, which may be another object with
    // the same id.
    const auto owned = inventory.GetItemById(candidates.front()->Id());
    return owned ? owned : candidates.front();
}

} // namespace torvane
