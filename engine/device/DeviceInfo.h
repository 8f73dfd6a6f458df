#pragma once
#include "engine/scene/Signal.h"
#include "engine/scene/System.h"

#include <chrono>
#include <string>

namespace torvane {

// What the device and the build say of themselves. The program fills it at its start.
struct DeviceInfo {
    std::string deviceId = "desktop";
    std::string name = "Desktop";
    std::string platform = "Linux";
    int memoryMegabytes = 8192;
    // Of the system, as a code: "en", "pt".
    std::string language = "en";
    // How far the time where the player is lies ahead of UTC.
    std::chrono::seconds utcOffset{0};
    std::string applicationId = "com.VXM.TRV";
    std::string version = "1.0";
    // The address that opened the application; empty when there was none.
    std::string launchAddress;
    // Another one has brought the running application back.
    Signal<const std::string&> addressOpened;
};

} // namespace torvane
