#pragma once
#include "garage/cars/CarLiverySwapper.h"
#include "garage/cars/MainViewCamera.h"
#include "garage/screens/CarStatsUpdater.h"
#include "garage/screens/GarageCarList.h"

#include <map>

namespace torvane {

// The cars for which the garage has no room. The player can exchange the one in front for any of those at home.
class ReserveManager : public Component {
public:
    void RightArrowClicked() { Move(1); }
    void LeftArrowClicked() { Move(-1); }
    void ShowGarageCarList() { DisplayList(true); }
    void HideGarageCarList() { DisplayList(false); }
    void GoToGarage();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    // The place in front, those behind it on the way to come, and those of the cars that were in front before.
    Ref<SceneObject> front;
    std::vector<Ref<SceneObject>> next;
    std::vector<Ref<SceneObject>> previous;
    Ref<MainViewCamera> view;
    Ref<CarStatsUpdater> carStatsUpdater;
    Ref<SceneObject> leftArrow;
    Ref<SceneObject> rightArrow;
    // What there is until a car is chosen, and the choice of the one that makes room.
    Ref<SceneObject> browsing;
    Ref<SceneObject> garageCarListPanel;
    Ref<GarageCarList> garageCarList;
    MEMBERS(front, next, previous, view, carStatsUpdater, leftArrow, rightArrow, browsing, garageCarListPanel,
            garageCarList)
    OPERATIONS(RightArrowClicked, LeftArrowClicked, ShowGarageCarList, HideGarageCarList, GoToGarage)

private:
    void Move(int direction);
    // They all move on by one place. Those without one wait unseen.
    void ShowCars(bool atOnce);
    void PlaceCar(int32_t carId, SceneObject& place, bool atOnce);
    SceneObject* PlaceOf(int fromFront) const;
    void DisplayList(bool show);
    static void ShowHome(bool show);
    void ExchangeCars(int32_t garageCar);

    std::vector<int32_t> m_reserveCars;
    std::map<int32_t, Ref<CarLiverySwapper>> m_models;
    size_t m_active = 0;
};

} // namespace torvane
