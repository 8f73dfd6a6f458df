/*
 * Keeps one car model for each id under the podium, made when first needed and hidden until shown.
 * ShowCar puts a car in the middle at once, and SlideTo builds on it by bringing the former car
 * back to slide out. OnFrame moves a running slide on, and between slides makes cars that Prepare
 * has queued.
 */
#include "garage/screens/GaragePodium.h"

#include "engine/base/Contains.h"
#include "engine/scene/ComponentClass.h"
#include "garage/screens/ShownCar.h"

namespace torvane {

COMPONENT(GaragePodium)

void GaragePodium::ShowCar(int32_t carId) {
    // A slide still under way is cut short first, or its leaving car would stay visible beside the
    // new one.
    m_slideRemainingTime = 0;
    if (m_leaving != 0) Leave(std::exchange(m_leaving, 0));
    if (m_shown != carId) Leave(m_shown);
    m_shown = carId;
    CarLiverySwapper& car = MakeCar(carId);
    Dress(car, carId);
    car.Object().SetActive(true);
    PlaceCars(1);
}

void GaragePodium::SlideTo(int32_t carId, int direction) {
    const int32_t before = m_shown;
    ShowCar(carId);
    if (before == 0 || before == carId || !IsActive()) return;
    m_leaving = before;
    // ShowCar has just hidden this car and put its own livery back on, so it has to be shown again
    // for the way out.
    MakeCar(before).Object().SetActive(true);
    m_direction = direction;
    m_slideRemainingTime = slidingTime;
    PlaceCars(0);
}

void GaragePodium::Prepare(int32_t carId) {
    if (!m_cars.contains(carId) && !Contains(m_wanted, carId)) m_wanted.push_back(carId);
}

CarLiverySwapper* GaragePodium::Car() const {
    const auto found = m_cars.find(m_shown);
    return found == m_cars.end() ? nullptr : found->second.Get();
}

void GaragePodium::Celebrate() {
    if (IsActive()) podium->TurnAround(kCelebrationSeconds);
}

void GaragePodium::OnDisabled() {
    m_slideRemainingTime = 0;
    if (m_leaving != 0) Leave(std::exchange(m_leaving, 0));
    if (m_shown != 0) Dress(MakeCar(m_shown), m_shown);
    PlaceCars(1);
}

void GaragePodium::OnFrame() {
    if (IsSliding()) {
        m_slideRemainingTime = std::max(0.0f, m_slideRemainingTime - World::Current().clock.FrameTime());
        PlaceCars(1 - m_slideRemainingTime / slidingTime);
        if (!IsSliding()) Leave(std::exchange(m_leaving, 0));
    } else if (!m_wanted.empty() && IsCarReady(m_wanted.front())) {
        MakeCar(m_wanted.front());
        m_wanted.erase(m_wanted.begin());
    }
}

CarLiverySwapper& GaragePodium::MakeCar(int32_t carId) {
    Ref<CarLiverySwapper>& car = m_cars[carId];
    if (!car) {
        car = AddShownCar(podium->Object(), carId);
        car->Object().SetActive(false);
    }
    return *car;
}

void GaragePodium::Leave(int32_t carId) {
    if (carId == 0) return;
    CarLiverySwapper& car = MakeCar(carId);
    car.Object().SetActive(false);
    // What was tried on comes off here, while the car is hidden.
    Dress(car, carId);
}

// Sideways across the picture, however the podium is turned.
void GaragePodium::PlaceCars(float share) {
    const Pose podiumPose = podium->Object().WorldPose();
    const auto place = [&](int32_t carId, float way) {
        if (carId != 0) MakeCar(carId).Object().SetWorldPosition(podiumPose.position + Vector3{way * slidingWay, 0, 0});
    };
    // With direction 1 and a way of 8, the new car starts at -8 and the old one at 0. A quarter of
    // the way on they are at -6 and 2.
    place(m_shown, static_cast<float>(-m_direction) * (1 - share));
    place(m_leaving, static_cast<float>(m_direction) * share);
}

} // namespace torvane
