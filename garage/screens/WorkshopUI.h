#pragma once
#include "core/scenes/SceneEvents.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/motion/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "garage/rules/GarageManager.h"
#include "garage/screens/CarShopCategorySelection.h"
#include "garage/screens/CarStatsUpdater.h"
#include "garage/screens/CarStatusPanel.h"
#include "garage/screens/JokerPanel.h"
#include "garage/screens/LiveryList.h"
#include "garage/screens/WorkshopViews.h"
#include "player/PlayerEvents.h"
#include "ui/common/BigCardRequests.h"

namespace torvane {

// The car shop: one car at a time on the podium, and what the player can do with it. In the tutorial he chooses his
// first one here, and when he has jokers the cars that take them.
class WorkshopUI : public SceneSystem {
public:
    // From now on only the cars that take the category's jokers are shown.
    void ActivateJokerSelectionMode(int32_t category) { CategoryToNavigate = category; }
    bool IsJokerMode() const { return CategoryToNavigate.has_value(); }
    bool IsOpen() const { return m_isOpen; }

    void PreviousCar() { Step(-1); }
    void NextCar() { Step(1); }
    void ShowBigBlueprint();
    void OpenBlueprintsInfos();
    void OpenFastTrackPopup();
    void OpenInstantPurchase();
    void UnlockCar();
    void UnlockTutoCar();
    void ConsumeJokers();

    void OnCreated() override;
    void OnStarted() override;

    // All of it; hidden on the other tabs. Its clips bring it in and take it away.
    Ref<CanvasGroup> content;
    Ref<Animator> workshopAnimator;
    // Stats, liveries, blueprints and buttons, above the tabs or where they would be.
    Ref<Rectangle> lower;
    Ref<CarStatsUpdater> header;
    Ref<CarStatsUpdater> firstCarHeader;
    Ref<CarStatusPanel> status;
    Ref<CarShopCategorySelection> categories;
    Ref<LiveryList> liveries;
    Ref<BlueprintPanel> blueprints;
    Ref<JokerPanel> jokerPanel;
    Ref<WorkshopViews> views;
    Ref<Button> leftButton;
    Ref<Button> rightButton;
    // While a car is on its way.
    Ref<SceneObject> deliveryButton;
    MEMBERS(content, workshopAnimator, lower, header, firstCarHeader, status, categories, liveries, blueprints,
            jokerPanel, views, leftButton, rightButton, deliveryButton)
    OPERATIONS(PreviousCar, NextCar, ShowBigBlueprint, OpenBlueprintsInfos, OpenFastTrackPopup, OpenInstantPurchase,
               UnlockCar, UnlockTutoCar, ConsumeJokers)

private:
    void Open(const OnCarTapped&);
    template <class News>
    void Close(const News&) {
        Leave();
    }
    void Show(bool isOpen);
    void OnEnter();
    void Leave();
    void Step(int direction);
    void SelectCar(size_t place, int direction);
    void SelectCategory(int32_t category);
    void TryLivery(const LiveryChoice& livery);
    void Refresh();
    void UpdateUI(const OnItemStateChanged&);
    void HearEquip(const OnEquipCardWanted& wish);
    void CheckDeliveries();
    void ShowBars(bool show);
    const Item& Car() const { return *m_cars[carSelectedIndex]; }

    UserService& m_player = System<UserService>();
    GarageManager& m_garage = System<GarageManager>();
    bool m_isOpen = false;
    ItemList m_cars;
    size_t carSelectedIndex = 0;
    std::optional<int32_t> CategoryToNavigate;
};

} // namespace torvane
