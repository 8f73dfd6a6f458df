#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace torvane {

// Red, green, blue and opacity, each 0 to 1, as a picture stores them.
struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    // "#RGB", "#RRGGBB" or "#RRGGBBAA", with or without the "#"; nothing for any other text.
    static std::optional<Color> FromHex(std::string_view text);

    // "RRGGBB", as rich text takes it.
    std::string ToHex() const;

    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    constexpr Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr bool operator==(const Color&) const = default;
};

// By that share, without losing its glow.
constexpr Color Darker(Color color, float share) {
    const float most =
        color.r > color.g ? (color.r > color.b ? color.r : color.b) : (color.g > color.b ? color.g : color.b);
    const auto darken = [&](float part) {
        const float less = part * (1 - share) - (most - part) * share / 2;
        return less > 0 ? less : 0;
    };
    return {darken(color.r), darken(color.g), darken(color.b), color.a};
}

constexpr Color Lerp(Color a, Color b, float t) {
    return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}

} // namespace torvane
