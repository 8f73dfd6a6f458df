#pragma once
#include "player/buildings/BuildingHelper.h"

#include <map>

namespace torvane {

// Which buildings and departments stand: level 1, or 0. A building and its first departments always stand together, and
// nothing is ever torn down.
class BuildingLevels {
public:
    BuildingLevels() = default;
    // By type; a missing level is 0.
    explicit BuildingLevels(std::span<const int32_t> stored);

    int32_t GetBuildingLevel(BuildingType type) const { return m_levels[static_cast<size_t>(type)]; }
    // True when this built something. A lower level is refused.
    bool SetBuildingLevel(BuildingType type, int32_t level);
    std::vector<BuildingType> GetOwnedBuildings() const;

    std::vector<int32_t> ToStored() const { return {m_levels.begin(), m_levels.end()}; }

private:
    void AlignFirstDepartments();

    std::array<int32_t, BuildingHelper::kTypeCount> m_levels{};
};

} // namespace torvane
