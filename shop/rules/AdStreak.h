#pragma once
#include "cards/rules/RewardClaims.h"
#include "shop/rules/ShopMemory.h"

namespace torvane {

// A few adverts in a row, each with a greater reward than that before it. The row lasts four hours from its first
// advert on, then it begins anew.
class AdStreak {
public:
    static constexpr std::chrono::hours kDuration{4};

    enum class Outcome { Rewarded, NoAdvert, NotGiven };

    // Until then there are no rewards.
    Task<> Load();
    // Of the player's league, in their order.
    Rewards GetRewards() const;
    // How many adverts of the row he has seen: the place of the next reward.
    int32_t GetStreakStage() const;
    bool IsStreakAvailable() const { return GetStreakStage() < Length(); }
    // Not while its rewards are unknown.
    bool IsAllTaken() const { return Length() > 0 && !IsStreakAvailable(); }
    DateTime NextAdStreakDateTime() const { return m_memory.LastAdStreak + kDuration; }
    // While an advert is shown or its reward is on its way.
    bool IsWatching() const { return !m_watching.expired(); }

    // Shows the next advert and gives its reward. Without a reward it can be watched again.
    Task<Outcome> Watch();

private:
    // The card of the day isn't chosen yet.
    const Rewards& RowOfLeague() const;
    int32_t Length() const { return static_cast<int32_t>(RowOfLeague().size()); }
    bool IsWindowOver() const;
    bool Settle(int32_t stage);
    void Remind() const;
    void Record() const;

    ShopMemory& m_memory = System<UserService>().Part<ShopMemory>();
    // By league, the lowest first.
    std::vector<Rewards> m_rewards;
    std::weak_ptr<const void> m_watching;
};

} // namespace torvane
