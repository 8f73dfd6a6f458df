#pragma once
#include "cards/items/CharacterStats.h"
#include "core/kinds/CardRarity.h"
#include "core/kinds/InventoryItem.h"
#include "core/kinds/Subcategory.h"

#include <cstdint>
#include <vector>

namespace torvane {

// A card as the catalogue describes it: all copies share this record.
struct DatabaseItem {
    int32_t id = 0;
    // In upper case.
    std::string name;
    CardRarity cardRarity = CardRarity::COMMON;
    // At level 1, in the catalogue's order; none is 0.
    std::vector<CharacterStats> itemStats;
    InventoryItem itemType = InventoryItem::DEFAULT;
    Subcategory subCategory = Subcategory::DEFAULT;
    // The racing category of cars and jokers: 0 GT4, 1 GT3, 2 GT2, 3 GTE, 4 HYP.
    int32_t gTcategory = 0;
    // The category under which drivers are grouped and unlocked; -1 for none.
    int32_t fakeGTcategory = 0;
    std::vector<std::string> bundleId;
    // Withdrawn: owned copies stay, new ones aren't given.
    bool inactive = false;
};

} // namespace torvane
