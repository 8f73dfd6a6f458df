/*
 * Starts without fetching anything: Load lets a frame pass and reports success, and GetNewTipID
 * chooses a tip by the player's progress and level. The place of the last tip lives only in this
 * object.
 */
#include "app/load/LocalLoadingService.h"

#include "core/content/TipsDatabase.h"
#include "core/services/PlayerStatus.h"
#include "engine/scene/Resources.h"

namespace torvane {

Task<bool> LocalLoadingService::Load() {
    // Keeps FinishedLoading from turning true within the call itself.
    co_await NextFrame();
    FinishedLoading = true;
    co_return true;
}

std::string LocalLoadingService::GetNewTipID() {
    const auto tips = World::Current().System<Resources>().Load<TipsDatabase>("Data/TipsDatabase");
    if (!tips || tips->categories.empty()) return {};
    const PlayerStatus& player = World::Current().System<PlayerStatus>();
    if ((!player.isLoaded || player.tutorialState <= 38) && !tips->firstTutorialTip.empty())
        return tips->firstTutorialTip;
    // Both ends belong to the range.
    const auto suits = [&](const TipsDatabase::Category& category) {
        return category.minLevel <= player.level && player.level <= category.maxLevel;
    };
    const auto found = std::ranges::find_if(tips->categories, suits);
    if (found == tips->categories.end()) return tips->categories.front().tipsID.at(0);
    // Never the same one twice in a row.
    const auto count = static_cast<int>(found->tipsID.size());
    // With 4 tips, place 3 and a step of 2 give 5 % 4 = 1.
    m_tipIndex = (m_tipIndex + World::Current().random.Range(1, count)) % count;
    return found->tipsID[static_cast<size_t>(m_tipIndex)];
}

} // namespace torvane
