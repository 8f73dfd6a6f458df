#include "garage/screens/liveries/CarSelectionCamera.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "garage/screens/ShownCar.h"
#include "garage/screens/liveries/CustomizationManager.h"
#include "ui/common/home/MainMenuController.h"

namespace torvane {

COMPONENT(CarSelectionCamera)

void CarSelectionCamera::OnStarted() { System<EventService>().AddListener(*this, &CarSelectionCamera::HearRaceLaunch); }

// He has turned them all, whichever he looked through.
void CarSelectionCamera::OnEnabled() {
    for (const auto& camera : cameras) {
        if (auto* turning = camera->Object().Get<MainViewCamera>()) turning->ResetPosition();
    }
}

void CarSelectionCamera::OnDisabled() { Close(); }

void CarSelectionCamera::OpenNavigationMode() {
    if (m_isOpen || !IsActive() || cars->CountCars() < 2) return;
    m_isOpen = true;
    selection->SetActive(true);
    if (auto* menu = FindSystem<MainMenuController>()) menu->ShowAll(false);
    DisplayCar();
}

bool CarSelectionCamera::ShowAllAround(int32_t carId) {
    if (cars->CarAt(m_activeCam) != carId) return false;
    if (auto* turning = cameras[m_activeCam]->Object().Get<MainViewCamera>()) {
        turning->ShowAllAround();
        StartRoutine(KeepSightFree(*turning));
    }
    return true;
}

// On its way round, the others stand between the car and its camera. Those behind the car in front do so only while
// that is seen from behind.
Routine CarSelectionCamera::KeepSightFree(const MainViewCamera& turning) {
    const size_t spot = m_activeCam;
    const auto [from, to] = spot == 0 ? std::pair(58.0f, 280.0f) : std::pair(0.0f, 352.0f);
    co_await Until([&turning, from] { return turning.DegreesAround() >= from; });
    cars->ShowOthers(spot, false);
    co_await Until([&turning, to] { return turning.DegreesAround() >= to; });
    cars->ShowOthers(spot, true);
}

void CarSelectionCamera::LookAt(size_t spot, float seconds) {
    constexpr int kLive = 11;
    constexpr int kResting = 10;
    const bool isThere = std::exchange(m_activeCam, spot) == spot;
    cameras[spot]->blendTime = seconds;
    for (size_t i = 0; i < cameras.size(); ++i) cameras[i]->priority = i == spot ? kLive : kResting;
    // A drag turns them all: each shows its car from the front again when its turn comes. The one that is left stays as
    // it is, for the way begins there.
    if (auto* turning = cameras[spot]->Object().Get<MainViewCamera>()) {
        isThere ? turning->TurnBack() : turning->ResetPosition();
    }
    cars->Light(spot);
    objectsToShow->SetActive(false);
    StopRoutines("Display");
    if (!m_isOpen) return;
    StartRoutine(
        [this]() -> Routine {
            co_await Seconds(selectionModeDelay);
            DisplayCar();
        },
        "Display");
}

void CarSelectionCamera::DisplayCar() {
    objectsToShow->SetActive(true);
    const auto car = System<UserService>().Inventory.GetItemById(cars->CarAt(m_activeCam));
    if (car) carStats->DisplayStats(car, true);
    selectButton->SetActive(m_activeCam != 0);
    const size_t waiting = System<GarageManager>().CarsInReserve().size();
    reserveButton->SetActive(waiting > 0);
    reserveCount->SetKey("Garage.Reserve", waiting);
    for (size_t i = 0; i < spots.size(); ++i) {
        spots[i]->SetActive(i < cars->CountCars());
        spotMarks[i]->SetActive(i == m_activeCam);
    }
}

void CarSelectionCamera::SelectCar() {
    const int32_t car = cars->CarAt(m_activeCam);
    System<GarageManager>().Equip(car);
    PlayEngine(car);
    // He sees from the front how the cars change places: on its way there the camera would meet them.
    Close(0);
}

void CarSelectionCamera::Return() { Close(); }

void CarSelectionCamera::Close(float seconds) {
    if (!std::exchange(m_isOpen, false)) return;
    if (auto* turning = cameras[m_activeCam]->Object().Get<MainViewCamera>()) turning->LookDown(0);
    LookAt(0, seconds);
    selection->SetActive(false);
    if (auto* menu = FindSystem<MainMenuController>()) menu->ShowAll(true);
}

void CarSelectionCamera::OpenCustomization() { System<CustomizationManager>().OpenCustomization(); }

void CarSelectionCamera::MakeRoom(bool isCovered) {
    constexpr float kLookDown = 5;
    selection->SetActive(!isCovered);
    if (auto* menu = FindSystem<MainMenuController>()) menu->ShowAll(isCovered);
    auto* turning = cameras[m_activeCam]->Object().Get<MainViewCamera>();
    if (turning) turning->LookDown(isCovered ? kLookDown : 0);
    if (!isCovered) DisplayCar();
}

void CarSelectionCamera::OpenReserve() {
    Close();
    EventService::Raise(OnReserveTapped{});
}

} // namespace torvane
