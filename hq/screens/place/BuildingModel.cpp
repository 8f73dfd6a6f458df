/*
 * Turns a stage, a model number with or without construction, into what the player sees of one
 * building. Show switches at once and remembers the stage, so that a repeated one costs nothing;
 * Reveal goes through Show and then lays transitions over the new model and over copies of the
 * former one. Apart from that, OnFrame lets the promise of a coming building breathe while it is
 * active.
 */
#include "hq/screens/place/BuildingModel.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"

namespace torvane {

COMPONENT(BuildingModel)

const std::shared_ptr<const Model>& BuildingModel::ModelOf(const Stage& stage) const {
    // A number beyond the list gives the last model: with three models, 5 becomes 2.
    return models.at(static_cast<size_t>(std::clamp(stage.model, 0, static_cast<int>(models.size()) - 1)));
}

void BuildingModel::Show(const Stage& stage) {
    if (m_stage == stage) return;
    // Compared before m_stage is overwritten. The first stage ever shown raises no dust, because
    // there is nothing yet that it could have changed from.
    const bool hasBegun = m_stage && stage.isUnderConstruction && !m_stage->isUnderConstruction;
    m_stage = stage;
    underConstructionObject->SetActive(stage.isUnderConstruction);
    if (buildingObject->GetModel() != ModelOf(stage)) buildingObject->SetModel(ModelOf(stage));
    ShowLife(stage.model);
    if (hasBegun) constructionDust->Play();
}

void BuildingModel::Reveal(const Stage& stage) {
    constexpr float kRise = 2.85f;
    constexpr float kGoing = 5;
    // Taken before Show, which puts the new model in its place.
    const std::shared_ptr<const Model> former = buildingObject->GetModel();
    Show(stage);
    const std::shared_ptr<const Model>& risen = ModelOf(stage);
    if (!former || former == risen) return;
    const float height = risen->Bounds().High().y;
    // Both have the same edge: what stood here before goes where the new building comes.
    buildingObject->Object().Get<BuildingSwitcher>()->PlayTransition({.duration = kRise, .height = height});
    formerBuilding->Object().Get<ModelView>()->SetModel(former);
    formerBuilding->PlayTransition({.makeVisible = false, .duration = kRise, .height = height});
    formerScaffold->Object().Get<ModelView>()->SetModel(former);
    // This edge covers 4000 units in 5 seconds, 800 a second: it enters the height at -1000 after
    // 1.25 seconds and leaves it at 1000 after 3.75, later than the building has risen.
    formerScaffold->PlayTransition({.makeVisible = false,
                                    .duration = kGoing,
                                    .startValue = -2000,
                                    .endValue = 2000,
                                    .height = former->Bounds().High().y});
}

void BuildingModel::ShowLife(int model) {
    constexpr std::string_view kFrom = "From";
    for (SceneObject* child : Object().Children()) {
        const std::string& name = child->Name();
        // With model 2, "From1" and "From2" are active and "From3" is not. A number must follow
        // the prefix directly, or std::stoi throws.
        if (name.starts_with(kFrom)) child->SetActive(model >= std::stoi(name.substr(kFrom.size())));
    }
}

Vector3 BuildingModel::BillboardPlace() const {
    constexpr float kAbovePlot = 7;
    constexpr float kHighest = 17;
    // Before the first Show it counts as a plot too.
    const bool isPlot = !m_stage || m_stage->model == 0;
    // A finished building is known by its own height, not by that of a crane. On a tower it hangs in front.
    const float top = isPlot ? kAbovePlot : std::min(models.back()->Bounds().High().y, kHighest);
    return Object().WorldPose().ToOuter({0, top, 0});
}

void BuildingModel::OnFrame() {
    constexpr float kBreath = 2.4f;
    if (!promise->IsActive()) return;
    const auto time = static_cast<float>(std::fmod(World::Current().clock.Time(), kBreath));
    // Swings between 1 at the start of a breath and 0.6 at its middle, after 1.2 seconds.
    const float light = 0.8f + 0.2f * std::cos(time / kBreath * 2 * std::numbers::pi_v<float>);
    for (int i = 0; i < static_cast<int>(promise->Materials().size()); ++i) {
        // Read from the model's material, not from the one written below; otherwise the factor
        // would multiply up from frame to frame and the light would fade away.
        Color color = promise->GetModel()->materials[static_cast<size_t>(i)]->GetColor("_Color");
        color.a *= light;
        promise->OwnMaterial(i).SetColor("_Color", color);
    }
}

} // namespace torvane
