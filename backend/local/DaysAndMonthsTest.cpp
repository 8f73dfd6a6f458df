/*
 * Moves the world's clock about and checks what the backend makes of it: weekly offers, calendar
 * presents, days that begin and seasons that end. A load lets a day or a season begin, and the
 * next save tells that this load has arrived, so it matters in each test which loads are followed
 * by a save. A visit that is meant to count is written as Save(Load()).
 */
#include "backend/client/records/LiveryPricesStruct.h"
#include "backend/local/LocalBackendFixture.h"

namespace torvane {
namespace {

class DaysAndMonthsTest : public LocalBackendTest {};

TEST_F(DaysAndMonthsTest, OneDayAWeekSomeLiveriesCostLess) {
    int days = 0;
    for (int i = 0; i < 7; ++i) {
        world->clock.SetUtcNow(world->clock.UtcNow() + std::chrono::days{1});
        System<ContentDocuments>().RenewDates();
        const auto prices =
            ParseJson<LiveryPricesStruct>(Ask(Records::PreLoadUserFromBmb("ANDROID", "phone", "", "")).LiveryPrices);
        if (prices._liveryDiscounts.empty()) continue;
        ++days;
        // The price follows from the other two: 80 less 0.3 of it is 56.
        const auto& [livery, price] = *prices._liveryDiscounts.begin();
        EXPECT_EQ(std::tuple(livery, price.OriginalPrice, price.Discount, price.Price),
                  std::tuple(101602, 80, 0.3f, 56))
            << "the calendar's first";
    }
    EXPECT_EQ(days, 1);
}

TEST_F(DaysAndMonthsTest, PresentsComeRoundEveryWeek) {
    Save(Load());
    // BeginDay counts the day of the first save as 1, so the day after is 2 there and 1 in the
    // answer; a count of 8 shows as 0.
    for (const int expected : {1, 2, 3, 4, 5, 6, 0}) {
        world->clock.SetUtcNow(world->clock.UtcNow() + std::chrono::days{1});
        EXPECT_EQ(Ask(Records::PreLoadUserFromBmb("ANDROID", "phone", "", "")).CalendarDay, expected);
        Save(Load());
        EXPECT_EQ(Ask(Records::PreLoadUserFromBmb("ANDROID", "phone", "", "")).CalendarDay, expected);
    }
}

// Its answer may get lost, or the game ends before the player is at home.
TEST_F(DaysAndMonthsTest, ADayIsNewUntilALoadHasArrived) {
    Save(Load());
    const DateTime first = world->clock.UtcNow();
    // Day 1 raises the count and is then awaited. Day 2 begins while it still is, so it takes its
    // place without raising the count again.
    for (const int day : {1, 1, 2, 2}) {
        world->clock.SetUtcNow(first + std::chrono::days{day});
        const auto answer = Ask(Records::PreLoadUserFromBmb("ANDROID", "phone", "", ""));
        EXPECT_TRUE(FromJson<StoredPlayer>(answer.Player).DailyReset);
        EXPECT_EQ(answer.CalendarDay, 1) << "he hasn't seen its present";
    }
    world->clock.SetUtcNow(first);
    EXPECT_FALSE(Load().DailyReset) << "there he has been";
    world->clock.SetUtcNow(first + std::chrono::days{2});
    Save(Load());
    EXPECT_FALSE(Load().DailyReset);
}

// In every order in which wrong clocks show them.
TEST_F(DaysAndMonthsTest, DatesAndMonthsCountOnce) {
    const DateTime today = *ParseDate("2027-03-10 12:00:00");
    world->clock.SetUtcNow(today);
    StoredPlayer player = Load();
    player.TotalRacePoints = 700;
    player.HasPurchasedRacePass = true;
    Save(player);
    // The first Load may begin a day, the Save ends the waiting for it, and the second Load shows
    // what is left.
    const auto loadAt = [&](DateTime now) {
        world->clock.SetUtcNow(now);
        Save(Load());
        return Load();
    };
    // From noon, one hour stays on the same date, 24 reach the neighbouring days, 31 days the
    // neighbouring months, and 365 days 2028-03-09 and 2026-03-10.
    for (const int hours : {1, 24, 31 * 24, 365 * 24}) {
        const std::chrono::hours away{hours};
        for (const DateTime wrong : {today + away, today - away, DateTime()}) {
            EXPECT_FALSE(loadAt(wrong).DailyReset) << ToText(wrong);
            player = loadAt(today);
            EXPECT_FALSE(player.DailyReset) << ToText(wrong);
            EXPECT_EQ(std::tuple(player.Season, player.TotalRacePoints, player.HasPurchasedRacePass, player.NewSeason),
                      std::tuple(15, 700, true, false))
                << ToText(wrong);
        }
    }
}

TEST_F(DaysAndMonthsTest, ASeasonEndsOnceAndWaitsToBeSeen) {
    const auto loadAt = [&](const char* date) {
        world->clock.SetUtcNow(*ParseDate(date));
        return Load();
    };
    const auto confirm = [&](StoredPlayer player) {
        player.NewSeason = false;
        Save(player);
    };
    StoredPlayer player = loadAt("2027-03-10");
    player.TotalRacePoints = 700;
    // March is season 15, so this is a pass bought ahead for April, which ChangeSeason has to hand
    // over.
    player.LastRacepassPurchaseSeason = 16;
    Save(player);
    // Nothing is confirmed in between, so March's summary has to stay, whichever month follows.
    for (const char* date : {"2027-04-01", "2027-06-07", "2028-04-01"}) {
        player = loadAt(date);
        EXPECT_EQ(std::tuple(player.TotalRacePoints, player.NewSeason), std::tuple(0, true)) << date;
        EXPECT_EQ(std::pair(player.PrevSeasonInfo.SeasonId, player.PrevSeasonInfo.RacePoints), std::pair(15, 700));
        EXPECT_EQ(player.PrevSeasonInfo.PointsToStep, 200);
    }
    player = loadAt("2027-04-01");
    EXPECT_TRUE(player.HasPurchasedRacePass) << "bought for this month already";
    player.TotalRacePoints = 300;
    confirm(player);
    EXPECT_FALSE(loadAt("2027-04-02").NewSeason);
    EXPECT_EQ(loadAt("2027-03-31").TotalRacePoints, 700);
    EXPECT_FALSE(loadAt("2027-04-03").NewSeason) << "March has been paid";
    // June 2027 and April 2028 were only looked at and have no points, so April 2027 is the latest
    // season that is still owed.
    player = loadAt("2031-07-01");
    EXPECT_EQ(std::pair(player.PrevSeasonInfo.SeasonId, player.PrevSeasonInfo.RacePoints), std::pair(16, 300));
    confirm(player);
    EXPECT_TRUE(loadAt("2031-08-01").NewSeason) << "a month without a race ends too";
}

} // namespace
} // namespace torvane
