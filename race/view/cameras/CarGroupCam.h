#pragma once
#include "engine/scene/Component.h"
#include "race/model/RaceModel.h"

namespace torvane {

// Draws the practice's shot closer the further the first car gets on its lap, while the others fall behind.
class CarGroupCam : public Component {
public:
    void OnFrame() override;

    float minFov = 44;
    float maxFov = 60;
    MEMBERS(minFov, maxFov)

private:
    const RaceModel& m_model = System<RaceModel>();
};

} // namespace torvane
