/*
 * Keeps a virtual camera on the player's first car and drives an animation by that car's progress
 * instead of by the clock. The start event finds the car and switches the camera on; late frames
 * then do the rest and announce the results.
 */
#include "race/view/CameraQualif.h"

#include "engine/scene/ComponentClass.h"
#include "race/model/RaceModel.h"
#include "race/view/CarDisplay.h"

namespace torvane {

COMPONENT(CameraQualif)

void CameraQualif::OnCreated() {
    virtualCameraQualif->SetEnabled(false);
    System<EventService>().AddListener(*this, &CameraQualif::HearStartDisplay);
    System<EventService>().AddListener(*this, &CameraQualif::HearTurnOff);
}

void CameraQualif::HearStartDisplay(const OnQualifStartDisplay&) {
    if (!FollowCar()) return;
    virtualCameraQualif->SetEnabled(true);
    m_areResultsShown = false;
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
    // The flag is only set once progress is full, so the results are raised a single time until
    // the next start clears it.
    if (progress >= 1 && !std::exchange(m_areResultsShown, true)) {
        EventService::Raise(OnQualifResults{});
    }
    // Rests at the beginning for the first half: progress 0.75 gives (0.75 - 0.5) * 2, half of the
    // duration.
    qualificationDirector->Show(std::clamp((progress - 0.5f) * 2, 0.0f, 1.0f) * qualificationDirector->Duration());
}

} // namespace torvane
