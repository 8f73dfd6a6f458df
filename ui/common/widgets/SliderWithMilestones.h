#pragma once
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"

namespace torvane {

// A reward on the way of a progress bar.
class SliderMilestone : public Component {
public:
    void SetReached(bool reached);
    void SetConsumed(bool consumed) { checkImage->SetActive(consumed); }

    Ref<Image> milestoneFill;
    Ref<SceneObject> checkImage;
    MEMBERS(milestoneFill, checkImage)
};

// A progress bar with its rewards where they are reached.
class SliderWithMilestones : public Component {
public:
    struct Reward {
        int32_t MinPointsToUnlock = 0;
        bool Consumed = false;
        MEMBERS(MinPointsToUnlock, Consumed)
    };
    void Initialize(const std::vector<Reward>& steps, int32_t currentValue, int32_t maxValue);
    // Moves the bar alone.
    void SetValue(int32_t value);

    void OnStarted() override;

    std::shared_ptr<const Template> milestoneTemplate;
    // Those that a layout brings.
    std::vector<Reward> rewards;
    MEMBERS(milestoneTemplate, rewards)

private:
    std::vector<Ref<SliderMilestone>> m_milestones;
};

} // namespace torvane
