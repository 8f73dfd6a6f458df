#pragma once
#include "engine/scene/GameSystem.h"

namespace torvane {

// Tells the screens when the device was turned.
class DeviceService : public GameSystem {
public:
    static bool IsLandscape() { return World::Current().screen.IsLandscape(); }

    void OnCreated() override { isLandscapePreviousFrame = IsLandscape(); }
    void OnFrame() override;

private:
    bool isLandscapePreviousFrame = false;
};

} // namespace torvane
