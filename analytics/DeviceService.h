#pragma once
#include "core/services/SingletonBehaviour.h"

namespace torvane {

// Tells the screens when the device was turned.
class DeviceService : public SingletonBehaviour<DeviceService> {
public:
    static bool IsLandscape() { return World::Current().screen.IsLandscape(); }

    void AwakeInit() override { isLandscapePreviousFrame = IsLandscape(); }
    void OnFrame() override;

private:
    bool isLandscapePreviousFrame = false;
};

} // namespace torvane
