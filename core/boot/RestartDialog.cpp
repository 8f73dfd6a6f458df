/*
 * Shows an alert and then restarts or quits. The hold keeps a long absence from restarting the
 * game beneath the open alert. Going on through RestartApp matters, since CheckRestartApp would
 * refuse because of that very hold.
 */
#include "core/boot/RestartDialog.h"

#include "core/boot/IdleManager.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/device/Alerts.h"
#include "engine/scene/World.h"

namespace torvane {

using LocalizationHelpers::Localize;

// The keys are taken by value, as the coroutine may outlive the caller's strings.
Task<> OfferRestart(std::string titleKey, std::string messageKey) {
    const RestartHold hold = System<IdleManager>().PreventRestart();
    World& world = World::Current();
    const std::vector<std::string> buttons{Localize("Generic.Restart"), Localize("Generic.Quit")};
    const int pressed = co_await System<Alerts>().Show({Localize(titleKey), Localize(messageKey), buttons});
    // The number follows the order of the buttons: 0 is Restart, and anything else quits.
    if (pressed == 0) {
        System<IdleManager>().RestartApp();
    } else {
        world.Quit();
    }
}

Task<> RequireRestart() {
    const RestartHold hold = System<IdleManager>().PreventRestart();
    co_await System<Alerts>().Show(
        {Localize("Loading.RestartNeededTitle"), Localize("Loading.RestartNeededText"), {Localize("Generic.Restart")}});
    System<IdleManager>().RestartApp();
}

} // namespace torvane
