#pragma once
#include "cards/items/Item.h"
#include "race/hud/radio/RaceMessageCondition.h"

namespace torvane {

// The cards that speak on the radio.
class CrewRoster {
public:
    CrewRoster() = default;
    // `crew` are the racing crew's cards in use, `secondDriver` introduces himself.
    explicit CrewRoster(const ItemList& crew, std::shared_ptr<Item> secondDriver = nullptr);

    // None where nobody has that role.
    std::shared_ptr<Item> GetItem(RaceMessageCondition condition) const;
    // How well the crew foresees the weather.
    int WeatherForecast() const { return m_weatherForecast; }

private:
    std::map<Subcategory, std::shared_ptr<Item>> m_byRole;
    std::shared_ptr<Item> m_secondDriver;
    int m_weatherForecast = 0;
};

} // namespace torvane
