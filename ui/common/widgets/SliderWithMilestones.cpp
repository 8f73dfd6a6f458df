/*
 * Gives the slider its range and value, and copies a marker for each reward to its share of the
 * maximum. Initialize may be called again, as it destroys its earlier markers first. SetValue
 * leaves the markers as they are, so a reward that is reached later lights up only with another
 * Initialize.
 */
#include "ui/common/widgets/SliderWithMilestones.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"

namespace torvane {

COMPONENT(SliderMilestone)
COMPONENT(SliderWithMilestones, "Slider")

void SliderMilestone::SetReached(bool reached) {
    const float light = reached ? 1 : 0.4f;
    milestoneFill->color = {light, light, light, 1};
}

void SliderWithMilestones::OnStarted() {
    const Slider& bar = *Object().Get<Slider>();
    if (!rewards.empty()) Initialize(rewards, static_cast<int32_t>(bar.value), static_cast<int32_t>(bar.maximum));
}

void SliderWithMilestones::Initialize(const std::vector<Reward>& steps, int32_t currentValue, int32_t maxValue) {
    for (const Ref<SliderMilestone>& old : std::exchange(m_milestones, {})) Destroy(old->Object());
    Object().Get<Slider>()->SetRange(0, static_cast<float>(maxValue));
    for (const Reward& reward : steps) {
        const SceneObject& marker = Copy(*milestoneTemplate, &Object());
        // 50 of 200 points stand at 0.25. Without a maximum all markers stand at the start, which
        // avoids dividing by zero.
        const float place =
            maxValue > 0 ? static_cast<float>(reward.MinPointsToUnlock) / static_cast<float>(maxValue) : 0;
        marker.Get<Rectangle>()->anchors = {{place, 0.5f}, {place, 0.5f}};
        auto& milestone = *marker.Get<SliderMilestone>();
        milestone.SetConsumed(reward.Consumed);
        milestone.SetReached(currentValue >= reward.MinPointsToUnlock);
        m_milestones.emplace_back(milestone);
    }
    SetValue(currentValue);
}

void SliderWithMilestones::SetValue(int32_t value) { Object().Get<Slider>()->SetSilently(static_cast<float>(value)); }

} // namespace torvane
