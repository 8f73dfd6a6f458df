#pragma once
#include "engine/ui/Toggle.h"
#include "player/social/FriendsService.h"
#include "social/rules/SocialRequests.h"
#include "social/screens/SeasonBoard.h"
#include "ui/common/TimerRefresher.h"

namespace torvane {

// The season's ranking behind its tab: three boards, of which one is shown, and ways to the player's place, to the top
// and to other teams.
class LeaderBoardPanelController : public Component {
public:
    void ScrollToMyPosition() { Shown().ScrollToMyPosition(); }
    void ScrollToTop() { Shown().ScrollToTop(); }
    void OpenSearch() { searchPanel->SetActive(true); }
    // For a blueprint from friends, or to take the wish back.
    void RequestBlueprints();
    void OpenFriendInfo();
    OPERATIONS(ScrollToMyPosition, ScrollToTop, OpenSearch, RequestBlueprints, OpenFriendInfo)

    void OnCreated() override;
    void OnEnabled() override;
    void OnLateFrame() override;

    // By LeaderboardType.
    std::vector<Ref<SeasonBoard>> boards;
    std::vector<Ref<Toggle>> tabs;
    Ref<TimerRefresher> countdown;
    Ref<SceneObject> toPlayerAbove;
    Ref<SceneObject> toPlayerBelow;
    Ref<SceneObject> toTop;
    Ref<SceneObject> friendActions;
    // While friends would hear of a wish, or could still; else the other one stands there, which finds some.
    std::vector<Ref<SceneObject>> trades;
    Ref<SceneObject> withoutTrades;
    // Once trades are open to the player.
    Ref<SceneObject> tradeInfo;
    Ref<Image> tradeButton;
    Ref<Label> tradeButtonText;
    // While he could ask for a blueprint; and else.
    Color tradeHighlight;
    Color tradeDefault;
    Color tradeHighlightText;
    Color tradeDefaultText;
    // Says what friends are for, while the player has none.
    Ref<SceneObject> noFriends;
    Ref<SceneObject> searchPanel;
    MEMBERS(boards, tabs, countdown, toPlayerAbove, toPlayerBelow, toTop, friendActions, trades, withoutTrades,
            tradeInfo, tradeButton, tradeButtonText, tradeHighlight, tradeDefault, tradeHighlightText, tradeDefaultText,
            noFriends, searchPanel)

private:
    void HearWanted(const OnLeaderboardWanted& wanted) { Open(wanted.board); }
    void HearFriends(const OnFriendsChanged&);
    void Open(LeaderboardType board);
    void Introduce();
    void HearTrades();
    void UpdateTradeButton();
    void HighlightTradeButton(bool on);
    SeasonBoard& Shown() const { return *boards.at(static_cast<size_t>(m_shown)); }

    LeaderboardType m_shown = LeaderboardType::World;
};

} // namespace torvane
