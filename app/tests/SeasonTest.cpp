/*
 * Takes a player through the race pass and the end of a season by taps and compares cash, cards
 * and points around it. RankedRaces supplies the program, the taps and the restarts; the class
 * here adds counting and a way through popups and packs. The tests build up points with
 * AddRacePoints, change the time or the backend's faults, and often let GoThroughAll run until
 * things are quiet before they compare.
 */
#include "app/tests/RankedRacesFixture.h"
#include "app/tests/WithoutShop.h"
#include "cards/screens/PackOpeningPanel.h"
#include "core/content/Season.h"
#include "core/events/EventService.h"
#include "core/kinds/LiveryId.h"
#include "garage/rules/GarageManager.h"
#include "garage/screens/PurchaseShow.h"
#include "player/cards/GarageMemory.h"
#include "player/progress/CareerMemory.h"
#include "player/time/ActivitiesService.h"
#include "player/time/SeasonMemory.h"
#include "progression/rules/PassClaims.h"
#include "progression/rules/ProgressionRequests.h"
#include "progression/screens/pass/RacePassBanner.h"
#include "progression/screens/pass/RacePassManager.h"
#include "ui/common/popups/PopupController.h"

#include <numeric>

namespace torvane {
namespace {

using std::chrono::days;

SeasonMemory& Memory() { return System<UserService>().Part<SeasonMemory>(); }

// The race pass and the change of a season through the whole program, by taps.
class Seasons : public RankedRaces {
protected:
    struct Belongings {
        int32_t cash = 0;
        int32_t cards = 0;
        bool operator==(const Belongings&) const = default;
    };
    // Jokers count as cards.
    static Belongings Count() {
        // The cards are the start value of the sum: 12 cards and jokers of 1, 0 and 2 give 15.
        const std::vector<int32_t>& jokers = Player().Part<GarageMemory>().JokersPerCarCategory;
        return {Cash(), std::accumulate(jokers.begin(), jokers.end(), CountCards())};
    }

    static bool IsPackOpen() { return !World::Current().FindAll<PackOpeningPanel>().empty(); }
    void LookAtPacks() {
        world.AdvanceFor(1);
        for (int i = 0; i < 200 && IsPackOpen(); ++i) Tap(world.screen.Size() / 2);
    }
    // One tap further through season popups and packs. False when nothing of it is left.
    bool GoOn() {
        // Both are noted before anything is pressed or time passes. Together with the last look at
        // the popup in the return, they make a step count as busy if something was open before it
        // or a popup came up in its course.
        const std::string popup = Popup();
        const bool isPackOpen = IsPackOpen();
        for (const char* way : {"/Continue", "/Confirm"}) {
            if (popup.empty() || !CanPress(popup + way)) continue;
            Press(popup + way);
            return true;
        }
        if (popup.empty() && isPackOpen) Tap(world.screen.Size() / 2);
        world.AdvanceFor(0.3);
        return !popup.empty() || isPackOpen || !Popup().empty();
    }
    void GoThroughAll() {
        // Popups may follow each other with a pause. Eight steps in a row without any, 8 times 0.3
        // or 2.4 seconds, count as the end, and each find starts the count again.
        int quiet = 0;
        for (int i = 0; i < 400 && quiet < 8; ++i) quiet = GoOn() ? 0 : quiet + 1;
        EXPECT_EQ(Popup(), "");
    }
};

// The month has 39 steps: 200,000 in its bank. What he hasn't collected lapses. Draws and rankings fail, come late or
// lose their answers, he taps twice, the program ends, or he looks elsewhere for some minutes.
TEST_F(Seasons, AMonthsEndIsPaidOnceWhereverItIsCutOff) {
    constexpr int32_t kBank = 200000;
    System<RacePass>().AddRacePoints(39 * System<RacePass>().Ladder().pointsToStep + 50);
    world.AdvanceFor(3);
    const int32_t played = Memory().Season;
    // 35 days are longer than any month, so the season has ended when he returns.
    ComeBack(days{35});
    const Belongings before = Count();
    WaitUntil([] { return Popup() == "SeasonRewardsPopup"; }, "the season's end", 20);
    EXPECT_EQ(System<ActivitiesService>().PreviousSeasonData.Id, played) << "it tells of the month that was played";

    // The fixed seed gives the same faults, taps and pauses in every run, so a failure can be
    // repeated with its i.
    Random random(5);
    for (int i = 0; i < 20; ++i) {
        Faults() = {
            .failures = random.Range(0, 7), .lostAnswers = random.Range(0, 3), .delay = random.Range(0.0f, 2.0f)};
        for (int taps = random.Range(0, 12); taps > 0; --taps) {
            GoOn();
            Tap(world.input.PointerPosition());
        }
        world.AdvanceFor(random.Range(0.0f, 2.0f));
        // Paying is all or nothing. While NewSeason is set he must own exactly what he had; once
        // it is cleared, the whole bank must be there, 201,000 from 1000, and more cards. Any
        // state in between fails.
        const bool isOwed = Memory().NewSeason;
        const Belongings now = Count();
        if (isOwed) EXPECT_EQ(now, before) << i;
        if (!isOwed) {
            EXPECT_EQ(now.cash, before.cash + kBank) << i;
            EXPECT_GT(now.cards, before.cards) << i;
        }
        Faults() = {};
        random.Range(0, 2) == 0 ? BeginAnew() : ComeBack();
    }
    GoThroughAll();
    const Belongings after = Count();
    EXPECT_EQ(after.cash, before.cash + kBank);
    EXPECT_GT(after.cards, before.cards);
    EXPECT_EQ(Memory().TotalRacePoints, 0);
    BeginAnew(true);
    GoThroughAll();
    EXPECT_EQ(Count(), after);
}

TEST_F(Seasons, APassIsClimbedCollectedAndKept) {
    RacePass& pass = System<RacePass>();
    Player().User.SetCurrency(Currency::Credits(100));
    // Nine full steps lead to Step10, since steps count from 0 in the code and from 1 on the
    // screen: after one skip CurrentStep() is 10 and the button is that of Step11.
    pass.AddRacePoints(9 * pass.Ladder().pointsToStep);
    Press("PassButton");
    Press("Step10/Free/Collect");
    LookAtPacks();
    WaitUntil([] { return Popup() == "RacePassReminderPopup"; }, "the reminder", 30);
    Press("RacePassReminderPopup/Confirm");
    WaitUntil([] { return Player().User.hasPurchasedRacePass && Popup().empty(); }, "the pass", 30);
    Press("Step9/Paid/Collect", 30);
    Press("Next/Skip", 30);
    Press("RacePassTierSkip/Confirm");
    Press("Step11/Free/Collect", 30);
    WaitUntil([&] { return pass.FreeSteps()[10].isClaimed; }, "the skipped step's reward");
    // The 100 credits are used up by now. What is left can come from the paid reward of Step9,
    // index 8, if that happens to be credits.
    EXPECT_EQ(Credits(),
              pass.PaidSteps()[8].reward.type == RacePassReward::CREDITS ? pass.PaidSteps()[8].reward.amount : 0);
    const auto claimed = Player().Part<CareerMemory>().ReachedMilestones;
    const Belongings before = Count();
    BeginAnew(true);
    EXPECT_EQ(System<RacePass>().CurrentStep(), 10);
    EXPECT_TRUE(Player().User.IsRacePassActive());
    EXPECT_EQ(Player().Part<CareerMemory>().ReachedMilestones, claimed);
    EXPECT_EQ(Count(), before);
    GoToHQ();
    Press("PassButton");
    world.AdvanceFor(2);
    // A text from Obstacle means that something keeps the button from being pressed, so the step
    // can't be collected again.
    EXPECT_NE(Obstacle("Step10/Free/Collect"), "");
}

// Double taps on all of both lanes, from below to above.
TEST_F(Seasons, EachStepGivesWhatItShowsOnce) {
    RacePass& pass = System<RacePass>();
    pass.AddRacePoints(30 * pass.Ladder().pointsToStep);
    pass.Activate();
    const User& user = Player().User;
    // Money is told apart by its currency, other rewards by their id, so the key fits both what he
    // owns and what a step promises.
    const auto nameOf = [](const Reward& reward) {
        const bool isMoney = reward.kind == Reward::Kind::Money;
        return std::pair(reward.kind, isMoney ? static_cast<int32_t>(reward.currency) : reward.id);
    };
    const auto countAll = [&] {
        std::map<std::pair<Reward::Kind, int32_t>, int32_t> all;
        for (const auto type : Currency::kTypes) {
            all[nameOf(Reward::Money({0, type}))] = user.GetCurrency(type);
        }
        for (const int32_t livery : Player().Part<GarageMemory>().OwnedLiveries)
            all[nameOf(Reward::Livery(livery))] = 1;
        return all;
    };
    auto expected = countAll();
    int32_t cardsAtLeast = Count().cards;
    for (const auto* lane : {&pass.FreeSteps(), &pass.PaidSteps()}) {
        for (const RacePassStep& step : *lane) {
            const Reward reward = RewardOf(step);
            // Money and liveries can be foretold exactly. The rest adds to a lower limit for the
            // cards. The conditional gives the variable itself, so += changes one of the two sums.
            const bool isKnown = reward.kind == Reward::Kind::Money || reward.kind == Reward::Kind::Livery;
            (isKnown ? expected[nameOf(reward)] : cardsAtLeast) += reward.count;
        }
    }
    Press("PassButton");
    for (size_t i = 0; i < pass.PaidSteps().size(); ++i) {
        for (const char* lane : {"Free", "Paid"}) {
            PressInRow("Step" + std::to_string(i + 1), lane + std::string("/Collect"));
            // The second tap lands on the same place while the claim may still run, and must not
            // bring the reward again.
            Tap(world.input.PointerPosition());
            WaitUntil([] { return !System<PassClaims>().IsClaiming(); }, "the reward");
            LookAtAll();
        }
    }
    EXPECT_EQ(countAll(), expected);
    EXPECT_GE(Count().cards, cardsAtLeast);
    EXPECT_FALSE(pass.IsCollectable());
    for (const RacePassStep& step : pass.PaidSteps()) {
        const Reward reward = RewardOf(step);
        if (reward.kind != Reward::Kind::Livery) continue;
        EXPECT_TRUE(System<GarageManager>().IsPurchased(CarOfLivery(reward.id))) << reward.id;
    }
    PressBack();
    WaitUntil([] { return PurchaseShow::IsRunning(); }, "the show of the car that came with a livery");
}

// In a race, on its result and at home the old season goes on, until he is away for some minutes.
TEST_F(Seasons, AMonthThatEndsWhileHePlaysWaitsForHisReturn) {
    RacePass& pass = System<RacePass>();
    pass.AddRacePoints(5 * pass.Ladder().pointsToStep);
    Player().User.SetCurrency(Currency::Credits(100));
    world.AdvanceFor(3);
    const int32_t played = System<Season>().id;
    const DateTime end = System<Season>().endDate;
    program->Close();
    Start(end - std::chrono::seconds{20});
    AwaitHome();
    LookAtTheDay();
    Press("SeasonEnding", 30);
    WaitUntil([] { return Popup() == "SeasonEndingVisual"; }, "its best");
    PressBack();
    EXPECT_FALSE(World::Current().Find<RacePassBanner>(SceneObject::Including::Inactive)->IsAvailable());

    const int32_t before = Memory().TotalRacePoints;
    // When the pass opens after this race, the 20 seconds are over, and yet the race's points have
    // gone to the old season.
    Race(true);
    Collect();
    AwaitHome();
    LookAtAll();
    EXPECT_GT(Memory().TotalRacePoints, before);
    Press("PassButton");
    EXPECT_FALSE(World::Current().Find<RacePassManager>()->countDown->IsActive()) << "no time is left";
    EXPECT_FALSE(world.FindObject("SeasonEnds")) << "nor a word about it";
    Press("Next/Skip");
    Press("RacePassTierSkip/Confirm");
    Press("Step1/Free/Collect", 30);
    LookAtPacks();
    EXPECT_EQ(Credits(), 0);
    EXPECT_EQ(System<Season>().id, played);
    const int32_t points = Memory().TotalRacePoints;
    // Activated when the old season's time is over but before he was away, so it must last into
    // the new one.
    System<RacePass>().Activate();

    ComeBack();
    EXPECT_EQ(Memory().PrevSeasonInfo.RacePoints, points);
    GoThroughAll();
    EXPECT_EQ(System<Season>().id, played + 1);
    EXPECT_EQ(Memory().TotalRacePoints, 0);
    EXPECT_TRUE(Player().User.IsRacePassActive()) << "he paid for it in the new month";
}

// An hour, a month and a year ahead and behind, one start each, and then right again.
TEST_F(Seasons, AWrongClockNeitherPaysTwiceNorTakesAnything) {
    RacePass& pass = System<RacePass>();
    pass.AddRacePoints(34 * pass.Ladder().pointsToStep);
    pass.Activate();
    world.AdvanceFor(3);
    const int32_t points = Memory().TotalRacePoints;
    const int32_t before = Cash();
    for (const std::chrono::hours wrong :
         {std::chrono::hours{1}, std::chrono::hours{days{31}}, std::chrono::hours{days{366}}}) {
        for (const int sign : {1, -1}) {
            // Starts once with the shifted clock and once with the shift taken back, so each round
            // ends at the right time again. Points and pass must then be as before.
            BeginAnew(true, sign * wrong);
            GoThroughAll();
            BeginAnew(true, -sign * wrong);
            GoThroughAll();
            EXPECT_EQ(Memory().TotalRacePoints, points) << sign * wrong.count();
            EXPECT_TRUE(Player().User.IsRacePassActive()) << sign * wrong.count();
            EXPECT_TRUE(System<RacePass>().IsCollectable());
            StayAtHQ();
            Press("PassButton");
            // The bank may have been paid in one of these rounds or not yet, hence at most
            // 100,000. After the lasting step of 31 days below it must be exactly that.
            EXPECT_LE(Cash() - before, 100000) << "the month's bank, once";
        }
    }
    BeginAnew(true, days{31});
    GoThroughAll();
    EXPECT_EQ(Cash() - before, 100000);
    EXPECT_EQ(Memory().TotalRacePoints, 0);
    EXPECT_FALSE(Player().User.IsRacePassActive());
}

// Taps and back keys wherever chance has them.
TEST_F(Seasons, NoScreenKeepsThePlayer) {
    for (int32_t seed = 1; seed < 5; ++seed) {
        RacePass& pass = System<RacePass>();
        pass.AddRacePoints(seed * 9 * pass.Ladder().pointsToStep);
        Player().User.SetCurrency(Currency::Credits(1000));
        world.AdvanceFor(3);
        // The offset is 31 days for odd seeds and 0 for even ones, so two of the four rounds go
        // through a change of season and the other two ask for the pass instead.
        BeginAnew(true, days{seed % 2 * 31});
        CloseRaces();
        PlayAtRandom(seed, 20);
        if (seed % 2 == 0) EventService::Raise(OnRacePassWanted{});
        PlayAtRandom(100 + seed, 30);
        world.AdvanceFor(3);
        LookAtAll();
        StayAtHQ();
        // Facilities can be pressed when no popup or screen is left in the way, which is the proof
        // looked for.
        Press("Facilities", 30);
        BeginAnew();
    }
}

} // namespace
} // namespace torvane
