#pragma once
#include "engine/scene/System.h"
#include "engine/scene/Task.h"

namespace torvane {

// Loads the player and all content at the start, and watches over the connection afterwards.
class ILoadingService {
public:
    virtual ~ILoadingService() = default;
    // False when the start ends here: the service has restarted the game or shown its dialog.
    virtual Task<bool> Load() = 0;
    // Calls back once the network is there; a dialog offers to try again while it isn't.
    virtual void TestNetworkAvailable(std::function<void()> onAvailable) = 0;
    // The id of a tip that suits the player.
    virtual std::string GetNewTipID() = 0;

    bool FinishedLoading = false;
};

} // namespace torvane
