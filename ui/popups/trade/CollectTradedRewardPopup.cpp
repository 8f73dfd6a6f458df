/*
 * Shows the first of the sales that wait to be paid and collects it on confirmation; with none
 * waiting it closes at once. One opening handles one sale, even if more are waiting.
 */
#include "ui/popups/trade/CollectTradedRewardPopup.h"

#include "core/locale/AmountText.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "player/social/BlueprintSales.h"
#include "ui/common/Pictures.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(CollectTradedRewardPopup)

void CollectTradedRewardPopup::Init() {
    const auto& waiting = System<BlueprintSales>().Waiting();
    if (waiting.empty()) return System<PopupController>().ClosePopup();
    const ClientTransaction& sale = waiting.front();
    tradedItem->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, sale.TradedItemId);
    amountTraded->SetKey("Shop.BoosterCardCount", sale.AmountTraded);
    flag->picture = FlagPicture(sale.Flag);
    buyerName->SetText(sale.Name);
    mainText->SetKey("Trade.SoldText", AmountText(Currency::Credits(sale.AmountTraded * BlueprintSales::kReward)));
    // The sale is captured as a copy, since the tap comes long after the reference into the
    // waiting list was taken.
    confirmButton->SetListener(*this, [sale] {
        System<BlueprintSales>().Collect(sale);
        System<PopupController>().ClosePopup();
    });
}

} // namespace torvane
