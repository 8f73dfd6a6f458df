#include "backend/client/records/LiveryPricesStruct.h"

namespace torvane {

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
