/*
 * Writes the formatted number, a no-break space and the tag of the currency's picture.
 */
#include "core/locale/AmountText.h"

#include "core/locale/LocalizationHelpers.h"

namespace torvane {

std::string AmountText(const Currency& amount) {
    return LocalizationHelpers::GetNumberFormated(int64_t{amount.Value}) +
           "\u00A0<sprite name=" + std::string(amount.TextIconId()) + ">";
}

} // namespace torvane
