#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "garage/rules/GarageManager.h"

namespace torvane {

// The ways to the blueprints that a car still lacks: from the shop, from a friend, or all of them at once.
class BlueprintOffers : public Component {
public:
    void Show(const std::shared_ptr<Item>& car, CarUnlockStatus status);
    void Hide();
    // They take the place of what can also be reached otherwise.
    bool FillScreen() const { return m_fillScreen; }
    // A livery is for sale: on a low screen, its lines and theirs together would push the car's values over the car.
    void GiveWay();

    void GoToDailyOffer();
    void GoToBoosters();
    void Trade();
    void AskFriends();
    void OpenBlueprintsInfos();
    void BuyForCredits();
    void BuyForMoney();

    // What there is beside the main way.
    Ref<Row> lines;
    Ref<SceneObject> dailyOfferButton;
    Ref<SceneObject> tradeButton;
    Ref<SceneObject> noBPAvailableLabel;
    Ref<SceneObject> boosterPackButton;
    Ref<SceneObject> askFriendsButton;
    Ref<SceneObject> directPurchaseButton;
    Ref<Label> directPurchaseText;
    Ref<SceneObject> shopDirectPurchaseButton;
    Ref<Label> shopDirectPurchaseText;
    Ref<SceneObject> seasonCarButton;
    Ref<Label> seasonCarText;
    // Takes the place of all others while staff may buy what is missing.
    Ref<SceneObject> developerModeBuyCarPanel;
    Ref<Label> instantPurchaseCost;
    MEMBERS(lines, dailyOfferButton, tradeButton, noBPAvailableLabel, boosterPackButton, askFriendsButton,
            directPurchaseButton, directPurchaseText, shopDirectPurchaseButton, shopDirectPurchaseText, seasonCarButton,
            seasonCarText, developerModeBuyCarPanel, instantPurchaseCost)
    OPERATIONS(GoToDailyOffer, GoToBoosters, Trade, AskFriends, OpenBlueprintsInfos, BuyForCredits, BuyForMoney)

private:
    void ShowSource();
    void TellOfShop();
    void ShowPurchases(CarUnlockStatus status);
    void ArrangeLines();
    // The store's product that brings all that is missing; empty when a season car's offer has just ended.
    std::string ProductId() const;

    std::shared_ptr<Item> m_car;
    bool m_isLow = false;
    bool m_fillScreen = false;
    // What he has heard last of blueprints in the shop: for which car, how many it lacked, and on which day.
    std::tuple<int32_t, int32_t, std::chrono::sys_days> m_told;
};

} // namespace torvane
