#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// A value on a ladder of thresholds: the bar runs from the last one that was passed to the next.
class HQGauge : public Component {
public:
    // Ascending. With fewer than two the bar is empty.
    void SetThresholds(std::vector<int32_t> values);
    void FillBarWithoutAnimation(int32_t value);
    // Runs up; at each threshold the bar empties and begins anew.
    void StartAnim(int32_t oldValue, int32_t newValue, float animationTime);
    bool IsFilling() const { return m_run.has_value(); }
    // Whether the run leads over a threshold.
    bool IsPassing() const;
    // As it is shown now.
    int32_t Value() const { return m_shownValue; }

    void OnFrame() override;
    void OnDisabled() override;

    Ref<Image> gauge;
    Ref<Label> currentAmountText;
    Ref<Label> maxAmountText;
    // Around the next threshold's number: "/ {0} XP".
    std::string maxAmountKey;
    MEMBERS(gauge, currentAmountText, maxAmountText, maxAmountKey)

private:
    struct Run {
        float start = 0;
        float end = 0;
        float seconds = 0;
        float elapsed = 0;
        float lower = 0;
        size_t next = 0;
    };

    // Over a threshold.
    void Flash();
    void Show(float value, float lower, float upper);
    void ShowNumbers(int32_t value, int32_t upper);
    float Upper(const Run& run) const {
        return static_cast<float>(m_thresholds[std::min(run.next, m_thresholds.size() - 1)]);
    }

    std::vector<int32_t> m_thresholds;
    std::optional<Run> m_run;
    int32_t m_shownValue = -1;
    int32_t m_shownUpper = -1;
};

} // namespace torvane
