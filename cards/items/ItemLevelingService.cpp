/*
 * Works out what a card's next level needs and costs, and applies it. The tables are looked up by
 * rarity, and a place past their end gives a value that blocks further levels. Raising a card
 * changes its level first, since the new threshold and stats are both read from it. Stats are
 * worked out from the catalogue's values, not from the current ones.
 */
#include "cards/items/ItemLevelingService.h"

#include "cards/items/GrownStat.h"
#include "engine/base/FindIn.h"
#include "engine/base/LetterCase.h"

#include <cmath>
#include <numeric>

namespace torvane {
namespace {

// Targets are counts and places, which don't grow.
bool GrowsWithLevel(std::string_view stat) { return stat != "OBJECTIVE_DRIVER" && stat != "OBJECTIVE_POSITION"; }

// Compares with capitals, so the name has to be converted before.
bool IsIncome(std::string_view stat) {
    return stat == "CAPACITY" || stat == "DAILY_INCOME" || stat == "OBJECTIVE_INCOME";
}

} // namespace

const CardType& ItemLevelingService::TableOf(CardRarity rarity) const {
    // One empty table stands in for each unknown rarity, so callers needn't check and find every
    // place past the end.
    static const CardType kNone;
    const auto found = CardSimulatorDictionary.find(rarity);
    return found == CardSimulatorDictionary.end() ? kNone : found->second;
}

int32_t ItemLevelingService::MaxLevelOf(const DatabaseItem& card) const {
    return card.itemType == InventoryItem::CAR ? kCarMaxLevel : TableOf(card.cardRarity).LevelLimit();
}

Currency ItemLevelingService::Cost(const Item& card) const {
    const std::vector<int32_t>& prices = TableOf(card.Rarity()).cardPrices;
    // Prices sit at the place of the current level: with {0, 100, 200, 300}, level 1 pays 100 and
    // level 4 finds nothing.
    const auto place = static_cast<size_t>(card.Level);
    return Currency::Cash(place < prices.size() ? prices[place] : -1);
}

int32_t ItemLevelingService::CalculateCardThreshold(const Item& card) const {
    if (card.ItemType() == InventoryItem::CAR) {
        // Throws for a category or rarity without an entry, a category of -1 included.
        return BlueprintsPerCar.at(static_cast<size_t>(card.GTcategory())).at(static_cast<size_t>(card.Rarity()));
    }
    const std::vector<int32_t>& counts = TableOf(card.Rarity()).cardCount;
    // Unlike the prices, counts start with level 1 at place 0: with {10, 20, 50}, level 2 needs
    // 20.
    const auto place = static_cast<size_t>(card.Level - 1);
    return place < counts.size() ? counts[place] : kNoThreshold;
}

int32_t ItemLevelingService::TotalCount(const Item& card) const {
    const std::vector<int32_t>& counts = TableOf(card.Rarity()).cardCount;
    const auto spent = std::min(static_cast<ptrdiff_t>(counts.size()), static_cast<ptrdiff_t>(card.Level));
    return std::accumulate(counts.begin(), counts.begin() + spent, card.Count());
}

float ItemLevelingService::CalculateNewValue(const Item& card, const CharacterStats& stat) const {
    const std::string_view name = stat.name;
    if (card.ItemType() == InventoryItem::CAR) return std::trunc(stat.value);
    // Starting from the catalogue's value keeps growth from piling up when this runs twice at one
    // level.
    const auto* base = FindIn(card.Card().itemStats, name, &CharacterStats::name);
    if (!base) return stat.value;
    const std::string upperName = ToUpperCase(name);
    if (!GrowsWithLevel(upperName)) return base->value;
    const auto& growth = IsIncome(upperName) ? marketingUpgradeStats : upgradeStats;
    const auto factors = growth.find(card.Rarity());
    if (factors == growth.end()) return base->value;
    return GrownStat(base->value, factors->second, card.Level);
}

void ItemLevelingService::LevelUpItem(Item& card, int32_t nextLevel, DateTime now) const {
    if (card.IsMaxLevel()) return;
    // The copies are taken next, while CardThreshold still holds the old level's number: 14 copies
    // less 10 leave 4. Worked out first, the new threshold of 20 would take them all.
    card.Level += nextLevel;
    // Blueprints aren't spent.
    if (card.ItemType() != InventoryItem::CAR) card.SetCount(std::max(0, card.Count() - card.CardThreshold));
    card.CardThreshold = CalculateCardThreshold(card);
    card.AcquisitionTime = now;
    AssignLevelStats(card);
}

void ItemLevelingService::AssignLevelStats(Item& card) const {
    for (CharacterStats& stat : card.ItemStats) stat.value = CalculateNewValue(card, stat);
}

} // namespace torvane
