/*
 * Tells what the player may know of the race's weather: whether he gets a forecast, and up to
 * three weathers with the current one's index.
 */
#include "race/hud/weather/WeatherForecast.h"

#include "player/record/UserService.h"
#include "race/model/SceneTransitionController.h"

namespace torvane {

bool KnowsWeather() {
    return System<SceneTransitionController>().LastRaceMode == RaceMode::RacingEvent ||
           System<UserService>().GetBuildingLevel(BuildingType::RACING_CREW) > 0;
}

bool IsSecondChangeSeen(const Race& race) {
    const RaceWeather& weather = race.weather;
    if (weather.lapChangeNb.size() < 2) return false;
    return std::ranges::any_of(race.playerCars, [&](int car) {
        // With the second change at lap 12 and a car's forecast of 3, it is seen once that car's
        // progression passes 9. One of the player's cars is enough.
        return car != -1 && race.progress[car].progression > weather.lapChangeNb[1] - race.LapWeatherForecast[car];
    });
}

WeatherForecast TellWeather(const Race& race) {
    const RaceWeather& weather = race.weather;
    WeatherForecast forecast{.count = static_cast<int>(std::min<size_t>(weather.weatherSequence.size(), 3)),
                             .current = weather.currentIndex};
    std::copy_n(weather.weatherSequence.begin(), forecast.count, forecast.weathers.begin());
    // With fewer than three weathers there is no third to hide.
    forecast.isLastKnown = forecast.count < 3 || forecast.current == 2 || IsSecondChangeSeen(race);
    return forecast;
}

} // namespace torvane
