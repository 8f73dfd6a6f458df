/*
 * Answers two events: a wish opens the levels for XP and the leagues for any other type, while a
 * gain settles what it has brought.
 */
#include "progression/screens/ProgressionTracks.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(ProgressionTracks)

void ProgressionTracks::OnStarted() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &ProgressionTracks::HearWish);
    events.AddListener(*this, &ProgressionTracks::HearGain);
}

void ProgressionTracks::HearWish(const OnTrackWanted& wish) {
    (wish.type == EResourcesType::XP ? levels : leagues)->SetActive(true);
}

// Gained cups claim divisions at once, without waiting for the result; XP only orders missing
// buildings. Other types do nothing.
void ProgressionTracks::HearGain(const OnGaugeFilled& gain) {
    if (!System<UserService>().User.IsMainTutorialDone()) return;
    if (gain.type == EResourcesType::XP) m_claims.OrderMissingBuildings();
    if (gain.type == EResourcesType::Cups) Forget(m_claims.ClaimDivisions());
}

} // namespace torvane
