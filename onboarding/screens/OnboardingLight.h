#pragma once
#include "engine/ui/Image.h"

namespace torvane {

// The frame of light around a control, and for more than a hint a beam and a hand that taps. It follows the control
// wherever that moves.
class OnboardingLight : public Component {
public:
    void Follow(const SceneObject& control, bool hasHand);
    void OnLateFrame() override;

    Ref<Image> beam;
    Ref<Image> glow;
    Ref<Image> plate;
    Ref<Image> frame;
    Ref<Rectangle> hand;
    MEMBERS(beam, glow, plate, frame, hand)

private:
    void ChooseHandsSide();
    void TakePlace();
    void Move() const;

    Ref<Rectangle> m_control;
    Vector2 m_handPlace;
    Vector2 m_handWay;
    Color m_beamColor;
};

} // namespace torvane
