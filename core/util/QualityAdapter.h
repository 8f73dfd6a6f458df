#pragma once
#include "engine/scene/view/Camera.h"

namespace torvane {

// Finds the quality level that the device can show fluently, one step at a time, and then removes itself. Stands on a
// camera's object.
class QualityAdapter : public Component {
public:
    // In megabytes; a device with less gets the lowest level at once.
    int memoryThreshold = 1536;
    // In seconds.
    float secondsBetweenChanges = 5;
    // Average frame rates at which the level changes; the others count while the player saves his battery.
    float lowerFrameRate = 25;
    float upperFrameRate = 40;
    float lowerFrameRateSavingBattery = 20;
    float upperFrameRateSavingBattery = 29;
    MEMBERS(memoryThreshold, secondsBetweenChanges, lowerFrameRate, upperFrameRate, lowerFrameRateSavingBattery,
            upperFrameRateSavingBattery)

    void OnStarted() override;
    void OnFrame() override { UpdateCumulativeAverageFPS(); }

private:
    void UpdateCumulativeAverageFPS();
    Routine AdaptQuality();
    void Evaluate();
    void Move(int step);

    Ref<Camera> m_cameraComponent;
    int m_numberOfDataPoints = 0;
    float m_currentAverageFps = 0;
    int m_stability = 0;
    int m_flickering = 0;
    bool m_wasLastStepDown = false;
};

} // namespace torvane
