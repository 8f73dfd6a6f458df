#pragma once
#include "engine/scene/view/ActiveList.h"
#include "engine/scene/view/Model.h"

namespace torvane {

// Shows a model at its object's place.
//
// Any node of the model can become an object of its own, so that wheels turn and doors open: objects below this one
// that are named like a node stand in for it from the start, others are made by Node(). An inactive one hides its node.
// They stand where the model has the node, unless the layout gave them a position of their own.
class ModelView : public Listed<ModelView> {
public:
    void OnCreated() override;

    const std::shared_ptr<const Model>& GetModel() const { return model; }
    void SetModel(std::shared_ptr<const Model> value);

    // The object that stands in for the node; none when the model has no such node.
    SceneObject* Node(std::string_view name);

    // One for each of the model's materials. They are shared with other views until somebody writes to one.
    const std::vector<std::shared_ptr<const Material>>& Materials() const { return m_materials; }
    void SetMaterial(int index, std::shared_ptr<const Material> material);
    // This view's own copy. The index must exist.
    Material& OwnMaterial(int index);
    // -1 for none.
    int FindMaterial(std::string_view name) const;

    // Shows the level that fits the distance, or always the same one.
    void SetAutomaticLevel() { m_forcedLevel = -1; }
    void ForceLevel(int level) { m_forcedLevel = level; }
    // For something that takes that share of a picture's height.
    int LevelFor(float shareOfHeight) const;

    // The box around the model as it stands.
    Box Bounds() const;
    // Whether any camera shows it.
    bool IsVisible() const;

    bool castsShadows = true;
    // Moves the levels of detail farther away when above 1.
    float detail = 1;
    // Below 1 it has holes as fine as the picture, through which one sees what stands behind it.
    float opacity = 1;

    std::shared_ptr<const Model> model;
    MEMBERS(model, castsShadows, detail, opacity)

    struct Mover {
        int node;
        Ref<SceneObject> object;
        bool keepsPosition = false;
    };
    const std::vector<Mover>& Movers() const { return m_movers; }
    // Grows when the model or what moves of it changes.
    int Shape() const { return m_shape; }

private:
    void AdoptObjects(const SceneObject& parent, const std::vector<Mover>& before);
    void Adopt(SceneObject& object, int node, bool keepsPosition);

    std::vector<std::shared_ptr<const Material>> m_materials;
    // Which of them are this view's own; others may share the rest.
    std::vector<std::shared_ptr<Material>> m_ownMaterials;
    std::vector<Mover> m_movers;
    int m_forcedLevel = -1;
    int m_shape = 0;
};

} // namespace torvane
