#include "progression/rules/SeasonEnd.h"

#include "cards/rules/AddReward.h"
#include "core/time/GameClock.h"
#include "engine/platform/Settings.h"
#include "player/progress/CareerMemory.h"
#include "player/time/SeasonMemory.h"
#include "progression/rules/PassClaims.h"

namespace torvane {

Rewards SeasonEnd::Uncollected() const {
    Rewards all;
    for (const RacePassStep& step : m_pass.LeftSteps()) AddReward(all, RewardOf(step));
    return all;
}

Task<bool> SeasonEnd::Settle() {
    if (!IsOwed()) co_return false;
    const std::string& pack = m_player.Part<SeasonMemory>().PrevSeasonInfo.Booster;
    Rewards rewards{Reward::Booster(pack.empty() ? "BRONZE" : pack), Reward::Money(Bank())};
    co_return co_await System<RewardClaims>().ClaimInTurn(
        std::move(rewards), [this] { return Confirm(); }, Uncollected());
}

// False when another call has done it meanwhile.
bool SeasonEnd::Confirm() {
    User& user = m_player.User;
    if (!std::exchange(m_player.Part<SeasonMemory>().NewSeason, false)) return false;
    for (const RacePassStep& step : m_pass.LeftSteps()) GiveCarOf(step);
    m_pass.ClaimLeftSteps();
    System<Settings>().SetInt("MaxLeaguePointsReach", user.LeaguePoints());
    m_player.Part<CareerMemory>().LastMilestoneDate = Now();
    return true;
}

} // namespace torvane
