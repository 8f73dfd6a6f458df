#pragma once
#include "backend/client/records/WheelSpin.h"
#include "engine/base/Random.h"
#include "engine/scene/Task.h"
#include "events/rules/WheelReward.h"
#include "player/record/UserService.h"

namespace torvane {

// Draws the six prizes that lie around the wheel. They stay the same until one of them is collected or the day ends.
class WheelRewardManager {
public:
    static constexpr size_t kSlots = 6;

    // Those for a free spin or a paid one; `league` counts from 0 for the lowest. Fails when there aren't six.
    Task<WheelConfigData> GetConfig(bool free, int32_t league, Random& random);
    // From now on others are drawn.
    void ForgetConfig();

private:
    Task<> LoadContent();
    std::vector<CalendarReward> DrawRewards(bool free, int32_t league, Random& random) const;
    // What stands for a card or a booster that chance chooses becomes that one.
    Task<CalendarReward> Resolve(CalendarReward reward, Random& random) const;
    CalendarReward GenerateRandomBlueprint(int32_t amount, int32_t GtCategory, Random& random) const;
    Task<CalendarReward> GenerateRandomEpic(int32_t amount, Random& random) const;

    const UserService& m_player = System<UserService>();
    std::optional<WheelReward> m_reward;
};

} // namespace torvane
