#pragma once
#include "engine/base/Color.h"
#include "engine/scene/Picture.h"
#include "player/progress/PassLadder.h"

#include <memory>

namespace torvane {

// How a step of the race pass is shown: by its medal, with its number on it.
struct MedalLook {
    std::shared_ptr<const Picture> picture;
    Color numberColor;
};

// `step` counts from 0.
MedalLook LookOfStep(const PassLadder& ladder, int32_t step);

} // namespace torvane
