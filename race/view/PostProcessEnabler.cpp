/*
 * Swaps the usual finish of the picture for an alternative one as race events come in. OnEnabled
 * chooses by the quality setting; after that the grid, the player's garage and his finish bring
 * the alternative, and the end of the grid camera or his way out of the pits takes it away.
 */
#include "race/view/PostProcessEnabler.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/ViewSettings.h"
#include "race/model/RaceModel.h"

namespace torvane {

COMPONENT(PostProcessEnabler)

namespace {

bool IsPlayers(int car) { return System<RaceModel>().race.IsPlayers(car); }

} // namespace

void PostProcessEnabler::OnCreated() {
    // Without an alternative, ShowAlternative would have no object to switch, so no event is
    // listened to.
    if (!alternativePostProcess) return;
    EventService& events = System<EventService>();
    events.AddListener(*this, &PostProcessEnabler::HearStartGrid);
    events.AddListener(*this, &PostProcessEnabler::HearTurnOffGridCam);
    events.AddListener(*this, &PostProcessEnabler::HearGarageEnter);
    events.AddListener(*this, &PostProcessEnabler::HearPitLaneExit);
    events.AddListener(*this, &PostProcessEnabler::HearRaceFinished);
}

void PostProcessEnabler::OnEnabled() { postProcess->SetActive(System<ViewSettings>().IsHighestQuality()); }

void PostProcessEnabler::ShowAlternative(bool isShown) {
    postProcess->SetActive(!isShown);
    alternativePostProcess->SetActive(isShown);
}

void PostProcessEnabler::HearGarageEnter(const OnPitStopGarageEnter& event) {
    if (IsPlayers(event.indexCar)) ShowAlternative(true);
}

void PostProcessEnabler::HearPitLaneExit(const OnPitLaneCamExitTrigger& event) {
    if (IsPlayers(event.indexCar)) ShowAlternative(false);
}

void PostProcessEnabler::HearRaceFinished(const OnRaceFinished& event) {
    // The car is checked first, so a rival's finish leaves the flag alone. The finish of the
    // player's second car switches nothing.
    if (IsPlayers(event.indexCar) && !std::exchange(m_isRaceFinished, true)) ShowAlternative(true);
}

} // namespace torvane
