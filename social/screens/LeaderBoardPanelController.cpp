/*
 * Runs the season's boards behind their tabs. A tab or a leaderboard event leads to Open, which
 * switches the boards, asks the shown one for its data and brings the trade button up to date.
 * Later changes to friends or trades redraw only what is shown, and only while the panel is
 * active. The arrows and the hint about friends are worked out anew in each late frame from the
 * shown board's state.
 */
#include "social/screens/LeaderBoardPanelController.h"

#include "core/events/EventService.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "player/social/TradeWish.h"
#include "player/social/TradingService.h"
#include "player/time/TimeService.h"
#include "ui/common/OnboardingGuide.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(LeaderBoardPanelController)

void LeaderBoardPanelController::OnCreated() {
    for (size_t i = 0; i < tabs.size(); ++i) {
        // The index doubles as the LeaderboardType, so tabs and boards must both follow the order
        // of that enum.
        tabs[i]->changed.Add(*this, [this, i](bool isOn) {
            if (isOn) Open(static_cast<LeaderboardType>(i));
        });
    }
    System<EventService>().AddListener(*this, &LeaderBoardPanelController::HearWanted);
    System<EventService>().AddListener(*this, &LeaderBoardPanelController::HearFriends);
    System<TradingService>().changed.Add(*this, [this] { HearTrades(); });
}

void LeaderBoardPanelController::OnEnabled() { searchPanel->SetActive(false); }

void LeaderBoardPanelController::Open(LeaderboardType board) {
    m_shown = board;
    for (size_t i = 0; i < boards.size(); ++i) {
        const bool isShown = i == static_cast<size_t>(board);
        // Set silently, since the tab's changed listener calls Open and would start it again from
        // within.
        tabs[i]->SetSilently(isShown);
        boards[i]->Object().SetActive(isShown);
    }
    friendActions->SetActive(board == LeaderboardType::Friends);
    countdown->SetEndDate(System<TimeService>().NextSeasonReset);
    Shown().Ask();
    UpdateTradeButton();
    Introduce();
    // Sold means that the wish was answered; its popup opens only with the friends board.
    const bool isAnswered = System<TradeWish>().Status() == TradeStoreStatus::Sold;
    if (board == LeaderboardType::Friends && isAnswered) System<PopupController>().Open("TradeRevenuePopup");
}

void LeaderBoardPanelController::Introduce() {
    constexpr const char* kIsKnown = "FirstTime_Leaderboard";
    Settings& settings = System<Settings>();
    // The message is tried only while the mark is unset, and the mark is saved only once the
    // message was really shown. Otherwise the next Open tries again.
    if (settings.GetInt(kIsKnown) != 0 || !System<OnboardingGuide>().ShowMessage("LEADERBOARD_INTRO")) return;
    settings.SetInt(kIsKnown, 1);
    settings.Save();
}

void LeaderBoardPanelController::HearFriends(const OnFriendsChanged&) {
    // An inactive panel can skip this, as Open updates the button and asks the board anyway.
    if (!IsActive()) return;
    UpdateTradeButton();
    Shown().Redraw();
}

void LeaderBoardPanelController::HearTrades() {
    if (!IsActive()) return;
    UpdateTradeButton();
    Shown().rows->Refresh();
}

void LeaderBoardPanelController::UpdateTradeButton() {
    const TradeWish& wish = System<TradeWish>();
    const bool isWishing = wish.Status() == TradeStoreStatus::ForSale;
    // An open wish keeps the trade parts visible even if no friend would hear a new one, so that
    // it can still be cancelled.
    const bool isForTrades = isWishing || wish.IsHeard();
    for (const auto& part : trades) part->SetActive(isForTrades);
    withoutTrades->SetActive(!isForTrades);
    tradeInfo->SetActive(System<TradingService>().IsUnlocked());
    tradeButtonText->SetKey(isWishing ? "Trade.CancelRequest" : "Generic.RequestBlueprints");
    HighlightTradeButton(wish.CanTradeBlueprint());
}

void LeaderBoardPanelController::HighlightTradeButton(bool on) {
    tradeButton->color = on ? tradeHighlight : tradeDefault;
    tradeButtonText->color = on ? tradeHighlightText : tradeDefaultText;
}

void LeaderBoardPanelController::RequestBlueprints() {
    // The highlight goes out at once with the tap; the next UpdateTradeButton sets it again from
    // the wish's state.
    HighlightTradeButton(false);
    EventService::Raise(OnTradeStoreWanted{});
}

void LeaderBoardPanelController::OpenFriendInfo() { System<PopupController>().Open("BlueprintTradingPopup"); }

void LeaderBoardPanelController::OnLateFrame() {
    using Place = SeasonBoard::Place;
    const SeasonBoard& board = Shown();
    const bool isShown = board.IsShown();
    // The player's row on another page counts as below, whereas the top on another page counts as
    // above.
    const Place player = board.PlaceOfPlayer();
    toPlayerAbove->SetActive(isShown && player == Place::Above);
    toPlayerBelow->SetActive(isShown && (player == Place::Below || player == Place::OnAnotherPage));
    // A single row on the friends board is taken for the player's own, so he has no friends yet.
    noFriends->SetActive(isShown && m_shown == LeaderboardType::Friends && board.rows->Items().size() == 1);
    const Place top = board.PlaceOfTop();
    const bool hasTop = m_shown != LeaderboardType::Friends;
    toTop->SetActive(isShown && hasTop && (top == Place::Above || top == Place::OnAnotherPage));
}

} // namespace torvane
