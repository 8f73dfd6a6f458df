#include "race/view/CameraQualif.h"

#include "engine/scene/ComponentClass.h"
#include "race/model/RaceModel.h"
#include "race/view/CarDisplay.h"

namespace torvane {

COMPONENT(CameraQualif)

void CameraQualif::OnCreated() {
    VirtualCameraQualif->SetEnabled(false);
    EventService::Instance().AddListener(*this, &CameraQualif::HearStartDisplay);
    EventService::Instance().AddListener(*this, &CameraQualif::HearTurnOff);
}

void CameraQualif::HearStartDisplay(const OnQualifStartDisplay&) {
    SceneObject* car = CarDisplay::Instance()->CarObject(World::Current().System<RaceModel>().race.playerCars[0]);
    if (!car) return;
    VirtualCameraQualif->follow = VirtualCameraQualif->lookAt = car;
    VirtualCameraQualif->SetEnabled(true);
    m_areResultsShown = false;
}

void CameraQualif::OnLateFrame() {
    const Race& race = World::Current().System<RaceModel>().race;
    if (!VirtualCameraQualif->IsEnabled() || race.playerCars[0] < 0) return;
    const CarProgress& car = race.progress[race.playerCars[0]];
    const float progress = car.finish ? 1 : car.progression;
    if (progress >= 1 && !std::exchange(m_areResultsShown, true)) {
        EventService::Instance().TriggerEvent(OnQualifResults{});
    }
    QualificationDirector->Show(std::clamp((progress - 0.5f) * 2, 0.0f, 1.0f) * QualificationDirector->Duration());
}

} // namespace torvane
