/*
 * Lets the player name his team, by typing or by taking over the name of his outside account.
 * Validate stores the name, locks the controls and starts the cheering; Leave closes the popup and
 * restarts the game if the order asks for it. Both ways of naming go through the user's record,
 * from which the field is filled again.
 */
#include "ui/popups/account/TeamNamePopup.h"

#include "core/audio/SoundManager.h"
#include "core/boot/IdleManager.h"
#include "engine/base/TypedText.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/rules/GarageManager.h"
#include "player/account/AccountPopups.h"
#include "player/account/BackendAuthenticationService.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(TeamNamePopup)

void TeamNamePopup::Show(const TeamNaming& order) {
    const User& user = System<UserService>().User;
    m_order = order;
    title->SetKey("TeamNamePopup.Title");
    EnableControls(true);
    // The present name stands only as a placeholder, so a field left untouched counts as empty and
    // Validate keeps that name.
    inputField->placeholder = user.username;
    inputField->SetText("");
    inputField->Focus();
    // Without an equipped car the picture stays as it is.
    if (const auto car = System<UserService>().Inventory.GetEquippedCar()) {
        const int32_t livery = System<GarageManager>().LiveryOf(car->Id());
        mainImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, livery);
    }
    maxCharacters->SetKey("TeamNamePopup.MaxCharacters", inputField->characterLimit);
    confirmButton->SetListener(*this, [this] { Validate(); });
    syncName->SetListener(*this, [this] { Forget(SyncName()); });
    // Only somebody with an outside account has a name to take over.
    syncName->Object().SetActive(user.hYAuthentified);
}

void TeamNamePopup::EnableControls(bool enable) {
    inputField->isInteractable = confirmButton->isInteractable = syncName->isInteractable = enable;
}

void TeamNamePopup::Validate() {
    UserService& player = System<UserService>();
    const std::string name = TrimTyped(inputField->text);
    // Input that trims down to nothing changes no name, but the naming still counts as done below.
    if (!name.empty()) player.ChangeUsername(name);
    System<Settings>().SetInt(SignIn::kWaitsForName, 0);
    // One name is enough: with the controls off, a second tap can't start the cheering again.
    EnableControls(false);
    // Shows the name as the record now has it, which is the old one if nothing was typed.
    inputField->SetText(player.User.username);
    title->SetKey("TeamNamePopup.Cheer");
    System<SoundManager>().PlaySound("Win", 0.15f);
    System<SoundManager>().PlaySound("Public", 0.3f);
    animator->SetTrigger("Cheer");
}

void TeamNamePopup::Leave() {
    System<PopupController>().ClosePopup();
    // What waits to be saved is saved first.
    if (m_order.restartsAfterName) System<IdleManager>().RestartApp();
}

Task<> TeamNamePopup::SyncName() {
    BackendAuthenticationService& accounts = System<BackendAuthenticationService>();
    const AuthenticationState favourite = accounts.GetFavoriteAuthentication();
    const auto owner = co_await accounts.RetrieveExternalAccount(favourite);
    // The owner is needed only as proof that the account could be reached; who it is doesn't
    // matter here.
    if (!owner || !Exists() || !IsActive()) co_return;
    // Has to come before the field is filled, which reads the name from the record.
    accounts.SyncExternalNameAndPhoto(favourite);
    inputField->SetText(System<UserService>().User.username);
}

} // namespace torvane
