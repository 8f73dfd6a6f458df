/*
 * Keeps the headquarters' jobs in two lists, running and done, and moves them from one to the
 * other as their time runs out. The running list is sorted by end after each change, because
 * EndFrame looks only at its front. Callers hold copies, which are matched to the listed job
 * through IsSame, so a job that has left the running list is ignored by the methods that alter its
 * time. Changes ask for a save and tell the listeners; loading only tells them.
 */
#include "player/time/TimedJobs.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/TimedRacesMicroserviceClient.h"
#include "core/events/EventService.h"
#include "core/time/GameClock.h"
#include "engine/base/EnumNames.h"
#include "engine/base/FindIn.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "player/PlayerEvents.h"

namespace torvane {
namespace {

// The predicate refers to the job, which must outlive it and stay in place while it is used.
auto IsSameAs(const TimedEvent& job) {
    return [&job](const TimedEvent& other) { return other.IsSame(job); };
}

} // namespace

std::vector<TimedEvent> TimedJobs::Select(const std::vector<TimedEvent>& jobs, std::string_view id) {
    std::vector<TimedEvent> found;
    // Matches part of the kind, so an empty id selects all jobs.
    std::ranges::copy_if(jobs, std::back_inserter(found),
                         [id](const TimedEvent& job) { return job.EventID.find(id) != std::string::npos; });
    return found;
}

void TimedJobs::Remove(std::vector<TimedEvent>& jobs, const TimedEvent& job) {
    // The job may be one of the list.
    std::erase_if(jobs, IsSameAs(TimedEvent(job)));
}

void TimedJobs::Sort() { std::ranges::stable_sort(m_runningJobs, {}, &TimedEvent::EndTime); }

void TimedJobs::Change() {
    // Sorted before `changed` is called, so listeners see the list in order.
    Sort();
    m_requestSave = true;
    changed();
}

void TimedJobs::AddTimedEvent(TimedEvent job) {
    const auto isAlike = [&job](const TimedEvent& other) {
        return other.EventID == job.EventID && other.ItemID == job.ItemID;
    };
    // Done jobs aren't looked at: the same job may be started again before its finished one is
    // cleared.
    if (std::ranges::any_of(m_runningJobs, isAlike)) return;
    Log::Information("Adding TE with ID " + job.EventID);
    m_runningJobs.push_back(std::move(job));
    Change();
}

void TimedJobs::ClearEvent(const TimedEvent& job) {
    // The argument may be an element of a list that is about to be changed.
    const TimedEvent cleared = job;
    Log::Information("Removing TE with ID " + cleared.EventID);
    Remove(m_runningJobs, cleared);
    Remove(m_doneJobs, cleared);
    Change();
}

void TimedJobs::SetEventDone(const TimedEvent& job) {
    auto* found = FindWhere(m_runningJobs, IsSameAs(job));
    if (!found) return;
    // The end is what is stored, so the job is found to be over after the next load too.
    found->EndTime = Now();
    End(*found);
}

// Takes the job by value, as callers pass an element of the list that it is removed from. The news
// goes out last, when both lists are already up to date.
void TimedJobs::End(TimedEvent job) {
    Remove(m_runningJobs, job);
    m_doneJobs.push_back(job);
    Change();
    EventService::Raise(OnTimedEventDone{job.EventID, job.ItemID});
}

void TimedJobs::Shorten(const TimedEvent& job, std::chrono::milliseconds time) {
    auto* found = FindWhere(m_runningJobs, IsSameAs(job));
    if (!found) return;
    // The end may now lie in the past; the job still waits for EndFrame to end it.
    found->EndTime -= time;
    Change();
}

void TimedJobs::Postpone(const TimedEvent& job, DateTime end) {
    auto* found = FindWhere(m_runningJobs, IsSameAs(job));
    // Only ever moves the end later.
    if (!found || found->EndTime >= end) return;
    found->EndTime = end;
    Change();
}

void TimedJobs::LimitWait(const TimedEvent& job, std::chrono::milliseconds whole) {
    // Whoever goes through several jobs holds copies, and each one that is shortened is news to him.
    auto* found = FindWhere(m_runningJobs, IsSameAs(job));
    if (!found) return;
    const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(found->EndTime - Now());
    // With 5 hours left and a limit of 3, it is shortened by 2; with 2 hours left it stays as it
    // is.
    if (left > whole) Shorten(job, left - whole);
}

Task<> TimedJobs::SetTimedEvents(std::string playerId, const BuildingLevels& buildings) {
    // Another account's jobs go before anything can fail, so they are never shown or saved under
    // the new id.
    if (playerId != m_playerId) {
        m_runningJobs.clear();
        m_doneJobs.clear();
        m_playerId = playerId;
    }
    if (System<BackendContentService>().OfflineMode) co_return;
    const auto stored = co_await MSCallHelper::SecureRequest(TimedRacesMicroserviceClient::FindTimedEvents(playerId));
    // Thrown before the lists are cleared, so a failed request leaves this account's jobs in
    // place.
    if (!stored) throw std::runtime_error("The jobs of the headquarters can't be had");
    // Done ones are found again by their end.
    m_runningJobs.clear();
    m_doneJobs.clear();
    for (const TimedEventsStruct& record : stored->timedEvents) {
        const auto type = static_cast<BuildingType>(record.ItemID);
        // A number that names no building has an empty name; such a construction is kept.
        const bool isBuilding = record.ID == TimedEvent::kConstruction && !EnumName(type).empty();
        if (isBuilding && buildings.GetBuildingLevel(type) >= 1) {
            Log::Warning(Format("Removing time events for the construction of building {0}", EnumName(type)));
            continue;
        }
        m_runningJobs.push_back(TimedEvent::FromStored(record));
    }
    Sort();
    changed();
}

TimedEvents TimedJobs::ToDocument() const {
    TimedEvents document{.PlayerId = m_playerId};
    // Done jobs are stored as well, or those not yet cleared would be lost with the next load.
    for (const auto* jobs : {&m_runningJobs, &m_doneJobs}) {
        for (const TimedEvent& job : *jobs) document.timedEvents.push_back(job.ToStored());
    }
    Log::Information(Format("Saving TimedEvents. Count {0}", document.timedEvents.size()));
    return document;
}

// At most one job ends in a second, so that its news can be shown, and none before the home can hear it.
void TimedJobs::EndFrame() {
    const double time = World::Current().clock.UnscaledTime();
    if (time < m_nextCheck) return;
    m_nextCheck = time + 1;
    const bool isAtHome = World::Current().scenes.IsLoaded("HQ");
    // The front has the earliest end, so when it isn't over, none is.
    if (!isAtHome || m_runningJobs.empty() || Now() <= m_runningJobs.front().EndTime) return;
    End(m_runningJobs.front());
}

Currency TimedJobs::GetFastTrackPrice(DateTime endDate) const {
    const auto hours = static_cast<float>(ToSeconds(endDate - Now()) / 3600);
    return Currency::Credits(
        std::max(0, static_cast<int32_t>(std::ceil(hours * static_cast<float>(PriceOneHourFastTrack)))));
}

Currency TimedJobs::GetResetCapacityPrice(std::chrono::milliseconds left, int32_t highestCapacity) {
    // A thousandth of the capacity for a whole window, in steps of ten.
    constexpr float kWindow = 3;
    const auto hours = static_cast<float>(ToSeconds(std::chrono::floor<std::chrono::seconds>(left)) / 3600);
    const auto price = std::lrint(static_cast<float>(highestCapacity) * 0.001f * hours / kWindow);
    // The price was already rounded to whole credits: a capacity of 44600 for 3 hours gives 44.6,
    // then 45, then 50. The least is 10.
    return Currency::Credits(std::max(10, static_cast<int32_t>(std::lround(static_cast<double>(price) / 10)) * 10));
}

} // namespace torvane
