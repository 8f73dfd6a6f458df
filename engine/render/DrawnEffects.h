#pragma once
#include "engine/render/CompiledMaterials.h"
#include "engine/render/SceneEntity.h"
#include "engine/render/Textures.h"
#include "engine/render/Upload.h"
#include "engine/scene/view/Camera.h"

#include <filament/IndexBuffer.h>
#include <filament/MaterialInstance.h>
#include <filament/VertexBuffer.h>

namespace torvane {

class ParticleEmitter;
class SkidMarks;
class SpriteView;
class Trail;

// Particles, trails, skid marks and sprites: flat pieces that are laid out anew every frame, and drawn together where
// they share picture, glow and layer.
class DrawnEffects {
public:
    DrawnEffects(filament::Engine& engine, CompiledMaterials& compiled, Textures& textures);

    // Lays everything out for pictures taken from that place.
    void Follow(const Pose& viewer);
    void Fill(filament::Scene& scene, int place, const Camera& camera);
    void Forget(int place);

private:
    struct Vertex {
        Vector3 position;
        Vector2 uv;
        uint32_t color;
    };
    struct Look {
        std::shared_ptr<const Picture> picture;
        bool glows;
        int layer;
        // Smoke and spray go over what lies on the ground.
        bool isOnGround = false;
        bool operator==(const Look&) const = default;
    };
    // All pieces of one look.
    struct Batch {
        Look look;
        SceneEntity entity;
        Owned<filament::MaterialInstance> material;
        bool hasPicture = false;
        std::vector<uint32_t> indices;
    };

    Batch& BatchOf(const Look& look);
    Batch& FindBatch(const Look& look);
    // Corners in a row around the piece.
    void Add(Batch& batch, const std::array<Vector3, 4>& corners, Color near, Color far);
    void AddParticles(const ParticleEmitter& emitter, const Pose& viewer);
    void AddTrail(const Trail& trail, const Pose& viewer);
    void AddSkidMarks(const SkidMarks& marks);
    void AddSprite(const SpriteView& sprite, const Pose& viewer);
    void Send();
    void Reserve(size_t vertices, size_t indices);

    filament::Engine& m_engine;
    CompiledMaterials& m_compiled;
    Textures& m_textures;
    std::shared_ptr<const Picture> m_puff;
    UploadPool m_uploads;
    std::vector<Vertex> m_corners;
    std::vector<uint32_t> m_order;
    std::vector<Batch> m_batches;
    Owned<filament::VertexBuffer> m_vertices;
    Owned<filament::IndexBuffer> m_indices;
    size_t m_vertexRoom = 0;
    size_t m_indexRoom = 0;
};

} // namespace torvane
