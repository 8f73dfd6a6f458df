/*
 * Gathers the meshes of all model views on and below the object into a new model, placed as seen
 * from the object itself. A mesh joins those whose material has the same name, so the new model's
 * materials and meshes grow in step and one index serves for both.
 */
#include "core/util/CombineMeshes.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(CombineMeshes)

namespace {

int FindOrAdd(Model& model, const std::shared_ptr<const Material>& material) {
    // Two separate materials of one name count as the same, and the first one met is kept for all.
    const auto found =
        std::ranges::find(model.materials, material->Name(), [](const auto& own) { return own->Name(); });
    const auto index = static_cast<int>(found - model.materials.begin());
    if (found == model.materials.end()) {
        model.materials.push_back(material);
        model.meshes.push_back({.material = index});
    }
    return index;
}

} // namespace

void CombineMeshes::Combine() {
    const Pose& here = Object().WorldPose();
    const auto combined = std::make_shared<Model>();
    combined->nodes.push_back({Object().Name()});
    for (const ModelView* view : Object().GetAllBelow<ModelView>()) {
        const Model& model = *view->GetModel();
        const Pose place = here.ToInner(view->Object().WorldPose());
        for (const Mesh& mesh : model.meshes) {
            const auto& material = view->Materials()[static_cast<size_t>(mesh.material)];
            const auto index = static_cast<size_t>(FindOrAdd(*combined, material));
            // The mesh is taken from its node into its model, and from there through the view's
            // place into this object's space.
            combined->meshes[index].Append(mesh, place * model.PoseIn(-1, mesh.node));
        }
    }
    combined->Measure();
    // Replaced only after the loop, which reads the object's own model too.
    auto* own = Object().Get<ModelView>();
    (own ? *own : Object().Add<ModelView>()).SetModel(combined);
}

} // namespace torvane
