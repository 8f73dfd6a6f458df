#pragma once
#include "engine/base/DateTime.h"
#include "engine/scene/System.h"

#include <map>
#include <optional>
#include <string>

namespace torvane {

// A message that the device shows at a time when the game may not run.
struct Notification {
    int32_t Id = 0;
    std::string Title;
    std::string Body;
    std::string SmallIcon = "default_small_icon";
    std::string LargeIcon = "default_large_icon";
    bool ShouldAutoCancel = true;
    std::optional<DateTime> DeliveryTime;
};

// Keeps what is to be delivered; one notification by id.
class Notifications {
public:
    // A new one to fill; none where the device has no notifications.
    std::optional<Notification> Create() const { return isAvailable ? std::optional(Notification()) : std::nullopt; }
    void Schedule(const Notification& notification) { m_pending[notification.Id] = notification; }
    void Cancel(int32_t id) { m_pending.erase(id); }
    void CancelAll() { m_pending.clear(); }
    const std::map<int32_t, Notification>& Pending() const { return m_pending; }

    bool isAvailable = true;

private:
    std::map<int32_t, Notification> m_pending;
};

} // namespace torvane
