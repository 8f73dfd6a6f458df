/*
 * Queues the weather popup behind the racing crew's one, a single time.
 */
#include "hq/screens/RacingCrewInformation.h"

#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(RacingCrewInformation)

void RacingCrewInformation::Init() {
    constexpr const char* kVisit = "HasSeenRacingCrew";
    constexpr int kFirst = 1;
    constexpr int kExplained = 3;
    Settings& settings = System<Settings>();
    // Any value but 1 ends here. Writing 3 below keeps later openings from queueing the weather
    // again.
    if (settings.GetInt(kVisit) != kFirst) return;
    settings.SetInt(kVisit, kExplained);
    System<PopupController>().AddPopupFirst("WeatherCondition");
}

} // namespace torvane
