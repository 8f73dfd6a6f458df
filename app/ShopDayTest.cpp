/*
 * Plays a day's dealings with the shop in the whole program: the daily offer, adverts, cards,
 * packs, currency and purchases for money. The fixture gives the player 300000 cash and 2000
 * credits and opens the shop; from there the tests press its buttons and compare his record before
 * and after. Two of them also end the program with BeginAnew and start it again, so what they
 * check afterwards must have outlived the program that sold it. Because of that the helpers look
 * up the running systems at each call.
 */
#include "app/ReturningPlayer.h"
#include "cards/items/DatabaseService.h"
#include "cards/rules/PackQueue.h"
#include "cards/screens/PackOpeningPanel.h"
#include "engine/ui/Label.h"
#include "player/money/EconomyService.h"
#include "shop/rules/AdStreak.h"
#include "shop/rules/ProductIds.h"
#include "shop/rules/ShopCatalogue.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

using Type = Currency::Type;

// A player who shops, in the whole program and with the store that this device has.
class ShopDay : public ReturningPlayer {
protected:
    // The base has brought him home by now, so the money goes to a running game and the tab can be
    // pressed.
    ShopDay() {
        auto& economy = System<EconomyService>();
        economy.AddCash(Currency::Cash(300000));
        economy.AddCash(Currency::Credits(2000));
        Wait(4);
        Press("BottomPanel/Shop");
    }
    // An error in the log fails the test even if each expectation in its body held.
    ~ShopDay() override { EXPECT_THAT(log.Texts(Log::Level::Error), testing::IsEmpty()); }

    static void Wait(double seconds) { World::Current().AdvanceFor(seconds); }
    static User& Record() { return System<UserService>().User; }
    static int32_t Has(Type type) { return Record().GetCurrency(type); }
    static const std::string& Popup() { return System<PopupController>().OpenedPanel(); }

    void OpenPacks() {
        Wait(1);
        // An empty queue alone isn't the end, since the panel of the last pack may still be up.
        const auto isOver = [] { return System<PackQueue>().IsEmpty() && !World::Current().Find<PackOpeningPanel>(); };
        WaitUntil(
            [&] {
                // It asks again after the tap, so a tap that closes the last panel ends the wait
                // at once.
                if (!isOver()) Tap(World::Current().screen.Size() / 2);
                return isOver();
            },
            "the end of the packs", 60);
    }
    // None of it is locked for him or costs nothing.
    static const ShopItemData* FindCard(CardRarity rarity) {
        for (const ShopItemData& offer : System<ShopCatalogue>().Stock().shopItems) {
            const bool isForHim = offer.Offer == OfferType::CARD && !offer.IsLocked() && offer.Price().Value > 0;
            // Only an offer that passed the first check is looked up. The others leave null here
            // and are skipped, as is a card that the database doesn't find.
            const auto card = isForHim ? System<DatabaseService>().GetItemFromDB(offer.CardId) : nullptr;
            if (card && card->Rarity() == rarity) return &offer;
        }
        return nullptr;
    }
};

TEST_F(ShopDay, WhatHeBuysIsHisAndThereIsMoreTomorrow) {
    Press("DailyOffer_0");
    OpenPacks();
    // Place 0 counts the purchases of DailyOffer_0 for the day: 1 here, 0 after midnight and 1
    // again at the end.
    EXPECT_EQ(Record().boughtOffers.at(0), 1);
    const int32_t beforeAdvert = Has(Type::Cash);
    Press("DailyVideoOffer");
    Wait(2);
    EXPECT_GT(Has(Type::Cash), beforeAdvert);

    // A common card until none is left.
    const ShopItemData common = *FindCard(CardRarity::COMMON);
    Press(common.ItemId);
    while (Popup() == "CardContentPopup") {
        Press("CardContentPopup/Confirm");
        Wait(1.5);
    }
    // The copy was made before the purchases, so the number left has to come from what the shop
    // and its copies share, not from a value in the copy.
    EXPECT_EQ(common.PurchasesLeft(), 0);

    const int32_t beforePack = Has(Type::Credits);
    Press("THEMATIC_DRIVER");
    Press("BoosterContentPopup/Confirm");
    OpenPacks();
    EXPECT_LT(Has(Type::Credits), beforePack);

    const int32_t beforeCash = Has(Type::Cash);
    Press("cash_1");
    Press("CurrencyPack/Confirm");
    Wait(2);
    EXPECT_EQ(Has(Type::Cash), beforeCash + 50000);

    // Too little money leads to credits, and back.
    ASSERT_TRUE(System<EconomyService>().Pay(Currency::Credits(Has(Type::Credits) - 10)));
    Press("cash_1");
    EXPECT_EQ(Popup(), "NotEnoughCurrency");
    Press("NotEnoughCurrency/Offer1");
    Wait(3);
    // 10 credits were left and the offer brings 300. It also shows that cash_1 wasn't bought on
    // the way back: it costs more than 10, so less than 300 would remain.
    EXPECT_EQ(Has(Type::Credits), 310);
    EXPECT_EQ(Popup(), "");

    // BeginAnew below leaves without a proper close, so whatever is to last must be saved during
    // the game, and these seconds are the time for it.
    Wait(4);
    const auto state = [] { return std::tuple(Has(Type::Cash), Has(Type::Credits), Record().boughtOffers); };
    // Sorted by card, so the comparison doesn't depend on the order of the inventory, which may
    // differ after a start.
    const auto cards = [] {
        std::map<int32_t, int32_t> counts;
        for (const auto& card : System<UserService>().Inventory.Where([](const Item&) { return true; })) {
            counts[card->Id()] = card->Count();
        }
        return counts;
    };
    const auto before = std::pair(state(), cards());
    BeginAnew();
    EXPECT_EQ(std::pair(state(), cards()), before);

    // The open shop has new offers at midnight.
    Press("BottomPanel/Shop");
    Wait(2);
    World& world = World::Current();
    // In UTC: at 14:00 this gives the next 00:00, and the clock is set to 23:59:58. Of the eight
    // seconds that follow, six lie in the new day.
    const DateTime midnight = std::chrono::ceil<std::chrono::days>(world.clock.UtcNow());
    world.clock.SetUtcNow(midnight - std::chrono::seconds{2});
    Wait(8);
    EXPECT_EQ(Record().boughtOffers.at(0), 0);
    Press("DailyOffer_0");
    OpenPacks();
    EXPECT_EQ(Record().boughtOffers.at(0), 1);
}

// The program ends as soon as he has paid: all of it is there when he comes back.
TEST_F(ShopDay, WhatOnlyMoneyBuysWaitsForHim) {
    const auto car = System<DatabaseService>().GetItemFromDB(1008);
    for (const auto& [product, carToComplete] :
         std::vector<std::pair<std::string, std::optional<int32_t>>>{{ProductIds::kMissingBlueprints, car->Id()},
                                                                     {ProductIds::kPremiumWheelSpin, {}},
                                                                     {ProductIds::kRacePass, {}},
                                                                     {ProductIds::kVipWeekly, {}}}) {
        // Set by the listener while the world advances, and asked after each step of 0.02 seconds,
        // so the program ends right after the payment is reported.
        bool isPaid = false;
        const Ref<World> unused;
        Tracked listener;
        System<Store>().purchased.Add(listener, [&](const Store::Purchase&) { isPaid = true; });
        // Only the blueprints name a car, the one that they are to complete.
        System<PurchaseManager>().InitiatePurchase(product, carToComplete);
        while (!isPaid) World::Current().Advance(0.02);
        BeginAnew();
        Wait(5);
    }
    // Checked after all four rounds, so the first purchase has also outlasted the three later
    // restarts.
    EXPECT_THAT(Record().purchasedCars, testing::Contains(car->Id()));
    EXPECT_EQ(Record().PaidWheelSpins, 1);
    EXPECT_TRUE(Record().IsRacePassActive());
    EXPECT_TRUE(Record().IsVipSubscriptionActive());
    System<Store>().CancelSubscription(ProductIds::kVipWeekly, Record().PlayerId);
    Wait(4);
    BeginAnew();
    Wait(2);
    EXPECT_FALSE(Record().IsVipSubscriptionActive());
}

TEST_F(ShopDay, AdvertsInARowPayOnceInFourHours) {
    const auto& streak = System<AdStreak>();
    const auto watchAll = [&] {
        System<PopupController>().Open("AdStreakPopup");
        while (streak.IsStreakAvailable()) {
            const int32_t stage = streak.GetStreakStage();
            if (Popup().empty()) System<PopupController>().Open("AdStreakPopup");
            Press("AdStreakPopup/WatchButton");
            // The stage was read before the press, so a reward of an earlier advert can't end this
            // wait.
            WaitUntil([&] { return streak.GetStreakStage() > stage; }, "the reward", 20);
            OpenPacks();
        }
    };
    watchAll();
    EXPECT_EQ(streak.GetStreakStage(), 5);
    EXPECT_EQ(Popup(), "");
    World& world = World::Current();
    world.clock.SetUtcNow(world.clock.UtcNow() + AdStreak::kDuration);
    // Going back to the start needs only the time, not an advert that is ready.
    System<Adverts>().hasAdverts = false;
    EXPECT_EQ(streak.GetStreakStage(), 0);
}

} // namespace
} // namespace torvane
