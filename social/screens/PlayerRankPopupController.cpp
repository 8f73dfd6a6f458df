/*
 * Loads the player's rank whenever the component is enabled, and leads to the world board on
 * request.
 */
#include "social/screens/PlayerRankPopupController.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "social/rules/SeasonLeaderboards.h"
#include "ui/common/home/BottomPanelController.h"

namespace torvane {

COMPONENT(PlayerRankPopupController)

Task<> PlayerRankPopupController::LoadRank() {
    // The dash stays if no rank above 0 arrives, and it replaces an older rank while the new one
    // loads.
    fullRank->SetText("-");
    const int32_t rank = co_await SeasonLeaderboards::LoadMyRank();
    if (Exists() && rank > 0) fullRank->SetText(LocalizationHelpers::GetNumberFormated(int64_t{rank}));
}

void PlayerRankPopupController::DisplayRankInLeaderboard() {
    if (auto* tabs = FindSystem<BottomPanelController>()) tabs->OnLeaderBoardClicked(LeaderboardType::World);
}

} // namespace torvane
