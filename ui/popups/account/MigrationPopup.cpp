/*
 * Leads the player to support by mail instead of taking his code. Where the device can't send
 * mail, the popup itself shows the player's id and the address.
 */
#include "ui/popups/account/MigrationPopup.h"

#include "core/boot/IdleManager.h"
#include "engine/base/Texts.h"
#include "engine/device/SystemActions.h"
#include "engine/scene/ComponentClass.h"
#include "player/record/UserService.h"
#include "ui/common/SupportMail.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(MigrationPopup)

void MigrationPopup::Init() {
    migrationCodeInputField->SetText("");
    // Init may run again on the same popup; without this the listener would be added twice.
    migrationCodeInputField->ended.Remove(*this);
    // Any code that isn't empty just brings up the error text; it is sent nowhere.
    migrationCodeInputField->ended.Add(
        *this, [this](const std::string& code) { errorText->Object().SetActive(!code.empty()); });
    errorText->Object().SetActive(false);
    mainText->SetKey("Migration.SupportText");
    // SendContactUsEmail may have hidden it when the popup was last open.
    contactSupportButton->Object().SetActive(true);
    contactSupportButton->SetListener(*this, [this] { Forget(SendContactUsEmail()); });
}

Task<> MigrationPopup::SendContactUsEmail() {
    const std::string playerId = System<UserService>().User.PlayerId;
    const std::string address = SupportAddress();
    SystemActions& device = System<SystemActions>();
    if (!device.CanSendMail()) {
        mainText->SetKey("Migration.Email.Error", playerId, address);
        contactSupportButton->Object().SetActive(false);
        co_return;
    }
    const Texts& texts = System<Texts>();
    // Has to come before the mail opens, since the player may leave the game to write it.
    System<IdleManager>().DisableNextReset();
    co_await device.ComposeMail(address, texts.Get("Migration.Email.Subject", playerId),
                                texts.Get("Migration.Email.Body", playerId));
    // ClosePopup isn't told which popup to close, so it is called only while this one is still
    // showing.
    if (Exists() && IsActive()) System<PopupController>().ClosePopup();
}

} // namespace torvane
