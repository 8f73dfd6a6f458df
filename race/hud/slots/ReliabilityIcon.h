#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Ring.h"

namespace torvane {

// An engine's health: its colour warns, and in danger the car smokes and its mark on the map blinks until the driver
// spares it.
class ReliabilityIcon : public Component {
public:
    // From 0 to 1. `needsNoWarning`: the driver has just been told to save the car, or his race is over.
    void SetValue(float value, int car, bool needsNoWarning);

    float GetLowReliabilityThreshold() const { return limits.size() > 2 ? limits[1] : 0.15f; }
    float GetSafeReliabilityThreshold() const { return limits.size() > 3 ? limits[2] : 0.15f; }
    bool ReliabilityIsRecovering() const { return m_isRecovering; }

    std::vector<float> limits;
    // One for each band between two thresholds.
    std::vector<Color> colors;
    Ref<Ring> image;
    Ref<Graphic> border;
    // Shown while the health grows.
    Ref<SceneObject> recoverAnim;
    MEMBERS(limits, colors, image, border, recoverAnim)

private:
    void SetDanger(int car, bool value);

    float m_value = 1;
    bool m_isInDanger = false;
    bool m_isRecovering = false;
};

} // namespace torvane
