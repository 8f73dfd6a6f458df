/*
 * Brings the listed gauges up to date when the object is enabled, and half a second after news of
 * cards, buildings or slots. News that comes while an update is pending adds none and doesn't
 * delay it: two upgrades 0.3 seconds apart lead to one update, 0.5 seconds after the first.
 */
#include "hq/screens/building/FacilitiesProgressionUi.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "player/PlayerEvents.h"

namespace torvane {

COMPONENT(FacilitiesProgressionUi, "Rectangle")

void FacilitiesProgressionUi::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &FacilitiesProgressionUi::HearChange<OnCardPlacementDone>);
    events.AddListener(*this, &FacilitiesProgressionUi::HearChange<OnCardUpgraded>);
    events.AddListener(*this, &FacilitiesProgressionUi::HearChange<OnBuildingFinished>);
    events.AddListener(*this, &FacilitiesProgressionUi::HearChange<OnSlotPurchased>);
}

void FacilitiesProgressionUi::UpdateProgression() {
    for (const auto& building : buildingProgs) building->UpdateProgress();
}

} // namespace torvane
