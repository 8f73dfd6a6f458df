/*
 * Fills numbered places such as {0:N2} in a pattern with arguments, and reads dates from text.
 * FormatAll finds the places and each argument's Write chooses by its type how to append itself to
 * the one output string. Numbers become plain digits first, and AppendDigits then adds sign, zeros
 * and the culture's separators; dates and durations walk along a pattern of letters. What isn't
 * understood causes no error: a faulty place is copied as it stands, and an unknown number format
 * gives the plain number.
 */
#include "engine/base/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdlib>

namespace torvane {
namespace {

// Month first, the order in which ParseDate reads a text without dashes.
constexpr std::string_view kGeneralDate = "MM/dd/yyyy HH:mm:ss";

void AppendPadded(std::string& out, int64_t value, int digits) {
    char text[24];
    const auto end = std::to_chars(text, std::end(text), value).ptr;
    // Fills up but never cuts: 7 at two digits is 07, and 2024 at one digit stays 2024.
    for (auto written = end - text; written < digits; ++written) out += '0';
    out.append(text, end);
}

// The minimum counts digits before the point only, so 0.00 means one digit there and two decimals.
struct NumberFormat {
    int minimumDigits = 1;
    int decimals = 0;
    bool grouped = false;
};

// More places than a number has digits; content can't ask for endless ones.
constexpr int kMostPlaces = 15;
// Below this a double still has room for a fraction, as whole numbers are exact up to about 9e15,
// so rounding the scaled value makes sense.
constexpr double kMostExact = 1e15;

// Plain digits with a point in between, written as the culture has them.
void AppendDigits(std::string& out, std::string_view digits, bool isNegative, const NumberFormat& format,
                  const Culture& culture) {
    // Without a point, find gives npos, and the smaller value makes all digits whole.
    const size_t whole = std::min(digits.find('.'), digits.size());
    // Looks at the rounded digits, so that -0.001 at two decimals is 0.00 and not -0.00.
    const bool isZero = digits.find_first_not_of("0.") == std::string_view::npos;
    if (isNegative && !isZero) out += '-';
    for (auto written = static_cast<int>(whole); written < format.minimumDigits; ++written) out += '0';
    for (size_t i = 0; i < whole; ++i) {
        // Counts from the right: of the seven digits in 1234567, those with six and three left get
        // a separator before them, which gives 1,234,567.
        if (format.grouped && i > 0 && (whole - i) % 3 == 0) out += culture.groupSeparator;
        out += digits[i];
    }
    if (whole < digits.size()) {
        out += culture.decimalPoint;
        out += digits.substr(whole + 1);
    }
}

void AppendNumber(std::string& out, int64_t value, const NumberFormat& format, const Culture& culture) {
    char text[24 + kMostPlaces];
    // The smallest int64_t has no positive counterpart, so its size is taken in unsigned
    // arithmetic, where the subtraction can't overflow.
    const auto size = value < 0 ? 0 - static_cast<uint64_t>(value) : static_cast<uint64_t>(value);
    char* end = std::to_chars(text, std::end(text), size).ptr;
    if (format.decimals > 0) *end++ = '.';
    // A whole number has nothing but zeros behind its point: 5 at two decimals is 5.00.
    end = std::fill_n(end, format.decimals, '0');
    AppendDigits(out, {text, end}, value < 0, format, culture);
}

// Halves go away from zero, as people round: 2.5 is 3.
void AppendNumber(std::string& out, double value, const NumberFormat& format, const Culture& culture) {
    // The largest double has 309 digits before the point, which leaves room for the point and 15
    // decimals.
    char text[400];
    const double scale = std::pow(10, format.decimals);
    // Rounded before to_chars, which sends exact halves to the even digit: 0.125 at two decimals
    // is 12.5, then 13, then 0.13, where to_chars alone would give 0.12.
    if (std::abs(value) * scale < kMostExact) value = std::round(value * scale) / scale;
    const auto end =
        std::to_chars(text, std::end(text), std::abs(value), std::chars_format::fixed, format.decimals).ptr;
    AppendDigits(out, {text, end}, std::signbit(value), format, culture);
}

// All digits that the value has, and no more.
void AppendPlain(std::string& out, std::floating_point auto value, const Culture& culture) {
    char text[64];
    // In fixed form 1e300 would need 301 characters and overflow the buffer, so very large and
    // very small values take the form that may use an exponent.
    const bool isLong = std::abs(value) >= kMostExact || (value != 0 && std::abs(value) < 1e-5);
    const auto form = isLong ? std::chars_format::general : std::chars_format::fixed;
    const auto end = std::to_chars(text, std::end(text), value, form).ptr;
    for (const char* c = text; c != end; ++c) {
        if (*c == '.') {
            out += culture.decimalPoint;
        } else {
            out += *c;
        }
    }
}

// None for a text that is no number format.
std::optional<NumberFormat> ParseNumberFormat(std::string_view format, bool isWhole) {
    if (format.empty()) return std::nullopt;
    if (format.find_first_not_of("0.#,") == std::string_view::npos) {
        const size_t point = std::min(format.find('.'), format.size());
        const auto whole = format.substr(0, point);
        // For #,##0.00 this gives two decimals, with one whole digit at least and, because of the
        // comma, groups.
        const size_t decimals = point < format.size() ? format.size() - point - 1 : 0;
        return NumberFormat{static_cast<int>(std::ranges::count(whole, '0')),
                            static_cast<int>(std::min<size_t>(decimals, kMostPlaces)),
                            whole.find(',') != std::string_view::npos};
    }
    // Stays -1 when no number follows the letter, so that N means two decimals but N0 means none.
    int count = -1;
    std::from_chars(format.data() + 1, format.data() + format.size(), count);
    count = std::min(count, kMostPlaces);
    switch (format[0]) {
        case 'N': return NumberFormat{1, count < 0 ? 2 : count, true};
        case 'F': return NumberFormat{1, count < 0 ? 2 : count, false};
        // Here the number is the least count of digits, so D3 writes 7 as 007; a value with a
        // fraction is written plainly instead.
        case 'D': return isWhole ? std::optional(NumberFormat{std::max(count, 1), 0, false}) : std::nullopt;
        default: return std::nullopt;
    }
}

// Calls append(letter, count) for each run of format letters and copies the rest; a backslash or quotes keep letters.
template <class Append>
void WalkPattern(std::string& out, std::string_view format, std::string_view letters, Append&& append) {
    for (size_t i = 0; i < format.size();) {
        const char c = format[i];
        // A backslash at the very end has nothing to keep and is copied like other characters.
        if (c == '\\' && i + 1 < format.size()) {
            out += format[i + 1];
            i += 2;
        } else if (c == '"') {
            // Quotes that aren't closed reach to the end of the format.
            const size_t end = std::min(format.find('"', i + 1), format.size());
            out += format.substr(i + 1, end - i - 1);
            i = end + 1;
        } else if (letters.find(c) != std::string_view::npos) {
            // A run is handed over as one, so that hh is a single call with count 2 and not two
            // calls.
            const size_t end = std::min(format.find_first_not_of(c, i), format.size());
            append(c, static_cast<int>(end - i));
            i = end;
        } else {
            out += c;
            ++i;
        }
    }
}

void AppendFraction(std::string& out, int64_t milliseconds, int digits) {
    char text[4];
    text[0] = static_cast<char>('0' + milliseconds / 100);
    text[1] = static_cast<char>('0' + milliseconds / 10 % 10);
    text[2] = static_cast<char>('0' + milliseconds % 10);
    // Digits are cut, not rounded: 987 at one digit is 9. More than three digits give three, since
    // time is counted in milliseconds.
    out.append(text, static_cast<size_t>(std::min(digits, 3)));
}

void AppendDate(std::string& out, DateTime date, std::string_view format, const Culture& culture) {
    if (format.empty()) format = kGeneralDate;
    // A single M or m as the whole format stands for the culture's day and month, so it is
    // replaced before the letters are read.
    if (format == "M" || format == "m") format = culture.monthDayPattern;
    const auto day = DateOf(date);
    const std::chrono::year_month_day calendar(day);
    // The day is rounded down, so the time of day is positive before 1970 too.
    const std::chrono::hh_mm_ss time(date - day);
    const auto month = static_cast<unsigned>(calendar.month());
    WalkPattern(out, format, "yMdHmsf", [&](char letter, int count) {
        switch (letter) {
            case 'y': AppendPadded(out, count == 2 ? int{calendar.year()} % 100 : int{calendar.year()}, count); break;
            case 'M':
                if (count <= 2) {
                    AppendPadded(out, month, count);
                } else {
                    // Months count from 1, the names from 0.
                    out += (count == 3 ? culture.shortMonthNames : culture.monthNames)[month - 1];
                }
                break;
            case 'd':
                if (count <= 2) {
                    AppendPadded(out, static_cast<unsigned>(calendar.day()), count);
                } else {
                    // Both count from Sunday as 0. Three letters already give the full name.
                    out += culture.weekdayNames[std::chrono::weekday(day).c_encoding()];
                }
                break;
            case 'H': AppendPadded(out, time.hours().count(), count); break;
            case 'm': AppendPadded(out, time.minutes().count(), count); break;
            case 's': AppendPadded(out, time.seconds().count(), count); break;
            default: AppendFraction(out, time.subseconds().count(), count);
        }
    });
}

void AppendDuration(std::string& out, std::chrono::milliseconds duration, std::string_view format) {
    // The letters below work on the size alone; a minus is written only with the default format,
    // not with one that the caller gives.
    const int64_t total = std::abs(duration.count());
    if (format.empty()) {
        // Days appear only from 24 hours on: 90061 seconds are 1.01:01:01.
        format = total < 24 * 3600 * 1000 ? R"(hh\:mm\:ss)" : R"(d\.hh\:mm\:ss)";
        if (duration.count() < 0) out += '-';
    }
    WalkPattern(out, format, "dhmsf", [&](char letter, int count) {
        switch (letter) {
            case 'd': AppendPadded(out, total / (24 * 3600 * 1000), count); break;
            // Full days are left out of the hours, so 25 hours under hh alone are 01.
            case 'h': AppendPadded(out, total / (3600 * 1000) % 24, count); break;
            case 'm': AppendPadded(out, total / (60 * 1000) % 60, count); break;
            case 's': AppendPadded(out, total / 1000 % 60, count); break;
            default: AppendFraction(out, total % 1000, count);
        }
    });
}

} // namespace

void FormatArgument::Write(std::string& out, std::string_view format, const Culture& culture) const {
    // Text ignores its format. A number first tries its format and falls to the plain branches
    // when that is empty or unknown.
    std::visit(
        [&]<class T>(const T& value) {
            if constexpr (std::is_same_v<T, std::string_view>) {
                out += value;
            } else if constexpr (std::is_same_v<T, DateTime>) {
                AppendDate(out, value, format, culture);
            } else if constexpr (std::is_same_v<T, std::chrono::milliseconds>) {
                AppendDuration(out, value, format);
            } else if (const auto number = ParseNumberFormat(format, std::is_integral_v<T>)) {
                using Wide = std::conditional_t<std::is_integral_v<T>, int64_t, double>;
                // Widened, so that integers of any size and both kinds of fractions share two
                // overloads.
                AppendNumber(out, Wide{value}, *number, culture);
            } else if constexpr (std::is_integral_v<T>) {
                AppendPadded(out, value, 1);
            } else {
                // Kept in its own type, since 0.1 as a float would show stray digits once widened
                // to double.
                AppendPlain(out, value, culture);
            }
        },
        m_value);
}

std::string ToText(const FormatArgument& value, std::string_view format, const Culture& culture) {
    std::string out;
    value.Write(out, format, culture);
    return out;
}

std::string FormatAll(const Culture& culture, std::string_view pattern, std::span<const FormatArgument> arguments) {
    std::string out;
    out.reserve(pattern.size() + 16 * arguments.size());
    for (size_t i = 0; i < pattern.size(); ++i) {
        const char c = pattern[i];
        const bool isDoubled = i + 1 < pattern.size() && pattern[i + 1] == c;
        // Doubled braces stand for one: {{0}} is written as {0} and takes no argument.
        if ((c == '{' || c == '}') && isDoubled) {
            out += c;
            ++i;
            continue;
        }
        const size_t end = c == '{' ? pattern.find('}', i) : std::string_view::npos;
        if (end != std::string_view::npos) {
            const std::string_view place = pattern.substr(i + 1, end - i - 1);
            size_t index = 0;
            const auto [rest, error] = std::from_chars(place.data(), place.data() + place.size(), index);
            const std::string_view format(rest, static_cast<size_t>(place.data() + place.size() - rest));
            // In {1:N0} the index is 1 and the rest is :N0, which is passed on without its colon.
            // An index without an argument, or other text behind the number, leaves the brace to
            // be copied below.
            if (error == std::errc{} && index < arguments.size() && (format.empty() || format[0] == ':')) {
                arguments[index].Write(out, format.substr(format.empty() ? 0 : 1), culture);
                // The loop's own step then passes the closing brace.
                i = end;
                continue;
            }
        }
        out += c;
    }
    return out;
}

std::optional<DateTime> ParseDate(std::string_view text) {
    std::array<int, 6> numbers{};
    size_t count = 0;
    const char* at = text.data();
    const char* const end = at + text.size();
    // A dash means year, month, day; any other text is read as month, day, year.
    const bool isYearFirst = text.find('-') != std::string_view::npos;
    while (count < numbers.size() && at != end) {
        const auto [next, error] = std::from_chars(at, end, numbers[count]);
        // A doubled dash is caught here: after the first one is skipped, the second makes the next
        // number negative.
        if (error != std::errc{} || numbers[count] < 0) return std::nullopt;
        ++count;
        // Whatever single character follows a number separates it from the next, so T, a space and
        // a colon all do. What comes after the sixth number is ignored.
        at = next == end ? end : next + 1;
    }
    // The date is required, while missing hours, minutes and seconds stay 0.
    if (count < 3) return std::nullopt;
    // Brings the year to the front: 5, 17, 2024 becomes 2024, 5, 17.
    if (!isYearFirst) std::rotate(numbers.begin(), numbers.begin() + 2, numbers.begin() + 3);
    const std::chrono::year_month_day day{std::chrono::year{numbers[0]},
                                          std::chrono::month{static_cast<unsigned>(numbers[1])},
                                          std::chrono::day{static_cast<unsigned>(numbers[2])}};
    // Refuses days that the calendar lacks, such as 30 February. Negative numbers are gone
    // already, so upper limits are enough for the time.
    if (!day.ok() || numbers[3] > 23 || numbers[4] > 59 || numbers[5] > 59) return std::nullopt;
    return std::chrono::sys_days{day} + std::chrono::hours{numbers[3]} + std::chrono::minutes{numbers[4]} +
           std::chrono::seconds{numbers[5]};
}

} // namespace torvane
