/*
 * Turns the text of a layout into Anchors or Edges. Anchors come from a table of names or from
 * four numbers, and afterwards the rectangle that owns them may lose its size on an axis that has
 * begun to stretch. Edges take one number for all sides or four.
 */
#include "engine/ui/Anchors.h"

#include "engine/base/FindIn.h"
#include "engine/scene/LayoutValue.h"
#include "engine/ui/Rectangle.h"

#include <array>

namespace torvane {
namespace {

Anchors Parse(std::string_view text) {
    struct Preset {
        std::string_view name;
        Anchors anchors;
    };
    constexpr std::array<Preset, 16> kPresets{{{"center", {{0.5f, 0.5f}, {0.5f, 0.5f}}},
                                               {"top", {{0.5f, 1}, {0.5f, 1}}},
                                               {"bottom", {{0.5f, 0}, {0.5f, 0}}},
                                               {"left", {{0, 0.5f}, {0, 0.5f}}},
                                               {"right", {{1, 0.5f}, {1, 0.5f}}},
                                               {"topLeft", {{0, 1}, {0, 1}}},
                                               {"topRight", {{1, 1}, {1, 1}}},
                                               {"bottomLeft", {{0, 0}, {0, 0}}},
                                               {"bottomRight", {{1, 0}, {1, 0}}},
                                               {"fillTop", {{0, 1}, {1, 1}}},
                                               {"fillBottom", {{0, 0}, {1, 0}}},
                                               {"fillLeft", {{0, 0}, {0, 1}}},
                                               {"fillRight", {{1, 0}, {1, 1}}},
                                               {"fillWidth", {{0, 0.5f}, {1, 0.5f}}},
                                               {"fillHeight", {{0.5f, 0}, {0.5f, 1}}},
                                               {"fill", {{0, 0}, {1, 1}}}}};
    // Names are tried first, so other text has to read as four numbers: min x, min y, max x, max
    // y.
    if (const auto* preset = FindIn(kPresets, text, &Preset::name)) return preset->anchors;
    const auto numbers = ReadNumbers(text, 4);
    return {{numbers[0], numbers[1]}, {numbers[2], numbers[3]}};
}

} // namespace

void Anchors::ReadLayout(const LayoutValue& value) {
    // Taken before the assignment below overwrites it, since it tells which axes had a fixed size.
    const Vector2 before = max - min;
    *this = Parse(value.text);
    auto* rectangle = value.object.Get<Rectangle>();
    // Anchors that aren't the ones of this object's rectangle leave its size alone.
    if (!rectangle || &rectangle->anchors != this) return;
    // From "center" to "fillTop" x goes from 0.5 and 0.5 to 0 and 1, so size.x becomes 0; y is 1
    // at both corners, so size.y stays. An axis that was stretched already keeps its size too.
    if (before.x == 0 && max.x != min.x) rectangle->size.x = 0;
    if (before.y == 0 && max.y != min.y) rectangle->size.y = 0;
}

void Edges::ReadLayout(std::string_view text) {
    // "8" gives 8 on each side; a space anywhere in the text asks for four numbers.
    if (text.find(' ') == std::string_view::npos) {
        const float all = ReadNumbers(text, 1)[0];
        *this = {all, all, all, all};
        return;
    }
    const auto numbers = ReadNumbers(text, 4);
    *this = {numbers[0], numbers[1], numbers[2], numbers[3]};
}

} // namespace torvane
