#pragma once
#include "backend/client/content/NewLeagueMilestonesContent.h"
#include "cards/items/DatabaseService.h"

namespace torvane {

// The cards that come with a division, as the catalogue has them.
inline ItemList CardsOf(const NewLeagueMilestonesContent& division) {
    ItemList cards;
    for (const std::string& name : division.unlocks.bundles) {
        const Bundle* bundle = System<BundleService>().GetBundle(name);
        if (!bundle) continue;
        for (const int32_t id : bundle->AllItems()) cards.push_back(System<DatabaseService>().GetItemFromDB(id));
    }
    return cards;
}

} // namespace torvane
