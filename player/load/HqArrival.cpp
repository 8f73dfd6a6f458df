/*
 * Answers each scene-loaded event: it announces the arrival, catches up trade tokens, asks for the
 * race reward and the inventory panel, and marks loading as finished last.
 */
#include "player/load/HqArrival.h"

#include "core/events/EventService.h"
#include "core/services/ILoadingService.h"
#include "player/PlayerEvents.h"
#include "player/time/SeasonMemory.h"

namespace torvane {

HqArrival::HqArrival() { System<EventService>().AddLastingListener(*this, &HqArrival::Handle); }

void HqArrival::Handle(const OnSceneLoadedEvent&) {
    // Reads the old flag and sets it in one step, so a second arrival isn't a first one.
    const bool isFirst = !std::exchange(m_player.FirstTimeLoadExecuted, true);
    EventService::Raise(OnPlayerArrived{isFirst, m_player.Part<SeasonMemory>().NewSeason});
    m_tokens.CatchUpTokens();
    if (m_player.User.IsMainTutorialDone()) Forget(m_friends.UpdateFriends());
    EventService::Raise(InitiateRaceReward{});
    EventService::Raise(InitiateInventoryPanel{});
    System<ILoadingService>().FinishedLoading = true;
}

} // namespace torvane
