#include "ui/common/PriceText.h"

namespace torvane {
namespace {

// A picture of its own colour would be lost on a bright button. Its tag is the text's end.
std::string TextFor(const Label& label, const Currency& price) {
    std::string text = AmountText(price);
    text.insert(text.rfind('>'), " color=#" + label.color.ToHex());
    return text;
}

} // namespace

void SetPrice(Label& label, const Currency& price) {
    price.Value > 0 ? label.SetText(TextFor(label, price)) : label.SetKey("Shop.Free");
}

void SetPrice(Label& label, std::string key, const Currency& price) {
    label.SetKey(std::move(key), TextFor(label, price));
}

} // namespace torvane
