#pragma once
#include "cards/rules/Reward.h"
#include "engine/scene/Task.h"
#include "player/time/TodaysGift.h"

namespace torvane {

// The calendar has a gift for each day on which the player comes. It stands in for the prize wheel: both give the day's
// only gift.

// Where today stands in the week. Throws for a week that has no such day.
size_t PlaceOfToday(const CalendarWeek& week);
// What it owes him today.
Rewards GiftsOfToday(const CalendarWeek& week);
bool HasCalendarGift();
// All of today's, once. False when nothing has happened.
Task<bool> ClaimCalendarGift();

} // namespace torvane
