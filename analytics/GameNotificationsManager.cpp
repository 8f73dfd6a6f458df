/*
 * Passes notifications on to the device, with a stored setting deciding whether new ones are
 * scheduled.
 */
#include "analytics/GameNotificationsManager.h"

#include "engine/platform/Settings.h"
#include "engine/scene/World.h"

namespace torvane {
namespace {

constexpr const char* kBlocked = "BlockNotification";

} // namespace

void GameNotificationsManager::ScheduleNotification(std::optional<Notification> notification, DateTime deliveryTime) {
    if (!notification || !AreWanted()) return;
    notification->DeliveryTime = deliveryTime;
    System<Notifications>().Schedule(*notification);
}

void GameNotificationsManager::CancelNotification(const std::optional<Notification>& notification) {
    // The setting isn't asked here, so cancelling works while notifications are switched off too.
    if (notification) System<Notifications>().Cancel(notification->Id);
}

bool GameNotificationsManager::AreWanted() { return System<Settings>().GetInt(kBlocked) == 0; }

void GameNotificationsManager::SetWanted(bool areWanted) {
    System<Settings>().SetInt(kBlocked, areWanted ? 0 : 1);
    // What is cancelled isn't remembered here, so switching them on again brings none back.
    if (!areWanted) System<Notifications>().CancelAll();
}

} // namespace torvane
