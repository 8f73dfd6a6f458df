#include "core/util/QualityAdapter.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/device/DeviceInfo.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/ViewSettings.h"

namespace torvane {

COMPONENT(QualityAdapter)

void QualityAdapter::OnStarted() {
    cameraComponent = Object().Get<Camera>();
    if (memoryThreshold > System<DeviceInfo>().memoryMegabytes) {
        System<ViewSettings>().quality = 0;
        Destroy(*this);
        return;
    }
    StartRoutine(AdaptQuality());
}

void QualityAdapter::UpdateCumulativeAverageFPS() {
    const float seconds = World::Current().clock.UnscaledFrameTime();
    if (!cameraComponent || !cameraComponent->IsActive() || seconds <= 0) return;
    ++numberOfDataPoints;
    currentAverageFps += (1 / seconds - currentAverageFps) / static_cast<float>(numberOfDataPoints);
}

Routine QualityAdapter::AdaptQuality() {
    while (true) {
        co_await Seconds(secondsBetweenChanges);
        if (cameraComponent && cameraComponent->IsActive()) Evaluate();
    }
}

void QualityAdapter::Evaluate() {
    Log::Information("Current Average Framerate is: " + ToText(currentAverageFps));
    const ViewSettings& settings = System<ViewSettings>();
    const bool savesBattery = World::Current().clock.FrameCap() == 30;
    const bool isTooSlow =
        currentAverageFps < lowerFrameRateSavingBattery || (!savesBattery && currentAverageFps < lowerFrameRate);
    const bool hasRoom =
        currentAverageFps > upperFrameRate || (savesBattery && currentAverageFps > upperFrameRateSavingBattery);
    if (isTooSlow) {
        Move(-1);
        if (flickering >= 2) {
            Log::Information(Format("Flickering detected, staying at {0} to stabilise.", settings.QualityName()));
            Destroy(*this);
        }
    } else if (hasRoom && !settings.IsHighestQuality()) {
        Move(1);
    } else if (++stability > 5) {
        Log::Information("Framerate is stable now, removing automatic adaptation.");
        Destroy(*this);
    }
    numberOfDataPoints = 0;
    currentAverageFps = 0;
}

void QualityAdapter::Move(int step) {
    ViewSettings& settings = System<ViewSettings>();
    settings.quality = std::max(0, settings.quality + step);
    --stability;
    const bool isDown = step < 0;
    if (std::exchange(lastMovementWasDown, isDown) != isDown) ++flickering;
    Log::Information(std::string(isDown ? "Reducing" : "Increasing") + " Quality Level, now " + settings.QualityName());
}

} // namespace torvane
