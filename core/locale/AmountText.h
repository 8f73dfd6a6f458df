#pragma once
#include "core/content/Currency.h"

namespace torvane {

// "12,000" and the currency's picture, which stay on one line.
std::string AmountText(const Currency& amount);

} // namespace torvane
