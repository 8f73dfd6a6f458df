/*
 * Writes what happens in a race to the log as lines of text. LogRaceEvent hands an event to a
 * Writer, whose overloads choose the line by the event's type and look up names, times and teams
 * in the model, so the model must already hold what the event reports. LogTirePlans and LogRatings
 * read the model without an event.
 */
#include "race/model/RaceLog.h"

#include "engine/base/EnumNames.h"
#include "engine/base/FindIn.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "race/model/RaceModel.h"
#include "race/model/TimeTexts.h"

namespace torvane {
namespace {

constexpr std::array kLevels{"Easy", "Medium", "Hard"};

template <class... Values>
void Write(const char* format, const Values&... values) {
    Log::Information(Format(format, values...));
}

struct Writer {
    const RaceModel& model;
    // Bound from `model`, so it has to be declared after it.
    const Race& race = model.race;

    // Null if no team in AIEntities has the car, so callers must check it.
    const AIEntity* TeamOf(int car) const {
        return FindWhere(race.AIEntities, [car](const AIEntity& team) { return team.SlotOf(car) != -1; });
    }

    void operator()(const OnLapDone& lap) const {
        const int car = lap.indexCar;
        // Laps count from 1 here and the list from 0: lap 3 reads entry 2.
        const float time = race.progress[car].lapTimes.at(static_cast<size_t>(lap.currentLap) - 1);
        Write("[Lap Timer] Car {0} Driver {1} (Player Name {2}) : Time {3}", race.stats[car].DisplayName(),
              race.drivers[car].ShortName, model.TeamOf(car).Name, FastestLapText(model.ShownTime(time)));
    }
    void operator()(const OnCarRetired& lost) const {
        Write("Car Retired : {0} (car #{1}, {2})", model.TeamOf(lost.indexCar).Id, lost.indexCar,
              EnumName(lost.retirementType));
    }
    void operator()(const OnDriveModeConfirmed& mode) const {
        const AIEntity* team = TeamOf(mode.indexCar);
        if (mode.driverState != DriverState::TWO || !team || !team->active) return;
        const auto level = static_cast<size_t>(team->driveModeLevel);
        Write("[AIDriveMode] CarIndex {0} AILevel {1} pushes, 1 in {2}", mode.indexCar, kLevels.at(level),
              race.rules.race.PushMaxProba.at(level));
    }
    void operator()(const OnBoost& boost) const {
        Write("Car #{0} boosted || Remaining {1}", boost.indexCar, race.boosts[boost.indexCar].BoostCount);
    }
    void operator()(const OnAIEntityEmergencyPit& emergency) const {
        Write("emergency fuel ! Car index = {0}", emergency.indexCar);
    }
    void operator()(const OnMustPitStopAI& stop) const {
        const AIEntity* team = TeamOf(stop.indexCar);
        const bool isEmergency = team && team->emergencyFuel[static_cast<size_t>(team->SlotOf(stop.indexCar))];
        // The lap counts from 0 and is shown from 1. A tireID is one below its TireType, so 0
        // names the value 1.
        Write("{0}AI PIT : index {1}, current lap {2}, {3}", isEmergency ? "Emergency " : "", stop.indexCar,
              race.progress[stop.indexCar].currentLapNb + 1, EnumName(static_cast<TireType>(stop.tireID + 1)));
    }
    // Takes every other event: std::visit needs a match for each type, and the exact overloads
    // above win over this template.
    void operator()(const auto&) const {}
};

// "Soft, lap 3 Medium"
std::string TextOf(const std::vector<int>& plan) {
    std::string text;
    for (size_t lap = 0; lap < plan.size(); ++lap) {
        // The index is the lap, and -1 names no tyre for it: in the example, entries 1 and 2 are
        // -1 and entry 3 is Medium.
        if (plan[lap] == -1) continue;
        if (lap > 0) text += Format(", lap {0} ", lap);
        text += EnumName(static_cast<TireType>(plan[lap]));
    }
    return text;
}

} // namespace

void LogTirePlans(const RaceModel& model) {
    for (const AIEntity& team : model.race.AIEntities) {
        for (size_t slot = 0; slot < team.carIndexes.size(); ++slot) {
            if (team.myTireStrats[slot].empty()) continue;
            Write("Tyre plan of car #{0}: {1}", team.carIndexes[slot], TextOf(team.myTireStrats[slot]));
        }
    }
}

void LogRaceEvent(const RaceModel& model, const RaceEvent& event) { std::visit(Writer{model}, event); }

void LogRatings(const RaceModel& model) {
    // The ratings may be absent, and then nothing is written.
    if (!model.Perfs) return;
    for (const RaceStatType stat : {RaceStatType::tireManagement, RaceStatType::overtaking, RaceStatType::driverPace}) {
        Write("{0} = {1}", EnumName(stat), ToText(model.Perfs->GetResult(stat), "F1"));
    }
}

} // namespace torvane
