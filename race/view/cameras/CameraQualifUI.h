#pragma once
#include "core/events/EventService.h"
#include "engine/ui/Canvas.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// Says for a moment where the race takes place, once the track is seen and until the lap's results are.
class CameraQualifUI : public Component {
public:
    void OnCreated() override;

    Ref<CanvasGroup> canvasGroup;
    MEMBERS(canvasGroup)

private:
    void HearStartDisplay(const OnQualifStartDisplay&);
    void HearResults(const OnQualifResults&);
};

} // namespace torvane
