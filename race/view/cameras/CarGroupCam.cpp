/*
 * Narrows the field of view with the progress of the car at aiPosition[0]: by default 60 at the
 * start, 52 half way and 44 from the lap's end on.
 */
#include "race/view/cameras/CarGroupCam.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/VirtualCamera.h"

namespace torvane {

COMPONENT(CarGroupCam)

void CarGroupCam::OnFrame() {
    const Race& race = m_model.race;
    const float progress = std::clamp(race.progress[race.ranking.aiPosition[0]].progression, 0.0f, 1.0f);
    Object().Get<VirtualCamera>()->fieldOfView = std::lerp(maxFov, minFov, progress);
}

} // namespace torvane
