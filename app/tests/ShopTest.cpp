/*
 * Checks the shop one rule at a time, mostly from the home screen of a fresh fixture. The tests
 * reach the shop by its tab, by GoToShop or by opening a popup directly, and press what a player
 * would press. They judge by the change in cash, the shop's memory, the popup that is open, the
 * product the store reports as sold, or the place of a control on the screen. Some tap twice on
 * purpose, as the second tap must neither buy nor begin anything.
 */
#include "app/tests/HomeFixture.h"
#include "backend/local/LocalBackend.h"
#include "core/events/EventService.h"
#include "core/time/GameClock.h"
#include "engine/base/FindIn.h"
#include "engine/platform/Settings.h"
#include "player/progress/CareerMemory.h"
#include "shop/rules/OfferPopups.h"
#include "shop/rules/ProductIds.h"
#include "shop/rules/PurchaseManager.h"
#include "shop/rules/ShopCatalogue.h"
#include "shop/rules/ShopMemory.h"
#include "shop/rules/SpecialPacks.h"
#include "shop/screens/ShopOfferController.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/widgets/SlideShow.h"
#include "ui/popups/offers/CardContentPopup.h"

namespace torvane {
namespace {

class Shop : public HomeTest {};

TEST_F(Shop, GivesTheDaysGiftOnceAndAnotherForAnAdvert) {
    Press("BottomPanel/Shop");
    std::vector<int32_t> gifts;
    // The advert's gift is asked for twice, and the second time must bring nothing: the expected
    // gains are some, some and 0.
    for (const char* gift : {"DailyOffer_0", "DailyVideoOffer", "DailyVideoOffer"}) {
        const int32_t before = Cash();
        Await(gift);
        // Measured before the press, because the button may be gone or changed by the time of the
        // second tap.
        const Vector2 place = Place(gift).Center();
        Press(gift);
        // The second tap of a double tap mustn't begin an advert.
        Tap(place);
        world.AdvanceFor(2);
        gifts.push_back(Cash() - before);
    }
    EXPECT_THAT(gifts, testing::ElementsAre(testing::Gt(0), testing::Gt(0), 0));
    EXPECT_EQ(Player().Part<ShopMemory>().BoughtOffers.at(0), 1);
}

TEST_F(Shop, KeepsWhatHeBuys) {
    const int32_t before = Cash();
    Press("BottomPanel/Shop");
    Press("cash_1");
    Press("CurrencyPack/Confirm");
    world.AdvanceFor(3);
    // After the restart the cash comes from what was saved, so this shows more than a changed
    // number on the screen.
    BeginAnew();
    EXPECT_EQ(Cash(), before + 50000);
}

TEST_F(Shop, SellsACommonCardUntilNoneIsLeft) {
    Press("BottomPanel/Shop");
    Press("DailyOffer_2");
    const auto card = world.Find<CardContentPopup>()->card->GetItem();
    // Done before the first purchase, as the check of the setting at the end is about a card that
    // is in use and can be raised.
    card->IsUsed = card->IsUsable = true;
    auto& settings = System<Settings>();
    // Starts at 0, so that the 1 at the end must come from what happens in this test.
    settings.SetInt("ShouldHighlightFacilities", 0);
    int32_t count = 0;
    // The limit of 20 ends the loop if the popup never closes, and the check below then fails
    // instead of the test running on.
    for (; Popup() == "CardContentPopup" && count < 20; ++count) {
        const int32_t before = Cash();
        Press("CardContentPopup/Confirm");
        // Read before the second tap, so that the two checks tell the taps apart: the first must
        // cost something, the second nothing.
        const int32_t after = Cash();
        // The second tap of a double tap.
        if (Popup() == "CardContentPopup") Tap("Confirm");
        world.AdvanceFor(1.5);
        EXPECT_LT(after, before);
        EXPECT_EQ(Cash(), after);
    }
    EXPECT_GT(count, 1);
    EXPECT_LT(count, 20);
    EXPECT_EQ(Popup(), "");
    EXPECT_EQ(settings.GetInt("ShouldHighlightFacilities"), 1) << "it can be raised there";
}

TEST_F(Shop, OffersARareCardAgainAfterItHasBeenSeen) {
    Press("BottomPanel/Shop");
    Press("DailyOffer_5");
    int count = 0;
    // The offer itself isn't pressed again: after each opened card the popup has to come back on
    // its own, three times in all. The limit of 9 is there to end a loop that wouldn't stop.
    for (; Popup() == "CardContentPopup" && count < 9; ++count) {
        Press("CardContentPopup/Confirm");
        OpenPacks();
        world.AdvanceFor(1);
    }
    EXPECT_EQ(count, 3);
    EXPECT_EQ(Player().Part<ShopMemory>().BoughtOffers.at(5), 3);
}

// Popups are made once, and a race drops what the home listens to.
TEST_F(Shop, SellsTheRacePassOnceAlsoAfterARace) {
    PopupController& popups = System<PopupController>();
    popups.Open("RacePassPopup");
    popups.ClosePopup();
    System<EventService>().RemoveAll();
    // This second opening is the one that counts: the popup dates from before the listeners were
    // removed, and must still sell and close.
    popups.Open("RacePassPopup");
    Press("RacePassPopup/Confirm");
    world.AdvanceFor(2);
    EXPECT_TRUE(Player().User.IsRacePassActive());
    EXPECT_EQ(Popup(), "");
    EXPECT_FALSE(System<PurchaseManager>().CanBuy(ProductIds::kRacePass));
}

TEST_F(Shop, ExplainsASubscriptionBesideItsPriceAndSellsItByThat) {
    const std::string tile = ProductIds::kVipMonthly;
    Press("BottomPanel/Shop");
    EXPECT_EQ(world.FindObject(tile)->Child("Price")->Child("Cost")->Get<Label>()->text, "€14.99 A MONTH");
    // The tile and the price inside it are two controls: the tile explains in a popup, while the
    // price sells at once without one.
    Press(tile);
    EXPECT_EQ(Popup(), "VipSubscriptionPopup");
    System<PopupController>().ClosePopup();
    std::string sold;
    // Declared after the string its handler writes to, so that it is destroyed before it.
    Tracked listener;
    System<Store>().purchased.Add(listener, [&](const Store::Purchase& purchase) { sold = purchase.productId; });
    Press(tile + "/Price");
    world.AdvanceFor(1);
    EXPECT_EQ(Popup(), "");
    EXPECT_EQ(sold, tile);
}

TEST_F(Shop, TellsHowManyBlueprintsAPackHolds) {
    Press("BottomPanel/Shop");
    auto& tile = *world.FindObject("BLUEPRINT_GR_400")->Get<ShopLargeBoosterController>();
    EXPECT_EQ(tile.packName->text, "4 GT3 BLUEPRINTS");
    ShopItemData two = tile.OfferData();
    // An amount of 2 turns 4 blueprints into 8, so the name has to count the whole offer. The
    // change is made to a copy and shows once SetOffer has taken it.
    two.Amount = 2;
    tile.SetOffer(two);
    world.AdvanceFor(0.1);
    EXPECT_EQ(tile.packName->text, "8 GT3 BLUEPRINTS");
}

TEST_F(Shop, SellsTheClubByTheWeekInItsPopup) {
    std::string sold;
    Tracked listener;
    System<Store>().purchased.Add(listener, [&](const Store::Purchase& purchase) { sold = purchase.productId; });
    System<PopupController>().Open(VipSubscription{});
    world.AdvanceFor(1);
    Press("VipSubscriptionPopup/Confirm");
    world.AdvanceFor(1);
    EXPECT_EQ(sold, ProductIds::kVipWeekly);
    EXPECT_EQ(Popup(), "");
}

TEST_F(Shop, ShowsTheWayAlsoBeforeTheNewDaysOffersAreThere) {
    Press("BottomPanel/Shop");
    // He leaves the shop before the date changes, so that GoToShop has to open it on the new day.
    Press("BottomPanel/HQ");
    world.clock.SetUtcNow(world.clock.UtcNow() + std::chrono::days{1});
    System<GameClock>().Start();
    // Set before the shop is opened, so that the answers it waits for come late.
    System<LocalBackend>().faults.delay = 5;
    const std::string pack = "BLUEPRINT_GR_400";
    System<TopPanelController>().GoToShop(PackOffer::BLUEPRINT_BOOSTER, pack);
    // Looks after 3 seconds and again 30 later: the pack must be in the middle, give or take 3
    // pixels, and stay there when late offers change what lies around it.
    for (const double seconds : {3, 30}) {
        world.AdvanceFor(seconds);
        EXPECT_NEAR(Place(pack).Center().x, world.screen.Size().x / 2, 3) << "it waits for him";
    }
}

TEST_F(Shop, IsOpenedAtThePartThatWasAskedFor) {
    using Kind = SpecialPack::Kind;
    // Has to come before the list below, which uses the special packs as soon as they are looked
    // up, so each of them must exist by then.
    Player().Part<CareerMemory>().StartCareerDate = Now();
    const auto* blueprint =
        FindIn(System<ShopCatalogue>().Stock().shopItems, OfferType::BLUEPRINT, &ShopItemData::Offer);
    // Stops the test here, because the list below reads the offer's id through this pointer.
    ASSERT_TRUE(blueprint);
    for (const auto& [part, name] : std::vector<std::pair<PackOffer, std::string>>{
             {PackOffer::CASH, "CashHeader"},
             {PackOffer::CREDITS, "CreditsHeader"},
             {PackOffer::DAILY_OFFER, "DailyHeader"},
             {PackOffer::DAILY_BLUEPRINTS, blueprint->ItemId},
             {PackOffer::SPECIAL_OFFER, "CarouselSpecialOffers"},
             {PackOffer::TRADE_TOKEN, "BoosterHeader"},
             {PackOffer::BLUEPRINT_BOOSTER, "BlueprintHeader"},
             {PackOffer::THEMATIC_BOOSTER, "ThematicHeader"},
             {PackOffer::STARTER_PACK, FindSpecialPack(Kind::StarterDiscount)->offer.ItemId},
             {PackOffer::LEAGUE_PACK, FindSpecialPack(Kind::League)->offer.ItemId},
             {PackOffer::DIVISION_PACK, FindSpecialPack(Kind::Division)->offer.ItemId}}) {
        // Each jump starts outside the shop, so that the place where the last one ended can't
        // help.
        Press("BottomPanel/HQ");
        System<TopPanelController>().GoToShop(part);
        world.AdvanceFor(3);
        const Rect place = Place(name);
        // Place measures upwards from the bottom of the screen, so this is the lower edge of the
        // control, and it must lie within the screen's height.
        EXPECT_GT(place.y, 0) << name;
        EXPECT_LT(place.y, world.screen.Size().y) << name;
    }
    world.screen.Resize({1024, 768});
    Press("BottomPanel/HQ");
    System<TopPanelController>().GoToShop(PackOffer::CASH);
    world.AdvanceFor(3);
    const Rect tabs = Place("BottomPanel");
    // The lower edge of the offer must be above the upper edge of the tabs, which would otherwise
    // cover its price.
    EXPECT_GT(Place("cash_1").y, tabs.y + tabs.height) << "the price is seen on a lying screen too";
}

} // namespace
} // namespace torvane
