/*
 * Decides which cards a slot takes: a list matches as soon as one of its filters does, and within
 * a filter every condition has to hold. An empty list of filters matches nothing.
 */
#include "player/cards/SlotFilter.h"

#include "engine/base/Contains.h"

namespace torvane {
namespace {

constexpr int32_t kAny = -1;

bool AreEqualOrAny(int32_t first, int32_t second) { return first == second || first == kAny || second == kAny; }

} // namespace

bool SlotFilter::TakesSubcategory(Subcategory subcategory) const {
    return itemSubcategories.empty() || Contains(itemSubcategories, Subcategory::DEFAULT) ||
           Contains(itemSubcategories, subcategory);
}

// -1 works from one side only in each case: a card with GTcategory -1 fits any filter, while for
// rarity it is the filter's -1 that takes all.
bool SlotFilter::Matches(const Item& item) const {
    return (itemCategory == InventoryItem::DEFAULT || itemCategory == item.ItemType()) &&
           TakesSubcategory(item.ItemSubCategory()) && (item.GTcategory() == kAny || item.GTcategory() == GTcategory) &&
           (rarity == kAny || rarity == static_cast<int32_t>(item.Rarity()));
}

// Not transitive: -1 equals both 2 and 3, which differ from each other. It can't serve as a key
// for hashing or sorting.
bool SlotFilter::operator==(const SlotFilter& other) const {
    return itemCategory == other.itemCategory && itemSubcategories == other.itemSubcategories &&
           AreEqualOrAny(GTcategory, other.GTcategory) && AreEqualOrAny(rarity, other.rarity);
}

bool FilterList::MatchesFilters(const Item& item) const {
    return std::ranges::any_of(slotFilters, [&](const SlotFilter& filter) { return filter.Matches(item); });
}

bool FilterList::MatchesFilters(InventoryItem itemType) const {
    return Contains(slotFilters, itemType, &SlotFilter::itemCategory);
}

// Stricter than the match on a card: DEFAULT is no wildcard for the type, and a filter without
// subcategories is passed over.
bool FilterList::MatchesFilters(InventoryItem itemType, Subcategory itemSubcategory, int32_t category) const {
    return std::ranges::any_of(slotFilters, [&](const SlotFilter& filter) {
        return filter.itemCategory == itemType && !filter.itemSubcategories.empty() &&
               filter.TakesSubcategory(itemSubcategory) && (category == kAny || category == filter.GTcategory);
    });
}

} // namespace torvane
