#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "hq/rules/DepartmentStats.h"

namespace torvane {

// One stat of all the cards that work in a building: its number, its bar, and what other cards would change of them. A
// layout may lack everything but the number.
class BonusProgressBar : public Component {
public:
    // `own` is what there would be without any card. `isFull`: nothing can add to it.
    void SetValues(const DepartmentStats::Bar& stat, int32_t own = 0, bool isFull = false);
    // What it would be instead.
    void SetBonusValue(int32_t newValue);
    void ResetBonusValue();

    void OnDisabled() override { m_isSeen = false; }

    Ref<Label> statName;
    Ref<Label> statValue;
    Ref<Label> bonusValue;
    // From the front to the back: what is there without cards, what the cards bring, what others would change, and what
    // a ceiling cuts off.
    Ref<Image> ownProgress;
    Ref<Image> progress;
    Ref<Image> bonusProgress;
    Ref<Image> overflowProgress;
    Color fullValueColor;
    Color betterValueColor;
    Color worseValueColor;
    MEMBERS(statName, statValue, bonusValue, ownProgress, progress, bonusProgress, overflowProgress, fullValueColor,
            betterValueColor, worseValueColor)

private:
    void ShowNumber(int32_t value);
    // To what it is now.
    void CountFrom(int32_t value);
    void Fill(const Ref<Image>& bar, int32_t value) const;

    DepartmentStats::Bar m_stat;
    int32_t m_own = 0;
    int32_t m_scale = 1;
    std::string m_unit;
    // The player looks at it, and sees its number change.
    bool m_isSeen = false;
};

} // namespace torvane
