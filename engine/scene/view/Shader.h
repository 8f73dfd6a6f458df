#pragma once
#include "engine/base/Color.h"
#include "engine/scene/Picture.h"

#include <memory>
#include <span>
#include <string_view>
#include <variant>

namespace torvane {

// How a surface takes the light.
enum class Shader {
    Standard,
    // The same with holes where its picture is transparent, for leaves and fences; lit from both sides.
    Cutout,
    // Car paint under clear coat, and the same while one livery gives way to another.
    Paint,
    LiverySwitcher,
    // A building that rises from the ground along an edge of light, or goes the same way.
    BuildingSwitcher,
    Glass,
    // Asphalt that can get wet, and ground with grass, both patterned by their place in the world.
    Road,
    Grass,
    // Shows its colours as they are, whatever the light.
    Unlit,
    // Glows on top of what is behind it.
    Glow,
};

using MaterialValue = std::variant<float, Color, std::shared_ptr<const Picture>>;

// One value that a shader's materials hold.
struct ShaderValue {
    std::string_view name;
    MaterialValue initial;
};

std::span<const ShaderValue> ValuesOf(Shader shader);

} // namespace torvane
