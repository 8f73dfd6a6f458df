/*
 * Turns league points into a league, a division and a place among all divisions through the
 * ladder, and keeps the user's league in step when points change. Without a ladder the league is
 * DEFAULT and the division 0, so LeagueMilestones has to set one first.
 */
#include "player/progress/LeagueUpService.h"

#include "core/events/EventService.h"
#include "engine/base/Format.h"
#include "engine/base/LimitedSum.h"
#include "engine/platform/Settings.h"
#include "player/PlayerEvents.h"

namespace torvane {

LeagueType LeagueUpService::LeagueFromPoints(int32_t points) const {
    return m_ladder ? LeagueLadder::TypeOf(m_ladder->PlaceOf(points).league) : LeagueType::DEFAULT;
}

int32_t LeagueUpService::DivisionFromPoints(int32_t points) const {
    return m_ladder ? m_ladder->PlaceOf(points).division : 0;
}

int32_t LeagueUpService::GlobalDivision(int32_t points) const {
    if (!m_ladder) return 0;
    const auto [league, division] = m_ladder->PlaceOf(points);
    const auto rank = static_cast<size_t>(LeagueLadder::RankOf(league));
    // Divisions count down to 1 within a league while places count up: D3 of the lowest league
    // gives -3 + 0 + 4 = 1.
    int32_t place = -division;
    for (size_t i = 0; i <= rank && i < divisionsPerLeague.size(); ++i) place += divisionsPerLeague[i];
    return place;
}

std::string LeagueUpService::GetLeagueFullName() const {
    static constexpr std::array<const char*, 6> kNames{"LEAGUE", "LEAGUE", "ELITE", "PRO", "CHALLENGER", "ROOKIE"};
    return Format("{0} D{1}", kNames[static_cast<size_t>(PlayerLeague())], Division());
}

void LeagueUpService::AddLeaguePoints(int32_t amount) {
    User& user = m_player.User;
    const int32_t oldPoints = user.LeaguePoints();
    user.SetLeaguePoints(LimitedSum(oldPoints, amount));
    RefreshLeague();
    m_player.RequestSaveUser();
    Settings& settings = System<Settings>();
    if (settings.GetInt("MaxLeaguePointsReach") < user.LeaguePoints()) {
        settings.SetInt("MaxLeaguePointsReach", user.LeaguePoints());
    }
    // Points may cross a division either way, so a drop is reported as well as a rise.
    const bool isNewDivision = GlobalDivision(oldPoints) != GlobalDivision(user.LeaguePoints());
    EventService::Raise(OnLeaguePointsChanged{oldPoints, isNewDivision});
}

} // namespace torvane
