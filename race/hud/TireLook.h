#pragma once
#include "engine/base/Color.h"
#include "race/sim/TireType.h"

#include <string>

namespace torvane {

// A compound's letter and colour, alike on all screens.
struct TireLook {
    std::string letter;
    Color color;
    static TireLook Of(TireType type);
};

} // namespace torvane
