/*
 * Walks the text once, notes where the first visible character begins and the last one ends, and
 * returns what lies between, with the invisible ones inside it.
 */
#include "engine/base/TypedText.h"

#include "engine/base/Utf8.h"

#include <unicode/uchar.h>

namespace torvane {
namespace {

bool IsSeen(UChar32 character) {
    // Unicode counts the empty Braille pattern as a symbol, so it has to be left out by name.
    constexpr UChar32 kEmptyBraille = 0x2800;
    return u_isgraph(character) && !u_hasBinaryProperty(character, UCHAR_DEFAULT_IGNORABLE_CODE_POINT) &&
           character != kEmptyBraille;
}

// Chooses the look of the character before it: a red heart, the flag of Scotland.
bool IsPartOfEmoji(UChar32 character) {
    constexpr UChar32 kFirstTag = 0xE0020;
    constexpr UChar32 kLastTag = 0xE007F;
    return u_hasBinaryProperty(character, UCHAR_VARIATION_SELECTOR) ||
           (character >= kFirstTag && character <= kLastTag);
}

} // namespace

std::string TrimTyped(std::string_view text) {
    size_t begin = text.size();
    size_t end = begin;
    for (size_t at = 0; at < text.size();) {
        const size_t start = at;
        const auto character = static_cast<UChar32>(DecodeUtf8(text, at));
        const bool isSeen = IsSeen(character);
        if (isSeen) begin = std::min(begin, start);
        // A selector counts only right behind what is kept: after a heart in bytes 0 to 2, end is
        // 3, and a selector that starts at 3 moves it to 6.
        if (isSeen || (end == start && IsPartOfEmoji(character))) end = at;
    }
    return std::string(text.substr(begin, end - begin));
}

} // namespace torvane
