#pragma once
#include "cards/rules/BoosterDraws.h"
#include "player/progress/LeagueMilestones.h"
#include "progression/rules/LevelTutorial.h"

namespace torvane {

// Collects what the milestones of levels and leagues bring: one at a time, each once, whether or not the screen on
// which the player has asked for it is still there.
class MilestoneClaims {
public:
    // Of levels and leagues, until the next load. None for an unknown one.
    const NewMilestoneContent* Find(const std::string& id) const;
    // Reached, not collected yet, and no other claim is on its way.
    bool CanClaim(const std::string& id) const;
    bool IsClaiming() const { return !m_running.expired() && m_record == m_player.RecordNumber(); }
    // Gives what the milestone brings and records it in one frame. False when nothing was given, since no cards came of
    // its booster: then it can be claimed again.
    Task<bool> Claim(std::string id);
    // All that the player has reached in the leagues without a reward to collect. The highest one's id, if there was
    // any.
    Task<std::string> ClaimDivisions() { return ClaimDivisionsUpTo(m_player.User.LeaguePoints()); }
    // After a load: those that he has left behind. Nobody celebrates them.
    Task<std::string> ClaimPassedDivisions() { return ClaimDivisionsUpTo(m_player.User.LeaguePoints() - 1); }
    // Of claimed levels, those that neither stand nor are being built.
    void OrderMissingBuildings();

private:
    Task<std::string> ClaimDivisionsUpTo(int32_t points);
    void Settle(const std::string& id, const BoosterDraws::Cards& drawn);
    void Grant(const NewMilestoneContent& milestone, const BoosterDraws::Cards& drawn);
    void ShowCards(const NewProgressionConsumableContent& reward, const BoosterDraws::Cards& drawn);
    void Order(const std::vector<BuildingType>& buildings);

    UserService& m_player = System<UserService>();
    LevelMilestones& m_levels = System<LevelMilestones>();
    LeagueMilestones& m_leagues = System<LeagueMilestones>();
    LevelTutorial& m_tutorial = System<LevelTutorial>();
    // The claim on its way, and whose it is.
    std::weak_ptr<const void> m_running;
    int m_record = 0;
};

} // namespace torvane
