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
}

void CameraQualif::OnLateFrame() {
    const Race& race = World::Current().System<RaceModel>().race;
    if (!VirtualCameraQualif->IsEnabled() || race.playerCars[0] < 0) return;
    const float progress = race.progress[race.playerCars[0]].progression;
    QualificationDirector->Show(std::clamp((progress - 0.5f) * 2, 0.0f, 1.0f) * QualificationDirector->Duration());
}

} // namespace torvane
