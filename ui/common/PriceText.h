#pragma once
#include "core/locale/AmountText.h"
#include "engine/ui/Label.h"

namespace torvane {

// "130" and the currency's picture in the label's colour, or the word for free.
void SetPrice(Label& label, const Currency& price);
// The same inside of a text.
void SetPrice(Label& label, std::string key, const Currency& price);

} // namespace torvane
