#pragma once
#include "engine/base/Color.h"
#include "engine/base/Rect.h"
#include "engine/scene/Picture.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace torvane {

struct DrawVertex {
    // In pixels from the lower left corner of the screen.
    Vector2 position;
    // From 0 at the upper left of the texture to 1 at its lower right.
    Vector2 uv;
    Vector2 maskUv;
    // Red in the lowest byte, then green, blue and opacity. The colours are multiplied by the opacity; light that comes
    // on top of what lies behind has none.
    uint32_t color = 0xFFFFFFFF;
};

// What a clip leaves of its rectangle, in pixels.
struct ClipShape {
    // Nothing farther than `reach` from the middle of a slanted band; `across` has the length 1.
    Vector2 across;
    float middle = 0;
    float reach = 1e6f;
    // Nothing farther than `radius` from this part of it.
    Rect core{-1e6f, -1e6f, 2e6f, 2e6f};
    float radius = 1;
    bool operator==(const ClipShape&) const = default;
};

// Triangles that share their textures and their clip.
struct DrawCommand {
    // None for the glyph atlas: its one channel is a distance field, with the outline of a shape at one half.
    std::shared_ptr<const Picture> picture;
    // Only the picture's opacity counts, not its colours.
    bool isSilhouette = false;
    // Its opacity multiplies that of the triangles; none for no mask.
    std::shared_ptr<const Picture> mask;
    // In pixels; nothing outside is drawn.
    Rect clip;
    ClipShape clipShape;
    uint32_t firstIndex = 0;
    uint32_t indexCount = 0;
};

// All that the screen shows above the 3D picture, lowest first.
struct DrawList {
    std::vector<DrawVertex> vertices;
    std::vector<uint32_t> indices;
    std::vector<DrawCommand> commands;

    void Clear() {
        vertices.clear();
        indices.clear();
        commands.clear();
    }
};

constexpr uint32_t PackColor(Color color) {
    const auto byte = [](float value) {
        return static_cast<uint32_t>((value < 0 ? 0 : value > 1 ? 1 : value) * 255 + 0.5f);
    };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

} // namespace torvane
