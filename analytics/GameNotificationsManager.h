#pragma once
#include "engine/device/Notifications.h"
#include "engine/scene/System.h"

namespace torvane {

// Schedules and cancels the game's notifications. Where there is none, nothing happens; whoever has switched them off
// gets none.
class GameNotificationsManager {
public:
    void ScheduleNotification(std::optional<Notification> notification, DateTime deliveryTime);
    void CancelNotification(const std::optional<Notification>& notification);

    static bool AreWanted();
    // Whoever switches them off doesn't get those either that are on their way.
    void SetWanted(bool areWanted);
};

} // namespace torvane
