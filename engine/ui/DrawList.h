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
    // Red in the lowest byte, then green, blue and opacity; not premultiplied.
    uint32_t color = 0xFFFFFFFF;
};

// Triangles that share their textures and their clip.
struct DrawCommand {
    // None for the glyph atlas: its one channel is a distance field, with the outline of a shape at one half.
    std::shared_ptr<const Picture> picture;
    // Its opacity multiplies that of the triangles; none for no mask.
    std::shared_ptr<const Picture> mask;
    // In pixels; nothing outside is drawn.
    Rect clip;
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
