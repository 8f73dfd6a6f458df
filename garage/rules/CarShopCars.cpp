/*
 * Gathers the cars for the shop and picks the one to open with. GetCars merges the player's own
 * items, the active catalogue and the store's offers, with earlier sources winning over later
 * ones, and sorts at the end. ChooseCarToDisplay answers with an index into the list it was given,
 * so that list must keep its order until the index is used.
 */
#include "garage/rules/CarShopCars.h"

#include "cards/items/InventorySort.h"
#include "garage/rules/StoreGoods.h"
#include "shop/rules/ShopCatalogue.h"

namespace torvane {
namespace {

using Condition = std::function<bool(const Item&)>;

// Goes below 0 when he has more than he needs: 34 of 30 gives -4, which counts as nearer than
// exactly enough.
int32_t Missing(const Item& car) { return car.CardThreshold - car.Count(); }

ItemList Where(const ItemList& cars, const Condition& condition) {
    ItemList found;
    std::ranges::copy_if(cars, std::back_inserter(found), [&](const auto& car) { return condition(*car); });
    return found;
}

// Keeps all that tie for the lowest number, in their old order; an empty list stays empty.
ItemList WithFewestMissing(const ItemList& cars) {
    int32_t fewest = std::numeric_limits<int32_t>::max();
    for (const auto& car : cars) fewest = std::min(fewest, Missing(*car));
    return Where(cars, [=](const Item& car) { return Missing(car) == fewest; });
}

// Of the highest category; the last of those that stand there.
size_t PlaceOfHighest(const ItemList& cars, ItemList candidates) {
    // The sort is stable, so of equals the last one stays last: categories 2, 3, 3 give the second
    // 3. There must be at least one candidate, and each must come from cars, or back() and the
    // place found would be invalid.
    std::ranges::stable_sort(candidates, {}, &Item::GTcategory);
    return static_cast<size_t>(std::ranges::find(cars, candidates.back()) - cars.begin());
}

} // namespace

ItemList CarShopCars::GetCars() const {
    const auto& catalogue = System<DatabaseService>();
    ItemList cars = m_player.Inventory.GetItems(InventoryItem::CAR, Subcategory::DEFAULT, true);
    // Drops retired cars that he can't use and has no blueprints of; a single blueprint keeps one
    // in.
    std::erase_if(cars, [](const auto& car) { return car->Inactive() && !car->IsUsable && car->Count() == 0; });
    for (const auto& car : catalogue.GetAllActiveItemsByType(InventoryItem::CAR)) {
        if (!FindItem(cars, car->Id())) cars.push_back(car);
    }
    for (const StoreGoods& offered : CarsInStore()) {
        // The store can offer a car that isn't among the active ones, so it is fetched by its id;
        // those without an entry are left out.
        const auto car = FindItem(cars, offered.id) ? nullptr : catalogue.GetItemFromDB(offered.id);
        if (car) cars.push_back(car);
    }
    InventorySort(m_player.Inventory).SortItemsByGtThenStatus(cars);
    return cars;
}

size_t CarShopCars::ChooseCarToDisplay(const ItemList& cars, std::optional<int32_t> carToShow) const {
    const auto wanted = carToShow ? FindItem(cars, *carToShow) : nullptr;
    if (wanted) return static_cast<size_t>(std::ranges::find(cars, wanted) - cars.begin());
    if (!m_player.Inventory.GetEquippedCar()) return 0;

    const Condition isReachable = [highest = m_leagues.GetMaxCarCategory()](const Item& car) {
        return car.GTcategory() <= highest;
    };
    const Condition isUnfinished = [](const Item& car) { return car.Level < ItemLevelingService::kCarMaxLevel; };
    const Condition isReady = [&](const Item& car) {
        return isReachable(car) && isUnfinished(car) && m_player.Inventory.HasItem(car.Id()) && car.IsUpgradable();
    };
    // The only condition here that asks nothing about his league, so a car of a higher category
    // can pass.
    const Condition isInShop = [&](const Item& car) {
        return isUnfinished(car) && System<ShopCatalogue>().BlueprintIsAvailableInShop(car.Id());
    };
    const Condition isBegun = [&](const Item& car) { return isReachable(car) && isUnfinished(car) && car.Count() > 0; };

    if (const ItemList ready = Where(cars, isReady); !ready.empty()) return PlaceOfHighest(cars, ready);
    // Tried in this order; a later group is looked at only when the ones before it are empty.
    for (const Condition& isWorthALook : {isInShop, isBegun, isReachable}) {
        const ItemList nearest = WithFewestMissing(Where(cars, isWorthALook));
        if (!nearest.empty()) return nearest.size() > 1 ? PlaceOfHighest(cars, nearest) : 0;
    }
    return 0;
}

} // namespace torvane
