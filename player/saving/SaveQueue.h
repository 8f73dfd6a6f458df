#pragma once
#include "engine/scene/Task.h"

#include <string>

namespace torvane {

// Brings the player's documents to the backend, one request after the other. While one is on its way the next waits,
// and only its newest state goes out. What the backend didn't take is sent again until it does.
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

    void Add(Documents documents);
    // Forgets what hasn't been sent: it belongs to a record that no longer counts.
    void Drop();
    // Waits for all that was added. Fails when the backend doesn't take it; it is still kept then.
    Task<> Finish();

private:
    Task<> Send();
    void PutBack(Documents unsent);

    Documents m_next;
    bool m_isSending = false;
    bool m_isDropped = false;
    int m_failures = 0;
    double m_retryTime = 0;
};

} // namespace torvane
