/*
 * Tests which popup opens for a livery, what it says, and that an offer closes at its end. The
 * livery tests set up cars, prices and the shop's answer, then load the catalogue. The world has
 * to be advanced after a load or an offer before the result is checked, because that work goes on
 * in tasks.
 */
#include "core/content/RacingContent.h"
#include "garage/rules/GarageManager.h"
#include "garage/screens/liveries/LiveryDeal.h"
#include "player/time/TimeService.h"
#include "shop/rules/OfferPopups.h"
#include "shop/rules/PurchaseManager.h"
#include "shop/rules/ShopCatalogue.h"
#include "ui/common/ScreenFixture.h"

namespace torvane {
namespace {

// Nothing here gives the player car 1035, so asking for its livery 103502 has to open the purchase
// of the car from the timed offer.
TEST_F(ScreenTest, ALiveryThatComesWithACarLeadsToThatCar) {
    System<RacingContent>().cars.Add({.Id = 1035, .Liveries = {103501, 103502}});
    System<ItemLevelingService>().LiveryPrices = LiveryPrices({._liveryPricesByCategory = {99, 120, 180, 260, 360}});
    const ShopMicroserviceResult shop{.shopTimedOffers = {{.ItemId = "com.vxm.torvane.seasonkingfisher", .offer = 7}}};
    // JSON within JSON: the result is written as text, and that text is written again as a JSON
    // string.
    backend->answers["UpdateShopWeek"] = ToJson(ToJson(shop).Write()).Write();
    Forget(System<PurchaseManager>().Initialize());
    Forget(System<ShopCatalogue>().Load());
    world.AdvanceFor(1);
    OfferLivery(103502);
    world.AdvanceFor(1);
    EXPECT_EQ(System<PopupController>().OpenedPanel(), "CarPurchasePopup");
}

// The same livery is offered twice. In the first round car 1010 is not owned and the text says so;
// ObtainCar at the end of that round makes the second one show the livery's own text.
TEST_F(ScreenTest, TheDaysLiveryTellsWhoLacksItsCarThatItWaits) {
    System<RacingContent>().cars.Add({.Id = 1010, .Liveries = {101001, 101002}});
    System<ItemLevelingService>().LiveryPrices = LiveryPrices({._liveryPricesByCategory = {99, 120, 180, 260, 360}});
    backend->answers["UpdateShopWeek"] =
        ToJson(ToJson(ShopMicroserviceResult{.DailyLiveriesOffer = {101002}}).Write()).Write();
    Forget(System<ShopCatalogue>().Load());
    world.AdvanceFor(1);
    for (const char* text : {"ValidationPopup.PurchaseLiveryCarNotOwned", "LiveryPopup.MainText"}) {
        OfferLivery(101002);
        world.AdvanceFor(1);
        EXPECT_EQ(world.FindObject("MainText")->Get<Label>()->key, text);
        // Closed between the rounds, so that the next one reads the text of a newly opened popup.
        System<PopupController>().ClosePopup();
        System<GarageManager>().ObtainCar(1010);
        world.AdvanceFor(1);
    }
}

// The reset is 3 seconds away: after 2 seconds the popup is still open, after 5 in all it is gone.
TEST_F(ScreenTest, AnOfferGoesWithItsEnd) {
    System<TimeService>().NextDailyReset = Now() + std::chrono::seconds{3};
    System<PopupController>().Open(BlueprintInShop{.car = 1010});
    world.AdvanceFor(2);
    EXPECT_EQ(System<PopupController>().OpenedPanel(), BlueprintInShop::kLayout);
    world.AdvanceFor(3);
    EXPECT_EQ(System<PopupController>().OpenedPanel(), "");
}

} // namespace
} // namespace torvane
