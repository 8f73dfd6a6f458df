#pragma once
#include "engine/base/Color.h"
#include "engine/scene/Picture.h"
#include "engine/ui/Label.h"
#include "events/rules/RacingEvent.h"

namespace torvane {

// How a racing event looks: with pictures of its own, or with those of its kind.

// As wide as the screen. It takes much memory: whoever shows it lets go of it afterwards.
std::shared_ptr<const Picture> EventScenery(const RacingEvents::RacingEvent& event);
// The same for a tile or a banner.
std::shared_ptr<const Picture> EventTilePicture(const RacingEvents::RacingEvent& event);
// Its name, in its own colour. A daily event goes by its car instead.
void ShowEventName(const RacingEvents::RacingEvent& event, Label& label);
Color EventColor(const RacingEvents::RacingEvent& event);
// Its first and its last day, behind a clock.
std::string EventDates(const RacingEvents::RacingEvent& event);

} // namespace torvane
