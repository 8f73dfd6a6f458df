#include "race/view/circuit/CircuitScenery.h"

#include "core/content/RacingContent.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Resources.h"
#include "engine/scene/effects/SpriteView.h"
#include "engine/scene/view/ModelView.h"
#include "race/model/RaceModel.h"

namespace torvane {

COMPONENT(CircuitScenery)

namespace {

constexpr float kHorizonScale = 12;

} // namespace

void CircuitScenery::OnCreated() {
    const RacingContent& content = System<RacingContent>();
    const int circuit = System<RaceModel>().CircuitId;
    if (!content.circuits.Exists(circuit)) return;
    const auto data = content.circuitData.Get(content.circuits.Get(circuit).CircuitDataId);
    const RacingTrackService track(data);
    const CircuitShape shape(track);
    const CircuitLook& look = *this;
    Random random(circuit);
    System<EventService>().AddListener(*this, &CircuitScenery::HearLight);
    System<EventService>().AddListener(*this, &CircuitScenery::HearCountdownFinished);

    const auto show = [&](const char* name, Shader shader, bool castsShadows, auto&& build) {
        MeshBuilder mesh;
        build(mesh);
        Show(name, mesh.Take(), shader, castsShadows);
    };
    MeshBuilder land;
    show("Road", Shader::Road, false, [&](MeshBuilder& mesh) {
        BuildRoad(shape, look, mesh, land);
        BuildGrid(*data, mesh);
    });
    BuildLand(shape, look, land);
    CircuitBuildings buildings;
    BuildBarriers(shape, random, buildings);
    BuildPits(track.Pits(), look, buildings);
    BuildStands(shape, buildings);
    BuildStartGantry(shape, look, buildings);
    BuildRoadside(shape, look, random, buildings, land);
    Show("Land", land.Take(), Shader::Grass, false);
    // Small and scaled up: the renderer cuts what is large into pieces, of which this would take too many.
    MeshBuilder horizon;
    BuildHorizon(shape, look, 1 / kHorizonScale, horizon);
    Show("Land", horizon.Take(), Shader::Grass, false).SetLocalScale(Vector3{1, 1, 1} * kHorizonScale);
    if (isNight) {
        for (const Vector3 light : BuildMasts(shape, buildings)) AddGlow(light);
    }
    MeshBuilder water;
    BuildSea(shape, look, random, water, buildings.walls);
    const auto sea = std::make_shared<Material>(Shader::Standard, "Sea");
    sea->SetNumber("_Smoothness", 0.8f);
    Show(sea, water.Take(), false);
    ShowBuildings(std::move(buildings));
    MeshBuilder lights;
    show("Skyline", Shader::Standard, false,
         [&](MeshBuilder& mesh) { BuildSkyline(shape, look, random, mesh, lights); });
    Show("CityLights", lights.Take(), Shader::Unlit, false);
    for (Mesh& trees : BuildTrees(shape, look, random)) {
        Show("Trees", std::move(trees), Shader::Standard, true, kTreesLayer);
    }
}

void CircuitScenery::HearLight(const OnRacingLightTurningOn& event) {
    const auto lamp = static_cast<size_t>(event.index);
    if (lamp < m_startLamps.size()) m_startLamps[lamp]->SetActive(true);
}

void CircuitScenery::HearCountdownFinished(const OnRaceCountdownFinished&) {
    for (const auto& lamp : m_startLamps) lamp->SetActive(false);
}

void CircuitScenery::ShowBuildings(CircuitBuildings buildings) {
    const auto withPicture = [](const char* name, Shader shader) {
        auto material = std::make_shared<Material>(shader, name);
        material->SetNumber("_Smoothness", 0.15f);
        material->SetPicture("_MainTex", System<Resources>().Load<Picture>(Format("Effects/{0}", name)));
        return material;
    };
    Show("Buildings", buildings.walls.Take(), Shader::Standard, true);
    const auto floors = std::make_shared<Material>(Shader::Standard, "Floors");
    floors->SetNumber("_Smoothness", 0.78f);
    Show(floors, buildings.floors.Take(), false);
    // Bright enough to bloom.
    const auto lamps = std::make_shared<Material>(Shader::Unlit, "Lamps");
    lamps->SetColor("_Color", {1.7f, 1.7f, 1.7f, 1});
    Show(lamps, buildings.lamps.Take(), false);
    for (MeshBuilder& lamp : buildings.startLamps) {
        m_startLamps.emplace_back(Show(lamps, lamp.Take(), false));
        m_startLamps.back()->SetActive(false);
    }
    const auto boards = withPicture("Boards", Shader::Standard);
    if (isNight) {
        boards->SetPicture("_EmissionMap", boards->GetPicture("_MainTex"));
        boards->SetColor("_Emission", {1, 1, 1, 0.55f});
    }
    Show(boards, buildings.boards.Take(), true);
    Show(withPicture("Fence", Shader::Cutout), buildings.fence.Take(), false);
    Show(withPicture("Crowd", Shader::Cutout), buildings.people.Take(), false, kPeopleLayer);
}

void CircuitScenery::AddGlow(Vector3 place) {
    SceneObject& glow = Object().GetScene().Create("Glow", &Object());
    glow.SetWorldPosition(place);
    SpriteView& sprite = glow.Add<SpriteView>();
    sprite.picture = System<Resources>().Load<Picture>("Effects/Glow");
    sprite.size = {13, 9};
    sprite.color = {0.85f, 0.92f, 1, 0.5f};
    sprite.glows = true;
    sprite.facesCamera = true;
}

SceneObject& CircuitScenery::Show(const char* name, Mesh mesh, Shader shader, bool castsShadows, int layer) {
    const auto material = std::make_shared<Material>(shader, name);
    material->SetNumber("_Smoothness", 0.15f);
    return Show(material, std::move(mesh), castsShadows, layer);
}

SceneObject& CircuitScenery::Show(std::shared_ptr<const Material> material, Mesh mesh, bool castsShadows, int layer) {
    SceneObject& object = Object().GetScene().Create(material->Name(), &Object());
    object.SetLayer(layer);
    if (mesh.indices.empty()) return object;
    ModelView& view = object.Add<ModelView>();
    view.castsShadows = castsShadows;
    view.SetModel(Model::FromMesh(std::move(mesh), std::move(material)));
    return object;
}

} // namespace torvane
