#include "progression/rules/SeasonEnd.h"

#include "core/time/GameClock.h"
#include "engine/platform/Settings.h"

namespace torvane {

Task<bool> SeasonEnd::Settle() {
    if (!IsOwed()) co_return false;
    const std::string& pack = m_player.User.PrevSeasonInfo.Booster;
    co_return co_await System<RewardClaims>().ClaimInTurn(
        {Reward::Booster(pack.empty() ? "BRONZE" : pack), Reward::Money(Bank())}, [this] { return Confirm(); });
}

// False when another call has done it meanwhile.
bool SeasonEnd::Confirm() {
    User& user = m_player.User;
    if (!std::exchange(user.NewSeason, false)) return false;
    System<Settings>().SetInt("MaxLeaguePointsReach", user.LeaguePoints());
    user.lastMilestoneDate = Now();
    return true;
}

} // namespace torvane
