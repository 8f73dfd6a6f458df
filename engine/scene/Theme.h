#pragma once
#include "engine/base/Color.h"
#include "engine/scene/System.h"

#include <map>
#include <string>

namespace torvane {

// The game's look by name, so that layouts and code say "accent" or "gap" and one file says what that is.
class Theme {
public:
    Theme();
    // By name, or as hexadecimal digits; throws a LayoutError for anything else.
    Color GetColor(std::string_view text) const;
    // Lengths in units and times in seconds; throws a LayoutError for an unknown one.
    float GetNumber(std::string_view name) const;

private:
    std::map<std::string, Color, std::less<>> m_colors;
    std::map<std::string, float, std::less<>> m_numbers;
};

} // namespace torvane
