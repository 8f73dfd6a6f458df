#pragma once
#include "core/scenes/SceneEvents.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/view/VirtualCamera.h"
#include "engine/ui/Label.h"
#include "garage/cars/MainViewCamera.h"
#include "garage/screens/CarStatsUpdater.h"
#include "garage/screens/MainViewCarManager.h"
#include "garage/screens/liveries/GarageWay.h"

namespace torvane {

// Leads the player from car to car in his garage; he can drive the one that he looks at.
class CarSelectionCamera : public SceneSystem {
public:
    // He is looking around.
    bool NavMode() const { return m_isOpen; }

    // The car that he looks at, and whether it is the one that he drives.
    int32_t CarInView() const { return cars->CarAt(m_activeCam); }
    bool IsMainCarInView() const { return m_activeCam == 0; }

    void OpenNavigationMode();
    // For a screen that dresses the car in view: it takes the place of what is shown with it.
    void MakeRoom(bool isCovered);
    // Once around the car that he looks at; false for any other.
    bool ShowAllAround(int32_t carId);
    void LeftButtonClicked() { TransitionCamera(CamDir::LEFT); }
    void RightButtonClicked() { TransitionCamera(CamDir::RIGHT); }
    void SelectCar();
    void Return();
    void OpenReserve();
    void OpenCustomization();

    void OnStarted() override;
    void OnEnabled() override;
    void OnDisabled() override;

    Ref<MainViewCarManager> cars;
    // One for each spot.
    std::vector<Ref<VirtualCamera>> cameras;
    // Until the camera has come to a car and its values are shown.
    float selectionModeDelay = 0.8f;
    // What there is while he looks around, and what comes with each car.
    Ref<SceneObject> selection;
    Ref<SceneObject> objectsToShow;
    Ref<CarStatsUpdater> carStats;
    Ref<SceneObject> selectButton;
    Ref<SceneObject> reserveButton;
    Ref<Label> reserveCount;
    // One mark for each spot.
    std::vector<Ref<SceneObject>> spots;
    std::vector<Ref<SceneObject>> spotMarks;
    MEMBERS(cars, cameras, selectionModeDelay, selection, objectsToShow, carStats, selectButton, reserveButton,
            reserveCount, spots, spotMarks)
    OPERATIONS(LeftButtonClicked, RightButtonClicked, SelectCar, Return, OpenReserve, OpenCustomization)

private:
    void TransitionCamera(CamDir direction) { LookAt(NextSpot(m_activeCam, direction, cars->CountCars())); }
    // How long the camera is on its way; negative for as long as usual.
    void LookAt(size_t spot, float seconds = -1);
    Routine KeepSightFree(const MainViewCamera& turning);
    void DisplayCar();
    void Close(float seconds = -1);
    void HearRaceLaunch(const OnVersusScreenOn&) { Close(); }

    size_t m_activeCam = 0;
    bool m_isOpen = false;
};

} // namespace torvane
