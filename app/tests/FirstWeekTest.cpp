/*
 * Plays through a player's quests by tapping the real screens, then checks balances, cards and
 * saved quest records. The helpers press the buttons, while the tests write straight into the
 * saved memory to set up a state that would take long to play for. After such a write the quest
 * service has to be told, or a new start or race has to follow, before the screen is trusted to
 * show it. One test follows collecting from the first quest to the weekly pack, the other follows
 * the change of quests from Saturday to Monday and the price of exchanging them.
 */
#include "app/tests/RankedRacesFixture.h"
#include "cards/screens/PackOpeningPanel.h"
#include "core/time/GameClock.h"
#include "hq/rules/DepartmentSlots.h"
#include "player/cards/GarageMemory.h"
#include "progression/rules/QuestMemory.h"
#include "progression/rules/QuestsService.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

using std::chrono::days;

QuestMemory& Memory() { return System<UserService>().Part<QuestMemory>(); }

// A player's first days with quests: he races, collects and exchanges by taps, and begins anew every morning.
class FirstWeek : public RankedRaces {
protected:
    static std::vector<Quest> Quests() { return System<QuestsService>().GetQuests(); }
    static std::vector<std::string> Ids() {
        std::vector<std::string> ids;
        for (const Quest& quest : Quests()) ids.push_back(quest.ID);
        return ids;
    }
    static int32_t Balance(Currency::Type type) { return Player().User.GetCurrency(type); }

    // The intro may or may not come up, so half a second passes before the look at the popup.
    // Without that wait an intro that opens late would lie over the rows that are pressed next.
    void OpenQuests() {
        Press("QuestsButton", 30);
        world.AdvanceFor(0.5);
        if (Popup() == "ChallengesIntroPopup") Press("ChallengesIntroPopup/Confirm");
    }
    // Taps through a pack, until the screen below is there again.
    void SeeCards() {
        // The panel has to be seen once before the tapping starts. Otherwise the second wait would
        // end at once, because no panel is there before the show begins either.
        const auto isShown = [this] { return world.Find<PackOpeningPanel>() != nullptr; };
        WaitUntil(isShown, "the cards");
        // Those would lead him into the car shop.
        std::ranges::fill(Player().Part<GarageMemory>().JokersPerCarCategory, 0);
        WaitUntil(
            [&] {
                Tap(world.screen.Size() / 2);
                world.AdvanceFor(0.2);
                return !isShown();
            },
            "the end of the show", 60);
    }
    // He has done all that these ask for.
    static void Hold(const std::vector<std::string>& ids) {
        // Overwrites the saved quests by position, so there may be no more ids than saved entries.
        // The daily flag is computed from the position, not from the id. The huge progress is
        // meant to pass whatever goal a quest has.
        std::vector<QuestSaveData>& saved = Memory().QuestsProgress;
        for (size_t i = 0; i < ids.size(); ++i) saved[i] = {ids[i], 1000000, false, QuestManager::IsDaily(i)};
        // The records were changed behind the service's back, so its listeners hear of it here.
        System<QuestsService>().changed();
    }
    // An empty popup name means that the exchange should go through without a popup. Then *popup
    // is the terminating zero and nothing gets closed.
    void Exchange(const char* row, const char* popup) {
        Press(std::string(row) + "/Reroll");
        Press("ChangeChallenge/Confirm");
        world.AdvanceFor(1);
        EXPECT_EQ(Popup(), popup);
        if (*popup) System<PopupController>().ClosePopup();
    }
};

TEST_F(FirstWeek, LeadsFromQuestToQuestAndToItsPack) {
    OpenQuests();
    ASSERT_EQ(Quests().size(), 5u);
    const int cash = Cash();
    Press("Daily1/Collect");
    world.AdvanceFor(1);
    EXPECT_GT(Cash(), cash) << "the tutorial was his first";
    Press("QuestsScreen/Close");

    // Put in at progress 0 just before one won race, so the progress expected below is exactly 1.
    Memory().QuestsProgress[1] = {"D_SPRINT_5", 0, false, true};
    Race(true);
    Collect();
    AwaitHome();
    EXPECT_EQ(System<QuestsService>().GetQuest("D_SPRINT_5")->Progress, 1);
    EXPECT_GT(Memory().QuestPoints, 0);

    // Every kind of reward.
    Hold({"D_WIN_5", "D_LAP_5", "D_DAILY_5", "W_WINS_5", "W_RACES_5"});
    OpenQuests();
    const std::array before{Cash(), Balance(Currency::Type::Credits), Balance(Currency::Type::Tradetoken)};
    for (const char* row : {"Daily1", "Daily2", "Daily3"}) {
        Press(std::string(row) + "/Collect");
        world.AdvanceFor(0.2);
    }
    // Counted after the three daily rewards, so that what is gained below comes from the weekly
    // pack alone.
    const int cards = CountCards();
    Press("Weekly1/Collect");
    SeeCards();
    EXPECT_GT(CountCards(), cards);
    EXPECT_GT(Cash(), before[0]);
    EXPECT_EQ(Balance(Currency::Type::Credits), before[1] + 10);
    EXPECT_EQ(Balance(Currency::Type::Tradetoken), before[2] + 1);
    Press("Weekly2/Collect");
    Press("ChallengesRewardPopup/Confirm", 20);
    SeeCards();
    EXPECT_TRUE(Memory().HasCollectedQuestWeeklyBooster);
}

TEST_F(FirstWeek, BringsNewQuestsEveryDayAndAllOfThemOnMonday) {
    const auto weekday = [] { return std::chrono::weekday(Today()); };
    while (weekday() != std::chrono::Saturday) BeginAnew(true, days{1});
    // It is Saturday now, so the two mornings that follow are Sunday and Monday. The points have
    // to survive the first and be gone after the second.
    Memory().QuestPoints = 50;
    Player().RequestSaveUser();
    const std::vector<std::string> saturday = Ids();
    BeginAnew(true, days{1});
    const std::vector<std::string> sunday = Ids();
    EXPECT_EQ(Memory().QuestPoints, 50);
    BeginAnew(true, days{1});
    const std::vector<std::string> monday = Ids();
    EXPECT_EQ(Memory().QuestPoints, 0);
    // The first quest is left out of the comparison. For the others a daily quest must differ on
    // Sunday and a weekly one must stay: both sides are then equally false or equally true.
    for (size_t i = 1; i < 5; ++i) {
        EXPECT_EQ(saturday[i] == sunday[i], !QuestManager::IsDaily(i));
        EXPECT_NE(sunday[i], monday[i]);
    }
    // The first change is free, the second one takes 15 credits.
    Player().User.SetCurrency(Currency::Credits(15));
    OpenQuests();
    Exchange("Daily2", "");
    EXPECT_EQ(Balance(Currency::Type::Credits), 15);
    Exchange("Daily3", "");
    EXPECT_EQ(Balance(Currency::Type::Credits), 0);
    // One credit short of the price, so the balance must stay at 14.
    Player().User.SetCurrency(Currency::Credits(14));
    Exchange("Daily2", "NotEnoughCurrency");
    EXPECT_EQ(Balance(Currency::Type::Credits), 14);
}

} // namespace
} // namespace torvane
