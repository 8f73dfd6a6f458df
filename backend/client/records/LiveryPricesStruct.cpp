/*
 * Turns a price's discount from a share into a whole percentage.
 */
#include "backend/client/records/LiveryPricesStruct.h"

#include <cmath>

namespace torvane {

// Halves round away from zero: 0.125 is 12.5 and gives 13, where a plain cast would give 12.
int32_t PriceData::DiscountPercent() const { return static_cast<int32_t>(std::lround(Discount * 100)); }

} // namespace torvane
