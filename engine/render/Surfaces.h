#pragma once
#include "engine/render/CompiledMaterials.h"
#include "engine/render/Textures.h"
#include "engine/scene/view/Material.h"

#include <filament/MaterialInstance.h>

namespace torvane {

// How a model wears a material.
struct SurfaceUse {
    static constexpr int kMostHoles = 15;

    // They let the picture behind it through: from 0 for a whole surface to kMostHoles for a hardly visible one.
    int holes = 0;
    // Hangs upside down below a polished floor.
    bool isImage = false;
    auto operator<=>(const SurfaceUse&) const = default;
};

// The scenes' materials as the renderer has them, each made once and kept up to date with its values. While a new
// picture of one is being decoded it keeps the last one.
class Surfaces {
public:
    Surfaces(filament::Engine& engine, CompiledMaterials& compiled, Textures& textures)
        : m_engine(engine), m_compiled(compiled), m_textures(textures) {}

    filament::MaterialInstance* Get(const std::shared_ptr<const Material>& material, SurfaceUse use = {});
    // Whether all its pictures have been there once; before that it can't be drawn.
    bool IsReady(const std::shared_ptr<const Material>& material, SurfaceUse use = {});
    // Brings over the values that changed, and lets go of what nobody has any more.
    void Update();

private:
    struct Entry {
        std::weak_ptr<const Material> material;
        Owned<filament::MaterialInstance> instance;
        int version = -1;
        bool isReady = false;
    };
    // How a shader is called in the compiled materials, and its values there; an empty name for one that it ignores.
    struct Names {
        std::string material;
        std::vector<std::string> parameters;
    };

    const Names& NamesOf(Shader shader);
    Entry& Find(const std::shared_ptr<const Material>& material, SurfaceUse use);
    void Write(const Material& material, Entry& entry);
    // False while its picture isn't there.
    bool WriteValue(filament::MaterialInstance& instance, const std::string& parameter, const MaterialValue& value);

    filament::Engine& m_engine;
    CompiledMaterials& m_compiled;
    Textures& m_textures;
    std::map<Shader, Names> m_names;
    std::map<std::pair<const Material*, SurfaceUse>, Entry> m_entries;
};

} // namespace torvane
