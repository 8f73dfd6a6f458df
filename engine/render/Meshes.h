#pragma once
#include "engine/render/Owned.h"
#include "engine/scene/view/Model.h"

#include <filament/IndexBuffer.h>
#include <filament/VertexBuffer.h>

namespace torvane {

// What of a model is drawn as one, on the graphics processor.
struct DrawnMesh {
    Owned<filament::VertexBuffer> vertices;
    Owned<filament::IndexBuffer> indices;
    Box bounds;
    int material = 0;
    int mover = -1;
    int level = -1;
    bool hasBones = false;
};

// The models' triangles, uploaded once for all views that show a model with the same moving nodes.
class Meshes {
public:
    explicit Meshes(filament::Engine& engine) : m_engine(engine) {}

    std::shared_ptr<const std::vector<DrawnMesh>> Get(const std::shared_ptr<const Model>& model,
                                                      const std::vector<int>& movingNodes);
    // Lets go of what no view shows any more.
    void Sweep();

private:
    struct Entry {
        std::weak_ptr<const Model> model;
        std::shared_ptr<const std::vector<DrawnMesh>> meshes;
    };

    DrawnMesh Make(const ModelPart& part) const;

    filament::Engine& m_engine;
    std::map<std::pair<const Model*, std::vector<int>>, Entry> m_entries;
};

} // namespace torvane
