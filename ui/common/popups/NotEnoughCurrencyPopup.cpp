#include "ui/common/popups/NotEnoughCurrencyPopup.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/PriceText.h"

namespace torvane {

COMPONENT(NotEnoughCurrencyPopup)

void NotEnoughCurrencyPopup::Show(const NotEnoughCurrency& need) {
    // Trade tokens come back by themselves and have no pile.
    constexpr const char* kPiles[] = {"Inventory/Cash_medium", "Inventory/Credit_medium", nullptr};
    const char* pile = kPiles[static_cast<size_t>(need.missing.CurrencyType)];
    mainImage->Object().SetActive(pile != nullptr);
    if (pile) mainImage->picture = System<Resources>().Load<Picture>(pile);
    mainText->SetText(AmountText(need.missing));
    confirmButton->SetListener(*this, [] { System<PopupController>().ExitPopup(); });
    m_closed = need.closed;
}

void NotEnoughCurrencyPopup::OnDisabled() {
    // In the next frame: other popups are still being closed.
    if (m_closed) CallLater("Closed", 0, std::exchange(m_closed, nullptr));
}

} // namespace torvane
