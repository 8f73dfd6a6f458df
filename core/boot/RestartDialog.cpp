#include "core/boot/RestartDialog.h"

#include "core/boot/IdleManager.h"
#include "engine/base/Texts.h"
#include "engine/device/Alerts.h"
#include "engine/scene/World.h"

namespace torvane {
namespace {

std::string Text(const std::string& key) { return System<Texts>().Get(key); }

} // namespace

Task<> OfferRestart(std::string titleKey, std::string messageKey) {
    // The restart switches this on again.
    System<IdleManager>().Enabled = false;
    World& world = World::Current();
    const std::vector<std::string> buttons{Text("Generic.Restart"), Text("Generic.Quit")};
    const int pressed = co_await System<Alerts>().Show({Text(titleKey), Text(messageKey), buttons});
    if (pressed == 0) {
        System<IdleManager>().RestartApp();
    } else {
        world.Quit();
    }
}

Task<> RequireRestart() {
    System<IdleManager>().Enabled = false;
    co_await System<Alerts>().Show(
        {Text("Loading.RestartNeededTitle"), Text("Loading.RestartNeededText"), {Text("Generic.Restart")}});
    System<IdleManager>().RestartApp();
}

} // namespace torvane
