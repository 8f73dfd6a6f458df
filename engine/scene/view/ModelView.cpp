/*
 * Keeps a view's materials and the objects that stand in for the model's nodes. SetModel rebuilds
 * both and looks for fitting objects below its own, while Node makes further ones when asked. Both
 * ways lead through Adopt, which places the object, records it and raises the shape count.
 */
#include "engine/scene/view/ModelView.h"

#include "engine/base/FindIn.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/Camera.h"

namespace torvane {

COMPONENT(ModelView)

void ModelView::OnCreated() { SetModel(model); }

void ModelView::SetModel(std::shared_ptr<const Model> value) {
    model = std::move(value);
    // The old list has to outlive the new one's making, as AdoptObjects reads from it which
    // objects had a position of their own.
    const std::vector<Mover> before = std::exchange(m_movers, {});
    m_materials = model ? model->materials : std::vector<std::shared_ptr<const Material>>();
    m_ownMaterials.assign(m_materials.size(), nullptr);
    if (model) AdoptObjects(Object(), before);
    ++m_shape;
}

// Adopts an object before those below it, since Adopt works from the parent's world pose, which
// adopting the parent changes.
void ModelView::AdoptObjects(const SceneObject& parent, const std::vector<Mover>& before) {
    for (SceneObject* child : parent.Children()) {
        const int node = model->FindNode(child->Name());
        if (node >= 0) {
            // Where it stands now may come from the last model.
            const auto* known = FindWhere(before, [&](const Mover& mover) { return mover.object == child; });
            // Adopt has written the position of a known object, so a value other than zero proves
            // nothing there and the earlier answer holds.
            Adopt(*child, node, known ? known->keepsPosition : child->LocalPose().position != Vector3{});
        }
        AdoptObjects(*child, before);
    }
}

void ModelView::Adopt(SceneObject& object, int node, bool keepsPosition) {
    // Goes through the world, because the parent object needn't stand for the node's own parent.
    // With the view at z 5 and the node at z 2, the object comes to z 7. Rotation and scale are
    // the model's even where the position stays.
    Pose place = object.Parent()->WorldPose().ToInner(Object().WorldPose() * model->PoseIn(-1, node));
    if (keepsPosition) place.position = object.LocalPose().position;
    object.SetLocalPose(place);
    m_movers.push_back({node, object, keepsPosition});
    ++m_shape;
}

SceneObject* ModelView::Node(std::string_view name) {
    const int node = model ? model->FindNode(name) : -1;
    if (node < 0) return nullptr;

    // It hangs on the object of the nearest node above it that has one.
    SceneObject* parent = &Object();
    for (int above = node; above >= 0; above = model->nodes[static_cast<size_t>(above)].parent) {
        const auto* found = FindIn(m_movers, above, &Mover::node);
        if (!found || !found->object) continue;
        // The walk starts at the node itself, so an object that it already has is returned and no
        // second one is made.
        if (above == node) return found->object.Get();
        parent = found->object.Get();
        break;
    }
    SceneObject& object = Object().GetScene().Create(std::string(name), parent);
    object.SetLayer(Object().Layer());
    Adopt(object, node, false);
    return &object;
}

void ModelView::SetMaterial(int index, std::shared_ptr<const Material> material) {
    if (index < 0 || index >= static_cast<int>(m_materials.size())) return;
    m_materials[static_cast<size_t>(index)] = std::move(material);
    // Forgets the old copy, or OwnMaterial would go on handing out one that is no longer shown.
    m_ownMaterials[static_cast<size_t>(index)] = nullptr;
}

Material& ModelView::OwnMaterial(int index) {
    std::shared_ptr<Material>& own = m_ownMaterials.at(static_cast<size_t>(index));
    if (!own) {
        own = std::make_shared<Material>(*m_materials[static_cast<size_t>(index)]);
        // The list shares the copy, so later writes to it show in Materials() as well.
        m_materials[static_cast<size_t>(index)] = own;
    }
    return *own;
}

int ModelView::FindMaterial(std::string_view name) const {
    const auto found =
        std::ranges::find_if(m_materials, [&](const auto& material) { return material->Name() == name; });
    return found == m_materials.end() ? -1 : static_cast<int>(found - m_materials.begin());
}

int ModelView::LevelFor(float shareOfHeight) const {
    const int last = model ? model->LevelCount() - 1 : 0;
    if (m_forcedLevel >= 0) return std::min(m_forcedLevel, last);
    // Each level serves down to a third of the size at which it begins.
    constexpr float kFirst = 0.18f;
    int level = 0;
    // With detail 1 the limits are 0.18, 0.06 and 0.02: a share of 0.05 is below the first two and
    // gives level 2, if the model has it.
    for (float limit = kFirst / detail; level < last && shareOfHeight < limit; limit /= 3) ++level;
    return level;
}

Box ModelView::Bounds() const { return model ? model->Bounds().In(Object().WorldPose()) : Box(); }

bool ModelView::IsVisible() const {
    if (!IsActive() || !model) return false;
    const Box bounds = Bounds();
    return std::ranges::any_of(ActiveList<Camera>::Current(),
                               [&](const Camera* camera) { return camera->Sees(bounds, Object().Layer()); });
}

} // namespace torvane
