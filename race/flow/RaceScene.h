#pragma once
#include "race/model/RaceModel.h"
#include "race/view/CarDisplay.h"
#include "race/view/RacingCamera.h"

namespace torvane {

// What the phases lead.
struct RaceScene {
    RaceModel& model;
    CarDisplay& cars;
    RacingCamera& camera;
};

} // namespace torvane
