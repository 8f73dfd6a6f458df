#include "progression/rules/SeasonEnd.h"

#include "cards/rules/RewardClaims.h"
#include "core/events/EventService.h"
#include "core/time/GameClock.h"
#include "engine/platform/Settings.h"

namespace torvane {

SeasonEnd::SeasonEnd() { System<EventService>().AddLastingListener(*this, &SeasonEnd::Hear); }

void SeasonEnd::Hear(const OnPlayerArrived& news) {
    if (!news.hasNewSeason) return;
    const std::string& booster = m_player.User.PrevSeasonInfo.Booster;
    Forget(System<RewardClaims>().ClaimInTurn({Reward::Booster(booster.empty() ? "BRONZE" : booster)},
                                              [this] { return Settle(); }));
}

// False when an earlier arrival has done it.
bool SeasonEnd::Settle() {
    User& user = m_player.User;
    if (!std::exchange(user.NewSeason, false)) return false;
    System<Settings>().SetInt("MaxLeaguePointsReach", user.LeaguePoints());
    user.lastMilestoneDate = System<GameClock>().GetTime();
    return true;
}

} // namespace torvane
