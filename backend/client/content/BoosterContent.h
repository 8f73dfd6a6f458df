/*
 * Plain record of one booster in one league: a total, then for each rarity a count with a Unique
 * counterpart beside it. Nothing here checks that the counts add up to Total or that a Unique
 * count stays within its plain one.
 */
#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>

namespace torvane {

// What a booster holds for a league.
struct BoosterContent {
    int32_t ID = 0;
    std::string Name;
    int32_t League = 0;
    // Text under the same name as the key of BundlesContent.
    std::string BundleId;
    int32_t Total = 0;
    int32_t Commune = 0;
    int32_t UniqueCommune = 0;
    int32_t Rare = 0;
    int32_t UniqueRare = 0;
    int32_t Epic = 0;
    int32_t UniqueEpic = 0;
    int32_t Blueprint = 0;
    int32_t UniqueBlueprint = 0;
    int32_t Legendary = 0;
    int32_t UniqueLegendary = 0;
    int32_t UniqueEquipped = 0;
    int32_t UniqueUnEquipped = 0;
    int32_t Gtcategory = 0;
    int32_t Unowned = 0;
    MEMBERS(ID, Name, League, BundleId, Total, Commune, UniqueCommune, Rare, UniqueRare, Epic, UniqueEpic, Blueprint,
            UniqueBlueprint, Legendary, UniqueLegendary, UniqueEquipped, UniqueUnEquipped, Gtcategory, Unowned)

    static constexpr const char* kContentType = "metadata.booster";
};

} // namespace torvane
