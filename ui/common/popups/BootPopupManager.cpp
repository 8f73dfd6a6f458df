/*
 * Keeps four queues of popup layouts, by priority, in the settings and hands them to
 * PopupController at an arrival. The constructor reads what was stored, AddPopupToBoot adds, and
 * OpenBootPopups releases a selection. A released name stays in a second list, and in the
 * settings, until its popup is filled, so one that wasn't reached before the game ended comes
 * again.
 */
#include "ui/common/popups/BootPopupManager.h"

#include "engine/base/Contains.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Log.h"
#include "engine/platform/Settings.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/StoredNames.h"

namespace torvane {

using enum PopupPriority;

std::string BootPopupManager::KeyOf(PopupPriority priority) {
    return "BootPopupQueue." + std::string(EnumName(priority));
}

BootPopupManager::BootPopupManager() {
    for (const PopupPriority priority : {P1, P2, P3, Tail}) {
        const std::string stored = System<Settings>().GetString(KeyOf(priority));
        for (std::string& layout : ReadNames(stored)) QueueOf(priority).push_back(std::move(layout));
    }
}

void BootPopupManager::AddPopupToBoot(const std::string& layout, PopupPriority priority, bool force) {
    const bool isWaiting = Contains(QueueOf(priority), layout) || Contains(ReleasedOf(priority), layout);
    if (isWaiting && !force) return;
    Log::Information("Adding Popup " + layout + " to Boot");
    QueueOf(priority).push_back(layout);
    PersistQueue(priority);
}

void BootPopupManager::RemovePopupFromBoot(const std::string& layout, PopupPriority priority) {
    std::erase(QueueOf(priority), layout);
    std::erase(ReleasedOf(priority), layout);
    System<PopupController>().RemoveFromQueue(layout);
    PersistQueue(priority);
}

void BootPopupManager::PersistQueue(PopupPriority priority) {
    // Released ones go first, as they were ahead in the queue; after a restart both are read back
    // as one queue.
    std::deque<std::string> names = ReleasedOf(priority);
    std::ranges::copy(QueueOf(priority), std::back_inserter(names));
    System<Settings>().SetString(KeyOf(priority), WriteNames(names));
    System<Settings>().Save();
}

bool BootPopupManager::IsOffer(const std::string& layout, PopupPriority priority) const {
    return priority == P2 || priority == P3 || Contains(offers, layout);
}

void BootPopupManager::Release(PopupPriority priority, size_t most) {
    std::deque<std::string>& queue = QueueOf(priority);
    if (queue.empty()) return;
    for (; most > 0 && !queue.empty(); --most) {
        const std::string layout = std::move(queue.front());
        queue.pop_front();
        PopupRequest request(layout);
        // Another version may have stored one that this one never shows.
        if (PopupController::HasLayout(layout)) ReleasedOf(priority).push_back(layout);
        // Runs when the popup opens: from here on it counts as shown and is no longer stored. The
        // captured this means that the manager has to outlive the request.
        request.fill = [this, layout, priority](PopupInfo& popup) {
            ForgetReleased(layout, priority);
            popup.Init();
        };
        if (IsOffer(layout, priority)) {
            // Called when the offer's turn comes away from the home tab. It has to leave the
            // released list first, or AddPopupToBoot would take it for waiting and not queue it
            // again.
            System<PopupController>().AddOffer(std::move(request), [this, layout, priority] {
                ForgetReleased(layout, priority);
                AddPopupToBoot(layout, priority);
            });
        } else {
            System<PopupController>().AddPopupForHome(std::move(request));
        }
    }
    PersistQueue(priority);
}

void BootPopupManager::ForgetReleased(const std::string& layout, PopupPriority priority) {
    std::deque<std::string>& released = ReleasedOf(priority);
    const auto shown = std::ranges::find(released, layout);
    // Erases one entry only, as a forced popup can stand there twice.
    if (shown != released.end()) released.erase(shown);
    PersistQueue(priority);
}

void BootPopupManager::OpenBootPopups() {
    constexpr size_t kAll = std::numeric_limits<size_t>::max();
    // With Season and Prize in P1 and Offer in P2, this arrival gets the first two, and Offer
    // waits for the next.
    if (!QueueOf(P1).empty()) {
        Release(P1, kAll);
    } else {
        Release(QueueOf(P2).empty() ? P3 : P2, 1);
    }
    Release(Tail, kAll);
    System<PopupController>().OpenPopupQueue();
}

} // namespace torvane
