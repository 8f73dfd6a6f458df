#pragma once
#include "engine/ui/Image.h"

namespace torvane {

// A hand that shows a deed again and again.
class OnboardingHand : public Component {
public:
    void Tap() { Begin(Deed::Tap); }
    // Pushes a list up.
    void Slide() { Begin(Deed::Slide); }
    // Two of them push the picture away, so that more of it is seen.
    void Pinch() { Begin(Deed::Pinch); }
    void PinchWhile(const SceneObject& hint);
    // Takes the card to its slot.
    void Carry(const SceneObject& card, const SceneObject& slot);
    void Stop() { Object().SetActive(false); }
    OPERATIONS(Tap, Slide, Pinch, Stop)

    void OnLateFrame() override;

    Ref<Image> hand;
    Ref<Image> otherHand;
    Ref<Image> card;
    MEMBERS(hand, otherHand, card)

private:
    enum class Deed { Tap, Slide, Pinch, Carry };

    void Begin(Deed deed);
    // From 0 to 1.
    void Move(float way);
    // In units around the middle of the screen.
    Vector2 MiddleOf(const Ref<Rectangle>& control) const;

    Deed m_deed = Deed::Tap;
    double m_start = 0;
    // The words to which it belongs, if any.
    std::optional<Ref<Rectangle>> m_hint;
    Ref<Rectangle> m_from;
    Ref<Rectangle> m_to;
};

} // namespace torvane
