/*
 * Holds the steps that research and recycling share: finding the job, telling its state, starting
 * it with a notice and ending it. The jobs themselves live in TimedJobs, and nothing is stored
 * here.
 */
#include "hq/rules/LaboratoryJobs.h"

#include "analytics/GameNotificationsManager.h"
#include "core/time/GameClock.h"

namespace torvane {

// Running jobs go before done ones, and within a list the first wins.
std::optional<TimedEvent> LaboratoryJobs::Find(std::string_view kind) {
    const TimedJobs& jobs = System<TimedJobs>();
    for (const auto& found : {jobs.GetTimedEvents(kind), jobs.GetDoneEvents(kind)}) {
        if (!found.empty()) return found.front();
    }
    return std::nullopt;
}

LaboratoryJobs::State LaboratoryJobs::StateOf(const std::optional<TimedEvent>& job) {
    if (!job) return State::None;
    return job->EndTime <= Now() ? State::Over : State::Running;
}

void LaboratoryJobs::Begin(TimedEvent job, std::optional<Notification> notice) {
    // A job can be over as soon as it starts, as when research is sped up by 100 percent; it gets
    // no notice. The end is read here, before the job is moved away.
    if (StateOf(job) == State::Running) {
        System<GameNotificationsManager>().ScheduleNotification(std::move(notice), job.EndTime);
    }
    System<TimedJobs>().AddTimedEvent(std::move(job));
}

void LaboratoryJobs::End(const TimedEvent& job, const std::optional<Notification>& notice) {
    System<TimedJobs>().ClearEvent(job);
    System<GameNotificationsManager>().CancelNotification(notice);
}

// A job that is over but not collected still closes its department.
bool LaboratoryJobs::IsClosed(BuildingType department) {
    switch (department) {
        case BuildingType::RESEARCH_TEAM: return Find(TimedEvent::kResearch).has_value();
        case BuildingType::RECYCLING: return Find(TimedEvent::kRecycling).has_value();
        default: return false;
    }
}

} // namespace torvane
