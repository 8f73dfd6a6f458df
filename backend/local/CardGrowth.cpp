/*
 * Works out what a card's stats are worth at a level, from tables of factors that are read once
 * from the server's content. Single stats add up to a card's sum, and LevelFor goes the other way
 * by trying each level.
 */
#include "backend/local/CardGrowth.h"

#include "cards/items/GrownStat.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <ranges>

namespace torvane {

CardGrowth::CardGrowth(const ServerContent& content)
    : m_factors(
          content.Constant<std::map<std::string, std::vector<float>>>("metadata.cloudCodeConstants.cardUpgradeStats")) {
}

const std::vector<float>& CardGrowth::FactorsOf(const AllItemsContent& card) const {
    constexpr std::array<const char*, 3> kRows{"COMMON", "RARE", "EPIC"};
    // Rarities beyond the last row share the one for EPIC.
    return m_factors.at(kRows[std::min<size_t>(static_cast<size_t>(card.CardRarity), kRows.size() - 1)]);
}

int32_t CardGrowth::StatAt(const AllItemsContent& card, const ItemStatStruct& stat, int32_t level) const {
    if (TypeOf(card) == InventoryItem::CAR) return stat.Value;
    return static_cast<int32_t>(GrownStat(static_cast<float>(stat.Value), FactorsOf(card), level));
}

int32_t CardGrowth::SumAt(const AllItemsContent& card, int32_t level) const {
    int32_t sum = 0;
    // Each stat is cut to a whole number before it is added.
    for (const ItemStatStruct& stat : card.ItemStats) sum += StatAt(card, stat, level);
    return sum;
}

int32_t CardGrowth::LevelFor(const AllItemsContent& card, int32_t sum) const {
    // Ten factors give levels 1 to 9, and at least two are needed for any level to exist. On a tie
    // the lower level wins, so a car, whose stats don't grow, gets 1.
    const auto levels = std::views::iota(1, static_cast<int32_t>(FactorsOf(card).size()));
    return *std::ranges::min_element(levels, {}, [&](int32_t level) { return std::abs(SumAt(card, level) - sum); });
}

} // namespace torvane
