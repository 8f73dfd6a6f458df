/*
 * Checks the shop's rules from the backend's answer down to prices, stock, special packs, store
 * purchases and adverts. The fixture builds an answer in memory, Load hands it to the fake backend
 * as text, and the catalogue reads it while the simulated time moves on. Tests then change the
 * player's memory, level or clock directly and ask again. Asynchronous work advances through
 * world.AdvanceFor, so a result is mostly read after such a step; where a test reads it without
 * one, the immediate answer is part of what it checks.
 */
#include "core/content/Season.h"
#include "core/time/GameClock.h"
#include "engine/base/Texts.h"
#include "engine/device/RemoteConfiguration.h"
#include "player/PlayerEvents.h"
#include "player/PlayerFixture.h"
#include "player/progress/CareerMemory.h"
#include "player/progress/LeagueMilestones.h"
#include "shop/rules/AdStreak.h"
#include "shop/rules/AdvertisementService.h"
#include "shop/rules/ProductIds.h"
#include "shop/rules/PurchaseManager.h"
#include "shop/rules/ShopCatalogue.h"
#include "shop/rules/ShopEvents.h"
#include "shop/rules/ShopMemory.h"
#include "shop/rules/SpecialPacks.h"

namespace torvane {
namespace {

using std::chrono::days;
using std::chrono::hours;

constexpr int32_t kCar = 1008;
constexpr int32_t kEpicCard = 4013;

// The constructor only fills the answer and the player; the catalogue knows nothing of them until
// Load. A test can therefore change the answer first, and one that needs no stock skips Load.
class ShopRules : public PlayerTest {
protected:
    ShopRules() {
        Start();
        Arrive();
        // Makes room for the counters that tests write by index; BoughtOffers[i] belongs to the
        // daily offer with index i.
        player.Part<ShopMemory>().BoughtOffers.resize(6);
        answer.newOffers = true;
        // Seven credits buy 1000 cash, and smaller sums cost their share of that.
        answer.shopConstant = {.directPurchaseMaxSoft = 1000, .directPurchaseHardPrice = 7};
        // One price for each league, picked by the league's number. This player gets the sixth
        // entry, so the factory booster costs 60 and the driver booster has the price 0, which
        // takes it out of the stock.
        answer.thematicBoosterPricePerLeague.THEMATIC_FACTORY = {1, 2, 3, 4, 5, 60};
        answer.thematicBoosterPricePerLeague.THEMATIC_DRIVER = {1, 2, 3, 4, 5, 0};
        for (const char* booster : {"BLUEPRINT_GR_300", "BLUEPRINT_HYP", "THEMATIC_FACTORY", "THEMATIC_DRIVER"}) {
            // The cost of 10 holds for the blueprint boosters only: ShopStock replaces it with the
            // league's price for the thematic ones.
            answer.standardItems.push_back(
                {.ItemId = booster, .offer = 2, .BoosterId = booster, .Cost = 10, .Currency = "HARD", .Amount = 1});
        }
        answer.standardItems.push_back({.ItemId = "com.vxm.torvane.300credits", .offer = 3, .Amount = 300});
        answer.standardItems.push_back({.ItemId = "cash", .offer = 4, .Cost = 100, .Currency = "CREDITS", .Amount = 5});
        answer.standardItems.push_back({.ItemId = "shells", .offer = 4, .Cost = 1, .Currency = "SHELLS"});
        // The position in this list has to agree with the index that the id stands for, with
        // DailyVipOffer in place 1, since minimum levels go by position and purchases by id. Two
        // unit prices mean that DailyOffer_2 can be bought twice.
        answer.DailyOffers = {{.ItemId = "DailyOffer_0", .Currency = "SOFT", .Amount = 500, .Offer = 4},
                              {.ItemId = "DailyVipOffer", .Currency = "SOFT", .Amount = 900, .Offer = 4},
                              {.ItemId = "DailyOffer_2",
                               .Currency = "HARD",
                               .UnitPrices = {90, 110},
                               .CardId = kCar,
                               .Amount = 1,
                               .Offer = 6},
                              {.ItemId = "DailyOffer_3",
                               .Currency = "HARD",
                               .UnitPrices = {90},
                               .CardId = kEpicCard,
                               .Amount = 1,
                               .Offer = 1}};
        // The third entry keeps the car of DailyOffer_2 from players below level 3.
        answer.DailyOfferMinLevels = {0, 0, 3, 0};
        player.User.Level = 5;
        // Without this building the factory booster would be left out of the stock, whatever its
        // price.
        player.SetBuildingLevel(BuildingType::FACTORY, 1);
    }
    // Can be called again after a change to the answer, since it writes the text anew each time.
    // The task ends only while the world's time runs, hence the second that passes before its
    // result is read.
    bool Load() {
        // The backend answers with a JSON string that itself holds JSON, so the answer is written
        // twice.
        backend->answers["UpdateShopWeek"] = ToJson(ToJson(answer).Write()).Write();
        const Task<bool> load = catalogue.Load();
        world.AdvanceFor(1);
        return load.Result();
    }

    // Later changes don't reach the backend by themselves, as it holds a written copy; a test has
    // to store the text again.
    ShopMicroserviceResult answer;
    ShopCatalogue& catalogue = System<ShopCatalogue>();
};

// The unit price goes by the number already bought and is multiplied by the amount: after one
// purchase 150 * 2 = 300, with 3 - 1 = 2 left. Past the end of the list the last price stays, so
// five purchases give 200 * 2 = 400 and -2 left, which must not count as purchasable.
TEST_F(ShopRules, PricesRiseWithTheDaysPurchasesAndFallWithDiscounts) {
    ShopMemory& memory = player.Part<ShopMemory>();
    ShopItemData offer;
    offer.ItemId = "DailyOffer_3";
    offer.UnitPrices = {100, 150, 200};
    offer.Amount = 2;
    for (const auto& [bought, price, left] : {std::tuple(0, 200, 3), {1, 300, 2}, {2, 400, 1}, {5, 400, -2}}) {
        // Index 3 is the one that the id DailyOffer_3 leads to.
        memory.BoughtOffers.assign(4, 0);
        memory.BoughtOffers[3] = bought;
        EXPECT_EQ(offer.OriginalPrice().Value, price);
        EXPECT_EQ(offer.PurchasesLeft(), left);
        EXPECT_EQ(offer.IsPurchasable(), left > 0);
    }
    ShopItemData pack("com.vxm.torvane.starterpack");
    // The results are whole numbers rounded down: 1999 less 25 percent is 1499.25 and becomes
    // 1499. The rows with 9 and 33 percent expect 909 and 66, where whole-number arithmetic would
    // give 910 and 67, so another way of calculating would change prices.
    for (const auto& [cost, discount, price] :
         {std::tuple(1999, 25, 1499), {1000, 9, 909}, {1000, 15, 850}, {100, 33, 66}}) {
        pack.Cost = cost;
        pack.Discount = discount;
        EXPECT_EQ(pack.Price().Value, price) << discount;
    }
    EXPECT_TRUE(pack.IsIAP());
    // The index is the number at the end of the id, except for the VIP offer, which has place 1.
    // An id without a readable number has none and isn't taken for offer 0.
    for (const auto& [id, index] : std::vector<std::pair<std::string, std::optional<int32_t>>>{
             {"DailyOffer_3", 3}, {"DailyVipOffer", 1}, {"DailyVideoOffer", {}}, {"DailyOffer_x", {}}}) {
        pack.ItemId = id;
        EXPECT_EQ(pack.DailyOfferIndex(), index) << id;
    }
}

// A discount is sold through a product of its own, with "discount" and the percentage after the
// id. At 20 percent the store knows such a product; at 30 it doesn't, and the plain one is used. A
// thematic booster gets "l" and the number of the player's league instead.
TEST_F(ShopRules, TheStoreSellsForLessWhereItHasAProductForThat) {
    const auto opening =
        System<Store>().Initialize({{.id = "com.vxm.torvane.gold"}, {.id = "com.vxm.torvane.golddiscount20"}});
    // The store has to know its products before an offer can look for the discounted one.
    world.AdvanceFor(1);
    // Taken from the service, so that the expected id holds for whatever league the fixture's
    // player is in.
    const auto league = std::to_string(static_cast<int>(System<LeagueUpService>().PlayerLeague()));
    for (const auto& [id, discount, product] : std::vector<std::tuple<const char*, int32_t, std::string>>{
             {"com.vxm.torvane.gold", 0, "com.vxm.torvane.gold"},
             {"com.vxm.torvane.gold", 20, "com.vxm.torvane.golddiscount20"},
             {"com.vxm.torvane.gold", 30, "com.vxm.torvane.gold"},
             {"com.vxm.torvane.THEMATIC_DRIVER", 0, "com.vxm.torvane.THEMATIC_DRIVERl" + league}}) {
        ShopItemData offer(id);
        offer.Discount = discount;
        EXPECT_EQ(offer.IapItemId(), product);
    }
}

// The ids alone decide, so near misses count as much as hits: a discount at the end keeps a league
// pack what it is, league 7 is refused, and an id that stops after the prefix or lacks it must
// give false for both questions.
TEST_F(ShopRules, PacksAreToldByTheirIds) {
    for (const auto& [id, isLeague, isDivision] : {std::tuple("com.vxm.torvane.l2pack", true, false),
                                                   {"com.vxm.torvane.l2packdiscount20", true, false},
                                                   {"com.vxm.torvane.L2D5", false, true},
                                                   {"com.vxm.torvane.l7pack", false, false},
                                                   {"com.vxm.torvane", false, false},
                                                   {"welcomepack", false, false}}) {
        EXPECT_EQ(ProductIds::IsLeaguePack(id), isLeague) << id;
        EXPECT_EQ(ProductIds::IsDivisionPack(id), isDivision) << id;
    }
}

TEST_F(ShopRules, TheShopSellsWhatThePlayerCanUse) {
    ShopMemory& memory = player.Part<ShopMemory>();
    ASSERT_TRUE(Load());
    EXPECT_EQ(catalogue.Find("BLUEPRINT_HYP"), nullptr) << "he is far from these cars";
    EXPECT_EQ(catalogue.Find("THEMATIC_DRIVER"), nullptr) << "without a price";
    EXPECT_EQ(catalogue.Find("shells"), nullptr) << "nobody knows that money";
    // The league's price, not the 10 that the record carries.
    EXPECT_EQ(catalogue.Find("THEMATIC_FACTORY")->Price(), Currency::Credits(60));
    // 501 * 7 / 1000 is about 3.5, and the player pays 4.
    EXPECT_EQ(catalogue.DirectPurchasePrice(501), Currency::Credits(4));
    // No standard item holds 501 cash, so the first pack is one made for just the sum that is
    // lacking. Its name still needs a text to be shown.
    const ShopItemData exact = catalogue.PacksFor(Currency::Cash(501)).front();
    EXPECT_EQ(exact.Amount, 501);
    EXPECT_TRUE(System<Texts>().Has("Shop." + exact.Name)) << exact.Name;
    EXPECT_EQ(catalogue.GetEpicDailyOfferCard(), kEpicCard);

    EXPECT_TRUE(catalogue.BlueprintIsAvailableInShop(kCar));
    // Only BLUEPRINT_GR_300 is left of the two blueprint boosters, and it serves category 0.
    for (const auto& [category, isOnOffer] : {std::pair(0, true), std::pair(4, false)}) {
        EXPECT_EQ(catalogue.BlueprintCategoryAvailableInShop(category), isOnOffer) << category;
        EXPECT_EQ(catalogue.FindBlueprintBooster(category) != nullptr, isOnOffer) << category;
    }
    EXPECT_FALSE(catalogue.BlueprintIsAvailableInShop(1014));
    // The offer has two unit prices, so the second purchase uses it up.
    memory.BoughtOffers[2] = 2;
    EXPECT_FALSE(catalogue.BlueprintIsAvailableInShop(kCar)) << "sold out";
    memory.BoughtOffers[2] = 0;
    // Takes effect without another Load, since the level is compared when the question is asked: 2
    // is below the 3 that the offer demands.
    user.Level = 2;
    EXPECT_FALSE(catalogue.BlueprintIsAvailableInShop(kCar)) << "too early";
}

// A new date replaces the daily offers and clears the purchases; a second answer for the same date
// must do neither, or a player could buy again by reloading the shop.
TEST_F(ShopRules, EachDateBringsItsOffersOnce) {
    ShopMemory& memory = player.Part<ShopMemory>();
    ASSERT_TRUE(Load());
    memory.BoughtOffers[0] = 1;
    ASSERT_TRUE(Load());
    EXPECT_EQ(memory.BoughtOffers[0], 1) << "the backend announces them until they are saved";
    // Gives the save time to reach the backend's document, where the date then counts as served.
    world.AdvanceFor(2);
    EXPECT_TRUE(backend->document.Part<ShopMemory>().ShopDays.Contains(world.clock.UtcNow()));

    // Listens from here on, so the changes caused by the two loads above aren't counted.
    struct News : Tracked {
        News() { System<EventService>().AddListener(*this, &News::Hear); }
        void Hear(const OnShopChanged&) { ++changes; }
        int changes = 0;
    } news;
    answer.DailyOffers[0].Amount = 777;
    backend->answers["UpdateShopWeek"] = ToJson(ToJson(answer).Write()).Write();
    // Twenty-five hours cross midnight whatever the hour at the start. Nobody calls Load here: the
    // catalogue has to fetch the new day's offers by itself.
    world.AdvanceFor(25 * 3600, 60);
    EXPECT_EQ(catalogue.Find("DailyOffer_0")->Amount, 777) << "also while the shop is open";
    EXPECT_EQ(memory.BoughtOffers[0], 0);
    EXPECT_GE(news.changes, 1);

    backend->failures = 100000;
    // A copy, as the catalogue's own stock could change while the time runs; the comparison covers
    // all fields of ShopStock.
    const ShopStock before = catalogue.Stock();
    world.AdvanceFor(25 * 3600, 60);
    EXPECT_EQ(catalogue.Stock(), before) << "what can't be had anew stays";
}

// A request sent two seconds before midnight is answered four seconds later, on the next date. If
// that answer were noted for the new date, the offers with 777 would not be fetched any more.
TEST_F(ShopRules, AnswersAfterMidnightBelongToTheDayBefore) {
    world.clock.SetUtcNow(DateTime(std::chrono::ceil<days>(world.clock.UtcNow())) - std::chrono::seconds{2});
    System<GameClock>().Start();
    backend->answers["UpdateShopWeek"] = ToJson(ToJson(answer).Write()).Write();
    backend->delay = 4;
    Forget(catalogue.Load());
    world.AdvanceFor(5);
    // Changed only after five seconds, when the first answer with 500 has arrived.
    answer.DailyOffers[0].Amount = 777;
    backend->answers["UpdateShopWeek"] = ToJson(ToJson(answer).Write()).Write();
    world.AdvanceFor(120);
    EXPECT_EQ(catalogue.Find("DailyOffer_0")->Amount, 777);
}

// Calls ShopStock::Make itself to pass in a calendar entry. The entry is for subscribers, so
// others get 0; a subscriber gets the larger of 20 and 30. Cash stays at 0 because the entry names
// no discount for it.
TEST_F(ShopRules, DiscountsForSubscribersAreShownToThemAlone) {
    ASSERT_TRUE(Load());
    const DiscountCalendarContent today{.DiscountCreditValue = 20, .IsVip = true, .VIPDiscountCreditValue = 30};
    const auto discount = [&](const char* id) {
        const ShopStock stock = ShopStock::Make(answer, &today);
        // The id has to be in the stock, since the found item is read without a check.
        return std::ranges::find(stock.shopItems, id, &ShopItemData::ItemId)->Discount;
    };
    EXPECT_EQ(discount("com.vxm.torvane.300credits"), 0);
    user.hasPurchasedVipSubscriptionBool = true;
    EXPECT_EQ(discount("com.vxm.torvane.300credits"), 30);
    EXPECT_EQ(discount("cash"), 0);
    catalogue.DiscountBlueprintBoosters(40);
    EXPECT_EQ(catalogue.GetBlueprintBoosterDiscountValue(), 40);
}

// Moves the start of the career back step by step: after 1 hour the starter pack is discounted,
// after 49 hours it has its full price, and after another week it is gone.
TEST_F(ShopRules, SpecialPacksHaveTheirTime) {
    CareerMemory& memory = player.Part<CareerMemory>();
    PurchaseManager& purchases = System<PurchaseManager>();
    EXPECT_TRUE(SpecialPacksOnOffer().empty()) << "the store isn't open";
    Forget(purchases.Initialize());
    world.AdvanceFor(0.1);
    const auto has = [](SpecialPack::Kind kind) { return FindSpecialPack(kind).has_value(); };
    using Kind = SpecialPack::Kind;
    memory.StartCareerDate = Now() - hours{1};
    EXPECT_TRUE(has(Kind::Vip) && has(Kind::RacePass) && has(Kind::StarterDiscount));
    // The season ends at this moment, which takes both race pass offers away.
    System<Season>().endDate = Now();
    EXPECT_FALSE(has(Kind::RacePass) || has(Kind::RacePassSubscription)) << "no season is running";
    memory.StartCareerDate -= hours{48};
    EXPECT_TRUE(has(Kind::Starter) && !has(Kind::StarterDiscount));
    memory.StartCareerDate -= days{7};
    EXPECT_FALSE(has(Kind::Starter));
    user.hasPurchasedVipSubscriptionBool = true;
    EXPECT_FALSE(has(Kind::Vip) || has(Kind::RacePass));

    EXPECT_FALSE(has(Kind::Welcome));
    // Sets what can be fetched; the pack appears only once Fetch has brought it in.
    System<RemoteConfiguration>().available[""] = {{"WelcomePackEnabled", true}};
    Forget(System<RemoteConfiguration>().Fetch());
    world.AdvanceFor(0.1);
    EXPECT_TRUE(has(Kind::Welcome));
}

// A failure is reported in both cases, when the store isn't open and when the player cancels. The
// wait has to end each time, or no further purchase could begin.
TEST_F(ShopRules, APurchaseThatFailsEndsTheWait) {
    struct News : Tracked {
        News() { System<EventService>().AddListener(*this, &News::Hear); }
        void Hear(const OnPurchaseFail& news) { failed.push_back(news.id); }
        std::vector<std::string> failed;
    } news;
    PurchaseManager& purchases = System<PurchaseManager>();
    purchases.InitiatePurchase(ProductIds::kStarterPack);
    EXPECT_FALSE(purchases.IsPurchasing()) << "the store isn't open";
    Forget(purchases.Initialize());
    world.AdvanceFor(0.1);
    EXPECT_EQ(purchases.GetProduct(ProductIds::kStarterPack)->PriceText(), "€4.99");
    System<Store>().refusal = PurchaseFailure::UserCancelled;
    purchases.InitiatePurchase(ProductIds::kStarterPack);
    purchases.PutOff();
    EXPECT_TRUE(purchases.IsPurchasing()) << "he hasn't paid yet: what waits is another purchase";
    world.AdvanceFor(0.1);
    EXPECT_FALSE(purchases.IsPurchasing());
    // One from the attempt before the store opened, one from the cancelled purchase.
    EXPECT_EQ(news.failed.size(), 2u);
}

// The service and the streak are members with initializers, so they are ready when the
// constructor's body starts them, after ShopRules has set up the player.
class AdvertRules : public ShopRules {
protected:
    AdvertRules() {
        Forget(service.Initialize());
        Forget(streak.Load());
        world.AdvanceFor(1);
    }
    // Eight seconds cover both the search for an advert, which is given up within six, and the
    // advert itself.
    AdStreak::Outcome Watch() {
        const auto watch = streak.Watch();
        world.AdvanceFor(8);
        return watch.Result();
    }

    AdvertisementService& service = System<AdvertisementService>();
    AdStreak& streak = System<AdStreak>();
};

TEST_F(AdvertRules, AreShownToWhoeverAskedForThem) {
    using enum AdvertisementService::Placement;
    const Task<bool> first = service.Show(FastTrack);
    const Task<bool> second = service.Show(CardDraft);
    // Read without any time passing: the second request is refused at once instead of waiting for
    // its turn.
    EXPECT_FALSE(second.Result()) << "one at a time";
    world.AdvanceFor(3);
    EXPECT_TRUE(first.Result());
    System<Adverts>().hasAdverts = false;
    // Uses up the advert that was loaded before, so that the next request finds nothing.
    Forget(service.Show(FastTrack));
    world.AdvanceFor(10);
    const Task<bool> none = service.Show(FastTrack);
    // With nothing loaded the service goes on looking for more than four seconds, but gives up
    // before six are over.
    world.AdvanceFor(4);
    EXPECT_FALSE(none.IsDone());
    world.AdvanceFor(2);
    EXPECT_FALSE(none.Result());
}

// The first nine attempts show nothing, then every second one does. A player who has bought
// something is left alone, and his attempts aren't even counted.
TEST_F(AdvertRules, OccasionsWithoutARewardAreRare) {
    ShopMemory& memory = player.Part<ShopMemory>();
    int shown = 0;
    for (int i = 0; i < 14; ++i) {
        const Task<bool> attempt = service.TryToShowInterstitial();
        world.AdvanceFor(3);
        shown += attempt.Result();
    }
    EXPECT_EQ(shown, 3) << "the tenth, the twelfth and the fourteenth";
    memory.IapCount = 1;
    Forget(service.TryToShowInterstitial());
    EXPECT_EQ(memory.InterstitialTryCount, 14);
}

TEST_F(AdvertRules, ARowOfThemPaysEachRewardOnce) {
    ShopMemory& memory = player.Part<ShopMemory>();
    using enum AdStreak::Outcome;
    // Rewards that are boosters are drawn by the backend, whose answer is again JSON inside a JSON
    // string.
    backend->answers["DrawBooster"] = R"("{\"DrawnItems\": [5801]}")";
    const auto count = static_cast<int32_t>(streak.GetRewards().size());
    ASSERT_GE(count, 3);
    for (int32_t i = 0; i < count; ++i) {
        EXPECT_EQ(streak.GetStreakStage(), i);
        const Reward reward = streak.GetRewards()[static_cast<size_t>(i)];
        const int32_t before = user.GetCurrency(reward.currency);
        EXPECT_EQ(Watch(), Rewarded);
        // Only money changes the balance; for other rewards it has to stay as it was.
        const int32_t gain = reward.kind == Reward::Kind::Money ? reward.count : 0;
        EXPECT_EQ(user.GetCurrency(reward.currency), before + gain);
    }
    EXPECT_TRUE(streak.IsAllTaken());
    // Without Load the list of rewards is empty, and an empty list must not pass for a finished
    // row.
    EXPECT_FALSE(AdStreak().IsAllTaken()) << "its rewards aren't known";
    EXPECT_EQ(Watch(), NotGiven);
    world.AdvanceFor(4 * 3600, 60);
    EXPECT_TRUE(streak.IsStreakAvailable());
    System<Adverts>().hasAdverts = false;
    EXPECT_EQ(Watch(), Rewarded) << "the last one that was loaded";
    EXPECT_EQ(Watch(), NoAdvert);
    // The advert that was watched moved the row on by one; the attempt without an advert left it
    // there.
    EXPECT_EQ(streak.GetStreakStage(), 1);
    memory.AdStreakStage = 2;
    // A date in the future would otherwise hold the row at its stage until the clock catches up.
    memory.LastAdStreak = Now() + days{365};
    EXPECT_EQ(streak.GetStreakStage(), 0) << "noted by a clock that was a year ahead";
}

} // namespace
} // namespace torvane
