/*
 * Checks the rules of money against a simulated clock: the bounds of amounts, which changes count
 * as income, the sponsors' limit and its renewal, the return of trade tokens and the purchase of
 * liveries. Each test starts from the fixture's arrived player with four tokens and no cash, and
 * changes his record directly where it needs another situation.
 */
#include "engine/platform/Settings.h"
#include "player/PlayerEvents.h"
#include "player/PlayerFixture.h"
#include "player/cards/GarageMemory.h"
#include "player/money/MoneyMemory.h"
#include "player/money/Sponsorship.h"
#include "player/money/TradeTokens.h"

namespace torvane {
namespace {

using std::chrono::hours;
using std::chrono::minutes;

class Money : public PlayerTest {
protected:
    // Amounts are set after the arrival, which catches up tokens itself.
    Money() {
        Start();
        Arrive();
        user.SetCurrency(Currency::Tradetokens(4));
        user.SetCurrency(Currency::Cash(0));
    }
    // Gives a card whose stats are exactly those passed in, so a test can work out the capacity by
    // hand.
    void Equip(int32_t id, std::vector<CharacterStats> stats) {
        const auto card = player.GiveCard(id);
        card->ItemStats = std::move(stats);
        card->IsUsed = card->IsUsable = true;
    }
    int32_t Tokens() const { return economy.GetCurrency(Currency::Type::Tradetoken); }

    EconomyService& economy = System<EconomyService>();
    Sponsorship& sponsors = System<Sponsorship>();
    TradeTokens& tokens = System<TradeTokens>();
};

TEST_F(Money, StaysWithinItsBounds) {
    economy.AddCash(Currency::Cash(std::numeric_limits<int32_t>::max()));
    economy.AddCash(Currency::Cash(1000));
    EXPECT_EQ(economy.GetCurrency(Currency::Type::Cash), std::numeric_limits<int32_t>::max());
    EXPECT_FALSE(economy.Pay(Currency::Cash(-5)));
    // Leaves 10, so 11 is refused with 1 missing, and 10 empties the purse.
    EXPECT_TRUE(economy.Pay(Currency::Cash(std::numeric_limits<int32_t>::max() - 10)));
    EXPECT_FALSE(economy.Pay(Currency::Cash(11)));
    EXPECT_EQ(economy.Missing(Currency::Cash(11)), Currency::Cash(1));
    EXPECT_TRUE(economy.Pay(Currency::Cash(10)));
    EXPECT_EQ(economy.GetCurrency(Currency::Type::Cash), 0);
    // The count of a card stops at the same bound as money.
    const auto card = player.GiveCard(5801, std::numeric_limits<int32_t>::max());
    player.GiveCard(5801, 5);
    EXPECT_EQ(card->Count(), std::numeric_limits<int32_t>::max());
}

TEST_F(Money, OnlyWhatIsNewIsIncome) {
    struct News : Tracked {
        News() { System<EventService>().AddListener(*this, &News::Hear); }
        void Hear(const OnCurrencyChanged& news) {
            if (news.isIncome) income += news.newAmount - news.oldAmount;
            shown += news.isShown;
        }
        int32_t income = 0;
        int shown = 0;
    } news;
    // Three changes are heard: 100 as income and shown, 60 paid and not shown, 60 given back and
    // shown but not income. The empty amount after them raises nothing, so two are shown.
    economy.AddCash(Currency::Cash(100));
    EXPECT_TRUE(economy.Pay(Currency::Cash(60)));
    economy.GiveBack(Currency::Cash(60));
    economy.GiveBack({});
    EXPECT_EQ(economy.GetCurrency(Currency::Type::Cash), 100);
    EXPECT_EQ(news.income, 100);
    EXPECT_EQ(news.shown, 2);
}

TEST_F(Money, SponsorsPayUpToTheirLimit) {
    sponsors.AddCash(500);
    EXPECT_EQ(economy.GetCurrency(Currency::Type::Cash), 0) << "nobody has signed yet";
    Equip(5000, {{"Capacity", 4000.7f}, {"CAPACITY_MULTIPLIER", 10}});
    Equip(5801, {{"CAPACITY", 3000}, {"CAPACITY_MULTIPLIER", 15}});
    // 4000.7 is cut to 4000 before 3000 is added; 25 percent more on 7000 makes 8750. The key's
    // case doesn't matter.
    EXPECT_EQ(sponsors.GetSoftCurrencyCap(), 8750);
    // 8700 leaves room for 50, and the next 2000 are still paid in full. With the limit passed,
    // the third payment brings nothing.
    for (const int32_t expected : {8700, 10700, 10700}) {
        sponsors.AddCash(expected == 8700 ? 8700 : 2000);
        EXPECT_EQ(economy.GetCurrency(Currency::Type::Cash), expected);
    }
    // The window began while the clock was a month ahead.
    player.Part<MoneyMemory>().LastSoftCapReset += hours{30 * 24};
    // The start in the future is pulled back to now, which keeps what was earned and leaves the
    // window closed.
    EXPECT_EQ(sponsors.GetEarnableAmount(), 0);
    // Just over three hours later the window has been renewed, although it was dated a month
    // ahead.
    world.AdvanceFor(3 * 3600 + 61, 30);
    EXPECT_EQ(sponsors.GetEarnableAmount(), 8750);
}

TEST_F(Money, ANewWindowIsBoughtOnlyWithWhatIsThere) {
    MoneyMemory& memory = player.Part<MoneyMemory>();
    Equip(5000, {{"CAPACITY", 50000}});
    EXPECT_FALSE(sponsors.ConfirmRefreshCapacity()) << "nothing is used up";
    sponsors.AddCash(50000);
    // The price is 50 here: 49 credits aren't enough, and 60 leave 10.
    user.SetCurrency(Currency::Credits(49));
    EXPECT_FALSE(sponsors.ConfirmRefreshCapacity());
    user.SetCurrency(Currency::Credits(60));
    EXPECT_TRUE(sponsors.ConfirmRefreshCapacity());
    EXPECT_EQ(economy.GetCurrency(Currency::Type::Credits), 10);
    sponsors.AddCash(10);
    memory.HasFreeCapacityReset = true;
    // Without the pass the free reset doesn't count, and the 10 credits left can't pay for one.
    EXPECT_FALSE(sponsors.ConfirmRefreshCapacity()) << "only with the race pass";
    user.hasPurchasedRacePass = true;
    System<Settings>().SetInt("storedCash", 700);
    EXPECT_TRUE(sponsors.ConfirmRefreshCapacity());
    EXPECT_FALSE(memory.HasFreeCapacityReset);
    // The 700 held back are paid after the reset, on top of the 50000 and the 10 earned before it.
    EXPECT_EQ(economy.GetCurrency(Currency::Type::Cash), 50000 + 10 + 700) << "an earlier version has kept it back";
    EXPECT_EQ(System<Settings>().GetInt("storedCash"), 0);
}

TEST_F(Money, TokensComeBackOneAnHour) {
    player.Part<MoneyMemory>().LastToken = world.clock.UtcNow() - hours{50};
    // Going from 4 to 3 starts the hour now, so the 50 hours before bring nothing.
    EXPECT_TRUE(economy.Pay(Currency::Tradetokens(1)));
    world.AdvanceFor(1);
    EXPECT_EQ(Tokens(), 3) << "time at full stock doesn't count";
    // One second of the hour has gone, and the minutes left are rounded down.
    EXPECT_EQ(tokens.tokenTimerText(), "(59M)");
    world.AdvanceFor(3600, 10);
    EXPECT_EQ(Tokens(), 4);
    EXPECT_EQ(tokens.tokenTimerText(), "");

    EXPECT_TRUE(economy.Pay(Currency::Tradetokens(4)));
    // 190 minutes hold three whole hours, which a single frame makes up for.
    world.clock.SetUtcNow(world.clock.UtcNow() + minutes{190});
    world.Advance(0.02);
    EXPECT_EQ(Tokens(), 3) << "the game slept for three of them";
}

TEST_F(Money, TokensAreCaughtUpAtAnArrival) {
    MoneyMemory& memory = player.Part<MoneyMemory>();
    // Whole hours count: 150 minutes bring two and 59 none. The stock stops at 4 however long the
    // wait, and a time in the future brings nothing but is corrected to now or earlier.
    for (const auto& [amount, last, expected] :
         {std::tuple(1, minutes{150}, 3), std::tuple(1, minutes{59}, 1), std::tuple(0, minutes{9000}, 4),
          std::tuple(2, minutes{-600}, 2), std::tuple(4, minutes{600}, 4)}) {
        user.SetCurrency(Currency::Tradetokens(amount));
        memory.LastToken = world.clock.UtcNow() - last;
        tokens.CatchUpTokens();
        EXPECT_EQ(Tokens(), expected) << last.count();
        EXPECT_LE(memory.LastToken, world.clock.UtcNow());
    }
}

TEST_F(Money, ALiveryIsPaidOnce) {
    GarageMemory& memory = player.Part<GarageMemory>();
    user.SetCurrency(Currency::Credits(100));
    memory.PurchasedCars = {1014};
    EXPECT_FALSE(economy.BuyLivery(101403, Currency::Credits(101)));
    EXPECT_TRUE(economy.BuyLivery(101403, Currency::Credits(80)));
    // The 20 credits left would be enough, so it is ownership that refuses.
    EXPECT_FALSE(economy.BuyLivery(101403, Currency::Credits(20))) << "he has it";
    EXPECT_TRUE(economy.BuyLivery(101602, Currency::Credits(0)));
    EXPECT_EQ(economy.GetCurrency(Currency::Type::Credits), 20);
    EXPECT_THAT(memory.OwnedLiveries, testing::ElementsAre(101403, 101602));
    // The second livery is owned but not worn, as its car isn't among the purchased ones.
    EXPECT_THAT(memory.UsedLiveries, testing::ElementsAre(std::pair(1014, 101403)));
}

} // namespace
} // namespace torvane
