/*
 * Ranks the tyre plans of a race by simulated time and picks one for each car of a team. The
 * constructor fits the stint combinations to the weather of their laps, drops duplicates, drives
 * the rest step by step and sorts them by time. The later queries work on that sorted list, where
 * an index is also a rank. Picking keeps state between calls: the first car's choice is remembered
 * for the second, so the two have to be asked in that order.
 */
#include "race/sim/ComputeTireStrategy.h"

#include "race/sim/RacingTire.h"

#include <cmath>
#include <set>

namespace torvane {
namespace {

// Seconds of a step, and the speed of a car on perfect tyres.
constexpr float kStep = 0.017f * 128;
// On perfect tyres a step covers 2.176 * 80, or about 174 units of track length.
constexpr float kSpeed = 80;
// Six hours: worn-out tyres must not keep the reckoning busy for ever.
constexpr int kMostSteps = 10000;
// What it costs when both cars of a team come in together.
constexpr float kTogetherTime = 2;

// Walks along the weathers of a race, by at most one change at a time.
class WeatherWalk {
public:
    // Keeps a reference, so the weather has to outlive the walk.
    explicit WeatherWalk(const RaceWeather& weather) : m_weather(weather) {}

    Weather Current() const { return m_weather.weatherSequence[m_index]; }
    // The change to come is due once this holds for its lap.
    template <class IsPassed>
    void MoveOn(IsPassed isPassed) {
        if (m_index < m_weather.lapChangeNb.size() && m_index + 1 < m_weather.weatherSequence.size() &&
            isPassed(m_weather.lapChangeNb[m_index])) {
            ++m_index;
        }
    }

private:
    const RaceWeather& m_weather;
    size_t m_index = 0;
};

// From the choices to the tyres of the weather in each lap.
StintPlan AdaptStrategyToCurrentWeather(StintPlan plan, const RaceWeather& weather) {
    WeatherWalk walk(weather);
    for (size_t lap = 0; lap < plan.size(); ++lap) {
        // A change at 3.4 rounds to 3, so lap 3 already gets tyres for the new weather. Simulate
        // changes the weather by distance instead, after 3.4 laps.
        walk.MoveOn([&](float change) { return static_cast<float>(lap) >= std::nearbyint(change); });
        if (plan[lap] != -1) plan[lap] = GetWeatherTyre(walk.Current(), plan[lap]);
    }
    return plan;
}

} // namespace

ComputeTireStrategy::ComputeTireStrategy(const RaceRules& rules, const RacingTrackService& track,
                                         const RaceWeather& weather, int nbLap)
    : m_lapLength(track.Length(1)),
      m_timePitstop(track.PitStops().m_pitStopTimer + (rules.isSprint ? track.PitStops().m_pitStopTimerAddition
                                                                      : track.PitStops().m_enduranceTimerAddition)) {
    // In rain many plans come to the same.
    std::set<StintPlan> known;
    for (const StintPlan& choices : GetStintCombinations(rules.isSprint)) {
        StintPlan plan = AdaptStrategyToCurrentWeather(choices, weather);
        if (!known.insert(plan).second) continue;
        const float time = Simulate(rules, weather, plan, nbLap);
        m_viableStrategies.push_back({time, std::move(plan)});
    }
    std::ranges::stable_sort(m_viableStrategies, {}, &TireStrategyContainer::time);
}

float ComputeTireStrategy::Simulate(const RaceRules& rules, const RaceWeather& weather, const StintPlan& plan,
                                    int nbLap) const {
    RacingTire tire(rules, static_cast<TireType>(plan.front()));
    WeatherWalk walk(weather);
    float time = 0;
    float distanceOnTire = 0;
    float raceDistance = 0;
    int lap = 0;
    for (int step = 0; lap < nbLap && step < kMostSteps; ++step) {
        const float efficiency = tire.ComputeTireEFficiency(rules, distanceOnTire, DriverState::NEUTRAL,
                                                            rules.CurrentTireRatio, false, walk.Current(), kStep);
        const float way = kStep * efficiency * kSpeed;
        raceDistance += way;
        distanceOnTire += way;
        time += kStep;
        walk.MoveOn([&](float change) { return raceDistance > change * m_lapLength; });
        if (raceDistance <= m_lapLength * static_cast<float>(lap + 1)) continue;
        ++lap;
        // The entry of a lap is the set fitted before it begins: with {1, -1, 2} the stop comes
        // once two laps are done. A plan shorter than the race just has no more stops.
        const bool stops = lap < nbLap && lap < std::ssize(plan) && plan[lap] != -1;
        if (!stops) continue;
        time += m_timePitstop;
        tire = RacingTire(rules, static_cast<TireType>(plan[lap]));
        distanceOnTire = 0;
    }
    return time;
}

const StintPlan& ComputeTireStrategy::GetViableStrat(int carOfTeam, float toleranceTime, Random& random) {
    const float slowest = m_viableStrategies.front().time + toleranceTime;
    const auto candidates = static_cast<int>(std::ranges::count_if(
        m_viableStrategies, [&](const TireStrategyContainer& strategy) { return strategy.time <= slowest; }));
    // Range excludes its upper end. If a negative tolerance leaves no candidate, the best plan is
    // taken.
    int index = random.Range(0, std::max(1, candidates));
    if (index == m_previousIndexStrat) {
        // The neighbour is the next plan, or the one before if the draw fell on the last
        // candidate. A lone candidate is its own neighbour, so both cars get it.
        const int other = index == candidates - 1 ? std::max(0, index - 1) : index + 1;
        const float most = m_viableStrategies[index].time + m_timePitstop + kTogetherTime;
        if (m_viableStrategies[other].time <= most) index = other;
    }
    // Forgotten after the second car, so that the next team's first car has no plan to avoid.
    m_previousIndexStrat = carOfTeam == 0 ? index : -1;
    return m_viableStrategies[index].strat;
}

float ComputeTireStrategy::CompareViableStrat(const StintPlan& myStrat) const {
    const auto found = std::ranges::find(m_viableStrategies, myStrat, &TireStrategyContainer::strat);
    if (found == m_viableStrategies.end()) return 0.5f;
    // Four plans score 1, 0.75, 0.5 and 0.25. The plan asked about must already carry the tyres of
    // the weather, as the listed ones do, or it won't be found.
    return 1 - static_cast<float>(found - m_viableStrategies.begin()) / static_cast<float>(m_viableStrategies.size());
}

} // namespace torvane
