/*
 * Stores a drawn weather in the Settings and forces it on the race model when the same key comes
 * again. The key joins the circuit, its type, the car and its category, so a change in one of them
 * gets a draw of its own.
 */
#include "race/entry/rules/KeptWeather.h"

#include "engine/base/EnumNames.h"
#include "engine/platform/StoredRecord.h"
#include "race/model/RaceModel.h"
#include "race/sim/WeatherCondition.h"

namespace torvane {
namespace {

struct StoredWeather {
    std::vector<Weather> weatherSequence;
    std::vector<float> lapChangeNb;
    MEMBERS(weatherSequence, lapChangeNb)
};

// A text can be sound and say something else.
bool IsWeather(const StoredWeather& kept) {
    // A stored number without a name in the enum makes the whole sequence invalid, and the weather
    // is drawn anew and overwrites it.
    const auto isKnown = [](Weather weather) { return !EnumName(weather).empty(); };
    return !kept.weatherSequence.empty() && std::ranges::all_of(kept.weatherSequence, isKnown);
}

} // namespace

void DrawKeptWeather(const CircuitVO& circuit, const Item& car) {
    const std::string key = Format("{0}-{1}-{2}-{3}", circuit.Id, circuit.Type, car.Id(), car.GTcategory());
    Settings& settings = System<Settings>();
    RaceModel& model = System<RaceModel>();
    if (auto kept = GetRecord<StoredWeather>(settings, key); kept && IsWeather(*kept)) {
        model.ForceWeather(ForceWeather(std::move(kept->weatherSequence), std::move(kept->lapChangeNb)));
        return;
    }
    model.DrawWeather();
    const RaceWeather& drawn = model.race.weather;
    SetRecord(settings, key, StoredWeather{drawn.weatherSequence, drawn.lapChangeNb});
}

} // namespace torvane
