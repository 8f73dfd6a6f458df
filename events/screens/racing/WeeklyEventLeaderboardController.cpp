/*
 * Shows the first hundred places of the weekly event and helps the player find his own. Init
 * starts the query, whose answer rebuilds the rows and remembers the player's row. OnFrame and
 * ScrollToMyPosition both work from that remembered row.
 */
#include "events/screens/racing/WeeklyEventLeaderboardController.h"

#include "backend/client/LeaderboardsClient.h"
#include "backend/client/MSCallHelper.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/DestroyChildren.h"
#include "engine/scene/motion/Tween.h"
#include "events/rules/WeeklyEvent.h"
#include "ui/common/widgets/ScrollUtils.h"

namespace torvane {

COMPONENT(WeeklyEventLeaderboardController)

void WeeklyEventLeaderboardController::Init() { Forget(QueryLeaderboard()); }

Task<> WeeklyEventLeaderboardController::QueryLeaderboard() {
    constexpr int32_t kShown = 100;
    const std::string board = System<WeeklyEvents>().weeklyEvent->LeaderboardId;
    const auto entries = co_await MSCallHelper::SecureRequest(LeaderboardsClient::GetBoard(board, 0, kShown));
    // The object may be gone once the answer arrives. A failed request leaves the rows as they
    // were.
    if (Exists() && entries) BuildLeaderBoard(*entries);
}

void WeeklyEventLeaderboardController::BuildLeaderBoard(const std::vector<RankEntry>& entries) {
    DestroyChildren(*rows);
    // The old row has just been destroyed. If the new ranking lacks the player, nothing may point
    // to it any more.
    m_ownRow = {};
    for (const RankEntry& entry : entries) {
        SceneObject& line = Copy(*row, rows.Get());
        auto& team = *line.Get<RacingEventResultEntryUIElement>();
        team.SetEntryData(entry);
        if (team.IsOwn()) m_ownRow = line.Get<Rectangle>();
    }
}

void WeeklyEventLeaderboardController::OnFrame() {
    const Rect window = view->Object().Get<Rectangle>()->ScreenRect();
    // Without an own row the window's centre stands in for it. That is neither below nor above the
    // window, so both buttons stay hidden.
    const float place = m_ownRow ? m_ownRow->ScreenRect().Center().y : window.Center().y;
    goToPlayerBelow->SetActive(place < window.y);
    goToPlayerAbove->SetActive(place > window.High().y);
}

void WeeklyEventLeaderboardController::ScrollToMyPosition() {
    constexpr float kWay = 0.4f;
    if (!m_ownRow) return;
    TweenTo<float>(
        *this, [this] { return view->NormalizedPosition().y; },
        [this](const float& position) { view->SetVerticalPosition(position); },
        ScrollUtils::GetScrollToTarget(m_ownRow.Get(), *view).y, kWay)
        .SetEase(Ease::OutQuad);
}

} // namespace torvane
