#include "engine/ui/text/PhraseEnds.h"

#include <algorithm>
#include <array>
#include <memory>
#include <unicode/brkiter.h>

namespace torvane {
namespace {

// Most of what ends a verb would make a line of its own: "言いました" comes as "言" and "いました".
bool IsEndOfWord(const std::string& text, size_t position) {
    const std::string_view rest = std::string_view(text).substr(position);
    const bool isHiragana = rest >= "ぁ" && rest < "ゟ";
    const std::string_view before = std::string_view(text).substr(0, position);
    return isHiragana && std::ranges::none_of(std::array{"、", "。", "！", "？", " ", "\n"},
                                              [&](const char* end) { return before.ends_with(end); });
}

} // namespace

const std::vector<size_t>& PhraseEnds(const std::string& text) {
    static std::vector<size_t> ends;
    ends.clear();
    UErrorCode status = U_ZERO_ERROR;
    static const std::unique_ptr<icu::BreakIterator> phrases(
        icu::BreakIterator::createLineInstance(icu::Locale("ja@lw=phrase"), status));
    if (!phrases) return ends;
    UText bytes = UTEXT_INITIALIZER;
    utext_openUTF8(&bytes, text.data(), static_cast<int64_t>(text.size()), &status);
    phrases->setText(&bytes, status);
    while (U_SUCCESS(status) && phrases->next() != icu::BreakIterator::DONE) {
        const auto end = static_cast<size_t>(phrases->current());
        if (!IsEndOfWord(text, end)) ends.push_back(end);
    }
    utext_close(&bytes);
    return ends;
}

} // namespace torvane
