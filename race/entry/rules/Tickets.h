/*
 * Declares the functions that make a ticket from each kind of race.
 */
#pragma once
#include "backend/client/records/DailyRaceData.h"
#include "race/entry/rules/RaceCategories.h"
#include "race/model/RaceTicket.h"

namespace torvane {

struct WeeklyEvent;

RaceTicket TicketForRanked(RaceMode mode, const GRCategoryInfo& category);
// The day's test drive, or another challenge of its kind.
RaceTicket TicketForChallenge(const ChallengeRaceStruct& race);
RaceTicket TicketForDaily(const DailyRaceData& race);
// The race must belong to the event: the ticket keeps a pointer to it and holds only the event
// alive.
RaceTicket TicketForEvent(const std::shared_ptr<const RacingEvents::RacingEvent>& event,
                          const RacingEvents::EventRace& race);
// The race is an index into the event's circuits, from 0.
RaceTicket TicketForWeeklyEvent(const WeeklyEvent& event, size_t race);

} // namespace torvane
