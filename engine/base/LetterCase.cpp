/*
 * Maps and compares text byte by byte with ASCII-only rules, so the locale plays no part and other
 * letters pass through unchanged.
 */
#include "engine/base/LetterCase.h"

#include <algorithm>

namespace torvane {
namespace {

constexpr char Upper(char c) { return c >= 'a' && c <= 'z' ? static_cast<char>(c - 'a' + 'A') : c; }
constexpr char Lower(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; }

} // namespace

std::string ToUpperCase(std::string_view text) {
    std::string result(text);
    std::ranges::transform(result, result.begin(), Upper);
    return result;
}

std::string ToLowerCase(std::string_view text) {
    std::string result(text);
    std::ranges::transform(result, result.begin(), Lower);
    return result;
}

bool EqualsIgnoringCase(std::string_view one, std::string_view other) {
    // Lowers both sides while comparing, without copies; texts of different lengths are unequal.
    return std::ranges::equal(one, other, {}, Lower, Lower);
}

} // namespace torvane
