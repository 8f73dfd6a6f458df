/*
 * Plain record that lists a bundle's cards as numbers in five separate lists. A card's rarity
 * follows from the list it stands in; there is no rarity field beside it.
 */
#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// The cards of a bundle by rarity.
struct BundlesContent {
    std::string BundleId;
    int32_t league = 0;
    int32_t division = 0;
    bool thematic = false;
    std::vector<int32_t> Common;
    std::vector<int32_t> Rare;
    std::vector<int32_t> Epic;
    std::vector<int32_t> Legendary;
    std::vector<int32_t> Blueprint;
    MEMBERS(BundleId, league, division, thematic, Common, Rare, Epic, Legendary, Blueprint)

    static constexpr const char* kContentType = "metadata.bundles";
};

} // namespace torvane
