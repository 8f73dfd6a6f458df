#pragma once
#include "core/content/Currency.h"
#include "engine/ui/Label.h"

namespace torvane {

// "130" and the currency's picture in the label's colour, or the word for free.
void SetPrice(Label& label, const Currency& price);
// "12,000" and the currency's picture.
std::string AmountText(const Currency& amount);

} // namespace torvane
