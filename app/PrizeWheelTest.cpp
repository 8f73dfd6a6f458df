/*
 * Plays one free and one paid spin at home and checks that the prize arrives and the way home is
 * clear. A test opens the wheel, holds the pedal until a spin is drawn and stored with the user,
 * then swaps the drawn prize for a known one and collects it. The swap has to come between the
 * draw and the collecting, or the amount would be left to chance.
 */
#include "app/HomeFixture.h"
#include "core/events/EventService.h"
#include "events/rules/PrizeWheel.h"
#include "ui/common/HomeStage.h"
#include "ui/common/home/HomeEvents.h"

namespace torvane {
namespace {

// The day's spin, by taps.
class WheelAtHome : public HomeTest {
protected:
    void Open() {
        // Asked for twice without a frame between, as by a hasty double tap. The second request
        // must do no harm.
        EventService::Raise(OnWheelWanted{});
        EventService::Raise(OnWheelWanted{});
        WaitUntil([this] { return world.scenes.IsLoaded("WheelScene"); }, "the wheel");
        world.AdvanceFor(1);
    }
    void Hold(double seconds) {
        WaitUntil([this] { return Obstacle("Pedal").empty(); }, "the pedal");
        const Vector2 pedal = world.FindObject("Pedal")->Get<Rectangle>()->ScreenRect().Center();
        world.input.Press(pedal);
        world.AdvanceFor(seconds);
        world.input.Release(pedal);
        world.AdvanceFor(0.1);
    }
    // Of the prize that waits.
    void Replace(const CalendarReward& prize) {
        // There must be a drawn spin. Only the winner's entry is changed, and at() throws if its
        // index is out of range.
        WheelSpinStruct& won = *player.User.WheelSpin;
        won.Config.Entries.at(static_cast<size_t>(won.Winner)).Reward = prize;
    }
    void ExpectHome() {
        WaitUntil([this] { return !world.scenes.IsLoaded("WheelScene"); }, "the way home");
        world.AdvanceFor(2);
        // A closed scene isn't enough: the stage must be given back and the play button free, or
        // home would be stuck.
        EXPECT_FALSE(System<HomeStage>().IsTaken());
        EXPECT_EQ(Obstacle("PlayButton"), "");
    }
    int32_t Cash() const { return player.User.GetCurrency(Currency::Type::Cash); }
};

TEST_F(WheelAtHome, TheFreeSpinBringsWhatWasDrawn) {
    Open();
    // Between these two holds lies the least time that counts: 0.3 seconds draw nothing, 1.3 do.
    Hold(0.3);
    EXPECT_FALSE(player.User.WheelSpin) << "he let go too early";
    Hold(1.3);
    ASSERT_TRUE(player.User.WheelSpin) << "it is his before the car stands";
    Replace({.CurrencyId = "SOFT", .Amount = 500});
    const int32_t cash = Cash();
    Press("WheelScreen/Collect", 10);
    world.AdvanceFor(1);
    EXPECT_EQ(Cash(), cash + 500);
    EXPECT_FALSE(System<PrizeWheel>().CanSpin());
    EXPECT_NE(Obstacle("Pedal"), "") << "the next one is paid for";
    PressBack();
    ExpectHome();
}

TEST_F(WheelAtHome, APaidSpinAndAPrizeThatWaits) {
    // Uses up the day's gift, so that the spin has to be the single paid one.
    System<DailyGift>().Take(System<GameClock>().GetTime());
    player.User.PaidWheelSpins = 1;
    Open();
    Hold(1);
    Replace({.CurrencyId = "HARD", .Amount = 7});
    ASSERT_TRUE(player.User.WheelSpin);
    const int32_t credits = player.User.GetCurrency(Currency::Type::Credits);
    Press("WheelScreen/Collect", 10);
    // No press of Back is needed here: once the last spin is collected, the wheel closes by
    // itself.
    ExpectHome();
    EXPECT_EQ(player.User.GetCurrency(Currency::Type::Credits), credits + 7);
    EXPECT_EQ(player.User.PaidWheelSpins, 0);
}

} // namespace
} // namespace torvane
