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

    Ref<Image> fadeTransition;
    Ref<Label> textRace;
    Ref<Label> raceName;
    Ref<Image> flag;
    MEMBERS(fadeTransition, textRace, raceName, flag)

private:
    void HearStartDisplay(const OnQualifStartDisplay&);
    static bool IsFirstRace();
    static int GetRaceNumber() { return IsFirstRace() ? 1 : 3; }
    void UIAnimtion();
};

} // namespace torvane
