#pragma once
#include "engine/scene/System.h"

#include <array>
#include <deque>
#include <span>
#include <string>

namespace torvane {

enum class PopupPriority { P1, P2, P3, Tail };

// Popups that wait for the next arrival at the headquarters. They wait on the device until they are shown, also while
// the game doesn't run.
class BootPopupManager {
public:
    BootPopupManager();

    // Once in each priority, unless it is forced: one that has been released and still waits counts too.
    void AddPopupToBoot(const std::string& layout, PopupPriority priority, bool force = false);
    // Also when it has been released and still waits in the popup queue.
    void RemovePopupFromBoot(const std::string& layout, PopupPriority priority);
    // Lets the popup queue have all of the first priority, or else one of the next that has any; and always the tail.
    // Those of the second and third are offers: none comes over another tab, but waits for the next arrival.
    void OpenBootPopups();

    // Of the first priority these are offers too.
    std::span<const char* const> offers;

private:
    static std::string KeyOf(PopupPriority priority);
    std::deque<std::string>& QueueOf(PopupPriority priority) { return m_queues[static_cast<size_t>(priority)]; }
    std::deque<std::string>& ReleasedOf(PopupPriority priority) { return m_released[static_cast<size_t>(priority)]; }
    void PersistQueue(PopupPriority priority);
    void Release(PopupPriority priority, size_t most);
    bool IsOffer(const std::string& layout, PopupPriority priority) const;
    void ForgetReleased(const std::string& layout, PopupPriority priority);

    std::array<std::deque<std::string>, 4> m_queues;
    // Those that wait in the popup queue.
    std::array<std::deque<std::string>, 4> m_released;
};

} // namespace torvane
