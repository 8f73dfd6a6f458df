/*
 * Opens several packs in a row while more rewards arrive, with hasty taps and presses on back, and
 * checks that each card is given once and that the whole opening closes once. The test keeps its
 * own count of expected copies beside the queue, and a listener records the closing event.
 * Afterwards the popup that had to wait must appear and home must answer again.
 */
#include "app/tests/HomeFixture.h"
#include "cards/rules/BoosterDraws.h"
#include "cards/rules/PackEvents.h"
#include "cards/rules/PackQueue.h"
#include "core/events/EventService.h"
#include "player/cards/GarageMemory.h"
#include "ui/common/HomeStage.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

// Listens from its construction on, so it has to exist before the first pack is queued. It counts
// the closings and keeps the cars of the latest one.
struct Closings : Tracked {
    Closings() { System<EventService>().AddListener(*this, &Closings::Hear); }
    void Hear(const OnPackOpeningClosed& news) {
        ++count;
        cars = news.blueprintCars;
    }
    int count = 0;
    ItemList cars;
};

// A player at home whose rewards come while he still looks at others, and who taps as fast as he can.
class DayOfPacks : public HomeTest {
protected:
    std::map<int32_t, int32_t> Copies() const {
        std::map<int32_t, int32_t> copies;
        for (const auto& card : Player().Inventory.Items) copies[card->Id()] = card->Count();
        return copies;
    }

    PackQueue& queue = System<PackQueue>();
};

TEST_F(DayOfPacks, ShowsAndGivesEverythingOnce) {
    constexpr int32_t kCar = 1034;
    // He must not own the car, so that its card counts as a blueprint that can be collected.
    std::erase(Player().Part<GarageMemory>().PurchasedCars, kCar);
    const Closings closings;
    std::map<int32_t, int32_t> expected = Copies();
    // Expected copies grow along with the queue: 4002, 4002, 4003 adds two of the first and one of
    // the second. An id he never had starts at 0.
    const auto give = [&](const std::vector<int32_t>& cards) {
        for (const int32_t id : cards) ++expected[id];
        queue.AddIndividualCardsToQueue(cards);
    };
    for (const char* booster : {"GOLD", "SILVER"}) {
        const auto draw = System<BoosterDraws>().Draw(booster, true);
        WaitUntil([&] { return draw.IsDone(); }, "the draw");
        for (const int32_t id : *draw.Result()) ++expected[id];
        // Drawn cards are given here and queued for showing afterwards, while individual cards go
        // through the queue alone. Both ways must add one copy for each id.
        System<BoosterDraws>().Give(*draw.Result(), booster);
        queue.AddBoosterToQueue(*draw.Result(), booster);
    }
    System<PopupController>().AddPopupToQueue("QuitGameConfirmationPopup");
    System<PopupController>().OpenPopupQueue();
    EXPECT_EQ(Popup(), "") << "the pack comes first";

    // Ends at the first closing, or after 3000 frames if none comes. Cards added at frames 150 and
    // 400 must join the opening that is still going on.
    for (int frame = 0; frame < 3000 && closings.count == 0; ++frame) {
        if (frame == 150) give({4001, kCar});
        if (frame == 400) give({4002, 4002, 4003});
        Tap(world.screen.Size() / 2);
        if (frame % 7 == 0) PressBack();
    }
    // Two boosters and two later gifts make one opening, so a second closing would be an error
    // too.
    ASSERT_EQ(closings.count, 1);
    EXPECT_EQ(Copies(), expected);
    ASSERT_FALSE(closings.cars.empty());
    EXPECT_EQ(closings.cars.back()->Id(), kCar);
    EXPECT_TRUE(queue.IsEmpty());
    EXPECT_TRUE(Named("Workshop").Child("News")->IsActive()) << "the car can be collected there";
    world.AdvanceFor(0.5);
    EXPECT_FALSE(System<HomeStage>().IsTaken());
    EXPECT_EQ(Popup(), "QuitGameConfirmationPopup");
    // Another one may follow.
    for (; !Popup().empty(); world.AdvanceFor(1)) System<PopupController>().ClosePopup();
    Press("Facilities");
    world.AdvanceFor(1);
}

} // namespace
} // namespace torvane
