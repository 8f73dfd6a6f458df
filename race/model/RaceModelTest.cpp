/*
 * Drives whole races and single phases of the race model with the game's content and checks what
 * comes out: places, results, points, the ranking of teams, switches, the view's frames and the
 * opponents' strength. The fixture enters seven teams of two cars, the player with cars 0 and 1
 * and his rival with 2 and 3, and tests then change the player, the content or the race directly
 * before they start a phase. Time passes only through calls of Update, so the tests step until a
 * condition holds. A few tests need no model and check team times, best laps and strength with
 * numbers made by hand.
 */
#include "core/config/DebugOptions.h"
#include "core/services/ILoadingService.h"
#include "core/services/PlayerStatus.h"
#include "engine/base/Log.h"
#include "player/time/ActivitiesService.h"
#include "race/model/RaceFixture.h"
#include "race/model/RacePoints.h"
#include "race/model/TeamRanking.h"
#include "race/model/TireLook.h"
#include "race/sim/WeatherCondition.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;

// Its network test throws, which makes CompleteRace raise the completion itself instead of leaving
// it to the service.
class FailingNetwork : public ILoadingService {
public:
    Task<bool> Load() override { co_return true; }
    void TestNetworkAvailable(std::function<void()>) override { throw std::runtime_error("no network card"); }
    std::string GetNewTipID() override { return {}; }
};

// All teams are copies of the player's, so cars and drivers are the same and differences come from
// ids, places and the strength given to opponents.
class RaceModelTest : public testing::Test, protected RaceFixture {
protected:
    RaceModelTest() {
        m_player.Id = "player";
        m_player.OpponentId = "rival";
        m_player.League = 5;
        m_player.Cars = {{1014, 1}};
        m_player.Drivers = {{4001, 1, -1}, {4002, 1, -2}};
        m_player.SelectedCars = {1014, 1014};
        m_player.SelectedDrivers = {4001, 4002};
        m_model.CircuitId = 17;
        m_model.Participants = {FillPlayerStruct(m_player, m_content)};
        for (const char* id : {"rival", "third", "fourth", "fifth", "sixth", "last"}) {
            // Taken before the team is added: with one team present the rival gets cars 2 and 3,
            // and the seventh team ends with 12 and 13.
            const int first = 2 * static_cast<int>(m_model.Participants.size());
            // Copying an element of the same vector is allowed here even if push_back has to
            // reallocate.
            m_model.Participants.push_back(m_model.Participants[0]);
            m_model.Participants.back().Id = id;
            m_model.Participants.back().Positions = {first, first + 1};
        }
    }

    void Practise() {
        m_model.StartFreePractice();
        // Steps until no car is without a finish, because the places are then made from the first
        // lap of each.
        while (std::ranges::any_of(m_model.race.progress, [](const CarProgress& car) { return !car.finish; })) {
            m_model.Update();
        }
        m_model.FillParticipantPositions();
    }

    const LogCapture m_log;
    const RacingContent& m_content = System<RacingContent>();
};

TEST_F(RaceModelTest, LeadsARaceFromPracticeToItsResults) {
    std::vector<RaceResult> results;
    int completed = 0;
    const Tracked listener;
    m_model.OnRaceResult.Add(listener, [&](const RaceResult& result) { results.push_back(result); });
    m_model.OnRaceCompleted.Add(listener, [&] { ++completed; });
    Practise();
    m_model.StartMultiRace();
    m_model.SendStartRaceClient();
    for (int car = 0; car < 14; ++car) {
        // The first entry of the tyres used must be the set that the car starts on, since the
        // later count of stops builds on it.
        EXPECT_EQ(m_model.race.orders[car].racingTiresUsed.front(), m_model.race.tires[car].Type);
    }
    m_model.StartRace();
    m_model.EnableAI();
    // Then nobody can tell whether there is a network.
    m_world.Provide<ILoadingService>(std::make_shared<FailingNetwork>());
    while (completed == 0) m_model.Update();

    // Each car has its own place on the grid and in the results.
    std::vector<int> places;
    // After the practice Positions holds places on the grid, so sorted they must be 0 to 13
    // without gaps or doubles.
    for (const RacePlayer& team : m_model.Participants) std::ranges::copy(team.Positions, std::back_inserter(places));
    std::ranges::sort(places);
    ASSERT_EQ(results.size(), 14);
    for (int i = 0; i < 14; ++i) {
        EXPECT_EQ(places[i], i);
        EXPECT_EQ(results[i].Position, i);
    }
    // Only the first car's TotalTime is a whole race; for the others it is the gap behind him.
    // This therefore limits how far the last one falls back.
    EXPECT_LT(results.back().TotalTime, 40) << "the player, who never stops";
    // Whatever failed after the race, it ended once.
    m_model.Update();
    EXPECT_EQ(completed, 1);
    // The exception of FailingNetwork ends in the log instead of leaving Update.
    EXPECT_FALSE(m_log.Texts(Log::Level::Error).empty());

    // Whoever tunes races reads how it went.
    const std::vector<std::string> log = m_log.Texts(Log::Level::Information);
    for (const char* line :
         {"Tyre plan of car #[0-9]+: [A-Z][a-z]+, lap [0-9].*",
          "\\[Lap Timer\\] Car .+ Driver .+ \\(Player Name .*\\) : Time 0[0-9]:[0-9.]+",
          "\\[AIDriveMode\\] CarIndex [0-9]+ AILevel .*", "AI PIT : index .*", "tireManagement = [0-9.]+"}) {
        // The expression has to match a whole line, and one such line in the log is enough.
        EXPECT_THAT(log, testing::Contains(testing::MatchesRegex(line)));
    }

    // What is told of it outlives the race.
    const TeamInfo ranked = m_model.RankTeams().front();
    const int fastest = m_model.bestLaps.CurrentBestLap()->CarIndex;
    // Empties the race and its teams, so the checks below pass only if the outcome has copies of
    // its own. The model's ranking had to be taken before.
    m_model.Reset(true);
    const RaceOutcome& outcome = m_model.outcome;
    ASSERT_EQ(outcome.Results.size(), 14);
    for (int place = 0; place < 14; ++place) {
        const RaceResultEntry& car = outcome.Results[static_cast<size_t>(place)];
        EXPECT_EQ(car.CarIndex, results[static_cast<size_t>(place)].CarIndex);
        // The signal tells seconds of the simulation, the outcome those that the player reads.
        EXPECT_EQ(car.TotalLapTime, m_model.ShownTime(results[static_cast<size_t>(place)].TotalTime));
        EXPECT_EQ(car.Points, ComputeRacePoints(place));
        // Time in the pits and a second set of tyres go together: neither may appear without the
        // other.
        EXPECT_EQ(car.PitStopTime > 0, car.TiresUsed.size() > 1) << place;
        // Here the position counts from 1, as it does in the best laps of the model.
        EXPECT_EQ(outcome.bestLaps.Of(car.CarIndex)->Position, place + 1);
    }
    EXPECT_EQ(outcome.bestLaps.CurrentBestLap()->CarIndex, fastest);
    EXPECT_EQ(outcome.Teams.front().Id, ranked.Id);
    EXPECT_EQ(outcome.GetRivalTeamInfo()->Id, "rival");
    const TeamInfo& winner = outcome.Teams.front();
    // Rebuilds a car's whole time from its gap. If the winner needs 80 and the third is 3 behind,
    // they have 80 and 83, and a team with these two cars has 163.
    const auto raceTime = [&](int position) {
        const float behind = position == 1 ? 0 : outcome.Results[static_cast<size_t>(position) - 1].TotalLapTime;
        return outcome.Results[0].TotalLapTime + behind;
    };
    EXPECT_FLOAT_EQ(winner.time, raceTime(winner.firstCarPosition) + raceTime(winner.secondCarPosition));
    m_model.CircuitId = 17;
}

TEST(TeamTime, WhoeverGivesUpIsAsSlowAsTheLastToFinish) {
    Race race;
    race.CarCount = 4;
    race.ranking.finalPositions = {0, 1, 3, 2};
    // Car 0 wins in 100, and the other times are gaps behind it. Car 3 is the last to finish with
    // 109; car 2 has retired, so its own gap of 1 must not count.
    for (const auto& [car, time] : {std::pair(0, 100.0f), std::pair(1, 5.0f), std::pair(2, 1.0f), std::pair(3, 9.0f)}) {
        race.progress[car].carLapTimerSum = time;
    }
    race.cars[2].retired = true;
    // 100 for the winner and 100 + 5 for car 1.
    EXPECT_FLOAT_EQ(GetTeamTime(race, {.firstCarIndex = 0, .secondCarIndex = 1}), 205);
    // 109 for car 3 and the same 109 for the retired car 2.
    EXPECT_FLOAT_EQ(GetTeamTime(race, {.firstCarIndex = 3, .secondCarIndex = 2}), 218);
    // With only the first car given, the sum is twice its time.
    EXPECT_FLOAT_EQ(GetTeamTime(race, {.firstCarIndex = 0}), 200);
}

TEST_F(RaceModelTest, HoldsUntilNobodyWantsItToWait) {
    // The model owns the hold once itself, so two more owners make three. Giving back one leaves
    // two and the race still waits; giving back the other leaves one.
    RaceHold message = m_model.PauseRace();
    RaceHold tip = m_model.PauseRace();
    message.reset();
    EXPECT_TRUE(m_model.IsPaused());
    tip.reset();
    EXPECT_FALSE(m_model.IsPaused());
    // What a closed scene has left behind holds no other race.
    const RaceHold forgotten = m_model.PauseRace();
    // The model takes a new hold, so the one that is still in the test's hands keeps only the old
    // object alive.
    m_model.Reset(true);
    EXPECT_FALSE(m_model.IsPaused());
}

TEST_F(RaceModelTest, PointsFollowThePlaceAndTheCircuit) {
    const auto points = [&](int circuit) {
        // ComputeRacePoints is given nothing but the place, so the circuit has to be chosen
        // through the model first.
        m_model.CircuitId = circuit;
        std::vector<int> found;
        // Places count from 0. Tries one below the range, the first, the last two of 14 cars and
        // two beyond them.
        for (const int place : {-1, 0, 12, 13, 14, 15}) found.push_back(ComputeRacePoints(place));
        return found;
    };
    const std::vector<CircuitVO> circuits = m_content.circuits.GetList();
    const auto endurance = std::ranges::find(circuits, 1, &CircuitVO::Type);
    EXPECT_THAT(points(17), ElementsAre(0, 20, 2, 0, 0, 0));
    // Half as many again as on the sprint circuit: 20 becomes 30 and 2 becomes 3.
    EXPECT_THAT(points(endurance->Id), ElementsAre(0, 30, 3, 0, 0, 0));
    auto& sprint = System<ActivitiesService>().RacePointsPerPositionSprint;
    sprint = {3, 1};
    EXPECT_THAT(points(17), ElementsAre(0, 3, 0, 0, 0, 0));
    m_model.CircuitId = 17;
    EXPECT_EQ(ComputeRacePoints(2), 1) << "one place behind the list";
    // Without a list even the winner gets nothing.
    sprint.clear();
    EXPECT_EQ(ComputeRacePoints(0), 0);
}

TEST_F(RaceModelTest, TeamsStandByTheirPointsAndTheFastestLap) {
    m_model.StartMultiRace();
    Race& race = m_model.race;
    // Seven teams at 1 to 14; the second and the third exchange a car.
    race.ranking.aiPosition = {4, 0, 2, 5, 6, 3, 7, 1, 8, 9, 10, 11, 12, 13};
    const auto order = [&] {
        std::vector<std::string> teams;
        for (const TeamInfo& team : m_model.RankTeams()) teams.push_back(team.Id);
        // Only the first three teams matter for the comparison.
        teams.resize(3);
        return teams;
    };
    // 20 + 12 for the third, 17 + 7 for the player, 14 + 9 for his rival.
    EXPECT_THAT(order(), ElementsAre("third", "player", "rival"));
    // Car 3 belongs to the rival. The fastest lap brings him one point, so his 23 become the 24
    // that the player has, but the player's better car is second and the rival's third.
    m_model.bestLaps.Add({.CarIndex = 3, .Time = 80});
    EXPECT_THAT(order(), ElementsAre("third", "player", "rival")) << "level, and the better car decides";
    race.cars[1].retired = true;
    // Place 14 is one beyond the last and brings no points. The player keeps only the 17 of car 0
    // and drops behind both his rival and the fourth team.
    race.ranking.finalPositionsByIndex[1] = 14;
    EXPECT_THAT(order(), ElementsAre("third", "rival", "fourth"));
}

TEST(BestLaps, TheFastestLeavesWithItsCar) {
    BestLaps laps;
    EXPECT_TRUE(laps.Add({.CarIndex = 3, .Time = 80}));
    // An equal time doesn't take the fastest lap from whoever drove it first.
    EXPECT_FALSE(laps.Add({.CarIndex = 5, .Time = 80}));
    // A time of 0 means no time and must not count as the fastest.
    EXPECT_FALSE(laps.Add({.CarIndex = 5, .Time = 0}));
    EXPECT_TRUE(laps.Add({.CarIndex = 5, .Time = 79}));
    // Faster than the 80 of car 3, but not than car 5's own 79.
    EXPECT_FALSE(laps.Add({.CarIndex = 5, .Time = 79.5f}));
    EXPECT_EQ(laps.CurrentBestLap()->Time, 79);
    // The laps of the other cars have been kept, so car 3 is the fastest again with its 80.
    laps.Remove(5);
    EXPECT_EQ(laps.CurrentBestLap()->CarIndex, 3);
    laps.Remove(3);
    EXPECT_EQ(laps.CurrentBestLap(), nullptr);
}

TEST_F(RaceModelTest, EndsOnceThoughAListenerFails) {
    int completed = 0;
    const Tracked listener;
    m_model.OnRaceCompleted.Add(listener, [&] {
        ++completed;
        throw std::runtime_error("No rewards");
    });
    m_model.StartMultiRace();
    // Pretends that all cars are through, so a single Update completes the race without driving
    // it.
    m_model.race.ranking.carsCompleted = m_model.race.CarCount;
    m_model.Update();
    // The failure is caught around the signal itself. If it reached CompleteRace, that would take
    // it for a failed network test and raise the signal a second time.
    EXPECT_EQ(completed, 1);
}

TEST_F(RaceModelTest, PractisesFromRestOnTheTyresOfItsTeams) {
    // The weather must not choose the tyres: even in heavy rain car 0 has Soft, and car 2, the
    // first of Participants[1], the Medium set below.
    m_model.race.weather = ForceWeather({Weather::HeavyRain}, {});
    m_model.Participants[1].Tires = {TireType::Medium, TireType::Medium};
    m_model.StartFreePractice();
    EXPECT_EQ(m_model.race.tires[0].Type, TireType::Soft);
    EXPECT_EQ(m_model.race.tires[2].Type, TireType::Medium);
    EXPECT_EQ(Length(m_model.race.cars[0].velocity), 0);
}

TEST_F(RaceModelTest, NewTyresLastForTheLapsThatTheirChoiceTells) {
    m_model.StartMultiRace();
    m_model.StartRace();
    Race& race = m_model.race;
    const int car = race.playerCars[0];
    // Set before the forecast is asked for, so that forecast and simulation reckon with the same
    // driver.
    race.tires[car].driverTyreManagement = 0.2f;
    // There was no practice, so there is no tyre strategy and the opponents' plans are left out.
    // The player's car only has to drive on its first set.
    const float laps = LapsOfNewTire(race, car, race.tires[car].Type);
    while (race.tires[car].tireDegradation > 0) m_model.Update();
    // The car must have come as many laps as the forecast said, to within a twentieth of a lap,
    // when its tyres are used up.
    EXPECT_NEAR(race.progress[car].progression, laps, 0.05f);
}

// Equal cars drive the lap for the grid side by side.
TEST_F(RaceModelTest, GapsAreToWhoHasBeenThere) {
    m_model.StartFreePractice();
    float widest = 0;
    while (std::ranges::any_of(m_model.race.progress, [](const CarProgress& car) { return !car.finish; })) {
        m_model.Update();
        // Taken after each step, since a wrong gap may appear in the middle of the lap and be gone
        // at its end.
        for (const CarProgress& car : m_model.race.progress) widest = std::max(widest, car.carGap);
    }
    EXPECT_LT(widest, 1);
}

TEST_F(RaceModelTest, TheFastestLapStartsFirst) {
    m_model.StartFreePractice();
    m_model.race.CarCount = 14;
    // Car 0 gets 60 and each following car a second less, so car 12 has 48.
    for (int car = 0; car < 14; ++car) m_model.race.progress[car].lapTimes[0] = 60 - static_cast<float>(car);
    // No time at all.
    m_model.race.progress[13].lapTimes[0] = 0;
    m_model.FillParticipantPositions();
    // Car 12 is the fastest and starts first; counting back from there, car 1 comes to place 11
    // and car 0 to place 12.
    EXPECT_THAT(m_model.Participants[0].Positions, ElementsAre(12, 11));
    // The times stay in the order of the team's cars, though its places have replaced their
    // indexes.
    EXPECT_THAT(m_model.Participants[0].QualificationTimes, ElementsAre(60, 59));
    // This team has cars 12 and 13: the fastest, and the one without a time, which starts last.
    EXPECT_THAT(m_model.Participants[6].Positions, ElementsAre(0, 13));
}

TEST_F(RaceModelTest, TheFirstTutorialRaceIsWonByWhoeverFollowsItsAdvice) {
    // Step 0 has instructions of its own, so the places checked below come from the tutorial's
    // grid and not from the lap times.
    m_player.TutoStep = 0;
    System<PlayerStatus>().tutorialState = TutorialState::FIRSTRACE_WELCOME;
    Practise();
    EXPECT_THAT(m_model.Participants[0].Positions, ElementsAre(5, 7));
    EXPECT_THAT(m_model.Participants[1].Positions, ElementsAre(4, 8));
    m_model.StartMultiRace();
    m_model.SendStartRaceClient();
    m_model.StartRace();
    m_model.EnableAI();
    // The mode that makes SwitchDriveMode apply the order directly, so the next check needs no
    // Update in between.
    m_player.GameMode = GameMode::TUTO;
    for (const int car : m_model.race.playerCars) {
        m_model.SwitchDriveMode(car, DriverState::TWO);
        EXPECT_EQ(m_model.race.driveModes[car], DriverState::TWO) << "at once";
        m_model.UseBoost(car);
    }
    while (m_model.race.ranking.carsCompleted < 14) {
        m_model.Update();
        for (const int car : m_model.race.playerCars) {
            const CarProgress& progress = m_model.race.progress[car];
            // Tied to a point of the racing line rather than to a time, so that both cars are
            // called in at the same place.
            if (progress.currentLapNb == 1 && progress.currentIndexOnRacingLine == 300)
                m_model.SwitchPitStop(car, true);
        }
    }
    EXPECT_EQ(m_model.race.LapNb, 3);
    // One of the two waits for their box.
    EXPECT_EQ(std::min(GetPositionByIndex(m_model.race, m_model.race.playerCars[0]),
                       GetPositionByIndex(m_model.race, m_model.race.playerCars[1])),
              0);
    // Both count: the set for the start and one more, so each car has changed tyres exactly once.
    for (const CarOrders& car : m_model.race.orders) EXPECT_EQ(car.racingTiresUsed.size(), 2);
}

TEST_F(RaceModelTest, TheDevelopersSwitchesActAtOnce) {
    m_model.StartFreePractice();
    // Changed after the phase has begun, so only the reading at the start of each Update can bring
    // it into the race.
    DebugOptions::Current().NoFuel = true;
    m_model.Update();
    EXPECT_TRUE(m_model.race.rules.switches.NoFuel);
    // Not set in the options: the practice adds it after it has copied them.
    EXPECT_TRUE(m_model.race.rules.switches.NoDetection) << "nobody is in anybody's way";
    m_model.StartMultiRace();
    DebugOptions::Current().NoFuel = false;
    m_model.Update();
    EXPECT_FALSE(m_model.race.rules.switches.NoFuel);
    // The state is no longer the practice, so the developers' own value holds again.
    EXPECT_FALSE(m_model.race.rules.switches.NoDetection);
}

TEST_F(RaceModelTest, DevelopersChoosePlacesWithFixedTimes) {
    DebugOptions& options = DebugOptions::Current();
    options.FixedPostion = true;
    // Counted from 1, so the cars are to get places 2 and 0.
    options.FirstCarPosition = 3;
    options.SecondCarPosition = 1;
    Practise();
    // Times and places have both been applied within Practise, so the options can be cleared
    // before the checks.
    options = {};
    const RacePlayer& team = m_model.Participants[0];
    EXPECT_THAT(team.Positions, ElementsAre(2, 0));
    EXPECT_FLOAT_EQ(m_model.ShownTime(team.QualificationTimes[0]), 31.5f);
    EXPECT_FLOAT_EQ(m_model.ShownTime(team.QualificationTimes[1]), 32.1f);
}

TEST_F(RaceModelTest, TheViewBeginsOnceItsBufferIsFull) {
    std::vector<int> frames;
    const Tracked view;
    m_model.OnCarUpdate.Add(view, [&](const CarUpdate& update) { frames.push_back(update.Frame); });
    // Four steps make frames 0 to 3. The third step fills the buffer of 3, so the view gets frame
    // 2 and then frame 3.
    m_model.tuning.CarBufferSize = 3;
    m_model.StartFreePractice();
    for (int step = 0; step < 4; ++step) m_model.Update();
    EXPECT_THAT(frames, ElementsAre(2, 3));
}

TEST_F(RaceModelTest, LeaguesMakeOpponentsStronger) {
    // Builds the grid anew for each call, so that the stats follow the player's current league and
    // streak. Cars 0, 2 and 4 belong to the player, the rival and the third team.
    const auto torques = [&] {
        m_model.StartMultiRace();
        return std::array{m_model.race.stats[0].Torque, m_model.race.stats[2].Torque, m_model.race.stats[4].Torque};
    };
    const auto [own, rival, other] = torques();
    EXPECT_LT(rival, own);
    EXPECT_LT(other, rival);
    m_player.League = 1;
    m_player.WinStreak = 3;
    const auto [sameOwn, strongRival, strongOther] = torques();
    // The strength changes only the opponents; the player's own car stays as it was.
    EXPECT_EQ(sameOwn, own);
    EXPECT_GT(strongRival, own);
    EXPECT_GT(strongOther, own);
}

TEST_F(RaceModelTest, ACarWithoutACardKeepsItsRecord) {
    m_model.Participants[3].Cars[0].CarId = 555;
    CarVO car = m_content.cars.Get(1014);
    // Gets a record among the cars under a new id. Participants[3] drives cars 6 and 7, so its
    // first car is the one in stats[6].
    car.Id = 555;
    System<RacingContent>().cars.Add(car);
    m_model.StartMultiRace();
    // Equal to the record itself, though opponents' torque otherwise differs from the player's in
    // this league.
    EXPECT_EQ(m_model.race.stats[6].Torque, car.Torque);
    EXPECT_EQ(m_model.race.stats[6].CorneringStiffness, car.CorneringStiffness);
}

TEST_F(RaceModelTest, FillsFreePlacesWithTheFirstOpponentsOfTheList) {
    for (int id = 1; id <= 3; ++id) {
        System<RacingContent>().opponents.Add({.ID = id,
                                               .Name = "Team " + std::to_string(id),
                                               .CarsItemID = {1001, 1005},
                                               .CarsItemLevel = {1, 1},
                                               .DriversItemID = {4003, 4007},
                                               .DriversItemLevel = {1, 1}});
    }
    m_model.Participants = {m_model.Participants[0]};
    // Places 0 and 3 are taken, so five more cars fill 1, 2, 4, 5 and 6. The third opponent has
    // only one place left and enters a single car.
    m_model.Participants[0].Positions = {0, 3};
    m_model.Participants[0].QualificationTimes = {50, 52};
    m_model.AddDebugOpponents(5);
    ASSERT_EQ(m_model.Participants.size(), 4);
    EXPECT_THAT(m_model.Participants[1].Positions, ElementsAre(1, 2));
    EXPECT_THAT(m_model.Participants[2].Positions, ElementsAre(4, 5));
    EXPECT_THAT(m_model.Participants[3].Positions, ElementsAre(6));
    EXPECT_EQ(m_model.Participants[3].Name, "Team 3");
    // The car starts between the player's two, and its time may lie from 0.3 below his better one
    // up to his slower one.
    EXPECT_THAT(m_model.Participants[1].QualificationTimes[0], testing::AllOf(testing::Ge(49.7f), testing::Le(52)));
}

TEST(OpponentStrength, FollowsLeagueDivisionAndStreak) {
    ConfigsContent configs;
    configs.AIBoost.AIBoostL2 = {95, 100, 105};
    configs.AIBoost.AIBoostL5 = {80};
    configs.AIBoostWinStreak.AIBoostWinstreakL2 = {6, 9, 12};
    configs.AIBoostWinStreak.AIBoostWinstreakL5 = {3};
    configs.AI = {.LeagueDifficultyL5 = {0, 0, 0, 0, 1}, .LeagueDifficultyL1 = {1, 1, 2, 2, 2}};
    const OpponentStrength strength(configs);
    struct Case {
        int league, division, streak;
        float percent;
    };
    // The lists run from division 3 to division 1, and the streak's value counts in full at three
    // wins. For league 2, division 1 that is 105 + 12 = 117, and nine wins give no more; one
    // defeat takes off a third, 105 - 4 = 101. League 5 with one win has 80 + 1 = 81, and league 0
    // gets the 80 of league 5.
    for (const Case& c : std::vector<Case>{
             {2, 1, 3, 117}, {2, 1, 9, 117}, {2, 1, -1, 101}, {2, 3, 0, 95}, {5, 1, 1, 81}, {0, 1, 0, 80}}) {
        EXPECT_FLOAT_EQ(strength.GetAIBoostValue(c.league, c.division, c.streak), c.percent) << c.league << c.streak;
    }
    // 100 takes the last entry of league 5. 79 still gives 0, for a league beyond the lists, and a
    // level below zero gives 1 like the first entries of league 1.
    EXPECT_EQ(strength.ConvertAiLevel(100, 5), 1);
    EXPECT_EQ(strength.ConvertAiLevel(79, 7), 0);
    EXPECT_EQ(strength.ConvertAiLevel(-5, 1), 1);
}

} // namespace
} // namespace torvane
