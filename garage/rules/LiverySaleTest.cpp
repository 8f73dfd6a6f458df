/*
 * Tests the sale of liveries against a small world that the fixture builds: four liveries for each
 * car, a price list, a shop answer from the backend and 66 credits in the player's purse. The
 * tests change membership, owned liveries or the time and then ask again, which works because a
 * LiverySale is worked out anew each time. They cover the way and price of a livery, the cards of
 * the car shop, the advertised discount and both kinds of purchase.
 */
#include "core/content/RacingContent.h"
#include "core/kinds/LiveryId.h"
#include "core/time/GameClock.h"
#include "garage/rules/CarCards.h"
#include "garage/rules/LiverySale.h"
#include "garage/rules/StoreGoods.h"
#include "player/PlayerFixture.h"
#include "player/cards/GarageMemory.h"
#include "player/money/EconomyService.h"
#include "shop/rules/PurchaseManager.h"
#include "shop/rules/ShopCatalogue.h"

namespace torvane {
namespace {

using Way = LiverySale::Way;

// Today the shop offers 100802 at 33 % off, the store 101504 and a car with 103502, and the calendar lowers 101602.
class Liveries : public PlayerTest {
protected:
    Liveries() {
        Start();
        Arrive();
        for (const auto& car : System<DatabaseService>().GetAllCars()) {
            std::vector<int32_t> liveries;
            // Car 1014 thus gets 101401 to 101404. The tests rely on these numbers when they name
            // a livery and expect its car.
            for (int number = 1; number <= 4; ++number) liveries.push_back(LiveryIdOf(car->Id(), number));
            System<RacingContent>().cars.Add({.Id = car->Id(), .Liveries = liveries});
        }
        const DateTime now = Now();
        // 101602 is listed before 100803 although its number is higher, so the test of the
        // advertised livery can tell the order of the list from the order of the numbers.
        System<ItemLevelingService>().LiveryPrices =
            LiveryPrices({._liveryPricesByCategory = {99, 120, 180, 260, 360},
                          ._liveryDiscounts = {{101602, {99, 0.29f, 70, ""}}, {100803, {99, 0.29f, 70, ""}}},
                          ._storeExclusiveLiveries = {{101504, {now, now + std::chrono::days{9}, {"All"}}}}});
        // The first offer names a product that the store doesn't know. It must be skipped without
        // losing the ones behind it.
        const ShopMicroserviceResult shop{
            .newOffers = true,
            .shopTimedOffers = {{.ItemId = "com.vxm.torvane.unheardof", .offer = 8},
                                {.ItemId = "com.vxm.torvane.rezivudazozezara720r", .offer = 8},
                                {.ItemId = "com.vxm.torvane.seasonkingfisher", .offer = 7}},
            .LiveryDiscountValue = {.DiscountValue = 33},
            .DailyLiveriesOffer = {100802, 100803}};
        // Written twice: the answer is a JSON string whose content is again JSON. It has to be in
        // place before the loading below asks for it.
        backend->answers["UpdateShopWeek"] = ToJson(ToJson(shop).Write()).Write();
        Forget(System<PurchaseManager>().Initialize());
        Forget(System<ShopCatalogue>().Load());
        // Neither loading is waited for above, so the world runs on for a second before a test
        // looks at the stock.
        world.AdvanceFor(1);
        // Exactly the price of 100802 today, 99 * 67 / 100, and less than the 70 for 101602. One
        // purse serves for both outcomes of a purchase.
        user.SetCurrency(Currency::Credits(66));
    }
    int32_t Credits() const { return user.GetCurrency(Currency::Type::Credits); }
    bool IsWorn(int32_t livery) const {
        return player.Part<GarageMemory>().UsedLiveries[CarOfLivery(livery)] == livery;
    }

    GarageManager& garage = System<GarageManager>();
};

TEST_F(Liveries, AreSoldInOneWayEach) {
    struct Case {
        int32_t livery;
        Way way;
        int32_t price = 0;
        int32_t discount = 0;
    };
    // The shop's 33 % come off the price that the calendar has already lowered: 100803 costs 70 *
    // 67 / 100 = 46.9, cut to 46, and shows 33 rather than 29. 101401 has no way because it is
    // owned, 999902 because the catalogue has no such car.
    for (const Case& expected : {Case{101401, Way::None},
                                 {101402, Way::Price, 99},
                                 {101403, Way::None},
                                 {101602, Way::Price, 70, 29},
                                 {100802, Way::DailyOffer, 66, 33},
                                 {100803, Way::DailyOffer, 46, 33},
                                 {101504, Way::Store},
                                 {103502, Way::Store},
                                 {999902, Way::None}}) {
        const LiverySale sale(expected.livery);
        EXPECT_EQ(sale.way, expected.way) << expected.livery;
        EXPECT_EQ(sale.price, Currency::Credits(expected.price)) << expected.livery;
        EXPECT_EQ(sale.discount, expected.discount) << expected.livery;
        EXPECT_EQ(sale.isOwned, expected.livery == 101401) << expected.livery;
    }
    EXPECT_EQ(FindGoods(LiveriesInStore(), 101504)->product.id, "com.vxm.torvane.rezivudazozezara720r")
        << "behind one that nobody knows";
    // Membership changes what he may wear, not what he owns.
    user.hasPurchasedVipSubscriptionBool = true;
    EXPECT_TRUE(LiverySale(101403).canBeWorn && !LiverySale(101403).isOwned);
}

TEST_F(Liveries, HaveCardsAmongTheCarsWhereTheyCanBeHadToday) {
    constexpr int32_t kWithoutLiveries = 1016;
    // A car without any liveries must still get a card of its own, which the check of the models
    // below asks for.
    System<RacingContent>().cars.Set({.Id = kWithoutLiveries});
    garage.ObtainCar(1014);
    // The second one waits for the rest of its car.
    player.Part<GarageMemory>().OwnedLiveries = {101402, 100803};
    std::vector<int32_t> models;
    std::vector<int32_t> special;
    for (const CarCardData& card : GetCarCards()) {
        card.IsSpecialLivery ? special.push_back(card.IconID) : models.push_back(card.Car->Id());
    }
    EXPECT_THAT(special, testing::IsSupersetOf({101402, 100802, 101504, 103502}));
    // 100803 is owned but its car 1008 isn't, so it has no card although the shop offers it today.
    EXPECT_THAT(special, testing::Not(testing::Contains(100803)));
    EXPECT_THAT(models, testing::IsSupersetOf({1014, 1035, kWithoutLiveries}));
    user.hasPurchasedVipSubscriptionBool = true;
    for (const CarCardData& card : GetCarCards())
        EXPECT_EQ(card.Status, CarLiveryUnlockStatus::OWNED) << "nothing is closed that a member may wear";
}

TEST_F(Liveries, TheFirstOfTheDaysDiscountsIsAdvertised) {
    EXPECT_EQ(GetFeaturedLivery(), 101602);
    user.hasPurchasedVipSubscriptionBool = true;
    EXPECT_FALSE(GetFeaturedLivery()) << "members wear them all";
    user.hasPurchasedVipSubscriptionBool = false;
    // Put straight into the memory, without a purchase, and taken out again below. Otherwise the
    // check after midnight would find nothing to advertise for the wrong reason.
    player.Part<GarageMemory>().OwnedLiveries.push_back(101602);
    EXPECT_FALSE(GetFeaturedLivery()) << "it is his, and no other takes its place";
    player.Part<GarageMemory>().OwnedLiveries.pop_back();
    // A whole day crosses midnight from whatever hour the test starts. The discount ends with it,
    // and the price goes from 70 back to 99.
    world.AdvanceFor(24 * 3600, 600);
    EXPECT_FALSE(GetFeaturedLivery()) << "the day is over";
    EXPECT_EQ(LiverySale(101602).price, Currency::Credits(99));
}

TEST_F(Liveries, CostWhatThePlayerHasSeen) {
    EXPECT_EQ(BuyLivery(100802, Currency::Credits(60)), LiveryPurchase::PriceHasChanged);
    // The seen price equals the default price of the sale here, so it is the way, not the price,
    // that turns this down.
    EXPECT_EQ(BuyLivery(101504, Currency::Credits(0)), LiveryPurchase::PriceHasChanged) << "only the store sells it";
    EXPECT_EQ(BuyLivery(101602, Currency::Credits(70)), LiveryPurchase::TooExpensive);
    // Checked after three refusals: none of them may have charged anything.
    EXPECT_EQ(Credits(), 66);
    EXPECT_EQ(BuyLivery(100802, Currency::Credits(66)), LiveryPurchase::Done) << "exactly enough";
    // Once owned, a livery has no way to be bought any more, so the second attempt is turned down
    // before it reaches the purse.
    EXPECT_EQ(BuyLivery(100802, Currency::Credits(66)), LiveryPurchase::PriceHasChanged) << "it is his";
    EXPECT_EQ(Credits(), 0);
}

TEST_F(Liveries, ComeWithTheCarThatIsUnlockedInThem) {
    EXPECT_EQ(UnlockCarInLivery(101602, Currency::Credits(70)), LiveryPurchase::TooExpensive);
    EXPECT_FALSE(garage.IsPurchased(1016)) << "a car for nothing";
    EXPECT_EQ(UnlockCarInLivery(100802, Currency::Credits(66)), LiveryPurchase::Done);
    EXPECT_TRUE(garage.IsPurchased(1008) && IsWorn(100802));
    EXPECT_EQ(Credits(), 0);
    // The purse is empty by now. He may wear 101601 anyway, so the purchase is left out and the
    // seen price isn't compared with anything.
    EXPECT_EQ(UnlockCarInLivery(101601, Currency::Credits(0)), LiveryPurchase::Done) << "each car has its first one";
    EXPECT_TRUE(garage.IsPurchased(1016) && IsWorn(101601));

    user.hasPurchasedVipSubscriptionBool = true;
    // The same path for a member: the car is obtained and the livery put on, but no purchase makes
    // it his.
    EXPECT_EQ(UnlockCarInLivery(103002, Currency::Credits(0)), LiveryPurchase::Done);
    EXPECT_TRUE(IsWorn(103002));
    EXPECT_FALSE(LiverySale(103002).isOwned) << "members only wear it";
}

} // namespace
} // namespace torvane
