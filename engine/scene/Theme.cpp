/*
 * Reads named colours and numbers once, when the theme is made, and answers lookups from two maps
 * after that.
 */
#include "engine/scene/Theme.h"

#include "engine/scene/LayoutValue.h"

namespace torvane {
namespace {

struct ThemeFile {
    std::map<std::string, std::string> colors;
    std::map<std::string, float> numbers;
    MEMBERS(colors, numbers)
};

} // namespace

Theme::Theme() {
    const auto file = System<Resources>().Find<ThemeFile>("Theme");
    // Without the file both maps stay empty, and a lookup by name throws.
    if (!file) return;
    m_numbers.insert(file->numbers.begin(), file->numbers.end());
    // Digits that can't be read give magenta instead of failing the whole theme.
    for (const auto& [name, digits] : file->colors) m_colors[name] = Color::FromHex(digits).value_or(Color{1, 0, 1, 1});
}

Color Theme::GetColor(std::string_view text) const {
    if (text.starts_with('#')) {
        // Text with '#' that isn't a colour falls through to the names and throws there unless one
        // matches.
        if (const auto color = Color::FromHex(text)) return *color;
    }
    const auto named = m_colors.find(text);
    if (named == m_colors.end()) throw LayoutError("\"" + std::string(text) + "\" is no colour");
    return named->second;
}

float Theme::GetNumber(std::string_view name) const {
    const auto named = m_numbers.find(name);
    if (named == m_numbers.end()) throw LayoutError("\"" + std::string(name) + "\" is no number");
    return named->second;
}

} // namespace torvane
