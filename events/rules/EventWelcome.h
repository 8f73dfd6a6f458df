#pragma once
#include "cards/rules/Reward.h"
#include "engine/scene/Task.h"

namespace torvane::RacingEvents {

// The player has entered an event on this device, or was told what they are.
bool IsRegistered();
void RegisterPlayer();

// A special event greets each player once.
bool HasWelcomeGift(const std::string& eventId);
// False when nothing has happened.
Task<bool> ClaimWelcomeGift(std::string eventId, Rewards gift);

} // namespace torvane::RacingEvents
