/*
 * Drives the pack opening through a simulated home screen and checks what is seen at each step.
 * The tests fill the shared queue, let a few frames pass so that the panel can take the stage,
 * then usually press "Cards" and advance the clock in turn. Shown ids are read from the card
 * components in the scene, while closings reach a listener that lives as long as the fixture. The
 * waits matter: a press made before a step listens is lost, so each has to outlast the animation
 * before it.
 */
#include "cards/rules/BoosterDraws.h"
#include "cards/rules/PackEvents.h"
#include "cards/screens/CardScreens.h"
#include "core/scenes/SceneEvents.h"
#include "engine/platform/Settings.h"
#include "engine/scene/view/Preparation.h"
#include "player/cards/GarageMemory.h"
#include "ui/common/ScreenFixture.h"

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Closings : Tracked {
    Closings() {
        System<EventService>().AddListener(*this, &Closings::HearClosed);
        System<EventService>().AddListener(*this, &Closings::HearBuildings);
    }
    void HearClosed(const OnPackOpeningClosed& news) {
        ++count;
        for (const auto& car : news.blueprintCars) cars.push_back(car->Id());
        // Read while the event is being heard, so it tells whether the stage was given back before
        // the closing was announced, not just soon after.
        wasStageFree = !System<HomeStage>().IsTaken();
    }
    void HearBuildings(const OnBuildingTapped&) { ++buildings; }
    int count = 0;
    int buildings = 0;
    bool wasStageFree = false;
    std::vector<int32_t> cars;
};

class PackOpening : public ScreenTest {
protected:
    PackOpening() {
        Copy(Template("Home",
                      "<Object name='Home'><Camera name='HomeCamera'/><Canvas name='Bars'/>"
                      "<CardScreens name='Screens' packOpening='Prefabs/Cards/PackOpening'/></Object>"));
        // Makes car 1014 his from the start, so that its blueprint can be told from that of a car
        // he still lacks.
        player.Part<GarageMemory>().PurchasedCars = {1014};
    }

    // The stage chooses at a frame's end, and what it has chosen begins in the next one.
    void AwaitTurn() { world.AdvanceFor(3 * kFrame); }
    bool IsOpen() const { return world.Find<PackOpeningPanel>() != nullptr; }
    // The card in the middle; all of them in the grid.
    std::vector<int32_t> Shown() const {
        std::vector<int32_t> ids;
        for (const auto* card : world.FindAll<ItemRewardController>()) {
            // Outside the grid a card counts only once its world scale reaches 0.1, which leaves
            // out those that have hardly begun to appear. Cards in the scroll view count at any
            // size.
            if (!card->Object().GetAbove<ScrollView>() && card->Object().WorldPose().scale.x < 0.1f) continue;
            ids.push_back(card->GetItem()->Id());
        }
        return ids;
    }
    // Taps until the cards have turned, and returns them in that order.
    std::vector<int32_t> TurnAll(size_t count) {
        std::vector<int32_t> turned;
        while (turned.size() < count) {
            // The first card turns without a press here, so turning four cards takes three
            // presses. Pressing before the first would already ask for the second.
            if (!turned.empty()) Press("Cards");
            world.AdvanceFor(1.4);
            turned.push_back(Shown().back());
        }
        return turned;
    }

    PackQueue& queue = System<PackQueue>();
    const Closings closings;
};

TEST_F(PackOpening, TurnsTheBestCardsLastAndShowsThemTogether) {
    for (const int32_t id : {1030, 4013, 4001, 4001}) player.GiveCard(id);
    // Five ids make four turns, because the two copies of 4001 share one card. Car 1014 comes only
    // through the queue and wasn't given to the player above.
    queue.AddBoosterToQueue({1030, 4013, 4001, 4001, 1014}, "GOLD");
    AwaitTurn();
    EXPECT_TRUE(System<HomeStage>().IsTaken());
    EXPECT_FALSE(The<Camera>("HomeCamera").IsEnabled());
    // This tap comes too early and must be lost. If it were kept, the pack would tear by itself on
    // landing and a card could be seen too soon; the press after 0.8 seconds is the one that
    // counts.
    Tap("Cards");
    world.AdvanceFor(0.3);
    EXPECT_TRUE(Shown().empty()) << "it hasn't landed yet";
    world.AdvanceFor(0.5);
    Press("Cards");
    world.AdvanceFor(0.5);
    EXPECT_THAT(TurnAll(4), ElementsAre(4001, 4013, 1014, 1030));
    EXPECT_THAT(The<Label>("Copies").text, testing::EndsWith("+1"));
    Press("Cards");
    world.AdvanceFor(1.4);
    // The grid lists the cards in the reverse of their turning order: 1030 turned last and stands
    // first.
    EXPECT_THAT(Shown(), ElementsAre(1030, 1014, 4013, 4001));
    EXPECT_FALSE(world.FindObject("GridMore")) << "all are in view";
    Press("Cards");
    world.AdvanceFor(0.1);
    EXPECT_FALSE(IsOpen());
    EXPECT_FALSE(System<HomeStage>().IsTaken());
    EXPECT_TRUE(closings.wasStageFree);
    EXPECT_TRUE(The<Camera>("HomeCamera").IsEnabled());
    EXPECT_THAT(closings.cars, ElementsAre(1030)) << "the other car is his";
    EXPECT_EQ(closings.count, 1);
}

TEST_F(PackOpening, NeverLandsInTheLooksOfAnotherPack) {
    bool isThere = false;
    // Holds back just the picture whose path ends in SILVER, until the flag is set. The panel has
    // to wait for it without showing a pack, and goes on within three frames once it is there.
    System<Preparation>().SetSource(
        {.paint = [&](const std::string& path) { return isThere || !path.ends_with("SILVER"); }});
    queue.AddBoosterToQueue({4001}, "SILVER");
    AwaitTurn();
    world.AdvanceFor(1);
    EXPECT_FALSE(world.Find<CardsPack>());
    isThere = true;
    world.AdvanceFor(3 * kFrame);
    EXPECT_TRUE(world.Find<CardsPack>());
}

TEST_F(PackOpening, LaysOutNoCardThatCameAlone) {
    // Two separate entries, each with a single card. A press after the first leads straight to the
    // second, and only the press after that brings the grid, with one more to close.
    queue.AddIndividualCardsToQueue({4001});
    queue.AddIndividualCardsToQueue({4002});
    AwaitTurn();
    world.AdvanceFor(1.4);
    Press("Cards");
    world.AdvanceFor(1.4);
    EXPECT_THAT(Shown(), ElementsAre(4002)) << "the second is turned at once";
    EXPECT_FALSE(world.FindObject("Grid"));
    Press("Cards");
    world.AdvanceFor(1.4);
    EXPECT_TRUE(world.FindObject("Grid")) << "the first belongs to a longer show";
    Press("Cards");
    world.AdvanceFor(0.1);
    EXPECT_FALSE(IsOpen());
}

TEST_F(PackOpening, PassesOverCardsThatTheGameNoLongerHas) {
    queue.AddIndividualCardsToQueue({4001, 4002});
    // Written straight into the memory behind the queue, as an entry whose only id is unknown.
    player.Part<PackMemory>().UnseenCards.push_back({.itemIds = {999999}});
    AwaitTurn();
    TurnAll(2);
    // The first press leads from the last card to the grid, the second closes. The unknown entry
    // must not add a stop of its own between them.
    for (const bool isOpen : {true, false}) {
        Press("Cards");
        world.AdvanceFor(1.4);
        EXPECT_EQ(IsOpen(), isOpen);
    }
}

TEST_F(PackOpening, GoesOnAtTheBackKeyToo) {
    queue.AddIndividualCardsToQueue({4001});
    AwaitTurn();
    world.AdvanceFor(1.4);
    EXPECT_TRUE(IsOpen());
    // A single card has no grid after it, so one key press is enough to end the show.
    world.input.PressKey(Key::Escape);
    world.AdvanceFor(0.1);
    EXPECT_FALSE(IsOpen());
}

TEST_F(PackOpening, ShowsEachCardOnceHoweverFastOneTaps) {
    std::set<int32_t> seen;
    queue.AddIndividualCardsToQueue({4001});
    queue.AddIndividualCardsToQueue({101, 4002, 4002});
    AwaitTurn();
    // One tap in every frame hits each step at its earliest moment. The limit of 2000 only keeps
    // the test from running forever if the panel never closes.
    for (int tap = 0; tap < 2000 && IsOpen(); ++tap) {
        // More cards arrive while the show is running. They have to join it, which is why one
        // closing is expected for all three entries.
        if (tap == 40) queue.AddIndividualCardsToQueue({4003, 4005});
        if (SceneObject* cards = world.FindObject("Cards")) Tap(cards->Get<Rectangle>()->ScreenRect().Center());
        world.Advance(kFrame);
        // Looked at after every frame, so that even a card seen for a single frame is noted.
        for (const int32_t id : Shown()) seen.insert(id);
    }
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(seen, (std::set<int32_t>{101, 4001, 4002, 4003, 4005}));
    EXPECT_EQ(System<Settings>().GetInt("JokerExplained"), 1);
    EXPECT_EQ(closings.count, 1);
    EXPECT_TRUE(queue.IsEmpty());
    EXPECT_THAT(log.Texts(Log::Level::Error), IsEmpty());
}

TEST_F(PackOpening, WaitsForAnOpenPopupAndForTheStage) {
    auto other = System<HomeStage>().Take();
    System<PopupController>().Open("DoubleXpDayPopup");
    queue.AddIndividualCardsToQueue({4001});
    AwaitTurn();
    // Frees the stage while the popup is still open, so that the popup alone holds the show back.
    other.reset();
    AwaitTurn();
    EXPECT_FALSE(IsOpen());
    System<PopupController>().ClosePopup();
    AwaitTurn();
    EXPECT_TRUE(IsOpen());
}

TEST_F(PackOpening, EndsWithThePlayerWhoseCardsTheyAre) {
    // Keeps the show waiting, so that Start() comes between queueing and opening. Once the stage
    // is free again, the cards queued before must not open a panel.
    auto other = System<HomeStage>().Take();
    queue.AddIndividualCardsToQueue({4001});
    Start();
    other.reset();
    AwaitTurn();
    EXPECT_FALSE(IsOpen());
}

TEST_F(PackOpening, LeadsThroughTheWelcomePack) {
    // Set before the pack is queued, since the lessons depend on this state when the show begins.
    user.TutoState = TutorialState::WELCOME_PACK;
    const std::vector<int32_t> cards = System<BoosterDraws>().GetWelcomePack();
    queue.AddBoosterToQueue(cards, "STARTER");
    world.AdvanceFor(1);
    Press("Cards");
    world.AdvanceFor(2);
    EXPECT_EQ(Shown().back(), 4007);
    EXPECT_EQ(user.TutoState, TutorialState::WELCOME_PACK_DRIVERS);
    Press("Cards");
    // Much shorter than the other waits: the press must not have turned the next card while the
    // lesson stands.
    world.AdvanceFor(0.2);
    EXPECT_EQ(Shown().back(), 4007) << "there is something to read";
    // Nine presses are an upper bound, as lessons take presses besides the cards. The long wait
    // lets each step finish before the next press.
    for (int tap = 0; tap < 9 && IsOpen(); ++tap) {
        Press("Cards");
        world.AdvanceFor(2.7);
    }
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(user.TutoState, TutorialState::HQ_PRESENTATION);
    EXPECT_EQ(closings.buildings, 1);
}

} // namespace
} // namespace torvane
