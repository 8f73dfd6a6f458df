/*
 * Asks in an alert whether to restart or to quit, and does what the player chose.
 */
#include "app/load/RestartDialog.h"

#include "core/boot/IdleManager.h"
#include "engine/base/Texts.h"
#include "engine/device/Alerts.h"
#include "engine/scene/World.h"

namespace torvane {

Task<> OfferRestart(std::string titleKey, std::string messageKey) {
    // The restart switches this on again.
    System<IdleManager>().Enabled = false;
    World& world = World::Current();
    const Texts& texts = System<Texts>();
    const std::vector<std::string> buttons{texts.Get("Generic.Restart"), texts.Get("Generic.Quit")};
    const int pressed = co_await System<Alerts>().Show({texts.Get(titleKey), texts.Get(messageKey), buttons});
    // The answer is the button's place in the list above, so their order counts; anything but 0
    // quits.
    if (pressed == 0) {
        System<IdleManager>().RestartApp();
    } else {
        world.Quit();
    }
}

} // namespace torvane
