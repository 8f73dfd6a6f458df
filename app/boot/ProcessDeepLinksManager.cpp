/*
 * Keeps the address by which the game was opened last: it listens for those that come while the
 * game runs, then takes up the one from the launch, if there is one.
 */
#include "app/boot/ProcessDeepLinksManager.h"

#include "engine/base/Log.h"
#include "engine/device/DeviceInfo.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(ProcessDeepLinksManager)

void ProcessDeepLinksManager::OnCreated() {
    DeviceInfo& device = System<DeviceInfo>();
    device.addressOpened.Add(*this, [this](const std::string& url) { onDeepLinkActivated(url); });
    if (!device.launchAddress.empty()) onDeepLinkActivated(device.launchAddress);
}

void ProcessDeepLinksManager::onDeepLinkActivated(const std::string& url) {
    deeplinkURL = url;
    Log::Information("Opened with URL : " + url);
}

} // namespace torvane
