/*
 * Opens a letter to support that is already filled with the player's id, the game's version and
 * the platform, provided that the device can send mail. The address comes from the remote
 * configuration, with a built-in one given beside its key.
 */
#include "ui/common/SupportMail.h"

#include "core/audio/SoundManager.h"
#include "core/boot/IdleManager.h"
#include "engine/base/Log.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/device/SystemActions.h"
#include "player/record/UserService.h"

namespace torvane {

std::string SupportAddress() {
    return System<RemoteConfiguration>().GetString("SupportAddress", "support@torvane.example");
}

void WriteToSupport() {
    SystemActions& device = System<SystemActions>();
    Log::Information(device.CanSendMail() ? "The device can send mail" : "The device can't send mail");
    if (device.CanSendMail()) {
        const DeviceInfo& info = System<DeviceInfo>();
        const std::string body = "Player ID : " + System<UserService>().User.PlayerId + "\nVersion : " + info.version +
                                 "\nPlatform : " + info.platform + "\n\n\n";
        // Asked for only when a letter is opened; without mail the next reset stays as it was.
        System<IdleManager>().DisableNextReset();
        Forget(device.ComposeMail(SupportAddress(), "Feedback Torvane", body));
    }
    // Outside the condition, so the tap is heard with or without mail.
    System<SoundManager>().PlaySound("Card_Select", 0.7f);
}

} // namespace torvane
