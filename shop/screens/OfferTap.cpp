/*
 * Decides whether a tap on an offer buys it at once, opens a popup or does nothing. Tap goes
 * through its checks from top to bottom and the first that fits ends it, so their order matters.
 * Its purchases go through Buy, which reacts to a lack of funds and to a missing answer. NotSold
 * can also mean that a popup was opened, where the sale may still follow.
 */
#include "shop/screens/OfferTap.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameEventFactory.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/EnumNames.h"
#include "shop/rules/OfferPopups.h"
#include "shop/rules/ShopPopups.h"
#include "ui/common/home/MainMenuController.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/RequireFunds.h"

namespace torvane::OfferTap {
namespace {

using Outcome = OfferSales::Outcome;

Outcome Explain(const PopupRequest& request) {
    System<PopupController>().LeaveFor(request);
    return Outcome::NotSold;
}

Outcome ExplainBooster(const ShopItemData& offer) {
    System<AnalyticsService>().RecordEvent(
        GameEventFactory::PurchasePopup(offer.BoosterId + " Booster", offer.Price()));
    return Explain(BoosterOffer{offer});
}

void TellNoAnswer() {
    constexpr int kSeconds = 5;
    auto* home = FindSystem<MainMenuController>();
    if (home) home->OpenTimedMessageBox(LocalizationHelpers::Localize("Shop.NoAnswer"), kSeconds, false);
}

} // namespace

bool CanPay(const ShopItemData& offer) {
    // Store purchases pass without a look at the player's funds, since they aren't paid with money
    // of the game.
    return offer.IsIAP() || RequireFunds(OfferSales::PriceOf(offer), std::string(EnumName(offer.Offer)));
}

// The offer is taken by value, so that the coroutine has its own copy while it waits.
Task<Outcome> Buy(ShopItemData offer) {
    const Outcome outcome = co_await System<OfferSales>().Buy(offer);
    // Called for what it does when funds are lacking; its answer is of no use here and is dropped.
    if (outcome == Outcome::TooExpensive) static_cast<void>(CanPay(offer));
    if (outcome == Outcome::NoAnswer) TellNoAnswer();
    co_return outcome;
}

Task<Outcome> Tap(ShopItemData offer) {
    const bool isVip = System<UserService>().User.IsVipSubscriptionActive();
    // Stands before CanBuy, so that a player without VIP is led to the subscription whether or not
    // the gift can be bought.
    if (offer.ItemId == ShopItemData::kVipGift && !isVip) co_return Explain(VipSubscription{});
    if (offer.ItemId.empty() || !OfferSales::CanBuy(offer)) co_return Outcome::NotSold;
    // Boosters are the exception among store purchases: they go on to the switch, where their
    // popup opens first.
    if (offer.IsIAP() && offer.Offer != OfferType::BOOSTER) co_return co_await Buy(std::move(offer));
    if (!offer.IsIAP() && OfferSales::PriceOf(offer).Value <= 0) co_return co_await Buy(std::move(offer));
    switch (offer.Offer) {
        case OfferType::CARD:
        case OfferType::BLUEPRINT:
        case OfferType::JOKERBLUEPRINT: co_return Explain(CardContent{std::move(offer)});
        case OfferType::BOOSTER: co_return ExplainBooster(offer);
        case OfferType::CREDITS:
        case OfferType::CASH:
        case OfferType::TRADETOKEN: {
            // Asked before the popup opens, so whoever can't pay doesn't get to see the pack
            // first.
            if (!CanPay(offer)) co_return Outcome::TooExpensive;
            co_return Explain(CurrencyPack{std::move(offer)});
        }
        case OfferType::CAROFFER:
        case OfferType::SEASONCAR: co_return Explain(CarPurchase{offer.ItemId});
        default: co_return co_await Buy(std::move(offer));
    }
}

} // namespace torvane::OfferTap
