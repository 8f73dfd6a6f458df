#pragma once
#include "cards/screens/CardEvents.h"
#include "core/scenes/SceneEvents.h"
#include "engine/scene/SceneSystem.h"
#include "engine/ui/Button.h"
#include "garage/rules/GarageManager.h"
#include "garage/screens/CarStatsUpdater.h"
#include "garage/screens/departments/CarsDepartementController.h"
#include "garage/screens/liveries/LiveryList.h"
#include "garage/screens/liveries/LiveryPriceButton.h"
#include "garage/screens/trading/WorkshopTradeSideFlag.h"
#include "garage/screens/workshop/CarStatusPanel.h"
#include "garage/screens/workshop/JokerPanel.h"
#include "garage/screens/workshop/WorkshopInventoryModeSelector.h"
#include "garage/screens/workshop/WorkshopViews.h"
#include "player/PlayerEvents.h"
#include "ui/common/HomeStage.h"

namespace torvane {

// The workshop: all cars, and one at a time on the podium with what the player can do with it. In the tutorial he
// chooses his first one here, and when he has jokers the cars that take them.
class WorkshopUI : public SceneSystem {
public:
    // Only the cars are shown that take the jokers of one category.
    bool IsJokerMode() const { return m_categoryToNavigate.has_value(); }
    bool IsOpen() const { return m_isOpen; }

    void PreviousCar() { Step(-1); }
    void NextCar() { Step(1); }
    // From one car back to all.
    void ShowAllCars();
    void ShowBigBlueprint();
    void OpenFastTrackPopup();
    void UnlockCar();
    void UnlockTutoCar();
    void EquipCar();
    void ConsumeJoker() { ConsumeJokers(1); }
    void ConsumeAllJokers();
    // Over the tabs, with the podium above them.
    void ShowCarStrip() { strip->SetUp(WorkshopInventoryModeSelector::Mode::CAR_CATEGORY); }
    void StartCustoMode() { strip->SetUp(WorkshopInventoryModeSelector::Mode::CUSTOMISATION); }

    void OnCreated() override;
    void OnStarted() override;

    // Stats, liveries, blueprints and buttons, above the tabs or where they would be.
    Ref<Rectangle> lower;
    Ref<CarStatsUpdater> header;
    Ref<Label> category;
    Ref<CarStatsUpdater> firstCarHeader;
    Ref<CarStatusPanel> status;
    Ref<LiveryList> liveries;
    Ref<LiveryPriceButton> liveryPrice;
    Ref<BlueprintPanel> blueprints;
    Ref<JokerPanel> jokerPanel;
    Ref<WorkshopViews> views;
    Ref<CarsDepartementController> department;
    Ref<Button> leftButton;
    Ref<Button> rightButton;
    // While a car is on its way.
    Ref<SceneObject> deliveryButton;
    Ref<WorkshopTradeSideFlag> tradeFlag;
    Ref<WorkshopInventoryModeSelector> strip;
    Ref<SceneObject> toStrips;
    MEMBERS(lower, header, category, firstCarHeader, status, liveries, liveryPrice, blueprints, jokerPanel, views,
            department, leftButton, rightButton, deliveryButton, tradeFlag, strip, toStrips)
    OPERATIONS(PreviousCar, NextCar, ShowAllCars, ShowBigBlueprint, OpenFastTrackPopup, UnlockCar, UnlockTutoCar,
               EquipCar, ConsumeJoker, ConsumeAllJokers, ShowCarStrip, StartCustoMode)

private:
    void Open(const OnCarTapped&);
    void AskForJokers(bool isForCars);
    template <class News>
    void Close(const News&) {
        Leave();
    }
    void Leave();
    void ShowCars(int32_t category);
    void ShowPodium(const CarWish& wish);
    void ShowLivery(int32_t liveryId);
    void Step(int direction);
    void SelectCar(size_t place, int direction);
    void TryLivery(int32_t liveryId);
    void Refresh();
    void ShowJokers();
    // What the player can do with the car and its liveries.
    void ShowOffers(CarsDepartementController::Question question);
    void UpdateUI(const OnItemStateChanged&);
    // Other ways to blueprints and liveries than before.
    template <class News>
    void HearOffers(const News&) {
        RefreshPodium();
    }
    void RefreshPodium();
    void HearEquip(const OnEquipCardWanted& wish);
    void CheckDeliveries();
    void ConsumeJokers(int32_t count);
    void HoldForQuestion(bool isAsked);
    CarsDepartementController::Question FindQuestion() const;
    ItemList CarsToShow() const;
    const Item& Car() const { return *m_cars[m_carSelectedIndex]; }
    // That the car on the podium wears, if only to try it.
    int32_t ShownLivery() const;

    UserService& m_player = System<UserService>();
    GarageManager& m_garage = System<GarageManager>();
    bool m_isOpen = false;
    ItemList m_cars;
    size_t m_carSelectedIndex = 0;
    // Of the car that stood on the podium last.
    int32_t m_shownCategory = -1;
    std::optional<int32_t> m_categoryToNavigate;
    // While he is asked which car he wants, or which gets his jokers.
    StageHold m_question;
};

} // namespace torvane
