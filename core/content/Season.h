#pragma once
#include "core/content/SeasonPictures.h"
#include "engine/base/DateTime.h"
#include "engine/scene/System.h"

namespace torvane {

// What every screen may ask of the running season. Its owner fills it when the seasons are loaded.
struct Season : SeasonPictures {
    int id = 0;
    DateTime startDate;
    DateTime endDate;
};

} // namespace torvane
