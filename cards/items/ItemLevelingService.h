#pragma once
#include "cards/items/CardType.h"
#include "cards/items/Item.h"
#include "cards/items/LiveryPrices.h"
#include "core/content/Currency.h"

#include <array>
#include <map>

namespace torvane {

// The arithmetic of levels: what the next one needs and costs, and what it makes of a card. The start fills the tables.
class ItemLevelingService {
public:
    // The threshold of a card that can't go further.
    static constexpr int32_t kNoThreshold = 10000;
    // A car is at level 1 while its blueprints are gathered, and at 2 once it is owned.
    static constexpr int32_t kCarMaxLevel = 2;

    std::map<CardRarity, CardType> CardSimulatorDictionary;
    // Blueprints that unlock a car, by category and rarity.
    std::vector<std::vector<int32_t>> BlueprintsPerCar;
    // Credits for one missing blueprint, by the car's rarity.
    std::vector<int32_t> BlueprintCost;
    // By rarity, the factor from one level to the next at the place of the level that is reached.
    std::map<CardRarity, std::vector<float>> upgradeStats;
    std::map<CardRarity, std::vector<float>> marketingUpgradeStats;
    torvane::LiveryPrices LiveryPrices;

    const CardType& TableOf(CardRarity rarity) const;
    int32_t MaxLevelOf(const DatabaseItem& card) const;

    // Of the next level; -1, which nobody can pay, past the last one.
    Currency Cost(const Item& card) const;
    int32_t CalculateCardThreshold(const Item& card) const;
    // All copies that went into the card.
    int32_t TotalCount(const Item& card) const;
    // A stat's value at the card's level: it grows from the catalogue's value, rounded up at every level.
    float CalculateNewValue(const Item& card, const CharacterStats& stat) const;

    // Raises the card and takes the copies that its old level asked for. Whether they are there and paid for is for the
    // caller to see to. Nothing happens at the highest level.
    void LevelUpItem(Item& card, int32_t nextLevel, DateTime now) const;
    void AssignLevelStats(Item& card) const;
};

} // namespace torvane
