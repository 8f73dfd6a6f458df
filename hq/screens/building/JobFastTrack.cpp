/*
 * Opens the popup that offers to finish a job early, with the texts and the building's picture
 * chosen by the job.
 */
#include "hq/screens/building/JobFastTrack.h"

#include "engine/base/Texts.h"
#include "hq/rules/FastTrackPopup.h"
#include "hq/screens/BuildingLook.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

void OpenJobFastTrack(const TimedEvent& job, const std::string& texts) {
    const Texts& all = System<Texts>();
    // Whatever isn't recycling gets the research building.
    const BuildingType place = job.EventID == TimedEvent::kRecycling ? BuildingType::RECYCLING : BuildingType::RESEARCH;
    // `texts` is the front part of the keys: "Area" leads to "Area.FastTrackTitle" and
    // "Area.FastTrackText".
    PopupRequest popup(FastTracking{.job = job,
                                    .title = all.Get(texts + ".FastTrackTitle"),
                                    .text = all.Get(texts + ".FastTrackText"),
                                    .picture = BuildingLook::Model(place)});
    // Recycling uses this layout too.
    popup.layout = "FastTrackingResearch";
    System<PopupController>().Open(std::move(popup));
}

} // namespace torvane
