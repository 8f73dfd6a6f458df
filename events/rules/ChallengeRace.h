#pragma once
#include "backend/client/records/ChallengeRaceStruct.h"
#include "backend/client/records/DailyRaceData.h"
#include "cards/rules/Reward.h"
#include "engine/scene/Task.h"

namespace torvane {

// A race with an objective, and a prize for reaching it: the day's test drive, and each daily race that the player
// enters.
using ChallengeRace = ChallengeRaceStruct;

// Subscribers race for more on some days.
bool HasVipLook();
// What winning it brings, with that look or without.
Reward RewardOf(const ChallengeRace& race, bool hasVipLook = HasVipLook());
// A featured one lends it.
bool HasCorrectCar(const ChallengeRace& race);
// What each try costs.
Currency FeeOf(const ChallengeRace& race);

// One of the day's races: what wins it, what that brings, and its car, which is lent.
ChallengeRace ChallengeOf(const DailyRaceData& race);

// Pays the prize of a won test drive, once. False when nothing has happened.
Task<bool> ClaimTestDrive();

} // namespace torvane
