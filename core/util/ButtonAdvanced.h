#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace torvane {

// Stands beside a button or a toggle and says how it answers a press: it lights up and, where the player wants it,
// vibrates. Only a button also sounds. PressAnswers does so for all that have none.
class ButtonAdvanced : public Component, public PointerHandler {
public:
    enum class OverlayType { Rectangle = 0, Radial = 1 };

    bool playSoundOK = false;
    bool playSoundCancel = false;
    bool whiteOverlay = true;
    OverlayType overlayType = OverlayType::Rectangle;
    bool hapticFeedback = false;
    // None for the shape of the button itself.
    std::shared_ptr<const Picture> overlaySprite;
    MEMBERS(playSoundOK, playSoundCancel, whiteOverlay, overlayType, hapticFeedback, overlaySprite)

    void FadeInButton();
    OPERATIONS(FadeInButton)

    void OnStarted() override;
    void OnEnabled() override { Object().SetLocalScale({1, 1, 1}); }
    void OnTouched(const PointerEvent&) override;
    void OnReleased(const PointerEvent&) override;

private:
    void SetWhiteOverlay();

    Ref<Button> m_button;
    Ref<Image> m_image;
};

} // namespace torvane
