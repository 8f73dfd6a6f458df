/*
 * Plays through both sponsorship popups with one player whose card allows 90,000 cash. The steps
 * build on each other: credits, earned cash and the free reset carry over from one to the next.
 */
#include "player/money/MoneyMemory.h"
#include "player/money/Sponsorship.h"
#include "shop/rules/OfferPopups.h"
#include "ui/common/ScreenFixture.h"
#include "ui/common/popups/PopupStandIn.h"

namespace torvane {
namespace {

TEST_F(ScreenTest, SponsorsPayOnForCreditsOrWithThePass) {
    // Lets the test see that NotEnoughCurrency was opened.
    PopupStandIn<NotEnoughCurrency>::Provide();
    PopupController& popups = System<PopupController>();
    const auto open = [&](const char* popup) {
        popups.Open(popup);
        world.AdvanceFor(1);
    };
    const auto card = player.GiveCard(5000);
    card->ItemStats = {{"CAPACITY", 90000}};
    card->IsUsed = card->IsUsable = true;
    Sponsorship& sponsors = System<Sponsorship>();
    sponsors.Refreshcapacity();
    // Only 10 of 90,000 are earned, so the tap closes the popup and costs nothing.
    sponsors.AddCash(10);
    user.SetCurrency(Currency::Credits(90));
    open("SponsorshipLimitPopup");
    EXPECT_LT(The<Image>("Fill").fillAmount, 0.01f);
    Tap("Confirm");
    EXPECT_EQ(user.GetCurrency(Currency::Type::Credits), 90) << "the limit isn't reached";
    // Now 90,010 are earned, beyond the limit; the label and the gauge still stop at 90,000 and 1.
    sponsors.AddCash(90000);
    user.SetCurrency(Currency::Credits(50));
    open("SponsorshipLimitPopup");
    EXPECT_THAT(The<Label>("Number").text, testing::StartsWith("90,000"));
    EXPECT_EQ(The<Image>("Fill").fillAmount, 1);
    Tap("Confirm");
    EXPECT_EQ(popups.OpenedPanel(), "NotEnoughCurrency");
    popups.ClosePopup();

    // Exactly the price, so the purchase leaves 0 credits and the full amount can be earned again.
    user.SetCurrency(Currency::Credits(90));
    open("SponsorshipLimitPopup");
    Tap("Confirm");
    EXPECT_EQ(user.GetCurrency(Currency::Type::Credits), 0);
    EXPECT_EQ(sponsors.GetEarnableAmount(), 90000);

    user.hasPurchasedRacePass = true;
    // Keeps a reference to the flag in the player's record, so that it can be set again further
    // down.
    bool& isFree = player.Part<MoneyMemory>().HasFreeCapacityReset = true;
    sponsors.AddCash(10);
    open("SponsorshipLimitPopup");
    Tap("Confirm");
    EXPECT_EQ(sponsors.GetEarnableAmount(), 90000) << "free, for whatever was earned";

    // The other popup, with the limit reached and the reset free: the button says so from the
    // start.
    sponsors.AddCash(90000);
    isFree = true;
    open("RefreshCapacityPopup");
    EXPECT_EQ(The<Label>("Price").key, "Shop.Free");
    Tap("Confirm");
    EXPECT_EQ(sponsors.GetEarnableAmount(), 90000);
    EXPECT_EQ(popups.OpenedPanel(), "");

    sponsors.AddCash(90000);
    open("RefreshCapacityPopup");
    // A minute beyond the three hours of a window, so the next one has opened while the popup
    // stayed. The player has had no credits since his purchase, so having to pay would bring up
    // NotEnoughCurrency.
    world.AdvanceFor(3 * 3600 + 60, 30);
    Tap("Confirm");
    EXPECT_EQ(popups.OpenedPanel(), "") << "the next window costs nothing once it is open";
}

} // namespace
} // namespace torvane
