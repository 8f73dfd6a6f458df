#pragma once
#include "engine/base/Color.h"

#include <map>
#include <string>

namespace torvane {

// The colours of the game's look by name, so that layouts and code say "accent" and one file says what that is.
class Theme {
public:
    Theme();
    // By name, or as hexadecimal digits; throws a LayoutError for anything else.
    Color GetColor(std::string_view text) const;

private:
    std::map<std::string, Color, std::less<>> m_colors;
};

} // namespace torvane
