#pragma once
#include "core/kinds/BuildingType.h"
#include "engine/device/Notifications.h"
#include "player/time/TimedJobs.h"

namespace torvane {

// What research and recycling have in common: one job of each at a time, from its start until its result is collected.
namespace LaboratoryJobs {

enum class State { None, Running, Over };

// One that is over stays among the running ones until TimedJobs ends it, so both lists count.
std::optional<TimedEvent> Find(std::string_view kind);
State StateOf(const std::optional<TimedEvent>& job);
// Calls the player back when it is over.
void Begin(TimedEvent job, std::optional<Notification> notice);
// Its result is collected, so that nothing calls him back any more.
void End(const TimedEvent& job, const std::optional<Notification>& notice);

// The department has a job: its cards belong to that, and no others can take their places.
bool IsClosed(BuildingType department);

} // namespace LaboratoryJobs

} // namespace torvane
