#pragma once
#include <algorithm>
#include <cmath>

// Sines and angles that are the same to the last digit on every machine, which those of the standard library are not.
// They are exact to a float's precision.

namespace torvane {

struct SineAndCosine {
    float sine;
    float cosine;
};

inline SineAndCosine SinCos(float angle) {
    // Adding and taking away a number of this size rounds to a whole one.
    constexpr double rounding = 6755399441055744.0;
    const double quarters = (angle * 0.63661977236758134308 + rounding) - rounding;
    const double rest = angle - quarters * 1.57079632679489661923;
    const double square = rest * rest;
    const double sine =
        rest * (0.9999999969177037 +
                square * (-0.16666650673996888 + square * (0.008332035785601636 + square * -0.0001950390425127197)));
    const double cosine =
        0.9999999999524894 +
        square * (-0.4999999961485757 +
                  square * (0.04166661669252817 + square * (-0.0013886617999487431 + square * 2.43798312351096e-05)));

    const int quarter = static_cast<int>(quarters) & 3;
    const auto s = static_cast<float>(quarter & 1 ? cosine : sine);
    const auto c = static_cast<float>(quarter & 1 ? sine : cosine);
    return {quarter & 2 ? -s : s, quarter == 1 || quarter == 2 ? -c : c};
}

// The angle of (x, y), from -pi to pi; 0 for no direction.
inline float Atan2(float y, float x) {
    constexpr double pi = 3.14159265358979323846;
    constexpr double tangentOfEighth = 0.41421356237309504880;
    const double width = std::abs(x);
    const double height = std::abs(y);
    const double low = std::min(width, height);
    const double high = std::max(width, height);
    if (high == 0) return 0;

    // Turned by an eighth of a circle where that makes the tangent smaller.
    const bool isTurned = low > tangentOfEighth * high;
    const double tangent = isTurned ? (low - high) / (low + high) : low / high;
    const double square = tangent * tangent;
    double angle =
        tangent *
        (0.9999999812646112 +
         square * (-0.3333278577192651 +
                   square * (0.19974082415543468 + square * (-0.13848490212522774 + square * 0.0797629180736681))));
    if (isTurned) angle += pi / 4;
    if (height > width) angle = pi / 2 - angle;
    if (x < 0) angle = pi - angle;
    return static_cast<float>(y < 0 ? -angle : angle);
}

} // namespace torvane
