#pragma once
#include "hq/screens/building/BonusProgressBar.h"

namespace torvane {

// What the cards at work in a building add up to, and what a swap would change.
class GenericStatContainer : public Component {
public:
    // Of what DepartmentStats knows; anything else has no bars.
    void ComputeStats(BuildingType type);
    const DepartmentStats& Stats() const { return m_stats; }

    // With `newItem` in place of `oldItem`, which may be none for an empty slot. Without a new one it ends.
    void TestBonusValue(const std::shared_ptr<Item>& newItem, const std::shared_ptr<Item>& oldItem);
    void ResetBonusValues();

    // In the order of the stats.
    std::vector<Ref<BonusProgressBar>> statBars;
    MEMBERS(statBars)

private:
    BuildingType m_type{};
    DepartmentStats m_stats;
};

} // namespace torvane
