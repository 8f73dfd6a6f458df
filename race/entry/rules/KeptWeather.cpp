#include "race/entry/rules/KeptWeather.h"

#include "engine/base/Json.h"
#include "engine/platform/Settings.h"
#include "race/model/RaceModel.h"
#include "race/sim/WeatherCondition.h"

namespace torvane {
namespace {

struct StoredWeather {
    std::vector<Weather> weatherSequence;
    std::vector<float> lapChangeNb;
    MEMBERS(weatherSequence, lapChangeNb)
};

} // namespace

void DrawKeptWeather(const CircuitVO& circuit, const Item& car) {
    const std::string key = Format("{0}-{1}-{2}-{3}", circuit.Id, circuit.Type, car.Id(), car.GTcategory());
    Settings& settings = System<Settings>();
    RaceModel& model = System<RaceModel>();
    if (const std::string stored = settings.GetString(key); !stored.empty()) {
        auto weather = ParseJson<StoredWeather>(stored);
        model.ForceWeather(ForceWeather(std::move(weather.weatherSequence), std::move(weather.lapChangeNb)));
        return;
    }
    model.DrawWeather();
    const RaceWeather& drawn = model.race.weather;
    settings.SetString(key, ToJson(StoredWeather{drawn.weatherSequence, drawn.lapChangeNb}).Write());
}

} // namespace torvane
