/*
 * Keeps the renderer's entities in step with the world's model views. Follow runs first in a
 * frame: it builds an entry for each view that has a model, rebuilds it when shape or floor
 * changed, brings poses, surfaces, bones and shadows up to date, and drops entries it did not
 * meet. Fill then runs per camera and only chooses which of those parts stand in that camera's
 * scene, relying on the isShown that Update left behind.
 */
#include "engine/render/DrawnModels.h"

#include "engine/render/Mirror.h"

#include <filament/RenderableManager.h>
#include <filament/TransformManager.h>

namespace torvane {

using filament::RenderableManager;

void DrawnModels::Follow(const std::vector<ModelView*>& views, Vector3 viewer, float shadowDistance) {
    ++m_frame;
    m_viewer = viewer;
    m_shadowDistance = shadowDistance;
    for (ModelView* view : views) {
        // A view that lost its model gets no new frame number, so its old entry is erased below.
        if (!view->GetModel()) continue;
        Drawn& drawn = m_drawn[view];
        // A new entry has no view yet and is therefore built here at first sight.
        if (drawn.view != view || drawn.shape != view->Shape() || drawn.floor != FloorOf(*view)) Build(drawn, *view);
        Update(drawn, *view);
        drawn.frame = m_frame;
    }
    // Erasing comes before Sweep, because an entry holds a share in its meshes and Sweep keeps
    // whatever is still shared.
    std::erase_if(m_drawn, [this](const auto& entry) { return entry.second.frame != m_frame; });
    m_meshes.Sweep();
}

FloorMirror* DrawnModels::FloorOf(const ModelView& view) const {
    for (FloorMirror* floor : ActiveList<FloorMirror>::Current()) {
        const SceneObject& object = floor->Object();
        // The view's own object is passed over, so that a floor with a model isn't mirrored in
        // itself.
        if (object.Layer() == view.Object().Layer() && &object != &view.Object()) return floor;
    }
    return nullptr;
}

void DrawnModels::Build(Drawn& drawn, ModelView& view) {
    std::vector<int> movingNodes;
    for (const ModelView::Mover& mover : view.Movers()) movingNodes.push_back(mover.node);
    // Parts point into the old mesh list, so they go before that list is replaced.
    drawn.parts.clear();
    drawn.view = view;
    drawn.shape = view.Shape();
    drawn.floor = FloorOf(view);
    drawn.isReady = false;
    drawn.meshes = m_meshes.Get(view.GetModel(), movingNodes);
    for (const DrawnMesh& mesh : *drawn.meshes) {
        drawn.parts.push_back(MakePart(mesh, view, false));
        if (drawn.floor) drawn.parts.push_back(MakePart(mesh, view, true));
    }
    // Update places a part only when its pose changes. Without this first call, an image whose
    // object stands at the default pose would never be turned upside down.
    for (const Part& part : drawn.parts) Place(drawn, part);
}

DrawnModels::Part DrawnModels::MakePart(const DrawnMesh& mesh, const ModelView& view, bool isImage) {
    Part part{&mesh, isImage, SceneEntity(m_engine), view.Materials()[static_cast<size_t>(mesh.material)]};
    RenderableManager::Builder builder(1);
    if (mesh.hasBones) builder.skinning(view.GetModel()->bones.size());
    // Both shadow flags start as false, like those in Part. UpdateShadow compares against Part
    // alone, so the two must agree from the beginning.
    builder.boundingBox(ToRenderer(mesh.bounds))
        .geometry(0, RenderableManager::PrimitiveType::TRIANGLES, mesh.vertices.get(), mesh.indices.get())
        .material(0, m_surfaces.Get(part.material, {.isImage = isImage}))
        .castShadows(false)
        .receiveShadows(false)
        .build(m_engine, part.entity);
    // Place looks up this transform, so it has to exist before the part is placed.
    m_engine.getTransformManager().create(part.entity);
    return part;
}

void DrawnModels::Place(const Drawn& drawn, const Part& part) {
    using namespace filament::math;
    mat4f place = ToRenderer(part.pose);
    if (part.isImage) {
        const float height = drawn.floor->Object().WorldPose().position.y;
        // Read from right to left: pose, flip, lift. With the floor at height 1, a point at 3 is
        // flipped to -3 and lifted by 2 to -1, as far below the floor as it was above.
        place = mat4f::translation(float3{0, 2 * height, 0}) * mat4f::scaling(float3{1, -1, 1}) * place;
    }
    auto& transforms = m_engine.getTransformManager();
    transforms.setTransform(transforms.getInstance(part.entity), place);
}

// Shadows far away are too coarse to be seen, but would take the fineness from those nearby.
void DrawnModels::UpdateShadow(Part& part, const ModelView& view) {
    const Box& bounds = part.mesh->bounds;
    // The radius is added so that a big mesh counts as near while its edge is. With a shadow
    // distance of 50 and a radius of 4, it stays near until its centre is 54 away.
    const bool isNear = Distance(part.pose.ToOuter(bounds.center), m_viewer) < m_shadowDistance + bounds.Radius();
    const bool receives = isNear && !part.isImage;
    // Casting requires receiving, so images and distant parts do neither, while near glass
    // receives shadows but throws none.
    const bool casts = receives && view.castsShadows && part.material->GetShader() != Shader::Glass;
    if (casts == part.castsShadow && receives == part.receivesShadow) return;
    part.castsShadow = casts;
    part.receivesShadow = receives;
    auto& renderables = m_engine.getRenderableManager();
    const auto instance = renderables.getInstance(part.entity);
    renderables.setCastShadows(instance, casts);
    renderables.setReceiveShadows(instance, receives);
}

void DrawnModels::MoveBones(const Drawn& drawn, const ModelView& view) {
    const auto* animation = view.Object().Get<ModelAnimation>();
    // Without an active animation, the bones stay as they were last set.
    if (!animation || !animation->IsActive()) return;
    animation->PlaceBones(m_bones);
    m_boneMatrices.clear();
    for (const Pose& bone : m_bones) m_boneMatrices.push_back(ToRenderer(bone));
    if (m_bones.empty()) return;
    auto& renderables = m_engine.getRenderableManager();
    for (const Part& part : drawn.parts) {
        if (!part.mesh->hasBones) continue;
        // Images are among the parts too, so a reflection takes the same bones as its model.
        renderables.setBones(renderables.getInstance(part.entity), m_boneMatrices.data(), m_boneMatrices.size());
    }
}

void DrawnModels::Update(Drawn& drawn, const ModelView& view) {
    if (!view.GetModel()->bones.empty()) MoveBones(drawn, view);
    // Once true, this holds until the next Build, so a later change of material doesn't hide the
    // model.
    if (!drawn.isReady) {
        // Every one is asked, which begins with its pictures.
        const auto isMissing = [&](const Part& part) {
            return !m_surfaces.IsReady(part.material, {.isImage = part.isImage});
        };
        // count_if goes through all parts, where none_of would stop at the first missing one.
        drawn.isReady = std::ranges::count_if(drawn.parts, isMissing) == 0;
    }
    // Opacity 1 gives no holes, 0.75 a quarter of kMostHoles, and 0 all of them.
    const int holes = static_cast<int>(std::lround((1 - view.opacity) * SurfaceUse::kMostHoles));
    for (Part& part : drawn.parts) {
        const SceneObject* object = &view.Object();
        // A part with a mover follows that object instead of the view's. If the object is gone,
        // the part is hidden.
        if (part.mesh->mover >= 0) object = view.Movers()[static_cast<size_t>(part.mesh->mover)].object.Get();
        part.isShown = drawn.isReady && object && object->IsActive() && view.opacity > 0;
        // A hidden part keeps its old pose and surface. The comparisons below catch up when it is
        // shown again.
        if (!part.isShown) continue;

        if (const Pose& pose = object->WorldPose(); pose != part.pose) {
            part.pose = pose;
            Place(drawn, part);
        }
        const auto& material = view.Materials()[static_cast<size_t>(part.mesh->material)];
        const SurfaceUse use{holes, part.isImage};
        // Until the new surface is ready the part keeps the old one, and since material and holes
        // stay unchanged, the next frame asks again.
        if ((material != part.material || holes != part.holes) && m_surfaces.IsReady(material, use)) {
            auto& renderables = m_engine.getRenderableManager();
            renderables.setMaterialInstanceAt(renderables.getInstance(part.entity), 0, m_surfaces.Get(material, use));
            part.material = material;
            part.holes = holes;
        }
        UpdateShadow(part, view);
    }
}

void DrawnModels::Fill(filament::Scene& scene, int place, const Camera& camera) {
    for (auto& [key, drawn] : m_drawn) {
        const ModelView& view = *key;
        const Box bounds = view.Bounds();
        // The renderer itself leaves out what lies beside the picture, unless its shadow falls into it.
        const bool isNear = camera.Reaches(bounds, view.Object().Layer());
        const int level = isNear ? view.LevelFor(camera.ShareOfHeight(bounds.center, bounds.Radius())) : 0;
        for (Part& part : drawn.parts) {
            const int partLevel = part.mesh->level;
            // Level -1 belongs to every level. At level 1, parts marked -1 and 1 are shown, those
            // marked 0 or 2 are not.
            const bool belongs = isNear && part.isShown && (partLevel < 0 || partLevel == level);
            part.entity.SetShown(scene, place, belongs);
        }
    }
}

void DrawnModels::Forget(int place) {
    for (auto& [view, drawn] : m_drawn) {
        for (Part& part : drawn.parts) part.entity.Forget(place);
    }
}

} // namespace torvane
