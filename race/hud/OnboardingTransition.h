#pragma once
#include "core/events/EventService.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

class CircuitPlate;

// Introduces each of the tutorial's races: which one it is, and where.
class OnboardingTransition : public Component {
public:
    void OnCreated() override;
    void InitUI();

    Ref<Image> fadeTransition;
    Ref<Label> textRace;
    MEMBERS(fadeTransition, textRace)

private:
    void HearStartDisplay(const OnQualifStartDisplay&);
    static bool IsFirstRace();
    static int GetRaceNumber() { return IsFirstRace() ? 1 : 3; }
    void UIAnimation(const CircuitPlate& place);
};

} // namespace torvane
