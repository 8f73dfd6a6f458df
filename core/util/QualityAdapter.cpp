/*
 * Averages the frame rate frame by frame and lets a routine judge it at fixed intervals, moving
 * the quality level by one or counting a steady interval. Each judgement starts the average
 * afresh, so that it speaks for the current level. The work ends after enough steady intervals, or
 * when the level keeps going up and down.
 */
#include "core/util/QualityAdapter.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/device/DeviceInfo.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/ViewSettings.h"

namespace torvane {

COMPONENT(QualityAdapter)

void QualityAdapter::OnStarted() {
    m_cameraComponent = Object().Get<Camera>();
    if (memoryThreshold > System<DeviceInfo>().memoryMegabytes) {
        System<ViewSettings>().quality = 0;
        Destroy(*this);
        return;
    }
    StartRoutine(AdaptQuality());
}

void QualityAdapter::UpdateCumulativeAverageFPS() {
    const float seconds = World::Current().clock.UnscaledFrameTime();
    if (!m_cameraComponent || !m_cameraComponent->IsActive() || seconds <= 0) return;
    ++m_numberOfDataPoints;
    // A running mean needs no list of samples: 20 and then 40 frames a second give 20 + (40 - 20)
    // / 2 = 30.
    m_currentAverageFps += (1 / seconds - m_currentAverageFps) / static_cast<float>(m_numberOfDataPoints);
}

Routine QualityAdapter::AdaptQuality() {
    while (true) {
        co_await Seconds(secondsBetweenChanges);
        if (m_cameraComponent && m_cameraComponent->IsActive()) Evaluate();
    }
}

void QualityAdapter::Evaluate() {
    Log::Information("Current Average Framerate is: " + ToText(m_currentAverageFps));
    const ViewSettings& settings = System<ViewSettings>();
    const bool savesBattery = World::Current().clock.FrameCap() == 30;
    const bool isTooSlow =
        m_currentAverageFps < lowerFrameRateSavingBattery || (!savesBattery && m_currentAverageFps < lowerFrameRate);
    // Under a cap of 30 the rate can't pass 40, so a lower limit has to do.
    const bool hasRoom =
        m_currentAverageFps > upperFrameRate || (savesBattery && m_currentAverageFps > upperFrameRateSavingBattery);
    if (isTooSlow) {
        Move(-1);
        if (m_flickering >= 2) {
            Log::Information(Format("Flickering detected, staying at {0} to stabilise.", settings.QualityName()));
            Destroy(*this);
        }
    } else if (hasRoom && !settings.IsHighestQuality()) {
        Move(1);
    } else if (++m_stability > 5) {
        // Without steps the sixth steady interval gets here; each step takes one off the count and
        // so asks for one more.
        Log::Information("Framerate is stable now, removing automatic adaptation.");
        Destroy(*this);
    }
    m_numberOfDataPoints = 0;
    m_currentAverageFps = 0;
}

void QualityAdapter::Move(int step) {
    ViewSettings& settings = System<ViewSettings>();
    settings.quality = std::max(0, settings.quality + step);
    --m_stability;
    const bool isDown = step < 0;
    // The first step down counts as a turn too, since m_wasLastStepDown starts false.
    if (std::exchange(m_wasLastStepDown, isDown) != isDown) ++m_flickering;
    Log::Information(std::string(isDown ? "Reducing" : "Increasing") + " Quality Level, now " + settings.QualityName());
}

} // namespace torvane
