#pragma once
#include "core/events/ScreenEvents.h"
#include "race/hud/slots/DriversPanelController.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

// Points at what a player in his first leagues could do now: push a healthy car, boost past the one ahead, spare an
// engine that runs hot, and use the map and the fast-forward at all.
class DriverPrompts : public Component {
public:
    void OnCreated() override;
    void OnFrame() override;
    // Tells how the picture is moved.
    void CallTutoZoom() { m_guide.HandleStep(PostTutorialManager::PostTutoStep::ZOOM); }
    OPERATIONS(CallTutoZoom)

    Ref<DriversPanelController> drivers;
    Ref<SceneObject> minimapRect;
    Ref<SceneObject> autoRaceButton;
    // Lies over the controls while it is open.
    Ref<SceneObject> raceOptions;
    MEMBERS(drivers, minimapRect, autoRaceButton, raceOptions)

private:
    struct Prompt {
        // Seconds for which the car could have been pushed.
        float safeTime = 0;
        bool isPushShown = false;
        double pushShownAt = 0;
        bool isPreserveShown = false;
        // When the boost was lifted; negative while it isn't.
        double boostShownAt = -1;
    };

    // He has been told all of it in higher leagues.
    static bool IsBeginner(int mostLeaguePoints);
    bool IsFreeToShow(const DriverSlot& slot) const;
    void PromptPush(const DriverSlot& slot, Prompt& prompt, float delta);
    void HidePush(const DriverSlot& slot, Prompt& prompt);
    void PromptBoost(const DriverSlot& slot, Prompt& prompt);
    void HideBoost(const DriverSlot& slot, Prompt& prompt);
    void PromptEngine(DriverSlot& slot, Prompt& prompt);
    void PromptPreserve(const DriverSlot& slot, Prompt& prompt);
    void PutBack(SceneObject& control);
    void Remind();
    void RemindOf(SceneObject& control, const char* message);
    void HearBoostAdvice(const OnShouldHighlightBoost& event);
    void HearBoost(const OnBoostConfirmed& event);
    // The race can be seen from now on, and its controls a moment later.
    void HearTurnOffGridCam(const OnTurnOffGridCam&) {
        constexpr double kControlsTime = 0.6;
        CallLater("Begin", kControlsTime, [this] {
            Remind();
            StartRoutine(IntroduceZoom());
        });
    }
    // One thing at a time.
    Routine IntroduceZoom() {
        co_await Until([this] { return !m_guide.IsLifting(); });
        CallTutoZoom();
    }
    void HearTarget(const OnTargetSwitch&) { Remind(); }
    void HearTopView(const OnTopView&) { EndReminder(*minimapRect); }
    void HearNext(const OnNextButtonPressed&) { EndReminder(*autoRaceButton); }
    void EndReminder(SceneObject& control);

    RaceModel& m_model = System<RaceModel>();
    OnboardingGuide& m_guide = System<OnboardingGuide>();
    std::array<Prompt, 2> m_prompts;
    int m_pushes = 0;
    double m_lastBoostEnd = -100;
    bool m_isEngineShown = false;
    // While he reads that its engine runs hot.
    Ref<DriverSlot> m_warned;
    // What the reminder points at; one comes in each race, and he may leave it.
    Ref<SceneObject> m_reminded;
    bool m_isReminderOpen = false;
    bool m_isReminderRead = false;
};

} // namespace torvane
