#pragma once
#include "cards/rules/RewardClaims.h"
#include "player/progress/RacePass.h"
#include "player/time/SeasonMemory.h"

namespace torvane {

// The season that has ended since the player was last here. It owes him what has gathered in its bank, and a pack.
class SeasonEnd {
public:
    bool IsOwed() const { return m_player.Part<SeasonMemory>().NewSeason; }
    // Without one nothing is known of the season, but it still leaves a pack.
    bool HasSummary() const { return m_player.Part<SeasonMemory>().PrevSeasonInfo.SeasonId > 0; }
    Currency Bank() const {
        return m_pass.LastLadder().BankAt(m_player.Part<SeasonMemory>().PrevSeasonInfo.RacePoints);
    }

    // Pays both, once. False when that has been done, or when no pack came: then the season is owed until he has seen
    // it again.
    Task<bool> Settle();

private:
    bool Confirm();

    UserService& m_player = System<UserService>();
    RacePass& m_pass = System<RacePass>();
};

} // namespace torvane
