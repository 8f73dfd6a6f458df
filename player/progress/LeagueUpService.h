#pragma once
#include "core/kinds/LeagueLadder.h"
#include "engine/scene/System.h"
#include "player/record/UserService.h"

namespace torvane {

// The player's way through the leagues. League points decide in which league and division he races.
class LeagueUpService {
public:
    // How many divisions each league has, by its rank: 1 for the lowest league.
    std::vector<int32_t> divisionsPerLeague{0, 4, 5, 5, 9, 1};
    // Known once the season's milestones are loaded.
    void SetLadder(LeagueLadder ladder) { m_ladder = std::move(ladder); }

    LeagueType PlayerLeague() const { return LeagueFromPoints(m_player.User.LeaguePoints()); }
    int32_t Division() const { return DivisionFromPoints(m_player.User.LeaguePoints()); }
    LeagueType LeagueFromPoints(int32_t points) const;
    int32_t DivisionFromPoints(int32_t points) const;
    // Where the league begins that these points belong to: no race takes the player below it.
    int32_t FloorFromPoints(int32_t points) const { return m_ladder ? m_ladder->FloorOf(points) : 0; }
    // The division's place among all, from 0 for the lowest.
    int32_t GlobalDivision(int32_t points) const;
    // From where to where the player's points lead now.
    LeagueLadder::Step DivisionStep() const {
        return m_ladder ? m_ladder->StepOf(m_player.User.LeaguePoints()) : LeagueLadder::Step();
    }
    // "ROOKIE D3"
    std::string GetLeagueFullName() const;

    // A negative amount takes points away; nobody falls below 0.
    void AddLeaguePoints(int32_t amount);
    // After a load, or when the points have come from elsewhere.
    void RefreshLeague() { m_player.User.LeagueType = PlayerLeague(); }

private:
    UserService& m_player = System<UserService>();
    std::optional<LeagueLadder> m_ladder;
};

} // namespace torvane
