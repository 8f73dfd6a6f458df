/*
 * Spins the daily wheel through mornings, changed clocks, backend faults and sudden ends, and
 * checks that each spin brings its prize exactly once. A prepared wheel has the same prize in all
 * its slots, so the outcome is known wherever it stops. Each prize carries its own counter, read
 * before and after the spin. How many spins were used follows from the saved gift days and the
 * paid spins left. The config and the memory have to be saved before the program begins anew, or
 * the new start would not find them.
 */
#include "app/tests/RankedRacesFixture.h"
#include "cards/rules/PackQueue.h"
#include "core/events/EventService.h"
#include "core/time/GameClock.h"
#include "engine/device/Store.h"
#include "engine/platform/Settings.h"
#include "events/rules/EventRequests.h"
#include "events/rules/PrizeWheel.h"
#include "events/screens/gifts/WheelSpinBanner.h"
#include "player/cards/GarageMemory.h"
#include "player/time/GiftMemory.h"

#include <numeric>

namespace torvane {
namespace {

using std::chrono::days;
using std::chrono::hours;

GiftMemory& Memory() { return System<UserService>().Part<GiftMemory>(); }

// The days' gifts over weeks, through the whole program and by taps.
class Gifts : public RankedRaces {
protected:
    // What goes on the wheel, how to count what he owns of it, and by how much that count grows
    // with one spin.
    struct Prize {
        CalendarReward reward;
        std::function<int()> count;
        int brings = 0;
    };

    Gifts() {
        // Returns a function and not a number, so that the balance is read at the moment of the
        // check.
        const auto balance = [](Currency::Type type) { return [type] { return Player().User.GetCurrency(type); }; };
        const auto jokers = [] {
            const std::vector<int32_t>& all = Player().Part<GarageMemory>().JokersPerCarCategory;
            return std::accumulate(all.begin(), all.end(), 0);
        };
        const auto liveries = [] { return static_cast<int>(Player().Part<GarageMemory>().OwnedLiveries.size()); };
        // The order matters: the first kSurePrizes entries are those that the test with sudden
        // ends uses. The packs are counted in cards, so two of them bring 2 * 9 = 18. The discount
        // at the end adds nothing that is counted, hence its 0 with a counter that should stand
        // still.
        prizes = {{{.CurrencyId = "SOFT", .Amount = 700}, balance(Currency::Type::Cash), 700},
                  {{.BoosterId = "BRONZE", .Amount = 2}, CountCards, 2 * kCardsInBronze},
                  {{.CurrencyId = "HARD", .Amount = 5}, balance(Currency::Type::Credits), 5},
                  {{.Amount = 3, .CardId = 4003}, [] { return CountOf(4003); }, 3},
                  {{.Amount = 2, .BlueprintId = 1014}, [] { return CountOf(1014); }, 2},
                  {{.Amount = 2, .JokerId = 102}, jokers, 2},
                  {{.LiveryId = kLivery}, liveries, 1},
                  {{.CurrencyId = "TRADETOKEN", .Amount = 1}, balance(Currency::Type::Tradetoken), 1},
                  {{.DiscountId = "Credits", .DiscountValue = 30}, liveries, 0}};
        // Without gift days the number of saved dates starts at 0, which the tests rely on when
        // they count them.
        Memory().GiftDays = {};
        Save();
    }

    // The request alone isn't enough, so some seconds pass for it to be carried out.
    static void Save() {
        Player().RequestSaveUser();
        World::Current().AdvanceFor(3);
    }
    static bool IsWheelOpen() { return World::Current().scenes.IsLoaded("WheelScene"); }
    static int CountGifts() { return static_cast<int>(Memory().GiftDays.WriteJson().AsArray().size()); }
    // All six at once.
    static void PutOnWheel(const CalendarReward& prize, bool isFree, days ahead = {}) {
        // The date lies ahead by as much as the clock is about to move, because the config is
        // written before the new day begins.
        WheelConfigData config{Now() + ahead, isFree, "Prepared", {}};
        for (int32_t slot = 0; slot < 6; ++slot) config.Entries.push_back({slot, "", 1, prize, slot});
        System<Settings>().SetString("WheelConfig", ToJson(config).Write());
        System<Settings>().Save();
    }
    // Past the offers of the day, and past cards that he hasn't seen yet.
    void ComeTo(std::string_view control) {
        PopupController& popups = System<PopupController>();
        // Each turn clears at most one popup and taps once on a pack, then looks whether the
        // control can be pressed. Several things lying on top of each other are thus cleared one
        // by one.
        WaitUntil(
            [&] {
                if (!popups.OpenedPanel().empty()) popups.ClosePopup();
                if (world.Find<PackOpeningPanel>()) Tap(world.screen.Size() / 2);
                return CanPress(control);
            },
            control, 90);
    }
    void Hold(double seconds = 1) {
        ComeTo("Pedal");
        // The place is read once and used for both press and release, so the finger doesn't wander
        // if the pedal moves.
        const Vector2 pedal = world.FindObject("Pedal")->Get<Rectangle>()->ScreenRect().Center();
        world.input.Press(pedal);
        world.AdvanceFor(seconds, kFrame);
        world.input.Release(pedal);
    }
    // From the open wheel back home. The cards that a prize may bring are looked at before the
    // wait, since they would otherwise stay on top.
    void Spin() {
        WaitUntil(IsWheelOpen, "the wheel");
        Hold();
        Press("WheelScreen/Collect", 20);
        world.AdvanceFor(2);
        LookAtAll();
        WaitUntil([] { return !IsWheelOpen(); }, "the way home");
    }
    // Among what the home tells of today.
    void GoToWheelByItsBanner() {
        Press("WheelScreen/Quit", 20);
        // The banner may be hidden at this moment, so it is looked up among inactive objects too
        // and its parent is switched on.
        world.Find<WheelSpinBanner>(SceneObject::Including::Inactive)->Object().Parent()->SetActive(true);
        ComeTo("EventBanners/WheelSpin");
        Press("EventBanners/WheelSpin");
    }

    // In the league of these players.
    static constexpr int kCardsInBronze = 9;
    static constexpr int kLivery = 101402;
    // Those that come from nowhere else stand first.
    std::vector<Prize> prizes;
    static constexpr int kSurePrizes = 7;
};

TEST_F(Gifts, EachMorningBringsOneSpinAndWhatItsPlateSays) {
    Player().User.SetCurrency(Currency::Tradetokens(0));
    for (int morning = 0; morning < 14; ++morning) {
        // Nine prizes for fourteen mornings, so mornings 9 to 13 begin again with the first five.
        const Prize& prize = prizes[static_cast<size_t>(morning) % prizes.size()];
        SCOPED_TRACE(Format("morning {0}: {1}", morning, ToJson(prize.reward).Write()));
        PutOnWheel(prize.reward, true, days{1});
        // Even mornings start the program anew and odd ones return to the running one, since the
        // wheel has to come up either way.
        if (morning % 2 == 0) {
            BeginAnew(true, days{1});
        } else {
            ComeBack(days{1});
        }
        if (morning % 3 == 0) GoToWheelByItsBanner();
        const int before = prize.count();
        Spin();
        EXPECT_EQ(prize.count() - before, prize.brings);
        EXPECT_FALSE(System<PrizeWheel>().IsFree());
        GoToHQ();
        EXPECT_FALSE(IsWheelOpen()) << "once a day";
    }
}

// Two hours every evening, each time one time zone further west: some of them go over midnight UTC. Then clocks that
// are wrong for one start.
TEST_F(Gifts, EachDateOnWhichHePlaysBringsOne) {
    // Half a century ago there were no cars to lend.
    expectsErrors = true;
    std::set<std::chrono::sys_days> dates;
    const auto play = [&] {
        const auto today = Today();
        SCOPED_TRACE(ToText(DateTime(today)));
        // The insertion succeeds only for a date that he hasn't played on yet, and only then is a
        // spin expected. On a known date the wheel must stay closed.
        if (dates.insert(today).second) Spin();
        LookAtAll();
        EXPECT_FALSE(IsWheelOpen());
        EXPECT_FALSE(System<PrizeWheel>().IsFree());
        EXPECT_EQ(CountGifts(), std::ssize(dates));
    };
    BeginAnew();
    for (int evening = 0; evening < 9; ++evening) {
        play();
        // Three hours here and eighteen below make 21, so each round begins three hours earlier in
        // the day than the last. Over nine rounds the two visits fall on either side of midnight
        // at some point.
        world.clock.SetUtcNow(Now() + hours{3});
        System<GameClock>().Start();
        GoToHQ();
        play();
        BeginAnew(true, hours{18});
    }
    for (const days wrong : {days{1}, days{30}, days{365}, days{-1}, days{-30}, days{-365}, days{-20000}}) {
        // There and back: for 30 days he plays today, then 30 days ahead, and the second step
        // returns the clock. The date he comes back to has had its gift already and must not bring
        // another.
        for (const days way : {wrong, -wrong}) {
            play();
            BeginAnew(true, way);
        }
    }
    play();
}

// Free spins and some that he has paid for, while the backend has its troubles and he taps on everything twice.
TEST_F(Gifts, EachSpinBringsItsPrizeWheneverTheProgramEnds) {
    constexpr int kPaid = 30;
    Memory().PaidWheelSpins = kPaid;
    // Grows by one for each spin, free or paid. With 3 gift days and 28 paid spins left it is 3 +
    // 30 - 28 = 5.
    const auto countSpins = [] { return CountGifts() + kPaid - Memory().PaidWheelSpins; };
    Random random(4);
    int next = 0;
    const Prize* prize = nullptr;
    std::set<const Prize*> given;
    for (int run = 0; run < 30; ++run) {
        // Liveries are counted by the size of the list, so this one has to be gone before it can
        // be won again and count as 1.
        std::erase(Player().Part<GarageMemory>().OwnedLiveries, kLivery);
        Save();
        const days away{random.Range(0, 2)};
        // What he has won before waits for him.
        if (!Memory().WheelSpin) {
            prize = &prizes[static_cast<size_t>(next++ % kSurePrizes)];
            // The spin is free only if the day he comes back on has no gift yet, otherwise a paid
            // one is used. A prize that is still waiting keeps its wheel, and prize then stays the
            // one of the run before.
            PutOnWheel(prize->reward, !Memory().GiftDays.Contains(Now() + away), away);
        }
        SCOPED_TRACE(Format("{0}: {1}", run, ToJson(prize->reward).Write()));
        BeginAnew(random.Range(0, 3) == 0, away);
        const int before = prize->count();
        const int spins = countSpins();
        if (!IsWheelOpen()) EventService::Raise(OnWheelWanted{});
        WaitUntil(IsWheelOpen, "the wheel");
        // A spin that was saved but not collected leads straight to the button, without another
        // turn of the pedal.
        ComeTo(Memory().WheelSpin ? "WheelScreen/Collect" : "Pedal");
        Faults() = {
            .failures = random.Range(0, 4), .lostAnswers = random.Range(0, 3), .delay = random.Range(0.0f, 2.0f)};
        if (!Memory().WheelSpin) Hold(random.Range(0.3f, 2.0f));
        for (int tap = 0; tap < 6; ++tap) {
            world.AdvanceFor(random.Range(0.0f, 1.5f), kFrame);
            TryPress("WheelScreen/Collect");
            // The second tap on the same spot, which must not collect twice.
            Tap(world.input.PointerPosition());
        }
        if (random.Range(0, 3) == 0) {
            Faults() = {};
            ComeBack();
        } else {
            BeginAnew(random.Range(0, 3) == 0);
        }
        const int used = countSpins() - spins;
        EXPECT_THAT(used, testing::AnyOf(0, 1));
        // Holds for both outcomes: an unused spin brings 0, and a used one brings the full prize,
        // such as 18 cards for the packs.
        EXPECT_EQ(prize->count() - before, used * prize->brings);
        if (used == 1) given.insert(prize);
    }
    // Makes sure that every sure prize was really won in some run, as runs without a spin would
    // pass the checks above too.
    EXPECT_EQ(given.size(), kSurePrizes);
}

TEST_F(Gifts, AGoldenSpinIsPaidForOnceWheneverTheProgramEnds) {
    // Takes today's free spin away, so that the wheel offers the one to be paid for.
    System<TodaysGift>().Take(Now());
    Save();
    Random random(2);
    int paid = 0;
    int spun = 0;
    for (int run = 0; run < 10; ++run) {
        SCOPED_TRACE(run);
        Tracked store;
        // Counts the purchases that were completed, to be compared with the spins at the end.
        System<Store>().purchased.Add(store, [&](const Store::Purchase&) { ++paid; });
        EventService::Raise(OnWheelWanted{});
        Press("WheelScreen/Again", 20);
        Tap(world.input.PointerPosition());
        // The program ends up to three seconds after the double tap, so it can fall before, during
        // or after the payment.
        world.AdvanceFor(random.Range(0.0f, 3.0f), kFrame);
        BeginAnew();
        // What he has paid for comes by itself.
        world.AdvanceFor(5);
        LookAtAll();
        // Two spins here would mean that the double tap or the new start had paid or granted
        // twice.
        EXPECT_THAT(Memory().PaidWheelSpins, testing::AnyOf(0, 1));
        if (Memory().PaidWheelSpins == 0) continue;
        ++spun;
        EventService::Raise(OnWheelWanted{});
        Spin();
        EXPECT_EQ(Memory().PaidWheelSpins, 0);
    }
    EXPECT_EQ(spun, paid);
    // Guards against a run of luck in which hardly any purchase went through and the equality
    // above says little.
    EXPECT_GT(spun, 3);
}

} // namespace
} // namespace torvane
