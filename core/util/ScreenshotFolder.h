#pragma once
#include <filesystem>

namespace torvane {

// Where pictures of the running game are stored.
struct ScreenshotFolder {
    std::filesystem::path path = "screenshots";
};

} // namespace torvane
