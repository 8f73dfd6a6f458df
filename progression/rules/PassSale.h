#pragma once
#include "shop/rules/PurchaseManager.h"

namespace torvane {

// The race pass as the store sells it now: at its usual price, or for less while there is a discount.
class PassSale {
public:
    PassSale();

    // None while the store doesn't have it.
    const Product* Offer() const { return m_reduced ? m_reduced : m_regular; }
    // What it costs otherwise, and how many per cent are off. None and 0 without a discount.
    const Product* Before() const { return m_reduced ? m_regular : nullptr; }
    int32_t Discount() const;

private:
    const Product* m_regular = nullptr;
    const Product* m_reduced = nullptr;
};

} // namespace torvane
