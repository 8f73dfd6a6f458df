/*
 * Drives the wheel through loading, spinning and collecting against a test backend and a clock
 * that the tests move. The fixture starts the game once in its constructor, and StartAgain can be
 * called later to play a restart, after which the player's state has to come back from what was
 * saved. Wait moves the clock on and then reads a task's result, so the task must finish within
 * that time.
 */
#include "engine/platform/Settings.h"
#include "events/rules/PrizeWheel.h"
#include "player/PlayerFixture.h"
#include "player/time/GiftMemory.h"

namespace torvane {
namespace {

using std::chrono::days;

class PrizeWheelTest : public PlayerTest {
protected:
    PrizeWheelTest() { StartAgain(); }

    // A game that has ended without a word: only what the backend has is left.
    void StartAgain() {
        System<GameClock>().Start();
        Start();
        Arrive();
        System<TodaysGift>().Arrive();
        world.AdvanceFor(2);
    }
    template <class T>
    T Wait(const Task<T>& task) {
        world.AdvanceFor(15);
        return task.Result();
    }
    WheelConfigData Load() { return Wait(wheel.GetOrLoadConfig()); }
    // Prizes of which all are the same.
    WheelConfigData Only(const CalendarReward& prize) {
        // Whichever slot is drawn then, the reward is known, so the tests needn't steer the random
        // numbers.
        WheelConfigData config = Load();
        for (WheelEntryData& entry : config.Entries) entry.Reward = prize;
        return config;
    }
    int32_t Cash() const { return user.GetCurrency(Currency::Type::Cash); }

    PrizeWheel& wheel = System<PrizeWheel>();
};

TEST_F(PrizeWheelTest, OneSpinADayIsFreeAndOthersArePaidFor) {
    GiftMemory& memory = player.Part<GiftMemory>();
    const int32_t cash = Cash();
    ASSERT_TRUE(wheel.Spin(Only({.CurrencyId = "SOFT", .Amount = 100})));
    EXPECT_FALSE(wheel.CanSpin()) << "the prize comes first";
    EXPECT_EQ(Cash(), cash);
    EXPECT_TRUE(Wait(wheel.CollectSelectedReward()));
    EXPECT_EQ(Cash(), cash + 100);
    EXPECT_FALSE(Wait(wheel.CollectSelectedReward()));

    const JsonValue prizes = ToJson(Load().Entries);
    // The free spin has been used by now, so Load brings a config for paid spins, and without any
    // of those Spin refuses it.
    WheelConfigData golden = Only({.CurrencyId = "SOFT", .Amount = 1000});
    EXPECT_FALSE(golden.Free);
    EXPECT_FALSE(wheel.Spin(golden));
    memory.PaidWheelSpins = 2;
    // Paid spins are there now, but the config claims to be free while IsFree() is false, and that
    // mismatch alone stops the spin.
    golden.Free = true;
    EXPECT_FALSE(wheel.Spin(golden)) << "those are for the free spin";
    golden.Free = false;
    EXPECT_TRUE(wheel.Spin(golden));
    EXPECT_TRUE(Wait(wheel.CollectSelectedReward()));
    // 100 from the free spin and 1000 from the paid one. Settling the latter takes the paid spins
    // from 2 to 1.
    EXPECT_EQ(Cash(), cash + 1100);
    EXPECT_EQ(memory.PaidWheelSpins, 1);
    EXPECT_NE(ToJson(Load().Entries), prizes) << "others are there for the next one";
}

TEST_F(PrizeWheelTest, WhatIsWonStaysWonWhateverHappens) {
    const WheelConfigData config = Load();
    const int32_t won = wheel.Spin(config)->SlotIndex;
    // Hardly any time passes before the restart, so the prize survives only because Spin saves at
    // once.
    world.Advance(0.02);
    world.clock.SetUtcNow(world.clock.UtcNow() + days{3});
    StartAgain();
    ASSERT_TRUE(wheel.Won());
    EXPECT_EQ(wheel.Won()->Winner, won);
    EXPECT_EQ(ToJson(Load().Entries), ToJson(config.Entries)) << "he finds it where he left it";
    // The slot number serves as a position in Entries here, which needs slots numbered from 0 in
    // their order.
    player.Part<GiftMemory>().WheelSpin->Config.Entries[static_cast<size_t>(won)].Reward = {.BoosterId = "GOLD",
                                                                                            .Amount = 2};
    backend->failures = 100;
    // Settle hasn't run when the draw fails, so the spin is still there for another try.
    EXPECT_FALSE(Wait(wheel.CollectSelectedReward()));
    EXPECT_TRUE(wheel.Won()) << "the draw has failed";
    backend->failures = 0;
    backend->answers["DrawBooster"] = R"({"DrawnItems": [4003]})";
    const int32_t copies = player.Inventory.GetItemById(4003)->Count();
    world.AdvanceFor(20);
    // Both calls see the waiting prize before either has settled it. One gets true, and the two
    // copies are those of Amount = 2; four would mean that both had paid.
    const Task<bool> first = wheel.CollectSelectedReward();
    const Task<bool> second = wheel.CollectSelectedReward();
    EXPECT_NE(Wait(first), Wait(second)) << "a double tap";
    EXPECT_EQ(player.Inventory.GetItemById(4003)->Count(), copies + 2);
    // Settle took the gift for the spin's date, three days back, so today's is untouched.
    EXPECT_TRUE(wheel.IsFree()) << "that was the gift of another day";
    StartAgain();
    EXPECT_FALSE(wheel.Won());
    EXPECT_TRUE(wheel.CanSpin());
}

TEST_F(PrizeWheelTest, EachPrizeHasItsChance) {
    WheelConfigData config = Load();
    config.Entries[0].Weight = 0;
    config.Entries[1].Weight = 3;
    std::map<int32_t, int> wins;
    for (int i = 0; i < 700; ++i) {
        ++wins[wheel.Spin(config)->SlotIndex];
        // Without this CanSpin would refuse the next round. Settle is passed by, so the free spin
        // isn't used up and 700 rounds are possible.
        player.Part<GiftMemory>().WheelSpin.reset();
    }
    EXPECT_EQ(wins.count(0), 0u);
    // The expected numbers take the other four entries to weigh 1 each: 0 + 3 + 4 = 7 parts, so
    // 700 spins give about 300 to slot 1 and 100 to slot 5.
    EXPECT_NEAR(wins[1], 300, 60);
    EXPECT_NEAR(wins[5], 100, 40);
    // Weights below zero leave nothing to pick: Spin returns null, logs one error and records no
    // prize.
    for (WheelEntryData& entry : config.Entries) entry.Weight = -1;
    EXPECT_FALSE(wheel.Spin(config));
    EXPECT_THAT(log.Texts(Log::Level::Error), testing::SizeIs(1));
}

} // namespace
} // namespace torvane
