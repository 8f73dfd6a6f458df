#include "race/view/cameras/CameraQualifUI.h"

#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "player/races/RaceMemory.h"
#include "player/record/UserService.h"
#include "race/model/RaceModel.h"
#include "ui/common/CircuitPlate.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

COMPONENT(CameraQualifUI)

namespace {

constexpr double kIntroduced = 2;

} // namespace

void CameraQualifUI::OnCreated() {
    canvasGroup->alpha = 0;
    System<EventService>().AddListener(*this, &CameraQualifUI::HearStartDisplay);
    System<EventService>().AddListener(*this, &CameraQualifUI::HearResults);
}

// The tutorial has words of its own.
void CameraQualifUI::HearStartDisplay(const OnQualifStartDisplay&) {
    if (!System<PlayerStatus>().IsMainTutorialDone()) return;
    Object().Get<CircuitPlate>()->Show(System<RaceModel>().Circuit());
    if (System<UserService>().Part<RaceMemory>().TotalRaceCompeted == 1) {
        CallLater("Introduction", kIntroduced, [] { System<OnboardingGuide>().ShowMessage("QUALIFYING_INTRO"); });
    }
    Sequence(*this).Wait(1).Append(FadeTo(*canvasGroup, 1, 1)).Wait(3).Append(FadeTo(*canvasGroup, 0, 1));
}

// They may come early, when the player skips the lap: there is nothing left to watch.
void CameraQualifUI::HearResults(const OnQualifResults&) {
    CancelAllCalls();
    Object().SetActive(false);
}

} // namespace torvane
