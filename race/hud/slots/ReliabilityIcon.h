#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Ring.h"

namespace torvane {

// An engine's health: its colour warns, and in danger the car smokes and its mark on the map blinks until the driver
// spares it.
class ReliabilityIcon : public Component {
public:
    // From 0 to 1. `isSpared`: the driver has just been told to save the car.
    void SetValue(float value, int car, bool isSpared);
    // No driver ahead of a flag needs the warning any more.
    void EndDanger(int car);

    float GetLowReliabiltyThreshold() const { return m_thresholds.size() > 2 ? m_thresholds[1] : 0.15f; }
    float GetSafeReliabiltyThreshold() const { return m_thresholds.size() > 3 ? m_thresholds[2] : 0.15f; }
    bool ReliabilityIsRecovering() const { return m_isRecovering; }

    std::vector<float> m_thresholds;
    // One for each band between two thresholds.
    std::vector<Color> m_colors;
    Ref<Ring> m_image;
    Ref<Graphic> m_border;
    // Shown while the health grows.
    Ref<SceneObject> m_recoverAnim;
    MEMBERS(m_thresholds, m_colors, m_image, m_border, m_recoverAnim)

private:
    void SetDanger(int car, bool value);

    float m_value = 1;
    bool m_isInDanger = false;
    bool m_isRecovering = false;
};

} // namespace torvane
