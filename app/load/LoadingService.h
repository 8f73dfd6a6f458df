#pragma once
#include "backend/client/records/PreLoadUserResponse.h"
#include "core/services/ILoadingService.h"

namespace torvane {

// Loads the player from the backend, where this device signs in, and watches over the connection afterwards.
class LoadingService : public ILoadingService {
public:
    Task<bool> Load() override;
    void TestNetworkAvailable(std::function<void()> onAvailable) override;
    std::string GetNewTipID() override;

protected:
    // Makes the record the running game's player, with all that depends on him.
    Task<> LoadUserData(PreLoadUserResponse response, bool isFirstRun);
};

// The very first run: the player and all content come from the application itself, without account or network.
class LocalLoadingService : public LoadingService {
public:
    Task<bool> Load() override;
    void TestNetworkAvailable(std::function<void()> onAvailable) override { onAvailable(); }
};

} // namespace torvane
