/*
 * Turns a condition and a driver's slot into a finished sentence, with the numbers of the race at
 * the moment of the call. CheckCondition tells whether there is something to say; GetMessage picks
 * the text key and hands the player's questions on to Answer, which leaves fuel and weather to
 * methods of their own. NewMessage adds the speaker. Nothing is stored between calls, so a message
 * that waits afterwards keeps its old numbers.
 */
#include "race/hud/radio/RaceMessageTexts.h"

#include "engine/base/EnumNames.h"
#include "engine/base/FindIn.h"
#include "engine/base/Texts.h"
#include "race/model/WeatherForecast.h"
#include "race/sim/PitStops.h"

namespace torvane {
namespace {

template <class... Arguments>
std::string Say(std::string_view key, const Arguments&... arguments) {
    return System<Texts>().Get(key, arguments...);
}

std::string OneDecimal(float value) { return ToText(value, "0.0", System<Texts>().GetCulture()); }
// Texts choose their form by the number that they show.
float Tenths(float value) { return std::round(value * 10) / 10; }

// Halves go to the even number in the default rounding mode: 0.125 is 12.5 percent and becomes 12,
// 0.375 becomes 38.
int Percent(float share) { return static_cast<int>(std::nearbyint(share * 100)); }

} // namespace

// Slot 0 is the first car and anything else the second, so -1 gives the second driver's name too.
// A slot without a car gives an empty name.
std::string RaceMessageTexts::ShortName(int driver) const {
    const int car = m_model.race.playerCars.at(driver == 0 ? 0 : 1);
    return car == -1 ? "" : m_model.race.drivers[car].ShortName;
}

std::string RaceMessageTexts::RivalsName(int slot) const {
    const std::string& rival = System<PlayerModel>().OpponentId;
    const auto* team = FindIn(m_model.Participants, rival, &RacePlayer::Id);
    if (!team) return "";
    return m_model.race.drivers[team->Positions.at(static_cast<size_t>(slot))].Name;
}

bool RaceMessageTexts::CheckCondition(RaceMessageCondition condition, int driver) const {
    constexpr float kWorthATalk = 0.8f;
    // Questions and the LOW_ warnings need no card; everything else is refused unless the crew has
    // someone for that role.
    if (!IsTriggeredByPlayer(condition) && !IsAutomaticallyTriggered(condition) && !m_crew.GetItem(condition)) {
        return false;
    }
    const Race& race = m_model.race;
    const int car = driver == -1 ? -1 : race.playerCars.at(static_cast<size_t>(driver));
    switch (condition) {
        case RaceMessageCondition::INT_WEATHER: return KnowsWeather();
        // Both amounts count down, so 0.85 is too early for a forecast and 0.75 isn't. Both
        // forecasts read by car and need a real slot, not -1.
        case RaceMessageCondition::TIRE_FORECAST:
            return !IsFinalLap(race, car) && race.tires[car].tireDegradation < kWorthATalk;
        case RaceMessageCondition::RELIABILITY_FORECAST: return race.reliability[car].currentAmount < kWorthATalk;
        default: return true;
    }
}

RaceMessage RaceMessageTexts::NewMessage(RaceMessageCondition condition, int driver, int priority, float detail) const {
    return {.messageText = GetMessage(condition, driver, detail),
            .item = m_crew.GetItem(condition),
            .priority = priority,
            .condition = condition,
            .driver = driver};
}

std::string RaceMessageTexts::GetMessage(RaceMessageCondition condition, int driver, float detail) const {
    using enum RaceMessageCondition;
    const Race& race = m_model.race;
    const int car = driver == -1 ? -1 : race.playerCars.at(static_cast<size_t>(driver));
    const std::string name = ShortName(driver);
    switch (condition) {
        case TUTO_SECOND_DRIVER: return Say("RaceMessage.TwoDrivers1");
        case LOW_TIRE: {
            const RacingTire& tire = race.tires[car];
            return Say("RaceMessage.LowTyre4", name, OneDecimal(static_cast<float>(Percent(tire.tireDegradation))),
                       Percent(1 - tire.tireEfficiency));
        }
        case LOW_FUEL: return Say("RaceMessage.LowFuel3", name, Tenths(race.gas[car].lapRemaining));
        case PTP_DONT_USE: return Say("RaceMessage.PtpDontUse");
        case OPPONENT_CRASH: return Say("RaceMessage.OpponentCrash2", RivalsName(static_cast<int>(detail)));
        case LOSE_TIME_PIT: return Say("RaceMessage.LoseTimePit2", name, OneDecimal(detail), ShortName(1 - driver));
        case OPPONENT_PITSTOP: {
            const auto tire = static_cast<TireType>(static_cast<int>(detail));
            return Say("RaceMessage.OpponentPitStop2", Say("TireType." + std::string(EnumName(tire))));
        }
        case TIRE_FORECAST: return TireForecast(car, name);
        case LOW_RELIABILITY: return Say("RaceMessage.LowReliability3", name);
        // RELIABILITY_FORECAST and NONE have no text and end up empty here.
        default: return IsTriggeredByPlayer(condition) ? Answer(condition, car, name) : "";
    }
}

std::string RaceMessageTexts::TireForecast(int car, const std::string& name) const {
    const RacingTire& tire = m_model.race.tires[car];
    return Say("RaceMessage.TyreForecast2", name, -Percent(tire.degradationPerSecond),
               Tenths(tire.GiveNumberOfRemainingLaps(static_cast<float>(m_model.Circuit().Detail.Lenght))));
}

std::string RaceMessageTexts::Answer(RaceMessageCondition condition, int car, const std::string& name) const {
    // The only answer that isn't about a car.
    if (condition == RaceMessageCondition::INT_WEATHER) return AnswerWeather();
    const bool isLastLap = IsFinalLap(m_model.race, car);
    const auto graded = [&](float value, float good, float fair, std::array<const char*, 3> keys) {
        // Both limits are exclusive: with 0.5 and 0.15 as limits, an amount of 0.5 gets the second
        // key and 0.15 the third.
        return Say(keys[value > good ? 0 : value > fair ? 1 : 2], name);
    };
    switch (condition) {
        case RaceMessageCondition::INT_ENGINE:
            return graded(m_model.race.reliability[car].currentAmount, 0.5f, 0.15f,
                          {"RaceMessage.IntEngine.1", "RaceMessage.IntEngine.2", "RaceMessage.IntEngine.3"});
        case RaceMessageCondition::INT_TIRE:
            return graded(m_model.race.tires[car].tireDegradation, 0.67f, 0.33f,
                          {"RaceMessage.IntTire.1", isLastLap ? "RaceMessage.LastLapTire.1" : "RaceMessage.IntTire.2",
                           isLastLap ? "RaceMessage.LastLapTire.2" : "RaceMessage.LowTireTuto"});
        // Only fuel is left of the questions. A new one after INT_WEATHER in the enum would be
        // answered as fuel until it has its own case.
        default: return AnswerFuel(car, name, isLastLap);
    }
}

// Above two laps the number itself is told. At two or below, the last lap counts first: 1.3 laps
// give IntFuel.2 there but LowFuelTuto2 earlier in the race, where 1.8 gives IntFuel.3.
std::string RaceMessageTexts::AnswerFuel(int car, const std::string& name, bool isLastLap) const {
    const float laps = m_model.race.gas[car].lapRemaining;
    if (laps > 2) return Say("RaceMessage.IntFuel.1", name, Tenths(laps));
    if (isLastLap) return Say(laps < 1 ? "RaceMessage.LastLapFuel" : "RaceMessage.IntFuel.2", name);
    return Say(laps < 1.6f ? "RaceMessage.LowFuelTuto2" : "RaceMessage.IntFuel.3", name);
}

// Here next is the entry of the sequence that isn't felt yet, and lapChangeNb[next - 1] the lap of
// its change. With currentIndex 1 and one coming change it is 1, still the first change. It has to
// be at least 1, so comingChanges may not hold more entries than currentIndex counts.
std::string RaceMessageTexts::AnswerWeather() const {
    const RaceWeather& weather = m_model.race.weather;
    const auto& sequence = weather.weatherSequence;
    // A change that was noticed comes some seconds later.
    const size_t next = static_cast<size_t>(weather.currentIndex) + 1 - weather.comingChanges.size();
    const auto stays = [] { return Say("RaceMessage.Weather4"); };
    if (next >= sequence.size() || next > weather.lapChangeNb.size()) return stays();
    // Before the first change only a race that has no second one can be sure to stay as it is.
    const bool isSame = sequence[next] == sequence[next - 1];
    if (next == 1 && isSame && sequence.size() == 2) return stays();
    // Asked before isSame is used for the second change, or the answer would give away what nobody
    // has seen yet.
    if (next == 2 && !IsSecondChangeSeen(m_model.race)) return Say("RaceMessage.Weather5");
    if (next == 2 && isSame) return stays();
    return WeatherForecastMessage(weather.lapChangeNb[next - 1], sequence[next]);
}

// The better the crew, the nearer it comes.
std::string RaceMessageTexts::WeatherForecastMessage(float weatherChange, Weather weather) const {
    constexpr int kVague = 33;
    constexpr int kGood = 67;
    const std::string name = Say("WeatherCondition." + std::string(EnumName(weather)));
    // Laps count from one: a change at 1.7 falls into lap 2.
    const int lap = static_cast<int>(weatherChange) + 1;
    if (m_crew.WeatherForecast() <= kVague) {
        // Whole division: of 5 laps the half is 2, so a change at 2.3 is in the second half
        // already.
        const int half = m_model.Circuit().LapNb / 2;
        const bool isFirstHalf = weatherChange < static_cast<float>(half);
        return Say("RaceMessage.Weather1", name, Say(isFirstHalf ? "Weather.FirstHalf" : "Weather.SecondHalf"));
    }
    if (m_crew.WeatherForecast() <= kGood) return Say("RaceMessage.Weather2", name, lap);
    // The fraction is the place within the lap: 3.2 is the beginning of lap 4, 1.7 the end of lap
    // 2.
    const bool isBeginning = weatherChange - std::floor(weatherChange) < 0.5f;
    return Say("RaceMessage.Weather3", name, Say(isBeginning ? "Weather.Beginning" : "Weather.End"), lap);
}

} // namespace torvane
