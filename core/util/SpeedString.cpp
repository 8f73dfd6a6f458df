/*
 * Keeps a UTF-8 text within room reserved at the start, and counts characters beside the bytes
 * because the limit is given in characters.
 */
#include "core/util/SpeedString.h"

#include "engine/base/Utf8.h"

#include <array>
#include <charconv>

namespace torvane {

SpeedString::SpeedString(int capacity) : m_capacity(capacity) {
    constexpr size_t kLongestCharacter = 4;
    m_text.reserve(static_cast<size_t>(capacity) * kLongestCharacter);
}

void SpeedString::Clear() {
    m_text.clear();
    m_length = 0;
}

void SpeedString::Append(std::string_view value) {
    const auto length = static_cast<int>(CountUtf8(value));
    // Checked before anything is added, so a text that doesn't fit leaves the old one whole.
    if (length > m_capacity - m_length) throw std::length_error("The text is longer than its room");
    m_text += value;
    m_length += length;
}

void SpeedString::Append(int32_t value) {
    // Room for the longest value, -2147483648, with its sign.
    std::array<char, 11> int_parser;
    const auto end = std::to_chars(int_parser.begin(), int_parser.end(), value).ptr;
    Append(std::string_view(int_parser.begin(), end));
}

void SpeedString::Draw(Label& text) const {
    text.key.clear();
    // Keeps the label's own room, where SetText would bring a new one.
    text.text.assign(m_text);
}

} // namespace torvane
