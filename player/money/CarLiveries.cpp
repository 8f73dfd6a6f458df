/*
 * Derives a livery's status from the player's garage and the catalogue of cars, and looks at the
 * recorded offers last.
 */
#include "player/money/CarLiveries.h"

#include "core/content/RacingContent.h"
#include "core/kinds/LiveryId.h"
#include "engine/base/Contains.h"
#include "player/cards/GarageMemory.h"

namespace torvane {

CarLiveryUnlockStatus CarLiveries::GetAvailableCarLivery(int32_t liveryID) const {
    const std::vector<int32_t>& owned = m_player.Part<GarageMemory>().OwnedLiveries;
    // Each car comes with its first one.
    const CarModel& cars = System<RacingContent>().cars;
    const int32_t car = CarOfLivery(liveryID);
    // An unknown car has an empty list, so its livery can't be a standard one but may still be
    // owned or offered.
    const std::vector<int32_t> liveries = cars.Exists(car) ? cars.Get(car).Liveries : std::vector<int32_t>();
    const bool isStandard = !liveries.empty() && liveries.front() == liveryID;
    if (isStandard || Contains(owned, liveryID)) return CarLiveryUnlockStatus::OWNED;
    const auto offered = m_offered.find(liveryID);
    return offered == m_offered.end() ? CarLiveryUnlockStatus::UNAVAILABLE : offered->second;
}

} // namespace torvane
