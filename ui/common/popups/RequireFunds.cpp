/*
 * Both functions compare a price with the player's money and share one way to refuse: record the
 * item, then open a popup with the missing amount. They differ only in the popup for trade tokens.
 */
#include "ui/common/popups/RequireFunds.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameEventFactory.h"
#include "player/money/EconomyService.h"
#include "shop/rules/OfferPopups.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

bool Require(const Currency& price, std::string item, const PopupRequest& forTokens) {
    const EconomyService& economy = System<EconomyService>();
    // Nothing is taken from the player here; the caller still has to charge the price.
    if (economy.CanPay(price)) return true;
    System<AnalyticsService>().RecordEvent(GameEventFactory::NotEnoughCurrency(std::move(item)));
    const bool isInTokens = price.CurrencyType == Currency::Type::Tradetoken;
    System<PopupController>().LeaveForAWhile(isInTokens ? forTokens
                                                        : NotEnoughCurrency{.missing = economy.Missing(price)});
    return false;
}

} // namespace

bool RequireFunds(const Currency& price, std::string item) {
    // The token popup is built before the check, so Missing is also asked about prices that the
    // player can pay.
    return Require(price, std::move(item), NotEnoughTradeTokens{System<EconomyService>().Missing(price)});
}

bool RequireFee(const Currency& fee, std::string race) {
    return Require(fee, std::move(race), NotEnoughTokensRace{.missing = System<EconomyService>().Missing(fee)});
}

} // namespace torvane
