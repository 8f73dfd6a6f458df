#pragma once
#include "engine/base/Vector2.h"

namespace torvane {

// The screens that every layout has to look well on.
struct ScreenSize {
    const char* name;
    Vector2 pixels;
    // Taken by notches and round corners, at the sides and at top and bottom.
    Vector2 margins;
};

inline constexpr ScreenSize kScreenSizes[] = {
    {"phone", {750, 1334}, {0, 0}},
    {"tall", {1080, 2400}, {0, 90}},
    {"tablet", {1536, 2048}, {0, 40}},
};

} // namespace torvane
