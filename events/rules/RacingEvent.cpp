/*
 * Builds a racing event from the backend's view of it and the content with the same name, and
 * answers questions about its points, races and fees. Parse fills in name, dates and kind before
 * it makes the races, because these depend on them. Scores start at zero and come in later through
 * ReadResults; points, open races and entry fees are then worked out from them at each call. The
 * races point back to their event, which therefore stays at one address.
 */
#include "events/rules/RacingEvent.h"

#include "core/content/RacingContent.h"
#include "engine/base/FindIn.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "events/rules/EventLooks.h"
#include "player/progress/LeagueUpService.h"
#include "player/time/RacePointTables.h"

#include <numeric>

namespace torvane::RacingEvents {
namespace {

constexpr int32_t kBestLapPoint = 1;

std::string NameOf(const RacingEventView& view) {
    if (view.allPhases.empty()) return {};
    const auto& rules = view.allPhases.front().rules;
    // The name is a rule of the first phase. Without phases or without that rule it is empty, and
    // Parse then looks for content with an empty name.
    const auto* name = FindIn(rules, "EventName", &RacingEventView::Rule::rule);
    return name ? name->value : std::string();
}

int32_t MostPoints(int32_t circuitId, bool hasBestLapPoint) {
    const bool isSprint = System<RacingContent>().circuits.Get(circuitId).IsSprint();
    return MostRacePoints(isSprint) + (hasBestLapPoint ? kBestLapPoint : 0);
}

RacingEvent::Kind KindOf(const RacingEvent& event) {
    // The name goes before the length, so a special event stays special however long it runs.
    // Otherwise more than 24 hours make a weekend event, and exactly 24 still a daily one.
    if (System<RacingEventSpecialSO>().Find(event.Name)) return RacingEvent::Kind::Special;
    const bool isLong = event.EndDate - event.StartDate > std::chrono::hours{24};
    return isLong ? RacingEvent::Kind::Weekend : RacingEvent::Kind::Daily;
}

std::vector<EventRace> MakeRaces(const RacingEvent& event, const RacingEventsContent& content) {
    const auto days = content.DaysUntilOpen(event.EndDate - event.StartDate);
    std::vector<EventRace> races;
    // The index also counts entries that are left out below. If entry 1 is incomplete, the next
    // race still has Index 2 and takes days[2], so records and opening days keep to the content's
    // order.
    for (size_t i = 0; i < content.races.size(); ++i) {
        const RaceData& entry = content.races[i];
        if (entry.Id.empty() || entry.EntryFeeCurrency.empty()) {
            Log::Error(Format("Race data of racing event {0} is missing mandatory field.s: {1}", event.Name,
                              ToJson(entry).Write()));
            continue;
        }
        EventRace race{.Id = entry.Id,
                       .Index = static_cast<int32_t>(i),
                       .CircuitId = entry.CircuitId,
                       .BestLapBonusPoint = entry.BestLapBonusPoint,
                       .fixedWeather = entry.FixedWeather,
                       .lapChangeNb = entry.LapChangeNb,
                       .MaxScore = MostPoints(entry.CircuitId, entry.BestLapBonusPoint),
                       .RetryFee = Currency(entry.EntryFee, entry.EntryFeeCurrency),
                       .RacingEvent = &event};
        // A race gets either points or a date, and IsOpen relies on that: a date, where there is
        // one, decides alone.
        if (content.unlockMode == UnlockMode::Points) {
            race.MinPointsToUnlock = entry.MinPointsToUnlock;
        } else {
            race.UnlockDate = event.StartDate + days[i];
        }
        races.push_back(std::move(race));
    }
    return races;
}

} // namespace

Currency EventRace::EntryFee() const {
    // A score of 0 counts as not yet tried, so a free first try that brought no points may be
    // repeated for free. The free fee keeps the currency of the retry fee.
    return RacingEvent->FirstTryFree && Score == 0 ? Currency(0, RetryFee.CurrencyType) : RetryFee;
}

bool EventRace::IsOpen(DateTime now) const {
    if (UnlockDate) return *UnlockDate <= now;
    // The points are those of the whole event, not of the race before. A race with neither a date
    // nor a number of points stays shut.
    return MinPointsToUnlock && RacingEvent->CurrentPoints() >= *MinPointsToUnlock;
}

std::shared_ptr<RacingEvent> RacingEvent::Parse(const RacingEventView& view,
                                                const std::vector<RacingEventsContent>& contents) {
    const std::string name = NameOf(view);
    const auto* content = FindIn(contents, name, &RacingEventsContent::_id);
    if (!content) return nullptr;
    // The constructor is private, so std::make_shared couldn't call it.
    std::shared_ptr<RacingEvent> event(new RacingEvent);
    event->Id = view.id;
    event->LeaderboardId = view.leaderboardId;
    event->Name = name;
    event->FirstTryFree = content->firstTryFree;
    std::chrono::seconds length{};
    for (const RacingEventView::Phase& phase : view.allPhases) length += std::chrono::seconds{phase.durationSeconds};
    // The view names just the end; the start is that minus the length of all phases. With phases
    // of 24 and 48 hours the event began 72 hours before endTime.
    event->StartDate = view.endTime - length;
    event->EndDate = view.endTime;
    event->kind = KindOf(*event);
    // The races keep a pointer to the object passed here, so it has to be the one on the heap that
    // is returned, not a local one.
    event->Races = MakeRaces(*event, *content);
    event->GlobalRewards = content->rewardsGlobal;
    event->League = System<LeagueUpService>().PlayerLeague();
    // The first one is that of the top league.
    const size_t place = static_cast<size_t>(event->League) - 1;
    // A league numbered 0 would wrap to the largest size_t above, which this bound turns away too.
    // LeagueReward then stays as it was made, empty of content.
    if (place < content->leagueRewards.size()) event->LeagueReward = content->leagueRewards[place];
    event->Conditions = content->Conditions;
    return event;
}

int32_t RacingEvent::CurrentPoints() const {
    return std::accumulate(Races.begin(), Races.end(), 0,
                           [](int32_t sum, const EventRace& race) { return sum + race.Score; });
}

int32_t RacingEvent::MaxPoints() const {
    return std::accumulate(Races.begin(), Races.end(), 0,
                           [](int32_t sum, const EventRace& race) { return sum + race.MaxScore; });
}

int32_t RacingEvent::CountScoredRaces() const {
    return static_cast<int32_t>(std::ranges::count_if(Races, [](const EventRace& race) { return race.Score > 0; }));
}

void RacingEvent::ReadResults(const EventRecordStruct& record) {
    for (EventRace& race : Races) {
        for (const EventRecordStruct::Race& driven : record.Races) {
            // Place and circuit must both agree. If the content now has another circuit at that
            // place, the old result isn't credited to it.
            if (driven.Index != race.Index || driven.CircuitId != race.CircuitId) continue;
            race.Score = driven.Score;
            race.Time = driven.Time;
        }
    }
}

} // namespace torvane::RacingEvents
