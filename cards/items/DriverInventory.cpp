/*
 * Sums one stat over a list of cards, counting just the cards whose slot works for the driver
 * asked about. Asked for the crew, it counts every card, and the calculator for single cards takes
 * that same path.
 */
#include "cards/items/DriverInventory.h"

namespace torvane {
namespace {

constexpr bool IsBetween(int32_t slot, int32_t first, int32_t last) { return first <= slot && slot <= last; }

// Each driver has four places of his own; four more serve both.
bool WorksFor(const Item& card, int32_t driverSlot) {
    switch (driverSlot) {
        case DriverInventory::kCrew: return true;
        case DriverInventory::kFirstDriver:
            if (IsBetween(card.Slot, 1, 4)) return true;
            break;
        case DriverInventory::kSecondDriver:
            if (IsBetween(card.Slot, 5, 8)) return true;
            break;
        default: break;
    }
    // Reached too for a driver slot other than the three known ones: it has no places of its own,
    // so just the shared ones count.
    return card.ItemType() == InventoryItem::DRIVER && IsBetween(card.Slot, 9, 12);
}

} // namespace

float DriverInventory::GetTotalBonus(const ItemList& upgrades, std::string_view bonusName, int32_t driverSlot) {
    float sum = 0;
    for (const auto& card : upgrades) {
        if (WorksFor(*card, driverSlot)) sum += card->GetStat(bonusName);
    }
    return sum;
}

float CardStatCalculator::GetCardStatBonusFromUpgrades(std::string_view statName, const ItemList& upgrades) {
    return DriverInventory::GetTotalBonus(upgrades, statName, DriverInventory::kCrew);
}

} // namespace torvane
