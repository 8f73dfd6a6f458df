/*
 * Plays the wheel's daily and paid spins through restarts, nights and faulty answers, and compares
 * what the player owns before and after. A test first stores a wheel on which the six slots hold
 * the same prize, so the outcome is known whichever slot wins. Then it starts the program anew or
 * lets it sleep, spins by holding the pedal, and counts. Balances are read after the restart and
 * before the spin, so that only the spin can change them.
 */
#include "app/RankedRaces.h"
#include "cards/rules/PackQueue.h"
#include "core/events/EventService.h"
#include "events/rules/PrizeWheel.h"
#include "ui/common/home/HomeEvents.h"

#include <numeric>

namespace torvane {
namespace {

using std::chrono::days;
using std::chrono::hours;

// The days' gifts over weeks, through the whole program and by taps.
class Gifts : public RankedRaces {
protected:
    Gifts() {
        // Starts without any gift days. The save is requested and given three seconds, since the
        // tests go on to restart the program.
        Player().GiftDays = {};
        System<UserService>().RequestSaveUser();
        World::Current().AdvanceFor(3);
    }

    static bool IsWheelOpen() { return World::Current().scenes.IsLoaded("WheelScene"); }
    // All six at once.
    static void PutOnWheel(const CalendarReward& prize, bool isFree, days ahead = {}) {
        // The date is counted from the present clock. A test that is about to move the clock on by
        // a day passes days{1}, so that the wheel is dated for the morning that follows.
        WheelConfigData config{World::Current().clock.UtcNow() + ahead, isFree, "Prepared", {}};
        for (int32_t slot = 0; slot < 6; ++slot) config.Entries.push_back({slot, "", 1, prize, slot});
        System<Settings>().SetString("WheelConfig", ToJson(config).Write());
        System<Settings>().Save();
    }
    void Hold(double seconds = 1) {
        // The place of the pedal is read only once nothing covers it, and is kept for the release,
        // so press and release hit the same point.
        WaitUntil([this] { return Obstacle("Pedal").empty(); }, "the pedal");
        const Vector2 pedal = World::Current().FindObject("Pedal")->Get<Rectangle>()->ScreenRect().Center();
        World::Current().input.Press(pedal);
        World::Current().AdvanceFor(seconds, kFrame);
        World::Current().input.Release(pedal);
    }
    void Spin() {
        WaitUntil(IsWheelOpen, "the wheel");
        Hold();
        Press("WheelScreen/Collect", 20);
        World::Current().AdvanceFor(2);
        LookAtAll();
        WaitUntil([] { return !IsWheelOpen(); }, "the way home");
    }
    // The phone keeps the program over night.
    void Sleep() {
        // The clock jumps while the program is out of focus, so it meets the new day on its
        // return, as a phone would after a night.
        World::Current().SetFocus(false);
        World::Current().clock.SetUtcNow(World::Current().clock.UtcNow() + days{1});
        World::Current().SetFocus(true);
        AwaitHome();
    }
};

TEST_F(Gifts, EachMorningBringsOneSpinAndWhatItsPlateSays) {
    struct Prize {
        CalendarReward reward;
        std::function<int()> count;
        // By how much count has to grow through one spin.
        int brings = 0;
    };
    const auto balance = [](Currency::Type type) { return [type] { return Player().GetCurrency(type); }; };
    // Summed over the categories, so the test needn't know to which of them a joker belongs.
    const auto jokers = [] {
        const std::vector<int32_t>& all = Player().JokersPerCarCategory;
        return std::accumulate(all.begin(), all.end(), 0);
    };
    const auto liveries = [] { return static_cast<int>(Player().ownedLiveries.size()); };
    // The discount adds nothing that is counted here, so its row watches the liveries and expects
    // them to grow by 0.
    const std::vector<Prize> prizes{{{.CurrencyId = "SOFT", .Amount = 700}, balance(Currency::Type::Cash), 700},
                                    {{.BoosterId = "BRONZE", .Amount = 2}, CountCards, 2},
                                    {{.CurrencyId = "HARD", .Amount = 5}, balance(Currency::Type::Credits), 5},
                                    {{.Amount = 3, .CardId = 4003}, [] { return CountOf(4003); }, 3},
                                    {{.CurrencyId = "TRADETOKEN", .Amount = 1}, balance(Currency::Type::Tradetoken), 1},
                                    {{.Amount = 2, .JokerId = 102}, jokers, 2},
                                    {{.LiveryId = 101402}, liveries, 1},
                                    {{.DiscountId = "Credits", .DiscountValue = 30}, liveries, 0}};
    Player().SetCurrency(Currency::Tradetokens(0));
    for (int morning = 0; morning < 14; ++morning) {
        // Eight prizes for fourteen mornings: morning 8 begins again with the first, and the last
        // morning, 13, brings the sixth.
        const Prize& prize = prizes[static_cast<size_t>(morning) % prizes.size()];
        SCOPED_TRACE(Format("morning {0}: {1}", morning, ToJson(prize.reward).Write()));
        // Stored before the night, as the program may read the wheel as soon as the new day
        // starts.
        PutOnWheel(prize.reward, true, days{1});
        if (morning % 2 == 0) {
            BeginAnew(true, days{1});
        } else {
            Sleep();
        }
        const int before = prize.count();
        Spin();
        // For packs the growth is cut down to the expected number: 10 new cards count as 2 and
        // pass, while a single one stays 1 and fails. Other prizes have to match exactly.
        const int won = prize.count() - before;
        // How many cards a pack holds is another test's.
        EXPECT_EQ(prize.reward.BoosterId.empty() ? won : std::min(won, prize.brings), prize.brings);
        EXPECT_FALSE(System<PrizeWheel>().IsFree());
        GoToHQ();
        EXPECT_FALSE(IsWheelOpen()) << "once a day";
    }
}

// With spins that he has paid for, whose prizes are all the same.
TEST_F(Gifts, EachSpinBringsItsPrizeWheneverTheProgramEnds) {
    const std::vector<CalendarReward> prizes{{.CurrencyId = "SOFT", .Amount = 100}, {.Amount = 3, .CardId = 4003}};
    // With the day's gift taken beforehand, the spins have to come out of the paid ones, which is
    // what the test counts.
    System<DailyGift>().Take(World::Current().clock.UtcNow());
    Player().PaidWheelSpins = 30;
    System<UserService>().RequestSaveUser();
    World::Current().AdvanceFor(3);
    // The fixed seed repeats the same run of choices. One more draw anywhere in the loop shifts
    // those that follow.
    Random random(4);
    for (int run = 0; run < 30; ++run) {
        SCOPED_TRACE(run);
        // The upper bound is left out: Range(0, 2) gives 0 or 1, the two valid indices.
        PutOnWheel(prizes[static_cast<size_t>(random.Range(0, 2))], false);
        BeginAnew(random.Range(0, 3) == 0);
        const int cash = Cash();
        const int cards = CountOf(4003);
        const int spins = Player().PaidWheelSpins;
        if (!IsWheelOpen()) EventService::Raise(OnWheelWanted{});
        WaitUntil(IsWheelOpen, "the wheel");
        World::Current().AdvanceFor(1);
        const auto config = System<PrizeWheel>().GetOrLoadConfig();
        WaitUntil([&] { return config.IsDone(); }, "the prizes");
        // Read from the wheel's own config. The first entry speaks for whichever slot wins, as
        // they share one prize.
        const CalendarReward prize = config.Result().Entries.front().Reward;
        // Set only after the config has come, so that its loading above isn't what fails.
        Faults() = {
            .failures = random.Range(0, 4), .lostAnswers = random.Range(0, 3), .delay = random.Range(0.0f, 2.0f)};
        // A spin that is already drawn only waits to be collected. A short hold may not start one
        // at all, which is why no spin used is a valid end too.
        if (!Player().WheelSpin) Hold(random.Range(0.3f, 2.0f));
        for (int tap = 0; tap < 6; ++tap) {
            World::Current().AdvanceFor(random.Range(0.0f, 1.5f), kFrame);
            if (Obstacle("WheelScreen/Collect").empty()) Press("WheelScreen/Collect");
            Tap(World::Current().input.PointerPosition());
        }
        // Cuts the spin off wherever the random waits and taps have brought it. Afterwards payment
        // and prize must agree: one spin used brings 100 cash or 3 cards, none used brings
        // nothing.
        BeginAnew(random.Range(0, 3) == 0);
        const int used = spins - Player().PaidWheelSpins;
        EXPECT_THAT(used, testing::AnyOf(0, 1));
        EXPECT_EQ(Cash() - cash, used * (prize.CardId == 0 ? 100 : 0));
        EXPECT_EQ(CountOf(4003) - cards, used * (prize.CardId == 0 ? 0 : 3));
    }
    // Guards against a test that passes because nothing was ever spun: fewer than 25 of 30 left
    // means at least 6 used.
    EXPECT_LT(Player().PaidWheelSpins, 25);
}

} // namespace
} // namespace torvane
