#pragma once
#include "cards/items/Item.h"

namespace torvane {

// What a team's cards add to a driver or to the racing crew.
class DriverInventory {
public:
    // The slot of each of the player's drivers; 0 stands for the whole crew.
    static constexpr int32_t kCrew = 0;
    static constexpr int32_t kFirstDriver = -1;
    static constexpr int32_t kSecondDriver = -2;

    // The sum of the stat with exactly that name over the cards that work for that slot.
    static float GetTotalBonus(const ItemList& upgrades, std::string_view bonusName, int32_t driverSlot);
};

// The same over any cards.
class CardStatCalculator {
public:
    static float GetCardStatBonusFromUpgrades(std::string_view statName, const ItemList& upgrades);
    static float GetCardStatWithBonus(const Item& card, std::string_view statName, const ItemList& upgrades) {
        return card.GetStat(statName) + GetCardStatBonusFromUpgrades(statName, upgrades);
    }
};

} // namespace torvane
