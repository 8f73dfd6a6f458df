#pragma once
#include "engine/scene/SceneSystem.h"
#include "garage/cars/CarLiverySwapper.h"
#include "garage/rules/GarageManager.h"
#include "player/PlayerEvents.h"

#include <map>

namespace torvane {

// The player's cars at home: the one that he drives on the main spot, up to eight beside it.
class MainViewCarManager : public SceneSystem {
public:
    size_t CountCars() const { return m_places.size(); }
    // 0 for an empty spot.
    int32_t CarAt(size_t spot) const { return spot < m_places.size() ? m_places[spot] : 0; }
    // 0 for an object that is no spot, or an empty one.
    int32_t CarOn(const SceneObject& spot) const;
    // None for a car that doesn't stand there.
    CarLiverySwapper* FindCar(int32_t carId) const;
    // The one that is looked at shines and shows all its details.
    void Light(size_t spot);
    // Those around it give way to whoever goes round it, and come back.
    void ShowOthers(size_t spot, bool areShown);
    // Of the car on the main spot.
    void TurnWheels(float degrees);

    void OnEnabled() override;
    void OnStarted() override;

    // The main spot first.
    std::vector<Ref<SceneObject>> carAnchors;
    // Moves the levels of detail of the cars that stand beside.
    float parkedDetail = 0.3f;
    MEMBERS(carAnchors, parkedDetail)

private:
    void HearCar(const OnItemStateChanged& news);
    std::vector<int32_t> WantedCars() const;
    void CreateCarModel();
    void Place(CarLiverySwapper& car, SceneObject& anchor) const;

    std::map<int32_t, Ref<CarLiverySwapper>> m_cars;
    std::vector<int32_t> m_places;
};

} // namespace torvane
