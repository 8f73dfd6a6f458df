#include "garage/rules/CarShopCars.h"

#include "cards/items/InventorySort.h"
#include "garage/rules/StoreGoods.h"
#include "shop/rules/ShopCatalogue.h"

namespace torvane {
namespace {

bool IsGathered(const Item& car) { return car.Level < ItemLevelingService::kCarMaxLevel; }
int32_t Missing(const Item& car) { return car.CardThreshold - car.Count(); }

// Of the highest category; the last of those that stand there.
size_t PlaceOfHighest(const ItemList& cars, ItemList candidates) {
    std::ranges::stable_sort(candidates, {}, &Item::GTcategory);
    return static_cast<size_t>(std::ranges::find(cars, candidates.back()) - cars.begin());
}

template <class Condition>
ItemList Where(const ItemList& cars, Condition condition) {
    ItemList found;
    std::ranges::copy_if(cars, std::back_inserter(found), [&](const auto& car) { return condition(*car); });
    return found;
}

} // namespace

ItemList CarShopCars::GetCars() const {
    const auto& catalogue = System<DatabaseService>();
    ItemList cars = m_player.Inventory.GetItems(InventoryItem::CAR, Subcategory::DEFAULT, true);
    std::erase_if(cars, [](const auto& car) { return car->Inactive() && !car->IsUsable && car->Count() == 0; });
    for (const auto& car : catalogue.GetAllActiveItemsByType(InventoryItem::CAR)) {
        if (!FindItem(cars, car->Id())) cars.push_back(car);
    }
    for (const StoreGoods& offered : CarsInStore()) {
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

    const int32_t highest = m_leagues.GetMaxCarCategory();
    const ItemList reachable = Where(cars, [=](const Item& car) { return car.GTcategory() <= highest; });
    const ItemList ready = Where(reachable, [this](const Item& car) {
        return m_player.Inventory.HasItem(car.Id()) && IsGathered(car) && car.IsUpgradable();
    });
    if (!ready.empty()) return PlaceOfHighest(cars, ready);

    ItemList candidates = Where(cars, [](const Item& car) {
        return IsGathered(car) && System<ShopCatalogue>().BlueprintIsAvailableInShop(car.Id());
    });
    if (candidates.empty()) {
        candidates = Where(reachable, [](const Item& car) { return IsGathered(car) && car.Count() > 0; });
    }
    if (candidates.empty()) candidates = reachable;
    if (candidates.empty()) return 0;
    const int32_t fewest =
        Missing(**std::ranges::min_element(candidates, {}, [](const auto& car) { return Missing(*car); }));
    candidates = Where(candidates, [=](const Item& car) { return Missing(car) == fewest; });
    return candidates.size() < 2 ? 0 : PlaceOfHighest(cars, candidates);
}

} // namespace torvane
