#pragma once

namespace torvane {

// The smooth curve from b to c, at t from 0 to 1; a and d lie before and after them.
template <class Vector>
constexpr Vector CatmullRom(Vector a, Vector b, Vector c, Vector d, float t) {
    return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) * 0.5f;
}

} // namespace torvane
