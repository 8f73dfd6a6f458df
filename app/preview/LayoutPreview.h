#pragma once
#include <string>

namespace torvane {

// Shows a scene or layout in the sample game as the real one would: popups in their frame, parts of a screen on a
// canvas. "Prefabs/UI/Popups/Panels/WelcomePopup@Scenes/Garage" shows the popup over that scene. Throws when there is
// no such layout.
void ShowLayout(const std::string& path);

} // namespace torvane
