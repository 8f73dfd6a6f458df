#include "race/hud/standings/RaceRankingEntry.h"
#include "race/model/FakeOpponents.h"
#include "race/model/RaceFixture.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using Owner = RaceRankingEntry::Owner;

class Ranking : public testing::Test, protected RaceFixture {
protected:
    Ranking() {
        m_player.Id = "player";
        m_player.Cars = {{1014, 1}};
        m_player.Drivers = {{4011, 1, -1}, {4010, 1, -2}};
        m_player.SelectedCars = {1014, 1014};
        m_player.SelectedDrivers = {4011, 4010};
        m_model.CircuitId = 17;
        m_model.Participants = {FillPlayerStruct(m_player, m_world.System<RacingContent>())};
        AddFakeOpponents(m_model.Participants, m_player, m_world.System<RacingContent>(), m_world.random);
        m_model.StartMultiRace();
    }
    std::vector<RaceRankingEntry> Tell() const { return TellStandings(m_model, m_transition); }

    SceneTransitionController& m_transition = m_world.System<SceneTransitionController>();
};

TEST_F(Ranking, ShowsPlacesPitsAndRetirements) {
    Race& race = m_model.race;
    race.cars[3].pitstop = true;
    RetireCar(race, 5, RetirementType::BROKEN);
    RetireCar(race, 0, RetirementType::NOGAS);
    const auto rows = Tell();
    std::string places;
    for (const RaceRankingEntry& row : rows) places += row.Position + ' ';
    EXPECT_EQ(places, "01 02 PIT 04 05 06 07 08 09 10 11 12 RET RET ");
    EXPECT_EQ(rows[13].CarIndex, 5) << "the first to retire stands last";
    EXPECT_EQ(rows[12].RacePoints, 0);
    EXPECT_EQ(rows[0].owner, Owner::Player);
    EXPECT_EQ(rows[0].RacePoints, 20);
    EXPECT_EQ(rows[1].owner, Owner::Rival);
    EXPECT_EQ(rows[3].owner, Owner::Others);
    EXPECT_FALSE(rows[3].RacePoints);
}

TEST_F(Ranking, ADailyRaceHasAnObjectiveAndNoRival) {
    m_transition.LastRaceMode = RaceMode::DailyNormal;
    m_transition.DailyWinPosition = 3;
    const auto rows = Tell();
    EXPECT_EQ(rows[2].owner, Owner::Others);
    EXPECT_TRUE(rows[2].ReachesObjective);
    EXPECT_FALSE(rows[3].ReachesObjective);
    m_transition.LastRaceMode = RaceMode::RacingEvent;
    EXPECT_FALSE(Tell()[0].ReachesObjective);
}

} // namespace
} // namespace torvane
