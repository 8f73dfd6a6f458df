/*
 * Runs the wheel's screen as a state machine: m_state decides which input counts, and Show changes
 * it together with the widgets that belong to it. A turn goes from Waiting through Held and
 * Spinning to Won and Collecting; a player without a spin starts at Offering and gets to Waiting
 * once the product is granted. PrizeWheel draws the prize when the pedal is released, so the
 * animation only leads to a winner that is already fixed. Open has to come first, because Bind
 * needs the scene that it stores.
 */
#include "events/screens/gifts/WheelSpinUI.h"

#include "cards/rules/PackQueue.h"
#include "core/events/EventService.h"
#include "engine/base/Contains.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Failure.h"
#include "engine/ui/Motion.h"
#include "events/rules/DailyPrizes.h"
#include "shop/rules/ProductIds.h"
#include "shop/rules/PurchaseManager.h"
#include "ui/common/home/TopPanelController.h"

namespace torvane {

COMPONENT(WheelSpinUI)

void WheelSpinUI::OnCreated() {
    pedal->pressed.Add(*this, [this] { SpinButtonDown(); });
    pedal->released.Add(*this, [this] { SpinButtonUp(); });
    EventService& news = System<EventService>();
    news.AddListener(*this, &WheelSpinUI::HearGrant);
    news.AddListener(*this, &WheelSpinUI::HearFailure);
    news.AddListener(*this, &WheelSpinUI::HearDelay);
}

void WheelSpinUI::Open(SpinningWheelController& scene, const WheelConfigData& config) {
    m_scene = scene;
    Object().SetActive(true);
    Bind(config);
}

void WheelSpinUI::Bind(const WheelConfigData& config) {
    m_config = config;
    m_scene->SetupView(config, slots);
    headerTitle->SetActive(config.Free);
    premiumHeaderTitle->SetActive(!config.Free);
    headerBackground->color = config.Free ? freeColor : premiumColor;
    // The same colour with alpha 0 at the lower edge lets the header fade out without a change of
    // hue.
    headerBackground->bottomColor =
        Color{headerBackground->color.r, headerBackground->color.g, headerBackground->color.b, 0};
    // A prize that is drawn but not yet collected goes before any new spin: the wheel is set on it
    // without an animation.
    if (!m_wheel.Won()) return Show(m_wheel.CanSpin() ? State::Waiting : State::Offering);
    m_scene->PointAt(m_wheel.Won()->Winner);
    ShowWinner();
}

void WheelSpinUI::Show(State state) {
    m_state = state;
    const auto isIn = [state](std::initializer_list<State> states) { return Contains(states, state); };
    using enum State;
    footer->SetActive(isIn({Waiting, Held}));
    holdText->Object().SetActive(state == Waiting);
    collectButton->Object().SetActive(isIn({Won, Collecting}));
    collectButton->isInteractable = state == Won;
    buttonQuit->SetActive(isIn({Waiting, Offering}));
    premiumFooter->SetActive(isIn({Offering, Buying}));
    // Buying is entered from Offering alone, so it keeps the button and the price that were set
    // here.
    if (state != Offering) return;
    // What the store doesn't sell has no button.
    const Product* spin = System<PurchaseManager>().GetProduct(ProductIds::kPremiumWheelSpin);
    premiumButton->Object().SetActive(spin != nullptr);
    if (spin) premiumPrice->SetText(spin->PriceText());
}

void WheelSpinUI::SpinButtonDown() {
    if (m_state != State::Waiting) return;
    Show(State::Held);
    m_scene->OnSpinButtonDown();
}

void WheelSpinUI::SpinButtonUp() {
    if (m_state != State::Held) return;
    // Spin is asked only if the scene accepts the release. A refusal and a null prize end alike:
    // back at Waiting, with the hint lit.
    const WheelEntryData* won = m_scene->OnSpinButtonUp() ? m_wheel.Spin(m_config) : nullptr;
    if (won) {
        m_scene->CarSpinAnimation(won->SlotIndex);
        return Show(State::Spinning);
    }
    m_scene->CancelSpin();
    Show(State::Waiting);
    LightHoldText();
}

void WheelSpinUI::LightHoldText() {
    constexpr float kSeconds = 2;
    const Theme& theme = System<Theme>();
    KillTweens(*holdText);
    holdText->color = theme.GetColor("accent");
    ColorTo(*holdText, theme.GetColor("text"), kSeconds).SetEase(Ease::InCubic);
}

void WheelSpinUI::OnFrame() {
    constexpr float kCollectFrom = 0.75f;
    // The winner shows from three quarters of the spin on. ShowWinner leaves Spinning, so this
    // happens once for each spin.
    if (m_state == State::Spinning && m_scene->SpunShare() >= kCollectFrom) ShowWinner();
}

void WheelSpinUI::ShowWinner() {
    const auto winner = static_cast<size_t>(m_wheel.Won()->Winner);
    for (size_t i = 0; i < slots.size(); ++i) i == winner ? slots[i]->ToggleHalo(true) : slots[i]->Recede();
    m_scene->BlendOut();
    Show(State::Won);
}

Task<> WheelSpinUI::CollectReward() {
    if (m_state != State::Won) co_return;
    Show(State::Collecting);
    const WheelEntryData* winner = m_wheel.Winner();
    // Taken before the wait, since the prize still decides the way on after it is collected.
    const std::optional<Reward> prize = winner ? RewardOf(winner->Reward) : std::nullopt;
    const bool isCollected = co_await m_wheel.CollectSelectedReward();
    if (!Exists() || !IsActive()) co_return;
    if (!isCollected) {
        // It still waits, and he may come back for it.
        Show(State::Won);
        // Show hides this button in Won, so it has to be switched on after that call.
        co_return buttonQuit->SetActive(true);
    }
    m_scene->EndChoice();
    if (prize && IsForCredits(*prize)) {
        Quit();
        co_return System<TopPanelController>().GoToShop(PackOffer::CREDITS);
    }
    if (!System<PackQueue>().IsEmpty()) co_return cardsWon();
    // After a free spin the next prizes are loaded even if no spin is left, so that Bind can offer
    // a paid one.
    if (m_config.Free || m_wheel.CanSpin()) co_return co_await LoadNext();
    Quit();
}

Task<> WheelSpinUI::LoadNext() {
    std::optional<WheelConfigData> next;
    try {
        next = co_await m_wheel.GetOrLoadConfig();
    } catch (...) {
        LogFailure("The next prizes of the wheel", std::current_exception());
    }
    if (!Exists() || !IsActive()) co_return;
    next ? Bind(*next) : Quit();
}

void WheelSpinUI::PurchasePremiumSpin() {
    if (m_state != State::Offering) return;
    Show(State::Buying);
    System<PurchaseManager>().InitiatePurchase(ProductIds::kPremiumWheelSpin);
}

void WheelSpinUI::HearGrant(const OnProductGranted& news) {
    // Offering counts too: a delayed purchase has already put the state back there when its grant
    // arrives.
    const bool isAwaited = m_state == State::Buying || m_state == State::Offering;
    if (isAwaited && news.id == ProductIds::kPremiumWheelSpin) Show(State::Waiting);
}

void WheelSpinUI::HearFailure(const OnPurchaseFail& news) {
    if (m_state == State::Buying && news.id == ProductIds::kPremiumWheelSpin) Show(State::Offering);
}

// A delayed purchase is handled like a failed one, which brings back the offer and the button to
// leave.
void WheelSpinUI::HearDelay(const OnPurchaseWaits& news) { HearFailure({news.id}); }

void WheelSpinUI::Quit() { left(); }

} // namespace torvane
