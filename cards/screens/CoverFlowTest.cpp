/*
 * Drives the carousel of the real layout with drags and taps, and checks which card ends up in the
 * middle. The fixture notes each card that the carousel announces, including the one that Fill
 * starts with.
 */
#include "cards/screens/CoverFlow.h"
#include "ui/common/ScreenFixture.h"

namespace torvane {
namespace {

using testing::ElementsAre;

class Carousel : public ScreenTest {
protected:
    Carousel() {
        Show("<Copy name='Carousel' of='Prefabs/Cards/Carousel' anchors='center'/>");
        Flow().highlighted.Add(Named("Carousel"),
                               [this](ItemController& card) { seen.push_back(card.GetItem()->Id()); });
    }
    CoverFlow& Flow() const { return The<CoverFlow>("Carousel"); }
    int32_t Middle() const { return Flow().HighlightedInventoryCard()->GetItem()->Id(); }
    void Fill(const std::vector<int32_t>& ids, int32_t selected) {
        ItemList items;
        for (const int32_t id : ids) items.push_back(player.GiveCard(id));
        Flow().InitializeCards(items, FindItem(items, selected));
        // One frame, so that the new cards are laid out before a finger touches them.
        world.Advance(kFrame);
    }

    std::vector<int32_t> seen;
};

TEST_F(Carousel, ComesToRestOnACard) {
    Fill({4001, 4002, 4005, 4007, 4009}, 4007);
    EXPECT_EQ(Middle(), 4007);
    struct Case {
        float way;
        int32_t middle;
    };
    // Each drag starts where the last one ended. At one pixel to a unit and 303 units to a card,
    // 430 leads from 3 to 1.58 and so to card 2; -140 gives 2.46 and snaps back. 2000 and -3000
    // run into the ends.
    for (const auto& [way, middle] :
         std::vector<Case>{{430, 4005}, {-140, 4005}, {2000, 4001}, {-330, 4002}, {-3000, 4009}}) {
        Drag(Place("Carousel").Center(), {way, 0});
        // Longer than the half second that snapping takes.
        world.AdvanceFor(0.6);
        EXPECT_EQ(Middle(), middle) << way;
        EXPECT_NEAR(Flow().HighlightedInventoryCard()->Object().Get<Rectangle>()->position.x, 0, 0.1f);
    }
}

TEST_F(Carousel, BringsATappedCardToTheMiddle) {
    Fill({4001, 4002, 4005, 4007}, 4001);
    // Forgets the card that Fill has announced, so that only the tap counts.
    seen.clear();
    // About one card's distance to the right of the middle, where 4002 stands.
    Tap({Place("Carousel").Center().x + 330, Place("Carousel").Center().y});
    world.AdvanceFor(2);
    EXPECT_THAT(seen, ElementsAre(4002)) << "once each";
    user.TutoState = TutorialState::HQ_EQUIP_SPONSOR;
    Flow().InitializeCards({}, nullptr);
    world.AdvanceFor(0.1);
    EXPECT_NE(world.FindObject("NoCards"), nullptr);
    EXPECT_EQ(user.TutoState, TutorialState::HQ_EQUIP_SPONSOR) << "there is nothing to put to work";
    Fill({5801}, 5801);
    world.AdvanceFor(0.1);
    EXPECT_EQ(user.TutoState, TutorialState::HQ_EQUIP_SPONSOR_END);
}

} // namespace
} // namespace torvane
