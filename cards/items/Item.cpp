/*
 * Answers questions about a card from its catalogue record and its current stats: what to call it,
 * whether it is a person, and how high a stat is. Texts and stats that are missing lead to a
 * fallback, not to an error.
 */
#include "cards/items/Item.h"

#include "cards/items/StatOf.h"
#include "engine/base/Texts.h"
#include "engine/scene/World.h"

#include <array>

namespace torvane {

std::string Item::DisplayName() const {
    const std::string key = "ItemType." + Name();
    // A card without a text in the language files shows its catalogue name, with spaces for
    // underscores.
    return System<Texts>().Has(key) ? System<Texts>().Get(key) : FullDisplayName();
}

std::string Item::FullDisplayName() const {
    std::string name = Name();
    std::ranges::replace(name, '_', ' ');
    return name;
}

bool Item::IsHuman() const {
    switch (ItemSubCategory()) {
        case Subcategory::DRIVER:
        case Subcategory::SPORT_COACH:
        case Subcategory::BUSINESS_DEVELOPER:
        case Subcategory::HEAD_OF_CHASSIS:
        case Subcategory::HEAD_OF_ENGINE:
        case Subcategory::HEAD_OF_AERO:
        case Subcategory::PITSTOP_CREW: return true;
        default:
            // Relies on the order of the enum: whatever is put between these two counts as human.
            return ItemSubCategory() >= Subcategory::CHASSIS_ENGINEER &&
                   ItemSubCategory() <= Subcategory::DRIVER_ENGINEER;
    }
}

int32_t Item::GetSpecialCarStat(CAR_STAT carStat) const {
    // The order has to match the numbers of CAR_STAT, which serve as places here.
    constexpr std::array<std::string_view, 4> kNames{"Top_Speed", "Acceleration", "Handling", "Reliability"};
    const float value = StatOf(*this, kNames[static_cast<size_t>(carStat)]);
    return ItemType() == InventoryItem::CAR ? static_cast<int32_t>(value) : 0;
}

int32_t Item::GetSpecialDriverStat(DRIVER_STAT driverStat) const {
    constexpr std::array<std::string_view, 4> kNames{"Velocity", "Overtaking", "Defending", "Tire_Management"};
    const float value = StatOf(*this, kNames[static_cast<size_t>(driverStat)]);
    return ItemType() == InventoryItem::DRIVER ? static_cast<int32_t>(value) : 0;
}

float Item::GetStat(std::string_view name) const {
    const auto* found = FindIn(ItemStats, name, &CharacterStats::name);
    // A missing stat can't be told from one that is 0.
    return found ? found->value : 0;
}

} // namespace torvane
