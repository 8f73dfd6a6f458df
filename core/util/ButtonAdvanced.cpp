#include "core/util/ButtonAdvanced.h"

#include "core/audio/RandomClipPlayer.h"
#include "core/audio/SoundManager.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Group.h"
#include "engine/ui/LayoutSize.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(ButtonAdvanced, "Rectangle")

void ButtonAdvanced::OnStarted() {
    _button = Object().Get<Button>();
    _toggle = Object().Get<Toggle>();
    if (whiteOverlay && (_button || _toggle)) SetWhiteOverlay();
}

void ButtonAdvanced::SetWhiteOverlay() {
    SceneObject& overlay = Object().GetScene().Create("OverlayImageClone", &Object());
    auto& area = overlay.Add<Rectangle>();
    area.anchors = {{0, 0}, {1, 1}};
    if (!overlaySprite) area.outline = Object().Get<Rectangle>()->outline;
    if (Object().Get<Group>()) overlay.Add<LayoutSize>().isLeftOut = true;
    Image& image = overlay.Add<Image>();
    image.picture = overlaySprite;
    image.color = {1, 1, 1, 0};
    image.catchesTouches = false;
    _image = image;
}

void ButtonAdvanced::FadeInButton() {
    if (!_image) return;
    KillTweens(*_image);
    FadeTo(*_image, overlayType == OverlayType::Radial ? 0.55f : 0.18f, 0.2f);
}

void ButtonAdvanced::OnTouched(const PointerEvent&) {
    if (_button && !_button->isInteractable) return;
    FadeInButton();
    const bool soundsByItself = !Object().Get<RandomClipPlayer>();
    if (!soundsByItself || (_toggle && !_toggle->CanBePressed())) return;
    if (playSoundOK) {
        System<SoundManager>().PlaySoundOK();
    } else if (playSoundCancel) {
        System<SoundManager>().PlaySoundCancel();
    }
}

void ButtonAdvanced::OnReleased(const PointerEvent&) {
    if (!_image) return;
    KillTweens(*_image);
    FadeTo(*_image, 0, 0.1f);
}

} // namespace torvane
