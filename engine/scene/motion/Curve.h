#pragma once
#include "engine/base/Members.h"

#include <vector>

namespace torvane {

// A value over time through keys, each with the slope at which the curve passes it.
struct Curve {
    struct Key {
        float time = 0;
        float value = 0;
        float slope = 0;
        MEMBERS(time, value, slope)
    };
    std::vector<Key> keys;
    MEMBERS(keys)

    // Before the first and after the last key the value stays.
    float At(float time) const;
    float Duration() const { return keys.empty() ? 0 : keys.back().time; }
};

} // namespace torvane
