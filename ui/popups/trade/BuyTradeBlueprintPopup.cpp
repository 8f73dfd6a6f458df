/*
 * Shows a friend's offer of spare blueprints and takes one when the player confirms. Show checks
 * the offer, fills the display and arms the button, which starts BuyRewards. That waits for the
 * trading service and then closes with the blueprint or gives way to the error popup.
 */
#include "ui/popups/trade/BuyTradeBlueprintPopup.h"

#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "ui/common/Pictures.h"
#include "ui/common/popups/PopupController.h"
#include "ui/popups/trade/TradedCar.h"

namespace torvane {

COMPONENT(BuyTradeBlueprintPopup)

void BuyTradeBlueprintPopup::Show(const BuyTradeBlueprint& order) {
    // Counted before the early return, so that an answer still on its way to an earlier showing is
    // recognised as old.
    ++m_showing;
    const auto offer = System<TradingService>().FindOffer(order.car);
    if (!offer || !System<TradingService>().CanTake(order.car)) return System<PopupController>().ClosePopup();
    const auto car = FindCar(order.car);
    tradedItem->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, order.car);
    amountToTrade->SetKey("Trade.BP.Left", offer->m_numberOfBP);
    progressText->SetText(Format("{0}/{1}", car->Count(), car->CardThreshold));
    // With 3 cards of 12 the bar fills to 0.25; whole-number division would give 0.
    progressBar->fillAmount = static_cast<float>(car->Count()) / static_cast<float>(car->CardThreshold);
    flag->picture = FlagPicture(offer->m_playerFlag);
    buyerName->SetText(offer->m_playerName);
    ShowWaiting(false);
    confirmButton->SetListener(*this,
                               [this, id = offer->m_playerID, item = order.car] { Forget(BuyRewards(id, item)); });
}

void BuyTradeBlueprintPopup::ShowWaiting(bool isWaiting) {
    confirmButton->isInteractable = !isWaiting;
    loadingBuy->SetActive(isWaiting);
}

Task<> BuyTradeBlueprintPopup::BuyRewards(std::string friendId, int32_t car) {
    const int showing = m_showing;
    ShowWaiting(true);
    const TradeAnswer answer = co_await System<TradingService>().TakeBlueprint(std::move(friendId), car);
    if (!Exists() || !IsActive() || showing != m_showing) co_return;
    if (TellAnswer(answer)) CloseWithBlueprint(car);
}

} // namespace torvane
