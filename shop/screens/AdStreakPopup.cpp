/*
 * Shows the row of adverts with their rewards and lets the player watch the next one. Show starts
 * Open, which loads the streak, fills the tiles and may begin an advert at once; a click leads
 * through ShowAd to Watch. Both paths end in UpdateUi, which derives each tile's look from the
 * stage that AdStreak reports, so the popup keeps no progress of its own.
 */
#include "shop/screens/AdStreakPopup.h"

#include "cards/screens/GiftLook.h"
#include "core/audio/MusicManager.h"
#include "core/audio/SoundManager.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/PopupScheduler.h"

namespace torvane {

COMPONENT(AdStreakItemUi)
COMPONENT(AdStreakPopup)

using State = AdStreakItemUi::State;

void AdStreakItemUi::OnCreated() {
    // Noted before SetClickable changes them; without this a tile that was the next one couldn't
    // get its usual colours back.
    m_face = face->color;
    m_button = watchButton->Object().Get<Image>()->color;
    m_text = watchText->color;
}

void AdStreakItemUi::SetReward(const Reward& brings) {
    reward->Show(brings);
    countText->SetText(LookOf(brings).name);
}

// Sets each property for each state, so a tile can go from any state to any other. Only CLICKABLE
// accepts a click; UNAVAILABLE hides the content and shows the text in its place.
void AdStreakItemUi::SetClickable(State state) {
    const bool isNext = state == State::CLICKABLE;
    watchButton->isInteractable = isNext;
    watchButton->Object().SetActive(state != State::CLICKED);
    Object().Get<CanvasGroup>()->alpha = state == State::CLICKED ? 0.5f : 1;
    content->alpha = state == State::UNAVAILABLE ? 0 : 1;
    watchedGroup->SetActive(state == State::CLICKED);
    watchAdGroup->SetActive(state != State::CLICKED);
    unavailableText->Object().SetActive(state == State::UNAVAILABLE);
    face->color = isNext ? nextFace : m_face;
    watchButton->Object().Get<Image>()->color = isNext ? nextButton : m_button;
    playSign->color = watchText->color = isNext ? textOnNext : m_text;
}

void AdStreakPopup::OnCreated() {
    for (const Ref<AdStreakItemUi>& button : buttons) {
        // The tiles needn't say which one was clicked: only the next one is interactable, and the
        // streak knows its stage.
        button->watchButton->AddListener(*this, [this] { ShowAd(); });
    }
}

// Adverts bring their own sound.
void AdStreakPopup::OnEnabled() {
    System<SoundManager>().MuteTemporary();
    System<MusicManager>().MuteTemporary();
}

void AdStreakPopup::OnDisabled() {
    // Has to undo each muting in OnEnabled, or the game would stay silent after the popup.
    System<SoundManager>().UnmuteTemporary();
    System<MusicManager>().UnmuteTemporary();
}

void AdStreakPopup::Show(const AdStreakWanted& shown) { Forget(Open(shown)); }

// Takes the request by value, because the coroutine still reads it after Show has returned.
Task<> AdStreakPopup::Open(AdStreakWanted shown) {
    co_await m_streak.Load();
    // The popup may have been closed during the loading, and its tiles must not be touched then.
    if (!Exists() || !IsActive()) co_return;
    if (!shown.isAskedFor && !m_streak.IsStreakAvailable()) co_return System<PopupController>().ClosePopup();
    const Rewards rewards = m_streak.GetRewards();
    for (size_t i = 0; i < buttons.size(); ++i) {
        buttons[i]->Object().SetActive(i < rewards.size());
        if (i < rewards.size()) buttons[i]->SetReward(rewards[i]);
    }
    UpdateUi(State::CLICKABLE);
    // Noted only here, so a popup that closed itself above doesn't count as shown.
    System<PopupScheduler>().SetPopupDate(AdStreakWanted::kLayout);
    if (shown.watchesNow && m_streak.IsStreakAvailable()) ShowAd();
}

void AdStreakPopup::UpdateUi(State next) {
    const auto stage = static_cast<size_t>(m_streak.GetStreakStage());
    for (size_t i = 0; i < buttons.size(); ++i) {
        // At stage 2 tiles 0 and 1 are CLICKED, tile 2 gets the given state and the rest wait.
        // When all rewards are taken, no tile is next.
        buttons[i]->SetClickable(i < stage ? State::CLICKED : i == stage ? next : State::WAITING);
    }
    title->SetKey(m_streak.IsAllTaken() ? "AdStreak.AllRewardClaimed" : "AdStreak.Title");
    // They couldn't be loaded.
    if (m_streak.GetRewards().empty()) return countDown->textContainer->SetKey("AdStreak.UnavailableAd");
    if (stage == 0) return countDown->textContainer->SetKey("AdStreak.WatchAdStart");
    // When the time is up the stage is read again, so the tiles show the new row.
    countDown->Callback = [this] { UpdateUi(State::CLICKABLE); };
    countDown->SetEndDate(m_streak.NextAdStreakDateTime());
}

void AdStreakPopup::ShowAd() { Forget(Watch()); }

Task<> AdStreakPopup::Watch() {
    // Keeps a second call from starting another advert while one is under way.
    if (m_streak.IsWatching()) co_return;
    // It may take some seconds to find one.
    UpdateUi(State::WAITING);
    const AdStreak::Outcome outcome = co_await m_streak.Watch();
    if (!Exists() || !IsActive()) co_return;
    // Without an advert the stage hasn't moved, so the same tile says that none is available.
    UpdateUi(outcome == AdStreak::Outcome::NoAdvert ? State::UNAVAILABLE : State::CLICKABLE);
    // Closes the popup once there is no further reward to be had for now.
    if (!m_streak.IsStreakAvailable()) System<PopupController>().ExitPopup();
}

} // namespace torvane
