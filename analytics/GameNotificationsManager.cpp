#include "analytics/GameNotificationsManager.h"

#include "engine/platform/Settings.h"
#include "engine/scene/World.h"

namespace torvane {

void GameNotificationsManager::ScheduleNotification(std::optional<Notification> notification, DateTime deliveryTime) {
    if (!notification || System<Settings>().GetInt("BlockNotification") == 1) return;
    notification->DeliveryTime = deliveryTime;
    System<Notifications>().Schedule(*notification);
}

void GameNotificationsManager::CancelNotification(const std::optional<Notification>& notification) {
    if (notification) System<Notifications>().Cancel(notification->Id);
}

} // namespace torvane
