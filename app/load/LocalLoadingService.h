#pragma once
#include "core/services/ILoadingService.h"

namespace torvane {

// Starts the game from what the application itself contains, without any account.
class LocalLoadingService : public ILoadingService {
public:
    Task<bool> Load() override;
    void TestNetworkAvailable(std::function<void()> onAvailable, int) override { onAvailable(); }
    std::string GetNewTipID() override;

private:
    int m_tipIndex = 0;
};

} // namespace torvane
