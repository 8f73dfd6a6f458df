#pragma once
#include "cards/items/Item.h"
#include "core/kinds/BuildingType.h"
#include "engine/base/Members.h"

namespace torvane {

// One kind of card that a slot takes.
struct SlotFilter {
    // Any for DEFAULT.
    InventoryItem itemCategory = InventoryItem::DEFAULT;
    // Any when there is none, or DEFAULT among them.
    std::vector<Subcategory> itemSubcategories;
    // What cards that have a category must be of.
    int32_t GTcategory = -1;
    // -1 for any.
    int32_t rarity = -1;
    MEMBERS(itemCategory, itemSubcategories, GTcategory, rarity)

    bool TakesSubcategory(Subcategory subcategory) const;
    bool Matches(const Item& item) const;
    // -1 equals any category and any rarity.
    bool operator==(const SlotFilter& other) const;
};

// All that a slot, a building or an inventory takes.
struct FilterList {
    std::vector<SlotFilter> slotFilters;
    BuildingType buildingType = BuildingType::EMPTY;
    MEMBERS(slotFilters, buildingType)

    bool MatchesFilters(const Item& item) const;
    // Named itself: DEFAULT isn't any type here.
    bool MatchesFilters(InventoryItem itemType) const;
    // For catalogues. Here subcategories have to be named, and rarities don't matter.
    bool MatchesFilters(InventoryItem itemType, Subcategory itemSubcategory, int32_t GTcategory) const;

    bool operator==(const FilterList& other) const { return slotFilters == other.slotFilters; }
};

} // namespace torvane
