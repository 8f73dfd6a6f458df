#pragma once
#include "engine/scene/GameSystem.h"

namespace torvane {

// Tells the screens when the device was turned.
class DeviceService : public GameSystem {
public:
    static bool IsLandscape() { return World::Current().screen.IsLandscape(); }

    void OnCreated() override { m_wasLandscape = IsLandscape(); }
    void OnFrame() override;

private:
    bool m_wasLandscape = false;
};

} // namespace torvane
