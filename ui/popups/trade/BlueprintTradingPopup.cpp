/*
 * Puts the credits paid for one blueprint into the explanation, from the same constant that pays
 * for sales.
 */
#include "ui/popups/trade/BlueprintTradingPopup.h"

#include "core/locale/AmountText.h"
#include "engine/scene/ComponentClass.h"
#include "player/social/BlueprintSales.h"

namespace torvane {

COMPONENT(BlueprintTradingPopup)

void BlueprintTradingPopup::Init() {
    textWithNumberOfCashReward->SetKey("Trading_PopUp_ Text3", AmountText(Currency::Credits(BlueprintSales::kReward)));
}

} // namespace torvane
