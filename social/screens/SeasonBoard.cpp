/*
 * Loads a page of a season's leaderboard and keeps track of where the player and the first rank
 * are on it. Both ways of opening go through Open, which waits for the page, finds the two rows,
 * hands over the items and then shows them. The two row numbers decide whether a later wish to
 * scroll can be met on this page or needs another one.
 */
#include "social/screens/SeasonBoard.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/ScrollHelper.h"
#include "player/record/UserService.h"

namespace torvane {

COMPONENT(SeasonBoard)

void SeasonBoard::ShowMyRank() { Forget(Open(SeasonLeaderboards::QueryMyRank(type), true)); }

void SeasonBoard::ShowTop() { Forget(Open(SeasonLeaderboards::QueryLeaderboard(type), false)); }

Task<> SeasonBoard::Open(Task<std::optional<Page>> request, bool isAtPlayer) {
    auto page = co_await Load(std::move(request));
    if (!page) co_return;
    SetRows(std::move(*page));
    Show(*rows, isAtPlayer ? m_playersRow : std::nullopt);
}

void SeasonBoard::SetRows(Page page) {
    const auto find = [&](auto member, const auto& value) -> std::optional<size_t> {
        const auto found = std::ranges::find(page, value, member);
        return found == page.end() ? std::nullopt : std::optional(static_cast<size_t>(found - page.begin()));
    };
    // The search runs before the page is moved into the rows, since it is empty to us afterwards.
    m_playersRow = find(&LeaderBoardEntry::PlayerId, System<UserService>().User.PlayerId);
    m_topRow = find(&LeaderBoardEntry::Rank, 1);
    rows->SetItems(std::move(page));
    // Without such a row the marker goes to row 0, but PlaceOf and the scrolling look at the row
    // number first and don't use it then.
    rows->PlaceAt(*playerPlace, m_playersRow.value_or(0));
    rows->PlaceAt(*topPlace, m_topRow.value_or(0));
}

void SeasonBoard::Redraw() {
    if (type == LeaderboardType::Friends) return Forget(RedrawFriends());
    rows->Refresh();
}

Task<> SeasonBoard::RedrawFriends() {
    // The load under way may have been asked before the friends changed, so the board is asked for
    // anew.
    if (IsLoading()) co_return ShowTop();
    auto page = co_await SeasonLeaderboards::QueryLeaderboard(type);
    // A load begun during the wait brings its own page, and this one gives way. A failed request
    // leaves the old rows standing.
    if (Exists() && page && !IsLoading()) SetRows(std::move(*page));
}

void SeasonBoard::ScrollToMyPosition() {
    if (!m_playersRow) return ShowMyRank();
    StartRoutine(ScrollHelper::ScrollTo(scroll, playerPlace));
}

void SeasonBoard::ScrollToTop() {
    if (!m_topRow) return ShowTop();
    StartRoutine(ScrollHelper::ScrollTo(scroll, topPlace));
}

SeasonBoard::Place SeasonBoard::PlaceOf(std::optional<size_t> row, const Rectangle& place) const {
    if (!row) return Place::OnAnotherPage;
    const Rect view = window->ScreenRect();
    // Screen heights grow upwards. With a window from 100 to 500, a centre at 520 is above, one at
    // 80 below, and one at 500 still in view.
    const float height = place.ScreenRect().Center().y;
    if (height > view.High().y) return Place::Above;
    return height < view.y ? Place::Below : Place::InView;
}

} // namespace torvane
