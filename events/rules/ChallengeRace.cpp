#include "events/rules/ChallengeRace.h"

#include "cards/rules/RewardClaims.h"
#include "engine/base/ParseNumber.h"
#include "player/time/ActivitiesService.h"

#include <algorithm>

namespace torvane {

bool HasVipLook() { return ActivitiesService::IsVipRace() && System<UserService>().User.IsVipSubscriptionActive(); }

Reward RewardOf(const ChallengeRace& race, bool hasVipLook) {
    const std::string& id = hasVipLook ? race.vipRewardId : race.rewardId;
    const int32_t amount = hasVipLook ? race.vipRewardAmount : race.rewardAmount;
    switch (hasVipLook ? race.vipRewardType : race.rewardType) {
        case ChallengeReward::CURRENCY: return Reward::Money(amount, id);
        case ChallengeReward::BOOSTER: return Reward::Booster(id, amount);
        case ChallengeReward::CARD: return Reward::Card(ParseNumber(id).value_or(0), amount);
    }
    throw std::invalid_argument("A challenge without a prize: " + race.ID);
}

bool HasCorrectCar(const ChallengeRace& race) {
    const std::vector<int32_t>& cars = System<UserService>().User.purchasedCars;
    return race.isFeatured || std::ranges::find(cars, race.carRestriction) != cars.end();
}

Task<bool> ClaimTestDrive() {
    const std::optional<ChallengeRace> race = System<UserService>().User.TestDriveChallenge;
    if (!race) co_return false;
    co_return co_await System<RewardClaims>().Claim({RewardOf(*race)}, [] {
        auto& won = System<UserService>().User.TestDriveChallenge;
        return won && won->completed && !std::exchange(won->collected, true);
    });
}

} // namespace torvane
