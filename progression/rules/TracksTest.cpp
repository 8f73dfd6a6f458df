/*
 * Checks three rules of the progression: which milestones become rows, where marks are placed on
 * the road, and in which order celebrations come. The rows are written out as one text per league,
 * so a wrong order or omission shows in a single comparison. The tests of celebrations work on a
 * queue and a `moment`, which a test changes to play a later state of the player.
 */
#include "progression/rules/CelebrationQueue.h"
#include "progression/rules/RoadMark.h"
#include "progression/rules/TrackRow.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

// Five leagues of two divisions with a step between them. All steps are claimed but the second league's.
std::vector<NewLeagueMilestonesContent> Season() {
    std::vector<NewLeagueMilestonesContent> season;
    const auto add = [&](const std::string& id, LeagueType league) {
        NewLeagueMilestonesContent milestone;
        milestone.id = id;
        milestone.leagueType = league;
        // The points run -1, 9, 19 and so on, ten apart in the order of adding, up to 159 for the
        // last.
        milestone.pointsValue = static_cast<int32_t>(season.size()) * 10 - 1;
        milestone.isClaimed = id != "L2D2_step1";
        season.push_back(milestone);
    };
    add("Starter", LeagueType::LEAGUE_4);
    for (int rank = 1; rank <= 5; ++rank) {
        for (const char* place : {"D2", "D2_step1", "D1"}) {
            // Rank 1 casts to 5, which is LEAGUE_4, and rank 5 to 1, which is LEAGUE_0: the enum's
            // values are one above the numbers in its names.
            add("L" + std::to_string(rank) + place, static_cast<LeagueType>(6 - rank));
        }
    }
    add("Fake6500", LeagueType::LEAGUE_0);
    return season;
}

TEST(TrackRows, ShowThePlayersLeagueAndWhatWaitsBelow) {
    for (const auto& [league, expected] : std::vector<std::pair<LeagueType, std::string>>{
             {LeagueType::LEAGUE_4, "Starter L1D2 L1D2_step1 L1D1 (L2D2) (L3D2) (L4D2) (L5D2) Fake6500 "},
             {LeagueType::LEAGUE_3, "Starter (L1D2) L2D2 L2D2_step1 L2D1 (L3D2) (L4D2) (L5D2) Fake6500 "},
             {LeagueType::LEAGUE_2, "Starter (L1D2) (L2D2) L2D2_step1 L3D2 L3D2_step1 L3D1 (L4D2) (L5D2) Fake6500 "},
             {LeagueType::LEAGUE_1, "Starter (L1D2) (L2D2) L2D2_step1 (L3D2) L4D2 L4D2_step1 L4D1 (L5D2) Fake6500 "},
             {LeagueType::LEAGUE_0, "Starter (L1D2) (L2D2) L2D2_step1 (L3D2) (L4D2) L5D2 L5D2_step1 L5D1 Fake6500 "}}) {
        std::string shown;
        int32_t below = -1;
        for (const TrackRow& row : MakeLeagueRows(Season(), league)) {
            // Parentheses mark a row that stands for a whole closed league.
            shown += row.look == TrackRow::Look::ClosedLeague ? "(" + row.id + ") " : row.id + " ";
            // Each row has to begin at the points of the row shown before it, whatever was left
            // out between them.
            EXPECT_EQ(row.previousPoints, below) << row.id;
            below = row.points;
        }
        EXPECT_EQ(shown, expected);
    }
}

TEST(TrackRows, FillFromTheRowBelow) {
    const TrackRow row{.points = 500, .previousPoints = 300};
    for (const auto& [points, share] : {std::pair(0, 0.0f), {300, 0.0f}, {400, 0.5f}, {500, 1.0f}, {900, 1.0f}}) {
        EXPECT_EQ(row.Share(points), share) << points;
    }
    // A row without extent must not divide by zero: it is full at its own points and empty below.
    const TrackRow start{.points = -1, .previousPoints = -1};
    EXPECT_EQ(start.Share(-1), 1);
    EXPECT_EQ(start.Share(-2), 0);
}

TEST(RoadMarks, StandInOrderBesideEachOther) {
    struct Case {
        std::vector<float> shares;
        std::vector<float> places;
    };
    // Room 100 less a height of 20 leaves 80 for the shares, so 0.5 lands on 40. In the last case
    // six marks need 120, and the first two share the place 0.
    for (const auto& [shares, places] : std::vector<Case>{{{0.5f}, {40}},
                                                          {{0.1f, 0.9f}, {8, 72}},
                                                          {{0.55f, 0.5f}, {60, 40}},
                                                          {{0, 0.1f}, {0, 20}},
                                                          {{1, 0.9f, 0.95f}, {80, 40, 60}},
                                                          {{0, 0, 0, 0, 0, 1}, {0, 0, 20, 40, 60, 80}}}) {
        std::vector<float> found(shares.size());
        std::vector<RoadMark> marks;
        // `found` already has its full size, so the pointers into it stay good, and the results
        // come in the order of the shares as given, not as sorted.
        for (size_t i = 0; i < shares.size(); ++i) marks.push_back({shares[i], 20, &found[i]});
        PlaceMarks(marks, 100);
        EXPECT_THAT(found, testing::Pointwise(testing::FloatNear(0.001f), places));
    }
}

class Celebrations : public testing::Test {
protected:
    // "L" and "D" by kind, "-" for none.
    std::string Next() {
        const auto next = queue.Next(moment);
        if (!next) return "-";
        return next->kind == Celebration::Kind::LevelUp ? "L" : "D" + next->division;
    }
    void AddDivision(const char* id) { queue.Add({Celebration::Kind::DivisionUp, id}); }

    CelebrationQueue queue;
    CelebrationQueue::Moment moment{.level = 2, .hasLevelReward = true};
};

TEST_F(Celebrations, ComeTheNewestFirst) {
    AddDivision("1");
    // A celebration made from defaults counts as a level up.
    queue.Add({});
    AddDivision("2");
    EXPECT_EQ(Next(), "L");
    EXPECT_TRUE(queue.HasNext(moment));
    // The newer division comes and the older one doesn't follow: nothing is left for this moment.
    EXPECT_EQ(Next(), "D2");
    EXPECT_FALSE(queue.HasNext(moment));
}

TEST_F(Celebrations, OfLevelsComeOnceAndOnlyWhileTheirRewardWaits) {
    const auto ask = [&] {
        AddDivision("1");
        queue.Add({});
        return Next();
    };
    EXPECT_EQ(ask(), "L");
    EXPECT_EQ(ask(), "D1") << "the level was celebrated, and blocks nothing";
    // Level 3 hasn't been celebrated yet, but without a waiting reward its entry is passed over
    // for the division.
    moment.level = 3;
    moment.hasLevelReward = false;
    EXPECT_EQ(ask(), "D1") << "the player has collected it meanwhile";
    moment.hasLevelReward = true;
    // With the reward waiting again, the same level now goes before the division.
    EXPECT_EQ(ask(), "L");
}

} // namespace
} // namespace torvane
