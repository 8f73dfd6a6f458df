/*
 * Lets the player answer a friend's wish: he gives the wished card, pays the price and receives
 * the chosen one. Show fills both sides and then either refuses or arms the button. The button
 * checks the funds and starts BuyBlueprint, which waits for the trading service before it closes
 * the popup.
 */
#include "ui/popups/trade/TradeRequestPopup.h"

#include "engine/scene/ComponentClass.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/RequireFunds.h"
#include "ui/popups/trade/TradedCar.h"

namespace torvane {

COMPONENT(TradeRequestPopup)

void TradeRequestPopup::Show(const TradeRequest& order) {
    ++m_showing;
    const FriendData* wishing = System<TradingService>().FindFriend(order.friendId);
    const auto chosen = FindCar(order.chosenCar);
    // A friend who is no longer found leaves no wished car either, so the one check below covers
    // both.
    const auto wished = wishing ? FindCar(wishing->TradeStore.cardId) : nullptr;
    if (!chosen || !wished) return System<PopupController>().ClosePopup();
    mine->ShowPlayer(wished);
    other->ShowFriend(wishing, chosen);
    confirmButton->isInteractable = true;
    if (chosen->IsUpgradable()) return Refuse();
    const Currency price = System<TradingService>().GetPrice(chosen->GTcategory());
    title->SetKey("Trade.TradeRequest");
    mainText->SetKey("Trade.BuyABlueprintText", chosen->DisplayName(), wished->DisplayName());
    SetPrice(*confirmButtonText, price);
    confirmButton->SetListener(*this, [this, order, price] {
        if (RequireFunds(price, "Friend's wish")) Forget(BuyBlueprint(order));
    });
}

void TradeRequestPopup::Refuse() {
    title->SetKey("Trade.YouCantReceiveThisBlueprint");
    mainText->SetKey("Trade.AllBlueprintsErrorText");
    confirmButtonText->SetKey("Generic.OK");
    confirmButton->SetListener(*this, [] { System<PopupController>().ExitPopup(); });
}

// The order is taken by value because the routine still needs it after the wait, when the caller's
// own may be gone.
Task<> TradeRequestPopup::BuyBlueprint(TradeRequest order) {
    const int showing = m_showing;
    confirmButton->isInteractable = false;
    const TradeAnswer answer = co_await System<TradingService>().MeetWish(order.friendId, order.chosenCar);
    // TellAnswer comes last, as it opens the error popup: an outdated answer must not disturb what
    // is on screen now.
    if (!Exists() || !IsActive() || showing != m_showing || !TellAnswer(answer)) co_return;
    if (order.confirmed) order.confirmed();
    CloseWithBlueprint(order.chosenCar);
}

} // namespace torvane
