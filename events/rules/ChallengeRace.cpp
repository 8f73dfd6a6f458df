/*
 * Answers what a challenge pays, costs and demands, and turns a daily race into such a challenge.
 * Prizes pass through Promised, which picks the kind of Reward for both the ordinary and the VIP
 * prize. ClaimTestDrive pays the stored test drive through RewardClaims and marks it as collected.
 */
#include "events/rules/ChallengeRace.h"

#include "cards/rules/PromisedReward.h"
#include "cards/rules/RewardClaims.h"
#include "engine/base/Contains.h"
#include "player/cards/GarageMemory.h"
#include "player/time/ActivitiesService.h"
#include "player/time/TestDriveMemory.h"

#include <algorithm>

namespace torvane {
namespace {

ChallengeReward KindOf(const RewardStruct& prize) {
    switch (prize.RewardType) {
        case RewardStruct::Kind::Currency: return ChallengeReward::CURRENCY;
        case RewardStruct::Kind::Booster: return ChallengeReward::BOOSTER;
        case RewardStruct::Kind::Item: break;
    }
    // Items end up here, as does a kind outside the enum.
    return ChallengeReward::CARD;
}

std::optional<Reward> Promised(ChallengeReward kind, const std::string& id, int32_t amount) {
    switch (kind) {
        case ChallengeReward::CURRENCY: return PromisedMoney(id, amount);
        case ChallengeReward::BOOSTER: return Reward::Booster(id, amount);
        case ChallengeReward::CARD: return PromisedCard(id, amount);
    }
    // Reached only by a value outside the enum; RewardOf turns it into an exception.
    return std::nullopt;
}

} // namespace

bool HasVipLook() { return ActivitiesService::IsVipRace() && System<UserService>().User.IsVipSubscriptionActive(); }

Reward RewardOf(const ChallengeRace& race, bool hasVipLook) {
    const std::optional<Reward> prize = hasVipLook
                                            ? Promised(race.vipRewardType, race.vipRewardId, race.vipRewardAmount)
                                            : Promised(race.rewardType, race.rewardId, race.rewardAmount);
    if (!prize) throw std::invalid_argument("A challenge without a prize: " + race.ID);
    return *prize;
}

bool HasCorrectCar(const ChallengeRace& race) {
    const std::vector<int32_t>& cars = System<UserService>().Part<GarageMemory>().PurchasedCars;
    return race.isFeatured || Contains(cars, race.carRestriction);
}

// A featured race costs 1 whatever its entryFee says, so ChallengeOf needn't set one.
Currency FeeOf(const ChallengeRace& race) { return Currency::Tradetokens(race.isFeatured ? 1 : race.entryFee); }

ChallengeRace ChallengeOf(const DailyRaceData& race) {
    // The last place that wins one.
    constexpr int32_t kWinningPlace = 5;
    const ChallengeReward prize = KindOf(race.Reward);
    // Both prizes are the same, so RewardOf gives the same result with the VIP look or without.
    // Being featured lets HasCorrectCar accept the race without the car being owned.
    return {.circuitID = race.Track,
            .carRestriction = race.Car,
            .rewardType = prize,
            .rewardId = race.Reward.ID,
            .rewardAmount = race.Reward.Amount,
            .vipRewardType = prize,
            .vipRewardId = race.Reward.ID,
            .vipRewardAmount = race.Reward.Amount,
            .winCon = ChallengeWinCon::PLACE_1,
            .winDetail = kWinningPlace,
            .isFeatured = true};
}

Task<bool> ClaimTestDrive() {
    TestDriveMemory& memory = System<UserService>().Part<TestDriveMemory>();
    const std::optional<ChallengeRace> race = memory.TestDriveChallenge;
    if (!race) co_return false;
    // The reward comes from the copy made above, but the condition looks at the memory itself. The
    // exchange stands last, so only a completed race is marked; it returns the old value, so a
    // second claim finds true and is refused.
    co_return co_await System<RewardClaims>().Claim({RewardOf(*race)}, [&memory] {
        auto& won = memory.TestDriveChallenge;
        return won && won->completed && !std::exchange(won->collected, true);
    });
}

} // namespace torvane
