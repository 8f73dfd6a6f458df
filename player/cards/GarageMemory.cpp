/*
 * Saves the worn liveries as a plain list without the cars, and finds each car again from its
 * livery's number on reading.
 */
#include "player/cards/GarageMemory.h"

#include "core/kinds/LiveryId.h"

namespace torvane {

JsonValue WornLiveries::WriteJson() const {
    JsonValue::Array liveries;
    for (const auto& [_, livery] : *this) liveries.emplace_back(livery);
    return liveries;
}

void WornLiveries::ReadFromJson(const JsonValue& json) {
    clear();
    if (json.IsNull()) return;
    for (const JsonValue& livery : json.AsArray()) {
        const auto id = livery.AsInteger<int32_t>();
        // The first livery listed for a car stays; try_emplace ignores later ones.
        try_emplace(CarOfLivery(id), id);
    }
}

} // namespace torvane
