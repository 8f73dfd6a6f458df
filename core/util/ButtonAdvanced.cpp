/*
 * Lays a transparent white image over a button or toggle when it starts, fades it in on a press
 * and out on release. The image is made once, and both fades do nothing without it, so a button
 * that has no overlay still gets its sound.
 */
#include "core/util/ButtonAdvanced.h"

#include "core/audio/RandomClipPlayer.h"
#include "core/audio/SoundManager.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Group.h"
#include "engine/ui/LayoutSize.h"
#include "engine/ui/Motion.h"
#include "engine/ui/Toggle.h"

namespace torvane {

COMPONENT(ButtonAdvanced, "Rectangle")

void ButtonAdvanced::OnStarted() {
    m_button = Object().Get<Button>();
    if (whiteOverlay && (m_button || Object().Get<Toggle>())) SetWhiteOverlay();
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
    // The overlay covers the whole button and would otherwise take the touches meant for it.
    image.catchesTouches = false;
    m_image = image;
}

void ButtonAdvanced::FadeInButton() {
    if (!m_image) return;
    // A quick second press can come while the fade-out still runs, and both would change the same
    // alpha.
    KillTweens(*m_image);
    FadeTo(*m_image, overlayType == OverlayType::Radial ? 0.55f : 0.18f, 0.2f);
}

void ButtonAdvanced::OnTouched(const PointerEvent&) {
    // A toggle has no m_button: it passes this check, lights up and leaves before the sounds.
    if (m_button && !m_button->isInteractable) return;
    FadeInButton();
    // A RandomClipPlayer on the same object takes the place of both sounds, whatever the two flags
    // say.
    if (!m_button || Object().Get<RandomClipPlayer>()) return;
    if (playSoundOK) {
        System<SoundManager>().PlaySoundOK();
    } else if (playSoundCancel) {
        System<SoundManager>().PlaySoundCancel();
    }
}

void ButtonAdvanced::OnReleased(const PointerEvent&) {
    if (!m_image) return;
    KillTweens(*m_image);
    FadeTo(*m_image, 0, 0.1f);
}

} // namespace torvane
