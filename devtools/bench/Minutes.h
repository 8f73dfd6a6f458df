/*
 * Writes seconds as minutes and padded seconds for the benches' reports: 62.5 becomes "1:02.50".
 */
#pragma once
#include <cmath>
#include <cstdio>
#include <string>

namespace torvane {

// "1:42.50"
inline std::string Minutes(float seconds) {
    char text[16];
    std::snprintf(text, sizeof text, "%d:%05.2f", static_cast<int>(seconds) / 60, std::fmod(seconds, 60.0f));
    return text;
}

} // namespace torvane
