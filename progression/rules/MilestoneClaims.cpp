/*
 * Turns what a milestone promises into rewards and settles its claim. Single claims and those of
 * whole divisions both run through ClaimInTurn, which checks that the milestone waits, hands its
 * rewards to RewardClaims and passes Settle along to record the claim and unlock what comes with
 * it. Milestones are named by id across every wait and looked up again afterwards, because they
 * live in lists that a load replaces.
 */
#include "progression/rules/MilestoneClaims.h"

#include "core/events/EventService.h"
#include "engine/base/FindIn.h"
#include "engine/platform/Settings.h"
#include "hq/rules/CreationService.h"
#include "player/PlayerEvents.h"
#include "player/races/RaceMemory.h"

namespace torvane {
namespace {

// The pointer leads into the list itself, so that a claim is recorded on the loaded milestone and
// not on a copy. Null for an unknown id.
template <class Milestone>
Milestone* FindMilestone(std::vector<Milestone>& milestones, const std::string& id) {
    return FindIn(milestones, id, &NewMilestoneContent::id);
}

void AddMoney(Rewards& rewards, const NewProgressionConsumableContent& promised) {
    for (const Currency& amount : {Currency::Cash(promised.softCurrency), Currency::Credits(promised.hardCurrency),
                                   Currency::Tradetokens(promised.tradetoken)}) {
        if (amount.Value > 0) rewards.push_back(Reward::Money(amount));
    }
}

// Equal ones count together.
void AddReward(Rewards& rewards, const Reward& reward) {
    // The copy takes over the count before it is compared, so two rewards that differ in nothing
    // but their count are equal: card 7 twice in cardIDs becomes one reward with a count of 2.
    auto* same = FindWhere(rewards, [&](Reward other) {
        other.count = reward.count;
        return other == reward;
    });
    if (same) {
        same->count += reward.count;
    } else {
        rewards.push_back(reward);
    }
}

// Milestones unlock things or pay; divisions may do both.
Rewards RewardsOf(const NewMilestoneContent& milestone) {
    // Without isConsumable just the money is paid; boosters, cards and jokers are left out.
    if (milestone.isConsumable) return RewardsOf(milestone.consumable);
    Rewards money;
    AddMoney(money, milestone.consumable);
    return money;
}

} // namespace

Rewards RewardsOf(const NewProgressionConsumableContent& promised) {
    Rewards rewards;
    for (const std::string& booster : promised.boosters) AddReward(rewards, Reward::Booster(booster));
    for (const int32_t card : promised.cardIDs) AddReward(rewards, Reward::Card(card));
    for (const int32_t category : promised.jokerCategories) AddReward(rewards, Reward::Joker(category));
    AddMoney(rewards, promised);
    return rewards;
}

const NewMilestoneContent* MilestoneClaims::Find(const std::string& id) const {
    if (const auto* level = FindMilestone(m_levels.GetMilestones(), id)) return level;
    return FindMilestone(m_leagues.GetMilestones(), id);
}

bool MilestoneClaims::IsWaiting(const std::string& id) const {
    const NewMilestoneContent* milestone = Find(id);
    if (!milestone || milestone->isClaimed) return false;
    const bool isLevel = FindMilestone(m_levels.GetMilestones(), id) != nullptr;
    // Levels are measured in XP, all others in league points.
    return milestone->pointsValue <= (isLevel ? m_player.User.XP : m_player.User.LeaguePoints());
}

Task<bool> MilestoneClaims::Claim(std::string id) {
    if (!CanClaim(id)) co_return false;
    co_return co_await ClaimInTurn(std::move(id));
}

Task<bool> MilestoneClaims::ClaimInTurn(std::string id, bool isCelebrated) {
    if (!IsWaiting(id)) co_return false;
    // The lambda holds its own copy of the id, since it may run after a wait for cards.
    if (!co_await m_claims.ClaimInTurn(RewardsOf(*Find(id)), [=, this] { return Settle(id, isCelebrated); }))
        co_return false;
    EventService::Raise(OnMilestoneClaimed{id});
    co_return true;
}

bool MilestoneClaims::Settle(const std::string& id, bool isCelebrated) {
    // Asked again, as the milestone may have been claimed or replaced during the wait.
    if (!IsWaiting(id)) return false;
    if (auto* level = FindMilestone(m_levels.GetMilestones(), id)) {
        RecordClaim(m_player, *level);
        Unlock(*level);
        return true;
    }
    auto* step = FindMilestone(m_leagues.GetMilestones(), id);
    if (KindOf(*step) == LeagueMilestoneKind::Division) {
        m_leagues.Claim(*step, isCelebrated);
        // When several divisions are claimed in a row, each overwrites the one before, and the
        // last remains to be celebrated.
        if (isCelebrated) m_player.Part<CareerMemory>().DivisionToCelebrate = id;
    } else {
        RecordClaim(m_player, *step);
    }
    Unlock(*step);
    return true;
}

void MilestoneClaims::Unlock(const NewMilestoneContent& milestone) {
    // Lights the way to them.
    if (milestone.unlocks.dailyRaces) {
        System<Settings>().SetInt("TRNewLabel", 1);
        System<Settings>().Save();
    }
    // OrderMissingBuildings skips consumable milestones too; the two conditions have to agree, or
    // it would order buildings that no claim has brought.
    if (milestone.isConsumable || milestone.unlocks.buildings.empty()) return;
    Order(milestone.unlocks.buildings);
    m_tutorial.GoOnWithBuilding();
}

void MilestoneClaims::Order(const std::vector<BuildingType>& buildings) {
    for (const BuildingType building : buildings) {
        if (m_player.GetBuildingLevel(building) < 1) System<CreationService>().CreateBuilding(building);
    }
}

Task<> MilestoneClaims::ClaimPassedDivisions() {
    // One point less leaves out a division that is reached exactly: with 125 points the limit is
    // 124, and a division at 125 waits until the player has 126.
    return ClaimDivisionsUpTo(m_player.User.LeaguePoints() - 1, m_player.Part<RaceMemory>().TotalRankedRaces > 0);
}

Task<> MilestoneClaims::ClaimDivisionsUpTo(int32_t points, bool areCelebrated) {
    // Nobody has won much before.
    constexpr int32_t kFirstCelebratedPoints = 31;
    areCelebrated &= m_player.User.LeaguePoints() >= kFirstCelebratedPoints;
    // The ids are gathered first, so that no iterator into the milestones is held while a claim
    // waits.
    std::vector<std::string> reached;
    for (const NewLeagueMilestonesContent& milestone : m_leagues.GetMilestones()) {
        // Whatever isn't a step is taken, also kinds other than Division, which Settle records
        // without a celebration.
        const bool isMeant = KindOf(milestone) != LeagueMilestoneKind::Step && milestone.pointsValue <= points;
        if (isMeant && IsWaiting(milestone.id)) reached.push_back(milestone.id);
    }
    for (const std::string& id : reached) co_await ClaimInTurn(id, areCelebrated);
}

void MilestoneClaims::EndCelebration() {
    m_player.Part<CareerMemory>().DivisionToCelebrate.clear();
    m_player.RequestSaveUser();
}

// A claimed milestone can't be claimed again, so a building whose order got lost has to be ordered
// from here.
void MilestoneClaims::OrderMissingBuildings() {
    for (const NewLevelMilestonesContent& level : m_levels.GetMilestones()) {
        if (level.isClaimed && !level.isConsumable) Order(level.unlocks.buildings);
    }
}

} // namespace torvane
