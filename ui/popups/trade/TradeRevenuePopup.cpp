/*
 * Shows the trade a friend has accepted and collects its card on confirmation. Init reads the
 * player's stored trade and goes on only if it is sold and both cars are known.
 * CollectTradeStoreRevenue then asks TradeWish for the card and shows it.
 */
#include "ui/popups/trade/TradeRevenuePopup.h"

#include "core/audio/SoundManager.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "player/social/TradeMemory.h"
#include "player/social/TradeWish.h"
#include "ui/common/popups/PopupController.h"
#include "ui/popups/trade/TradedCar.h"

namespace torvane {

COMPONENT(TradeRevenuePopup)

void TradeRevenuePopup::Init() {
    const TradeStore& answered = System<UserService>().Part<TradeMemory>().TradeStore;
    const auto wished = FindCar(answered.cardId);
    const auto given = FindCar(answered.buyerCardId);
    if (answered.status != TradeStoreStatus::Sold || !wished || !given) {
        Log::Warning("TradeRevenuePopup.Init: Nothing to collect in the user trade store, closing popup;");
        return System<PopupController>().ClosePopup();
    }
    mine->ShowPlayer(given);
    // The buyer may have left the friends since then; ShowFriend takes a null and shows a side
    // without a name.
    other->ShowFriend(System<TradingService>().FindFriend(answered.buyerId), wished);
    System<SoundManager>().PlaySound("FriendSaysYes", 0.3f);
    title->SetKey("Trade.TradeAccepted");
    mainText->SetKey("Trade.BuyABlueprintText", wished->DisplayName(), given->DisplayName());
    confirmButtonText->SetKey("Generic.OK");
    confirmButton->SetListener(*this, [this] { CollectTradeStoreRevenue(); });
}

void TradeRevenuePopup::CollectTradeStoreRevenue() {
    const auto card = System<TradeWish>().Collect();
    // If collecting yields no card, the popup closes without presenting one.
    card ? CloseWithBlueprint(card->Id()) : System<PopupController>().ClosePopup();
}

} // namespace torvane
