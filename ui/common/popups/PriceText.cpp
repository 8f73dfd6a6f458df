#include "ui/common/popups/PriceText.h"

#include "core/locale/LocalizationHelpers.h"

namespace torvane {

std::string AmountText(const Currency& amount) {
    return LocalizationHelpers::GetNumberFormated(static_cast<int64_t>(amount.Value)) +
           " <sprite name=" + std::string(amount.TextIconId()) + ">";
}

void SetPrice(Label& label, const Currency& price) {
    if (price.Value <= 0) return label.SetKey("Shop.Free");
    // A picture of its own colour would be lost on a bright button.
    std::string text = AmountText(price);
    text.insert(text.size() - 1, " color=#" + label.color.ToHex());
    label.SetText(std::move(text));
}

} // namespace torvane
