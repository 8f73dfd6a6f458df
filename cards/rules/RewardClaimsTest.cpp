/*
 * Runs whole claims against a backend whose answers, delay and failures the tests set. A claim
 * draws its boosters first, then settles and gives within one frame, so the tests move the world's
 * time on and compare money, cards, liveries and saves before and after. Together they hold that a
 * claim happens once and whole or changes nothing, and that price and goods reach the backend in
 * the same save.
 */
#include "cards/rules/PackQueue.h"
#include "cards/rules/RewardClaims.h"
#include "cards/rules/SignInRewards.h"
#include "player/PlayerFixture.h"
#include "player/cards/GarageMemory.h"
#include "player/money/EconomyService.h"

namespace torvane {
namespace {

using testing::ElementsAre;

class Claiming : public PlayerTest {
protected:
    Claiming() {
        Start();
        Arrive();
        world.AdvanceFor(2);
        // Each draw yields two copies of 5801. The answer is JSON within a JSON string, hence the
        // escaped quotes.
        backend->answers = {{"DrawBooster", R"("{\"DrawnItems\": [5801, 5801]}")"}};
        backend->saves = 0;
        user.SetCurrency(Currency::Cash(1000));
        user.SetCurrency(Currency::Credits(100));
    }
    // 40 credits for two packs.
    Task<bool> BuyPacks() {
        // Two packs are two draws, one after the other, so the backend's delay counts twice. Pay
        // is the settle step: too little money shows only after the draws.
        return claims.Claim({Reward::Booster("GOLD", 2)},
                            [] { return System<EconomyService>().Pay(Currency::Credits(40)); });
    }
    int32_t CountOf(int32_t id) const {
        const auto card = player.Inventory.GetItemById(id);
        return card ? card->Count() : 0;
    }
    int32_t Credits() const { return user.GetCurrency(Currency::Type::Credits); }

    RewardClaims& claims = System<RewardClaims>();
    PackQueue& shows = System<PackQueue>();
};

TEST_F(Claiming, GivesEveryKindInOneFrame) {
    GarageMemory& memory = player.Part<GarageMemory>();
    const std::vector<int32_t> owned{101403};
    memory.OwnedLiveries = owned;
    memory.PurchasedCars = {1016};
    memory.UsedLiveries = {{1016, 101601}};
    const Task<bool> claim =
        claims.Claim({Reward::Money(500, "SOFT"), Reward::Money(Currency::Credits(20)), Reward::Card(4001, 2),
                      Reward::Joker(1), Reward::Livery(101403), Reward::Livery(101602), Reward::Booster("GOLD")},
                     [&] {
                         EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), 1000) << "settled first";
                         EXPECT_EQ(CountOf(5801), 0);
                         return true;
                     });
    // While the claim runs nothing may have been given, so the cash has to change in the very
    // frame in which the claim ends.
    while (!claim.IsDone()) {
        EXPECT_TRUE(claims.IsClaiming());
        EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), 1000);
        world.Advance(0.02);
    }
    EXPECT_TRUE(claim.Result());
    EXPECT_FALSE(claims.IsClaiming());
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), 1500);
    EXPECT_EQ(Credits(), 120);
    EXPECT_EQ(CountOf(4001), 2);
    EXPECT_EQ(CountOf(5801), 2);
    EXPECT_EQ(memory.JokersPerCarCategory.at(1), 1);
    EXPECT_THAT(memory.OwnedLiveries, ElementsAre(101403, 101602));
    EXPECT_EQ(memory.UsedLiveries.at(1016), 101601) << "put on only by himself";
    // The pack comes first although the rewards name it last; the loose cards follow in one entry,
    // with 100 + 1 = 101 for the joker.
    EXPECT_EQ(shows.Take().textureName, "GOLD");
    EXPECT_THAT(shows.Take().itemIds, ElementsAre(4001, 4001, 101));
    EXPECT_TRUE(shows.IsEmpty());
}

TEST_F(Claiming, GivesBlueprintsToTradeWhereNoCarTakesJokers) {
    constexpr int32_t kCategory = 1;
    for (const auto& car : player.Inventory.GetCarsTakingJokers(kCategory, System<DatabaseService>())) {
        // With one copy above its threshold a car takes no more jokers. With no such car left, the
        // two jokers turn into blueprints: threshold + 1 + 2 is the threshold + 3 expected below.
        player.GiveCard(car->Id(), car->CardThreshold + 1);
    }
    // Without a booster nothing waits, so the result is there without moving time on.
    Forget(claims.Claim({Reward::Joker(kCategory, 2)}, [] { return true; }));
    EXPECT_EQ(player.Part<GarageMemory>().JokersPerCarCategory.at(kCategory), 0);
    const std::vector<int32_t> shown = shows.Take().itemIds;
    ASSERT_THAT(shown, ElementsAre(shown.at(0), shown.at(0)));
    const auto car = player.Inventory.GetItemById(shown[0]);
    EXPECT_EQ(std::pair(car->GTcategory(), car->Count()), std::pair(kCategory, car->CardThreshold + 3));
}

TEST_F(Claiming, SavesPriceAndGoodsTogether) {
    backend->delay = 2;
    const Task<bool> purchase = BuyPacks();
    // Asked for after the claim has begun, so its hold keeps the save back. Two draws of 2 seconds
    // last until 4, just past the check at 3.9.
    player.RequestSaveUser();
    world.AdvanceFor(3.9);
    EXPECT_EQ(backend->saves, 0);
    backend->delay = 0;
    world.AdvanceFor(2);
    EXPECT_TRUE(purchase.Result());
    EXPECT_EQ(backend->saves, 1);
    EXPECT_EQ(backend->player.GetCurrency(Currency::Type::Credits), 60);
    EXPECT_EQ(backend->inventory.Data.back().Count, 4);
}

TEST_F(Claiming, KeepsWhatWasEarnedBeforeWithoutWaitingForTheCards) {
    backend->delay = 1;
    // Asked for before the claim, so SaveAtOnce sends it ahead of the draws, which take 2 seconds
    // and are still going at 1.5.
    player.RequestSaveUser();
    const Task<bool> purchase = BuyPacks();
    world.AdvanceFor(1.5);
    EXPECT_FALSE(purchase.IsDone());
    EXPECT_EQ(backend->player.GetCurrency(Currency::Type::Cash), 1000);
}

TEST_F(Claiming, ChangesNothingWhenItFails) {
    const std::vector<std::pair<const char*, std::function<void()>>> problems{
        {"no answer", [&] { backend->failures = 1; }},
        {"too little money", [&] { user.SetCurrency(Currency::Credits(39)); }},
        {"a new load",
         [&] {
             backend->delay = 3;
             Forget(RunTask([this]() -> Task<> {
                 co_await Seconds(1);
                 player.ForgetRecord();
             }));
         }},
    };
    for (const auto& [name, prepare] : problems) {
        prepare();
        // Read after the preparation, which may have set 39 credits.
        const int32_t credits = Credits();
        const Task<bool> purchase = BuyPacks();
        world.AdvanceFor(8);
        EXPECT_FALSE(purchase.Result()) << name;
        EXPECT_EQ(Credits(), credits) << name;
        EXPECT_EQ(CountOf(5801), 0) << name;
        EXPECT_TRUE(shows.IsEmpty()) << name;
        EXPECT_FALSE(claims.IsClaiming()) << name;
        EXPECT_FALSE(player.SavePrevented()) << name;
    }
}

TEST_F(Claiming, GoesOneAfterTheOther) {
    int settled = 0;
    const auto settle = [&] { return ++settled > 0; };
    backend->delay = 1;
    const Task<bool> first = BuyPacks();
    const Task<bool> tap = BuyPacks();
    EXPECT_FALSE(tap.Result()) << "a second tap during the draw";
    const std::array waiting{claims.ClaimInTurn({Reward::Booster("GOLD")}, settle),
                             claims.ClaimInTurn({Reward::Money(Currency::Cash(1))}, settle)};
    // The first claim ends after two draws of a second each. The waiting pack then draws until
    // about 3, so nothing has settled yet: the claim for money, which needs no draw, has to wait
    // behind it.
    world.AdvanceFor(2.5);
    EXPECT_TRUE(first.IsDone());
    EXPECT_EQ(settled, 0);
    world.AdvanceFor(2);
    EXPECT_TRUE(waiting[0].Result() && waiting[1].Result());
    EXPECT_EQ(CountOf(5801), 6);
}

TEST_F(Claiming, RewardsASignInOnceAndWhole) {
    SignInRewards& rewards = System<SignInRewards>();
    user.SetCurrency(Currency::Cash(0));
    // Both attempts start before time moves on. The second waits its turn, and its settle step
    // refuses if the first has collected the rewards.
    const auto grant = [&] {
        const std::array attempts{rewards.GrantReward(), rewards.GrantReward()};
        world.AdvanceFor(3);
        EXPECT_FALSE(attempts[0].Result() && attempts[1].Result());
        return attempts[0].Result() || attempts[1].Result();
    };
    EXPECT_FALSE(grant()) << "only for an account elsewhere";
    user.hYAuthentified = true;
    // One failure for each attempt: after the first fails the rewards are still due, so the second
    // draws as well.
    backend->failures = 2;
    EXPECT_FALSE(grant());
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), 0) << "without the cards nothing else";
    EXPECT_TRUE(grant());
    EXPECT_FALSE(grant());
    EXPECT_EQ(backend->player.GetCurrency(Currency::Type::Cash), 50000);
    EXPECT_TRUE(backend->document.Part<SignInMemory>().HasCollectedSignInRewards);
    EXPECT_EQ(backend->inventory.Data.back().Count, 2);
}

} // namespace
} // namespace torvane
