/*
 * Passes each request to the base class first and then to the desktop. An address that nothing
 * opens gives only a warning.
 */
#include "engine/device/DesktopActions.h"

#include "engine/base/Log.h"
#include "engine/platform/Desktop.h"

namespace torvane {

void DesktopActions::KeepScreenAwake(bool awake) {
    SystemActions::KeepScreenAwake(awake);
    KeepDisplayAwake(awake);
}

void DesktopActions::Open(const std::string& address) {
    SystemActions::Open(address);
    if (!OpenOnDesktop(address)) Log::Warning("Nothing on this computer opens " + address);
}

} // namespace torvane
