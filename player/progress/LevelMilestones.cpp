/*
 * Loads what each level brings and gives LevelUpService the points at which the levels begin, then
 * answers which features and buildings open at which level. Load fills the rewards and takes the
 * claimed flags from the player's document, so that document has to be there first.
 */
#include "player/progress/LevelMilestones.h"

#include "backend/client/BackendContentService.h"
#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"
#include "player/progress/CareerMemory.h"

#include <ranges>

namespace torvane {

Task<> LevelMilestones::Load() {
    auto loaded = co_await System<BackendContentService>().GetContents<NewLevelMilestonesContent>(
        NewLevelMilestonesContent::kContentType);
    const auto& catalogue = System<DatabaseService>();
    const std::vector<std::string>& claimed = m_player.Part<CareerMemory>().ReachedMilestones;
    std::vector<int32_t> levels;
    // LevelUpService searches these points as a sorted list, and UnlockLevelOf relies on the same
    // order.
    std::ranges::stable_sort(loaded, {}, &NewMilestoneContent::pointsValue);
    for (NewLevelMilestonesContent& milestone : loaded) {
        GenerateRewards(milestone, catalogue);
        milestone.isClaimed = Contains(claimed, milestone.id);
        levels.push_back(milestone.pointsValue);
    }
    m_milestones = std::move(loaded);
    System<LevelUpService>().SetLevels(std::move(levels));
}

bool LevelMilestones::AreAllMilestonesClaimed() const {
    // With nothing loaded this is true.
    return std::ranges::none_of(m_milestones, [this](const NewLevelMilestonesContent& milestone) {
        return milestone.pointsValue <= m_player.User.XP && !milestone.isClaimed;
    });
}

bool LevelMilestones::IsClaimed(int32_t level) const {
    const std::vector<std::string>& claimed = m_player.Part<CareerMemory>().ReachedMilestones;
    // Asks the player's document by id, "Level 3" for 3, and so doesn't need the loaded
    // milestones.
    return Contains(claimed, "Level " + std::to_string(level));
}

int32_t LevelMilestones::LevelOf(bool NewLevelMilestonesContent::* feature) const {
    // The level given for a feature that no milestone names.
    constexpr int32_t kWithoutMilestone = 10;
    const auto* found = FindIn(m_milestones, true, feature);
    return found ? found->level : kWithoutMilestone;
}

std::optional<int32_t> LevelMilestones::UnlockLevelOf(BuildingType building) const {
    // Where two levels name it, the last one counts.
    for (const NewLevelMilestonesContent& milestone : m_milestones | std::views::reverse) {
        const std::vector<BuildingType>& buildings = milestone.unlocks.buildings;
        if (Contains(buildings, building)) return milestone.level;
    }
    return std::nullopt;
}

} // namespace torvane
