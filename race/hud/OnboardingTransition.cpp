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
    EventService::Instance().AddListener(*this, &OnboardingTransition::HearStartDisplay);
}

void OnboardingTransition::HearStartDisplay(const OnQualifStartDisplay&) {
    if (!World::Current().System<PlayerStatus>().IsMainTutorialDone()) InitUI();
}

bool OnboardingTransition::IsFirstRace() {
    return World::Current().System<PlayerStatus>().tutorialState <
           static_cast<int>(TutorialState::COLLECT_WELCOME_PACK);
}

void OnboardingTransition::InitUI() {
    World& world = World::Current();
    const RacingContent& content = world.System<RacingContent>();
    const CircuitVO circuit = content.circuits.Get(world.System<RaceModel>().CircuitId);
    const CircuitDetailVO detail = content.circuitDetails.Get(circuit.CircuitDetailId);
    Onboarding_TextRace->SetText(
        Format(LocalizationHelpers::Localize("Generic.Race"), Format("{0}/3", GetRaceNumber())));
    Onboarding_Flag->picture = FlagPicture(detail.Location);
    // The first one begins with words of its own.
    if (IsFirstRace()) return;
    Onboarding_RaceName->SetKey("RaceName." + detail.Name);
    UIAnimtion();
}

void OnboardingTransition::UIAnimtion() {
    constexpr float kShown = 5.5f;
    Onboarding_FadeTransition->color.a = 0.8f;
    Sequence fade(*this);
    fade.Wait(kShown).Append(FadeTo(*Onboarding_FadeTransition, 0, 1.5f));
    for (Graphic* part :
         std::initializer_list<Graphic*>{&*Onboarding_Flag, &*Onboarding_TextRace, &*Onboarding_RaceName}) {
        part->color.a = 1;
        fade.Join(FadeTo(*part, 0, 2));
    }
}

} // namespace torvane
