#pragma once
#include "engine/scene/SceneSystem.h"
#include "engine/ui/Button.h"
#include "events/rules/PrizeWheel.h"
#include "events/screens/gifts/SpinningWheelController.h"
#include "events/screens/gifts/WheelPedal.h"
#include "events/screens/gifts/WheelRewardView.h"
#include "player/PlayerEvents.h"
#include "shop/rules/ShopEvents.h"

namespace torvane {

// The layer over the wheel's scene: six prizes, and below them what the player can do next. One of these at a time:
// hold the pedal, collect what he has won, or pay for another spin.
class WheelSpinUI : public SceneSystem {
public:
    // Over that scene, which shows the same prizes.
    void Open(SpinningWheelController& scene, const WheelConfigData& config);
    // He wants to go.
    Signal<> left;
    // New cards come; they are seen first.
    Signal<> cardsWon;

    void Collect() { Forget(CollectReward()); }
    void PurchasePremiumSpin();
    void Quit();
    OPERATIONS(Collect, PurchasePremiumSpin, Quit)

    void OnCreated() override;
    void OnFrame() override;

    std::vector<Ref<WheelRewardView>> slots;
    Ref<WheelPedal> pedal;
    Ref<SceneObject> headerTitle;
    Ref<SceneObject> premiumHeaderTitle;
    Ref<Image> headerBackground;
    // Of the header, at its upper edge.
    Color freeColor;
    Color premiumColor;
    Ref<SceneObject> footer;
    Ref<Label> holdText;
    Ref<SceneObject> premiumFooter;
    Ref<Button> premiumButton;
    Ref<Label> premiumPrice;
    Ref<Button> collectButton;
    Ref<SceneObject> buttonQuit;
    MEMBERS(slots, pedal, headerTitle, premiumHeaderTitle, headerBackground, freeColor, premiumColor, footer, holdText,
            premiumFooter, premiumButton, premiumPrice, collectButton, buttonQuit)

private:
    enum class State {
        Closed,
        Waiting,
        Held,
        // The prize is drawn, and the car on its way to it.
        Spinning,
        Won,
        Collecting,
        Offering,
        Buying
    };

    void HearGrant(const OnProductGranted& news);
    void HearFailure(const OnPurchaseFail& news);
    void HearDelay(const OnPurchaseWaits& news);
    void SpinButtonDown();
    void SpinButtonUp();
    // He has only tapped the pedal: the words that explain it answer.
    void LightHoldText();
    void Bind(const WheelConfigData& config);
    // The next prizes, or none and the way home.
    Task<> LoadNext();
    Task<> CollectReward();
    void Show(State state);
    void ShowWinner();

    PrizeWheel& m_wheel = System<PrizeWheel>();
    Ref<SpinningWheelController> m_scene;
    WheelConfigData m_config;
    State m_state = State::Closed;
};

} // namespace torvane
