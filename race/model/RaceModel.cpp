#include "race/model/RaceModel.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "core/config/Configuration.h"
#include "core/events/EventService.h"
#include "core/services/ILoadingService.h"
#include "race/sim/Decisions.h"
#include "race/sim/Grid.h"

#include <numeric>

namespace torvane {

namespace {

template <class T>
T& Of() {
    return World::Current().System<T>();
}

// What follows a race must not keep it from ending.
template <class Call>
bool Succeeds(Call&& call) {
    try {
        call();
        return true;
    } catch (const std::exception& error) {
        Log::Error(std::string("After the race: ") + error.what());
        return false;
    }
}

Task<> SendPlayerPerf(RacePlayerPerfs perfs) {
    if (Of<BackendContentService>().OfflineMode) co_return;
    co_await MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::ComputePlayerPerf(
        perfs.GetResult(RaceStatType::tireManagement), perfs.GetResult(RaceStatType::overtaking),
        perfs.GetResult(RaceStatType::driverPace)));
}

} // namespace

void RaceModel::Reset(bool participantReset) {
    IsReady = false;
    if (participantReset) Participants.clear();
    race = Race();
    Perfs.reset();
    m_tireStrategy.reset();
    m_tutorialScript.reset();
}

void RaceModel::StartFreePractice() {
    InitMemoryAlignedArrays(RacingState::FREEPRACTICE);
    race.rules.switches.NoDetection = race.rules.switches.NoOffset = true;
    if (tutorialInstructions) {
        // The script decides who is fast enough for which place.
        race.rules.switches.FixDriverStats = Of<PlayerModel>().TutoStep > 0;
    }
    m_tireStrategy = std::make_shared<ComputeTireStrategy>(race.rules, *race.track, race.weather, race.LapNb);
    Perfs.emplace(m_tireStrategy);
    PlaceForQualifying(race);
    RaceSimulator(race).SetLapNumber(1);
    IsReady = true;
    OnReady();
}

void RaceModel::FillParticipantPositions() {
    std::vector<int> order(race.CarCount);
    std::iota(order.begin(), order.end(), 0);
    const auto time = [&](int car) { return race.progress[car].lapTimes[0]; };
    // Whoever has no time starts last.
    const auto isFaster = [&](int a, int b) { return time(a) > 0 && (time(b) == 0 || time(a) < time(b)); };
    std::ranges::stable_sort(order, isFaster);
    for (RacePlayer& team : Participants) {
        for (size_t car = 0; car < team.Positions.size(); ++car) {
            int& position = team.Positions[car];
            team.QualificationTimes[car] = time(position);
            position = static_cast<int>(std::ranges::find(order, position) - order.begin());
        }
    }
}

void RaceModel::StartMultiRace() {
    InitMemoryAlignedArrays(RacingState::GARAGE);
    AddOpponents();
    PlaceOnGrid(race);
    RaceSimulator(race).SetLapNumber(race.LapNb);
    IsReady = true;
    OnReady();
}

void RaceModel::SendStartRaceClient() {
    PlanRace();
    PrepareOpponents(race);
}

void RaceModel::StartRace() {
    race.state = RacingState::RACE;
    torvane::EnableAI(race, false);
}

void RaceModel::EnableAI() {
    if (!tutorialInstructions) return torvane::EnableAI(race, true);
    for (AIEntity& team : race.AIEntities) {
        team.active = tutorialInstructions->TutoInstructionIsRegularAI(team.carIndexes);
    }
}

void RaceModel::AddDebugOpponents(int carsCount) {
    GenerateAIs(Participants, carsCount, Of<RacingContent>().opponents, FillQualifTime(Participants),
                World::Current().random);
}

void RaceModel::Update(float delta) {
    // What everybody heard of the end leaves nothing to simulate.
    if (m_raceCompleted) return;
    RaceSimulator(race).Update(delta);
    if (m_tutorialScript) m_tutorialScript->UpdateTutoInstructions(race);
    DispatchEvents();

    CarUpdate update{.Delta = delta, .Frame = m_frame++};
    for (int i = 0; i < race.CarCount; ++i) {
        update.Positions[i] = race.cars[i].position;
        update.Angles[i] = race.cars[i].angle;
    }
    OnCarUpdate(update);
    if (race.ranking.carsCompleted >= race.CarCount) CompleteRace();
}

void RaceModel::UseBoost(int carIndex) {
    race.events.push_back(OnBoostConfirmed{carIndex});
    Push(race, carIndex);
}

std::optional<TeamInfo> RaceModel::GetPlayerTeamInfo() const { return FindTeam(Of<PlayerModel>().Id); }
std::optional<TeamInfo> RaceModel::GetRivalTeamInfo() const { return FindTeam(Of<PlayerModel>().OpponentId); }

void RaceModel::InitMemoryAlignedArrays(RacingState state) {
    const RacingContent& content = Of<RacingContent>();
    const GridBuilder grid({content, ServiceLocator::Current()->Get<DatabaseService>(), Configuration::Instance(),
                            tuning, strength, Of<PlayerModel>()});
    race.random.Reseed(World::Current().random.Range(0, std::numeric_limits<int32_t>::max()));
    grid.InitMemoryAlignedArrays(race, Participants, content.circuits.Get(CircuitId), state);
    race.rules.switches = switches;
    race.rules.isTutorial = tutorialInstructions != nullptr;
    m_frame = 0;
    m_raceCompleted = false;
    pushToPassUsed = pitstopUsed = {};
}

void RaceModel::AddOpponents() {
    m_tutorialScript.reset();
    if (tutorialInstructions) m_tutorialScript.emplace(tutorialInstructions);
    for (const RacePlayer& team : Participants) {
        if (team.Id == Of<PlayerModel>().Id) continue;
        std::array<int, 2> cars = {-1, -1};
        std::ranges::copy(team.Positions, cars.begin());
        race.AIEntities.push_back(tutorialInstructions ? tutorialInstructions->MakeTeam(cars)
                                                       : AIEntity{.carIndexes = cars,
                                                                  .driveModeLevel = team.AiVO.DriveModeLevel,
                                                                  .tireSelectionLevel = team.AiVO.TireSelectionLevel,
                                                                  .boostLevel = team.AiVO.BoostLevel});
    }
}

void RaceModel::PlanRace() {
    for (AIEntity& team : race.AIEntities) {
        const bool isRival = TeamOf(team.carIndexes[0]).Id == Of<PlayerModel>().OpponentId;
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
        const RaceEvent event = race.events[i];
        Hear(event);
        if (!EventService::Exists()) continue;
        std::visit([](const auto& news) { EventService::Instance().TriggerEvent(news); }, event);
    }
    race.events.clear();
}

void RaceModel::Hear(const RaceEvent& event) {
    if (Perfs) Perfs->Hear(race, event);
    const auto count = [&](int car, std::array<int, 2>& counter) {
        if (race.IsPlayers(car)) ++counter[race.DriverSlot(car)];
    };
    if (const auto* boost = std::get_if<OnBoostConfirmed>(&event)) count(boost->indexCar, pushToPassUsed);
    if (const auto* pit = std::get_if<OnEnteredPitStop>(&event)) count(pit->indexCar, pitstopUsed);
    if (const auto* result = std::get_if<OnCarResult>(&event)) RaiseOnRaceResultEvent(*result);
}

void RaceModel::RaiseOnRaceResultEvent(const OnCarResult& result) {
    OnRaceResult({.CarIndex = result.indexCar,
                  .Position = result.position,
                  .TotalTime = result.totalTime,
                  .Points = result.points,
                  .CarColorHex = race.stats[result.indexCar].HexColor,
                  .Logo = TeamOf(result.indexCar).Logo});
}

void RaceModel::CompleteRace() {
    m_raceCompleted = true;
    if (Perfs) Succeeds([&] { Forget(SendPlayerPerf(*Perfs)); });
    const bool waits = Succeeds([&] {
        ServiceLocator::Current()->Get<ILoadingService>().TestNetworkAvailable([this] { OnRaceCompleted(); }, 0);
    });
    if (!waits) OnRaceCompleted();
}

std::optional<TeamInfo> RaceModel::FindTeam(const std::string& id) const {
    const auto team = std::ranges::find(Participants, id, &RacePlayer::Id);
    if (team == Participants.end()) return std::nullopt;
    const auto place = [&](size_t car) {
        return car < team->Positions.size() ? GetPositionByIndex(race, team->Positions[car]) + 1 : 0;
    };
    return TeamInfo{&*team, place(0), place(1)};
}

} // namespace torvane
