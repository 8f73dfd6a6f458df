#pragma once
#include "engine/scene/Task.h"

#include <string>

namespace torvane {

// Brings the player's documents to the backend, one request after the other. While one is on its way the next waits,
// and only its newest state goes out. What the backend didn't take is sent again until it does, but never across an
// exchange that holds saves back: the older record would stand in place of what the exchange has brought.
class SaveQueue {
public:
    // As JSON texts; an empty one has nothing new.
    struct Documents {
        std::string user;
        std::string inventory;
        std::string tradeItems;
        std::string timedEvents;

        bool IsEmpty() const { return user.empty() && inventory.empty() && tradeItems.empty() && timedEvents.empty(); }
        void Add(Documents newer);
    };

    // Goes out at once if it can. The first run's documents go out in spite of any hold.
    void Add(Documents documents, bool isFirstRun = false);
    // Once a frame: sends what has waited long enough.
    void Update();
    // Sends now what waits for another try.
    void Hurry();
    // Forgets what hasn't been sent: it belongs to a record that no longer counts.
    void Drop();
    // Waits for all that was added. Fails when the backend doesn't take it; it is still kept then.
    Task<> Finish();
    // All that was ever added has a number, and so has what the backend has kept of it.
    uint64_t Added() const { return m_added; }
    uint64_t Kept() const { return m_kept; }

private:
    bool IsHeld() const;
    Task<> Send();
    Task<bool> Try(const Documents& documents);
    void PutBack(Documents unsent);

    Documents m_next;
    uint64_t m_added = 0;
    uint64_t m_kept = 0;
    // Stays the same until other documents go out, so that the backend knows those again that it has kept although its
    // answer was lost. What it has changed since then stays.
    std::string m_requestId;
    bool m_isFirstRun = false;
    bool m_isSending = false;
    bool m_isDropped = false;
    int m_failures = 0;
    double m_retryTime = 0;
};

} // namespace torvane
