#pragma once
#include "engine/scene/System.h"

#include <filesystem>

namespace torvane {

// Where pictures of the running game are stored.
struct ScreenshotFolder {
    std::filesystem::path path = "screenshots";
};

} // namespace torvane
