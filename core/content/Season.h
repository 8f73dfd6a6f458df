#pragma once
#include "engine/base/DateTime.h"
#include "engine/scene/System.h"

#include <string>

namespace torvane {

// What every screen may ask of the running season. Its owner fills it when the seasons are loaded.
struct Season {
    int id = 0;
    DateTime startDate;
    DateTime endDate;
    // Behind the curtain.
    std::string loadingPicture = "Pictures/Seasons/LoadingScreen";
};

} // namespace torvane
