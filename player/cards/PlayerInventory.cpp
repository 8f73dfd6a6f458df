/*
 * Answers questions about the player's cards by running conditions over Items, and turns the cards
 * into the saved document and back. Most queries go through Where, so their lists hold shared
 * pointers to the same cards, in the order of Items, and a change made through a list changes the
 * inventory. Cars follow two separate measures: the count of blueprints against CardThreshold, and
 * the level, which says whether the car is owned. Where a query also needs cars that the player
 * lacks, it starts from the catalogue and looks up his own card by id.
 */
#include "player/cards/PlayerInventory.h"

#include "core/kinds/TutorialState.h"
#include "core/services/PlayerStatus.h"
#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace torvane {
namespace {

bool IsEquipped(const Item& item) { return item.IsUsed && item.IsUsable; }
bool IsCar(const Item& item) { return item.ItemType() == InventoryItem::CAR; }
// Reaching the threshold unlocks, and only copies beyond it are surplus: with a threshold of 10,
// 10 copies unlock the car and leave nothing to give, while 12 leave 2.
bool IsUnlocked(const Item& car) { return car.Count() >= car.CardThreshold; }
bool HasSurplus(const Item& car) { return car.Count() > car.CardThreshold; }
// A car at level 1 is blueprints only, however many there are. CanRace therefore asks for both the
// level and the count.
bool IsOwnedCar(const Item& item) { return IsCar(item) && item.Level > 1; }
bool CanRace(const Item& item) { return IsOwnedCar(item) && IsUnlocked(item); }

} // namespace

ItemList PlayerInventory::Where(const Condition& condition) const {
    ItemList found;
    std::ranges::copy_if(Items, std::back_inserter(found), [&](const auto& item) { return condition(*item); });
    return found;
}

ItemList PlayerInventory::GetItems(InventoryItem itemType, Subcategory subCat, bool excludeSubCat) const {
    return Where([=](const Item& item) {
        // The comparison with `excludeSubCat` turns the subcategory test round when the flag is
        // set; the item type has to fit either way.
        return item.ItemType() == itemType && (item.ItemSubCategory() == subCat) != excludeSubCat;
    });
}

ItemList PlayerInventory::GetUnusedItems(InventoryItem itemType) const {
    return Where([=](const Item& item) {
        return item.ItemType() == itemType && item.ItemSubCategory() != Subcategory::DEFAULT && !item.IsUsed;
    });
}

ItemList PlayerInventory::GetEquippedItems() const { return Where(IsEquipped); }

ItemList PlayerInventory::GetEquippedItemsWithoutAnyCar() const {
    return Where([](const Item& item) { return IsEquipped(item) && !IsCar(item); });
}

std::shared_ptr<Item> PlayerInventory::GetEquippedCar() const {
    const auto* found = FindWhere(Items, [](const auto& item) { return IsCar(*item) && IsEquipped(*item); });
    return found ? *found : nullptr;
}

ItemList PlayerInventory::GetEquipedItemsByType(InventoryItem itemType, Subcategory itemSubcategory,
                                                bool excludeCat) const {
    ItemList items = Where([=](const Item& item) {
        // With DEFAULT the subcategory isn't tested at all, so `excludeCat` has no effect then.
        const bool fits =
            itemSubcategory == Subcategory::DEFAULT || (item.ItemSubCategory() == itemSubcategory) != excludeCat;
        return item.ItemType() == itemType && IsEquipped(item) && fits;
    });
    // Stable, so that cards with the same slot number keep the order of Items.
    std::ranges::stable_sort(items, {}, &Item::Slot);
    return items;
}

// `number` is a place in the list sorted by slot, not a slot. With cards in slots 2 and 5, number
// 2 gives the one in slot 5.
std::shared_ptr<Item> PlayerInventory::GetEquipedItemByNumber(int32_t number, InventoryItem itemType,
                                                              Subcategory itemSubcategory) const {
    const ItemList items = GetEquipedItemsByType(itemType, itemSubcategory);
    if (number < 1 || static_cast<size_t>(number) > items.size()) return nullptr;
    return items[static_cast<size_t>(number) - 1];
}

// Not a mere query: it also sets the flags so that at most one car stays in use. The list is made
// before the flags change, so it can hold several cars although only its first is in use
// afterwards. With two owned cars and neither in use, the first call gives both and the next gives
// just the one chosen.
ItemList PlayerInventory::GetEquipedCar() {
    if (System<PlayerStatus>().tutorialState == TutorialState::WELCOME_PACK) return {};
    ItemList cars = Where([](const Item& item) { return IsOwnedCar(item) && IsEquipped(item); });
    if (cars.empty()) cars = Where(IsOwnedCar);
    for (const auto& car : Where(IsCar)) {
        // Goes over every car, also those not owned, so that one at level 1 loses a leftover
        // IsUsed. An owned car is made usable even if it isn't the one in use.
        car->IsUsed = !cars.empty() && car == cars.front();
        if (IsOwnedCar(*car)) car->IsUsable = true;
    }
    return cars;
}

bool PlayerInventory::NewUpgradableItem(const ItemLevelingService& levels, int32_t cash) const {
    return std::ranges::any_of(GetEquippedItemsWithoutAnyCar(), [&](const auto& item) {
        // A cost below 0 never counts as affordable, whatever the cash.
        const int32_t cost = levels.Cost(*item).Value;
        return item->IsUpgradable() && cost >= 0 && cost <= cash;
    });
}

ItemList PlayerInventory::GetCurrentCarInventory() const {
    return Where([](const Item& item) {
        const InventoryItem type = item.ItemType();
        return item.Slot >= 1 && (type == InventoryItem::ENGINE || type == InventoryItem::AERO ||
                                  type == InventoryItem::CHASSIS || type == InventoryItem::BRAKES);
    });
}

// The first filter that finds a card of its type in the slot decides; later filters aren't tried,
// even if they would take its subcategory. `misfit` is written only when the card is turned down
// and otherwise keeps what the caller passed in.
std::shared_ptr<Item> PlayerInventory::GetItemWithSlotFilters(const FilterList& filterList, int32_t slotId,
                                                              std::shared_ptr<Item>& misfit) const {
    for (const SlotFilter& filter : filterList.slotFilters) {
        const auto sitsHere = [&](const auto& item) {
            return item->Slot == slotId &&
                   (filter.itemCategory == InventoryItem::DEFAULT || filter.itemCategory == item->ItemType());
        };
        const auto* found = FindWhere(Items, sitsHere);
        if (!found) continue;
        if (filter.TakesSubcategory((*found)->ItemSubCategory())) return *found;
        misfit = *found;
        return nullptr;
    }
    return nullptr;
}

// Goes by type and subcategory only; a filter's GTcategory and rarity aren't looked at, and a
// DEFAULT item type is no wildcard here. With `used` false, cards in use are included too.
ItemList PlayerInventory::GetItemsWithSlotFilters(const FilterList& filterList, bool used) const {
    ItemList found;
    const auto add = [&](InventoryItem type, std::optional<Subcategory> subcategory) {
        std::ranges::copy_if(Items, std::back_inserter(found), [&](const auto& item) {
            return item->ItemType() == type && (!subcategory || item->ItemSubCategory() == *subcategory) &&
                   (item->IsUsed || !used);
        });
    };
    for (const SlotFilter& filter : filterList.slotFilters) {
        const std::vector<Subcategory>& subcategories = filter.itemSubcategories;
        // Only a DEFAULT in first place opens the whole type.
        if (subcategories.empty() || subcategories.front() == Subcategory::DEFAULT) add(filter.itemCategory, {});
        for (const Subcategory subcategory : subcategories) add(filter.itemCategory, subcategory);
    }
    return found;
}

// Uses the full match, with GTcategory and rarity, and gives a card once however many filters take
// it.
ItemList PlayerInventory::GetUnusedItemsWithSlotFilters(const FilterList& filterList) const {
    return Where([&](const Item& item) { return !item.IsUsed && filterList.MatchesFilters(item); });
}

std::shared_ptr<Item> PlayerInventory::GetEquippedCarGTCategory(int32_t GTCategory) const {
    const ItemList cars = Where([=](const Item& item) { return CanRace(item) && item.GTcategory() <= GTCategory; });
    // Of several cars in the same highest category, the first in Items wins.
    const auto highest = std::ranges::max_element(cars, {}, &Item::GTcategory);
    return highest == cars.end() ? nullptr : *highest;
}

// `category` is an index into `payToPlayCars`, so it has to be 0 or more. A choice already noted
// is looked up by id without asking again whether that car can race.
std::shared_ptr<Item> PlayerInventory::GetPayToPlayCarForCategory(int32_t category,
                                                                  std::vector<int32_t>& payToPlayCars) const {
    const auto place = static_cast<size_t>(category);
    if (place < payToPlayCars.size() && payToPlayCars[place] != 0) return GetItemById(payToPlayCars[place]);
    const ItemList cars = Where([=](const Item& item) { return CanRace(item) && item.GTcategory() == category; });
    if (cars.empty()) return nullptr;
    // The gap is filled with 0, which means no choice: category 2 on an empty list gives 0, 0 and
    // then the car's id.
    if (payToPlayCars.size() <= place) payToPlayCars.resize(place + 1);
    payToPlayCars[place] = cars.front()->Id();
    return cars.front();
}

// Starts from the catalogue, so cars of which the player has no copy are included. His own card
// only decides whether a car drops out, by having enough blueprints or by being owned.
ItemList PlayerInventory::GetCarsTakingJokers(int32_t category, const DatabaseService& catalogue) const {
    ItemList cars = catalogue.GetAllActiveItemsByType(InventoryItem::CAR);
    std::erase_if(cars, [&](const auto& car) {
        const auto owned = GetItemById(car->Id());
        return car->GTcategory() != category || (owned && (IsUnlocked(*owned) || IsOwnedCar(*owned)));
    });
    return cars;
}

ItemList PlayerInventory::GetSurplusBlueprints() const {
    return Where([](const Item& item) { return item.GTcategory() >= 0 && HasSurplus(item) && !item.Inactive(); });
}

bool PlayerInventory::HasSurplusOf(int32_t cardId) const {
    const auto item = GetItemById(cardId);
    return item && !item->Inactive() && HasSurplus(*item);
}

ItemList PlayerInventory::GetAllCarAvailableInWorkshop(int32_t maxCategory, const DatabaseService& catalogue) const {
    ItemList cars = catalogue.GetAllActiveItemsByType(InventoryItem::CAR);
    std::erase_if(cars, [=](const auto& car) { return car->GTcategory() > maxCategory; });
    for (auto& car : cars) {
        // The player's card replaces the catalogue's entry, so that callers such as
        // GetTradableBlueprints see his count and level.
        if (const auto owned = GetItemById(car->Id())) car = owned;
    }
    return cars;
}

ItemList PlayerInventory::GetTradableBlueprints(int32_t maxCategory, const DatabaseService& catalogue) const {
    if (GetSurplusBlueprints().empty()) return {};
    ItemList cars = GetAllCarAvailableInWorkshop(maxCategory, catalogue);
    std::erase_if(cars, [](const auto& car) { return IsUnlocked(*car); });
    return cars;
}

// Starts from an empty inventory, so nothing of the former one remains. A record whose id is
// already there is skipped, which lets the first one win.
void PlayerInventory::SetInventoryFromSavedData(const Inventory& document, DatabaseService& catalogue) {
    *this = {};
    for (const ItemStruct& record : document.Data) {
        if (HasItem(record.Id)) continue;
        if (const auto item = catalogue.ConvertFromSavedItem(record, true)) {
            Items.push_back(item);
        } else {
            m_unknownCards.push_back(record);
        }
    }
    m_itemPresets = document.ItemPresets;
    m_placementData = document.PlacementData;
}

// Files the cards in use under the id of the first car among them, replacing that car's former
// preset. Without a car in use nothing changes. Cards with GTcategory -1 are left out, and the car
// itself is part of its list.
void PlayerInventory::SaveCurrentItemsAsPreset() {
    const ItemList used = Where([](const Item& item) { return item.IsUsed && item.GTcategory() != -1; });
    const auto* car = FindWhere(used, [](const auto& item) { return IsCar(*item); });
    if (!car) return;
    std::vector<int32_t>& preset = m_itemPresets[(*car)->Id()];
    preset.clear();
    for (const auto& item : used) {
        if (!Contains(preset, item->Id())) preset.push_back(item->Id());
    }
}

Inventory PlayerInventory::ToDocument() const {
    Inventory document{.ItemPresets = m_itemPresets, .PlacementData = m_placementData};
    for (const auto& item : Items) document.Data.push_back(DatabaseService::ConvertToSavedItem(*item));
    // Records that the catalogue didn't know go back as they were read, behind the known cards.
    // Without this, a save would lose them.
    document.Data.insert(document.Data.end(), m_unknownCards.begin(), m_unknownCards.end());
    return document;
}

OrderedMap<std::string, int32_t> PlayerInventory::SurplusByCar() const {
    OrderedMap<std::string, int32_t> surplus;
    for (const auto& car : Where([](const Item& item) { return IsCar(item) && HasSurplus(item); })) {
        surplus[std::to_string(car->Id())] = car->Count() - car->CardThreshold;
    }
    return surplus;
}

} // namespace torvane
