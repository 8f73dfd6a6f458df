#include "analytics/GameNotificationsManager.h"

#include "engine/platform/Settings.h"
#include "engine/scene/World.h"

namespace torvane {

void GameNotificationsManager::ScheduleNotification(std::optional<Notification> notification, DateTime deliveryTime) {
    World& world = World::Current();
    if (!notification || world.System<Settings>().GetInt("BlockNotification") == 1) return;
    notification->DeliveryTime = deliveryTime;
    world.System<Notifications>().Schedule(*notification);
}

void GameNotificationsManager::CancelNotification(const std::optional<Notification>& notification) {
    if (notification) World::Current().System<Notifications>().Cancel(notification->Id);
}

} // namespace torvane
