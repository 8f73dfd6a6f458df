#include "ui/common/PriceText.h"

namespace torvane {

void SetPrice(Label& label, const Currency& price) {
    if (price.Value <= 0) return label.SetKey("Shop.Free");
    // A picture of its own colour would be lost on a bright button. Its tag is the text's end.
    std::string text = AmountText(price);
    text.insert(text.rfind('>'), " color=#" + label.color.ToHex());
    label.SetText(std::move(text));
}

} // namespace torvane
