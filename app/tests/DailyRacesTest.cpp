/*
 * Plays the races of the day by taps: entering, cancelling, losing, winning and collecting them,
 * their price in tokens, their end by time and how a level unlocks them. The fixture claims "Level
 * 4" to bring the races about and keeps the id of the first, by which the tests follow it. An
 * event opens the choice, a card leads into the race, and the race ticket tells which one is run,
 * with -1 for none. Several tests write rewards and end times straight into the memory, where the
 * rules then find them.
 */
#include "app/tests/RankedRacesFixture.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "engine/platform/Settings.h"
#include "events/rules/DailyRaces.h"
#include "events/rules/EventMemory.h"
#include "events/rules/EventRequests.h"
#include "events/screens/daily/DailyRaceButton.h"
#include "events/screens/daily/TodayButton.h"
#include "player/money/MoneyMemory.h"
#include "player/progress/CareerMemory.h"
#include "player/progress/LevelMilestones.h"
#include "player/progress/MilestoneRewards.h"
#include "progression/rules/ProgressionRequests.h"
#include "race/model/RaceModel.h"
#include "race/model/RaceTicket.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

using Status = DailyRaceData::Status;

// Hands out a reference, so what a test changes here is what the rules read next.
EventMemory& Memory() { return System<UserService>().Part<EventMemory>(); }

// The day's races, entered from "Today" by taps.
class RacesOfTheDay : public RankedRaces {
protected:
    RacesOfTheDay() {
        // The milestone is entered before the event tells of it, so whoever listens already finds
        // it reached.
        Player().Part<CareerMemory>().ReachedMilestones.push_back("Level 4");
        Player().User.SetCurrency(Currency::Tradetokens(4));
        EventService::Raise(OnMilestoneClaimed{"Level 4"});
        // Saved, so that the tests that begin anew come back to this player.
        Player().RequestSaveUser();
        world.AdvanceFor(2);
        // Throws if no race has been handed out by now, which ends a test before it can run on a
        // wrong id.
        id = Memory().PlayerDailyRaces.at(0).ID;
    }
    static int Tokens() { return Player().User.GetCurrency(Currency::Type::Tradetoken); }
    // Needs the race to be there still. Tests in which it disappears ask Find itself.
    Status StatusNow() const { return System<DailyRaces>().Find(id)->DRStatus; }
    void PressCard(const char* place = "Race1") { Press(std::string(place) + "/DailyCard(Clone)"); }

    int32_t id = 0;
};

TEST_F(RacesOfTheDay, AreLostWonAndCollected) {
    EventService::Raise(OnTodayWanted{});
    // The slow answers leave time to cancel while the way into the race is still open.
    Faults() = {.delay = 4};
    PressCard();
    Press("Cancel");
    Faults() = {};
    world.AdvanceFor(1);
    WaitUntil([] { return !System<ChangeScene>().IsLoading(); }, "the way back", 20);
    AwaitHome();
    // A cancelled entry costs nothing and takes the race off the ticket.
    EXPECT_EQ(Tokens(), 4);
    EXPECT_EQ(System<RaceTicket>().dailyRaceId, -1);

    // Lost comes first, because a lost race goes back to Waiting and the same card can be played
    // again, while a won one moves on to Rewarding.
    for (const bool isWon : {false, true}) {
        EventService::Raise(OnTodayWanted{});
        PressCard();
        Finish(isWon);
        const RaceOutcome& race = System<RaceModel>().outcome;
        // The car and the track are set by the race of the day and not by the player's own choice.
        EXPECT_EQ(race.Results.front().CarId, System<DailyRaces>().Find(id)->Car);
        EXPECT_EQ(race.CircuitId, System<DailyRaces>().Find(id)->Track);
        Press("GoToRewards", 30);
        AwaitHome();
        EXPECT_EQ(StatusNow(), isWon ? Status::Rewarding : Status::Waiting);
    }
    // Started with 4: the cancelled entry took none, the lost and the won race one each.
    EXPECT_EQ(Tokens(), 2);
    Await("DailyRaces/Back");

    BeginAnew();
    EventService::Raise(OnTodayWanted{});
    // Written after the new start, so that the amount to expect is known.
    Memory().PlayerDailyRaces.at(0).Reward = {RewardStruct::Kind::Currency, "SOFT", 700};
    const int cash = Cash();
    // The card that led into the race now pays instead, since its race stands at Rewarding.
    PressCard();
    world.AdvanceFor(2);
    EXPECT_EQ(Cash(), cash + 700);
    EXPECT_EQ(StatusNow(), Status::Collected);
    EXPECT_NE(Obstacle("Race1/DailyCard(Clone)"), "");
    Press("DailyRaces/Back");
    Press("PlayButton");
}

TEST_F(RacesOfTheDay, AskForATokenAndTheBestOneForTheClub) {
    const auto popup = [] { return Popup(); };
    EventService::Raise(OnTodayWanted{});
    // He has four tokens, so it is the missing membership alone that stops him at the third race.
    PressCard("Race3");
    EXPECT_EQ(popup(), "VipSubscriptionPopup");
    System<PopupController>().ClosePopup();
    // None has come back meanwhile.
    Player().Part<MoneyMemory>().LastToken = world.clock.UtcNow();
    // Tokens come back with time, so the moment of the last one was set to now; otherwise the 0
    // might not last until the tap.
    Player().User.SetCurrency(Currency::Tradetokens(0));
    PressCard();
    EXPECT_EQ(popup(), "NotEnoughTokensRacePopup");
    System<PopupController>().ClosePopup();
    Player().User.SetCurrency(Currency::Tradetokens(1));
    // Membership opens the third race but doesn't make it free: the single token is spent and 0
    // remain.
    Player().User.hasPurchasedVipSubscriptionBool = true;
    PressCard("Race3");
    WaitUntil([this] { return world.FindObject("VersusScreen") != nullptr; }, "the race");
    EXPECT_EQ(System<RaceTicket>().dailyRaceId, Memory().PlayerDailyRaces.at(2).ID);
    EXPECT_EQ(Tokens(), 0);
}

// The token is taken on the way in, but it counts as spent only when the practice has been seen.
// Until then, ending the program or staying away gives it back.
TEST_F(RacesOfTheDay, CostTheirTokenOnceTheyAreSeen) {
    const auto isCovered = [this] { return world.FindObject("VersusScreen") != nullptr; };
    // The race can be ready while the versus screen still covers it; the first two entries are
    // broken off in just that state.
    const auto isLoaded = [] { return System<RaceModel>().phase == RacingState::FREEPRACTICE; };
    for (const char* card : {"Race1/DailyCard(Clone)", "TestDrive"}) {
        SCOPED_TRACE(card);
        // Read anew for either way in, since the first one ends with a token spent.
        const int tokens = Tokens();
        const auto enter = [&] {
            EventService::Raise(OnTodayWanted{});
            Press(card);
            WaitUntil(isCovered, "the way into the race");
            WaitUntil(isLoaded, "the race", 30);
            EXPECT_EQ(Tokens(), tokens - 1);
        };
        enter();
        BeginAnew();
        EXPECT_EQ(Tokens(), tokens) << "the program has ended before";
        enter();
        ComeBack();
        EXPECT_EQ(Tokens(), tokens) << "he was away for long";
        enter();
        // From here the player sees the race, so the new start below mustn't return the token.
        WaitUntil([&] { return !isCovered(); }, "the practice", 30);
        world.AdvanceFor(0.1);
        BeginAnew();
        EXPECT_EQ(Tokens(), tokens - 1) << "whoever has begun doesn't try again for nothing";
    }
}

TEST_F(RacesOfTheDay, WaitForNoRival) {
    EventService::Raise(OnTodayWanted{});
    Faults().delay = 1;
    PressCard();
    WaitUntil([this] { return world.FindObject("VersusScreen") != nullptr; }, "the search");
    world.AdvanceFor(1.5);
    // The search has begun with answers that are merely late; from now on requests fail, and the
    // race has to begin all the same.
    Faults().failures = 100;
    WaitUntil([] { return System<RaceModel>().phase == RacingState::FREEPRACTICE; }, "the race", 30);
}

TEST_F(RacesOfTheDay, RunOutInTheRaceAndStillPay) {
    EventService::Raise(OnTodayWanted{});
    PressCard();
    WaitUntil([] { return System<RaceTicket>().dailyRaceId != -1; }, "the race");
    // The time runs out while the race is being driven, after the ticket has been set.
    Memory().PlayerDailyRaces.at(0).endTime = world.clock.UtcNow();
    Memory().PlayerDailyRaces.at(0).Reward = {RewardStruct::Kind::Currency, "SOFT", 700};
    Finish(true);
    Press("GoToRewards", 30);
    AwaitHome();
    BeginAnew();
    const int cash = Cash();
    // A won race outlives its end time and a new start until its reward is collected.
    EXPECT_EQ(StatusNow(), Status::Rewarding);
    EventService::Raise(OnTodayWanted{});
    PressCard();
    world.AdvanceFor(2);
    EXPECT_EQ(Cash(), cash + 700);
    EXPECT_FALSE(System<DailyRaces>().Find(id)) << "its time was up";
    // The race that has been paid is replaced, so there are three again, and the one for members
    // keeps the last place.
    EXPECT_EQ(Memory().PlayerDailyRaces.size(), 3u);
    EXPECT_TRUE(Memory().PlayerDailyRaces.back().VIP);
}

TEST_F(RacesOfTheDay, AreExplainedToWhomTheirLevelBringsThem) {
    // Takes back what the fixture has set up, the reached level and the races, so that they can be
    // earned here.
    Player().Part<CareerMemory>().ReachedMilestones.pop_back();
    Memory().PlayerDailyRaces.clear();
    for (auto& level : System<LevelMilestones>().GetMilestones()) {
        Player().User.XP = level.pointsValue;
        // Leaves before the claim is recorded: the levels below are claimed, while this one is
        // reached by its points and still waits to be collected.
        if (level.unlocks.dailyRaces) break;
        RecordClaim(Player(), level);
    }
    auto* way = world.Find<DailyRaceButton>(SceneObject::Including::Inactive);
    // The button was set up while the races were open, so it has to read the new state before its
    // lock is checked.
    way->Init();
    EXPECT_TRUE(way->lockedParent->IsActive());
    EventService::Raise(OnTrackWanted{EResourcesType::XP});
    auto& popups = System<PopupController>();
    // Another popup waits for the home; the explanation of the races has to come through in spite
    // of it. It is taken out again below so that it can't cover the cards.
    popups.AddPopupForHome("RacePassPopup");
    Press("Level 4/Collect", 20);
    Press("DailyRacePopup/Confirm", 20);
    EXPECT_FALSE(way->lockedParent->IsActive()) << "the home knows of it at once";
    popups.RemoveFromQueue("RacePassPopup");
    world.AdvanceFor(1);
    EXPECT_EQ(Obstacle("Race1/DailyCard(Clone)"), "");
    Press("DailyRaces/Back");
    Press("PlayButton");
}

TEST_F(RacesOfTheDay, AreNewsOnTheChoiceOfRacesUntilTheyAreSeen) {
    System<Settings>().SetInt("TRNewLabel", 1);
    // Looks the button up at each call, because the choice of races is opened a second time in
    // between.
    const auto isMarked = [this] { return world.Find<TodayButton>()->todaysRacesNewLabel->IsActive(); };
    Press("PlayButton");
    EXPECT_TRUE(isMarked());
    // Visiting the races is what removes the mark, so the second look at the choice has to find it
    // gone.
    Press("RaceChoice(Clone)/Today");
    world.AdvanceFor(1);
    Press("DailyRaces/Back");
    world.AdvanceFor(1);
    Press("PlayButton");
    EXPECT_FALSE(isMarked());
}

TEST_F(RacesOfTheDay, GiveWayToOthersWhileThePlayerLooks) {
    EventService::Raise(OnTodayWanted{});
    world.AdvanceFor(1);
    // A copy, since the list itself changes when a race is replaced.
    const std::vector<DailyRaceData> before = Memory().PlayerDailyRaces;
    // Two seconds remain and four are awaited below, so the race ends while he has its card before
    // him.
    Memory().PlayerDailyRaces.at(0).endTime = world.clock.UtcNow() + std::chrono::seconds{2};
    EventService::Raise(OnPlayerArrived{});
    world.AdvanceFor(4);
    EXPECT_FALSE(System<DailyRaces>().Find(id));
    EXPECT_EQ(world.FindObject("Race1")->Children().size(), 1u) << "the old card has gone";
    PressCard();
    WaitUntil([this] { return world.FindObject("VersusScreen") != nullptr; }, "the race");
    EXPECT_TRUE(System<DailyRaces>().Find(System<RaceTicket>().dailyRaceId));
    // The id on the ticket must be missing from the old list; if the card had kept its old race,
    // the count would be 1.
    EXPECT_EQ(std::ranges::count(before, System<RaceTicket>().dailyRaceId, &DailyRaceData::ID), 0)
        << "it is the new one";
}

} // namespace
} // namespace torvane
