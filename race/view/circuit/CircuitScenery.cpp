#include "race/view/circuit/CircuitScenery.h"

#include "core/content/RacingContent.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/ModelView.h"
#include "race/model/SceneTransitionController.h"
#include "race/view/circuit/CircuitParts.h"

namespace torvane {

COMPONENT(CircuitScenery)

void CircuitScenery::OnCreated() {
    const RacingContent& content = System<RacingContent>();
    const int circuit = System<SceneTransitionController>().RaceID;
    if (!content.circuits.Exists(circuit)) return;
    const auto data = content.circuitData.Get(content.circuits.Get(circuit).CircuitDataId);
    const RacingTrackService track(data);
    const CircuitShape shape(track);
    const CircuitLook& look = *this;
    Random random(circuit);

    const auto show = [&](const char* name, Shader shader, bool castsShadows, auto&& build) {
        MeshBuilder mesh;
        build(mesh);
        Show(name, mesh.Take(), shader, castsShadows);
    };
    MeshBuilder verges;
    show("Road", Shader::Road, false, [&](MeshBuilder& mesh) {
        BuildRoad(shape, look, mesh, verges);
        BuildGrid(*data, mesh);
    });
    Show("Verges", verges.Take(), Shader::Grass, false);
    show("Land", Shader::Grass, false, [&](MeshBuilder& mesh) { BuildLand(shape, look, mesh); });
    show("Barriers", Shader::Standard, true, [&](MeshBuilder& mesh) { BuildBarriers(shape, look, random, mesh); });
    show("Pits", Shader::Standard, true, [&](MeshBuilder& mesh) {
        BuildPits(shape, track.Pits(), look, mesh);
        BuildStartGantry(shape, look, mesh);
    });
    MeshBuilder stands;
    for (Mesh& people : BuildStands(shape, random, stands)) {
        Show("People", std::move(people), Shader::Standard, false, kPeopleLayer);
    }
    Show("Stands", stands.Take(), Shader::Standard, true);
    MeshBuilder lights;
    show("Skyline", Shader::Standard, false,
         [&](MeshBuilder& mesh) { BuildSkyline(shape, look, random, mesh, lights); });
    Show("CityLights", lights.Take(), Shader::Unlit, false);
    for (Mesh& trees : BuildTrees(shape, look, random)) {
        Show("Trees", std::move(trees), Shader::Standard, true, kTreesLayer);
    }
}

void CircuitScenery::Show(const char* name, Mesh mesh, Shader shader, bool castsShadows, int layer) {
    if (mesh.indices.empty()) return;
    auto material = std::make_shared<Material>(shader, name);
    material->SetNumber("_Smoothness", 0.15f);
    SceneObject& object = Object().GetScene().Create(name, &Object());
    object.SetLayer(layer);
    ModelView& view = object.Add<ModelView>();
    view.castsShadows = castsShadows;
    view.SetModel(Model::FromMesh(std::move(mesh), std::move(material)));
}

} // namespace torvane
