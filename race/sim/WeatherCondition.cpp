/*
 * Plans a race's weather in advance and plays the plan back while the race runs. The plan is a
 * sequence of weathers and the lap distances at which they change. During the race a change takes
 * two stages: a player's car that reaches a gap sector beyond the next distance queues the coming
 * weather, and the queue is then emptied by race time. Both stages report through the race's event
 * list.
 */
#include "race/sim/WeatherCondition.h"

namespace torvane {
namespace {

// One weather to start with and one after the single change in kSprintTiming.
constexpr int kLengthOfSprint = 2;
// Percent of the race within which the weather changes.
struct Timing {
    int from;
    int to;
};
constexpr std::array<Timing, 1> kSprintTiming{{{10, 70}}};
// The two windows don't overlap, so the change distances come out in rising order, which
// AnnounceChanges relies on.
constexpr std::array<Timing, 2> kEnduranceTiming{{{10, 35}, {50, 80}}};
// Seconds from the notice of a change to the change.
constexpr float kChangeDelay = 5;

std::vector<Weather> DrawSequence(const RacingContent& content, const CircuitVO& circuit, Random& random) {
    const CircuitDetailVO& detail = circuit.Detail;
    std::vector<Weather> sequence;
    if (detail.WeatherConfiguration.empty()) {
        sequence.assign(kLengthOfSprint, Weather::Sunny);
        return sequence;
    }
    // A weighted choice: with probabilities 50, 30 and 20 and a draw of 60, the sum 50 is below
    // 60, 80 is not, and index 1 is taken. The last entry is never tested, so it takes whatever is
    // left even if the sum stays short of 100.
    const float drawn = random.Range(0.0f, 100.0f);
    float sum = 0;
    size_t index = 0;
    while (index + 1 < detail.WeatherConfiguration.size() && (sum += detail.WeatherProbability[index]) < drawn) ++index;
    for (const int32_t weather : content.weatherConfigurations.Get(detail.WeatherConfiguration[index]).Sequence) {
        sequence.push_back(static_cast<Weather>(weather));
    }
    // Cuts a longer sequence and fills up a shorter one with its last weather; back() needs at
    // least one entry.
    if (circuit.IsSprint()) sequence.resize(kLengthOfSprint, sequence.back());
    return sequence;
}

// All that are due once the player has come so many laps.
void AnnounceChanges(Race& race, float progress) {
    RaceWeather& weather = race.weather;
    // The index names both the present weather and the change that ends it, so the next weather is
    // one further on. Both lengths are tested because a circuit without configurations has two
    // weathers even where two changes were drawn.
    while (weather.currentIndex < std::ssize(weather.lapChangeNb) &&
           weather.currentIndex + 1 < std::ssize(weather.weatherSequence) &&
           progress > weather.lapChangeNb[weather.currentIndex]) {
        ++weather.currentIndex;
        // The delay is the same for each entry, so the queue stays in order of time and
        // ChangeWeather need only look at its front.
        weather.comingChanges.push_back({race.time + kChangeDelay, weather.weatherSequence[weather.currentIndex]});
        race.events.push_back(OnWeatherRefresh{});
    }
}

void ChangeWeather(Race& race) {
    RaceWeather& weather = race.weather;
    while (!weather.comingChanges.empty() && weather.comingChanges.front().time <= race.time) {
        const Weather next = weather.comingChanges.front().next;
        weather.comingChanges.erase(weather.comingChanges.begin());
        // Two equal weathers in a row raise no switch, though the refresh was already raised when
        // the change was announced.
        if (next == weather.current) continue;
        race.events.push_back(OnWeatherSwitched{static_cast<int>(weather.current), static_cast<int>(next)});
        weather.current = next;
    }
}

} // namespace

RaceWeather DrawWeather(const RacingContent& content, const CircuitVO& circuit, const WeatherDraw& draw,
                        Random& random) {
    std::vector<float> changes;
    const auto drawChange = [&](Timing timing) {
        // A whole percentage becomes a distance in laps: 35 percent of 10 laps is 3.5.
        changes.push_back(static_cast<float>(random.Range(timing.from, timing.to)) / 100 *
                          static_cast<float>(draw.lapNb));
    };
    if (circuit.IsSprint()) {
        std::ranges::for_each(kSprintTiming, drawChange);
    } else {
        std::ranges::for_each(kEnduranceTiming, drawChange);
    }
    std::vector<Weather> sequence = DrawSequence(content, circuit, random);
    bool isOverridden = false;
    // Overrides beyond the sequence are ignored, such as the third one in a sprint.
    for (size_t i = 0; i < std::min(sequence.size(), draw.overrides.size()); ++i) {
        if (!draw.overrides[i]) continue;
        sequence[i] = *draw.overrides[i];
        isOverridden = true;
    }
    // A single override is enough to keep the sequence as drawn for the other places too.
    if (draw.isAlwaysSunny && !isOverridden) sequence.assign(sequence.size(), Weather::Sunny);
    return ForceWeather(std::move(sequence), std::move(changes));
}

RaceWeather ForceWeather(std::vector<Weather> weatherSequence, std::vector<float> lapChangeNb) {
    RaceWeather weather;
    // Has to be read before the sequence is moved away; at() throws if it is empty.
    weather.current = weatherSequence.at(0);
    weather.weatherSequence = std::move(weatherSequence);
    weather.lapChangeNb = std::move(lapChangeNb);
    return weather;
}

void UpdateWeather(Race& race, size_t firstEvent) {
    if (race.state != RacingState::RACE) return;
    // AnnounceChanges appends to this same list, which may move its elements. The loop therefore
    // goes by index, and sector is not used again after the call.
    for (size_t i = firstEvent; i < race.events.size(); ++i) {
        const auto* sector = std::get_if<OnReachedCarGapSector>(&race.events[i]);
        if (sector && race.IsPlayers(sector->indexCar)) {
            AnnounceChanges(race, race.progress[sector->indexCar].progression);
        }
    }
    ChangeWeather(race);
}

} // namespace torvane
