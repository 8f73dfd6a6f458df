/*
 * Runs Promotions through its two entries, after a race and on a discount day, and reads what was
 * queued from the settings under BootPopupQueue.P1 to P3. The narrower race cases set the
 * scheduler's cooldown to 0 so that an offer is due at once. Settings last through a test, so
 * checks for an empty key come before those for a filled one. Tasks are started without waiting
 * for them, and the clock is then moved on to let them answer.
 */
#include "cards/rules/SignInRewards.h"
#include "core/content/RacingContent.h"
#include "core/content/Season.h"
#include "core/time/GameClock.h"
#include "engine/platform/Settings.h"
#include "player/account/AccountPopups.h"
#include "player/account/BackendAuthenticationService.h"
#include "player/cards/GarageMemory.h"
#include "shop/rules/ShopCatalogue.h"
#include "ui/common/ScreenFixture.h"
#include "ui/shell/Promotions.h"

namespace torvane {
namespace {

// A popup that has no layout yet never stands before the others.
TEST_F(ScreenTest, EverySecondRaceBringsAnOffer) {
    Promotions& promotions = System<Promotions>();
    const Settings& settings = System<Settings>();
    user.hasPurchasedRacePass = true;
    std::vector<int> cooldowns;
    // The cooldown goes 1, 2, 1, 2, and the battery popup enters P3 on the third race, where the
    // count falls from 2 back to 1. The second race begins a new season too, but brings nothing to
    // P3.
    for (int race = 0; race < 4; ++race) {
        promotions.OfferAfterRace(race == 1 || race == 2);
        cooldowns.push_back(System<PopupScheduler>().cooldown);
        EXPECT_EQ(settings.GetString("BootPopupQueue.P3"), race < 2 ? "" : "BatterySavingPopup") << race;
    }
    EXPECT_THAT(cooldowns, testing::ElementsAre(1, 2, 1, 2));
}

TEST_F(ScreenTest, ARewardForSigningInIsPromisedOnce) {
    user.hasPurchasedRacePass = true;
    Forget(System<BackendAuthenticationService>().DeviceAuthentication());
    world.AdvanceFor(1);
    // Nothing between the passes clears P2, so the pass that expects it empty has to come first.
    for (const bool isCollected : {true, false}) {
        player.Part<SignInMemory>().HasCollectedSignInRewards = isCollected;
        System<PopupScheduler>().cooldown = 0;
        System<Promotions>().OfferAfterRace(true);
        EXPECT_EQ(System<Settings>().GetString("BootPopupQueue.P2"), isCollected ? "" : SignIn::kLayout);
    }
}

// In a game that runs on over its end.
TEST_F(ScreenTest, ThePassOfAFinishedSeasonIsNotPromoted) {
    for (const int hoursLeft : {-1, 1}) {
        System<Season>().endDate = Now() + std::chrono::hours{hoursLeft};
        System<PopupScheduler>().cooldown = 0;
        System<Promotions>().OfferAfterRace(false);
        EXPECT_EQ(System<Settings>().GetString("BootPopupQueue.P2"), hoursLeft < 0 ? "" : "RacePassPopup");
    }
}

// Its popup would close at once, and keep the next promotions away at every race.
TEST_F(ScreenTest, ACarThatHeHasIsNotPromoted) {
    GarageMemory& memory = player.Part<GarageMemory>();
    const ShopMicroserviceResult shop{
        .shopTimedOffers = {{.ItemId = "car_1008",
                             .offer = 10,
                             .endTime = "2099-01-01T00:00:00Z",
                             .Cost = 10,
                             .Currency = "HARD",
                             .payouts = {{.type = "Item", .subtype = "CAR", .data = "1008"}}}}};
    // The answer is JSON text inside a JSON string, which is why it is written twice.
    backend->answers["UpdateShopWeek"] = ToJson(ToJson(shop).Write()).Write();
    Forget(System<ShopCatalogue>().Load());
    world.AdvanceFor(1);
    user.hasPurchasedRacePass = true;
    PopupScheduler& scheduler = System<PopupScheduler>();
    scheduler.discountDisplay = false;
    const auto promoted = [&] {
        scheduler.cooldown = 0;
        System<Promotions>().OfferAfterRace(false);
        return System<Settings>().GetString("BootPopupQueue.P2");
    };
    player.GiveCard(1008);
    memory.PurchasedCars.push_back(1008);
    EXPECT_EQ(promoted(), "");
    // The card given above stays and only the entry in PurchasedCars goes, so it is this list that
    // decides whether the car is promoted.
    memory.PurchasedCars.pop_back();
    EXPECT_EQ(promoted(), "CarPurchasePopup");
}

TEST_F(ScreenTest, DiscountsAreOfferedOnceTheirPricesHaveCome) {
    const auto offered = [this] {
        world.AdvanceFor(1);
        return System<Settings>().GetString("BootPopupQueue.P1");
    };
    // Differences of weekdays wrap to 0 to 6 days: from a Friday it is 4 days, or 345600 seconds,
    // and on a Tuesday the clock stays where it is.
    const auto daysToTuesday = (std::chrono::Tuesday - std::chrono::weekday(Today())).count();
    world.AdvanceFor(static_cast<double>(daysToTuesday) * 24 * 3600, 600);
    Forget(System<Promotions>().OfferDiscounts());
    Forget(System<ShopCatalogue>().Load());
    EXPECT_EQ(offered(), "") << "he has the game open since the day before";
    Start();
    System<RacingContent>().cars.Add({.Id = 1016, .Liveries = {101601, 101602}});
    // The second livery's 56 is its price of 80 less 0.3 of it.
    System<ItemLevelingService>().LiveryPrices = LiveryPrices(
        {._liveryPricesByCategory = {80, 120, 180, 260, 360}, ._liveryDiscounts = {{101602, {80, 0.3f, 56, ""}}}});
    // No second call follows the loading below: the task begun here waits for the prices and
    // queues the popup when they come.
    Forget(System<Promotions>().OfferDiscounts());
    EXPECT_EQ(offered(), "") << "the shop's offers are still on their way";
    Forget(System<ShopCatalogue>().Load());
    EXPECT_EQ(offered(), "CarLiveryDiscountPopup");
}

} // namespace
} // namespace torvane
