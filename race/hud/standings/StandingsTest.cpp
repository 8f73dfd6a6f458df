#include "race/hud/standings/RaceRankingEntry.h"
#include "race/model/RaceFixture.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using Owner = RaceRankingEntry::Owner;

class Ranking : public testing::Test, protected RaceFixture {
protected:
    Ranking() {
        EnterRace();
        m_model.StartMultiRace();
    }
    std::vector<RaceRankingEntry> Tell() const { return TellStandings(m_model, m_transition); }

    SceneTransitionController& m_transition = System<SceneTransitionController>();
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
