/*
 * Pays an ended season by handing pack and bank money to `RewardClaims` as one claim, with
 * `Confirm` as the callback that clears the debt.
 */
#include "progression/rules/SeasonEnd.h"

#include "core/time/GameClock.h"
#include "engine/platform/Settings.h"
#include "player/progress/CareerMemory.h"
#include "player/time/SeasonMemory.h"

namespace torvane {

Task<bool> SeasonEnd::Settle() {
    if (!IsOwed()) co_return false;
    const std::string& pack = m_player.Part<SeasonMemory>().PrevSeasonInfo.Booster;
    co_return co_await System<RewardClaims>().ClaimInTurn(
        {Reward::Booster(pack.empty() ? "BRONZE" : pack), Reward::Money(Bank())}, [this] { return Confirm(); });
}

// False when another call has done it meanwhile.
bool SeasonEnd::Confirm() {
    User& user = m_player.User;
    // Reads and clears the flag in one step, so a second confirmation gets false and leaves the
    // points record and milestone date alone.
    if (!std::exchange(m_player.Part<SeasonMemory>().NewSeason, false)) return false;
    System<Settings>().SetInt("MaxLeaguePointsReach", user.LeaguePoints());
    m_player.Part<CareerMemory>().LastMilestoneDate = Now();
    return true;
}

} // namespace torvane
