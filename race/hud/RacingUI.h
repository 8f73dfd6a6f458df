#pragma once
#include "core/events/EventService.h"
#include "engine/ui/Canvas.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// The screen over the race. It shows its parts in their time; each of them hears for itself what happens.
class RacingUI : public Component {
public:
    void OnCreated() override;
    void OnLateFrame() override;

    // Until there is something to see.
    Ref<CanvasGroup> curtain;
    // From the first metres to the flag.
    Ref<CanvasGroup> canvas;
    // What the tutorial's first race brings later, or not at all.
    Ref<CanvasGroup> minimapCg;
    Ref<SceneObject> fastForwardButton;
    MEMBERS(curtain, canvas, minimapCg, fastForwardButton)

private:
    void OpenCurtain();
    void HearQualifStartDisplay(const OnQualifStartDisplay&) { OpenCurtain(); }
    // A tutorial race shows no practice.
    void HearQualificationFinished(const OnQualificationFinished&) { OpenCurtain(); }
    void HearTurnOffGridCam(const OnTurnOffGridCam&);
    void HearResults(const OnRaceResultPanelDisplay&);

    bool m_isOpen = false;
};

} // namespace torvane
