/*
 * Shows a row of cars that follows the finger and settles with one in the middle. Show fills the
 * icons that exist and hides the rest. OnDrag and OnFrame both change m_position, the place of the
 * first car, and PlaceCars derives each car's place, size and state from it, so it has to run
 * after every change.
 */
#include "garage/screens/GarageCarList.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/rules/GarageManager.h"
#include "garage/screens/ShownCar.h"

namespace torvane {

COMPONENT(GarageCarIcon)
COMPONENT(GarageCarList)

void GarageCarIcon::Show(int32_t carId) {
    m_carId = carId;
    const int32_t livery = System<GarageManager>().LiveryOf(carId);
    garageCarIcon->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, livery);
    const auto car = System<UserService>().Inventory.GetItemById(carId);
    carName->SetText(car ? NameOf(*car).model : "");
}

void GarageCarIcon::SetCentered(bool isCentered) {
    for (const auto& part : border) part->SetActive(isCentered);
    carName->Object().SetActive(!isCentered);
    Choice().isInteractable = isCentered;
}

void GarageCarList::OnCreated() {
    for (const auto& car : cars) {
        // The id is read at the tap, so the listener stays right when Show gives the icon another
        // car.
        car->Choice().AddListener(*this, [this, car] { chosen(car->CarId()); });
    }
}

void GarageCarList::Show(const std::vector<int32_t>& carIds) {
    m_count = std::min(carIds.size(), cars.size());
    m_position = 0;
    for (size_t i = 0; i < cars.size(); ++i) {
        cars[i]->Object().SetActive(i < m_count);
        if (i < m_count) cars[i]->Show(carIds[i]);
    }
    PlaceCars();
}

void GarageCarList::OnDrag(const PointerEvent& event) {
    // With 4 cars and 380 between them the first may go as far as -1140, which brings the last to
    // the middle. An empty list gives 0.
    const float last = -posOffset * static_cast<float>(std::max<size_t>(m_count, 1) - 1);
    m_position = std::clamp(m_position + event.movement.x / Canvas::UnitScale(), last, 0.0f);
    PlaceCars();
}

// At -500 the quotient is about -1.32, which rounds to -1 and rests at -380.
float GarageCarList::RestingPlace() const { return std::round(m_position / posOffset) * posOffset; }

void GarageCarList::OnFrame() {
    const float way = RestingPlace() - m_position;
    if (!World::Current().input.Touches().empty()) {
        // Measured anew while a finger is down, so the way takes snappingDelay however long it is:
        // 120 units in 0.25 seconds make 480 a second.
        m_speed = std::abs(way) / snappingDelay;
        return;
    }
    if (way == 0) return;
    const float step = m_speed * World::Current().clock.FrameTime();
    // The last step lands exactly on the resting place, so that the test for 0 above ends the
    // movement.
    m_position = step < std::abs(way) ? m_position + std::copysign(step, way) : RestingPlace();
    PlaceCars();
}

// The farther from the middle, the smaller.
void GarageCarList::PlaceCars() {
    const float half = Object().Get<Rectangle>()->ActualSize().x / 2;
    for (size_t i = 0; i < m_count; ++i) {
        const float x = m_position + posOffset * static_cast<float>(i);
        const bool isCentered = std::abs(x) <= centerOffset;
        const float away = half > 0 ? std::min(1.0f, std::abs(x) / half) : 0;
        // With half the width at 500, a car 380 away has size 1.2 - 0.2 * 0.76 = 1.048.
        const float size = isCentered ? scale : std::lerp(scale, 1.0f, away);
        cars[i]->Object().Get<Rectangle>()->position.x = x;
        cars[i]->Object().SetLocalScale({size, size, 1});
        cars[i]->SetCentered(isCentered);
    }
}

} // namespace torvane
