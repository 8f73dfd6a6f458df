/*
 * Loads the theme's kinds of text into a map, from which a TextStyle copies its font and measures.
 */
#include "engine/ui/text/TypeScale.h"

#include "engine/scene/LayoutValue.h"

namespace torvane {
namespace {

struct ThemeTexts {
    std::map<std::string, TextStyle> texts;
    MEMBERS(texts)
};

} // namespace

TypeScale::TypeScale() {
    // Without a theme the map stays empty, and every Get throws.
    const auto file = System<Resources>().Find<ThemeTexts>("Theme");
    if (file) m_kinds.insert(file->texts.begin(), file->texts.end());
}

const TextStyle& TypeScale::Get(std::string_view kind) const {
    const auto found = m_kinds.find(kind);
    if (found == m_kinds.end()) throw LayoutError("\"" + std::string(kind) + "\" is no kind of text");
    return found->second;
}

void TextStyle::ReadLayout(std::string_view kind) {
    // Looked up first, so an unknown kind leaves the style unchanged. Colours, alignment and
    // overflow aren't touched in any case.
    const TextStyle& known = System<TypeScale>().Get(kind);
    font = known.font;
    fontSize = known.fontSize;
    lineSpacing = known.lineSpacing;
    letterSpacing = known.letterSpacing;
    hasTabularDigits = known.hasTabularDigits;
    wrap = known.wrap;
}

} // namespace torvane
