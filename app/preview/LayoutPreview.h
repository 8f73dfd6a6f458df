#pragma once
#include <string>

namespace torvane {

// Shows a scene or layout as the game would, in the running world: popups in their frame, parts of a screen on a
// canvas. Throws when there is no such layout.
void ShowLayout(const std::string& path);

} // namespace torvane
