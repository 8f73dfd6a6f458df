#pragma once
#include "player/record/UserService.h"
#include "player/time/TimedJobs.h"

namespace torvane {

// Builds the headquarters: orders constructions, which take real time, and completes them when their jobs end, whether
// or not a scene shows it.
class CreationService : public WorldSystem, public Tracked {
public:
    CreationService();

    // Orders what the player has unlocked. A second call changes nothing; first departments come with their building.
    void CreateBuilding(BuildingType type);
    // None for what nobody is building.
    std::optional<TimedEvent> FindConstruction(BuildingType type) const;

    // Of a building's departments that are being built the one that is ready first; none without any.
    std::optional<TimedEvent> FindNextDepartment(BuildingType building) const;
    // The number of the model that shows a building: the highest that any part of it asks for, whether it stands or is
    // being built. None for a bare plot.
    std::optional<int> ModelOf(BuildingType building) const;

    void BeginFrame() override;

    // What was completed while the player didn't see it: until he sees it rise, goes inside or is told, also after a
    // restart.
    const std::vector<BuildingType>& Unseen() const;
    // For a building, with its departments.
    void MarkSeen(BuildingType type);
    void MarkTold(BuildingType type);

private:
    void HearJobs();
    void KeepForTheTutorial();
    void LimitWaits();
    void ScheduleNotices() const;
    void EndCreateBuilding(const TimedEvent& job);

    UserService& m_player = System<UserService>();
    TimedJobs& m_jobs = System<TimedJobs>();
};

} // namespace torvane
