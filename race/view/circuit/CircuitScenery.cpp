/*
 * Turns the circuit of the current race into scene objects when the component is created.
 * OnCreated derives one shape and one random sequence and hands them through the Build functions,
 * which collect faces in shared meshes; a mesh is shown once everything that adds to it has run.
 * The component is itself the CircuitLook, which is why it passes itself to them. Afterwards only
 * the start lamps change, when the countdown's events arrive.
 */
#include "race/view/circuit/CircuitScenery.h"

#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Resources.h"
#include "engine/scene/effects/SpriteView.h"
#include "engine/scene/view/ModelView.h"
#include "race/model/RaceModel.h"
#include "race/model/RacingContentLoader.h"
#include "race/view/circuit/Volcano.h"

namespace torvane {

COMPONENT(CircuitScenery)

namespace {

// More than the 1 of other surfaces, so that lamps and lava outshine them.
constexpr float kBlooms = 1.7f;

} // namespace

void CircuitScenery::OnCreated() {
    System<EventService>().AddListener(*this, &CircuitScenery::HearLight);
    System<EventService>().AddListener(*this, &CircuitScenery::HearCountdownFinished);
    const RacingContent& content = System<RacingContent>();
    const int circuit = System<RaceModel>().CircuitId;
    // The listeners stay, but without a circuit there are no lamps for them to switch.
    if (!content.circuits.Exists(circuit)) return;
    const auto data = GroundOf(content.circuits.Get(circuit));
    const RacingTrackService track(data);
    // The shape keeps a reference to the track, so the track has to outlive it.
    const CircuitShape shape(track);
    // The same circuit gets the same scenery each time. The parts draw from one sequence, so
    // changing their order, or how often one of them draws, changes those that come after it.
    Random random(circuit);
    CircuitBuildings buildings;
    MeshBuilder land;
    BuildBarriers(shape, random, buildings);
    BuildPits(track.Pits(), *this, buildings);
    BuildStands(shape, buildings);
    BuildStartGantry(shape, *this, buildings);
    BuildRoadside(shape, *this, random, buildings, land);
    ShowGround(shape, *data, land);
    // Masts add their posts to the walls and their lights to the lamps, so they have to come
    // before ShowBuildings.
    if (isNight) ShowMasts(shape, buildings);
    ShowSurroundings(shape, random, buildings);
    ShowBuildings(buildings);
}

void CircuitScenery::ShowGround(const CircuitShape& shape, const CircuitDataVO& data, MeshBuilder& land) {
    MeshBuilder road;
    // The land comes in with what the roadside has added. Road and hills add to it too, and all of
    // it becomes one object.
    BuildRoad(shape, *this, road, land);
    BuildGrid(data, road);
    Show("Road", road, {.shader = Shader::Road});
    BuildLand(shape, *this, land);
    Show("Land", land, {.shader = Shader::Grass});
    // Small and scaled up: the renderer cuts what is large into pieces, of which this would take too many.
    constexpr float kHorizonScale = 12;
    MeshBuilder horizon;
    BuildHorizon(shape, *this, 1 / kHorizonScale, horizon);
    // What lies 1200 metres away is stored at 100 and brought back to its place by the object's
    // scale.
    Show("Land", horizon, {.shader = Shader::Grass}).SetLocalScale(Vector3{1, 1, 1} * kHorizonScale);
}

void CircuitScenery::ShowMasts(const CircuitShape& shape, CircuitBuildings& buildings) {
    for (const Vector3 light : BuildMasts(shape, buildings)) AddGlow(light, {13, 9}, {0.85f, 0.92f, 1, 0.5f});
}

void CircuitScenery::ShowSurroundings(const CircuitShape& shape, Random& random, CircuitBuildings& buildings) {
    MeshBuilder water;
    // Boats become part of the walls, which are therefore shown later.
    BuildSea(shape, *this, random, water, buildings.walls);
    Show("Sea", water, {.smoothness = 0.8f});
    MeshBuilder towers;
    MeshBuilder lights;
    BuildSkyline(shape, *this, random, towers, lights);
    Show("Skyline", towers, {});
    Show("CityLights", lights, {.shader = Shader::Unlit});
    // One object for each cell, so that cells can be left out one by one.
    for (MeshBuilder& trees : BuildTrees(shape, *this, random)) {
        Show("Trees", trees, {.castsShadows = true, .layer = kTreesLayer});
    }
    // 0 is a direction too, north, so it counts as having a volcano.
    if (volcano >= 0) ShowVolcano(shape);
}

void CircuitScenery::ShowVolcano(const CircuitShape& shape) {
    const Volcano mountain(shape, *this);
    MeshBuilder lava;
    mountain.AddLava(lava);
    Show("Lava", lava, {.shader = Shader::Unlit, .brightness = kBlooms});
    AddGlow(mountain.Top(), {230, 150}, {1, 0.3f, 0.06f, 0.9f});
}

void CircuitScenery::ShowBuildings(CircuitBuildings& buildings) {
    // One name serves for the material, its object and its picture: "Fence" loads "Effects/Fence".
    const auto withPicture = [](const char* name, const Surface& surface) {
        auto material = MakeMaterial(name, surface);
        material->SetPicture("_MainTex", System<Resources>().Load<Picture>(Format("Effects/{0}", name)));
        return material;
    };
    Show("Buildings", buildings.walls, {.castsShadows = true});
    Show("Floors", buildings.floors, {.smoothness = 0.78f});
    ShowLamps(buildings);
    const Surface solid{.castsShadows = true};
    const auto boards = withPicture("Boards", solid);
    if (isNight) {
        // At night the boards glow with their own picture, so that they can be read away from the
        // lamps.
        boards->SetPicture("_EmissionMap", boards->GetPicture("_MainTex"));
        boards->SetColor("_Emission", {1, 1, 1, 0.55f});
    }
    Show(boards, buildings.boards, solid);
    const Surface wire{.shader = Shader::Cutout};
    Show(withPicture("Fence", wire), buildings.fence, wire);
    const Surface people{.shader = Shader::Cutout, .layer = kPeopleLayer};
    Show(withPicture("Crowd", people), buildings.people, people);
}

void CircuitScenery::ShowLamps(CircuitBuildings& buildings) {
    const Surface bright{.shader = Shader::Unlit, .brightness = kBlooms};
    Show("Lamps", buildings.lamps, bright);
    for (MeshBuilder& lamp : buildings.startLamps) {
        // Kept in the order of the meshes, because the event's index picks from this list. They
        // start dark.
        m_startLamps.emplace_back(Show("StartLamp", lamp, bright));
        m_startLamps.back()->SetActive(false);
    }
}

void CircuitScenery::AddGlow(Vector3 place, Vector2 size, Color color) {
    SceneObject& glow = Object().GetScene().Create("Glow", &Object());
    glow.SetWorldPosition(place);
    SpriteView& sprite = glow.Add<SpriteView>();
    sprite.picture = System<Resources>().Load<Picture>("Effects/Glow");
    sprite.size = size;
    sprite.color = color;
    sprite.glows = true;
    sprite.facesCamera = true;
}

std::shared_ptr<Material> CircuitScenery::MakeMaterial(const char* name, const Surface& surface) {
    auto material = std::make_shared<Material>(surface.shader, name);
    material->SetNumber("_Smoothness", surface.smoothness);
    // Brightness scales the three colours and leaves the opacity at 1.
    material->SetColor("_Color", {surface.brightness, surface.brightness, surface.brightness, 1});
    return material;
}

SceneObject& CircuitScenery::Show(std::shared_ptr<const Material> material, MeshBuilder& mesh, const Surface& surface) {
    SceneObject& object = Object().GetScene().Create(material->Name(), &Object());
    object.SetLayer(surface.layer);
    // Without faces there is still an object, without a view, so that callers can scale or switch
    // what they get back.
    if (mesh.IsEmpty()) return object;
    ModelView& view = object.Add<ModelView>();
    view.castsShadows = surface.castsShadows;
    // The mesh is taken out of its builder, so a builder is shown only once. The material is moved
    // here too, after its name has been read above.
    view.SetModel(Model::FromMesh(mesh.Take(), std::move(material)));
    return object;
}

void CircuitScenery::HearLight(const OnRacingLightTurningOn& event) {
    // A negative index turns into a very large one and is dropped by the same check as one past
    // the end.
    const auto lamp = static_cast<size_t>(event.index);
    // Lamps lit before stay on, so the row fills up until the countdown ends.
    if (lamp < m_startLamps.size()) m_startLamps[lamp]->SetActive(true);
}

void CircuitScenery::HearCountdownFinished(const OnRaceCountdownFinished&) {
    for (const auto& lamp : m_startLamps) lamp->SetActive(false);
}

} // namespace torvane
