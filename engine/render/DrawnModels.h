#pragma once
#include "engine/render/Meshes.h"
#include "engine/render/SceneEntity.h"
#include "engine/render/Surfaces.h"
#include "engine/scene/view/Camera.h"
#include "engine/scene/view/FloorMirror.h"
#include "engine/scene/view/ModelAnimation.h"

#include <math/mat4.h>

namespace torvane {

// The world's model views, followed frame by frame: where they stand, what they wear, and which cameras show which
// level of detail.
class DrawnModels {
public:
    DrawnModels(filament::Engine& engine, Surfaces& surfaces)
        : m_engine(engine), m_surfaces(surfaces), m_meshes(engine) {}

    // Brings over what changed since the last frame. What lies farther from the viewer throws no shadow.
    void Follow(const std::vector<ModelView*>& views, Vector3 viewer, float shadowDistance);
    // Fills the scene that belongs to the camera. `place` is its number.
    void Fill(filament::Scene& scene, int place, const Camera& camera);
    // The scene of that number is gone, or another one.
    void Forget(int place);

private:
    struct Part {
        const DrawnMesh* mesh;
        // Stands upside down below a polished floor.
        bool isImage;
        SceneEntity entity;
        std::shared_ptr<const Material> material;
        int holes = 0;
        Pose pose;
        bool isShown = true;
        bool castsShadow = false;
        bool receivesShadow = false;
    };
    struct Drawn {
        Ref<ModelView> view;
        int shape = -1;
        Ref<FloorMirror> floor;
        int64_t frame = 0;
        // It appears as a whole, once all its pictures are there.
        bool isReady = false;
        std::shared_ptr<const std::vector<DrawnMesh>> meshes;
        std::vector<Part> parts;
    };

    FloorMirror* FloorOf(const ModelView& view) const;
    void Build(Drawn& drawn, ModelView& view);
    Part MakePart(const DrawnMesh& mesh, const ModelView& view, bool isImage);
    void Update(Drawn& drawn, const ModelView& view);
    void Place(const Drawn& drawn, const Part& part);
    void UpdateShadow(Part& part, const ModelView& view);
    void MoveBones(const Drawn& drawn, const ModelView& view);

    filament::Engine& m_engine;
    Surfaces& m_surfaces;
    Meshes m_meshes;
    std::unordered_map<const ModelView*, Drawn> m_drawn;
    int64_t m_frame = 0;
    Vector3 m_viewer;
    float m_shadowDistance = 0;
    // Room for the bones of one model.
    std::vector<Pose> m_bones;
    std::vector<filament::math::mat4f> m_boneMatrices;
};

} // namespace torvane
