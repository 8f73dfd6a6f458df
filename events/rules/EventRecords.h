#pragma once
#include "backend/client/records/RankEntry.h"
#include "events/rules/RacingEvent.h"

namespace torvane::RacingEvents {

// What the player's record knows of his events.

// None when he hasn't driven there.
EventRecordStruct* FindRecord(const std::string& eventId);
int32_t PointsOf(const EventRecordStruct& record);
// The best score and the best time, each for itself.
void NoteResult(const RacingEvent& event, const EventRace& race, int32_t score, int32_t time);

// The statistics of his line on the event's board, with all races of the event.
std::map<std::string, std::string> MakeStatistics(const EventRecordStruct& record);
// Takes from his line on the board what is better there. `paidPoints`: for a record that there wasn't yet.
void TakeFromBoard(const RacingEvent& event, const RankEntry& line, int32_t paidPoints);

} // namespace torvane::RacingEvents
