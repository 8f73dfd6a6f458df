#include "backend/client/records/LiveryPricesStruct.h"

#include <cmath>

namespace torvane {

int32_t PriceData::DiscountPercent() const { return static_cast<int32_t>(std::lround(Discount * 100)); }

void LiveryDiscounts::ReadFromJson(const JsonValue& json) {
    entries.clear();
    for (const auto& [id, price] : json.AsObject()) {
        entries.emplace_back(JsonValue::Parse(id).AsInteger<int32_t>(), FromJson<PriceData>(price));
    }
}

JsonValue LiveryDiscounts::WriteJson() const {
    JsonValue::Object members;
    for (const auto& [id, price] : entries) members.emplace_back(std::to_string(id), ToJson(price));
    return members;
}

} // namespace torvane
