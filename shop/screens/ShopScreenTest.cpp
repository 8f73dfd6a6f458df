/*
 * Runs shop screens against a prepared backend and a clock that the tests move themselves. They
 * set up content, belongings and answers first, then show a prefab or open a popup, and call
 * AdvanceFor to let loading and redrawing happen before they check. The order matters: what a
 * screen reads while it loads has to be in place before it is shown.
 */
#include "core/content/RacingContent.h"
#include "core/time/GameClock.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/ui/Label.h"
#include "garage/rules/LiverySale.h"
#include "player/cards/GarageMemory.h"
#include "shop/rules/PurchaseManager.h"
#include "shop/rules/ShopCatalogue.h"
#include "shop/rules/ShopEvents.h"
#include "shop/screens/AdStreakPopup.h"
#include "shop/screens/OfferBanners.h"
#include "shop/screens/ShopOfferController.h"
#include "ui/common/ScreenFixture.h"

namespace torvane {
namespace {

// The backend may still offer one that is his, or one for a car that this version doesn't know.
TEST_F(ScreenTest, TheShopShowsLiveriesThatHeCanBuyAtTheirPrice) {
    System<RacingContent>().cars.Add({.Id = 1008, .Liveries = {100801, 100802, 100803}});
    System<ItemLevelingService>().LiveryPrices = LiveryPrices({._liveryPricesByCategory = {99, 120, 180, 260, 360}});
    player.Part<GarageMemory>().OwnedLiveries.push_back(100803);
    // Of the three liveries, 999902 belongs to no car set up here and 100803 is owned already, so
    // only 100802 may get a slide.
    const ShopMicroserviceResult shop{.LiveryDiscountValue = {.DiscountValue = 33},
                                      .DailyLiveriesOffer = {999902, 100803, 100802}};
    // Written twice on purpose: the answer is a JSON string whose text is itself JSON.
    backend->answers["UpdateShopWeek"] = ToJson(ToJson(shop).Write()).Write();
    Show("<Copy name='Shop' of='Prefabs/Shop/Shop'/>");
    world.AdvanceFor(1);
    const auto slides = world.FindAll<ShopLiveryController>();
    ASSERT_EQ(slides.size(), 1u);
    // 33 percent off 99 leaves 66.33, which becomes 66 credits.
    EXPECT_EQ(LiverySale(100802).price, Currency::Credits(66));
    EXPECT_EQ(slides.front()->price->originalCost->text, "<s>99</s>");
    // Only the number and the no-break space after it are checked, not what follows.
    EXPECT_THAT(slides.front()->price->discountCost->text, testing::StartsWith("66\u00A0"));
}

TEST_F(ScreenTest, AnOfferIsThereWhileHeCanUseItUntilItIsOverOrHis) {
    GarageMemory& memory = player.Part<GarageMemory>();
    // The steps up to the last wait take less than 3 seconds, so the offer is still running at
    // each of these counts.
    const DateTime end = Now() + std::chrono::seconds{30};
    const ShopMicroserviceResult shop{
        .shopTimedOffers = {{.ItemId = "com.vxm.torvane.rezivudazozezara720r", .offer = 8, .endTime = ToText(end)}}};
    backend->answers["UpdateShopWeek"] = ToJson(ToJson(shop).Write()).Write();
    Forget(System<PurchaseManager>().Initialize());
    world.AdvanceFor(1);
    Show("<Copy name='Shop' of='Prefabs/Shop/Shop'/>");
    world.AdvanceFor(1);
    // The test changes belongings directly, so it raises the event itself and gives the shop a
    // moment to redraw before counting.
    const auto countNow = [&] {
        EventService::Raise(OnShopChanged{});
        world.AdvanceFor(0.1);
        return world.FindAll<ShopLiveryController>().size();
    };
    EXPECT_EQ(countNow(), 0u) << "he has no use for it";
    player.GiveCard(1015);
    EXPECT_EQ(countNow(), 1u);
    memory.OwnedLiveries = {101504};
    EXPECT_EQ(countNow(), 0u) << "he would pay for nothing";
    memory.OwnedLiveries.clear();
    EXPECT_EQ(countNow(), 1u);
    world.AdvanceFor(40);
    // No event is raised this time: 40 seconds carry the clock past the end, and the tile has to
    // leave by its own timer.
    EXPECT_TRUE(world.FindAll<ShopLiveryController>().empty());
}

// The usual discount would stand there until the shop's own replaces it.
TEST_F(ScreenTest, HomeOffersALiveryOnceTheShopHasSaidItsDiscount) {
    System<RacingContent>().cars.Add({.Id = 1008, .Liveries = {100801, 100802}});
    // The price list brings a discount of its own, 29 percent from 99 down to 70, which differs
    // from the shop's 33. The banner must not come out with the former.
    System<ItemLevelingService>().LiveryPrices = LiveryPrices(
        {._liveryPricesByCategory = {99, 120, 180, 260, 360}, ._liveryDiscounts = {{100802, {99, 0.29f, 70, ""}}}});
    player.GiveCard(1008);
    const ShopMicroserviceResult shop{.LiveryDiscountValue = {.DiscountValue = 33}, .DailyLiveriesOffer = {100802}};
    backend->answers["UpdateShopWeek"] = ToJson(ToJson(shop).Write()).Write();
    Show(
        "<Copy name='Offer' of='Prefabs/HQ/Banner'>"
        "<LiveryOfferBanner offerImage='OfferImage' discount='Timer'/></Copy>");
    const auto& banner = *world.Find<LiveryOfferBanner>();
    // The shop is switched on before the first check, so that a closed shop isn't what keeps the
    // banner away.
    System<RemoteConfiguration>().available[""]["Feature_Shop"] = true;
    Forget(System<RemoteConfiguration>().Fetch());
    world.AdvanceFor(0.1);
    EXPECT_FALSE(banner.IsAvailable());
    // Only now does the shop's answer arrive, and with it the discount that the banner waits for.
    Forget(System<ShopCatalogue>().Load());
    world.AdvanceFor(1);
    EXPECT_TRUE(banner.IsAvailable());
}

TEST_F(ScreenTest, AdvertsWhoseRewardsCantBeLoadedArentAllTaken) {
    // Stands for a backend that is reached but has no content to give: the task ends normally,
    // with null.
    struct WithoutContent : SmallBackend {
        Task<std::shared_ptr<const JsonValue>> GetContent(std::string) override { co_return nullptr; }
    };
    // Takes the usual backend's place before the popup opens, so the popup's first request already
    // meets it.
    world.Provide<BackendClient>(std::make_shared<WithoutContent>());
    System<PopupController>().Open(AdStreakWanted{.isAskedFor = true});
    world.AdvanceFor(1);
    const auto& popup = *world.Find<AdStreakPopup>();
    // The title stays the ordinary one and the countdown's place says that there is no advert,
    // which is not the same as having taken them all.
    EXPECT_EQ(popup.title->key, "AdStreak.Title");
    EXPECT_EQ(popup.countDown->textContainer->key, "AdStreak.UnavailableAd");
}

} // namespace
} // namespace torvane
