#pragma once
#include <string>

namespace torvane {

// A random identifier that nobody else has: "f47ac10b-58cc-4372-a567-0e02b2c3d479". It leaves the game's own chance
// alone.
std::string NewGuid();

} // namespace torvane
