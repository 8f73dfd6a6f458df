#pragma once
#include "cards/screens/GiftTile.h"
#include "engine/ui/Canvas.h"

namespace torvane {

// One of the six prizes above the wheel. It stands out while the car's tail points at it.
class WheelRewardView : public Component {
public:
    void Bind(const Reward& reward);
    void ToggleHighlight(bool isOn);
    // Breathes for as long as the tail stays.
    void ActiveAnimStay();
    // Around the one that was won.
    void ToggleHalo(bool isOn);
    // Another one was.
    void Recede();

    Ref<Rectangle> prize;
    Ref<GiftTile> gift;
    Ref<Image> halo;
    float valueScale = 1.25f;
    float valueOpacity = 0.75f;
    MEMBERS(prize, gift, halo, valueScale, valueOpacity)

private:
    void Fade(float alpha);
    CanvasGroup& Look() const { return *Object().Get<CanvasGroup>(); }

    // While the tail points elsewhere.
    float m_restingOpacity = 1;
};

} // namespace torvane
