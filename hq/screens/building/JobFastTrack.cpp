#include "hq/screens/building/JobFastTrack.h"

#include "engine/base/Texts.h"
#include "hq/rules/FastTrackPopup.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

void OpenJobFastTrack(const TimedEvent& job, const std::string& texts) {
    const Texts& all = System<Texts>();
    PopupRequest popup(FastTracking{
        .job = job, .title = all.Get(texts + ".FastTrackTitle"), .text = all.Get(texts + ".FastTrackText")});
    popup.layout = "FastTrackingResearch";
    System<PopupController>().Open(std::move(popup));
}

} // namespace torvane
