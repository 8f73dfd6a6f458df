/*
 * Takes a player through racing events by taps: opening them at a level, racing for points,
 * collecting prizes and learning the final rank, with the daily test drive beside them. Time is
 * the main tool. StartAt closes the program and starts it again at a moment counted from the
 * fixture's first day, while the player's data is kept. Checks compare the event record in his
 * memory with the running event, his season points and his money. One long random test cuts the
 * game off under backend faults and keeps its own account of what he should own.
 */
#include "app/tests/RankedRacesFixture.h"
#include "backend/client/LeaderboardsClient.h"
#include "backend/client/MSCallHelper.h"
#include "core/events/EventService.h"
#include "engine/base/FindIn.h"
#include "events/rules/EntryConditions.h"
#include "events/rules/EventRecords.h"
#include "events/rules/EventRequests.h"
#include "events/rules/RacingEventService.h"
#include "events/screens/racing/RacingEventPanel.h"
#include "garage/rules/GarageManager.h"
#include "garage/screens/workshop/WorkshopUI.h"
#include "player/money/EconomyService.h"
#include "player/progress/CareerMemory.h"
#include "player/progress/LevelMilestones.h"
#include "player/time/SeasonMemory.h"
#include "player/time/TestDriveMemory.h"
#include "race/model/RaceModel.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

using RacingEvents::RacingEvent;
using std::chrono::days;
using std::chrono::hours;
using std::chrono::minutes;

// The cash that another try at a race costs in the first test; the first try is free.
constexpr int kRetry = 5000;

// Racing events by taps, from "Today" to the last prize.
class RacingEventPlayer : public RankedRaces {
protected:
    // On a Monday, at the level that opens events.
    RacingEventPlayer() : m_begin(DateOf(world.clock.UtcNow())) {
        // Climbs the levels in order and stops at the one that opens events, with its XP reached
        // but its claim not recorded. The first test collects that level by tapping; the others
        // skip it with OpenEvents.
        for (auto& level : System<LevelMilestones>().GetMilestones()) {
            Player().User.XP = level.pointsValue;
            if (level.unlocks.fourtyEightHoursRace) break;
            RecordClaim(Player(), level);
        }
        Player().RequestSaveUser();
        world.AdvanceFor(2);
    }

    // All is kept, and the next start is at that time of the first week.
    void StartAt(days day, minutes time = hours{12}) {
        // Closed before the next start, so the new game has to build on what was saved.
        program->Close();
        // Counted from the fixture's first day and not from the current time, so a test can also
        // go back. With a Monday as day 0, day 5 without a time is Saturday at noon.
        Start(m_begin + day + time);
        AwaitHome();
        LookAtTheDay();
    }
    // He has claimed that level before.
    void OpenEvents() {
        const int32_t level = System<LevelMilestones>().GetRacingEventUnlockPlayerLevelFromMilestone();
        // The claim is kept as text, for level 6 as "Level 6". Writing it directly spares the tap
        // on the reward and the popup that explains events.
        Player().Part<CareerMemory>().ReachedMilestones.push_back(Format("Level {0}", level));
        Player().RequestSaveUser();
        world.AdvanceFor(2);
    }

    static RacingEventService& Events() { return System<RacingEventService>(); }
    // Empty while no event is running, which the tests use to see that one has ended.
    static std::shared_ptr<const RacingEvent> Event() { return Events().GetMainEvent(); }
    // Up to where he was paid, and what he has in the event.
    static int PaidPoints() { return Player().Part<EventMemory>().EventRecords.back().PaidPoints; }
    // Like PaidPoints, this reads the last record and needs at least one, since back() on an empty
    // list is undefined. The random test asks for empty() where he may not have raced yet.
    static int Points() { return RacingEvents::PointsOf(Player().Part<EventMemory>().EventRecords.back()); }
    // Asks the leaderboard itself and not the player's memory. The answer arrives while the world
    // runs, so frames are advanced until it is there.
    static int Rank(const RacingEvent& event) {
        const auto entry = MSCallHelper::SecureRequest(
            LeaderboardsClient::GetEntry(event.LeaderboardId, std::stoll(Player().User.PlayerId)));
        while (!entry.IsDone()) World::Current().Advance(kFrame);
        return entry.Result()->rank;
    }

    // Raises the event that leads to "Today" instead of tapping a way there, so it does not depend
    // on the open screen.
    static void GoToToday() {
        EventService::Raise(OnTodayWanted{});
        World::Current().AdvanceFor(1);
    }
    void OpenEvent() {
        GoToToday();
        Press("EventButton");
        world.AdvanceFor(1);
    }
    void Drive(int firstPlace) {
        StartPlayedRace(*this);
        EndPlayedRaceAt(*this, firstPlace);
    }
    // Answers with the result's headline.
    std::string Race(const std::string& race, int firstPlace) {
        Press("EventPanel/" + race);
        Drive(firstPlace);
        Await("GoToRewards", 60);
        // The key and not the shown text, so the check does not depend on wording. It has to be
        // read before the next press leaves the result.
        const std::string headline = world.FindObject("Outcome")->Get<Label>()->key;
        Press("GoToRewards");
        AwaitHome();
        return headline;
    }

private:
    DateTime m_begin;
};

// Goes through a whole event: the level that opens it, a free try, a paid retry, two prizes on the
// way and the final one on Monday.
TEST_F(RacingEventPlayer, RacesAllWeekendAndHearsOnMondayHowItWent) {
    StartAt(days{5});
    Press("TopPanel/Level");
    world.AdvanceFor(1);
    Press("Level 6/Collect");
    WaitUntil([] { return !Popup().empty(); }, "what an event is");
    EXPECT_EQ(Popup(), "48hEnduranceSeriesPopup");
    Press("48hEnduranceSeriesPopup/Confirm");

    OpenEvent();
    Press("EventPanel/Info");
    world.AdvanceFor(1);
    Press("Exit");
    EXPECT_EQ(Popup(), "") << "whoever asked may leave";
    const int cash = Cash();
    const int credits = Credits();
    EXPECT_EQ(Race("Race1", 9), "RacingEvent.WorseResult") << "it is no record yet";
    EXPECT_EQ(Cash(), cash) << "the first try is free";
    const int firstRank = Rank(*Event());
    // The second race stays closed until the first has brought enough points.
    EXPECT_NE(Obstacle("EventPanel/Race2"), "") << "it opens with more points";
    OpenEvent();
    EXPECT_EQ(System<RacingEventPanel>().raceButtons.front()->priceText->key, "RaceChoice.Retry");
    EXPECT_EQ(Race("Race1", 3), "RacingEvent.BetterResult");
    EXPECT_EQ(Cash(), cash - kRetry);
    EXPECT_GE(Points(), 42);
    // A smaller rank is a better one.
    EXPECT_LT(Rank(*Event()), firstRank);

    // He is back on "Today", where his first prize waits.
    Press("EventButton");
    world.AdvanceFor(3);
    // Counted from the credits he had before his first race, as is the +45 further down, which
    // therefore includes these 15.
    EXPECT_EQ(Credits(), credits + 15);
    // The season gets an event's points when the prize is collected and not when the race ends, so
    // the two are equal only after this tap.
    EXPECT_EQ(Player().Part<SeasonMemory>().TotalRacePoints, Points());

    BeginAnew();
    // After the restart the points must still be there, while the prize already collected must not
    // be offered again.
    EXPECT_EQ(Event()->CurrentPoints(), Points());
    EXPECT_FALSE(Events().HasPrize(*Event()));
    OpenEvent();
    Race("Race2", 1);
    const int cards = CountCards();
    Press("EventButton");
    world.AdvanceFor(3);
    EXPECT_GT(CountCards(), cards) << "a pack";
    // The cards of the pack have to be out of the way before the event can be opened again.
    LookAtAll();
    OpenEvent();
    Race("Race3", 1);

    // Day 7 is the Monday after, when the weekend's event is over.
    StartAt(days{7});
    GoToToday();
    const auto finished = Events().GetFinishedEvent();
    ASSERT_TRUE(finished);
    Await("EventResults/Collect");
    // Asked before collecting, to be compared with the rank on the popup.
    const int place = Rank(*finished);
    const std::string key = world.FindObject("FinalRank")->Get<Label>()->key;
    // The first 20 places have a text each, so place 3 gives "DriverPosition.3"; from 21 on one
    // common text is used.
    EXPECT_EQ(key, place <= 20 ? Format("DriverPosition.{0}", place) : "WeeklyRivalsResultPopup.FinalRank");
    Press("EventResults/Collect");
    world.AdvanceFor(3);
    EXPECT_EQ(Credits(), credits + 45);
    EXPECT_EQ(Player().Part<SeasonMemory>().TotalRacePoints, Points());
    EXPECT_NE(Obstacle("EventButton"), "") << "until Wednesday";
    BeginAnew();
    // One more start must neither bring the finished event back nor pay for it again.
    EXPECT_FALSE(Events().GetFinishedEvent());
    EXPECT_EQ(Credits(), credits + 45);
}

TEST_F(RacingEventPlayer, WinsTheCarOfTheDayAndCollectsItTomorrow) {
    StartAt(days{1});
    const int car = Player().Part<TestDriveMemory>().TestDriveChallenge->carRestriction;
    ASSERT_EQ(CountOf(car), 0);
    EconomyService& economy = System<EconomyService>();
    // Spends all his tokens, so the next tap on the test drive has to lead to the offer and not
    // into a race.
    ASSERT_TRUE(economy.Pay(Currency::Tradetokens(economy.GetCurrency(Currency::Type::Tradetoken))));
    GoToToday();
    Press("TestDrive");
    WaitUntil([] { return !Popup().empty(); }, "the offer of tokens");
    System<PopupController>().ClosePopup();
    // Exactly enough for the two drives below, each of which costs one; the check for 0 afterwards
    // relies on it.
    economy.AddCash(Currency::Tradetokens(2));
    // Place 13 leaves the challenge open and can be followed by another try; the win completes it.
    for (const int place : {13, 1}) {
        GoToToday();
        Press("TestDrive");
        Drive(place);
        EXPECT_EQ(System<RaceModel>().outcome.Results.front().CarId, car) << "everybody drives it";
        Press("GoToRewards", 60);
        AwaitHome();
        EXPECT_EQ(Player().Part<TestDriveMemory>().TestDriveChallenge->completed, place == 1);
    }
    EXPECT_EQ(System<EconomyService>().GetCurrency(Currency::Type::Tradetoken), 0);
    // Winning alone does not bring the car. It comes with a tap on the next day.
    EXPECT_EQ(CountOf(car), 0);
    StartAt(days{2});
    GoToToday();
    Press("TestDrive");
    world.AdvanceFor(3);
    EXPECT_GT(CountOf(car), 0);
    EXPECT_TRUE(Player().Part<TestDriveMemory>().TestDriveChallenge->collected);
}

// The program ends somewhere between the tap on a race and the collected prize, while answers fail, come late or get
// lost.
TEST_F(RacingEventPlayer, LosesNothingAndGetsNothingTwiceWhereverHeIsCutOff) {
    OpenEvents();
    StartAt(days{5});
    // A fixed seed, so each run makes the same choices and a failure can be repeated.
    Random random(7);
    // The test's own account of his credits. It grows just where a payment has been seen, and is
    // compared with the real sum at the end of a round.
    int credits = Credits();
    int collected = 0;
    for (int i = 0; i < 24; ++i) {
        const int cash = Cash();
        const auto event = Event();
        ASSERT_TRUE(event) << i;
        // Taken before the tap, since a payment changes what is due.
        const auto due = Events().GetDueSteps(*event);
        const int paid = Player().Part<EventMemory>().EventRecords.empty() ? 0 : PaidPoints();
        const int points = event->CurrentPoints();
        GoToToday();
        Faults() = {
            .failures = random.Range(0, 2), .lostAnswers = random.Range(0, 3), .delay = random.Range(0.0f, 0.3f)};
        // Two taps on the same spot without a pause, which must not pay a prize twice. They go by
        // position because the first may already have changed what lies there.
        for (int taps = 0; taps < 2; ++taps)
            Tap(world.FindObject("EventButton")->Get<Rectangle>()->ScreenRect().Center());
        // With a prize due, the tap on the event collects it; otherwise it opens the panel with
        // the races.
        if (!due.empty()) {
            world.AdvanceFor(random.Range(0.0f, 6.0f));
            BeginAnew();
            LookAtTheDay();
            // The cut may fall before or after the payment, and both are right, but nothing in
            // between. With 20 points paid and 42 reached, the record must say 20 or 42.
            const bool isPaid = PaidPoints() != paid;
            EXPECT_EQ(PaidPoints(), isPaid ? points : paid) << i;
            if (isPaid && due.back().Data == "HARD") credits += due.back().Value;
            collected += isPaid;
        } else {
            world.AdvanceFor(1);
            // Looks for a race that is open and not complete. One without a score is taken at
            // once, one already driven only by chance.
            const auto* race = FindWhere(event->Races, [&](const auto& each) {
                return each.IsOpen(world.clock.UtcNow()) && !each.IsComplete() &&
                       (each.Score == 0 || random.Range(0, 2) == 0);
            });
            if (!race) continue;
            // Read before the race, because driving it changes what the next try costs.
            const int fee = race->EntryFee().Value;
            // Index counts from 0, the buttons from 1: index 0 is "Race1".
            Press(Format("EventPanel/Race{0}", race->Index + 1));
            // Sometimes the game ends after the race was chosen but before it was driven. Then no
            // fee may be missing.
            if (random.Range(0, 3) == 0) {
                world.AdvanceFor(random.Range(0.0f, 3.0f));
                BeginAnew();
                EXPECT_EQ(Cash(), cash) << i << ": nobody has raced yet";
            } else {
                // The backend answers properly again during the drive, so what is tested here is
                // the cut shortly after the finish.
                Faults() = {};
                Drive(random.Range(1, 10));
                world.AdvanceFor(random.Range(0.1f, 3.0f));
                BeginAnew();
                EXPECT_EQ(Cash(), cash - fee) << i;
                // A worse result than before adds nothing, so the points may stay equal, but they
                // must not fall.
                EXPECT_GE(Points(), points);
                EXPECT_GT(Points(), 0);
            }
            LookAtTheDay();
        }
        EXPECT_EQ(Credits(), credits) << i;
        // Holds in all rounds that get this far: the season has exactly the points for which he
        // was paid.
        EXPECT_EQ(Player().Part<SeasonMemory>().TotalRacePoints,
                  Player().Part<EventMemory>().EventRecords.empty() ? 0 : PaidPoints())
            << i;
    }
    // At least two prizes must really have been paid, or the checks above would have had little to
    // look at.
    EXPECT_GT(collected, 1);
}

TEST_F(RacingEventPlayer, CanRaceAcrossTheEndOfAnEvent) {
    OpenEvents();
    // One minute before midnight on the first Sunday, the last minute of the event.
    StartAt(days{6}, hours{24} - minutes{1});
    OpenEvent();
    const auto left = Event()->EndDate - world.clock.UtcNow();
    // Waits until three seconds are left. He enters the race then, and the four seconds after it
    // carry him about one second past the end.
    world.AdvanceFor(std::chrono::duration<double>(left).count() - 3);
    Press("EventPanel/Race1");
    world.AdvanceFor(4);
    EXPECT_FALSE(Event());
    Drive(1);
    Press("GoToRewards", 60);
    AwaitHome();
    LookAtTheDay();
    EXPECT_EQ(Obstacle("EventResults/Collect"), "");
    EXPECT_GE(Events().GetFinishedEvent()->CurrentPoints(), 56) << "he has entered it in time";

    // A month later it still waits, and the next event too.
    StartAt(days{40});
    // Day 40 is five weeks and five days after the first Monday, again a Saturday with an event of
    // its own.
    ASSERT_TRUE(Event());
    GoToToday();
    Press("EventResults/Collect");
    world.AdvanceFor(3);
    EXPECT_EQ(Player().Part<SeasonMemory>().TotalRacePoints, Points());
    EXPECT_FALSE(Events().GetFinishedEvent());
    EXPECT_EQ(Obstacle("EventButton"), "");
}

TEST_F(RacingEventPlayer, LeavesAnEventThatEndsBeforeHisEyes) {
    OpenEvents();
    StartAt(days{6}, hours{24} - minutes{1});
    OpenEvent();
    EXPECT_TRUE(System<RacingEventPanel>().IsActive());
    // Begun at 23:59, this minute reaches past the end while the panel is open. The panel must
    // close by itself and leave the way back free.
    world.AdvanceFor(60);
    EXPECT_FALSE(System<RacingEventPanel>().IsActive());
    EXPECT_EQ(Obstacle("DailyRaces/Back"), "");
}

// One start with a clock a month ahead, where he even collects.
TEST_F(RacingEventPlayer, RacesOnAfterAClockHasRunAhead) {
    OpenEvents();
    StartAt(days{5});
    OpenEvent();
    Race("Race1", 4);
    // Five weeks ahead the event counts as finished, and he collects its result there.
    StartAt(days{35});
    GoToToday();
    Press("EventResults/Collect");
    world.AdvanceFor(3);
    // Back on the first Saturday, two hours after the earlier start. The event runs again, and the
    // points from before must still count although they were paid.
    StartAt(days{5}, hours{14});
    ASSERT_TRUE(Event());
    EXPECT_GT(Event()->CurrentPoints(), 0);
    OpenEvent();
    Race("Race2", 1);
    // The second race adds points beyond those already paid, so there must be a new prize.
    EXPECT_TRUE(Events().HasPrize(*Event()));
    StartAt(days{7});
    EXPECT_TRUE(Events().GetFinishedEvent());
}

TEST_F(RacingEventPlayer, IsGreetedOnceByASpecialEvent) {
    OpenEvents();
    StartAt(days{14});
    // He gets a car that the event asks for, since without one the tap leads to a popup about the
    // missing car instead.
    System<GarageManager>().ObtainCar(RacingEvents::FindRequiredCar(*Event())->Id());
    OpenEvent();
    const int cash = Cash();
    EXPECT_EQ(Popup(), "HolidaySeasonEventPopup");
    Press("HolidaySeasonEventPopup/Confirm");
    // The gift comes after the greeting has been confirmed, so it is waited for by name.
    WaitUntil([] { return Popup() == "SpecialEventGiftWelcomePopup"; }, "the gift");
    Press("SpecialEventGiftWelcomePopup/Confirm");
    world.AdvanceFor(2);
    EXPECT_EQ(Cash(), cash + 10000);
    LookAtAll();
    EXPECT_EQ(Obstacle("EventPanel/Race1"), "");
    BeginAnew();
    OpenEvent();
    // After a restart neither popup may return, and the races must be free at once.
    EXPECT_EQ(Popup(), "");
    EXPECT_EQ(Obstacle("EventPanel/Race1"), "");
}

TEST_F(RacingEventPlayer, IsShownACarWhereHeHasNoneOfTheClass) {
    OpenEvents();
    StartAt(days{9});
    // Makes sure that he really lacks what this event asks for; otherwise the popup below would
    // have no cause.
    ASSERT_FALSE(RacingEvents::FindUnmetConditions(*Event()).empty());
    OpenEvent();
    EXPECT_FALSE(System<RacingEventPanel>().IsActive());
    EXPECT_EQ(Popup(), "NoHypercarPopup");
    Press("NoHypercarPopup/Confirm");
    world.AdvanceFor(2);
    // Confirming does not just close the popup but brings him to the workshop.
    EXPECT_TRUE(System<WorkshopUI>().IsOpen());
}

} // namespace
} // namespace torvane
