/*
 * Looks up the regular pass and then the cheapest product that is the same pass under a discounted
 * id. Without the regular one there is no offer at all.
 */
#include "progression/rules/PassSale.h"

#include "shop/rules/ProductIds.h"

#include <cmath>

namespace torvane {

PassSale::PassSale() {
    const PurchaseManager& store = System<PurchaseManager>();
    m_regular = store.GetProduct(ProductIds::kRacePass);
    if (!m_regular) return;
    for (const Product& product : store.Products()) {
        const bool isPass = ProductIds::WithoutDiscount(product.id) == ProductIds::kRacePass;
        // Offer() is the lowest price so far, so with 10, 8 and 7 the last one stays.
        if (isPass && product.price < Offer()->price) m_reduced = &product;
    }
}

int32_t PassSale::Discount() const {
    if (!m_reduced) return 0;
    return static_cast<int32_t>(std::lround(100 * (1 - m_reduced->price / m_regular->price)));
}

} // namespace torvane
