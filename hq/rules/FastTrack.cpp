/*
 * Ends a running job early, for credits or after an advert, and keeps its pending notice in step.
 * Both ways start from Find, which turns the caller's copy into the job as TimedJobs holds it now.
 * Finish then pays, cancels the notice, marks the job done and records the spending.
 * ShortenByAdvert counts the advert, brings the end nearer and then moves or cancels the notice.
 */
#include "hq/rules/FastTrack.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameNotificationsFactory.h"
#include "analytics/GameNotificationsManager.h"
#include "cards/items/DatabaseService.h"
#include "core/events/EventService.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Log.h"
#include "hq/rules/HeadquartersMemory.h"
#include "player/PlayerEvents.h"

namespace torvane {
namespace {

// For a construction, ItemID holds the building's type. Kinds not named here, deliveries among
// them, have no notice, and the empty result is passed on as it is.
std::optional<Notification> NoticeOf(const TimedEvent& job) {
    using namespace GameNotificationsFactory;
    if (job.EventID == TimedEvent::kConstruction) {
        return CreateNewBuildingNotification(static_cast<BuildingType>(job.ItemID));
    }
    if (job.EventID == TimedEvent::kResearch) return CreateResearchCompletedNotification();
    if (job.EventID == TimedEvent::kRecycling) return CreateRecyclingCompletedNotification();
    return std::nullopt;
}

void Record(const TimedEvent& job, int32_t price) {
    TRVGameEvent event("fast_track");
    if (job.EventID == TimedEvent::kConstruction) {
        event.AddParam("fasttrack_source", "construction")
            .AddParam("fasttrack_facility", std::string(EnumName(static_cast<BuildingType>(job.ItemID))));
    }
    if (job.EventID == TimedEvent::kDelivery) {
        const auto car = System<DatabaseService>().GetItemFromInternalDB(job.ItemID);
        event.AddParam("fasttrack_source", "delivery").AddParam("fasttrack_cardelivery", car ? car->name : "");
    }
    event.AddParam("fasttrack_creditsprice", price)
        .AddParams(
            {Attribute::PlayerAttributes, Attribute::PointsAttributes, Attribute::UserId, Attribute::DeviceName});
    System<AnalyticsService>().RecordEvent(std::move(event));
}

} // namespace

std::optional<TimedEvent> FastTrack::Find(const TimedEvent& job) const {
    for (const TimedEvent& running : m_jobs.GetTimedEvents(job.EventID)) {
        if (running.IsSame(job)) return running;
    }
    return std::nullopt;
}

Currency FastTrack::PriceOf(const TimedEvent& job) const {
    const std::optional<TimedEvent> running = Find(job);
    return running ? m_jobs.GetFastTrackPrice(running->EndTime) : Currency::Credits(0);
}

// Payment comes before the other steps, so a refusal leaves the job and its notice as they were.
bool FastTrack::Finish(const TimedEvent& job) {
    const std::optional<TimedEvent> running = Find(job);
    if (!running) return true;
    const Currency price = PriceOf(*running);
    if (!m_economy.Pay(price)) return false;
    System<GameNotificationsManager>().CancelNotification(NoticeOf(*running));
    m_jobs.SetEventDone(*running);
    if (running->EventID == TimedEvent::kResearch) EventService::Raise(OnResearchHurried{});
    // What cost nothing is left out of the records.
    if (price.Value > 0) Record(*running, price.Value);
    return true;
}

void FastTrack::ShortenByAdvert(const TimedEvent& job) {
    // This has to stand ahead of the early return, or an advert for an ended job wouldn't be
    // counted.
    ++m_player.Part<HeadquartersMemory>().FastTrackCount;
    m_player.RequestSaveUser();
    if (!Find(job)) {
        Log::Warning("An advert was to shorten a job that doesn't run");
        return;
    }
    m_jobs.Shorten(job, kAdvertGain);
    // The job passed in is a copy with the old end, so the new one is read from TimedJobs. With 20
    // minutes left, the advert's 30 use up the wait and the notice is cancelled; with 50 left, it
    // moves to 20 minutes from now.
    const DateTime end = Find(job)->EndTime;
    GameNotificationsManager& notices = System<GameNotificationsManager>();
    if (end <= Now()) {
        notices.CancelNotification(NoticeOf(job));
    } else {
        notices.ScheduleNotification(NoticeOf(job), end);
    }
}

} // namespace torvane
