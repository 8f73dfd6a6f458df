/*
 * Draws the steps of an event's prizes, each with a bar for its own stretch of points.
 * EventMilestones works out the share done of each step, and EventMilestone remembers it, so that
 * a step reached between two showings can be animated.
 */
#include "events/screens/racing/EventMilestones.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/ObjectMotion.h"
#include "engine/ui/Canvas.h"
#include "events/rules/EventPrizes.h"

namespace torvane {

COMPONENT(EventMilestone)
COMPONENT(EventMilestones)

using LocalizationHelpers::GetNumberFormated;

void EventMilestone::Show(const UpgradableReward::Step& step, float way) {
    const auto reward = RewardOf(step);
    prize->Object().SetActive(reward.has_value());
    if (reward) prize->Show(*reward);
    prize->Object().Get<CanvasGroup>()->alpha = way < 1 ? 1 : 0.35f;
    prize->count->Object().SetActive(way < 1);
    points->SetText(GetNumberFormated(int64_t{step.MinPointsToUnlock}));
    fill->anchors.max.x = way;
    check->SetActive(way >= 1);
    light->SetActive(false);
    // Reached before his eyes.
    if (m_way.value_or(1) < 1 && way >= 1) {
        // An empty m_way counts as 1, so the first showing never plays this; 0.6 followed by 1
        // does.
        PunchScale(prize->Object(), {0.25f, 0.25f, 0}, 0.4f, 2);
        check->SetLocalScale({0, 0, 1});
        ScaleTo(*check, {1, 1, 1}, 0.25f).SetDelay(0.1f).SetEase(Ease::OutBack);
    }
    m_way = way;
}

void EventMilestones::Show(const RacingEvents::RacingEvent& event, int32_t reached) {
    const auto& steps = event.LeagueReward.Steps();
    int32_t before = 0;
    for (size_t i = 0; i < milestones.size(); ++i) {
        milestones[i]->Object().SetActive(i < steps.size());
        if (i >= steps.size()) continue;
        // Each step counts from the one before: with steps at 100 and 300, 150 points fill the
        // first and give 50 / 200 = 0.25 for the second. The minimum of 1 prevents a division by
        // zero.
        const int32_t length = std::max(1, steps[i].MinPointsToUnlock - before);
        const float way = static_cast<float>(reached - before) / static_cast<float>(length);
        milestones[i]->Show(steps[i], std::clamp(way, 0.0f, 1.0f));
        before = steps[i].MinPointsToUnlock;
    }
    const bool isComplete = reached > 0 && reached >= event.MaxPoints();
    // Comes after the loop, because showing a milestone switches its light off.
    if (!steps.empty() && steps.size() <= milestones.size()) milestones[steps.size() - 1]->light->SetActive(isComplete);
}

} // namespace torvane
