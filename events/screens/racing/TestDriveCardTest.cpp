/*
 * Tests the test drive's card and its home banner against a simulated player. The fixture loads
 * the racing contents, notes the race that a press asks for and opens a card. The tests then
 * change the player's challenge, open the card afresh where it has to take up the change, press it
 * and look at labels, popups and inventory.
 */
#include "engine/base/Texts.h"
#include "events/rules/ChallengeRace.h"
#include "events/screens/racing/TestDriveBanner.h"
#include "player/progress/CareerMemory.h"
#include "player/time/TestDriveMemory.h"
#include "race/entry/rules/RaceRequests.h"
#include "race/model/RacingContentLoader.h"
#include "ui/common/ScreenFixture.h"

namespace torvane {
namespace {

class TestDriveCard : public ScreenTest, public Tracked {
protected:
    TestDriveCard() {
        RunTask([]() -> Task<> { co_await LoadRacingContents(); }).Result();
        System<EventService>().AddListener(*this, &TestDriveCard::HearRace);
        Open();
    }
    void HearRace(const OnRaceWanted& news) { wanted = news.race; }
    // As the player finds it when he comes to "Today".
    void Open() {
        // The earlier card goes first, so that a search by name can't find a label of the old one.
        if (card) Destroy(*card);
        card = &Show("<Copy name='TestDrive' of='Prefabs/Events/TestDrive'/>");
        world.AdvanceFor(0.5);
    }

    // A player without a challenge makes value() throw before any test runs. The reference points
    // into the optional, so it must not be used once a test has reset that.
    ChallengeRace& race = player.Part<TestDriveMemory>().TestDriveChallenge.value();
    SceneObject* card = nullptr;
    std::optional<RaceTicket> wanted;
};

TEST_F(TestDriveCard, LendsTheCarAndKeepsItsPrizeUntilItIsCollected) {
    const int32_t car = race.carRestriction;
    const std::string name = The<Label>("CarName").text;
    ASSERT_FALSE(player.Inventory.HasItem(car));
    Press("TestDrive");
    ASSERT_TRUE(wanted);
    EXPECT_EQ(wanted->carId, car);
    EXPECT_EQ(wanted->fee, Currency::Tradetokens(1));

    race.completed = true;
    Open();
    EXPECT_EQ(The<Label>("PlayText").key, "ProgressPopup.COLLECT");
    Press("TestDrive");
    world.AdvanceFor(2);
    EXPECT_TRUE(race.collected);
    // The car wasn't owned before, so its count is exactly that of the reward.
    EXPECT_EQ(player.Inventory.GetItemById(car)->Count(), RewardOf(race).count);
    EXPECT_NE(The<Label>("CarName").text, name) << "tomorrow's";
    EXPECT_NE(Obstacle("TestDrive"), "");
}

TEST_F(TestDriveCard, AsksForTheCarWhereItIsntLent) {
    // With this flag off the same press asks for no race and leads to the popup about the missing
    // car.
    race.isFeatured = false;
    Open();
    Press("TestDrive");
    EXPECT_FALSE(wanted);
    EXPECT_EQ(System<PopupController>().OpenedPanel(), "DailyRacesNoCarPopup");
}

TEST_F(TestDriveCard, HidesWhereNoneCouldBeDrawn) {
    player.Part<TestDriveMemory>().TestDriveChallenge.reset();
    Open();
    EXPECT_EQ(World::Current().FindObject("CarName"), nullptr);
}

TEST_F(TestDriveCard, IsAnnouncedUnderTheSameNameInEveryLanguage) {
    player.Part<CareerMemory>().ReachedMilestones.push_back("Level 4");
    race.carRestriction = 1002;
    Show(
        "<Copy name='Banner' of='Prefabs/HQ/Banner'>"
        "<TestDriveBanner timer='Timer' offerImage='OfferImage' title='Title'/></Copy>");
    auto& banner = *world.Find<TestDriveBanner>();
    for (const char* language : {"en", "tr"}) {
        // Turkish gives a small i a dotted capital, so capitals that followed the language could
        // spell LAPWING differently. Init runs again because the title is written during set-up.
        System<Texts>().SetLanguage(language);
        banner.Init();
        EXPECT_EQ(banner.title->text, "KESTRANE LAPWING") << language;
    }
}

} // namespace
} // namespace torvane
