#pragma once

namespace torvane::VisualStyleSwitcher {

// Models tagged with the name of one of the styles are seen only in that one.
enum class VisualStyle { Toon = 0, HD = 1 };

void SwitchVisualStyle(VisualStyle style);

} // namespace torvane::VisualStyleSwitcher
