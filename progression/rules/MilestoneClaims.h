#pragma once
#include "cards/rules/RewardClaims.h"
#include "player/progress/CareerMemory.h"
#include "player/progress/LeagueMilestones.h"
#include "progression/rules/LevelTutorial.h"

namespace torvane {

Rewards RewardsOf(const NewProgressionConsumableContent& promised);

// Collects what the milestones of levels and leagues bring, each once, whether or not the screen on which the player
// has asked for it is still there.
class MilestoneClaims {
public:
    // Of levels and leagues, until the next load. None for an unknown one.
    const NewMilestoneContent* Find(const std::string& id) const;
    // Reached and not collected yet.
    bool IsWaiting(const std::string& id) const;
    // No other claim is on its way either.
    bool CanClaim(const std::string& id) const { return !IsClaiming() && IsWaiting(id); }
    bool IsClaiming() const { return m_claims.IsClaiming(); }
    // Gives what the milestone brings and records it in one frame. False when nothing was given, since no cards came of
    // its booster: then it can be claimed again.
    Task<bool> Claim(std::string id);
    // All that the player has reached in the leagues without a reward to collect. The highest one is then to be
    // celebrated.
    Task<> ClaimDivisions() { return ClaimDivisionsUpTo(m_player.User.LeaguePoints(), true); }
    // After a load: those that he has left behind. Nobody celebrates what the lessons have given him.
    Task<> ClaimPassedDivisions();
    // Empty while there is none. It outlives the game, until all has been told of it.
    const std::string& DivisionToCelebrate() const { return m_player.Part<CareerMemory>().DivisionToCelebrate; }
    void EndCelebration();
    // Of claimed levels, those that neither stand nor are being built.
    void OrderMissingBuildings();

private:
    Task<bool> ClaimInTurn(std::string id, bool isCelebrated = false);
    Task<> ClaimDivisionsUpTo(int32_t points, bool areCelebrated);
    bool Settle(const std::string& id, bool isCelebrated);
    void Unlock(const NewMilestoneContent& milestone);
    void Order(const std::vector<BuildingType>& buildings);

    UserService& m_player = System<UserService>();
    RewardClaims& m_claims = System<RewardClaims>();
    LevelMilestones& m_levels = System<LevelMilestones>();
    LeagueMilestones& m_leagues = System<LeagueMilestones>();
    LevelTutorial& m_tutorial = System<LevelTutorial>();
};

} // namespace torvane
