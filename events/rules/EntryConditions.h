#pragma once
#include "cards/items/Item.h"
#include "events/rules/RacingEvent.h"

namespace torvane::RacingEvents {

// With which everybody races there: the player's own car of the class that the event asks for, or the very car. Who has
// none sees the first of its kind. None where each team brings its own.
std::shared_ptr<Item> FindRequiredCar(const RacingEvent& event);

// Those that keep the player out.
std::vector<RacingEventCondition> FindUnmetConditions(const RacingEvent& event);

} // namespace torvane::RacingEvents
