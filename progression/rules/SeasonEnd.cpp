#include "progression/rules/SeasonEnd.h"

#include "cards/rules/PackQueue.h"
#include "core/events/EventService.h"
#include "core/time/GameClock.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Failure.h"

namespace torvane {

SeasonEnd::SeasonEnd() { System<EventService>().AddLastingListener(*this, &SeasonEnd::Hear); }

void SeasonEnd::Hear(const OnPlayerArrived& news) {
    const bool isBegun = std::exchange(m_settledRecord, m_player.RecordNumber()) == m_player.RecordNumber();
    if (news.hasNewSeason && !isBegun) Forget(Settle());
}

Task<> SeasonEnd::Settle() {
    User& user = m_player.User;
    System<Settings>().SetInt("MaxLeaguePointsReach", user.LeaguePoints());
    user.lastMilestoneDate = System<GameClock>().GetTime();
    const std::string booster = user.PrevSeasonInfo.Booster.empty() ? "BRONZE" : user.PrevSeasonInfo.Booster;
    const int record = m_player.RecordNumber();
    try {
        const auto cards = co_await System<BoosterDraws>().DrawBooster(booster);
        if (cards) System<PackQueue>().AddBoosterToQueue(*cards, booster);
    } catch (...) {
        LogFailure("The season's booster", std::current_exception());
    }
    if (m_player.RecordNumber() != record) co_return;
    // Also when no booster came: all that the player does from now on hangs on it.
    user.NewSeason = false;
    m_player.RequestSaveUser();
}

} // namespace torvane
