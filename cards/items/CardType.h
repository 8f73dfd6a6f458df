#pragma once
#include <cstdint>
#include <vector>

namespace torvane {

// What levelling the cards of one rarity takes and gives. From level L to the next: cardCount[L - 1] cards,
// cardPrices[L] in cash, xpEarned[L] experience.
struct CardType {
    std::vector<int32_t> cardPrices;
    std::vector<int32_t> cardCount;
    std::vector<int32_t> xpEarned;

    int32_t getPrice(int32_t index) const { return cardPrices.at(static_cast<size_t>(index)); }
    int32_t getCount(int32_t index) const { return cardCount.at(static_cast<size_t>(index)); }
    int32_t getXP(int32_t index) const { return xpEarned.at(static_cast<size_t>(index)); }
    int32_t LevelLimit() const { return static_cast<int32_t>(cardCount.size()) + 1; }
};

} // namespace torvane
