/*
 * Plays the race pass through the real services against a fake backend and a clock that the tests
 * move by hand. The fixture loads the race contents, signs a player in and gives him points for 29
 * steps, so that one more step can be bought. Claims run as tasks, so a test starts them, advances
 * the world and only then looks at the inventory, the garage or the backend's document. The last
 * test fills the store itself and reads what is offered for the pass.
 */
#include "cards/rules/PackQueue.h"
#include "core/kinds/LiveryId.h"
#include "garage/rules/GarageManager.h"
#include "player/PlayerFixture.h"
#include "player/cards/GarageMemory.h"
#include "player/progress/CareerMemory.h"
#include "progression/rules/PassClaims.h"
#include "progression/rules/PassSale.h"
#include "race/model/RacingContentLoader.h"
#include "shop/rules/ProductIds.h"

namespace torvane {
namespace {

class Pass : public PlayerTest {
protected:
    Pass() {
        RunTask([]() -> Task<> { co_await LoadRacingContents(); }).Result();
        // Item 5801 is the only card this answer brings, so its count in the inventory tells how
        // many draws were paid out.
        backend->answers = {{"DrawBooster", R"("{\"DrawnItems\": [5801]}")"}};
        Start();
        Arrive();
        pass.AddRacePoints(29 * pass.Ladder().pointsToStep);
    }
    // The first one of that kind on a lane.
    static const RacePassStep& StepWith(RacePassReward type, const std::vector<RacePassStep>& lane) {
        return *std::ranges::find_if(lane, [type](const RacePassStep& step) { return step.reward.type == type; });
    }
    // Claims twice in a row on purpose: the second call comes before the world has moved on, and
    // must not give the reward again.
    void Collect(const RacePassStep& step) {
        Forget(claims.Claim(step.id));
        Forget(claims.Claim(step.id));
        world.AdvanceFor(1);
    }

    RacePass& pass = System<RacePass>();
    PassClaims& claims = System<PassClaims>();
};

TEST_F(Pass, EveryKindOfRewardIsGivenOnce) {
    GarageMemory& memory = player.Part<GarageMemory>();
    user.SetCurrency(Currency::Cash(0));
    const RacePassStep& cash = StepWith(RacePassReward::CASH, pass.FreeSteps());
    const RacePassStep& joker = StepWith(RacePassReward::JOKER, pass.FreeSteps());
    const int32_t category = RewardOf(joker).id;
    const auto jokers = [&] { return memory.JokersPerCarCategory.at(static_cast<size_t>(category)); };
    // The tests read the jokers with at(), which throws when the category has no place in the list
    // yet.
    memory.JokersPerCarCategory.resize(5);
    const int32_t before = jokers();
    for (const RacePassStep* step : {&cash, &joker, &StepWith(RacePassReward::BOOSTER, pass.FreeSteps())}) {
        EXPECT_TRUE(claims.CanClaim(*step));
        Collect(*step);
        EXPECT_FALSE(claims.CanClaim(*step)) << step->id;
        EXPECT_EQ(std::ranges::count(backend->document.Part<CareerMemory>().ReachedMilestones, step->id), 1);
    }
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), cash.reward.amount);
    EXPECT_EQ(jokers(), before + 1);
    EXPECT_EQ(player.Inventory.GetItemById(5801)->Count(), 1);
}

TEST_F(Pass, AFailedDrawLeavesTheStepToBeCollected) {
    const RacePassStep& step = StepWith(RacePassReward::BOOSTER, pass.FreeSteps());
    // Gives what the start has set going a second to end, so that the one failure is left for the
    // draw.
    world.AdvanceFor(1);
    backend->failures = 1;
    // Only one request fails. Had the second call inside drawn as well, it would have succeeded
    // and the step would be gone.
    Collect(step);
    EXPECT_TRUE(claims.CanClaim(step));
    Collect(step);
    EXPECT_EQ(player.Inventory.GetItemById(5801)->Count(), 1);
}

TEST_F(Pass, ALiveryBringsItsCarToThoseWhoHaveThePass) {
    const RacePassStep& step = StepWith(RacePassReward::LIVERY, pass.PaidSteps());
    const int32_t livery = RewardOf(step).id;
    const int32_t car = CarOfLivery(livery);
    const GarageManager& garage = System<GarageManager>();
    Collect(step);
    EXPECT_FALSE(garage.IsPurchased(car)) << "it needs the pass";
    pass.Activate();
    Collect(step);
    EXPECT_TRUE(garage.IsPurchased(car));
    EXPECT_TRUE(garage.HasLivery(livery));
    EXPECT_EQ(garage.LiveryOf(car), livery);
}

TEST_F(Pass, StepsAreSkippedForExactlyTheirPrice) {
    const auto credits = [this] { return user.GetCurrency(Currency::Type::Credits); };
    user.SetCurrency(Currency::Credits(PassClaims::kStepPrice - 1));
    EXPECT_FALSE(claims.SkipStep());
    EXPECT_EQ(std::pair(pass.CurrentStep(), credits()), std::pair(29, 99));
    // Enough for two steps, so the second refusal comes from the end of the ladder and not from a
    // lack of credits: 200 - 100 leaves 100 at step 30.
    user.SetCurrency(Currency::Credits(2 * PassClaims::kStepPrice));
    EXPECT_TRUE(claims.SkipStep()) << "the first one of the bank";
    EXPECT_FALSE(claims.SkipStep()) << "no further one is for sale";
    EXPECT_EQ(std::pair(pass.CurrentStep(), credits()), std::pair(30, PassClaims::kStepPrice));
}

TEST_F(Pass, IsSoldAtTheLowestPriceThatTheStoreHas) {
    EXPECT_EQ(PassSale().Offer(), nullptr) << "the store isn't open";
    const std::string id = ProductIds::kRacePass;
    const auto offer = [](std::vector<Product> products) {
        Forget(System<Store>().Initialize(std::move(products)));
        World::Current().AdvanceFor(0.1);
        // Made anew for each list of products, since the sale reads the store only in its
        // constructor.
        const PassSale sale;
        return std::pair(sale.Offer()->id, sale.Discount());
    };
    const Product starterPack{.id = ProductIds::kStarterPack, .price = 1};
    // The starter pack costs less than the pass, but another product must not pass for a discount.
    EXPECT_EQ(offer({{.id = id, .price = 10}, starterPack}), std::pair(id, 0));
    // The cheapest comes first and the regular one in the middle, so the order can't matter: 7
    // instead of 10 is 30 per cent off.
    EXPECT_EQ(
        offer({{.id = id + "discount30", .price = 7}, {.id = id, .price = 10}, {.id = id + "discount20", .price = 8}}),
        std::pair(id + "discount30", 30));
}

} // namespace
} // namespace torvane
