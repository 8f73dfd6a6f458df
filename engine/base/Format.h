#pragma once
#include "engine/base/Culture.h"
#include "engine/base/DateTime.h"

#include <array>
#include <concepts>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <variant>

namespace torvane {

// A value to be written into a text.
class FormatArgument {
public:
    FormatArgument(std::integral auto value) : m_value(static_cast<int64_t>(value)) {}
    FormatArgument(bool value) : m_value(std::string_view(value ? "True" : "False")) {}
    FormatArgument(double value) : m_value(value) {}
    FormatArgument(float value) : m_value(value) {}
    FormatArgument(std::string_view value) : m_value(value) {}
    FormatArgument(const std::string& value) : m_value(std::string_view(value)) {}
    FormatArgument(const char* value) : m_value(std::string_view(value)) {}
    FormatArgument(DateTime value) : m_value(value) {}
    template <class Count, class Period>
    FormatArgument(std::chrono::duration<Count, Period> value)
        : m_value(std::chrono::duration_cast<std::chrono::milliseconds>(value)) {}

    // Appends the value. Formats are, for numbers: "N0" with groups and that many decimals, "F2" without groups, "D3"
    // with at least that many digits, "00.0" likewise spelled out; for dates: "yyyy-MM-dd HH:mm:ss", "MMM", "MMMM", "M"
    // for the day in the year as the culture writes it, none for the general form; for durations: "hh\:mm\:ss\.ff". An
    // unknown format counts as none.
    void Write(std::string& out, std::string_view format, const Culture& culture) const;

private:
    std::variant<int64_t, double, float, std::string_view, DateTime, std::chrono::milliseconds> m_value;
};

// Replaces "{0}", "{1:N0}" and so on by the arguments; "{{" stands for "{". A place without argument stays as it is.
std::string FormatAll(const Culture& culture, std::string_view pattern, std::span<const FormatArgument> arguments);

// For the log and for all that is stored.
template <class... Arguments>
std::string Format(std::string_view pattern, const Arguments&... arguments) {
    const std::array<FormatArgument, sizeof...(arguments)> list{FormatArgument(arguments)...};
    return FormatAll(Culture::Invariant(), pattern, list);
}
// For the player.
template <class... Arguments>
std::string Format(const Culture& culture, std::string_view pattern, const Arguments&... arguments) {
    const std::array<FormatArgument, sizeof...(arguments)> list{FormatArgument(arguments)...};
    return FormatAll(culture, pattern, list);
}

// One value on its own: ToText(12000, "N0", culture) is "12,000" in English.
std::string ToText(const FormatArgument& value, std::string_view format = {},
                   const Culture& culture = Culture::Invariant());

// Reads a date in the invariant general form, "12/31/2026 23:59:59", or as "2026-12-31" with or without time.
std::optional<DateTime> ParseDate(std::string_view text);

} // namespace torvane
