#pragma once
#include "race/hud/slots/DriversPanelController.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

// Points at what a player in his first leagues could do now: push a healthy car, boost past the one ahead, and spare an
// engine that runs hot.
class DriverPrompts : public Component {
public:
    void OnCreated() override;
    void OnFrame() override;

    Ref<DriversPanelController> drivers;
    MEMBERS(drivers)

private:
    struct Prompt {
        // Seconds for which the car could have been pushed.
        float safeTime = 0;
        bool isPushShown = false;
        double pushShownAt = 0;
        bool isPreserveShown = false;
        // It would bring him past the car ahead.
        bool isBoostAdvised = false;
        // When the boost was lifted; negative while it isn't.
        double boostShownAt = -1;
    };

    // He has been told all of it in higher leagues.
    static bool IsBeginner(int mostLeaguePoints);
    bool MayHint() const;
    // In the last metres it will do.
    bool IsEngineInDanger(const DriverSlot& slot) const;
    void PromptPush(const DriverSlot& slot, Prompt& prompt, float delta);
    void HidePush(const DriverSlot& slot, Prompt& prompt);
    void PromptBoost(const DriverSlot& slot, Prompt& prompt);
    bool IsBoostHintOver(const DriverSlot& slot, const Prompt& prompt) const;
    void HideBoost(const DriverSlot& slot, Prompt& prompt);
    void PromptEngine(DriverSlot& slot, Prompt& prompt);
    void PromptPreserve(const DriverSlot& slot, Prompt& prompt);
    void HearBoostAdvice(const OnShouldHighlightBoost& event);

    RaceModel& m_model = System<RaceModel>();
    OnboardingGuide& m_guide = System<OnboardingGuide>();
    std::array<Prompt, 2> m_prompts;
    int m_pushes = 0;
    double m_lastBoostEnd = -100;
    bool m_isEngineShown = false;
    // While he reads that its engine runs hot.
    Ref<DriverSlot> m_warned;
};

} // namespace torvane
