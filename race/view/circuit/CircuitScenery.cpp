#include "race/view/circuit/CircuitScenery.h"

#include "core/content/RacingContent.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/ModelView.h"
#include "race/model/SceneTransitionController.h"
#include "race/view/circuit/CircuitParts.h"

namespace torvane {

COMPONENT(CircuitScenery)

void CircuitScenery::OnCreated() {
    World& world = World::Current();
    const RacingContent& content = world.System<RacingContent>();
    const int circuit = world.System<SceneTransitionController>().RaceID;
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
    show("Stands", Shader::Standard, true, [&](MeshBuilder& mesh) { BuildStands(shape, look, random, mesh); });
    for (Mesh& trees : BuildTrees(shape, look, random)) Show("Trees", std::move(trees), Shader::Standard, true);
}

void CircuitScenery::Show(const char* name, Mesh mesh, Shader shader, bool castsShadows) {
    if (mesh.indices.empty()) return;
    auto material = std::make_shared<Material>(shader, name);
    material->SetNumber("_Smoothness", 0.15f);
    ModelView& view = Object().GetScene().Create(name, &Object()).Add<ModelView>();
    view.castsShadows = castsShadows;
    view.SetModel(Model::FromMesh(std::move(mesh), std::move(material)));
}

} // namespace torvane
