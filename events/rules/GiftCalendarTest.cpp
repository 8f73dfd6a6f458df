/*
 * Checks that a calendar week names the rewards of its current day, and that claiming them shares
 * one daily gift with the prize wheel. The first test asks a week directly. The second lays the
 * week into TodaysGift and claims as the player would, after the clock, the player and the gift
 * have been started in that order.
 */
#include "events/rules/GiftCalendar.h"
#include "player/PlayerFixture.h"
#include "player/time/GiftMemory.h"

namespace torvane {
namespace {

using testing::ElementsAre;

const CalendarWeek kWeek{.Days = {{{{.CurrencyId = "SOFT", .Amount = 100}}},
                                  {{{.BoosterId = "GOLD"}, {.DiscountId = "Credits", .DiscountValue = 20}}}}};

TEST_F(PlayerTest, TheCalendarOwesWhatItsDayPromises) {
    CalendarWeek week = kWeek;
    EXPECT_THAT(GiftsOfToday(week), ElementsAre(Reward::Money(Currency::Cash(100))));
    // CurrentDay counts from zero, so 1 is the second of the two days, while 2 and -1 lie outside
    // and throw.
    week.CurrentDay = 1;
    EXPECT_THAT(GiftsOfToday(week), ElementsAre(Reward::Booster("GOLD"), Reward::Discount("Credits", 20)));
    for (const int32_t missing : {2, -1}) {
        week.CurrentDay = missing;
        EXPECT_THROW(GiftsOfToday(week), std::out_of_range) << missing;
    }
}

TEST_F(PlayerTest, TheCalendarAndTheWheelGiveOneGiftADay) {
    System<GameClock>().Start();
    Start();
    Arrive();
    System<TodaysGift>().Arrive();
    System<TodaysGift>().Calendar = kWeek;
    const int32_t cash = user.GetCurrency(Currency::Type::Cash);
    const auto claim = [this] {
        const Task<bool> claimed = ClaimCalendarGift();
        world.AdvanceFor(1);
        return claimed.Result();
    };
    // A spin that waits is enough to hold back the calendar, even one without a winner or a
    // config.
    player.Part<GiftMemory>().WheelSpin.emplace();
    EXPECT_FALSE(claim()) << "his prize waits at the wheel";
    player.Part<GiftMemory>().WheelSpin.reset();
    EXPECT_TRUE(claim());
    EXPECT_FALSE(claim());
    EXPECT_FALSE(HasCalendarGift());
    // Of the three claims one has paid, hence 100 and not 200.
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), cash + 100);
}

} // namespace
} // namespace torvane
