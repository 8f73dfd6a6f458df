#pragma once
#include "engine/render/Owned.h"
#include "engine/scene/view/Shader.h"

#include <filament/Material.h>
#include <string_view>

namespace torvane {

// The compiled materials by their file's name, each made when it's first asked for.
class CompiledMaterials {
public:
    explicit CompiledMaterials(filament::Engine& engine) : m_engine(engine) {}

    filament::Material& Get(std::string_view name);

private:
    filament::Engine& m_engine;
    std::map<std::string_view, Owned<filament::Material>> m_materials;
};

} // namespace torvane
