/*
 * Keeps the player's best scores and times in his record and exchanges them with his line on the
 * event's board. NoteResult and TakeFromBoard both get their record from RecordOf and change it
 * through Improve, so a worse result can't replace a better one. MakeStatistics and TakeFromBoard
 * share NameOf, so what one writes the other can read.
 */
#include "events/rules/EventRecords.h"

#include "engine/base/FindIn.h"
#include "engine/base/Format.h"
#include "engine/base/ParseNumber.h"
#include "player/record/UserService.h"

#include <numeric>

namespace torvane::RacingEvents {
namespace {

using Race = EventRecordStruct::Race;

std::vector<EventRecordStruct>& Records() { return System<UserService>().Part<EventMemory>().EventRecords; }

EventRecordStruct& RecordOf(const RacingEvent& event) {
    constexpr size_t kKept = 10;
    if (EventRecordStruct* known = FindRecord(event.Id)) return *known;
    std::vector<EventRecordStruct>& records = Records();
    // New records go to the end, so the first is the oldest. The others move up, so a reference
    // from an earlier call mustn't be used after this.
    if (records.size() >= kKept) records.erase(records.begin());
    EventRecordStruct& record = records.emplace_back();
    record.EventId = event.Id;
    record.EndDate = event.EndDate;
    for (const EventRace& race : event.Races) record.Races.push_back({race.CircuitId, race.Index});
    return record;
}

void Improve(Race& race, int32_t score, int32_t time) {
    race.Score = std::max(race.Score, score);
    // 0 means no time yet, and a plain minimum would keep it for good. From 0, 61000 is taken,
    // then 60500 replaces it, and another 0 changes nothing.
    if (time > 0) race.Time = race.Time == 0 ? time : std::min(race.Time, time);
}

std::string NameOf(const Race& race, std::string_view what) {
    // Circuit 12 at index 0 gives "12-score-0".
    return Format("{0}-{1}-{2}", race.CircuitId, what, race.Index);
}

} // namespace

EventRecordStruct* FindRecord(const std::string& eventId) {
    return FindIn(Records(), eventId, &EventRecordStruct::EventId);
}

int32_t PointsOf(const EventRecordStruct& record) {
    return std::accumulate(record.Races.begin(), record.Races.end(), 0,
                           [](int32_t sum, const Race& race) { return sum + race.Score; });
}

void NoteResult(const RacingEvent& event, const EventRace& race, int32_t score, int32_t time) {
    EventRecordStruct& record = RecordOf(event);
    // It has more to tell than at his last visit.
    record.IsClosed = false;
    for (Race& noted : record.Races) {
        if (noted.Index == race.Index && noted.CircuitId == race.CircuitId) {
            // A score of 30 where MaxScore is 25 is noted as 25.
            Improve(noted, std::min(score, race.MaxScore), time);
        }
    }
}

std::map<std::string, std::string> MakeStatistics(const EventRecordStruct& record) {
    const User& user = System<UserService>().User;
    std::map<std::string, std::string> stats{{"UserName", user.username},
                                             {"Flag", user.selectedFlag},
                                             {"Vip", user.IsVipSubscriptionActive() ? "true" : "false"}};
    int64_t total = 0;
    for (const Race& race : record.Races) {
        stats[NameOf(race, "score")] = std::to_string(race.Score);
        stats[NameOf(race, "time")] = std::to_string(race.Time);
        total += race.Time;
    }
    stats["TotalTime"] = std::to_string(total);
    return stats;
}

void TakeFromBoard(const RacingEvent& event, const RankEntry& line, int32_t paidPoints) {
    // Has to come before RecordOf, which would make an empty record and might drop the oldest for
    // it.
    if (line.rank == 0) return;
    // Asked first, because after RecordOf there is always a record.
    const bool isNew = !FindRecord(event.Id);
    EventRecordStruct& record = RecordOf(event);
    if (isNew) record.PaidPoints = paidPoints;
    for (Race& race : record.Races) {
        // A missing or unreadable statistic counts as 0, which betters nothing.
        Improve(race, ParseNumber(line.Stat(NameOf(race, "score"))).value_or(0),
                ParseNumber(line.Stat(NameOf(race, "time"))).value_or(0));
    }
}

} // namespace torvane::RacingEvents
