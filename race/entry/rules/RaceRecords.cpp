/*
 * Builds the analytics events for a race's start and end and hands them to AnalyticsService. Most
 * values are read from the shared systems at the moment of the call, and only the outcome and the
 * gains come in as arguments. RecordRaceEnd therefore has to run while RaceTicket still holds this
 * race's mode, fee and challenge, and after JudgeRace has filled the gains. A race with a
 * challenge sends two events, first daily_race_end and then race_end.
 */
#include "race/entry/rules/RaceRecords.h"

#include "analytics/AnalyticsService.h"
#include "core/content/RacingContent.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "events/rules/ChallengeRace.h"
#include "player/record/UserService.h"
#include "race/model/FrameRecord.h"
#include "race/model/PlayerModel.h"
#include "race/model/RaceModel.h"
#include "race/model/RaceTicket.h"

#include <numeric>

namespace torvane {
namespace {

using enum Attribute;

// Of the first car.
std::string CarName() {
    // Car 0 means that no car is chosen. It gets an empty name and is not looked up in the
    // content.
    const int car = System<PlayerModel>().SelectedCars[0];
    const CarModel& cars = System<RacingContent>().cars;
    return car == 0 ? std::string() : cars.Get(car).DisplayName();
}

std::string CountryOf(int circuitId) { return System<RacingContent>().circuits.Get(circuitId).Detail.Name; }

std::string ModeName() { return std::string(EnumName(System<RaceTicket>().mode)); }

std::string ModeOrLesson() {
    // Relies on the order of the tutorial steps: up to and including COLLECT_WELCOME_PACK it is
    // the first lesson, from there until DONE the second. Only then does the mode of the ticket
    // count.
    const TutorialState step = System<UserService>().User.TutoState;
    if (step <= TutorialState::COLLECT_WELCOME_PACK) return "OnBoarding1";
    return step < TutorialState::DONE ? "OnBoarding2" : ModeName();
}

const char* Condition(const RaceGains& gains) {
    // Comes before the look at isWon, because a duel that ends 0 to 0 is judged as won and would
    // otherwise be reported as WON.
    if (gains.playerRacePoints <= 0) return "RETIRED";
    return gains.isWon ? "WON" : "FAILED";
}

// As the grid lists his cars, from 1.
void AddGridPlaces(const RaceOutcome& race, TRVGameEvent& event) {
    // A copy, as the outcome is const and the places are sorted below.
    std::vector<int> places = race.Player ? race.Player->Positions : std::vector<int>();
    // With fewer than two places both parameters are left out, but the rest of race_end is still
    // sent.
    if (places.size() < 2) return Log::Error("Driver qualif positions are not properly saved.");
    // The better place goes out first, whichever car had it: {4, 2} becomes 3 and 5.
    std::ranges::sort(places);
    event.AddParam("raceend_driver_qualif_pos_1", places[0] + 1).AddParam("raceend_driver_qualif_pos_2", places[1] + 1);
}

void AddFrameRates(const FrameRecord& frames, TRVGameEvent& event) {
    // Without recorded time the rate is 0 instead of a division by zero.
    const auto rate = [](int count, float seconds) { return seconds > 0 ? static_cast<float>(count) / seconds : 0; };
    // The longest frame gives the lowest rate and the shortest the highest: frames of 0.02, 0.04
    // and 0.04 seconds give 30 on average, 25 at least and 50 at most.
    event.AddParam("raceend_average_fps", rate(frames.FrameCounter, frames.TimeSinceRecordingStarted))
        .AddParam("raceend_min_fps", rate(1, frames.MaxFrameDuration))
        .AddParam("raceend_max_fps", rate(1, frames.MinFrameDuration));
}

// For a daily race isWon tells whether its objective was reached, which JudgeRace has put in place
// of the duel's result.
void RecordChallengeEnd(const ChallengeRace& race, bool isWon) {
    System<AnalyticsService>().RecordEvent(TRVGameEvent("daily_race_end")
                                               .AddParam("dailyrace_objectiveresult", isWon)
                                               .AddParam("dailyrace_id", race.ID)
                                               .AddParam("dailyrace_type", ModeName())
                                               .AddParams({PlayerAttributes, UserId, DeviceName}));
}

int Sum(const std::array<int, 2>& counts) { return std::accumulate(counts.begin(), counts.end(), 0); }

} // namespace

void RecordRaceStart() {
    System<AnalyticsService>().RecordEvent(
        TRVGameEvent("race_start")
            .AddParam("racestart_car_used", CarName())
            .AddParam("racestart_country", CountryOf(System<RaceModel>().CircuitId))
            .AddParam("racestart_mode", ModeName())
            .AddParam("racestart_leaguepointsdelta", PointsDelta())
            .AddParams({PlayerAttributes, CardsAttributes, BlueprintsAttributes, UserId, DeviceName}));
}

void RecordRaceEnd(const RaceOutcome& race, const RaceGains& gains) {
    if (const auto& challenge = System<RaceTicket>().challenge) RecordChallengeEnd(*challenge, gains.isWon);
    const RaceStatistics& did = race.statistics;
    const FrameRecord& frames = System<FrameRecord>();
    const Currency& fee = System<RaceTicket>().fee;
    TRVGameEvent event("race_end");
    event.AddParam("raceend_condition", Condition(gains))
        .AddParam("raceend_fastForward_used", did.autoRaceTimesUsed)
        .AddParam("raceend_fee", fee.Value)
        .AddParam("raceend_fee_currency", std::string(fee.CurrencyId()))
        .AddParam("raceend_cashreward", gains.income.Total())
        .AddParam("raceend_car_used", CarName())
        .AddParam("raceend_country", CountryOf(race.CircuitId))
        .AddParam("raceend_topView_used", did.topViewTimesUsed);
    // Stands outside the chain because it may add nothing.
    AddGridPlaces(race, event);
    event.AddParam("raceend_mode", ModeOrLesson())
        .AddParam("raceend_time", static_cast<float>(World::Current().clock.Time() - frames.SceneBegin))
        .AddParam("raceend_leaguepointsdelta", PointsDelta())
        .AddParam("raceend_autorace_used", did.autoRaceTimesUsed > 0 ? "True" : "False")
        .AddParam("raceend_pushtopass_used", Sum(did.pushToPassUsed))
        .AddParam("raceend_pitstop_used", Sum(did.pitstopUsed))
        .AddParam("raceend_out_of_fuel", did.outOfFuel)
        .AddParam("raceend_car_broken", did.carBroken);
    AddFrameRates(frames, event);
    event.AddParams(
        {PlayerAttributes, CardsAttributes, BlueprintsAttributes, TotalCars, TotalRaces, UserId, DeviceName});
    // The event is moved away, so whatever belongs in it has to be added above.
    System<AnalyticsService>().RecordEvent(std::move(event));
}

} // namespace torvane
