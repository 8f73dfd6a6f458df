/*
 * Hears gains, claims and the end of the arrival popups, and turns them into celebrations shown on
 * the home stage. The event handlers add entries to the queue, while the Celebrate routine,
 * started when the component is enabled, waits for a turn on the stage and takes the next entry.
 * What is due is judged by the player's state at that moment, not when the entry was queued, so an
 * entry can lapse while it waits.
 */
#include "progression/screens/celebrations/ProgressionManager.h"

#include "core/events/EventService.h"
#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"
#include "engine/scene/ComponentClass.h"
#include "onboarding/rules/PostTutorialManager.h"

namespace torvane {

COMPONENT(ProgressionManager)

namespace {

// The first division of its league.
bool IsNewLeague(const NewLeagueMilestonesContent& division) {
    const LeagueUpService& leagues = System<LeagueUpService>();
    // A division opens its league when its number equals the entry that divisionsPerLeague holds
    // at the league's rank.
    const int32_t rank = LeagueLadder::RankOf(static_cast<int32_t>(division.leagueType));
    return leagues.DivisionFromPoints(division.pointsValue) == leagues.divisionsPerLeague.at(static_cast<size_t>(rank));
}

} // namespace

void ProgressionManager::OnStarted() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &ProgressionManager::HearGain);
    events.AddListener(*this, &ProgressionManager::HearPopupsEnd);
    events.AddListener(*this, &ProgressionManager::HearClaim);
}

void ProgressionManager::HearGain(const OnGaugeFilled& gain) {
    if (!m_player.User.IsMainTutorialDone()) return;
    // Cups lead to a claim first, and the division is queued when that task is done. Nobody waits
    // for the task here.
    if (gain.type == EResourcesType::Cups) return Forget(TakeDivisions());
    if (gain.type != EResourcesType::XP) return;
    m_claims.OrderMissingBuildings();
    // Queued at any XP gain after the tutorial, even one that brings no new level. Whether
    // something is due is asked later, with Now().
    m_queue.Add({});
}

// A crew of his own knows more than the race's tips.
void ProgressionManager::HearClaim(const OnMilestoneClaimed& claim) {
    const NewMilestoneContent* milestone = m_claims.Find(claim.id);
    if (!milestone) return;
    const std::vector<BuildingType>& buildings = milestone->unlocks.buildings;
    if (Contains(buildings, BuildingType::RACING_CREW)) PostTutorialManager::SetDone();
}

// What the player hasn't seen before the game ended.
void ProgressionManager::HearPopupsEnd(const OnArrivalPopupsEnd&) {
    m_queue.Add({});
    AwaitDivision();
}

Task<> ProgressionManager::TakeDivisions() {
    co_await m_claims.ClaimDivisions();
    // The component may be gone when the claim returns, so this is tested before a member is
    // touched.
    if (Exists()) AwaitDivision();
}

void ProgressionManager::AwaitDivision() {
    const std::string& division = m_claims.DivisionToCelebrate();
    if (!division.empty()) m_queue.Add({.kind = Celebration::Kind::DivisionUp, .division = division});
}

CelebrationQueue::Moment ProgressionManager::Now() const {
    return {.level = m_player.User.Level, .hasLevelReward = !System<LevelMilestones>().AreAllMilestonesClaimed()};
}

// Its screen keeps the stage.
Routine ProgressionManager::Celebrate() {
    while (true) {
        // The hold lives until the end of this pass of the loop, so it covers both the choice of
        // the entry and the call that shows it.
        const StageHold turn = co_await System<HomeStage>().Wait(HomeStage::Turn::Celebrations, *this,
                                                                 [this] { return m_queue.HasNext(Now()); });
        if (const auto next = m_queue.Next(Now())) Show(*next);
    }
}

void ProgressionManager::Show(const Celebration& celebration) {
    if (celebration.kind == Celebration::Kind::LevelUp) return ShowLevel();
    const auto& milestones = System<LeagueMilestones>().GetMilestones();
    const auto* division = FindIn(milestones, celebration.division, &NewMilestoneContent::id);
    // He may come back in another season, or from a lower division.
    if (!division || division->pointsValue > m_player.User.LeaguePoints()) return m_claims.EndCelebration();
    (IsNewLeague(*division) ? leagueUp : divisionUp)->Show(*division);
}

// With the newest reward that waits for him.
void ProgressionManager::ShowLevel() {
    const NewMilestoneContent* newest = nullptr;
    for (const NewMilestoneContent& milestone : System<LevelMilestones>().GetMilestones()) {
        // There is no break, so the last match in the list wins. With milestones at 100, 300 and
        // 600 XP, the first claimed and the player at 450, it is the one at 300. This needs the
        // list in rising order.
        if (!milestone.isClaimed && milestone.pointsValue <= m_player.User.XP) newest = &milestone;
    }
    if (newest) levelUp->Show(m_player.User.Level, LookOf(*newest));
}

} // namespace torvane
