/*
 * Collects the steps of the race pass and sells steps for credits. Claim turns a step into a
 * reward and hands it to RewardClaims together with Settle, which marks the step as claimed, adds
 * the car of a livery and reports when the pass is completed. SkipStep takes the price and adds
 * the points of one step; the reward still has to be claimed.
 */
#include "progression/rules/PassClaims.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameEventFactory.h"
#include "cards/items/DatabaseService.h"
#include "core/events/EventService.h"
#include "core/kinds/LiveryId.h"
#include "engine/base/ParseNumber.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/GarageRequests.h"
#include "player/money/EconomyService.h"

namespace torvane {
namespace {

// Throws instead of falling back to some number, which could stand for another card or livery.
int32_t NumberOf(const RacePassRewardData& reward) {
    if (const std::optional<int32_t> number = ParseNumber(reward.ID)) return *number;
    throw std::runtime_error("The race pass has a reward without a number: " + reward.ID);
}

// The catalogue has one card for the jokers of each category of cars.
int32_t CategoryOfJoker(int32_t card) {
    const auto joker = System<DatabaseService>().GetItemFromDB(card);
    if (!joker) throw std::runtime_error("The race pass has a joker that doesn't exist: " + std::to_string(card));
    return joker->GTcategory();
}

// In the livery that it comes with.
void GiveCarOf(int32_t livery) {
    GarageManager& garage = System<GarageManager>();
    const int32_t car = CarOfLivery(livery);
    // A player who owns the car already gets no second one, just the livery from the reward
    // itself.
    if (!garage.IsPurchased(car)) EventService::Raise(OnCarArrived{garage.ObtainCar(car, livery)});
}

} // namespace

Reward RewardOf(const RacePassStep& step) {
    const RacePassRewardData& promised = step.reward;
    // There is no default: a type without a case falls out of the switch and throws below.
    switch (promised.type) {
        case RacePassReward::BOOSTER: return Reward::Booster(promised.ID, promised.amount);
        case RacePassReward::ITEM: return Reward::Card(NumberOf(promised), promised.amount);
        case RacePassReward::CASH: return Reward::Money(Currency::Cash(promised.amount));
        case RacePassReward::CREDITS: return Reward::Money(Currency::Credits(promised.amount));
        case RacePassReward::TRADETOKEN: return Reward::Money(Currency::Tradetokens(promised.amount));
        case RacePassReward::LIVERY: return Reward::Livery(NumberOf(promised));
        // The step names the joker's card, but jokers are given by category, so the catalogue is
        // asked in between.
        case RacePassReward::JOKER: return Reward::Joker(CategoryOfJoker(NumberOf(promised)));
    }
    throw std::invalid_argument("A step of the race pass without a reward: " + step.id);
}

Task<bool> PassClaims::Claim(std::string id) {
    const RacePassStep* step = m_pass.Find(id);
    if (!step || !CanClaim(*step)) co_return false;
    // The reward is built before the claim begins, so a malformed step throws while nothing has
    // been given. The lambda keeps the id and not the pointer, and Settle finds the step anew.
    co_return co_await m_claims.Claim({RewardOf(*step)}, [this, id] { return Settle(id); });
}

bool PassClaims::Settle(const std::string& id) {
    const RacePassStep* step = m_pass.Find(id);
    if (!step || !m_pass.IsWaiting(*step)) return false;
    // Has to come before RecordCompletion, which looks at isClaimed and would miss the last step
    // otherwise.
    m_pass.Claim(id);
    if (step->reward.type == RacePassReward::LIVERY) GiveCarOf(NumberOf(step->reward));
    RecordCompletion();
    return true;
}

// Once all is collected that is open to the player.
void PassClaims::RecordCompletion() const {
    const auto isDone = [](const std::vector<RacePassStep>& steps) {
        return std::ranges::all_of(steps, &RacePassStep::isClaimed);
    };
    // The paid steps count just while the player's pass is active; without it the free ones are
    // enough.
    if (!isDone(m_pass.FreeSteps()) || (m_player.User.IsRacePassActive() && !isDone(m_pass.PaidSteps()))) return;
    System<AnalyticsService>().RecordEvent(
        TRVGameEvent("race_pass_completed")
            .AddParam("race_pass_completed", true)
            .AddParams({Attribute::PlayerAttributes, Attribute::UserId, Attribute::DeviceName}));
}

bool PassClaims::SkipStep() {
    const Currency price = Currency::Credits(kStepPrice);
    // CanSkip is asked first, so that no credits are taken when there is nothing to skip, and the
    // points come after the payment has succeeded.
    if (!CanSkip() || !System<EconomyService>().Pay(price)) return false;
    m_pass.AddRacePoints(m_pass.Ladder().pointsToStep);
    System<AnalyticsService>().RecordEvent(GameEventFactory::PurchaseItem("Race Pass Step", price));
    return true;
}

} // namespace torvane
