/*
 * Holds the home stage and keeps the scene cameras off while a celebration is enabled, then
 * releases both.
 */
#include "progression/screens/celebrations/CelebrationScreen.h"

#include "core/audio/SoundManager.h"
#include "engine/scene/World.h"

namespace torvane {

void CelebrationScreen::OnEnabled() {
    m_stage = System<HomeStage>().Take();
    m_camerasOff.emplace();
    m_shownAt = World::Current().clock.UnscaledTime();
    anywhere->isInteractable = false;
    goOn->SetActive(false);
    System<SoundManager>().PlaySound(sound, 0.4f);
}

void CelebrationScreen::OnFrame() {
    // The button's own state marks that the wait is over. Shown at 10 with secondsToTap 1, it
    // takes taps from 11 on.
    if (anywhere->isInteractable || World::Current().clock.UnscaledTime() < m_shownAt + secondsToTap) return;
    anywhere->isInteractable = true;
    goOn->SetActive(true);
}

void CelebrationScreen::OnDisabled() {
    m_stage.reset();
    m_camerasOff.reset();
}

void CelebrationScreen::Close() {
    Object().SetActive(false);
    LeadOn();
}

} // namespace torvane
