/*
 * Blends between evenly spaced colours and reads them from a text with commas between them.
 */
#include "engine/scene/effects/Gradient.h"

#include "engine/scene/LayoutValue.h"

namespace torvane {

Color Gradient::At(float share) const {
    // With three colours, a share of 0.75 gives place 1.5, halfway between the second and the
    // third. Needs at least one colour.
    const float place = std::clamp(share, 0.0f, 1.0f) * static_cast<float>(colors.size() - 1);
    const auto index = static_cast<size_t>(place);
    if (index + 1 >= colors.size()) return colors.back();
    return Lerp(colors[index], colors[index + 1], place - static_cast<float>(index));
}

void Gradient::ReadLayout(std::string_view text) {
    colors.clear();
    while (true) {
        const size_t comma = text.find(',');
        std::string_view part = text.substr(0, comma);
        // Spaces in front are dropped, then everything from the next space on; a part of nothing
        // but spaces becomes empty.
        part.remove_prefix(std::min(part.find_first_not_of(' '), part.size()));
        part = part.substr(0, part.find(' '));
        const std::optional<Color> color = Color::FromHex(part);
        if (!color) throw LayoutError("\"" + std::string(part) + "\" is no colour");
        colors.push_back(*color);
        if (comma == std::string_view::npos) return;
        text.remove_prefix(comma + 1);
    }
}

} // namespace torvane
