/*
 * Loads the top of a ranking, sorts it and hands it to the list along with the position of the
 * player's own row.
 */
#include "events/screens/racing/LeaderboardWidget.h"

#include "backend/client/LeaderboardsClient.h"
#include "backend/client/MSCallHelper.h"
#include "engine/scene/ComponentClass.h"
#include "player/record/UserService.h"
#include "social/rules/RankOrder.h"

namespace torvane {

COMPONENT(RankEntryList, "LayoutSize")
COMPONENT(LeaderboardWidget)

void LeaderboardWidget::SetBoard(std::string code) {
    if (code == LeaderboardCode) return;
    LeaderboardCode = std::move(code);
    // An inactive widget needs no request here, since OnEnabled asks with the new code.
    if (IsActive()) Ask();
}

Task<> LeaderboardWidget::Load() {
    constexpr int32_t kShown = 100;
    if (LeaderboardCode.empty()) co_return;
    auto board = co_await RankingPage::Load(
        MSCallHelper::SecureRequest(LeaderboardsClient::GetBoard(LeaderboardCode, 0, kShown)));
    if (!board) co_return;
    SortByRank(*board);
    const std::string& player = System<UserService>().User.PlayerId;
    const auto own =
        std::ranges::find_if(*board, [&](const RankEntry& entry) { return std::to_string(entry.playerId) == player; });
    std::optional<size_t> middle;
    // Taken after sorting, to match the shown order, and before the rows are moved away. It stays
    // empty if the player isn't among them.
    if (own != board->end()) middle = static_cast<size_t>(own - board->begin());
    entries->SetItems(std::move(*board));
    Show(*entries, middle);
}

} // namespace torvane
