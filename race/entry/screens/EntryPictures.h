#pragma once
#include "engine/scene/Picture.h"

#include <memory>

namespace torvane {

// The pictures that the screens before and after a race have in common.

// The player's, and his rival's in the coming or the last race. Only the tutorial's rivals have faces of their own.
std::shared_ptr<const Picture> PlayerFace();
std::shared_ptr<const Picture> RivalFace(bool isVip);

} // namespace torvane
