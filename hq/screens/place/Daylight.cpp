/*
 * Switches two sets of objects against each other by the local hour, when enabled and then once a
 * minute.
 */
#include "hq/screens/place/Daylight.h"

#include "core/services/PlayerStatus.h"
#include "core/time/GameClock.h"
#include "engine/device/DeviceInfo.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(Daylight)

void Daylight::OnEnabled() {
    constexpr double kMinute = 60;
    Refresh();
    CallRepeatedly("Refresh", kMinute, kMinute, [this] { Refresh(); });
}

void Daylight::Refresh() const {
    const DateTime here = Now() + System<DeviceInfo>().utcOffset;
    // Full hours since local midnight: 17:59 gives 17 and is still day, 18:00 gives 18 and is dusk
    // with the default limits.
    const auto hour = std::chrono::floor<std::chrono::hours>(here - DateOf(here)).count();
    // The tutorial shows the place at its best.
    const bool isFirstVisit = !System<PlayerStatus>().IsMainTutorialDone();
    // dayBegins has to be smaller than duskBegins, or no hour would count as day.
    const bool isDay = isFirstVisit || (hour >= dayBegins && hour < duskBegins);
    for (const auto& object : day) object->SetActive(isDay);
    for (const auto& object : dusk) object->SetActive(!isDay);
}

} // namespace torvane
