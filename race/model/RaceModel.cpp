/*
 * Leads one race through its phases: a practice lap whose times become places on the grid, the
 * set-up of that grid, the opponents' plans, and then the steps until all cars have completed.
 * Both the practice and the race build the shared Race anew, and the teams in Participants carry
 * places and times from the one to the other. The tyre strategy made for the practice also serves
 * the opponents' plans, so a race with opponents needs a practice before SendStartRaceClient. Each
 * Update reads the switches, moves the simulation, tells its events first to the model and then to
 * everybody else, feeds the view, and at the end completes the race once.
 */
#include "race/model/RaceModel.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "core/config/Configuration.h"
#include "core/config/DebugOptions.h"
#include "core/events/EventService.h"
#include "core/services/ILoadingService.h"
#include "core/services/PlayerStatus.h"
#include "player/races/RaceMemory.h"
#include "player/record/UserService.h"
#include "race/model/GridBuilder.h"
#include "race/model/RaceFlowEvents.h"
#include "race/model/RaceLog.h"
#include "race/model/TutorialRace.h"
#include "race/sim/Decisions.h"
#include "race/sim/Grid.h"
#include "race/sim/WeatherCondition.h"

#include <numeric>

namespace torvane {

namespace {

// What follows a race must not keep it from ending.
template <class Call>
bool Succeeds(Call&& call) {
    // Catches only what derives from std::exception; anything else that is thrown still passes
    // through to the caller.
    try {
        call();
        return true;
    } catch (const std::exception& error) {
        Log::Error(std::string("After the race: ") + error.what());
        return false;
    }
}

// Each car's place by its first lap; whoever has no time starts last.
std::vector<int> PlacesByTime(const Race& race) {
    std::vector<int> order(race.CarCount);
    std::iota(order.begin(), order.end(), 0);
    // The sort is stable, so cars with equal times, and those without one, keep the order of their
    // indexes.
    std::ranges::stable_sort(order, {}, [&](int car) {
        const float time = race.progress[car].lapTimes[0];
        return time > 0 ? time : std::numeric_limits<float>::max();
    });
    std::vector<int> places(order.size());
    // Turns cars by place into places by car. With times of 60, 0 and 58 the order is {2, 0, 1}
    // and the places are {1, 2, 0}.
    for (size_t place = 0; place < order.size(); ++place) places[order[place]] = static_cast<int>(place);
    return places;
}

// Moves the player's cars to the places that developers chose; whoever has them gets theirs.
void ApplyChosenPlaces(const Race& race, std::vector<int>& places) {
    const DebugOptions& options = DebugOptions::Current();
    if (!options.FixedPostion) return;
    // The options count places from 1, the code from 0.
    const std::array chosen{options.FirstCarPosition - 1, options.SecondCarPosition - 1};
    for (size_t slot = 0; slot < chosen.size(); ++slot) {
        const int car = race.playerCars[slot];
        if (car == -1) continue;
        // Clamping keeps the place among those that are handed out, since the search below
        // dereferences its result without a check.
        const int place = std::clamp(chosen[slot], 0, race.CarCount - 1);
        // A swap keeps each place taken by one car: if car 0 wants place 0 in {1, 2, 0}, the
        // result is {0, 2, 1}. When both options name the same place, the second car gets it and
        // the first is left with the second's former place.
        std::swap(*std::ranges::find(places, place), places[car]);
    }
}

// With a chosen place comes a fixed time, in seconds that the player reads.
void ApplyChosenTime(Race& race, int car, float timerMultiplier) {
    constexpr std::array kTimes{31.5f, 32.1f};
    if (!DebugOptions::Current().FixedPostion) return;
    for (size_t slot = 0; slot < kTimes.size(); ++slot) {
        // ShownTime multiplies by the same factor, so dividing here makes the player read exactly
        // 31.5 or 32.1.
        if (race.playerCars[slot] == car) race.progress[car].lapTimes[0] = kTimes[slot] / timerMultiplier;
    }
}

// Takes the ratings by value: nobody waits for this task, and Reset may empty Perfs before the
// request has been answered.
Task<> SendPlayerPerf(RacePlayerPerfs perfs) {
    if (System<BackendContentService>().OfflineMode) co_return;
    co_await MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::ComputePlayerPerf(
        perfs.GetResult(RaceStatType::tireManagement), perfs.GetResult(RaceStatType::overtaking),
        perfs.GetResult(RaceStatType::driverPace)));
}

} // namespace

RaceMoment RaceModel::Moment() const { return {phase, System<PlayerStatus>().tutorialState, isFastForward}; }

// A missing entry means the same as a count of zero. On a sprint circuit the answer is false
// whatever the player has driven.
bool RaceModel::IsFirstEnduranceRace() const {
    constexpr int kEndurance = 1;
    const auto& races = System<UserService>().Part<RaceMemory>().TotalRaceCompetedDetail;
    const auto count = races.find(kEndurance);
    return !Circuit().IsSprint() && (count == races.end() || count->second == 0);
}

// Leaves statistics, bestLaps and outcome alone, so they can still be read afterwards;
// InitMemoryAlignedArrays empties them when the next phase is built. The new Race has no weather
// of the old one, so weather must be drawn or forced after this call.
void RaceModel::Reset(bool participantReset) {
    IsReady = false;
    isFastForward = isAtFlag = false;
    phase = RacingState::NONE;
    // Holds that were given out keep the old object alive, but IsPaused counts only the owners of
    // the new one, so they no longer pause anything.
    m_hold = std::make_shared<char>();
    if (participantReset) Participants.clear();
    race = Race();
    Perfs.reset();
    m_tireStrategy.reset();
    m_tutorialScript.reset();
}

void RaceModel::DrawWeather() {
    const CircuitVO& circuit = Circuit();
    const bool hasCrew = System<UserService>().GetBuildingLevel(BuildingType::RACING_CREW) > 0;
    // Without a racing crew building, or before the main tutorial is done, the draw is told to be
    // sunny.
    WeatherDraw draw{.lapNb = circuit.LapNb, .isAlwaysSunny = !hasCrew || !System<PlayerStatus>().IsMainTutorialDone()};
    const auto& wanted = DebugOptions::Current().weatherId;
    for (size_t i = 0; i < wanted.size(); ++i) {
        // A value of -1 leaves that entry to the draw.
        if (wanted[i] != -1) draw.overrides[i] = static_cast<Weather>(wanted[i]);
    }
    race.weather = torvane::DrawWeather(System<RacingContent>(), circuit, draw, World::Current().random);
}

// The order matters: InitMemoryAlignedArrays loads the tutorial's instructions and fills the
// rules, track and number of laps that the lines after it read.
void RaceModel::StartFreePractice() {
    InitMemoryAlignedArrays(RacingState::FREEPRACTICE);
    // Dereferences the instructions unchecked, so each step above 0 must have some.
    if (System<PlayerModel>().TutoStep > 0) OverrideCarStats(race, *m_tutorialInstructions);
    m_tireStrategy = std::make_shared<ComputeTireStrategy>(race.rules, *race.track, race.weather, race.LapNb);
    // Shares the strategy with PlanRace, which uses the same object later.
    Perfs.emplace(m_tireStrategy);
    PlaceForQualifying(race);
    RaceSimulator(race).SetLapNumber(1);
    // Set before the signal, so that whoever hears OnReady already finds the model ready.
    IsReady = true;
    OnReady();
}

void RaceModel::FillParticipantPositions() {
    std::vector<int> places =
        m_tutorialInstructions ? TutorialGrid(*m_tutorialInstructions, race.CarCount) : PlacesByTime(race);
    ApplyChosenPlaces(race, places);
    // Positions changes its meaning here: it comes in as the indexes of the cars in the practice
    // and leaves as their places on the grid. A second call for the same practice would take
    // places for indexes. The time has to be read before the index is overwritten.
    for (RacePlayer& team : Participants) {
        for (size_t i = 0; i < team.Positions.size(); ++i) {
            const int car = team.Positions[i];
            team.QualificationTimes[i] = race.progress[car].lapTimes[0];
            team.Positions[i] = places[car];
        }
    }
}

// The places from FillParticipantPositions now serve as the cars' indexes: AddOpponents hands them
// to the opponents as carIndexes.
void RaceModel::StartMultiRace() {
    InitMemoryAlignedArrays(RacingState::GARAGE);
    if (m_tutorialInstructions) OverrideCarStartingTyre(race, *m_tutorialInstructions);
    AddOpponents();
    PlaceOnGrid(race);
    RaceSimulator(race).SetLapNumber(race.LapNb);
    // Reset leaves shownOrder as it is, so without this line the screens would start with the
    // order of the race before.
    shownOrder = ShownOrder(race.ranking.aiPosition);
    IsReady = true;
    OnReady();
}

// The plans come first, because the log reads them and the opponents are prepared with them.
void RaceModel::SendStartRaceClient() {
    PlanRace();
    LogTirePlans(*this);
    PrepareOpponents(race);
}

// The state RACE is what lets ShowOrder and RateLap do their work. The opponents stay passive
// until EnableAI, so the start and their first decisions can lie apart.
void RaceModel::StartRace() {
    race.state = RacingState::RACE;
    torvane::EnableAI(race, false);
}

void RaceModel::EnableAI() {
    if (!m_tutorialInstructions) return torvane::EnableAI(race, true);
    for (AIEntity& team : race.AIEntities) {
        // Teams that the instructions don't count as regular stay inactive and decide nothing by
        // themselves.
        team.active = m_tutorialInstructions->TutoInstructionIsRegularAI(team.carIndexes);
    }
}

void RaceModel::AddDebugOpponents(int carsCount) {
    GenerateAIs(Participants, carsCount, System<RacingContent>().opponents, FillQualifTime(Participants),
                World::Current().random);
}

void RaceModel::Update(float delta) {
    // What everybody heard of the end leaves nothing to simulate.
    if (m_raceCompleted) return;
    // Read before the simulation moves, so that a changed switch already counts in this step.
    ReadSwitches();
    RaceSimulator(race).Update(delta);
    if (m_tutorialScript) m_tutorialScript->UpdateTutoInstructions(race);
    ShowOrder(delta);
    DispatchEvents();

    // Frame is the number before the increment, while the test below sees the one after it. With a
    // buffer size of 3, frames 0 and 1 are kept back and frame 2 is the first that the view gets.
    CarUpdate update{.Delta = delta, .Frame = m_frame++};
    // The view begins with the frame that fills its buffer, and from then on gets each one at once.
    if (m_frame >= tuning.CarBufferSize) {
        for (int i = 0; i < race.CarCount; ++i) {
            update.Positions[i] = race.cars[i].position;
            update.Angles[i] = race.cars[i].angle;
        }
        OnCarUpdate(update);
    }
    // Without the first test an empty race would count as complete, as 0 equals 0. While isAtFlag
    // is set the end is only put off: a later Update comes here again once it is cleared. The
    // results have been dispatched above, so listeners have them before the race completes.
    if (race.CarCount > 0 && race.ranking.carsCompleted == race.CarCount && !isAtFlag) CompleteRace();
}

// The player reads no faster when he lets the race run fast.
void RaceModel::ShowOrder(float delta) {
    if (race.state != RacingState::RACE) return;
    // With a FrameSkip of 4, four fast steps count as much reading time as one normal step.
    const float seconds = isFastForward ? delta / static_cast<float>(tuning.FrameSkip) : delta;
    if (!shownOrder.Follow(race, seconds)) return;
    EventService::Raise(OnShownOrderChanged{});
    for (const int car : race.playerCars) {
        // Asked only after Follow has changed the order; -1 means that nobody has passed this car.
        const int other = shownOrder.PassedBy(race, car);
        if (other != -1) EventService::Raise(OnCarOvertaken{car, other});
    }
}

void RaceModel::SwitchDriveMode(int carIndex, DriverState driveMode) {
    const bool obeysAtOnce = System<PlayerModel>().GameMode == GameMode::TUTO;
    (obeysAtOnce ? ApplyDriveMode : torvane::SwitchDriveMode)(race, carIndex, driveMode);
}

void RaceModel::UseBoost(int carIndex) {
    // Queued like the simulation's own events, so the statistics count it and listeners hear it
    // when the next Update dispatches, or in the running dispatch if a listener gives the order.
    race.events.push_back(OnBoostConfirmed{carIndex});
    Push(race, carIndex);
}

void RaceModel::ReadSwitches() {
    RaceSwitches& switches = race.rules.switches;
    switches = DebugOptions::Current();
    if (race.state != RacingState::FREEPRACTICE) return;
    // The assignment above overwrites all switches in each step, so the practice has to set its
    // own again each time. Once the state changes they fall back to the developers' values.
    switches.NoDetection = switches.NoOffset = true;
    if (System<PlayerModel>().TutoStep > 0) switches.FixDriverStats = true;
}

void RaceModel::InitMemoryAlignedArrays(RacingState state) {
    const RacingContent& content = System<RacingContent>();
    const GridBuilder grid(
        {content, System<DatabaseService>(), System<Configuration>(), tuning, strength, System<PlayerModel>()});
    // The race's own generator gets its seed before the grid is built, so all that draws from
    // race.random depends on this one number.
    race.random.Reseed(World::Current().random.Range(0, std::numeric_limits<int32_t>::max()));
    grid.InitMemoryAlignedArrays(race, Participants, Circuit(), state);
    // Looks at race.state, so it must follow the builder, which is given the new state.
    ReadSwitches();
    // Null outside the tutorial; the other methods test the pointer to tell the two kinds of race
    // apart.
    m_tutorialInstructions = LoadTutorialInstructions(System<PlayerModel>().TutoStep);
    race.rules.isTutorial = m_tutorialInstructions != nullptr;
    m_frame = 0;
    // Left set by an earlier race, this would make Update return at once.
    m_raceCompleted = false;
    statistics = {};
    bestLaps = {};
    outcome = {};
}

void RaceModel::AddOpponents() {
    m_tutorialScript.reset();
    if (m_tutorialInstructions) m_tutorialScript.emplace(m_tutorialInstructions);
    for (const RacePlayer& team : Participants) {
        if (team.Id == System<PlayerModel>().Id) continue;
        // A team with one car keeps -1 in the second slot: Positions {6} becomes {6, -1}. More
        // than two places would not fit.
        std::array<int, 2> cars = {-1, -1};
        std::ranges::copy(team.Positions, cars.begin());
        race.AIEntities.push_back(m_tutorialInstructions ? m_tutorialInstructions->MakeTeam(cars)
                                                         : AIEntity{.carIndexes = cars,
                                                                    .driveModeLevel = team.AiVO.DriveModeLevel,
                                                                    .tireSelectionLevel = team.AiVO.TireSelectionLevel,
                                                                    .boostLevel = team.AiVO.BoostLevel});
    }
}

void RaceModel::PlanRace() {
    for (AIEntity& team : race.AIEntities) {
        // Looks up the team by its first slot, which therefore must hold a car, while the second
        // may be -1.
        const bool isRival = TeamOf(team.carIndexes[0]).Id == System<PlayerModel>().OpponentId;
        // at() throws when the content lists no tolerance for this level.
        const float tolerance = (isRival ? RivalToleranceTime : OpponentToleranceTime).at(team.tireSelectionLevel);
        for (int car = 0; car < 2; ++car) {
            if (team.carIndexes[car] == -1) continue;
            team.myTireStrats[car] = m_tireStrategy->GetViableStrat(car, tolerance, race.random);
        }
    }
}

void RaceModel::DispatchEvents() {
    // Whoever hears of one may give orders that lead to more.
    for (size_t i = 0; i < race.events.size(); ++i) {
        // A copy, because an order given by a listener may add to the vector and move its elements
        // while this event is still in use.
        const RaceEvent event = race.events[i];
        // The model hears it first, so listeners find statistics and best laps that already
        // include the event.
        Hear(event);
        std::visit([](const auto& news) { EventService::Raise(news); }, event);
    }
    race.events.clear();
}

void RaceModel::Hear(const RaceEvent& event) {
    if (const auto* practice = std::get_if<OnFreePracticeFinished>(&event)) {
        // Must come before the ratings and the log below, so that they see the fixed time too.
        ApplyChosenTime(race, practice->indexCar, tuning.TimerMultiplier);
    }
    if (Perfs) Perfs->Hear(race, event);
    const auto count = [&](int car, std::array<int, 2>& counter) {
        if (race.IsPlayers(car)) ++counter[race.DriverSlot(car)];
    };
    if (const auto* boost = std::get_if<OnBoostConfirmed>(&event)) count(boost->indexCar, statistics.pushToPassUsed);
    if (const auto* pit = std::get_if<OnEnteredPitStop>(&event)) count(pit->indexCar, statistics.pitstopUsed);
    if (const auto* lost = std::get_if<OnCarRetired>(&event)) {
        // The laps of a retired car no longer count, and the fastest lap may fall back to another
        // car.
        bestLaps.Remove(lost->indexCar);
        if (race.IsPlayers(lost->indexCar)) {
            // Whatever the reason but an empty tank, it counts as a broken car.
            ++(lost->retirementType == RetirementType::NOGAS ? statistics.outOfFuel : statistics.carBroken);
        }
    }
    if (const auto* lap = std::get_if<OnLapDone>(&event)) RateLap(*lap);
    if (const auto* result = std::get_if<OnCarResult>(&event)) RaiseOnRaceResultEvent(*result);
    LogRaceEvent(*this, event);
}

void RaceModel::RateLap(const OnLapDone& lap) {
    if (race.state != RacingState::RACE) return;
    const int car = lap.indexCar;
    const RacePlayer& team = TeamOf(car);
    const DriverVO& driver = race.drivers[car];
    const PlayerModel& player = System<PlayerModel>();
    // currentLap counts from 1 and lapTimes from 0, so lap 1 reads lapTimes[0]. The position is
    // stored counting from 1 and the time as the player reads it, unlike in the simulation.
    const bool isFastest =
        bestLaps.Add({.CarIndex = car,
                      .Position = GetPositionByIndex(race, car) + 1,
                      .Time = ShownTime(race.progress[car].lapTimes.at(static_cast<size_t>(lap.currentLap) - 1)),
                      .UserId = team.Id,
                      .DriverId = driver.Id,
                      .DriverShortName = driver.ShortName,
                      .IsPlayer = team.Id == player.Id,
                      .isRival = team.Id == player.OpponentId});
    if (isFastest) OnFastestLap(*bestLaps.CurrentBestLap());
}

// Converts nothing: the position counts from 0 and the time is in seconds of the simulation, so
// whoever shows it still has to apply ShownTime.
void RaceModel::RaiseOnRaceResultEvent(const OnCarResult& result) {
    OnRaceResult({.CarIndex = result.indexCar,
                  .Position = result.position,
                  .TotalTime = result.totalTime,
                  .Points = result.points,
                  .CarColorHex = race.stats[result.indexCar].HexColor,
                  .Logo = TeamOf(result.indexCar).Logo});
}

void RaceModel::CompleteRace() {
    // Set before anything else, so that an Update called while the end is being told cannot
    // complete the race again.
    m_raceCompleted = true;
    // Gathered while race and teams are still there, since a listener of the completion may reset
    // them.
    outcome = TellOutcome(*this);
    LogRatings(*this);
    if (Perfs) Succeeds([&] { Forget(SendPlayerPerf(*Perfs)); });
    // A listener's failure must not raise it again.
    const auto complete = [this] { Succeeds([this] { OnRaceCompleted(); }); };
    // The service calls complete once it has found the network, possibly after this method has
    // returned. Only if the test itself throws does complete run here instead.
    const bool waits = Succeeds([&] { System<ILoadingService>().TestNetworkAvailable(complete); });
    if (!waits) complete();
}

} // namespace torvane
