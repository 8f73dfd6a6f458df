/*
 * Turns orders into timed jobs and finished jobs into buildings. CreateBuilding adds a job; a
 * change of the jobs comes back through HearJobs, which first limits them, then postpones or
 * announces them, and at last completes those that are done. EndCreateBuilding raises the level,
 * moves the tutorial, saves and tells the listeners. The jobs and the player's record hold all the
 * state, so constructions go on after a restart.
 */
#include "hq/rules/CreationService.h"

#include "analytics/GameNotificationsFactory.h"
#include "analytics/GameNotificationsManager.h"
#include "core/events/EventService.h"
#include "core/time/GameClock.h"
#include "engine/base/Log.h"
#include "hq/rules/HeadquartersMemory.h"
#include "player/PlayerEvents.h"

namespace torvane {
namespace {

std::chrono::minutes ConstructionTime(BuildingType type) {
    using enum BuildingType;
    using std::chrono::hours;
    using std::chrono::minutes;
    switch (type) {
        case DRIVER:
        case MARKETING: return minutes{30};
        case RACING_CREW:
        case ENGINE: return hours{12};
        case RECYCLING:
        case AERODYNAMICS:
        case RESEARCH:
        case TRAINING:
        case MERCHANDISING:
        case RACE_INTEL: return hours{24};
        default: return minutes{0};
    }
}

// What the tutorial keeps from ending has this long to go again.
constexpr std::chrono::minutes kAgain{5};

// Stored jobs and content may name anything.
bool CanBeOrdered(BuildingType type) {
    // Asked both when ordering and when completing, since a stored job need not have come through
    // CreateBuilding.
    return BuildingHelper::GetParentBuilding(type) != BuildingType::EMPTY && !BuildingHelper::IsFirstDepartment(type);
}

GameNotificationsManager& Notices() { return System<GameNotificationsManager>(); }
auto MakeNotice(const TimedEvent& job) {
    return GameNotificationsFactory::CreateNewBuildingNotification(static_cast<BuildingType>(job.ItemID));
}

} // namespace

CreationService::CreationService() {
    m_jobs.changed.Add(*this, [this] { HearJobs(); });
}

std::optional<TimedEvent> CreationService::FindConstruction(BuildingType type) const {
    for (TimedEvent& job : m_jobs.GetTimedEvents(TimedEvent::kConstruction)) {
        if (job.ItemID == static_cast<int32_t>(type)) return std::move(job);
    }
    return std::nullopt;
}

std::optional<TimedEvent> CreationService::FindNextDepartment(BuildingType building) const {
    for (TimedEvent& job : m_jobs.GetTimedEvents(TimedEvent::kConstruction)) {
        const auto type = static_cast<BuildingType>(job.ItemID);
        // The building's own job doesn't count as one of a department.
        if (type != building && BuildingHelper::GetParentBuilding(type) == building) return std::move(job);
    }
    return std::nullopt;
}

std::optional<int> CreationService::ModelOf(BuildingType building) const {
    std::optional<int> model;
    for (const BuildingType part : BuildingHelper::kAll) {
        if (BuildingHelper::GetParentBuilding(part) != building) continue;
        const int level = m_player.GetBuildingLevel(part);
        // A part that neither stands nor is being built asks for nothing; if all are so, the
        // result stays empty.
        if (level == 0 && !FindConstruction(part)) continue;
        // A part of level 1 with index 2 asks for model 3, and so does one still being built, at
        // level 0, with index 3.
        model = std::max(model.value_or(0), level + BuildingHelper::DepartmentIndex(part));
    }
    return model;
}

void CreationService::CreateBuilding(BuildingType type) {
    if (!CanBeOrdered(type)) return;
    if (m_player.GetBuildingLevel(type) > 0) return Log::Error("The player already has this building.");
    m_jobs.AddTimedEvent({.EventID = TimedEvent::kConstruction,
                          .ItemID = static_cast<int32_t>(type),
                          .EndTime = Now() + ConstructionTime(type)});
}

void CreationService::BeginFrame() {
    if (!m_player.User.IsMainTutorialDone()) KeepForTheTutorial();
}

// What is built during the main tutorial never ends by waiting: whoever watches it learns to pay for the rest.
void CreationService::KeepForTheTutorial() {
    constexpr std::chrono::seconds kLeast{30};
    const DateTime now = Now();
    for (const TimedEvent& job : m_jobs.GetTimedEvents(TimedEvent::kConstruction)) {
        // A job with 20 seconds left gets 5 minutes again; one with 40 seconds left is not touched
        // yet.
        if (job.EndTime < now + kLeast) m_jobs.Postpone(job, now + kAgain);
    }
}

void CreationService::LimitWaits() {
    for (const TimedEvent& job : m_jobs.GetTimedEvents(TimedEvent::kConstruction)) {
        // At least 5 minutes, or a building that takes no time would be cut back to 0 right after
        // the tutorial had postponed it.
        m_jobs.LimitWait(job, std::max(kAgain, ConstructionTime(static_cast<BuildingType>(job.ItemID))));
    }
}

void CreationService::HearJobs() {
    // Before the notices, so that they are set for the limited time.
    LimitWaits();
    m_player.User.IsMainTutorialDone() ? ScheduleNotices() : KeepForTheTutorial();
    // Each of them changes the jobs again, which is heard here too.
    const auto done = [this] { return m_jobs.GetDoneEvents(TimedEvent::kConstruction); };
    // Asks anew each round, since a nested call may have completed the others already.
    for (auto jobs = done(); !jobs.empty(); jobs = done()) {
        // Cleared first, so that the nested call doesn't find this job again and build it twice.
        // The local list still holds it for the next line.
        m_jobs.ClearEvent(jobs.front());
        EndCreateBuilding(jobs.front());
    }
}

// The notice that calls the player back follows its job, however that is shortened.
void CreationService::ScheduleNotices() const {
    const DateTime now = Now();
    for (const TimedEvent& job : m_jobs.GetTimedEvents(TimedEvent::kConstruction)) {
        if (job.EndTime > now) Notices().ScheduleNotification(MakeNotice(job), job.EndTime);
    }
}

void CreationService::EndCreateBuilding(const TimedEvent& job) {
    const auto type = static_cast<BuildingType>(job.ItemID);
    // Before the checks, so the notice goes even when nothing is built. Only the ItemID goes into
    // making it, so it matches the scheduled one whatever the job's time.
    Notices().CancelNotification(MakeNotice(job));
    if (!CanBeOrdered(type)) return;
    if (m_player.GetBuildingLevel(type) > 0) return Log::Error("This building already exists.");
    m_player.SetBuildingLevel(type, 1);
    const TutorialState state = m_player.User.TutoState;
    if (state == TutorialState::HQ_FINISH_DRIVER_CONSTRUCTION || state == TutorialState::HQ_FINISH_MARKETING) {
        m_player.IncrementTutorialStep();
    }
    m_player.Part<HeadquartersMemory>().UnseenBuildings.push_back(type);
    m_player.RequestSaveUser();
    // Last, so that listeners find the level, the step and the unseen list up to date.
    EventService::Raise(OnBuildingFinished{type});
}

const std::vector<BuildingType>& CreationService::Unseen() const {
    return m_player.Part<HeadquartersMemory>().UnseenBuildings;
}

void CreationService::MarkSeen(BuildingType type) {
    // Seeing a building also settles its departments, and saves only if something was removed.
    // MarkTold settles just the one type.
    const auto seen = std::erase_if(m_player.Part<HeadquartersMemory>().UnseenBuildings, [&](BuildingType unseen) {
        return unseen == type || BuildingHelper::GetParentBuilding(unseen) == type;
    });
    if (seen > 0) m_player.RequestSaveUser();
}

void CreationService::MarkTold(BuildingType type) {
    std::erase(m_player.Part<HeadquartersMemory>().UnseenBuildings, type);
    m_player.RequestSaveUser();
}

} // namespace torvane
