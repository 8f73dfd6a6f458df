#pragma once
#include "engine/scene/SceneSystem.h"
#include "garage/cars/CarLiverySwapper.h"
#include "garage/screens/PodiumTurn.h"

#include <map>

namespace torvane {

// Shows one of the car shop's cars at a time. Each wears the player's livery when it comes, whatever it has tried on.
class GaragePodium : public SceneSystem {
public:
    void ShowCar(int32_t carId);
    // The shown car leaves and this one follows. 1 for one from the right of the list, -1 from the left.
    void SlideTo(int32_t carId, int direction);
    bool IsSliding() const { return m_slideRemainingTime > 0; }
    // Gets a car ready that may come next, in a frame of its own.
    void Prepare(int32_t carId);
    // The one that is shown; none before the first.
    CarLiverySwapper* Car() const;
    // Turns it once around in its new livery.
    void Celebrate();

    void OnDisabled() override;
    void OnFrame() override;

    float slidingTime = 0.3f;
    // How far away cars come from.
    float slidingWay = 8;
    Ref<PodiumTurn> podium;
    MEMBERS(slidingTime, slidingWay, podium)

    static constexpr float kCelebrationSeconds = 5;

private:
    CarLiverySwapper& MakeCar(int32_t carId);
    void Leave(int32_t carId);
    void PlaceCars(float share);

    std::map<int32_t, Ref<CarLiverySwapper>> m_cars;
    std::vector<int32_t> m_wanted;
    int32_t m_shown = 0;
    int32_t m_leaving = 0;
    int m_direction = 0;
    float m_slideRemainingTime = 0;
};

} // namespace torvane
