#pragma once
#include "core/content/Currency.h"
#include "engine/ui/Label.h"

namespace torvane {

// What the player has of a currency, on screens that hide the top bar. It runs to each new amount.
class BalanceText : public Component {
public:
    void OnEnabled() override;
    void OnFrame() override;

    Currency::Type currency = Currency::Type::Cash;
    MEMBERS(currency)

private:
    void Show(int32_t amount);

    int32_t m_from = 0;
    int32_t m_to = 0;
    int32_t m_shown = 0;
    // Of the way to the new amount.
    float m_share = 1;
};

} // namespace torvane
