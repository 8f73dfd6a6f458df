/*
 * Fills the card with the circuit and the race's number when the qualifying display starts, as
 * long as the main tutorial isn't done. For a later race it also makes the texts visible and fades
 * everything out again; in the first race their colours are left as they are.
 */
#include "race/hud/OnboardingTransition.h"

#include "core/kinds/TutorialState.h"
#include "core/locale/LocalizationHelpers.h"
#include "core/services/PlayerStatus.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "race/model/RaceModel.h"
#include "ui/common/CircuitPlate.h"

namespace torvane {

COMPONENT(OnboardingTransition)

void OnboardingTransition::OnCreated() {
    System<EventService>().AddListener(*this, &OnboardingTransition::HearStartDisplay);
}

void OnboardingTransition::HearStartDisplay(const OnQualifStartDisplay&) {
    if (!System<PlayerStatus>().IsMainTutorialDone()) InitUI();
}

bool OnboardingTransition::IsFirstRace() {
    // The order of the tutorial's steps decides: all before COLLECT_WELCOME_PACK count as race 1,
    // that step and later ones as race 3.
    return System<PlayerStatus>().tutorialState < TutorialState::COLLECT_WELCOME_PACK;
}

void OnboardingTransition::InitUI() {
    CircuitPlate& place = *Object().Get<CircuitPlate>();
    place.Show(System<RaceModel>().Circuit());
    textRace->SetText(Format(LocalizationHelpers::Localize("Generic.Race"), Format("{0}/3", GetRaceNumber())));
    // The first one begins with words of its own.
    if (!IsFirstRace()) UIAnimation(place);
}

void OnboardingTransition::UIAnimation(const CircuitPlate& place) {
    constexpr float kShown = 5.5f;
    fadeTransition->color.a = 0.8f;
    Sequence fade(*this);
    // The parts fade together with the background: it is gone after 5.5 + 1.5 = 7 seconds, they
    // after 5.5 + 2 = 7.5.
    fade.Wait(kShown).Append(FadeTo(*fadeTransition, 0, 1.5f));
    for (Graphic* part : std::initializer_list<Graphic*>{&*place.flag, &*textRace, &*place.place}) {
        part->color.a = 1;
        fade.Join(FadeTo(*part, 0, 2));
    }
}

} // namespace torvane
