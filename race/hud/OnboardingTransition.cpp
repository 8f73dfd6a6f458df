#include "race/hud/OnboardingTransition.h"

#include "core/content/RacingContent.h"
#include "core/kinds/TutorialState.h"
#include "core/locale/LocalizationHelpers.h"
#include "core/services/PlayerStatus.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "race/model/RaceModel.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(OnboardingTransition)

void OnboardingTransition::OnCreated() {
    System<EventService>().AddListener(*this, &OnboardingTransition::HearStartDisplay);
}

void OnboardingTransition::HearStartDisplay(const OnQualifStartDisplay&) {
    if (!System<PlayerStatus>().IsMainTutorialDone()) InitUI();
}

bool OnboardingTransition::IsFirstRace() {
    return System<PlayerStatus>().tutorialState < TutorialState::COLLECT_WELCOME_PACK;
}

void OnboardingTransition::InitUI() {
    const RacingContent& content = System<RacingContent>();
    const CircuitVO circuit = content.circuits.Get(System<RaceModel>().CircuitId);
    const CircuitDetailVO detail = content.circuitDetails.Get(circuit.CircuitDetailId);
    textRace->SetText(Format(LocalizationHelpers::Localize("Generic.Race"), Format("{0}/3", GetRaceNumber())));
    flag->picture = FlagPicture(detail.Location);
    // The first one begins with words of its own.
    if (IsFirstRace()) return;
    raceName->SetKey("RaceName." + detail.Name);
    UIAnimtion();
}

void OnboardingTransition::UIAnimtion() {
    constexpr float kShown = 5.5f;
    fadeTransition->color.a = 0.8f;
    Sequence fade(*this);
    fade.Wait(kShown).Append(FadeTo(*fadeTransition, 0, 1.5f));
    for (Graphic* part : std::initializer_list<Graphic*>{&*flag, &*textRace, &*raceName}) {
        part->color.a = 1;
        fade.Join(FadeTo(*part, 0, 2));
    }
}

} // namespace torvane
