#pragma once
#include "core/kinds/BuildingType.h"
#include "engine/scene/effects/ParticleEmitter.h"
#include "hq/screens/place/BuildingSwitcher.h"

namespace torvane {

// One of the buildings as it stands in the headquarters. What its object has below it by the names "From1", "From2" is
// there from that model on.
class BuildingModel : public Component {
public:
    struct Stage {
        // By its number; 0 is the plot.
        int model = 0;
        bool isUnderConstruction = false;
        bool operator==(const Stage&) const = default;
    };
    void Show(const Stage& stage);
    // Lets it rise in place of what stands there.
    void Reveal(const Stage& stage);
    // The building that the player can have next stands on its plot as light.
    void ShowPromise(bool isNext) { promise->Object().SetActive(isNext); }

    // Where its billboard hangs.
    Vector3 BillboardPlace() const;

    void OnFrame() override;

    BuildingType buildingType = BuildingType::EMPTY;
    std::vector<std::shared_ptr<const Model>> models;
    Ref<ModelView> buildingObject;
    // What stood here before, and its scaffolding, while they go.
    Ref<BuildingSwitcher> formerBuilding;
    Ref<BuildingSwitcher> formerScaffold;
    Ref<SceneObject> underConstructionObject;
    Ref<ParticleEmitter> constructionDust;
    Ref<ModelView> promise;
    MEMBERS(buildingType, models, buildingObject, formerBuilding, formerScaffold, underConstructionObject,
            constructionDust, promise)

private:
    const std::shared_ptr<const Model>& ModelOf(const Stage& stage) const;
    void ShowLife(int model);

    std::optional<Stage> m_stage;
};

} // namespace torvane
