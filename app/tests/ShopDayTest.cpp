/*
 * Plays whole visits to the shop: buttons are pressed by name in a simulated world, time is
 * advanced, and then balances, popups and the player's record are read. The fixture hands over a
 * player with money and the shop already open. From there the tests buy, end the program with
 * BeginAnew, or move the date with Pass. What a press sets off takes simulated time, so a wait
 * usually stands between an action and the check that depends on it.
 */
#include "app/tests/HomeFixture.h"
#include "cards/items/DatabaseService.h"
#include "core/time/GameClock.h"
#include "engine/device/Adverts.h"
#include "player/cards/GarageMemory.h"
#include "player/money/EconomyService.h"
#include "player/time/GiftMemory.h"
#include "player/time/TimeService.h"
#include "shop/rules/AdStreak.h"
#include "shop/rules/ProductIds.h"
#include "shop/rules/PurchaseManager.h"
#include "shop/rules/ShopCatalogue.h"
#include "shop/rules/ShopMemory.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

using Type = Currency::Type;

ShopMemory& Memory() { return System<UserService>().Part<ShopMemory>(); }

// A player who shops, in the whole program and with the store that this device has.
class ShopDay : public HomeTest {
protected:
    // Money and building level come before the restart, with four seconds between, so that the new
    // start already finds them.
    ShopDay() : HomeTest({.isBeginner = true, .celebrates = false}) {
        auto& economy = System<EconomyService>();
        economy.AddCash(Currency::Cash(300000));
        economy.AddCash(Currency::Credits(2000));
        Player().SetBuildingLevel(BuildingType::DRIVER, 1);
        Wait(4);
        // The shop opens with the first start that finds the team.
        BeginAnew();
        Press("BottomPanel/Shop");
        Wait(2);
    }

    // Moves the date in one jump, without simulating the time between. The clock must be set
    // before GameClock starts again, as that start is what makes the game take up the new time;
    // the five seconds after it leave room for what follows from it.
    static void Pass(std::chrono::milliseconds time) {
        Clock& clock = World::Current().clock;
        clock.SetUtcNow(clock.UtcNow() + time);
        System<GameClock>().Start();
        Wait(5);
    }
    static void Wait(double seconds) { World::Current().AdvanceFor(seconds); }
    static User& Record() { return Player().User; }

    void OpenPacks() {
        Wait(1);
        HomeTest::OpenPacks();
    }
    // None of it is locked for him or costs nothing.
    static const ShopItemData* FindCard(CardRarity rarity) {
        // The result points into the catalogue's own stock and is null if no offer fits. Copy the
        // offer before buying or passing midnight, as the stock may change then. The database is
        // asked for card offers alone; for the others the card stays null and the offer is passed
        // over.
        for (const ShopItemData& offer : System<ShopCatalogue>().Stock().shopItems) {
            const bool isForHim = offer.Offer == OfferType::CARD && !offer.IsLocked() && offer.Price().Value > 0;
            const auto card = isForHim ? System<DatabaseService>().GetItemFromDB(offer.CardId) : nullptr;
            if (card && card->Rarity() == rarity) return &offer;
        }
        return nullptr;
    }
};

TEST_F(ShopDay, WhatHeBuysIsHisAndThereIsMoreTomorrow) {
    Press("DailyOffer_0");
    OpenPacks();
    EXPECT_EQ(Memory().BoughtOffers.at(0), 1);
    const int32_t beforeAdvert = Cash();
    Press("DailyVideoOffer");
    Wait(2);
    EXPECT_GT(Cash(), beforeAdvert);

    // A common card until none is left.
    const ShopItemData common = *FindCard(CardRarity::COMMON);
    Press(common.ItemId);
    // The popup stays open while another card can be bought, so its closing is what ends the loop.
    while (Popup() == "CardContentPopup") {
        Press("CardContentPopup/Confirm");
        Wait(1.5);
    }
    // The copy was taken before the first purchase, so this holds only if the count is looked up
    // at the time of the call.
    EXPECT_EQ(common.PurchasesLeft(), 0);

    const int32_t beforePack = Credits();
    System<TopPanelController>().GoToShop(PackOffer::THEMATIC_BOOSTER, "THEMATIC_DRIVER");
    Wait(2);
    Press("THEMATIC_DRIVER");
    Press("BoosterContentPopup/Confirm");
    OpenPacks();
    EXPECT_LT(Credits(), beforePack);

    const int32_t beforeCash = Cash();
    Press("cash_1");
    Press("CurrencyPack/Confirm");
    Wait(2);
    EXPECT_EQ(Cash(), beforeCash + 50000);

    // Too little money leads to credits, and back.
    ASSERT_TRUE(System<EconomyService>().Pay(Currency::Credits(Credits() - 10)));
    Press("cash_1");
    EXPECT_EQ(Popup(), "NotEnoughCurrency");
    Wait(1);
    Press("NotEnoughCurrency/Offer1");
    Wait(3);
    // 310 is the 10 that were left plus 300 more: the way back to the shop hasn't spent any of
    // them on the cash pack.
    EXPECT_EQ(Credits(), 310);
    EXPECT_EQ(Popup(), "");

    Wait(4);
    const auto state = [] { return std::tuple(Cash(), Credits(), Memory().BoughtOffers); };
    // Keyed by card id, so that another order of the inventory after the restart makes no
    // difference.
    const auto cards = [] {
        std::map<int32_t, int32_t> counts;
        for (const auto& card : Player().Inventory.Where([](const Item&) { return true; })) {
            counts[card->Id()] = card->Count();
        }
        return counts;
    };
    // Taken after the four seconds above and right before the restart, so that nothing changes
    // between the snapshot and the end of the program.
    const auto before = std::pair(state(), cards());
    BeginAnew();
    EXPECT_EQ(std::pair(state(), cards()), before);

    // The open shop has new offers at midnight.
    Press("BottomPanel/Shop");
    Wait(2);
    const DateTime now = Now();
    // Passes just what is left of the day: at 18:30 that is five and a half hours.
    Pass(std::chrono::ceil<std::chrono::days>(now) - now);
    // The entry must still be there with a count of 0, since at() throws for one that is missing.
    EXPECT_EQ(Memory().BoughtOffers.at(0), 0);
    EXPECT_GT(System<TimeService>().NextDailyReset, Now());
    Press("DailyOffer_0");
    OpenPacks();
    EXPECT_EQ(Memory().BoughtOffers.at(0), 1);
}

// The program ends as soon as he has paid: all of it is there when he comes back.
TEST_F(ShopDay, WhatOnlyMoneyBuysWaitsForHim) {
    const auto car = System<DatabaseService>().GetItemFromDB(1008);
    // The car goes with the blueprints alone; the other products are bought with an empty
    // optional.
    for (const auto& [product, carToComplete] :
         std::vector<std::pair<std::string, std::optional<int32_t>>>{{ProductIds::kMissingBlueprints, car->Id()},
                                                                     {ProductIds::kPremiumWheelSpin, {}},
                                                                     {ProductIds::kRacePass, {}},
                                                                     {ProductIds::kVipWeekly, {}}}) {
        bool isPaid = false;
        // Lives for one round, because the store is asked for again after each restart. It is
        // declared after the flag its handler writes to, so it is destroyed first.
        Tracked listener;
        System<Store>().purchased.Add(listener, [&](const Store::Purchase&) { isPaid = true; });
        System<PurchaseManager>().InitiatePurchase(product, carToComplete);
        WaitUntil([&] { return isPaid; }, product);
        BeginAnew();
        Wait(5);
    }
    // Checked after all four rounds, so the earlier goods have outlived several restarts by now.
    EXPECT_THAT(Player().Part<GarageMemory>().PurchasedCars, testing::Contains(car->Id()));
    EXPECT_EQ(Player().Part<GiftMemory>().PaidWheelSpins, 1);
    EXPECT_TRUE(Record().IsRacePassActive());
    EXPECT_TRUE(Record().IsVipSubscriptionActive());
    System<Store>().CancelSubscription(ProductIds::kVipWeekly, Record().PlayerId);
    Wait(4);
    // The end of the subscription is looked for after a new start, which has to find out that it
    // was cancelled.
    BeginAnew();
    Wait(2);
    EXPECT_FALSE(Record().IsVipSubscriptionActive());
}

// Sold again and again, while the program ends at any moment of it.
TEST_F(ShopDay, APackIsHisOnceForEachTimeThatHePays) {
    constexpr const char* kPack = "com.vxm.torvane.L1D3";
    const int32_t before = Credits();
    int32_t paid = 0;
    // The fixed seed gives the same pauses in each run of the test, so a failure can be repeated.
    Random chance(7);
    for (int run = 0; run < 8; ++run) {
        Tracked listener;
        System<Store>().purchased.Add(listener, [&](const Store::Purchase&) { ++paid; });
        System<PurchaseManager>().InitiatePurchase(kPack);
        // The pause lies between nothing and about two seconds, a drawn 50 giving one second. The
        // end of the program can thus come before the payment or after it.
        Wait(chance.Range(0, 100) * 0.02);
        BeginAnew();
    }
    // The last start gets time to hand over what is still owed.
    Wait(10);
    const Product* pack = System<PurchaseManager>().GetProduct(kPack);
    // The pack must have a payout of this subtype, as the result is used without looking whether
    // one was found.
    const auto credits = std::ranges::find(pack->payouts, "HARD", &Payout::subtype);
    // With hardly a payment, the sum below would prove little; more than three of the eight tries
    // must get that far.
    EXPECT_GT(paid, 3);
    // Five payments for a quantity of 300 must add 1500: less would be a lost pack, more a pack
    // given twice.
    EXPECT_EQ(Credits(), before + paid * static_cast<int32_t>(credits->quantity));
    EXPECT_THAT(*System<Store>().Pending(), testing::IsEmpty());
}

TEST_F(ShopDay, AdvertsInARowPayOnceInFourHours) {
    const auto& streak = System<AdStreak>();
    const auto watch = [&] {
        // Opens the popup when none is there; if it is still open from the advert before, that one
        // is used.
        if (Popup().empty()) System<PopupController>().Open("AdStreakPopup");
        Wait(1);
        Press("AdStreakPopup/WatchButton");
        Wait(8);
        OpenPacks();
    };
    for (int32_t seen = 1; seen <= 5; ++seen) {
        watch();
        EXPECT_EQ(streak.GetStreakStage(), seen);
    }
    EXPECT_EQ(Popup(), "") << "nothing is left to watch";
    // The stage goes back to 0 by the passing of time, with no further advert.
    Pass(AdStreak::kDuration);
    EXPECT_EQ(streak.GetStreakStage(), 0);
    // One is loaded already, the next one doesn't come.
    System<Adverts>().hasAdverts = false;
    // The first call uses the loaded advert and takes the stage from 0 to 1. The second finds
    // none, so the stage stays at 1 and the text about it appears.
    watch();
    watch();
    EXPECT_EQ(streak.GetStreakStage(), 1);
    EXPECT_TRUE(world.FindObject("UnavailableText")->IsActive());
}

} // namespace
} // namespace torvane
