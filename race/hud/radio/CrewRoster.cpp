/*
 * Finds who speaks a radio message, and adds up the crew's weather forecast. The constructor files
 * the cards by role; GetItem turns a message's condition into a role and looks up its card.
 */
#include "race/hud/radio/CrewRoster.h"

#include "cards/items/StatOf.h"

namespace torvane {
namespace {

Subcategory RoleOf(RaceMessageCondition condition) {
    switch (condition) {
        case RaceMessageCondition::LOW_TIRE:
        case RaceMessageCondition::TIRE_FORECAST:
        case RaceMessageCondition::INT_TIRE: return Subcategory::TYRE_ENGINEER;
        case RaceMessageCondition::LOW_FUEL:
        case RaceMessageCondition::OPPONENT_CRASH:
        case RaceMessageCondition::OPPONENT_PITSTOP:
        case RaceMessageCondition::INT_FUEL: return Subcategory::STRATEGY_MANAGER;
        case RaceMessageCondition::PTP_DONT_USE: return Subcategory::AERO_ENGINEER;
        case RaceMessageCondition::LOSE_TIME_PIT: return Subcategory::PITSTOP_CREW;
        case RaceMessageCondition::RELIABILITY_FORECAST:
        case RaceMessageCondition::INT_ENGINE: return Subcategory::ENGINE_ENGINEER;
        case RaceMessageCondition::INT_WEATHER: return Subcategory::METEOROLOGIST;
        // These have no speaker of their own; unless a card is filed under DEFAULT, GetItem finds
        // none.
        default: return Subcategory::DEFAULT;
    }
}

} // namespace

CrewRoster::CrewRoster(const ItemList& crew, std::shared_ptr<Item> secondDriver)
    : m_secondDriver(std::move(secondDriver)) {
    float forecast = 0;
    float bonus = 0;
    for (const auto& card : crew) {
        // A later card of the same role replaces the earlier one here, though both count in the
        // sums.
        m_byRole[card->ItemSubCategory()] = card;
        forecast += StatOf(*card, "Weather_Forecast");
        bonus += StatOf(*card, "Weather_Forecast_Multiplier");
    }
    // The bonus is in percent and the result is cut: 10 with 15 gives 11.5, so 11.
    m_weatherForecast = static_cast<int>(forecast * (1 + bonus / 100));
}

std::shared_ptr<Item> CrewRoster::GetItem(RaceMessageCondition condition) const {
    if (condition == RaceMessageCondition::TUTO_SECOND_DRIVER) return m_secondDriver;
    const auto found = m_byRole.find(RoleOf(condition));
    return found == m_byRole.end() ? nullptr : found->second;
}

} // namespace torvane
