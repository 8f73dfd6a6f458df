/*
 * Remembers whether the player is registered, in the settings, and which special events have
 * greeted him, in his record.
 */
#include "events/rules/EventWelcome.h"

#include "cards/rules/RewardClaims.h"
#include "engine/base/Contains.h"
#include "engine/platform/Settings.h"
#include "events/rules/EventMemory.h"
#include "player/record/UserService.h"

#include <algorithm>

namespace torvane::RacingEvents {
namespace {

constexpr const char* kRegistered = "EventRegistered";

std::vector<std::string>& Greeted() { return System<UserService>().Part<EventMemory>().specialEventWelcomePopupList; }

} // namespace

bool IsRegistered() { return System<Settings>().GetInt(kRegistered) == 1; }

void RegisterPlayer() {
    System<Settings>().SetInt(kRegistered, 1);
    System<Settings>().Save();
}

bool HasWelcomeGift(const std::string& eventId) { return !Contains(Greeted(), eventId); }

// The event's name is taken by value, because the callback refers to it across the wait.
Task<bool> ClaimWelcomeGift(std::string eventId, Rewards gift) {
    co_return co_await System<RewardClaims>().Claim(std::move(gift), [&eventId] {
        // Asked again within the claim, so of two that were started only one gets the gift.
        if (!HasWelcomeGift(eventId)) return false;
        Greeted().push_back(eventId);
        return true;
    });
}

} // namespace torvane::RacingEvents
