#include "app/boot/FirstRun.h"

#include "engine/platform/Settings.h"
#include "engine/scene/World.h"

namespace torvane {

bool IsFirstRun() {
    const Settings& settings = System<Settings>();
    // Where they can't be read the stored account knows how far the player is.
    if (settings.WereLost()) return false;
    return !settings.HasKey("OnboardingDone") && !settings.HasKey("IntroShown");
}

} // namespace torvane
