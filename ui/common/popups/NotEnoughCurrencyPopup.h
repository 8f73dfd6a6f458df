#pragma once
#include "core/content/Currency.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Every price that can't be paid leads here: EconomyService::Missing tells what the player lacks.
struct NotEnoughCurrency {
    static constexpr const char* kLayout = "NotEnoughCurrency";
    Currency missing;
    // Once, after the popup has gone.
    std::function<void()> closed;
};

class NotEnoughCurrencyPopup : public PopupFor<NotEnoughCurrency> {
public:
    void Show(const NotEnoughCurrency& need) override;
    void OnDisabled() override;
    DERIVED_MEMBERS(PopupInfo)

private:
    std::function<void()> m_closed;
};

} // namespace torvane
