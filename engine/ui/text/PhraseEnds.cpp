/*
 * Finds where lines of Japanese may break by filtering the phrase boundaries that ICU gives.
 * PhraseEnds walks them in order and drops those that three checks hold to be inside of a word.
 * The iterator and the result are static and shared by all calls, so calls must not overlap.
 */
#include "engine/ui/text/PhraseEnds.h"

#include "engine/base/Contains.h"
#include "engine/base/Utf8.h"

#include <algorithm>
#include <array>
#include <memory>
#include <unicode/brkiter.h>

namespace torvane {
namespace {

// Most of what ends a verb would make a line of its own: "言いました" comes as "言" and "いました".
bool IsEndOfWord(const std::string& text, size_t position) {
    // UTF-8 sorts bytewise as its characters do, so comparing strings is enough to tell hiragana.
    // At the text's end the rest is empty, and that boundary stays.
    const std::string_view rest = std::string_view(text).substr(position);
    const bool isHiragana = rest >= "ぁ" && rest < "ゟ";
    const std::string_view before = std::string_view(text).substr(0, position);
    return isHiragana && std::ranges::none_of(std::array{"、", "。", "！", "？", " ", "\n"},
                                              [&](const char* end) { return before.ends_with(end); });
}

// The repetition mark 々 lies outside of the range but counts as a part of the word.
bool IsKanji(uint32_t character) { return (character >= 0x4E00 && character <= 0x9FFF) || character == U'々'; }

// Words that aren't known come in pieces: "設計図" as "設計" and "図".
bool IsInsideOfKanji(const std::string& text, size_t position) {
    // DecodeUtf8 moves the index it is given, hence the copies.
    if (position >= text.size()) return false;
    size_t before = PreviousUtf8(text, position);
    size_t behind = position;
    return IsKanji(DecodeUtf8(text, before)) && IsKanji(DecodeUtf8(text, behind));
}

// So do verbs that are made of two: "受け取る" as "受け" and "取る".
bool IsInsideOfVerb(const std::string& text, size_t position) {
    constexpr std::u32string_view kEndsOfFirst = U"いきぎしちびみりえけげせべめれ";
    constexpr std::u32string_view kSecond = U"合取込出上下切続直替付抜";
    const auto letterAt = [&](size_t at) { return DecodeUtf8(text, at); };
    // For "受け取る" at byte 6: 取 may be a second part, け at byte 3 may end a first one, and 受 before
    // it is kanji, so the boundary is dropped.
    if (position >= text.size() || !Contains(kSecond, letterAt(position))) return false;
    const size_t before = PreviousUtf8(text, position);
    return before > 0 && Contains(kEndsOfFirst, letterAt(before)) && IsKanji(letterAt(PreviousUtf8(text, before)));
}

} // namespace

const std::vector<size_t>& PhraseEnds(const std::string& text) {
    static std::vector<size_t> ends;
    ends.clear();
    UErrorCode status = U_ZERO_ERROR;
    static const std::unique_ptr<icu::BreakIterator> phrases(
        icu::BreakIterator::createLineInstance(icu::Locale("ja@lw=phrase"), status));
    // Without ICU's data there are no places to break at all.
    if (!phrases) return ends;
    UText bytes = UTEXT_INITIALIZER;
    // Over UTF-8 the iterator counts in bytes, as the callers do. next() begins behind 0, so the
    // checks find a letter before each position.
    utext_openUTF8(&bytes, text.data(), static_cast<int64_t>(text.size()), &status);
    phrases->setText(&bytes, status);
    while (U_SUCCESS(status) && phrases->next() != icu::BreakIterator::DONE) {
        const auto end = static_cast<size_t>(phrases->current());
        if (!IsEndOfWord(text, end) && !IsInsideOfKanji(text, end) && !IsInsideOfVerb(text, end)) ends.push_back(end);
    }
    utext_close(&bytes);
    return ends;
}

} // namespace torvane
