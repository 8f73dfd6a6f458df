/*
 * Turns UTF-8 into characters and back, and steps through it by telling lead bytes from those that
 * follow. Decoding is lenient; the strict check decodes, encodes again and compares.
 */
#include "engine/base/Utf8.h"

#include <algorithm>

namespace torvane {
namespace {

bool IsInside(char c) { return (static_cast<uint8_t>(c) & 0xC0) == 0x80; }

} // namespace

uint32_t DecodeUtf8(std::string_view text, size_t& at) {
    // There must be a byte at `at`. It is always passed, so a loop over the text comes to its end.
    const auto lead = static_cast<uint8_t>(text[at++]);
    if (lead < 0x80) return lead;
    const int more = lead >= 0xF0 ? 3 : lead >= 0xE0 ? 2 : 1;
    // Keeps the lead's own bits: 5, 4 or 3 of them for 1, 2 or 3 more bytes.
    uint32_t character = lead & (0x3Fu >> more);
    // Stops before a byte that begins another character, so that a cut one doesn't swallow its
    // neighbour.
    for (int i = 0; i < more && at < text.size() && IsInside(text[at]); ++i) {
        character = character << 6 | (static_cast<uint8_t>(text[at++]) & 0x3Fu);
    }
    return character;
}

size_t ValidUtf8Length(std::string_view text, size_t at) {
    size_t end = at;
    const uint32_t character = DecodeUtf8(text, end);
    const bool isSurrogate = character >= 0xD800 && character < 0xE000;
    if (isSurrogate || character > 0x10FFFF) return 0;
    // Every character has one way to be written.
    std::string written;
    AppendUtf8(written, character);
    // C0 80 decodes to 0, which is written as the single byte 00, so the longer form is refused.
    return text.substr(at, end - at) == written ? written.size() : 0;
}

void AppendUtf8(std::string& text, uint32_t character) {
    const auto add = [&](uint32_t byte) { text += static_cast<char>(byte); };
    if (character < 0x80) {
        add(character);
    } else if (character < 0x800) {
        // 0xE9 becomes C3 A9: the upper bits go into the lead, the lower six into the byte behind
        // it.
        add(0xC0 | character >> 6);
        add(0x80 | (character & 0x3F));
    } else if (character < 0x10000) {
        add(0xE0 | character >> 12);
        add(0x80 | (character >> 6 & 0x3F));
        add(0x80 | (character & 0x3F));
    } else {
        add(0xF0 | character >> 18);
        add(0x80 | (character >> 12 & 0x3F));
        add(0x80 | (character >> 6 & 0x3F));
        add(0x80 | (character & 0x3F));
    }
}

size_t CountUtf8(std::string_view text) {
    return static_cast<size_t>(std::ranges::count_if(text, [](char byte) { return !IsInside(byte); }));
}

size_t PreviousUtf8(std::string_view text, size_t at) {
    // The start of the text has nothing before it and stays where it is.
    if (at == 0) return 0;
    --at;
    while (at > 0 && IsInside(text[at])) --at;
    return at;
}

} // namespace torvane
