#pragma once
#include "core/scenes/SceneEvents.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/motion/Animator.h"
#include "engine/ui/SceneTouches.h"
#include "garage/rules/GarageManager.h"
#include "garage/screens/CarStatsUpdater.h"
#include "garage/screens/liveries/LiveryList.h"
#include "garage/screens/liveries/LiveryPriceButton.h"
#include "player/money/CarLiveries.h"
#include "ui/common/home/HomeEvents.h"

namespace torvane {

// Dresses the car at home that the player looks at. While that is the one in the middle, others can take its place, and
// he drives the one that stands there. However he leaves, each car wears its own livery.
class CustomizationManager : public SceneSystem {
public:
    void OpenCustomization();
    // Back to the cars.
    void LaunchCloseAnim();

    void ShowNextCar() { MoveCar(GarageManager::SlideDirection::LEFT); }
    void ShowPreviousCar() { MoveCar(GarageManager::SlideDirection::RIGHT); }

    void OnCreated() override;
    void OnStarted() override;

    Ref<SceneObject> customizationCanvas;
    Ref<Animator> animator;
    Ref<CarStatsUpdater> header;
    Ref<Label> category;
    Ref<LiveryList> liveries;
    Ref<LiveryPriceButton> price;
    // To the other cars.
    std::vector<Ref<SceneObject>> arrows;
    MEMBERS(customizationCanvas, animator, header, category, liveries, price, arrows)
    OPERATIONS(LaunchCloseAnim, ShowNextCar, ShowPreviousCar)

private:
    void MoveCar(GarageManager::SlideDirection direction);
    // One that stands behind was tapped.
    void SwapCars(const SceneTouch& touch);
    void TryLivery(const LiveryChoice& livery);
    void HearLivery(const OnNewLiveryAcquired& news);
    void HearWon(const OnLiveryWon& news);
    void HearRaceLaunch(const OnVersusScreenOn&) { CloseCustomization(); }
    // A balance leads to the shop: he doesn't look at his cars any more either.
    void HearTab(const OnBottomTabChanged&);
    void HearPage(const OnTopBarPageOpened&) { LaunchCloseAnim(); }
    void CloseCustomization();
    void ShowCar();
    void ShowLivery(int32_t liveryId);
    void UseHome(bool isOpen);

    GarageManager& m_garage = System<GarageManager>();
    // The car that he dresses; 0 while the screen is closed.
    int32_t m_carId = 0;
};

} // namespace torvane
