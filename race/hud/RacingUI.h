#pragma once
#include "core/events/EventService.h"
#include "engine/ui/Canvas.h"
#include "race/model/RaceFlowEvents.h"
#include "ui/common/home/MessageBoxController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

// The screen over the race. It shows its parts in their time; each of them hears for itself what happens.
class RacingUI : public Component {
public:
    void OnCreated() override;
    void OnLateFrame() override;

    void CloseMessageBox();
    void OpenPopup(const std::string& layout) { System<PopupController>().Open(layout); }

    // Until there is something to see.
    Ref<CanvasGroup> curtain;
    // From the first metres to the flag. What leads the cars comes with the view of them.
    Ref<CanvasGroup> canvas;
    std::vector<Ref<CanvasGroup>> driversParts;
    // What the tutorial's first race brings later, or not at all.
    Ref<CanvasGroup> minimapCg;
    Ref<SceneObject> fastForwardButton;
    // Small boxes at the upper edge and above the drivers.
    Ref<MessageBoxController> topMessageBox;
    Ref<MessageBoxController> bottomMessageBox;
    MEMBERS(curtain, canvas, driversParts, minimapCg, fastForwardButton, topMessageBox, bottomMessageBox)
    OPERATIONS(CloseMessageBox, OpenPopup)

private:
    void OpenCurtain();
    static void Show(CanvasGroup& part);
    void HearQualifStartDisplay(const OnQualifStartDisplay&) { OpenCurtain(); }
    // A tutorial race shows no practice.
    void HearQualificationFinished(const OnQualificationFinished&) { OpenCurtain(); }
    void HearStartGridSwitch(const OnStartGridSwitch&);
    void HearTurnOffGridCam(const OnTurnOffGridCam&);
    void HearResults(const OnRaceResultPanelDisplay&);

    bool m_isOpen = false;
};

} // namespace torvane
