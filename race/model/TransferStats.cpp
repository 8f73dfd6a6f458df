/*
 * Converts cards and their upgrades into the numbers that the race calculates with. For cars and
 * drivers the kind of the card is checked first, then its stats are joined with the upgrades and
 * multiplied by the league's bonus. The crew has no card of its own here and no bonus: its values
 * are plain totals over the upgrades.
 */
#include "race/model/TransferStats.h"

#include "cards/items/CarInventory.h"
#include "cards/items/DriverInventory.h"
#include "cards/items/StatOf.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Log.h"

namespace torvane {

namespace {

// A missing card and one of the wrong kind are logged differently, but both give false, so callers
// may dereference the card only after true.
bool IsOfKind(const Item* item, InventoryItem kind) {
    const std::string name(EnumName(kind));
    if (!item) {
        Log::Warning("No card for a " + name + " of the race");
    } else if (item->ItemType() != kind) {
        Log::Warning("A " + std::string(EnumName(item->ItemType())) + " card races as a " + name);
    }
    return item && item->ItemType() == kind;
}

// Half of what the car's ceiling leaves above its own stats counts as the whole scale.
float GenerateReliability(const Item& car, float reliability) {
    const float ceiling = StatOf(car, "PIMax");
    // Without a ceiling there is no scale to measure on.
    if (ceiling == 0) return 0;
    const int own = car.GetSpecialCarStat(CAR_STAT::RELIABILITY);
    const int sum = own + car.GetSpecialCarStat(CAR_STAT::ACCELERATION) + car.GetSpecialCarStat(CAR_STAT::TOP_SPEED) +
                    car.GetSpecialCarStat(CAR_STAT::HANDLING);
    // With a ceiling of 100 and own stats of 60 in sum, the reach is 20. If 10 of those 60 are
    // reliability and the car now has 20, it has gained 10 of 20, which gives 50.
    const float reach = (ceiling - static_cast<float>(sum)) / 2;
    // A car whose own stats already add up to the ceiling has a reach of 0, and the division must
    // not happen.
    return reach == 0 ? 0 : 100 * std::clamp((reliability - static_cast<float>(own)) / reach, 0.0f, 1.0f);
}

} // namespace

std::optional<TransferCarStats> TransferCarStats::GenerateCarStats(const Item* carItem, const ItemList& upgrades,
                                                                   float bonus, const TuningValues& tuning) {
    if (!IsOfKind(carItem, InventoryItem::CAR)) return std::nullopt;
    const CarInventory::CarStats stats = CarInventory::BuildCarStats(*carItem, upgrades);
    // The bonus scales the stat before it is mapped to the range from base to max, so it doesn't
    // multiply the resulting torque or drag itself.
    const auto value = [&](int stat, float base, float max) {
        return ValueForStat(static_cast<float>(stat) * bonus, tuning.maxStat, base, max);
    };
    return TransferCarStats{
        .Torque = value(stats.acceleration, tuning.baseTorque, tuning.maxTorque),
        .CorneringStiffness = tuning.baseCorneringStiffness,
        .AeroDrag = value(stats.topSpeed, tuning.baseAeroDrag, tuning.maxAeroDrag),
        .Reliability = GenerateReliability(*carItem, static_cast<float>(stats.reliability) * bonus),
        .CornerSpeedBonus = value(stats.handling, tuning.baseCornerSpeedBonus, tuning.maxCornerSpeedBonus)};
}

std::optional<TransferDriverStats> TransferDriverStats::GenerateDriverStats(const Item* driver,
                                                                            const ItemList& upgrades, float bonus) {
    if (!IsOfKind(driver, InventoryItem::DRIVER)) return std::nullopt;
    // The bonus applies to the card's stat and the upgrades together: 40 and 5 with a bonus of 1.1
    // give 49.5. The names are the keys by which the upgrades are searched, so they must match the
    // card data and not the fields here.
    const auto skill = [&](DRIVER_STAT stat, std::string_view name) {
        return (static_cast<float>(driver->GetSpecialDriverStat(stat)) +
                DriverInventory::GetTotalBonus(upgrades, name, driver->Slot)) *
               bonus;
    };
    return TransferDriverStats{.Velocity = skill(DRIVER_STAT::VELOCITY, "Velocity"),
                               .Overtaking = skill(DRIVER_STAT::OVERTAKING, "Overtaking"),
                               .Defending = skill(DRIVER_STAT::DEFENDING, "Defending"),
                               .TireManagement = skill(DRIVER_STAT::TIRE_MANAGEMENT, "Tire_Management")};
}

TransferCrewStats::TransferCrewStats(const ItemList& upgrades) {
    const auto total = [&](std::string_view name) {
        return DriverInventory::GetTotalBonus(upgrades, name, DriverInventory::kCrew);
    };
    PitstopReduction = total("Pit_Stop_Time");
    CarSetup = total("Car_Setup");
    DataAccuracy = total("Data_Accuracy");
    Meteorology = total("Weather_Forecast");
}

} // namespace torvane
