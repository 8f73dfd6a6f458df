#include "ui/shell/CupsPanel.h"

#include "engine/scene/ComponentClass.h"
#include "player/progress/LeagueMilestones.h"
#include "player/time/TimeService.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(CupsPanel)

namespace {

std::shared_ptr<const Picture> PictureOf(const NewLeagueMilestonesContent& milestone) {
    if (!milestone.boosters.empty()) return BoosterPicture(milestone.boosters.front().boosterName);
    if (!milestone.cards.empty()) return CardPicture(milestone.cards.front().itemId);
    return milestone.jokers.empty() ? nullptr : CardPicture(milestone.jokers.front().itemId);
}

} // namespace

void CupsPanel::OnEnabled() {
    lp = -1;
    UpdateTimer();
}

void CupsPanel::OnFrame() {
    if (lp != m_user.LeaguePoints() || milestonesCount != m_user.reachedMilestones.size()) {
        lp = m_user.LeaguePoints();
        milestonesCount = m_user.reachedMilestones.size();
        UpdateReward();
    }
    UpdateTimer();
}

void CupsPanel::UpdateReward() {
    LeagueMilestones& leagues = System<LeagueMilestones>();
    if (rewardParent) rewardParent->SetActive(leagues.IsRewardWaiting());
    // They are sorted by their points.
    const auto& milestones = leagues.GetMilestones();
    auto next = std::ranges::upper_bound(milestones, lp, {}, &NewMilestoneContent::pointsValue);
    for (; next != milestones.end(); ++next) {
        // Money alone has no picture here.
        if (auto picture = PictureOf(*next)) {
            rewardMark->picture = std::move(picture);
            break;
        }
    }
    rewardMark->Object().SetActive(rewardMark->picture != nullptr);
}

void CupsPanel::UpdateTimer() {
    using namespace std::chrono;
    const World& world = World::Current();
    const auto left = floor<minutes>(System<TimeService>().NextSeasonReset - world.clock.UtcNow());
    if (left == m_shownTime) return;
    m_shownTime = left;
    const auto time = std::max(left, minutes{0});
    const auto days = time.count() / (24 * 60);
    const std::string hours = Format("{0:D2}H", time.count() / 60 % 24);
    timer->SetText(days > 0 ? Format("{0:D2}D {1}", days, hours) : Format("{0} {1:D2}M", hours, time.count() % 60));
}

} // namespace torvane
