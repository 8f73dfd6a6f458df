/*
 * Lets the player browse the cars in reserve and exchange the one in front for one at home.
 * Enabling reads the reserve list afresh and hides the home's own panels, and disabling brings
 * those back. The arrows change m_active through Move, and ShowCars then gives each car the place
 * that its distance from m_active calls for. A tap in the list of cars at home ends in
 * ExchangeCars, which makes the swap and leads back to the garage.
 */
#include "garage/screens/ReserveManager.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/ObjectMotion.h"
#include "garage/rules/GarageManager.h"
#include "garage/screens/ShownCar.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/home/TopPanelController.h"

namespace torvane {

COMPONENT(ReserveManager)

void ReserveManager::OnCreated() {
    garageCarList->chosen.Add(*this, [this](int32_t car) { ExchangeCars(car); });
}

void ReserveManager::OnEnabled() {
    m_reserveCars = System<GarageManager>().CarsInReserve();
    m_active = 0;
    // Models outlive a visit, so they are dressed again in case the livery has changed since. All
    // are hidden first: ShowCars walks only the present reserve, and a car that has left it would
    // otherwise stay in sight.
    for (const auto& [id, car] : m_models) {
        Dress(*car, id);
        car->Object().SetActive(false);
    }
    DisplayList(false);
    ShowCars(true);
    ShowHome(false);
}

void ReserveManager::OnDisabled() { ShowHome(true); }

// Otherwise only the balances remain of it.
void ReserveManager::ShowHome(bool show) {
    auto* menu = FindSystem<MainMenuController>();
    auto* bar = FindSystem<TopPanelController>();
    auto* tabs = FindSystem<BottomPanelController>();
    if (!menu || !bar || !tabs) return;
    menu->ShowHomeView(show);
    bar->UpdateSimpleView(show, true, true);
    show ? tabs->ShowBottomNavigation() : tabs->HideBottomNavigation();
}

void ReserveManager::Move(int direction) {
    // Adding one to m_active, instead of taking one from the size, keeps this right for an empty
    // list, where the unsigned size would wrap round.
    const bool isAtEnd = direction < 0 ? m_active == 0 : m_active + 1 >= m_reserveCars.size();
    if (isAtEnd) return;
    m_active = direction < 0 ? m_active - 1 : m_active + 1;
    ShowCars(false);
}

// 0 is the front, 1 gives next[0] and -2 gives previous[1]. Beyond the last place the result is
// null, and ShowCars hides the car.
SceneObject* ReserveManager::PlaceOf(int fromFront) const {
    if (fromFront == 0) return front.Get();
    const auto& places = fromFront > 0 ? next : previous;
    const auto place = static_cast<size_t>(std::abs(fromFront)) - 1;
    return place < places.size() ? places[place].Get() : nullptr;
}

void ReserveManager::ShowCars(bool atOnce) {
    for (size_t i = 0; i < m_reserveCars.size(); ++i) {
        // Both are made signed before the subtraction, because cars before the active one need a
        // negative distance.
        SceneObject* place = PlaceOf(static_cast<int>(i) - static_cast<int>(m_active));
        const auto found = m_models.find(m_reserveCars[i]);
        if (place) {
            PlaceCar(m_reserveCars[i], *place, atOnce);
        } else if (found != m_models.end()) {
            found->second->Object().SetActive(false);
        }
    }
    view->ResetPosition();
    leftArrow->SetActive(m_active > 0);
    rightArrow->SetActive(m_active + 1 < m_reserveCars.size());
    if (m_reserveCars.empty()) return;
    const auto item = System<UserService>().Inventory.GetItemById(m_reserveCars[m_active]);
    if (item) carStatsUpdater->DisplayStats(item, false);
}

// One that was seen before drives there.
void ReserveManager::PlaceCar(int32_t carId, SceneObject& place, bool atOnce) {
    constexpr float kSeconds = 0.6f;
    const auto [entry, isNew] = m_models.try_emplace(carId);
    if (isNew) entry->second = AddShownCar(place, carId);
    SceneObject& object = entry->second->Object();
    const bool wasSeen = object.IsActive() && !isNew;
    object.SetActive(true);
    object.SetParent(&place);
    object.SetLayer(place.Layer());
    // A new or hidden car has no earlier place in sight to drive from, so it is put straight onto
    // its new one.
    if (atOnce || !wasSeen) return object.SetLocalPose({});
    MoveLocalTo(object, {}, kSeconds);
    RotateTo(object, {}, kSeconds);
}

void ReserveManager::DisplayList(bool show) {
    browsing->SetActive(!show);
    garageCarListPanel->SetActive(show);
    if (show) garageCarList->Show(System<GarageManager>().CarsAtHome());
}

void ReserveManager::ExchangeCars(int32_t garageCar) {
    // With an empty reserve m_active is 0 and points at no car.
    if (m_reserveCars.empty()) return;
    System<GarageManager>().ExchangeCars(garageCar, m_reserveCars[m_active]);
    GoToGarage();
}

void ReserveManager::GoToGarage() {
    if (auto* tabs = FindSystem<BottomPanelController>()) tabs->OnHqClicked(false);
}

} // namespace torvane
