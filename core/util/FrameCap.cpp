/*
 * Hands the world's clock the saving cap or the caller's, as the stored setting says at the time
 * of the call.
 */
#include "core/util/FrameCap.h"

#include "engine/platform/Settings.h"
#include "engine/scene/World.h"

namespace torvane {

void ApplyFrameCap(int usual) {
    constexpr int kSaving = 30;
    World::Current().clock.SetFrameCap(System<Settings>().GetInt("BatteryEco") == 1 ? kSaving : usual);
}

} // namespace torvane
