/*
 * Checks the racing events of the local backend through its clients: which one runs on which day,
 * how a score is ranked and its rewards claimed, and how the other teams' results grow. The
 * answers follow from the simulated clock and from what was saved before, so a test that needs
 * another day moves the clock first and then asks.
 */
#include "backend/client/LeaderboardsClient.h"
#include "backend/client/RacingEventsClient.h"
#include "backend/client/TimedRacesMicroserviceClient.h"
#include "backend/local/LocalBackendFixture.h"

namespace torvane {
namespace {

using Events = RacingEventsClient;
using std::chrono::days;
using std::chrono::hours;
using std::chrono::sys_days;
using testing::SizeIs;

constexpr sys_days Day(int year, unsigned month, unsigned day) {
    return std::chrono::year{year} / std::chrono::month{month} / std::chrono::day{day};
}
// The weekday matters: a weekend event begins at this midnight and ends two days later.
constexpr sys_days kSaturday = Day(2026, 6, 6);

class RacingEvents : public LocalBackendTest {
protected:
    RacingEvents() {
        // Ten hours into that event, so a test may take `running.at(0)` without moving the clock
        // first.
        world->clock.SetUtcNow(kSaturday + hours{10});
        player = Load();
        Save(player);
    }
    std::vector<RankEntry> Board(const std::string& id) { return Ask(LeaderboardsClient::GetBoard(id, 0, 1000)); }

    StoredPlayer player;
};

TEST_F(RacingEvents, OneRunsAtATimeAndTheNextIsKnown) {
    std::string running;
    for (DateTime now = Day(2026, 1, 1); now < Day(2027, 1, 1); now += hours{24}) {
        world->clock.SetUtcNow(now);
        const auto events = Ask(Events::GetEvents()).running;
        ASSERT_LE(events.size(), 1U);
        // One character a day: a dash when nothing runs, else the first letter of the event's
        // first rule.
        running += events.empty() ? "-" : events[0].allPhases[0].rules[0].value.substr(0, 1);
        const auto next = ParseDate(Ask(TimedRacesMicroserviceClient::GetNextWeekEventDate()));
        // Strictly later than now, so an event that begins at this very midnight isn't the next
        // one.
        ASSERT_TRUE(next && *next > now && *next <= now + days{7}) << ToText(now);
    }
    // From Thursday the 1st on: the rookies, weekends, a day in the middle of the week, and the month's own event.
    EXPECT_EQ(running.substr(0, 21), "RREE--DRREE--DRREEAAA");
    for (const char event : std::string("AMG")) EXPECT_EQ(std::ranges::count(running, event), 12) << event;
}

TEST_F(RacingEvents, AScoreIsRankedClaimedAndToldMuchLater) {
    const RacingEventView event = Ask(Events::GetEvents()).running.at(0);
    EXPECT_EQ(event.endTime, kSaturday + days{2});
    ASSERT_THAT(event.scoreRewards, SizeIs(4));
    Ask(Events::SetScore(event.id, 90, {{"UserName", "SOL"}, {"TotalTime", "5000000"}}));
    const RankEntry own = Ask(LeaderboardsClient::GetEntry(event.leaderboardId, backend->PlayerId()));
    EXPECT_EQ(own.score, 90);
    EXPECT_GT(own.rank, 0);
    const auto claimed = [](const RacingEventView& view) {
        return std::ranges::count(view.scoreRewards, true, &RacingEventView::ScoreReward::claimed);
    };
    EXPECT_EQ(claimed(event), 0);
    // Claimed twice on purpose: the second call has to leave the same two of the four rewards
    // claimed.
    for (int i = 0; i < 2; ++i) EXPECT_EQ(claimed(Ask(Events::ClaimRewards(event.id))), 2);

    world->clock.SetUtcNow(kSaturday + days{40});
    const RacingEventList later = Ask(Events::GetEvents());
    ASSERT_THAT(later.done, SizeIs(1));
    EXPECT_EQ(later.done[0].id, event.id);
    EXPECT_EQ(claimed(later.done[0]), 2);
    // The clock stands at 16 July 2026, so an event of 2030 hasn't begun, and a score for it has
    // to be refused.
    EXPECT_FALSE(Wait(MSCallHelper::SecureRequest(Events::SetScore("GrandTour.2030-01-17", 1, {}), false, 1)));
}

TEST_F(RacingEvents, WhoeverBeginsAnewHasClaimedNothing) {
    const std::string event = Ask(Events::GetEvents()).running.at(0).id;
    Ask(Events::SetScore(event, 90, {}));
    EXPECT_TRUE(Ask(Events::ClaimRewards(event)).scoreRewards.at(0).claimed);
    // The event is still running, so it's the reset that has to take the claim away.
    Ask(Records::ResetPlayerCurrent());
    EXPECT_FALSE(Ask(Events::GetEvents()).running.at(0).scoreRewards.at(0).claimed);
}

TEST_F(RacingEvents, OtherTeamsOnlyRiseAndStandStillInTheEnd) {
    for (const sys_days begin : {kSaturday, Day(2026, 6, 18), Day(2026, 6, 10)}) {
        world->clock.SetUtcNow(begin + hours{1});
        const RacingEventView event = Ask(Events::GetEvents()).running.at(0);
        std::map<int64_t, RankEntry> before;
        for (DateTime now = begin; now < event.endTime + hours{30}; now += hours{3}) {
            world->clock.SetUtcNow(now);
            const auto board = Board(event.leaderboardId);
            for (const RankEntry& entry : board) {
                RankEntry& last = before[entry.playerId];
                EXPECT_GE(entry.score, last.score);
                // The first look after the end is compared with the last one up to it. For the
                // weekend event, 48 hours in steps of three, that one falls exactly on the end.
                if (now > event.endTime) EXPECT_EQ(entry.stats, last.stats);
                last = entry;
            }
            // Negated scores put the better team first, and the shorter time decides between
            // equals: 90 points in 5000 come before 90 in 6000. With `>=` a full tie fails as
            // well.
            const auto isBehind = [](const RankEntry& one, const RankEntry& other) {
                return std::pair(-one.score, std::stoi(one.Stat("TotalTime"))) >=
                       std::pair(-other.score, std::stoi(other.Stat("TotalTime")));
            };
            EXPECT_EQ(std::ranges::adjacent_find(board, isBehind), board.end()) << "two teams share a place";
        }
        EXPECT_GT(before.size(), 100U);
    }
}

// By results like those of the other teams: two tries in each race, and the better one counts.
TEST_F(RacingEvents, APlayerWhoDrivesEachRaceTwiceStandsInTheMiddleOfHisLeague) {
    world->clock.SetUtcNow(kSaturday + days{3});
    const std::vector<int> points{30, 26, 22, 20, 16, 14, 12, 10, 8, 6, 5, 4, 3, 0};
    Random random(1);
    const auto drive = [&] {
        const int first = random.Range(0, 14);
        // Two different places of one race: the offset runs from 1 to 13, so it can't come round
        // to the first. With `first` 12 and an offset of 5 the second is 17 % 14 = 3, which gives
        // 3 + 20 points.
        return points.at(first) + points.at((first + random.Range(1, 14)) % 14);
    };
    int sum = 0;
    for (int i = 0; i < 5000; ++i) sum += std::max(drive(), drive());
    // 5000 races over 1000 make the average for a series of five.
    const int score = sum / 1000;
    for (const int leaguePoints : {0, 900, 2900, 4500, 9000}) {
        player.LeaguePoints = leaguePoints;
        Save(player);
        const auto board = Board("eventLeague.EnduranceSeries.2026-06-06");
        const auto ahead = std::ranges::count_if(board, [&](const RankEntry& team) { return team.score > score; });
        const double place = static_cast<double>(ahead) / static_cast<double>(board.size());
        EXPECT_GT(place, 1.0 / 3) << leaguePoints << ", " << score;
        EXPECT_LT(place, 2.0 / 3) << leaguePoints << ", " << score;
    }
}

} // namespace
} // namespace torvane
