/*
 * Listens for sold blueprints and opens the reward popup for them, and on creation marks the
 * leaderboard and its friends tab when the player's own wish has been met.
 */
#include "social/screens/TradeNews.h"

#include "core/events/EventService.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "player/social/TradeWish.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(TradeNews)

void TradeNews::OnCreated() {
    System<EventService>().AddListener(*this, &TradeNews::HearSales);
    if (System<TradeWish>().Status() != TradeStoreStatus::Sold) return;
    for (const char* key : {"ShouldHighlightLeaderboard", "ShouldOpenFriendsTab"}) System<Settings>().SetInt(key, 1);
}

void TradeNews::HearSales(const OnBlueprintsSold&) {
    constexpr const char* kPopup = "CollectTradedRewardPopup";
    PopupController& popups = System<PopupController>();
    // Several sales may be heard in a row; one popup, waiting or open, is enough for them.
    if (popups.PopupQueueContainsPanel(kPopup) || popups.OpenedPanel() == kPopup) return;
    popups.AddPopupForHome(kPopup);
    popups.OpenPopupQueue();
}

} // namespace torvane
