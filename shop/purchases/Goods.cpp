/*
 * Turns the payouts of a product into what the player gets, in two halves. RewardsOf changes
 * nothing: it makes a reward of each payout that can be one, by the blueprints the player has at
 * that moment. GiveUnlocks changes the player's state and then asks for it to be saved. A car
 * bought by its missing blueprints passes through both: the first gives jokers for those that are
 * no longer missing, the second unlocks the car.
 */
#include "shop/purchases/Goods.h"

#include "core/events/EventService.h"
#include "engine/base/LetterCase.h"
#include "engine/base/Log.h"
#include "engine/base/ParseNumber.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/GarageRequests.h"
#include "garage/rules/InstantPurchase.h"
#include "player/PlayerEvents.h"
#include "player/progress/RacePass.h"
#include "player/record/KnownCard.h"
#include "player/time/GiftMemory.h"
#include "shop/rules/OfferContents.h"

namespace torvane {
namespace {

constexpr const char* kMissingBlueprints = "BLUEPRINT_DIRECT_PURCHASE";

std::optional<Reward> Blueprints(int32_t id, int32_t count) {
    const auto car = FindKnownCard(id);
    if (!car) return std::nullopt;
    // All of them become jokers or none does: with a threshold of 40, a player who has 41 gets
    // jokers, and one who has 40 still gets cards.
    return car->Count() > car->CardThreshold ? Reward::Joker(car->GTcategory(), count) : Reward::Card(id, count);
}

// Of the blueprints that he has paid for, those that he has found meanwhile.
std::optional<Reward> Spares(int32_t id, int32_t paid) {
    const auto car = FindKnownCard(id);
    // Who paid for 30 and lacks only 12 by now gets 18 jokers. An unknown car counts as 0, so it
    // is never looked into below.
    const int32_t spare = car ? paid - MissingBlueprints(*car) : 0;
    return spare > 0 ? std::optional(Reward::Joker(car->GTcategory(), spare)) : std::nullopt;
}

std::optional<Reward> RewardOf(const Payout& payout, std::optional<int32_t> boughtCar) {
    const std::string kind = ToUpperCase(payout.subtype);
    // This has to come before the types are told apart: GiveUnlocks knows this payout as one of
    // type Other, and those give no reward further down.
    if (kind == kMissingBlueprints && boughtCar) return Spares(*boughtCar, static_cast<int32_t>(payout.quantity));
    if (payout.type == Payout::Type::Currency) return Reward::Money(static_cast<int32_t>(payout.quantity), kind);
    if (payout.type != Payout::Type::Item) return std::nullopt;
    // Half a card is one.
    const auto count = static_cast<int32_t>(std::ceil(payout.quantity));
    // Any other item is taken for a booster. That is decided before the number is read, because a
    // booster's data is its name and needn't be a number.
    if (kind != "CAR" && kind != "CARD" && kind != "LIVERY") return Reward::Booster(payout.data, count);
    const std::optional<int32_t> id = ParseNumber(payout.data);
    if (!id) {
        Log::Error("A product holds something without a number: " + payout.data);
        // Only this payout is lost; the rest of the product still arrives.
        return std::nullopt;
    }
    if (kind == "CAR") return Blueprints(*id, static_cast<int32_t>(payout.quantity));
    return kind == "CARD" ? Reward::Card(*id, count) : Reward::Livery(*id);
}

// What the store alone sells is whole at once: it is unlocked when its blueprints have been seen, in the livery that
// came with it.
void PromiseSeasonCar(const std::vector<Payout>& payouts) {
    const std::optional<int32_t> id = FindPayout(payouts, "CAR");
    const auto car = id ? FindKnownCard(*id) : nullptr;
    GarageManager& garage = System<GarageManager>();
    // Cars that are active, unknown or already bought are left as they are.
    if (!car || !car->Inactive() || garage.IsPurchased(*id)) return;
    const std::optional<int32_t> livery = FindPayout(payouts, "LIVERY");
    garage.Overrides.AddCarUnlockOverride(*id, livery ? std::vector{*livery} : std::vector<int32_t>());
}

// Who has unlocked it himself meanwhile has paid for jokers, and has seen it come home.
void CompleteCar(std::optional<int32_t> id) {
    GarageManager& garage = System<GarageManager>();
    if (id && garage.IsPurchased(*id)) return;
    // No car, or one that can't be unlocked, ends in the log. The event is raised only for a car
    // that is really there.
    const auto car = id ? garage.UnlockCar(*id) : nullptr;
    car ? EventService::Raise(OnCarArrived{car}) : Log::Error("Blueprints were bought for no car");
}

void JoinClub() {
    // The exchange sets the flag and tells what it was before, so joining again raises no second
    // event.
    if (!std::exchange(System<UserService>().User.hasPurchasedVipSubscriptionBool, true)) {
        EventService::Raise(OnRacePassChanged{});
    }
}

} // namespace

Rewards RewardsOf(const std::vector<Payout>& payouts, std::optional<int32_t> car) {
    Rewards rewards;
    for (const Payout& payout : payouts) {
        if (const std::optional<Reward> reward = RewardOf(payout, car)) rewards.push_back(*reward);
    }
    return rewards;
}

void GiveUnlocks(const std::vector<Payout>& payouts, std::optional<int32_t> car) {
    UserService& player = System<UserService>();
    for (const Payout& payout : payouts) {
        if (payout.type != Payout::Type::Other) continue;
        if (payout.subtype == "RACEPASS" || payout.subtype == "RACEPASS_SUBSCRIPTION") System<RacePass>().Activate();
        if (payout.subtype == "VIP_SUBSCRIPTION") JoinClub();
        if (payout.subtype == "PREMIUM_WHEEL") ++player.Part<GiftMemory>().PaidWheelSpins;
        if (payout.subtype == kMissingBlueprints) CompleteCar(car);
    }
    // It looks at all payouts together, because the car and its livery are two of them, so it
    // stands after the loop.
    PromiseSeasonCar(payouts);
    // Last, so that the save holds everything given above.
    player.RequestSaveUser();
}

} // namespace torvane
