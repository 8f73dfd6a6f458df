#pragma once
#include "core/events/EventService.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// Introduces each of the tutorial's races: which one it is, and where.
class OnboardingTransition : public Component {
public:
    void OnCreated() override;
    void InitUI();

    Ref<Image> Onboarding_FadeTransition;
    Ref<Label> Onboarding_TextRace;
    Ref<Label> Onboarding_RaceName;
    Ref<Image> Onboarding_Flag;
    MEMBERS(Onboarding_FadeTransition, Onboarding_TextRace, Onboarding_RaceName, Onboarding_Flag)

private:
    void HearStartDisplay(const OnQualifStartDisplay&);
    static bool IsFirstRace();
    static int GetRaceNumber() { return IsFirstRace() ? 1 : 3; }
    void UIAnimtion();
};

} // namespace torvane
