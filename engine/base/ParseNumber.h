#pragma once
#include <charconv>
#include <cstdint>
#include <optional>
#include <string_view>

namespace torvane {

// The whole number that a text is; none for any other text.
template <class Number = int32_t>
std::optional<Number> ParseNumber(std::string_view text) {
    Number number = 0;
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    if (error != std::errc{} || stop != end) return std::nullopt;
    return number;
}

} // namespace torvane
