/*
 * Holds one catalogue card as plain data and declares two static lookups for its kinds. The record
 * keeps both kinds as text, so it can hold a name that no enumeration has; that shows only as an
 * exception when a caller passes the text to a lookup.
 */
#pragma once
#include "core/kinds/CardRarity.h"
#include "core/kinds/InventoryItem.h"
#include "core/kinds/Subcategory.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

struct ItemStatStruct {
    std::string Name;
    int32_t Value = 0;
    MEMBERS(Name, Value)
};

// One card of the catalogue.
struct AllItemsContent {
    int32_t ID = 0;
    std::string ItemType;
    std::string ItemSubCategory;
    int32_t Gtcategory = 0;
    std::string Name;
    // A plain number, so nothing here checks that it is a known rarity.
    int32_t CardRarity = 0;
    int32_t Weight = 0;
    bool Inactive = false;
    std::string Date;
    std::vector<ItemStatStruct> ItemStats;
    std::vector<std::string> BundleId;
    MEMBERS(ID, ItemType, ItemSubCategory, Gtcategory, Name, CardRarity, Weight, Inactive, Date, ItemStats, BundleId)

    static constexpr const char* kContentType = "metadata.allItems";
    // By the enumerations' own names, in any letter case; throw for others.
    static InventoryItem GetInventoryItemType(const std::string& itemType);
    static Subcategory GetSubcategoryType(const std::string& subItemType);
};

} // namespace torvane
