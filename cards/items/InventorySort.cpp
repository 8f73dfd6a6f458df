/*
 * Puts lists of cards in order by turning each card into a key and sorting by it, the smallest key
 * first. What should come first therefore has its number negated, and a bool puts false before
 * true. Keys that depend on the player's progress look up his own copy first. The order by bundle
 * is the exception: it has no key and builds the list anew.
 */
#include "cards/items/InventorySort.h"

#include <cmath>

namespace torvane {
namespace {

// The first car of a career stays ahead of others of the same day.
constexpr int32_t kTutorialCar = 1014;

template <class Key>
void SortBy(ItemList& items, Key key) {
    // The key is worked out again for every comparison, so it has to be cheap and must give the
    // same result throughout a sort.
    std::ranges::stable_sort(items, {}, [&](const auto& item) { return key(*item); });
}

// Cars first, then the rarest.
auto RarityKey(const Item& item) {
    return std::pair(item.ItemType() != InventoryItem::CAR, -static_cast<int32_t>(item.Rarity()));
}

int32_t PowerOf(const Item& item) {
    int32_t power = 0;
    // Each stat loses its decimals before it is added: 10.6 and 5.7 make 15, not 16.
    for (const CharacterStats& stat : item.ItemStats) power += static_cast<int32_t>(std::floor(stat.value));
    return power;
}

} // namespace

void InventorySort::SortItemsBy(ItemList& itemsToSort, InventorySortOptions sortOpt) const {
    const auto sort = [&](auto key) { SortBy(itemsToSort, key); };
    // There is no default, so a value outside the enum leaves the list as it was.
    switch (sortOpt) {
        case InventorySortOptions::RARITY: return sort(RarityKey);
        case InventorySortOptions::ITEMTYPE:
            return sort([](const Item& item) { return std::pair(item.ItemType(), item.ItemSubCategory()); });
        case InventorySortOptions::ID: return sort([](const Item& item) { return item.Id(); });
        case InventorySortOptions::LEVEL: return sort([&](const Item& item) { return -Owned(item).Level; });
        case InventorySortOptions::CARDCOUNT: return sort([&](const Item& item) { return -Owned(item).Count(); });
        case InventorySortOptions::POWER: return sort([](const Item& item) { return -PowerOf(item); });
        case InventorySortOptions::OWNEDWITHRARITY:
            return sort([&](const Item& item) { return OwnershipWithRarity(item); });
        case InventorySortOptions::OWNEDWITHOUTRARITY:
            return sort([&](const Item& item) { return OwnershipWithoutRarity(item); });
        case InventorySortOptions::BUNDLE: return SortByBundle(itemsToSort);
        case InventorySortOptions::GTCATEGORY: return sort([](const Item& item) { return item.GTcategory(); });
        case InventorySortOptions::MISSINGBP: return sort([&](const Item& item) { return MissingCards(item); });
        case InventorySortOptions::RARITYANDLEVEL:
            return sort([&](const Item& item) { return std::tuple(RarityKey(item), -Owned(item).Level, item.Id()); });
    }
}

void InventorySort::AddItemsOrderedBy(ItemList& sortedList, const ItemList& itemsToAdd,
                                      InventorySortOptions sortOpt) const {
    sortedList.insert(sortedList.end(), itemsToAdd.begin(), itemsToAdd.end());
    // The whole list is sorted again, not just the added part. By bundle, this also drops or
    // replaces cards that were in it before.
    SortItemsBy(sortedList, sortOpt);
}

void InventorySort::SortItemsByGtAndRarity(ItemList& items) const {
    SortBy(items, [](const Item& item) {
        return std::tuple(item.GTcategory(), item.ItemType() == InventoryItem::CAR, item.Rarity(), item.Id());
    });
}

void InventorySort::SortItemsByGtThenStatus(ItemList& items) const {
    SortBy(items, [&](const Item& item) {
        return std::tuple(item.GTcategory(), OwnershipWithoutRarity(item), MissingCards(item), item.Id());
    });
}

void InventorySort::SortCarsByRecentness(ItemList& cars) const {
    SortBy(cars, [&](const Item& car) {
        // The tutorial car's own rule comes into play just when time, category and rarity are all
        // equal.
        return std::tuple(-Owned(car).AcquisitionTime.time_since_epoch(), car.GTcategory(), car.Rarity(),
                          car.Id() != kTutorialCar, car.Id());
    });
}

const Item& InventorySort::Owned(const Item& item) const {
    const auto owned = m_owned.GetItemById(item.Id());
    // The reference outlives the local pointer, so the inventory itself has to go on holding the
    // card while the key is made. A card the player lacks is judged by the copy in the list.
    return owned ? *owned : item;
}

int32_t InventorySort::OwnershipWithRarity(const Item& item) const {
    const Item& owned = Owned(item);
    // The steps of 50 and 100 outweigh the rarity. A used common card with copies gets 0 - 100 -
    // 50 = -150, while a common card he lacks, without copies, gets 50 and comes much later.
    int32_t key = -static_cast<int32_t>(owned.Rarity());
    if (owned.IsUsed) key -= 100;
    if (owned.Count() >= 1) key -= 50;
    if (!m_owned.HasItem(item.Id())) key += 50;
    return key;
}

int32_t InventorySort::OwnershipWithoutRarity(const Item& item) const {
    const Item& owned = Owned(item);
    // A card that is both used and at its highest level gets -175, one that is just used -100, one
    // just at its highest level -75.
    return (owned.IsUsed ? -100 : 0) + (owned.IsMaxLevel() ? -75 : 0);
}

int32_t InventorySort::MissingCards(const Item& item) const {
    const Item& owned = Owned(item);
    return owned.CardThreshold - owned.Count();
}

// Leaves out what no bundle holds; the cards become fresh copies.
void InventorySort::SortByBundle(ItemList& items) const {
    ItemList rest = std::exchange(items, {});
    for (const Bundle& bundle : m_bundles.Bundles) {
        for (const CardRarity rarity : {CardRarity::COMMON, CardRarity::RARE, CardRarity::EPIC}) {
            for (const int32_t id : bundle.Of(rarity)) {
                const auto found = std::ranges::find_if(rest, [&](const auto& item) { return item->Id() == id; });
                if (found == rest.end()) continue;
                // Taken out once placed, so a card that a later bundle holds too isn't listed
                // twice.
                rest.erase(found);
                items.push_back(m_catalogue.GetItemFromDB(id));
            }
        }
    }
}

} // namespace torvane
