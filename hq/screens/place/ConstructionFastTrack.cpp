/*
 * Builds the fast track request for a construction, with the building's name and picture, and
 * hands it to the popups.
 */
#include "hq/screens/place/ConstructionFastTrack.h"

#include "hq/rules/FastTrackPopup.h"
#include "hq/screens/BuildingLook.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

void OpenFastTrack(const TimedEvent& construction, std::function<void()> finished) {
    // The job's ItemID must hold the number of a building type; name and picture both depend on
    // it.
    const auto type = static_cast<BuildingType>(construction.ItemID);
    System<PopupController>().Open(FastTracking{.job = construction,
                                                .title = BuildingLook::Name(type),
                                                .picture = BuildingLook::Model(type),
                                                .finished = std::move(finished)});
}

} // namespace torvane
