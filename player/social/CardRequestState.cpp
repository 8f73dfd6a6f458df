/*
 * Clears SelectingCardProcess on any of four events, all through the one End template; nothing
 * here sets it, so whoever starts a pick has to.
 */
#include "player/social/CardRequestState.h"

#include "core/events/EventService.h"

namespace torvane {

CardRequestState::CardRequestState() {
    EventService& events = System<EventService>();
    events.AddLastingListener(*this, &CardRequestState::End<OnHQScenesLoaded>);
    events.AddLastingListener(*this, &CardRequestState::End<OnLeaderboardsLoaded>);
    events.AddLastingListener(*this, &CardRequestState::End<OnBuildingTapped>);
    events.AddLastingListener(*this, &CardRequestState::End<OnReserveTapped>);
}

} // namespace torvane
