#pragma once
#include "engine/base/JsonValue.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <map>
#include <vector>

namespace torvane {

// The livery that each car wears. The document has them as a list; a livery's number begins with that of its car.
struct WornLiveries : std::map<int32_t, int32_t> {
    using map::map;

    JsonValue WriteJson() const;
    void ReadFromJson(const JsonValue& json);
};

// What the player's document keeps of his cars.
struct GarageMemory {
    std::vector<int32_t> PurchasedCars;
    std::vector<int32_t> OwnedLiveries;
    WornLiveries UsedLiveries;
    // By category; 0 for none.
    std::vector<int32_t> PayToPlayCars;
    std::vector<int32_t> JokersPerCarCategory;
    std::vector<int32_t> CarsInReserve;
    int32_t LastCarUsed = 0;
    MEMBERS(PurchasedCars, OwnedLiveries, UsedLiveries, PayToPlayCars, JokersPerCarCategory, CarsInReserve, LastCarUsed)
};

} // namespace torvane
