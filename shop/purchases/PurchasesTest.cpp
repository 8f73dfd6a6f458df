/*
 * Plays the ways in which a payment and its goods can be torn apart, and checks that the record
 * ends up with both once. The Purchases tests run the game as a chain of Session objects over one
 * Device: a session's destructor hands the backend's document to the device, the next session
 * starts from it, and the store's folder keeps the payments, so the end of a scope stands for the
 * end of the program. The Sales tests use one running game with fixed balances and check outcome,
 * money and cards. Time is moved by hand with AdvanceFor().
 */
#include "core/time/GameClock.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/GarageRequests.h"
#include "player/PlayerEvents.h"
#include "player/PlayerFixture.h"
#include "player/cards/GarageMemory.h"
#include "player/money/EconomyService.h"
#include "player/time/GiftMemory.h"
#include "shop/purchases/OfferSales.h"
#include "shop/purchases/PurchaseLine.h"
#include "shop/rules/AdvertisementService.h"
#include "shop/rules/FreeGifts.h"
#include "shop/rules/ProductIds.h"
#include "shop/rules/ShopEvents.h"
#include "shop/rules/ShopMemory.h"
#include "shop/rules/SpecialPacks.h"

#include <filesystem>
#include <unistd.h>

namespace torvane {
namespace {

// What outlives the program: the backend's documents, and the store with its purchases.
struct Device {
    Device() { std::filesystem::remove_all(store); }
    ~Device() { std::filesystem::remove_all(store); }

    // The process id keeps test programs that run side by side out of each other's purchases.
    std::filesystem::path store =
        std::filesystem::temp_directory_path() / ("torvane-store-" + std::to_string(getpid()));
    bool isStoreReachable = true;
    std::optional<JsonValue> player;
    Inventory inventory;
    // By product.
    std::map<std::string, int64_t> paid;
};

// One run of the game. It ends in the middle of whatever it does.
class Session : public PlayerTest {
public:
    explicit Session(Device& device) : m_device(device) {
        // Before Start(), so that the game loads what the last session left at the backend.
        if (device.player) {
            backend->document.Read(*device.player);
            backend->inventory = device.inventory;
        }
        backend->answers["DrawBooster"] = R"("{\"DrawnItems\": [5801]}")";
        Start();
        // Counts payments, not goods, and on the device, so it outlives the session and gives the
        // tests the number that the record must reach.
        store.purchased.Add(m_payments, [&device](const Store::Purchase& news) { ++device.paid[news.productId]; });
        // Asking for it creates it; it has to listen before Arrive() below.
        System<PurchaseLine>();
        Forget(purchases.Initialize());
        world.AdvanceFor(0.1);
        Arrive();
    }
    ~Session() override {
        // Only what has reached the backend goes on. A change in the running record that wasn't
        // saved is lost, as it is when the program is killed.
        m_device.player = backend->document.Write();
        m_device.inventory = backend->inventory;
    }
    void TestBody() override {}

    void Buy(const std::string& id, std::optional<int32_t> car = std::nullopt) { purchases.InitiatePurchase(id, car); }
    void Wait(double seconds) { world.AdvanceFor(seconds); }
    ShopMemory& Shop() { return player.Part<ShopMemory>(); }
    int32_t Credits() const { return user.GetCurrency(Currency::Type::Credits); }
    int32_t Cards(int32_t id) const {
        const auto card = player.Inventory.GetItemById(id);
        return card ? card->Count() : 0;
    }

    using PlayerTest::Arrive;
    using PlayerTest::backend;
    using PlayerTest::player;
    using PlayerTest::user;

private:
    Store& OpenStore() const {
        World::Current().Provide<Store>(std::make_shared<Store>(m_device.store));
        System<Store>().isReachable = m_device.isStoreReachable;
        return System<Store>();
    }

    // Has to stay above store: members are initialised in the order of declaration, and
    // OpenStore() reads it.
    Device& m_device;
    Tracked m_payments;

public:
    // Before anybody looks for it.
    Store& store = OpenStore();
    PurchaseManager& purchases = System<PurchaseManager>();
};

constexpr const char* kCredits = "com.vxm.torvane.300credits";
constexpr const char* kPack = "com.vxm.torvane.L1D3";
constexpr int32_t kCar = 1008;

// Sixty sessions are cut off at random moments, with a slow and failing backend, while credits and
// packs are bought by turns. A quiet last session then has to bring whatever is still owed.
TEST(Purchases, AreGivenOnceWhateverEndsInBetween) {
    Device device;
    // The temporary session ends with this line and leaves the device its first document.
    const int32_t before = Session(device).Credits();
    Random random(5);
    for (int i = 0; i < 60; ++i) {
        Session session(device);
        session.backend->failures = random.Range(0, 3);
        session.backend->delay = random.Range(0.0f, 1.0f);
        session.Wait(random.Range(0.0f, 2.0f));
        session.Buy(i % 2 == 0 ? kCredits : kPack);
        session.Wait(random.Range(0.0f, 4.0f));
    }
    Session last(device);
    // Time for a pass, the pause of 30 seconds after a failure and another pass.
    last.Wait(60);
    EXPECT_TRUE(last.store.Pending()->empty());
    for (const char* id : {kCredits, kPack}) {
        // Guards the equalities below, which would also hold if nothing had been paid.
        EXPECT_GE(device.paid[id], 5) << id;
        EXPECT_EQ(std::ranges::count(last.Shop().iapBuyList, id), device.paid[id]) << id;
    }
    // With 10 payments for credits and 8 for packs that makes 3000 + 1200 = 4200 credits more, and
    // 16 cards.
    EXPECT_EQ(last.Credits(), before + 300 * device.paid[kCredits] + 150 * device.paid[kPack]);
    EXPECT_EQ(last.Cards(5801), 2 * device.paid[kPack]) << "two boosters in each";
}

TEST(Purchases, CanBeMadeAgainAtOnce) {
    Device device;
    Session session(device);
    session.Wait(1);
    const int32_t before = session.Credits();
    // Slows the save that Confirm() waits for. The buyer's wait ends earlier, in Give(), so he can
    // buy the same product again before the last one is confirmed.
    session.backend->delay = 2;
    for (int i = 1; i <= 3; ++i) {
        EXPECT_TRUE(session.purchases.CanBuy(kCredits));
        session.Buy(kCredits);
        while (session.purchases.IsPurchasing()) session.Wait(0.1);
        EXPECT_EQ(session.Credits(), before + 300 * i);
    }
}

// A payment made during the tutorial is held back, then kept from another account, and given in
// the next session.
TEST(Purchases, WaitForTheirMoment) {
    Device device;
    struct News : Tracked {
        News() {
            System<EventService>().AddListener(*this, &News::HearWait);
            System<EventService>().AddListener(*this, &News::HearGoods);
        }
        void HearWait(const OnPurchaseWaits&) { ++waits; }
        void HearGoods(const OnProductGranted& news) { granted = news.id; }
        int waits = 0;
        std::string granted;
    };
    {
        Session session(device);
        const News news;
        session.Wait(1);
        // Makes MayGive() refuse, so the payment is put off instead of given.
        session.user.TutoState = TutorialState::HQ_FINAL_POPUP;
        const int32_t credits = session.Credits();
        session.Buy(kCredits);
        session.Wait(1);
        EXPECT_EQ(std::pair(session.Credits(), news.waits), std::pair(credits, 1)) << "the tutorial may begin anew";
        EXPECT_FALSE(session.purchases.IsPurchasing());
        EXPECT_FALSE(session.purchases.CanBuy(kCredits)) << "he has paid for it already";
        session.user.TutoState = TutorialState::DONE;
        session.user.PlayerId = "8";
        // Longer than the 30 seconds between tries, so the purchase isn't merely waiting for its
        // next one.
        session.Wait(40);
        EXPECT_EQ(session.Credits(), credits) << "another account hasn't paid";
        session.user.PlayerId = "7";
    }
    {
        Session session(device);
        const News news;
        const int32_t credits = session.Credits();
        session.Wait(3);
        EXPECT_EQ(session.Credits(), credits + 300);
        EXPECT_EQ(news.granted, kCredits);
        EXPECT_TRUE(session.store.Pending()->empty());
    }
    // The goods came in the second session, but their id stayed noted: ForgetConfirmed() runs only
    // after an arrival, so it takes a third session to clear it.
    Session again(device);
    again.Wait(3);
    EXPECT_TRUE(again.Shop().GrantedPurchases.empty()) << "the store doesn't name it any more";
}

TEST(Purchases, DontWaitForOneThatCantBeGiven) {
    Device device;
    {
        Session session(device);
        session.Wait(1);
        // The store learns a product that the next session's list doesn't have, so there Give()
        // finds none and the purchase stays pending.
        Forget(session.store.Initialize({{.id = "com.vxm.torvane.soldnomore"}}));
        session.Wait(0.1);
        session.Buy("com.vxm.torvane.soldnomore");
        session.player.FirstTimeLoadExecuted = false;
        session.Wait(0.1);
    }
    Session session(device);
    session.Wait(1);
    const int32_t credits = session.Credits();
    session.Buy(kCredits);
    session.Wait(40);
    EXPECT_EQ(session.Credits(), credits + 300);
    // The one left is the unknown product: it was refused, not confirmed, and the loop went on to
    // the credits.
    EXPECT_EQ(session.store.Pending()->size(), 1u);
}

TEST(Purchases, BlueprintsThatHeHasFoundMeanwhileBecomeJokers) {
    struct News : Tracked {
        News() {
            System<EventService>().AddListener(*this, &News::HearCar);
            System<EventService>().AddListener(*this, &News::HearShow);
        }
        void HearCar(const OnCarObtained&) { ++cars; }
        void HearShow(const OnCarArrived&) { ++shows; }
        int cars = 0;
        int shows = 0;
    };
    // The car lacks three blueprints when he pays for three. If he finds two meanwhile, one
    // completes it and two become jokers; if he finds three, all three do: the jokers equal found
    // both times.
    for (const auto& [found, isUnlocked] : {std::pair(2, false), std::pair(3, true)}) {
        Device device;
        Session session(device);
        const News news;
        session.Wait(1);
        const auto car = session.player.GiveCard(kCar);
        session.player.GiveCard(kCar, car->CardThreshold - 4);
        session.user.TutoState = TutorialState::HQ_FINAL_POPUP;
        session.Buy("com.vxm.torvane.missingblueprints3", kCar);
        session.Wait(1);
        session.player.GiveCard(kCar, found);
        session.Buy("com.vxm.torvane.missingblueprints1", kCar);
        session.Wait(1);
        EXPECT_EQ(session.store.Pending()->size(), 1u) << "nobody pays twice for a car";
        // With the car whole he can unlock it himself, and the purchase mustn't bring it again.
        if (isUnlocked) System<GarageManager>().UnlockCar(kCar);
        session.user.TutoState = TutorialState::DONE;
        session.Wait(40);
        const GarageMemory& garage = session.player.Part<GarageMemory>();
        EXPECT_THAT(garage.PurchasedCars, testing::Contains(kCar));
        EXPECT_EQ(garage.JokersPerCarCategory.at(static_cast<size_t>(car->GTcategory())), found);
        EXPECT_EQ(news.cars, 1) << "it comes once";
        EXPECT_EQ(news.shows, isUnlocked ? 0 : 1) << "whoever unlocks a car has seen it come";
    }
}

TEST(Purchases, ACarOfTheSeasonIsWholeAndWaitsInItsLivery) {
    constexpr int32_t kSeasonCar = 1035;
    constexpr int32_t kLivery = 103502;
    Device device;
    Session session(device);
    EXPECT_EQ(session.Cards(kSeasonCar), 0);
    session.Buy("com.vxm.torvane.seasonkingfisher");
    session.Wait(3);
    const auto car = session.player.Inventory.GetItemById(kSeasonCar);
    ASSERT_TRUE(car);
    EXPECT_TRUE(car->IsUpgradable());
    EXPECT_EQ(System<GarageManager>().Overrides.TryGetDefaultLiveryForCarUnlockOverride(kSeasonCar), kLivery);
    // Put there by Give(), which buys each livery among the rewards for 0 credits.
    EXPECT_THAT(session.player.Part<GarageMemory>().OwnedLiveries, testing::Contains(kLivery));
}

TEST(Purchases, BringWhatOnlyMoneyBuys) {
    Device device;
    {
        Session session(device);
        session.Wait(1);
        session.Buy(ProductIds::kMissingBlueprints, kCar);
        // The program ends when he has paid, before anything is given.
        session.player.FirstTimeLoadExecuted = false;
        session.Wait(0.1);
    }
    {
        Session session(device);
        session.Wait(2);
        EXPECT_THAT(session.player.Part<GarageMemory>().PurchasedCars, testing::Contains(kCar));
        for (const char* id : {ProductIds::kPremiumWheelSpin, ProductIds::kVipMonthly, ProductIds::kStarterPack}) {
            session.Buy(id);
            session.Wait(3);
        }
        EXPECT_EQ(session.player.Part<GiftMemory>().PaidWheelSpins, 1);
        EXPECT_TRUE(session.user.IsVipSubscriptionActive() && session.Shop().HasPurchasedStarterPack);
        EXPECT_FALSE(session.purchases.CanBuy(ProductIds::kStarterPack));
    }
    {
        // The store gives no list of subscriptions, and RefreshSubscriptions() must leave the flag
        // as it was.
        device.isStoreReachable = false;
        Session session(device);
        session.Wait(4);
        EXPECT_TRUE(session.user.IsVipSubscriptionActive()) << "nobody can tell that it has ended";
        session.store.isReachable = true;
        // Now it answers, but the products were asked for in the constructor, while it was out of
        // reach; their empty list is the second reason to change nothing.
        session.Arrive();
        session.Wait(2);
        EXPECT_TRUE(session.user.IsVipSubscriptionActive()) << "the store came too late to tell what it sells";
        device.isStoreReachable = true;
    }
    Session session(device);
    session.Wait(2);
    session.store.CancelSubscription(ProductIds::kVipMonthly, "7");
    // The subscriptions are looked at only after an arrival, so the cancellation needs a new one
    // to show.
    session.Arrive();
    session.Wait(2);
    EXPECT_FALSE(session.user.IsVipSubscriptionActive());
}

class Sales : public PlayerTest {
protected:
    Sales() {
        backend->answers["DrawBooster"] = R"("{\"DrawnItems\": [5801]}")";
        Start();
        Arrive();
        Forget(System<AdvertisementService>().Initialize());
        world.AdvanceFor(2);
        user.SetCurrency(Currency::Credits(100));
        user.SetCurrency(Currency::Cash(1000));
        player.Part<ShopMemory>().BoughtOffers.assign(11, 0);
    }
    OfferSales::Outcome Buy(const ShopItemData& offer) {
        const auto sale = sales.Buy(offer);
        // Long enough for a draw or an advert, because Result() is read right after.
        world.AdvanceFor(8);
        return sale.Result();
    }
    static ShopItemData Offer(std::string id, OfferType kind, std::vector<int32_t> prices, Currency::Type currency) {
        ShopItemData offer(std::move(id));
        offer.Offer = kind;
        offer.UnitPrices = std::move(prices);
        offer.CurrencyType = currency;
        offer.Amount = 1;
        return offer;
    }
    int32_t CountOf(int32_t id) const {
        const auto card = player.Inventory.GetItemById(id);
        return card ? card->Count() : 0;
    }

    using Outcome = OfferSales::Outcome;
    OfferSales& sales = System<OfferSales>();
};

TEST_F(Sales, ChangePriceGoodsAndCountersTogether) {
    // The first costs 300 and the second 400, so 1000 cash leaves 300; there is no price for a
    // third.
    ShopItemData card = Offer("DailyOffer_2", OfferType::CARD, {300, 400}, Currency::Type::Cash);
    card.CardId = 4001;
    card.Amount = 1;
    EXPECT_EQ(Buy(card), Outcome::Bought);
    EXPECT_EQ(Buy(card), Outcome::Bought);
    EXPECT_EQ(Buy(card), Outcome::NotSold) << "two a day";
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), 300);
    EXPECT_EQ(CountOf(4001), 2);
    // Clears the day's count, so that the refusal below comes from the changed card and not from
    // the limit.
    player.Part<ShopMemory>().BoughtOffers.assign(11, 0);
    player.Part<ShopMemory>().DailyOffersData = {{.ItemId = "DailyOffer_2", .CardId = 4003, .Amount = 1}};
    EXPECT_EQ(Buy(card), Outcome::NotSold) << "another day sells another card in its place";

    ShopItemData booster = Offer("SILVER", OfferType::BOOSTER, {}, Currency::Type::Credits);
    booster.BoosterId = "SILVER";
    booster.Cost = 60;
    backend->failures = 1;
    EXPECT_EQ(Buy(booster), Outcome::NoAnswer);
    EXPECT_EQ(user.GetCurrency(Currency::Type::Credits), 100);
    // Both start before time moves on, so the second meets the first in the middle of its draw.
    // Only one is paid: 100 - 60 = 40, and 40 is then too little for another.
    const auto first = sales.Buy(booster);
    const auto second = sales.Buy(booster);
    world.AdvanceFor(2);
    EXPECT_EQ(first.Result(), Outcome::Bought);
    EXPECT_EQ(second.Result(), Outcome::NotSold) << "a second tap during the draw";
    EXPECT_EQ(user.GetCurrency(Currency::Type::Credits), 40);
    EXPECT_EQ(CountOf(5801), 1);
    EXPECT_EQ(Buy(booster), Outcome::TooExpensive);
}

TEST_F(Sales, NobodyPaysForACardThatDoesntExist) {
    for (const OfferType kind : {OfferType::CARD, OfferType::BLUEPRINT}) {
        ShopItemData card = Offer("DailyOffer_2", kind, {300}, Currency::Type::Cash);
        card.CardId = 999999;
        EXPECT_EQ(Buy(card), Outcome::NotSold);
        EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), 1000);
    }
}

TEST_F(Sales, GiftsComeOnceADayAndForAdverts) {
    const FreeGifts& gifts = System<FreeGifts>();
    ShopItemData gift = Offer(ShopItemData::kDailyGift, OfferType::CASH, {}, Currency::Type::Cash);
    gift.Amount = 500;
    EXPECT_TRUE(gifts.IsWaiting());
    EXPECT_EQ(Buy(gift), Outcome::Bought);
    EXPECT_EQ(Buy(gift), Outcome::NotSold);
    ShopItemData video = gift;
    video.ItemId = ShopItemData::kVideoGift;
    EXPECT_TRUE(gifts.IsWaiting()) << "for an advert";
    EXPECT_EQ(Buy(video), Outcome::Bought);
    EXPECT_FALSE(gifts.IsWaiting());
    EXPECT_EQ(Buy(video), Outcome::NotSold);
    // A date in the future must not lock the gift for a year.
    player.Part<ShopMemory>().DailyVideoOfferDate += std::chrono::days{365};
    EXPECT_FALSE(gifts.VideoLock()) << "noted by a clock that was a year ahead";
    System<Adverts>().hasAdverts = false;
    // Uses up an advert that may be loaded already; otherwise the sale could still show it.
    Forget(System<AdvertisementService>().Show(AdvertisementService::Placement::ShopGift));
    world.AdvanceFor(10);
    EXPECT_EQ(Buy(video), Outcome::NoAdvert);

    ShopItemData vip = gift;
    vip.ItemId = ShopItemData::kVipGift;
    EXPECT_EQ(Buy(vip), Outcome::NotSold);
    user.hasPurchasedVipSubscriptionBool = true;
    EXPECT_EQ(Buy(vip), Outcome::Bought);
    // The daily, the video and the VIP gift bring 500 each: 1000 + 1500.
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), 2500);
}

TEST_F(Sales, ACarCostsWhatIsMissingOfIt) {
    player.GiveCard(kCar);
    // One card is there. With a threshold of 10, say, 9 are missing, the price is 90 credits and
    // 10 remain.
    const int32_t missing = player.Inventory.GetItemById(kCar)->CardThreshold - 1;
    ShopItemData offer = Offer("car_1008", OfferType::CAROFFER, {}, Currency::Type::Credits);
    offer.Cost = 10;
    // The quantity of 1 means the whole car: the missing cards come, not a single one.
    offer.Payouts = {{.type = Payout::Type::Item, .subtype = "CAR", .quantity = 1, .data = "1008"},
                     {.type = Payout::Type::Item, .subtype = "BOOSTER", .quantity = 1, .data = "SILVER"}};
    EXPECT_EQ(OfferSales::PriceOf(offer), Currency::Credits(10 * missing));
    EXPECT_EQ(Buy(offer), Outcome::Bought);
    EXPECT_EQ(CountOf(kCar), missing + 1);
    EXPECT_EQ(CountOf(5801), 1) << "what comes with the car";
    EXPECT_EQ(Buy(offer), Outcome::NotSold) << "nothing is missing any more";
    EXPECT_EQ(user.GetCurrency(Currency::Type::Credits), 100 - 10 * missing);
}

TEST_F(Sales, TheWelcomePackIsFreeOnce) {
    const ShopItemData pack(WelcomePack::kId);
    EXPECT_EQ(Buy(pack), Outcome::Bought);
    EXPECT_EQ(Buy(pack), Outcome::NotSold);
    // The pack brings 80 credits on top of the 100, once.
    EXPECT_EQ(user.GetCurrency(Currency::Type::Credits), 180);
    EXPECT_EQ(CountOf(5801), 1);
}

} // namespace
} // namespace torvane
