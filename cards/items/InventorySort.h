#pragma once
#include "cards/items/DatabaseService.h"

namespace torvane {

enum class InventorySortOptions {
    RARITY = 0,
    ITEMTYPE = 1,
    ID = 2,
    LEVEL = 3,
    CARDCOUNT = 4,
    POWER = 5,
    OWNEDWITHRARITY = 6,
    OWNEDWITHOUTRARITY = 7,
    BUNDLE = 8,
    GTCATEGORY = 9,
    MISSINGBP = 10,
    RARITYANDLEVEL = 11,
};

// The orders in which cards are listed. Where it matters what the player has of a card, his own copy decides, not the
// one in the list. Cards that tie keep their order.
class InventorySort {
public:
    explicit InventorySort(const OwnedCards& owned, const DatabaseService& catalogue = System<DatabaseService>(),
                           const BundleService& bundles = System<BundleService>())
        : m_owned(owned), m_catalogue(catalogue), m_bundles(bundles) {}

    void SortItemsBy(ItemList& itemsToSort, InventorySortOptions sortOpt) const;
    void AddItemsOrderedBy(ItemList& sortedList, const ItemList& itemsToAdd, InventorySortOptions sortOpt) const;
    // Within a category other cards before cars, and the common ones first.
    void SortItemsByGtAndRarity(ItemList& items) const;
    // Within a category the equipped car, then the other owned ones, then those with the fewest missing blueprints.
    void SortItemsByGtThenStatus(ItemList& items) const;
    // The latest car first.
    void SortCarsByRecentness(ItemList& cars) const;

private:
    const Item& Owned(const Item& item) const;
    int32_t OwnershipWithRarity(const Item& item) const;
    int32_t OwnershipWithoutRarity(const Item& item) const;
    int32_t MissingCards(const Item& item) const;
    void SortByBundle(ItemList& items) const;

    const OwnedCards& m_owned;
    const DatabaseService& m_catalogue;
    const BundleService& m_bundles;
};

} // namespace torvane
