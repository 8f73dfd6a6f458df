/*
 * Keeps the models on the home spots in line with the cars the player has. CreateCarModel asks
 * WantedCars for the order, drops models no longer wanted, then moves or makes the rest and lights
 * the main spot. Afterwards m_places gives the car of each spot and m_cars its model, and the
 * other methods look up the one through the other.
 */
#include "garage/screens/MainViewCarManager.h"

#include "core/events/EventService.h"
#include "engine/base/Contains.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/ObjectMotion.h"
#include "garage/screens/ShownCar.h"
#include "race/entry/rules/RaceCar.h"

namespace torvane {

COMPONENT(MainViewCarManager)

void MainViewCarManager::OnStarted() { System<EventService>().AddListener(*this, &MainViewCarManager::HearCar); }

void MainViewCarManager::OnEnabled() {
    // HearCar lets news pass while this is inactive, so the spots are brought up to date on
    // return.
    CreateCarModel();
    for (const auto& [id, car] : m_cars) Dress(*car, id);
    // Until he has a car of his own, the one that he has raced stands there as it raced.
    if (System<GarageManager>().CarsAtHome().empty()) m_cars.at(kFirstCar)->SwapLiveryById(kFirstLivery);
}

int32_t MainViewCarManager::CarOn(const SceneObject& spot) const {
    const auto found = std::ranges::find(carAnchors, &spot, &Ref<SceneObject>::Get);
    return found == carAnchors.end() ? 0 : CarAt(static_cast<size_t>(found - carAnchors.begin()));
}

CarLiverySwapper* MainViewCarManager::FindCar(int32_t carId) const {
    const auto found = m_cars.find(carId);
    return found == m_cars.end() ? nullptr : found->second.Get();
}

void MainViewCarManager::HearCar(const OnItemStateChanged& news) {
    if (IsActive() && news.item->ItemType() == InventoryItem::CAR) CreateCarModel();
}

std::vector<int32_t> MainViewCarManager::WantedCars() const {
    std::vector<int32_t> cars = System<GarageManager>().CarsAtHome();
    if (System<UserService>().User.TutoState < TutorialState::FIRST_CAR_CHOICE || cars.empty()) {
        // Taken out before it is put in front, so it can't stand on two spots. OnEnabled counts on
        // finding it when no car is at home.
        std::erase(cars, kFirstCar);
        cars.insert(cars.begin(), kFirstCar);
    }
    // The cars beyond the last spot are left out, so each index in m_places has an anchor.
    if (cars.size() > carAnchors.size()) cars.resize(carAnchors.size());
    return cars;
}

// Who comes to the main spot or leaves it drives; all others are simply there.
void MainViewCarManager::CreateCarModel() {
    m_places = WantedCars();
    // Must come after m_places is set and before the loop, which takes a model still in m_cars as
    // one to keep.
    std::erase_if(m_cars, [this](const auto& entry) {
        if (Contains(m_places, entry.first)) return false;
        Destroy(entry.second->Object());
        return true;
    });
    for (size_t spot = 0; spot < m_places.size(); ++spot) {
        Ref<CarLiverySwapper>& car = m_cars[m_places[spot]];
        if (car) {
            Place(*car, *carAnchors[spot]);
        } else {
            car = AddShownCar(*carAnchors[spot], m_places[spot]);
        }
    }
    // Models just made have neither flares nor level of detail set, and an earlier choice of spot
    // may no longer fit.
    Light(0);
}

// Two that change places pass each other, each on its own side of the way.
void MainViewCarManager::Place(CarLiverySwapper& car, SceneObject& anchor) const {
    constexpr float kSeconds = 0.5f;
    constexpr float kAside = 1.8f;
    SceneObject& object = car.Object();
    const SceneObject* before = object.Parent();
    if (before == &anchor) return;
    // One that is still on its way would end at its former spot.
    KillTweens(object);
    object.SetParent(&anchor);
    object.SetLayer(anchor.Layer());
    const SceneObject* front = carAnchors.front().Get();
    // A move between two side spots, or one while nobody looks, is done at once.
    if (!IsActive() || (before != front && &anchor != front)) return object.SetLocalPose({});
    const Vector3 start = object.WorldPose().position;
    const Vector3 end = anchor.WorldPose().position;
    // The side follows from the direction of the way. Along +z it is +x, back along -z it is -x,
    // so two cars that swap are 3.6 apart halfway.
    const Vector3 aside = Normalized(Cross({0, 1, 0}, end - start)) * kAside;
    MoveAlong(object, {(start + end) / 2 + aside, end}, kSeconds);
    RotateTo(object, {}, kSeconds);
}

void MainViewCarManager::Light(size_t spot) {
    for (size_t i = 0; i < m_places.size(); ++i) {
        CarLiverySwapper& car = *m_cars.at(m_places[i]);
        auto& view = *car.Object().Get<ModelView>();
        car.ActivateFlares(i == spot);
        view.detail = parkedDetail;
        i == spot ? view.ForceLevel(0) : view.SetAutomaticLevel();
        // A fade from ShowOthers that still ran would overwrite the full opacity set next.
        KillTweens(view);
        view.opacity = 1;
    }
}

void MainViewCarManager::ShowOthers(size_t spot, bool areShown) {
    constexpr float kSeconds = 0.3f;
    for (size_t i = 0; i < m_places.size(); ++i) {
        auto& view = *m_cars.at(m_places[i])->Object().Get<ModelView>();
        if (i == spot) continue;
        // Starts from fully hidden or fully visible, whatever the opacity was before.
        Tween(view, kSeconds, [&view, areShown](float way) { view.opacity = areShown ? way : 1 - way; });
    }
}

void MainViewCarManager::TurnWheels(float degrees) {
    if (m_places.empty()) return;
    auto& view = *m_cars.at(m_places.front())->Object().Get<ModelView>();
    for (const char* name : {"Wheel_FL", "Wheel_FR", "Wheel_RL", "Wheel_RR"}) {
        SceneObject* wheel = view.Node(name);
        // A model that lacks a wheel of this name simply turns the others.
        if (!wheel) continue;
        // Multiplied from the right, the turn goes around the wheel's own axis and adds to the
        // turns before.
        wheel->SetLocalRotation(wheel->LocalPose().rotation * Quaternion::AroundAxis({1, 0, 0}, degrees));
    }
}

} // namespace torvane
