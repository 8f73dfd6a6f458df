/*
 * Plays a day's errands by pressing named controls and checks the money, quests, jobs and income
 * that result. The fixture first opens the locked slots and drops timed jobs, so that a test meets
 * only what it starts itself. Tests then go in and out of buildings with Enter and Leave, put
 * cards into slots with Fill and let hours pass with Sleep. Rewards are measured against a balance
 * read just before the press, so the starting money doesn't matter. The last test needs no player
 * and compares quest texts with their numbers.
 */
#include "app/tests/HomeFixture.h"
#include "backend/local/LocalBackend.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "core/time/GameClock.h"
#include "engine/platform/Settings.h"
#include "hq/rules/CardLists.h"
#include "hq/rules/DailyIncome.h"
#include "hq/rules/Recycling.h"
#include "hq/rules/Research.h"
#include "hq/screens/building/BuildingUIController.h"
#include "hq/screens/place/BuildingVisit.h"
#include "progression/rules/QuestMemory.h"
#include "progression/screens/quests/QuestText.h"
#include "progression/screens/quests/QuestsUiController.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/home/ShownResources.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

using enum BuildingType;
using std::chrono::hours;
using testing::IsEmpty;

// What a player does every day: quests, laboratory, recycler and merchandise, by taps.
class DailyWork : public HomeTest {
protected:
    DailyWork() {
        // Zero means an open slot. The research test sets one entry back to 1 to have something to
        // buy.
        for (auto& [building, locks] : Player().BuildingSlots) std::ranges::fill(locks, 0);
        for (const TimedEvent& job : jobs.GetTimedEvents("")) jobs.ClearEvent(job);
    }
    // Works from inside another building too: an open visit is cancelled first, and EnterBuilding
    // is called only once that visit has closed. The wait ends when the building's screen exists,
    // and one more second passes before anything on it is pressed.
    void Enter(BuildingType building) {
        if (!System<BuildingVisit>().IsClosed()) Press("CancelButton");
        System<BottomPanelController>().OnFacilitiesClicked();
        WaitUntil([] { return System<BuildingVisit>().IsClosed(); }, "the way out");
        System<BuildingVisit>().EnterBuilding(building);
        WaitUntil([this] { return world.Find<BuildingUIController>() != nullptr; }, "the building");
        world.AdvanceFor(1);
    }
    void Leave() {
        Press("CancelButton");
        WaitUntil([] { return System<BuildingVisit>().IsClosed(); }, "the way out");
    }
    // Equips through the rules instead of by taps, with the first card that suits the slot, so the
    // player must own one. The card is returned so that a test can look at its IsUsed later.
    std::shared_ptr<Item> Fill(BuildingType department, size_t place) {
        const DepartmentSlot& slot = *slots.SlotsOf(department)[place];
        const ItemList cards = CardLists::ForSlot(slot);
        EXPECT_FALSE(cards.empty());
        EXPECT_TRUE(slots.Equip(slot, cards.front()));
        return cards.front();
    }
    // Moves the wall clock in one jump instead of playing hours of frames. GameClock is started
    // again after the jump, and three seconds of frames let timers and jobs react to the new time.
    void Sleep(hours time) {
        world.clock.SetUtcNow(world.clock.UtcNow() + time);
        System<GameClock>().Start();
        world.AdvanceFor(3);
    }

    // These are bound before the constructor's body runs, which already uses jobs.
    TimedJobs& jobs = System<TimedJobs>();
    DepartmentSlots& slots = System<DepartmentSlots>();
    QuestsService& quests = System<QuestsService>();
};

TEST_F(DailyWork, QuestsAreCollectedAndExchanged) {
    // Fourteen credits are too few for a paid change, so the second round below must fail and
    // leave all 14.
    Player().User.SetCurrency(Currency::Credits(14));
    System<Settings>().SetInt("ShouldShowChallengesIntroPopup", 1);
    Press("QuestsButton");
    Press("ChallengesIntroPopup/Confirm");
    const std::vector<Quest> all = quests.GetQuests();
    ASSERT_EQ(all.size(), 5u);
    EXPECT_EQ(all[0].Objective, QuestObjective::FINISH_ONBOARDING) << "a new player learns to collect";
    const int32_t cash = Cash();
    Press("Daily1/Collect");
    world.AdvanceFor(0.5);
    EXPECT_EQ(Cash(), cash + all[0].RewardCount);
    EXPECT_EQ(Player().Part<QuestMemory>().QuestPoints, all[0].Points);
    WaitUntil([] { return System<QuestsUiController>().totalPointsGauge->fillAmount > 0; }, "the points");
    EXPECT_EQ(System<ShownResources>().amounts.front(), Cash()) << "they count up once the money has landed";

    // Each entry is the popup that a round must end with. With NotEnoughCurrency the quest has to
    // keep its ID, and in the round before it the ID has to be another one.
    for (const char* popup : {"", "NotEnoughCurrency"}) {
        const std::string before = quests.GetQuests()[1].ID;
        Press("Daily2/Reroll");
        Press("ChangeChallenge/Confirm");
        world.AdvanceFor(0.5);
        EXPECT_EQ(Popup(), popup);
        EXPECT_EQ(quests.GetQuests()[1].ID == before, *popup != 0) << "the first change is free";
    }
    System<PopupController>().ClosePopup();
    EXPECT_EQ(Credits(), 14);
    Press("QuestsScreen/Close");
    EXPECT_EQ(world.Find<QuestsUiController>(), nullptr);
}

// New ones wait until he has collected what he did the day before: then there is no time to count down.
TEST_F(DailyWork, QuestsHaveATimeOnlyWhileItRuns) {
    Press("QuestsButton");
    world.AdvanceFor(1);
    const TimerRefresher& timer = *System<QuestsUiController>().dailyTimer;
    EXPECT_TRUE(timer.IsActive());
    Sleep(hours{24});
    EXPECT_FALSE(timer.IsActive());
    // The new ones come with the last reward that is collected.
    for (QuestSaveData& quest : Player().Part<QuestMemory>().QuestsProgress | std::views::drop(1)) {
        // Everything but the first quest counts as claimed, which makes the press on Daily1 the
        // last one of the old day.
        quest.RewardClaimed = true;
    }
    Press("Daily1/Collect");
    world.AdvanceFor(1);
    EXPECT_TRUE(timer.IsActive());
}

TEST_F(DailyWork, PointsLeadToThePackOfTheWeek) {
    QuestMemory& memory = Player().Part<QuestMemory>();
    // One point short: no reward may show when the screen opens, and collecting a single quest
    // then crosses the line.
    memory.QuestPoints = quests.GetWeekPack()->need - 1;
    Press("QuestsButton");
    world.AdvanceFor(1);
    EXPECT_THAT(Popup(), IsEmpty());
    Press("Daily1/Collect");
    Press("ChallengesRewardPopup/Confirm");
    WaitUntil([&] { return memory.HasCollectedQuestWeeklyBooster; }, "the pack");
    // It opens above the quests, which are there again behind it.
    WaitUntil([this] { return world.Find<PackOpeningPanel>() != nullptr; }, "its cards");
    // The cards lie over the quests, so they have to be opened before the screen below can be
    // closed.
    OpenPacks();
    Press("QuestsScreen/Close");
}

TEST_F(DailyWork, ResearchersFindPartsOverNight) {
    // Index 3 is the slot that the screen calls Tile4. Buying it has to bring this entry back to
    // 0.
    Player().BuildingSlots.at(RESEARCH)[3] = 1;
    Enter(RESEARCH);
    const auto first = Fill(RESEARCH_TEAM, 0);
    Fill(RESEARCH_TEAM, 1);
    Press("ResearchFoot/Start");
    Press("Tile4/Buy");
    // The money comes after the press on Buy and before the confirmation, which is what spends it.
    Player().User.SetCurrency(Currency::Cash(1'000'000));
    Press("UnlockSlot/Confirm");
    world.AdvanceFor(0.5);
    EXPECT_EQ(Player().BuildingSlots.at(RESEARCH)[3], 0);
    EXPECT_NE(Obstacle("TeamDepartment/Slot3"), "") << "nobody joins them now";
    // Read before the advert, which has to move the end by exactly 30 minutes: a job due at 12:00
    // is then due at 11:30.
    const DateTime end = System<Research>().Job()->EndTime;
    Press("ResearchFoot/Hurry");
    Press("FastTrackingResearch/Advert");
    WaitUntil([&] { return System<Research>().Job()->EndTime == end - std::chrono::minutes{30}; }, "the advert", 60);
    System<PopupController>().ClosePopup();
    Leave();
    // This must cover the rest of the job, because Collect is pressed without hurrying it again.
    Sleep(hours{13});
    Enter(RESEARCH);
    const size_t cards = Player().Inventory.Items.size();
    Press("ResearchFoot/Collect");
    world.AdvanceFor(0.5);
    EXPECT_FALSE(System<Research>().Job());
    // Only a loss is ruled out. A find that adds no new entry to the inventory passes as well.
    EXPECT_GE(Player().Inventory.Items.size(), cards);
    EXPECT_FALSE(first->IsUsed);
}

TEST_F(DailyWork, TheSecondJobIsEndedForCredits) {
    Player().User.SetCurrency(Currency::Credits(5000));
    Enter(RESEARCH);
    // The recycler stands in the research building, so no other one is entered.
    const auto card = Fill(RECYCLING, 0);
    // Counted before the job starts, while the spare copies are still there.
    const int32_t spare = Recycling::SpareCopies(*card);
    Press("RecyclingFoot/Start");
    Press("RecyclingFoot/Hurry");
    Press("FastTrackingResearch/Credits");
    const int32_t cash = Cash();
    Press("Recycled1/Collect");
    // Each spare copy pays 100, so three of them raise the balance by 300.
    EXPECT_EQ(Cash(), cash + 100 * spare);
    world.AdvanceFor(0.1);
    EXPECT_EQ(System<ShownResources>().amounts.front(), Cash()) << "the building has shown it";
    EXPECT_NE(Obstacle("RecyclingFoot/Start"), "");

    // Cards that are only put in come back.
    const auto other = Fill(RECYCLING, 1);
    // Nothing was really upgraded. The event only makes the open screen react to this card, and
    // its tile must go on showing copies afterwards.
    EventService::Raise(OnCardUpgraded{other});
    world.AdvanceFor(1);
    const auto* place =
        world.Find<BuildingUIController>()->FindSlot(*System<DepartmentSlots>().SlotsOf(RECYCLING).at(1));
    EXPECT_TRUE(place->Tile().content->Child("Level")->Get<Label>()->text.starts_with("×")) << "copies, not its level";
    Leave();
    EXPECT_FALSE(other->IsUsed);
}

TEST_F(DailyWork, MerchandisePaysByPlateByLeavingAndFromOutside) {
    Fill(MERCHANDISING, 0);
    Fill(MERCHANDISING, 1);
    // Runs one way of collecting after a full day. The waiting amount is read before the way is
    // taken, because nothing may be waiting afterwards. A failed ASSERT_TRUE leaves only this
    // lambda, so the other ways are still tried.
    const auto expect = [&](const std::function<void()>& way, const char* what) {
        Sleep(hours{24});
        const int32_t cash = Cash();
        const auto day = System<DailyIncome>().Waiting();
        ASSERT_TRUE(day) << what;
        way();
        world.AdvanceFor(1);
        EXPECT_EQ(Cash(), cash + day->amount) << what;
        EXPECT_FALSE(System<DailyIncome>().Waiting());
        EXPECT_EQ(System<Settings>().GetInt("ShouldHighlightFacilities"), 0) << "nothing waits after " << what;
    };
    System<BottomPanelController>().OnFacilitiesClicked();
    expect(
        [&] {
            Enter(MARKETING);
            Press("Income2/Collect");
        },
        "a plate");
    Leave();
    expect(
        [&] {
            // No plate is touched here: going out alone has to pay the whole amount.
            Enter(MARKETING);
            Leave();
        },
        "leaving");
    // Pressed from outside, which is why the visit before it had to end with Leave.
    expect([&] { Press("CollectIncome"); }, "the billboard");
}

TEST_F(DailyWork, TheWayToMerchandiseIsLitAlsoWhenTheDayHasBegunInARace) {
    Fill(MERCHANDISING, 0);
    auto& settings = System<Settings>();
    // What else there is to do lights it after the first one.
    for (const hours time : {hours{0}, hours{24}}) {
        // Cleared in each round, so the 1 expected at the end can only come from the round that
        // slept 24 hours.
        settings.SetInt("ShouldHighlightFacilities", 0);
        // The race scene replaces the home, so the new day begins while no home is there to notice
        // it.
        world.scenes.Load("MainView_Extend", LoadMode::Single);
        Sleep(time);
        System<ChangeScene>().GoHome(false);
        WaitUntil([] { return !System<ChangeScene>().IsLoading(); }, "the home");
        world.AdvanceFor(2);
        if (const auto day = System<DailyIncome>().Waiting()) System<DailyIncome>().Collect(*day);
    }
    EXPECT_EQ(settings.GetInt("ShouldHighlightFacilities"), 1);
}

TEST(QuestText, FitsItsNumbers) {
    World world;
    UseContent(OpenContent());
    using enum QuestObjective;
    // A count of 1 gives "a race" and 4 gives "4 ranked races". For FINISH_TOP the first parameter
    // is the number of cars, where 2 reads "both cars", and the second is the place they must
    // reach. Large counts get a thousands separator.
    for (const auto& [quest, text] : std::vector<std::pair<Quest, std::string>>{
             {{.Objective = FINISH_RACE, .ObjectiveCount = 1}, "Finish a ranked race"},
             {{.Objective = FINISH_RACE, .ObjectiveCount = 4}, "Finish 4 ranked races"},
             {{.Objective = FINISH_TOP, .ObjectiveParameterOne = 2, .ObjectiveParameterTwo = 8, .ObjectiveCount = 1},
              "Finish a race with both cars in the top 8"},
             {{.Objective = FINISH_TOP, .ObjectiveParameterOne = 1, .ObjectiveParameterTwo = 5, .ObjectiveCount = 2},
              "Finish 2 races with a car in the top 5"},
             {{.Objective = PASS_TIER, .ObjectiveCount = 1}, "Complete a step of the race pass"},
             {{.Objective = COLLECT_XP, .ObjectiveCount = 1500}, "Gain 1,500 XP"}}) {
        EXPECT_EQ(DescribeQuest(quest), text);
    }
}

} // namespace
} // namespace torvane
