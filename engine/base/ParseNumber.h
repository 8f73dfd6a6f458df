#pragma once
#include <charconv>
#include <cstdint>
#include <optional>
#include <string_view>

namespace torvane {

// The whole number that a text is; none for any other text.
inline std::optional<int32_t> ParseNumber(std::string_view text) {
    int32_t number = 0;
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    if (error != std::errc{} || stop != end) return std::nullopt;
    return number;
}

} // namespace torvane
