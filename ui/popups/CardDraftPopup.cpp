/*
 * Offers a row of cards of which the player takes one, or pays for a new row. Init shows the cards
 * of a draft left open or starts Draw; both ways lead through ShowCards and BringNewCardsAnimation
 * to AnimationEnd, which selects the middle card and unlocks the buttons. CollectCard hands the
 * selected card to CardDraft, and ShowCollected plays the end and leaves. m_cards and the tiles
 * share their indices, so m_selected serves for both.
 */
#include "ui/popups/CardDraftPopup.h"

#include "cards/rules/CardDraft.h"
#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/FirstLook.h"
#include "engine/ui/Motion.h"
#include "player/money/EconomyService.h"
#include "player/record/KnownCard.h"
#include "race/entry/screens/RaceRewards.h"
#include "shop/rules/AdvertisementService.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(CardDraftPopup)

namespace {

constexpr size_t kMiddle = 1;
constexpr size_t kLast = 2;
constexpr float kFades = 0.2f;
constexpr float kLeaves = 0.25f;
constexpr float kComes = 0.65f;

} // namespace

void CardDraftPopup::Init() {
    if (!CardDraft::IsOpen()) return System<PopupController>().ClosePopup();
    // Taken before the row is moved away, since later moves start from or lead to this place.
    m_rowPlace = cardRow->position;
    for (const auto& card : cards) card->IsInSwapMode = true;
    System<EventService>().AddListener(*this, &CardDraftPopup::HearClick);
    // A third card for players with a race pass; the others see an advert for it.
    lockedParent->SetActive(!System<UserService>().User.IsRacePassActive());
    cardRow->position.x -= 2 * Canvas::kReference.x;
    mainCardGroup->alpha = 0;
    m_cards = CardDraft::Cards();
    // ShowCards reads a card for each tile, so a shorter list can't be shown and new cards are
    // drawn.
    if (m_cards.size() < cards.size()) return Forget(Draw());
    // He has come back to a draft that he left open.
    SetLocked(true);
    ShowCards();
    BringNewCardsAnimation();
}

void CardDraftPopup::RerollCost() {
    if (System<EconomyService>().CanPay(CardDraft::RerollPrice())) Forget(Draw());
}

// New cards are paid for when they have come, and kept together with their price.
Task<> CardDraftPopup::Draw() {
    SetLocked(true);
    // Keeps a save from falling between the new cards and their price. The hold ends below, once
    // Replace is done.
    SaveHold hold = System<UserService>().PreventSaves();
    if (!m_cards.empty()) {
        co_await FadeTo(*mainCardGroup, 0, kFades);
        // The popup may have been closed during a wait, and its members mustn't be touched then.
        if (!Exists()) co_return;
        co_await MoveTo(*cardRow, m_rowPlace + Vector2(2 * Canvas::kReference.x, 0), kLeaves);
    }
    const std::optional<BoosterDraws::Cards> drawn = co_await AskForCards();
    if (!Exists()) co_return;
    // Only a full draw that Replace accepts takes the place of the old cards. Otherwise those stay
    // in m_cards and come in again.
    if (drawn && drawn->size() >= cards.size() && CardDraft::Replace(*drawn)) m_cards = *drawn;
    hold.reset();
    // Happens when a first draw brings nothing. Only the confirm button is unlocked, and
    // CollectCard then quits.
    if (m_cards.empty()) {
        // The draft waits for the next race.
        confirmButtonText->SetKey("Rewards.Next");
        confirmButton->isInteractable = true;
        co_return;
    }
    ShowCards();
    BringNewCardsAnimation();
}

Task<std::optional<BoosterDraws::Cards>> CardDraftPopup::AskForCards() {
    try {
        co_return co_await System<BoosterDraws>().Draw(CardDraft::BoosterName(), true);
    } catch (const std::exception& error) {
        // A failed draw becomes an empty result, so that Draw goes on and the popup doesn't stay
        // locked.
        Log::Warning(std::string("The card draft: ") + error.what());
    }
    co_return std::nullopt;
}

void CardDraftPopup::ShowCards() {
    for (size_t i = 0; i < cards.size(); ++i) {
        cards[i]->SetItem(FindKnownCard(m_cards[i]));
        cards[i]->ShowNew(false);
        cards[i]->ToggleHighlight(false);
    }
}

void CardDraftPopup::BringNewCardsAnimation() {
    System<SoundManager>().PlaySound("Transition_01", 0.4f);
    // The row comes in from the left, as the old one has left to the right.
    cardRow->position = m_rowPlace - Vector2(2 * Canvas::kReference.x, 0);
    MoveTo(*cardRow, m_rowPlace, kComes).SetEase(Ease::InOutSine).OnComplete([this] { AnimationEnd(); });
}

void CardDraftPopup::AnimationEnd() {
    // Selected before the fade, so the large card has its content when it becomes visible.
    SelectCard(kMiddle);
    FadeTo(*mainCardGroup, 1, kFades);
    SetLocked(false);
    // Whoever has tapped on meanwhile hasn't seen these cards.
    System<FirstLook>().Begin();
}

void CardDraftPopup::SetLocked(bool isLocked) {
    confirmButton->isInteractable = !isLocked;
    for (const auto& card : cards) card->Clickable(!isLocked);
    ShowPrice();
    // After ShowPrice, which sets this button by the player's credits alone and would undo the
    // lock.
    if (isLocked) rerollButton->isInteractable = false;
}

void CardDraftPopup::ShowPrice() {
    const EconomyService& economy = System<EconomyService>();
    playerCredits->SetText(
        LocalizationHelpers::GetNumberFormated(int64_t{economy.GetCurrency(Currency::Type::Credits)}));
    const Currency price = CardDraft::RerollPrice();
    rerollButton->isInteractable = economy.CanPay(price);
    rerollButton->isInteractable ? rerollButtonText->SetKey("CardDraft.Reroll", AmountText(price))
                                 : rerollButtonText->SetKey("Popup.NotEnoughCredits");
}

void CardDraftPopup::HearClick(const OnCardClicked& news) {
    for (size_t i = 0; i < cards.size(); ++i) {
        // Compares the tiles themselves rather than their cards, so equal cards can't be mixed up.
        if (cards[i].Get() == news.tile.Get()) SelectCard(i);
    }
}

void CardDraftPopup::SelectCard(size_t index) {
    // While the lock is shown, a tap on the third card opens it and leaves the selection alone;
    // the next tap selects it.
    if (index == kLast && lockedParent->IsSelfActive()) return WatchAd();
    m_selected = index;
    for (size_t i = 0; i < cards.size(); ++i) cards[i]->ToggleHighlight(i == index);
    ShowLarge(cards[index]->GetItem());
}

void CardDraftPopup::ShowLarge(const std::shared_ptr<Item>& card) {
    mainCard->SetItem(card);
    mainCard->HideProgressParent();
}

void CardDraftPopup::WatchAd() {
    lockedParent->SetActive(false);
    // The card is his also where there is none to see.
    Forget(System<AdvertisementService>().Show(AdvertisementService::Placement::CardDraft));
}

void CardDraftPopup::CollectCard() {
    if (m_cards.empty()) return Quit();
    // Locked before the card is collected, so that a second tap can't collect another.
    SetLocked(true);
    // A new one has a level from now on.
    if (const auto card = CardDraft::Collect(m_cards[m_selected])) ShowLarge(card);
    StartRoutine(ShowCollected());
}

Routine CardDraftPopup::ShowCollected() {
    SoundConfirm();
    // Each fade is awaited, so they follow one another: three times 0.25 seconds, then 0.5 for the
    // move and 1 to look, 2.25 in all.
    co_await FadeTo(*cardsGroup, 0, kLeaves);
    co_await FadeTo(*waysGroup, 0, kLeaves);
    co_await Seconds(kLeaves);
    // Not awaited, so the card grows while it moves to the middle.
    ScaleTo(mainCardGroup->Object(), {1.15f, 1.15f, 1}, 0.5f).SetEase(Ease::OutBack);
    co_await MoveTo(*mainCardGroup->Object().Get<Rectangle>(), middle, 0.5f);
    co_await Seconds(1);
    Quit();
}

void CardDraftPopup::Quit() {
    System<PopupController>().ExitPopup();
    // Where no RaceRewards exists, closing the popup is enough. No member is used after ExitPopup.
    if (RaceRewards* rewards = FindSystem<RaceRewards>()) rewards->QuitFromNormalRace();
}

} // namespace torvane
