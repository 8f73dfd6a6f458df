/*
 * Nests the levelling tables by rarity, then by price, count and experience. Legendary cards have
 * no table here.
 */
#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <vector>

namespace torvane {

// Three separate lists whose lengths nothing ties together, so check each size before sharing an
// index.
struct RarityStruct {
    std::vector<int32_t> cardPrices;
    std::vector<int32_t> cardCount;
    std::vector<int32_t> xpEarned;
    MEMBERS(cardPrices, cardCount, xpEarned)
};

struct DataStruct {
    RarityStruct COMMON;
    RarityStruct RARE;
    RarityStruct EPIC;
    RarityStruct BLUEPRINT;
    MEMBERS(COMMON, RARE, EPIC, BLUEPRINT)
};

// What levelling costs and gives, by rarity.
struct CardSimulatorContent {
    DataStruct data;
    MEMBERS(data)

    static constexpr const char* kContentType = "metadata.cardSimulator";
};

} // namespace torvane
