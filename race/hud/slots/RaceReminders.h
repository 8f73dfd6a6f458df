#pragma once
#include "core/events/ScreenEvents.h"
#include "race/hud/slots/DriversPanelController.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

// Reminds a player of what he hasn't used yet: after his first race of the fast-forward, after the third of the map. He
// is also told how the picture is moved.
class RaceReminders : public Component {
public:
    void OnCreated() override;
    void OnFrame() override;
    void CallTutoZoom() { m_guide.HandleStep(PostTutorialManager::PostTutoStep::ZOOM); }
    OPERATIONS(CallTutoZoom)

    Ref<DriversPanelController> drivers;
    Ref<SceneObject> minimapRect;
    Ref<SceneObject> autoRaceButton;
    MEMBERS(drivers, minimapRect, autoRaceButton)

private:
    // One thing at a time.
    Routine Introduce();
    void Remind();
    bool RemindOf(SceneObject& control, const char* message);
    void EndReminder(const SceneObject& control);
    // The race can be seen from now on, and its controls a moment later.
    void HearTurnOffGridCam(const OnTurnOffGridCam&) {
        constexpr double kControlsTime = 0.6;
        CallLater("Begin", kControlsTime, [this] { StartRoutine(Introduce()); });
    }
    void HearTarget(const OnTargetSwitch&) { Remind(); }
    void HearTopView(const OnTopView&) { EndReminder(*minimapRect); }
    void HearNext(const OnNextButtonPressed&) { EndReminder(*autoRaceButton); }

    OnboardingGuide& m_guide = System<OnboardingGuide>();
    // What the reminder points at; one comes in each race, and he may leave it.
    Ref<SceneObject> m_reminded;
    bool m_isOpen = false;
    bool m_isRead = false;
};

} // namespace torvane
