/*
 * Tells fonts in capitals by the ending of their name and rewrites a text for them, run by run.
 */
#include "engine/ui/text/CapitalFont.h"

#include "engine/base/Capitals.h"

namespace torvane {
namespace {

constexpr std::string_view kEnding = "Capitals";

} // namespace

bool CapitalFont::Is(std::string_view font) { return font.ends_with(kEnding); }

// The result points into the argument and must not outlive it.
std::string_view CapitalFont::Base(std::string_view font) {
    return Is(font) ? font.substr(0, font.size() - kEnding.size()) : font;
}

void CapitalFont::Apply(RichText& text, std::string_view languageCode) {
    std::string capitals;
    // They may take more bytes than the small letters: "ß" becomes "SS".
    for (TextRun& run : text.runs) {
        // The run still counts in the old text here, so it is read before its ends are moved to
        // the new one. Bytes outside of all runs are dropped.
        const size_t begin = capitals.size();
        capitals += ToCapitals(languageCode, std::string_view(text.text).substr(run.begin, run.end - run.begin));
        run.begin = begin;
        run.end = capitals.size();
    }
    text.text = std::move(capitals);
}

} // namespace torvane
