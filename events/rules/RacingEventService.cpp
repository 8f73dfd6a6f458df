/*
 * Keeps the running events, the last finished one and the next date, and brings the player's
 * record, the leaderboard and the backend into line. An arrival starts Load, which asks for
 * everything, replaces the old events, tells listeners, and then waits for the next begin or end
 * to load again. A new result goes into the record first and to the backend afterwards, and a
 * score that was taken leads to another Load. Claims are checked against the record's PaidPoints,
 * so that points are paid once.
 */
#include "events/rules/RacingEventService.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/LeaderboardsClient.h"
#include "backend/client/RacingEventsClient.h"
#include "backend/client/TimedRacesMicroserviceClient.h"
#include "cards/rules/RewardClaims.h"
#include "core/events/EventService.h"
#include "core/time/GameClock.h"
#include "engine/base/ParseNumber.h"
#include "engine/scene/Failure.h"
#include "events/rules/EventPrizes.h"
#include "events/rules/EventRecords.h"
#include "player/progress/LevelMilestones.h"
#include "player/progress/RacePass.h"

namespace torvane {

using RacingEvents::FindRecord;
using RacingEvents::PointsOf;

namespace {

// Up to where the backend has marked the rewards of an event.
int32_t ClaimedPoints(const RacingEvents::RacingEvent& event, const RacingEventView& view) {
    const auto& steps = event.LeagueReward.Steps();
    // The marks are counted, whatever their places, and the count is cut to the number of steps.
    // With steps at 25, 50 and 80, two marks give 50, five give 80 and none gives 0.
    const auto claimed = std::ranges::count(view.scoreRewards, true, &RacingEventView::ScoreReward::claimed);
    const auto last = std::min(std::ssize(steps), claimed);
    return last == 0 ? 0 : steps[static_cast<size_t>(last) - 1].MinPointsToUnlock;
}

// Its end has passed, and he has still to hear how it went.
bool IsWaiting(const EventRecordStruct& record) {
    return !record.IsClosed && record.EndDate <= Now() && PointsOf(record) > 0;
}

} // namespace

RacingEventService::RacingEventService() {
    System<EventService>().AddLastingListener(*this, &RacingEventService::HearArrival);
}

Task<> RacingEventService::Load() {
    if (System<BackendContentService>().OfflineMode) co_return;
    // A later call raises m_load, and the earlier one then drops its answer after the wait. So an
    // old answer can't overwrite a newer one.
    const int load = ++m_load;
    m_hasFailed = false;
    Answer answer;
    try {
        // If this throws, answer stays empty: the events below are cleared, the old date is kept,
        // and m_hasFailed lets Retry ask again.
        answer = co_await Ask();
    } catch (...) {
        LogFailure("The racing events", std::current_exception());
    }
    if (load != m_load) co_return;
    m_hasFailed = !answer.isKnown || !answer.next;
    if (answer.next) NextEventDate = *answer.next;
    m_running = std::move(answer.running);
    m_finished = std::move(answer.finished);
    // Raised after both members are replaced, so that listeners who ask at once get the new
    // events.
    EventService::Raise(OnRacingEventsChanged{});
    SendUnheardScores();
    Forget(LoadAtNextChange(load));
}

void RacingEventService::Retry() {
    if (m_hasFailed) Forget(Load());
}

Task<RacingEventService::Answer> RacingEventService::Ask() {
    // Both requests are under way before the contents are awaited, so the three waits overlap
    // instead of adding up.
    const auto next = MSCallHelper::SecureRequest(TimedRacesMicroserviceClient::GetNextWeekEventDate());
    const auto events = MSCallHelper::SecureRequest(RacingEventsClient::GetEvents());
    const auto contents =
        co_await System<BackendContentService>().GetContents<RacingEventsContent>(RacingEventsContent::kContentType);
    Answer answer;
    if (const auto date = co_await next) {
        Log::Information("[RacingEventService] Load : nextEventData " + *date);
        // A date that can't be read gives the old one back and still counts as an answer. A
        // missing answer leaves next empty, which Load treats as a failure.
        answer.next = ParseDate(*date).value_or(NextEventDate);
    }
    const std::optional<RacingEventList> list = co_await events;
    // isKnown is still false here, which tells Load that the empty lists mean no answer and not
    // that no event runs.
    if (!list) co_return answer;
    for (const RacingEventView& view : list->running) {
        auto event = co_await Read(view, contents);
        if (!event) continue;
        Log::Information("[RacingEventService] Enqueuing Racing event " + event->Id);
        answer.running.push_back(std::move(event));
    }
    if (!list->done.empty()) answer.finished = co_await Read(list->done.front(), contents);
    answer.isKnown = true;
    co_return answer;
}

// Joined with the player's line on its board: each may have lost what the other one knows.
Task<std::shared_ptr<RacingEventService::RacingEvent>> RacingEventService::Read(
    const RacingEventView& view, const std::vector<RacingEventsContent>& contents) {
    const UserService& player = System<UserService>();
    const int record = player.RecordNumber();
    const auto line = co_await MSCallHelper::SecureRequest(
        LeaderboardsClient::GetEntry(view.leaderboardId, ParseNumber<int64_t>(player.User.PlayerId).value_or(0)));
    // The number was taken before the wait. If it differs now, the event is dropped before the
    // board's line can touch the player's record.
    if (record != player.RecordNumber()) co_return nullptr;
    Log::Information(line ? "[RacingEventService] User found in the event leaderboard"
                          : "[RacingEventService] User not found in the event leaderboard");
    const auto event = RacingEvent::Parse(view, contents);
    if (!event) {
        Log::Error("[RacingEventService] Racing event is not legit or not eligible. Check IN or OUT");
        co_return nullptr;
    }
    Log::Information("[RacingEventService] Racing event " + event->Id + " is legit");
    // The board comes before FindRecord, so that ReadResults below already sees whatever the
    // record has gained from it.
    if (line) TakeFromBoard(*event, *line, ClaimedPoints(*event, view));
    if (const EventRecordStruct* results = FindRecord(event->Id)) {
        event->ReadResults(*results);
        const int32_t points = PointsOf(*results);
        // SendScore ends in Load, which comes back here. With 40 points in the record and a board
        // that stays at 30, this would go round forever; m_taken holds 40 after the first time and
        // ends it.
        if (line && line->score < points && m_taken[event->Id] != points) Forget(SendScore(event->Id));
    }
    co_return event;
}

// Of events that the backend doesn't name, because it has never heard that he took part.
void RacingEventService::SendUnheardScores() {
    for (const EventRecordStruct& record : System<UserService>().Part<EventMemory>().EventRecords) {
        const bool isKnown = m_finished && m_finished->Id == record.EventId;
        // The insertion stands last, so an event is marked only when it is really to be sent. The
        // mark also stops the circle from SendScore through Load back to here.
        if (IsWaiting(record) && !isKnown && m_sentAgain.insert(record.EventId).second) {
            Forget(SendScore(record.EventId));
        }
    }
}

Task<> RacingEventService::LoadAtNextChange(int load) {
    std::optional<DateTime> change;
    const auto consider = [&](DateTime date) {
        // Dates that have passed are left out: with one of them the wait would be over at once and
        // Load would follow on Load.
        if (date > Now() && (!change || date < *change)) change = date;
    };
    consider(NextEventDate);
    for (const auto& event : m_running) consider(event->EndDate);
    if (!change) co_return;
    co_await UnscaledSeconds(ToSeconds(*change - Now()));
    // Each Load that gets this far starts its own wait. Only the one from the latest call goes on,
    // so the waits don't pile up.
    if (load == m_load) co_await Load();
}

int32_t RacingEventService::UnlockLevel() {
    return System<LevelMilestones>().GetRacingEventUnlockPlayerLevelFromMilestone();
}

bool RacingEventService::AreOpen() { return System<LevelMilestones>().IsClaimed(UnlockLevel()); }

std::shared_ptr<const RacingEventService::RacingEvent> RacingEventService::GetMainEvent() const {
    // Just the first event is looked at. Once it is over there is no main event until a Load has
    // replaced the list, even if others follow it.
    if (!m_running.empty() && !m_running.front()->IsOver(Now())) return m_running.front();
    Log::Information("[RacingEventService] No current event, returning null");
    return nullptr;
}

std::shared_ptr<const RacingEventService::RacingEvent> RacingEventService::GetFinishedEvent() const {
    const EventRecordStruct* record = m_finished ? FindRecord(m_finished->Id) : nullptr;
    // The record decides, not the event: once a claim has closed it, nothing is returned although
    // m_finished still holds the event.
    return record && IsWaiting(*record) ? m_finished : nullptr;
}

void RacingEventService::SetScoreInEvent(const EventRace& race, int32_t score, std::chrono::milliseconds time) {
    // The race only points to its event, so the caller must hold on to that event during this
    // call, even if it is no longer in m_running.
    const RacingEvent& event = *race.RacingEvent;
    NoteResult(event, race, score, static_cast<int32_t>(time.count()));
    // Compared by Id, because a Load during the race has built new objects. They get the result
    // now, without waiting for the backend.
    for (const auto& running : m_running) {
        if (running->Id == event.Id) running->ReadResults(*FindRecord(event.Id));
    }
    Forget(SendScore(event.Id));
}

Task<> RacingEventService::SendScore(std::string eventId) {
    const EventRecordStruct* record = FindRecord(eventId);
    if (!record) co_return;
    // Kept from before the wait: m_taken has to name the points that were sent, even if the record
    // has grown meanwhile. It is set before Load, since Read compares with it.
    const int32_t points = PointsOf(*record);
    const auto answer = co_await MSCallHelper::SecureRequest(
        RacingEventsClient::SetScore(eventId, points, RacingEvents::MakeStatistics(*record)));
    if (!answer) co_return;
    m_taken[eventId] = points;
    co_await Load();
}

std::vector<RacingEventService::Step> RacingEventService::GetDueSteps(const RacingEvent& event) const {
    std::vector<Step> due;
    const EventRecordStruct* record = FindRecord(event.Id);
    if (!record) return due;
    const auto add = [&](const UpgradableReward& reward) {
        // One step at most for each reward. With a step at 25, 26 points make it due; once
        // PaidPoints is 26 it isn't due again, and a step must lie above 26 to count.
        const auto step = reward.GetStepByPoints(PointsOf(*record));
        if (step && step->MinPointsToUnlock > record->PaidPoints) due.push_back(*step);
    };
    for (const auto& reward : event.GlobalRewards) add(reward);
    add(event.LeagueReward);
    return due;
}

Task<bool> RacingEventService::ClaimRewardsInEvent(std::shared_ptr<const RacingEvent> event) {
    // Whoever was cut off after it asks again.
    if (!co_await MSCallHelper::SecureRequest(RacingEventsClient::ClaimRewards(event->Id))) co_return false;
    const EventRecordStruct* before = FindRecord(event->Id);
    if (!before) co_return false;
    // Both numbers are fixed before the claim waits. Points scored during it aren't marked as paid
    // and remain for the next claim.
    const int32_t points = PointsOf(*before);
    const int32_t paid = before->PaidPoints;
    Rewards rewards;
    for (const Step& step : GetDueSteps(*event)) {
        if (auto reward = RewardOf(step)) rewards.push_back(std::move(*reward));
    }
    // The record is looked up anew, as it may have changed during the wait. Of two claims that
    // both began with paid = 26, the first moves PaidPoints on; the second sees another number and
    // gets false.
    const bool isPaid = co_await System<RewardClaims>().Claim(std::move(rewards), [&event, points, paid] {
        EventRecordStruct* record = FindRecord(event->Id);
        if (!record || record->PaidPoints != paid) return false;
        record->PaidPoints = points;
        record->IsClosed = event->IsOver(Now());
        // Only the difference is added: with 93 points now and 26 paid before, 67. This happens
        // even when no step was due.
        System<RacePass>().AddRacePoints(points - paid);
        return true;
    });
    Forget(Load());
    co_return isPaid;
}

} // namespace torvane
