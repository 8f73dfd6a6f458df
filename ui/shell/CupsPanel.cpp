/*
 * Shows the next league reward still to be collected, and whether the season runs or has ended.
 * Each frame compares the player's points and the number of reached milestones with those last
 * drawn, and only a difference starts a new search. The season's end comes through the timer's
 * callback instead.
 */
#include "ui/shell/CupsPanel.h"

#include "engine/scene/ComponentClass.h"
#include "player/progress/LeagueMilestones.h"
#include "player/time/TimeService.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(CupsPanel)

namespace {

// Only the first entry counts, boosters before cards before jokers; null means that the milestone
// has none of them.
std::shared_ptr<const Picture> PictureOf(const NewLeagueMilestonesContent& milestone) {
    if (!milestone.boosters.empty()) return BoosterPicture(milestone.boosters.front().boosterName);
    if (!milestone.cards.empty()) return CardPicture(milestone.cards.front().itemId);
    return milestone.jokers.empty() ? nullptr : CardPicture(milestone.jokers.front().itemId);
}

} // namespace

void CupsPanel::OnEnabled() {
    // No real count of points is negative, so the next frame draws the reward afresh.
    m_lp = -1;
    ShowSeason(true);
    timer->Callback = [this] { ShowSeason(false); };
    timer->SetEndDate(System<TimeService>().NextSeasonReset);
}

void CupsPanel::OnFrame() {
    if (m_lp == m_user.LeaguePoints() && m_milestonesCount == m_memory.ReachedMilestones.size()) return;
    m_lp = m_user.LeaguePoints();
    m_milestonesCount = m_memory.ReachedMilestones.size();
    UpdateReward();
}

void CupsPanel::UpdateReward() {
    LeagueMilestones& leagues = System<LeagueMilestones>();
    if (rewardParent) rewardParent->SetActive(leagues.IsRewardWaiting());
    // They are sorted by their points.
    const auto& milestones = leagues.GetMilestones();
    // Begins above the player's points: with milestones at 100, 200 and 300, a player with 200
    // starts at 300.
    auto next = std::ranges::upper_bound(milestones, m_lp, {}, &NewMilestoneContent::pointsValue);
    for (; next != milestones.end(); ++next) {
        // Who has lost cups passes rewards again that he has collected.
        if (next->isClaimed) continue;
        // Money alone has no picture here.
        if (auto picture = PictureOf(*next)) {
            rewardMark->picture = std::move(picture);
            break;
        }
    }
    rewardMark->Object().SetActive(rewardMark->picture != nullptr);
}

void CupsPanel::ShowSeason(bool isRunning) {
    running->SetActive(isRunning);
    ended->SetActive(!isRunning);
}

} // namespace torvane
