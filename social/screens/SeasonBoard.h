#pragma once
#include "social/rules/SeasonLeaderboards.h"
#include "social/screens/LeaderBoardEntryUIElement.h"
#include "ui/common/ranking/RankingPage.h"

namespace torvane {

// One of the season's boards, a page at a time. Each of the first three asks for another page.
class SeasonBoard : public RankingPage {
public:
    // The world's board opens at the player, the others at their top.
    void Ask() override { type == LeaderboardType::World ? ShowMyRank() : ShowTop(); }
    void ShowMyRank();
    void ShowTop();
    // To a row of this page, or else to the page on which it is.
    void ScrollToMyPosition();
    void ScrollToTop();
    // Friends have changed: the same page anew, where it stands.
    void Redraw();

    // Where a row lies, seen from the window between the screen's covers.
    enum class Place { Above, InView, Below, OnAnotherPage };
    Place PlaceOfPlayer() const { return PlaceOf(m_playersRow, *playerPlace); }
    Place PlaceOfTop() const { return PlaceOf(m_topRow, *topPlace); }

    LeaderboardType type = LeaderboardType::World;
    Ref<SeasonRows> rows;
    Ref<Rectangle> topPlace;
    Ref<Rectangle> window;
    DERIVED_MEMBERS(RankingPage, type, rows, topPlace, window)

private:
    using Page = SeasonLeaderboards::Page;

    Task<> Open(Task<std::optional<Page>> request, bool isAtPlayer);
    Task<> RedrawFriends();
    void SetRows(Page page);
    Place PlaceOf(std::optional<size_t> row, const Rectangle& place) const;

    // Of this page, if they are on it.
    std::optional<size_t> m_playersRow;
    std::optional<size_t> m_topRow;
};

} // namespace torvane
