#include "race/view/cameras/CameraQualif.h"

#include "engine/scene/ComponentClass.h"
#include "race/model/RaceModel.h"
#include "race/view/cars/CarDisplay.h"

namespace torvane {

COMPONENT(CameraQualif)

namespace {

// Metres from the car to where the camera looks then, towards the results: they lie at the right of a wide screen, and
// at the lower edge of an upright one.
constexpr Vector3 kWideResults{4.4f, 0, 0};
constexpr Vector3 kUprightResults{0, -2.5f, 0};
// Shares of the way there in a second.
constexpr float kTurning = 3;

} // namespace

void CameraQualif::OnCreated() {
    virtualCameraQualif->SetEnabled(false);
    m_aim = virtualCameraQualif->lookAtOffset;
    System<EventService>().AddListener(*this, &CameraQualif::HearStartDisplay);
    System<EventService>().AddListener(*this, &CameraQualif::HearTurnOff);
}

void CameraQualif::HearStartDisplay(const OnQualifStartDisplay&) {
    if (FollowCar()) virtualCameraQualif->SetEnabled(true);
}

bool CameraQualif::FollowCar() {
    SceneObject* car = System<CarDisplay>().CarObject(System<RaceModel>().race.playerCars[0]);
    virtualCameraQualif->follow = virtualCameraQualif->lookAt = car;
    return car != nullptr;
}

void CameraQualif::OnLateFrame() {
    const Race& race = System<RaceModel>().race;
    if (!virtualCameraQualif->IsEnabled() || race.playerCars[0] < 0) return;
    // Each run of a practice has new cars.
    if (!virtualCameraQualif->follow) FollowCar();
    const CarProgress& car = race.progress[race.playerCars[0]];
    const float progress = car.finish ? 1 : car.progression;
    const bool wereResultsShown = std::exchange(m_areResultsShown, progress >= 1);
    if (m_areResultsShown && !wereResultsShown) EventService::Raise(OnQualifResults{});
    qualificationDirector->Show(std::clamp((progress - 0.5f) * 2, 0.0f, 1.0f) * qualificationDirector->Duration());
    LookBesideResults();
}

void CameraQualif::LookBesideResults() {
    const World& world = World::Current();
    const float wanted = m_areResultsShown ? 1.0f : 0.0f;
    m_aside += (wanted - m_aside) * std::min(world.clock.FrameTime() * kTurning, 1.0f);
    virtualCameraQualif->lookAtOffset = m_aim + (world.screen.IsLandscape() ? kWideResults : kUprightResults) * m_aside;
}

} // namespace torvane
