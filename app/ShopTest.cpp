/*
 * Presses its way through the shop from the home and judges by the player's cash, his record and
 * what is on the screen.
 */
#include "app/HomeFixture.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

class Shop : public HomeTest {
protected:
    int32_t Cash() const { return player.User.GetCurrency(Currency::Type::Cash); }
    const std::string& Popup() const { return System<PopupController>().OpenedPanel(); }
};

TEST_F(Shop, GivesTheDaysGiftOnceAndAnotherForAnAdvert) {
    Press("BottomPanel/Shop");
    std::vector<int32_t> gifts;
    for (int i = 0; i < 3; ++i) {
        const int32_t before = Cash();
        Press("DailyCards/Money(Clone)");
        world.AdvanceFor(2);
        gifts.push_back(Cash() - before);
    }
    // The first press takes the gift, the second the one for an advert, and the third brings
    // nothing.
    EXPECT_THAT(gifts, testing::ElementsAre(testing::Gt(0), testing::Gt(0), 0));
    // The advert's gift isn't counted here, so two gifts leave 1.
    EXPECT_EQ(player.User.boughtOffers.at(0), 1);
}

TEST_F(Shop, SellsACommonCardUntilNoneIsLeft) {
    Press("BottomPanel/Shop");
    Press("DailyCards/Card(Clone)");
    int32_t count = 0;
    // The popup closes by itself after the last card. Should it stay, the loop ends at 20 and the
    // check below fails.
    for (; Popup() == "CardContentPopup" && count < 20; ++count) {
        const int32_t before = Cash();
        Press("CardContentPopup/Confirm");
        world.AdvanceFor(1.5);
        EXPECT_LT(Cash(), before);
    }
    EXPECT_GT(count, 1);
    EXPECT_LT(count, 20);
    EXPECT_EQ(Popup(), "");
}

TEST_F(Shop, IsOpenedAtThePartThatWasAskedFor) {
    System<TopPanelController>().GoToShop(PackOffer::CASH);
    world.AdvanceFor(3);
    const Rect header = Place("CashHeader");
    EXPECT_GT(header.y, 0);
    EXPECT_LT(header.y, world.screen.Size().y);
}

} // namespace
} // namespace torvane
