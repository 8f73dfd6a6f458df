/*
 * Decides what the player gets to know about the weather of a race. TellWeather packs the first
 * weathers of the sequence into a forecast and marks whether the last of them may be shown. The
 * other functions answer from the crew's building, its cards and a stored setting whether there is
 * anything to tell, and whether its introduction is still due.
 */
#include "race/model/WeatherForecast.h"

#include "engine/platform/Settings.h"
#include "player/record/UserService.h"
#include "race/model/RaceTicket.h"

namespace torvane {
namespace {

// 0 from the first racing crew on until a race has introduced the weather.
constexpr const char* kIntroduced = "WeatherIntroducedInRace";

} // namespace

bool KnowsWeather() {
    return System<RaceTicket>().mode == RaceMode::RacingEvent ||
           System<UserService>().GetBuildingLevel(BuildingType::RACING_CREW) > 0;
}

bool HasMeteorologist() {
    const PlayerInventory& cards = System<UserService>().Inventory;
    return cards.GetEquipedItemByNumber(1, InventoryItem::RACING_CREW, Subcategory::METEOROLOGIST) != nullptr;
}

// The stored value must exist and be 0: a missing key means that no introduction is due. The size
// is checked before the second weather is read.
bool IsFirstWeatherIntro(const Race& race) {
    const Settings& settings = System<Settings>();
    const std::vector<Weather>& weathers = race.weather.weatherSequence;
    return System<UserService>().GetBuildingLevel(BuildingType::RACING_CREW) == 1 && weathers.size() > 1 &&
           weathers[0] != weathers[1] && settings.HasKey(kIntroduced) && settings.GetInt(kIntroduced) == 0;
}

void RememberWeatherIntro() { System<Settings>().SetInt(kIntroduced, 1); }

bool IsSecondChangeSeen(const Race& race) {
    const RaceWeather& weather = race.weather;
    if (weather.lapChangeNb.size() < 2) return false;
    return std::ranges::any_of(race.playerCars, [&](int car) {
        // With the second change at lap 8 and a forecast of 2 laps, it is seen once a car is
        // beyond 6 laps. Entries of -1 stand for no car and must be skipped before they are used
        // as an index.
        return car != -1 && race.progress[car].progression > weather.lapChangeNb[1] - race.LapWeatherForecast[car];
    });
}

WeatherForecast TellWeather(const Race& race) {
    const RaceWeather& weather = race.weather;
    // The forecast has room for three weathers, so a longer sequence is cut here before the copy.
    WeatherForecast forecast{.count = static_cast<int>(std::min<size_t>(weather.weatherSequence.size(), 3)),
                             .current = weather.currentIndex};
    std::copy_n(weather.weatherSequence.begin(), forecast.count, forecast.weathers.begin());
    // With fewer than three weathers nothing is held back, and once the third is the current one
    // it is no secret any more.
    forecast.isLastKnown = forecast.count < 3 || forecast.current == 2 || IsSecondChangeSeen(race);
    return forecast;
}

} // namespace torvane
