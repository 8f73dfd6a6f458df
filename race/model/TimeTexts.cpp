/*
 * Turns seconds into the texts for laps, gaps, clocks, stops and results. Each public function has
 * Parts cut the time in the finest unit that its text shows, and Write fills a format with the
 * pieces. The sign of the time is lost on the way, so a plus in a text comes from the format and
 * not from the value.
 */
#include "race/model/TimeTexts.h"

#include <array>
#include <cmath>
#include <cstdio>

namespace torvane {
namespace {

struct Parts {
    // `unit` is a second's share that counts: 10, 100 or 1000 of them.
    Parts(double seconds, int unit) {
        // As a float, 5.7 is slightly less, about 5699.9998 thousandths, and would be cut to
        // 5.699; with kLeast added it stays 5.700.
        const auto all = static_cast<long>(std::floor(std::abs(seconds) * unit + kLeast));
        minutes = static_cast<int>(all / unit / 60);
        whole = static_cast<int>(all / unit % 60);
        rest = static_cast<int>(all % unit);
    }
    // What a float loses between a time and its digits.
    static constexpr double kLeast = 1e-3;
    int minutes;
    int whole;
    int rest;
};

template <class... Values>
std::string Write(const char* format, Values... values) {
    std::array<char, 32> text{};
    std::snprintf(text.data(), text.size(), format, values...);
    return text.data();
}

} // namespace

std::string LapTimeText(float seconds) {
    const Parts time(seconds, 1000);
    return Write("%d:%02d.%03d", time.minutes, time.whole, time.rest);
}

std::string GapText(float seconds) {
    const Parts time(seconds, 1000);
    // Minutes are folded back into the seconds: 75.25 gives "+75.250".
    return Write("+%02d.%03d", time.minutes * 60 + time.whole, time.rest);
}

std::string ClockText(float seconds) {
    const Parts time(seconds, 100);
    // Below a minute the seconds themselves are printed instead of the parts, so 5.697 reads
    // "5.70" and not "5.69".
    return time.minutes == 0 ? Write("%.2f", std::abs(seconds))
                             : Write("%d:%02d.%02d", time.minutes, time.whole, time.rest);
}

std::string FastestLapText(float seconds) {
    const Parts time(seconds, 100);
    return Write("%02d:%02d.%02d", time.minutes, time.whole, time.rest);
}

std::string StopText(float seconds) {
    const Parts time(seconds, 10);
    return Write("%02d.%d", time.minutes * 60 + time.whole, time.rest);
}

// A loss of 5.3196 becomes 5.320 and then "+05.32"; cut at once it would end in 31.
std::string ResultText(float seconds, bool isWinner) {
    // To the nearest thousandth first.
    const Parts time(std::round(static_cast<double>(seconds) * 1000) / 1000, 100);
    const char* sign = isWinner ? "" : "+";
    return time.minutes == 0 ? Write("%s%02d.%02d", sign, time.whole, time.rest)
                             : Write("%s%02d:%02d.%02d", sign, time.minutes, time.whole, time.rest);
}

} // namespace torvane
