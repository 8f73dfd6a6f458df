/*
 * Listens from its start for wishes to see a track and activates the object of the levels for XP,
 * of the leagues otherwise.
 */
#include "progression/screens/tracks/ProgressionTracks.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(ProgressionTracks)

void ProgressionTracks::OnStarted() { System<EventService>().AddListener(*this, &ProgressionTracks::HearWish); }

void ProgressionTracks::HearWish(const OnTrackWanted& wish) {
    (wish.type == EResourcesType::XP ? levels : leagues)->Object().SetActive(true);
}

} // namespace torvane
