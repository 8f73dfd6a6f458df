/*
 * Tells how much money is missing and offers packs of it. Show fills the popup at once with a
 * plain confirm button; ShowPacks waits for the catalogue and puts the packs in the button's place
 * if there are any. HearMoney goes back as soon as the missing currency grows.
 */
#include "ui/popups/offers/NotEnoughCurrencyPopup.h"

#include "core/events/EventService.h"
#include "core/locale/AmountText.h"
#include "engine/scene/ComponentClass.h"
#include "shop/rules/ShopCatalogue.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(NotEnoughCurrencyPopup)

void NotEnoughCurrencyPopup::Show(const NotEnoughCurrency& need) {
    const bool isCash = need.missing.CurrencyType == Currency::Type::Cash;
    mainImage->picture =
        System<Resources>().Load<Picture>(isCash ? "Inventory/Cash_medium" : "Inventory/Credit_medium");
    mainText->SetText(AmountText(need.missing));
    confirmButton->SetListener(*this, [] { System<PopupController>().ExitPopup(); });
    m_missing = need.missing.CurrencyType;
    packs->SetActive(false);
    Forget(ShowPacks(need.missing));
}

Task<> NotEnoughCurrencyPopup::ShowPacks(Currency missing) {
    ShopCatalogue& catalogue = System<ShopCatalogue>();
    co_await catalogue.Load();
    // The popup may have gone during the wait, so its members are left alone until this is
    // checked.
    if (!Exists() || !IsActive()) co_return;
    const std::vector<ShopItemData> offers = catalogue.PacksFor(missing);
    // The first pack in list order that is enough by itself: with 500 missing and packs of 100,
    // 600 and 2000, the 600 is highlighted. If none is enough, no button is.
    const auto covering =
        std::ranges::find_if(offers, [&](const auto& offer) { return offer.Amount >= missing.Value; });
    for (size_t i = 0; i < shopButtons.size(); ++i) {
        // Spare buttons are hidden; offers beyond the last button are not shown.
        shopButtons[i]->Object().SetActive(i < offers.size());
        if (i >= offers.size()) continue;
        shopButtons[i]->SetData(offers[i]);
        if (offers.begin() + static_cast<ptrdiff_t>(i) == covering) shopButtons[i]->price->Highlight(offers[i]);
    }
    packs->SetActive(!offers.empty());
    confirmButton->Object().SetActive(offers.empty());
}

void NotEnoughCurrencyPopup::OnEnabled() {
    System<EventService>().AddListener(*this, &NotEnoughCurrencyPopup::HearMoney);
}

void NotEnoughCurrencyPopup::HearMoney(const OnCurrencyChanged& news) {
    // Spending, or a gain in another currency, leaves the popup open; a gain smaller than the
    // missing amount still closes it.
    const bool hasMore = news.type == m_missing && news.newAmount > news.oldAmount;
    if (hasMore && Object().IsActive()) System<PopupController>().GoBack();
}

} // namespace torvane
