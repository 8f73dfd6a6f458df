/*
 * Builds analytics events, each from a name, its own parameters and a fixed set of player
 * attributes. The attributes are read while the event is built, so it has to be built at the
 * moment it describes. Recording it is left to the caller.
 */
#include "analytics/GameEventFactory.h"

namespace torvane {
namespace {

// Shared by the popup and the purchase, so that both describe the player alike.
const std::vector<Attribute> kBuyer{Attribute::PlayerAttributes, Attribute::PointsAttributes,
                                    Attribute::PlatformVersion,  Attribute::TotalCars,
                                    Attribute::UserId,           Attribute::DeviceName};

} // namespace

TRVGameEvent GameEventFactory::PurchasePopup(std::string itemName, const Currency& price) {
    return TRVGameEvent("purchase_popup")
        .AddParam("popup_item_name", std::move(itemName))
        .AddParam("popup_currency", std::string(price.CurrencyId()))
        .AddParam("popup_currency_amount", price.Value)
        .AddParams(kBuyer);
}

TRVGameEvent GameEventFactory::PurchaseItem(std::string itemName, const Currency& price,
                                            std::optional<int32_t> cardId) {
    TRVGameEvent event("purchase_item");
    event.AddParam("purchaseitem_item_name", std::move(itemName))
        .AddParam("purchaseitem_currency", std::string(price.CurrencyId()))
        .AddParam("purchaseitem_currency_amount", price.Value)
        .AddParams(kBuyer);
    // Added last and only when given, so the other attributes keep their places with and without
    // it. The id is sent as text.
    if (cardId) event.AddParam("purchaseitem_card_item_id", std::to_string(*cardId));
    return event;
}

TRVGameEvent GameEventFactory::NotEnoughCurrency(std::string itemName) {
    return TRVGameEvent("not_enough_currency")
        .AddParam("notenough_item_name", std::move(itemName))
        .AddParams({Attribute::PlayerAttributes, Attribute::UserId, Attribute::DeviceName});
}

TRVGameEvent GameEventFactory::VisitTab(std::string tabVisited) {
    return TRVGameEvent("visit_tab")
        .AddParam("tabvisited_name", std::move(tabVisited))
        .AddParams({Attribute::UserId, Attribute::DeviceName, Attribute::PlayerAttributes});
}

} // namespace torvane
