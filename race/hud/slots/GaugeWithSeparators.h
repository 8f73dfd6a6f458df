#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/Ring.h"

namespace torvane {

// A ring around a sign, with a number beside it. It flashes while little is left, and fills up again after a stop.
class GaugeWithSeparators : public Component {
public:
    // `fillAmount` from 0 to 1, `displayValue` as it is written. Locked, it keeps what it shows.
    void SetValue(float fillAmount, float displayValue);
    // From the entry into the pits on.
    void LockValue(bool value);
    // From where it was locked to the latest value.
    void StartFillAnim();
    void SetColor(Color color);

    float FillAmount() const { return m_fillAmount; }
    bool IsLow() const { return m_fillAmount < flashUnderValue; }
    // Where the first of its marks is.
    float GetLowThreshold() const { return thresholds.size() > 2 ? thresholds[1] : 0.33f; }

    void OnFrame() override;

    Ref<Ring> ring;
    Ref<Label> valueText;
    // They take its colour.
    std::vector<Ref<Graphic>> otherGraphicElements;
    std::vector<float> thresholds;
    float flashUnderValue = 0;
    // Decimals that the number has.
    int decimals = 0;
    float animTime = 1;
    MEMBERS(ring, valueText, otherGraphicElements, thresholds, flashUnderValue, decimals, animTime)

private:
    void Show(float fillAmount, float displayValue);

    float m_fillAmount = 1;
    float m_displayValue = 0;
    // What the number says, in its last decimal.
    int m_written = -1;
    bool m_isLocked = false;
    float m_lockedAt = 0;
    // Seconds since it began to fill up; negative while it doesn't.
    float m_filling = -1;
    float m_alpha = 1;
};

} // namespace torvane
