#include "app/boot/FirstRun.h"

#include "engine/platform/Settings.h"
#include "engine/scene/World.h"

namespace torvane {

bool IsFirstRun() {
    const Settings& settings = World::Current().System<Settings>();
    return !settings.HasKey("OnboardingDone") && !settings.HasKey("BatteryEco") && !settings.HasKey("IntroShown");
}

} // namespace torvane
