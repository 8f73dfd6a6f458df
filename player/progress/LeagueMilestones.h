#pragma once
#include "engine/scene/System.h"
#include "player/progress/LeagueMilestoneKind.h"
#include "player/progress/LeagueUpService.h"
#include "player/progress/MilestoneRewards.h"

namespace torvane {

// The season's divisions and the steps between them, the lowest first, and what they unlock.
class LeagueMilestones {
public:
    Task<> Load(int32_t seasonId);

    std::vector<NewLeagueMilestonesContent>& GetMilestones() { return m_milestones; }
    // Records that a division is the player's. What it brings is for the caller to give. The time of its offer only
    // runs if he is told of the division.
    void Claim(NewLeagueMilestonesContent& division, bool isTold);
    // The latest claimed one that offers a pack of its division, or of its league. None without one.
    const NewLeagueMilestonesContent* GetLastMilestoneWithDivisionPack() const {
        return LastClaimedWith(&NewMilestoneContent::specialOfferID);
    }
    const NewLeagueMilestonesContent* GetLastMilestoneWithLeaguePackOffer() const {
        return LastClaimedWith(&NewMilestoneContent::leaguePackId);
    }

    // A step that the player has reached and not yet collected. Divisions are claimed by themselves.
    bool IsRewardWaiting() const;
    // The cards that come with the divisions that he has reached, each once and in their order, as the catalogue has
    // them.
    ItemList RevealedCards() const;

    bool IsCarCategoryUnlocked(int32_t carCategory) const;
    // The league that unlocks the category's races, if one does.
    std::optional<LeagueType> UnlockLeagueOf(int32_t carCategory) const;
    // The highest category that the workshop shows: one more than the player may race.
    int32_t GetMaxCarCategory() const;
    // By its scene. A circuit that no league unlocks is open to all.
    bool IsTrackUnlocked(const std::string& sceneName) const;
    // The league that unlocks the circuit, if one does.
    std::optional<LeagueType> UnlockLeagueOf(const std::string& sceneName) const;

private:
    bool IsReached(const NewMilestoneContent& milestone) const {
        return milestone.pointsValue <= m_player.User.LeaguePoints();
    }
    void FillTables();
    const NewLeagueMilestonesContent* LastClaimedWith(std::string NewMilestoneContent::* offer) const;

    UserService& m_player = System<UserService>();
    LeagueUpService& m_leagues = System<LeagueUpService>();
    std::vector<NewLeagueMilestonesContent> m_milestones;
    std::map<int32_t, LeagueType> m_categoryUnlockLeague;
    std::map<std::string, LeagueType> m_trackUnlockLeague;
};

} // namespace torvane
