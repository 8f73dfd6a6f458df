#pragma once
#include "race/model/RaceModel.h"
#include "race/view/cameras/RacingCamera.h"
#include "race/view/cars/CarDisplay.h"

namespace torvane {

// What the phases lead.
struct RaceScene {
    RaceModel& model;
    CarDisplay& cars;
    RacingCamera& camera;
};

} // namespace torvane
