/*
 * Converts colours from and to hexadecimal text. Reading gathers all digits into one number and
 * cuts the channels out of its bits.
 */
#include "engine/base/Color.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace torvane {

std::optional<Color> Color::FromHex(std::string_view text) {
    if (text.starts_with('#')) text.remove_prefix(1);
    const bool isShort = text.size() == 3;
    if (!isShort && text.size() != 6 && text.size() != 8) return std::nullopt;

    uint32_t bits = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), bits, 16);
    // Parsing stops at the first character that is no hex digit, so a text like 12G456 is refused
    // here.
    if (error != std::errc{} || end != text.data() + text.size()) return std::nullopt;

    if (isShort) {
        // One digit spans the full range: F is 15/15, the same as FF.
        const auto channel = [bits](int shift) { return static_cast<float>(bits >> shift & 0xF) / 15.0f; };
        return Color{channel(8), channel(4), channel(0), 1};
    }
    // Without opacity digits the colour is opaque.
    if (text.size() == 6) bits = bits << 8 | 0xFF;
    const auto channel = [bits](int shift) { return static_cast<float>(bits >> shift & 0xFF) / 255.0f; };
    return Color{channel(24), channel(16), channel(8), channel(0)};
}

std::string Color::ToHex() const {
    constexpr char kDigits[] = "0123456789ABCDEF";
    std::string text;
    for (const float channel : {r, g, b}) {
        // Values above 1 end as FF, and 0.5 is 127.5, rounded to 128, or 80.
        const auto byte = static_cast<uint32_t>(std::lround(std::clamp(channel, 0.0f, 1.0f) * 255));
        text += {kDigits[byte >> 4], kDigits[byte & 15]};
    }
    return text;
}

} // namespace torvane
