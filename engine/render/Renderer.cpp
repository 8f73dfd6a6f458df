/*
 * Connects the game's world with the Stage, which does the actual drawing. The constructor gives
 * the Photographer and Preparation systems callbacks into the stage, and the destructor takes them
 * back. Drawing and capturing both go through Stage::Draw, while PrepareShaders takes its picture
 * by way of the Photographer.
 */
#include "engine/render/Renderer.h"

#include "engine/base/EnumNames.h"
#include "engine/render/Stage.h"
#include "engine/scene/effects/EffectsMotion.h"
#include "engine/scene/view/Camera.h"
#include "engine/scene/view/Light.h"
#include "engine/scene/view/ModelView.h"
#include "engine/scene/view/Photographer.h"
#include "engine/scene/view/Preparation.h"

#include <fstream>

namespace torvane {
namespace {

// Nothing of the game lies there.
constexpr int kHiddenLayer = Camera::kLayers - 1;

template <class T>
T& AddHidden(SceneObject& stage) {
    SceneObject& object = stage.GetScene().Create("Part", &stage);
    object.SetLayer(kHiddenLayer);
    return object.Add<T>();
}

} // namespace

Renderer::Renderer(void* window, Vector2 size) : m_stage(std::make_unique<Stage>(window, size)) {
    World& world = World::Current();
    System<EffectsMotion>();
    // The callbacks hold `this` and the world by reference, so neither may move or go while they
    // are set.
    System<Photographer>().SetSource([this, &world](Camera& camera, int width, int height) {
        return m_stage->TakePicture(world, camera, width, height);
    });
    const auto isReady = [this](Textures::Use use) {
        return [this, use](const std::string& path) { return m_stage->IsPictureReady(path, use); };
    };
    System<Preparation>().SetSource({.picture = isReady(Textures::Use::Screen),
                                     .paint = isReady(Textures::Use::Surface),
                                     .model = [this](const std::string& path) { return m_stage->IsModelReady(path); }});
}

Renderer::~Renderer() {
    // The callbacks must be withdrawn before m_stage is destroyed. With no world running, this is
    // skipped.
    if (!World::IsRunning()) return;
    System<Photographer>().SetSource(nullptr);
    System<Preparation>().SetSource({});
}

void Renderer::Draw(World& world) { m_stage->Draw(world, nullptr); }

void Renderer::Finish() { m_stage->Finish(); }

void Renderer::SetPatience(bool isPatient) { m_stage->SetPatience(isPatient); }

// Draws a triangle with each shader into one tiny picture, so that their first use needn't fall
// into play.
void Renderer::PrepareShaders(World& world) {
    const Mesh triangle{.positions = {{-1, 0, 1}, {0, 1, 1}, {1, 0, 1}},
                        .normals = std::vector<Vector3>(3, {0, 0, -1}),
                        .indices = {0, 2, 1}};
    SceneObject& stage = world.scenes.Kept().Create("Shaders");
    Light& sun = AddHidden<Light>(stage);
    sun.kind = Light::Kind::Sun;
    // Shadowed light needs shader variants of its own, so the sun casts shadows here.
    sun.castsShadows = true;
    Camera& camera = AddHidden<Camera>(stage);
    // Only the hidden layer's bit is set, so the game's own objects stay out of the picture.
    camera.cullingMask = 1u << kHiddenLayer;
    // Ends at the first value without a name, so the shaders must be numbered from 0 without gaps.
    for (int shader = 0; !EnumName(static_cast<Shader>(shader)).empty(); ++shader) {
        // Whole, and with holes.
        for (const float opacity : {1.0f, 0.5f}) {
            ModelView& view = AddHidden<ModelView>(stage);
            view.SetModel(Model::FromMesh(triangle, std::make_shared<Material>(static_cast<Shader>(shader))));
            // At 0.5, DrawnModels asks for a surface with half of kMostHoles; at 1, for one with
            // none.
            view.opacity = opacity;
        }
    }
    camera.SetEnabled(false);
    System<Photographer>().Take(camera, 16, 16);
    DestroyNow(stage);
}

std::shared_ptr<const Picture> Renderer::Capture(World& world) {
    std::vector<uint8_t> pixels;
    // Passing a list asks the stage for the pixels too; Draw passes null.
    m_stage->Draw(world, &pixels);
    const Vector2 size = m_stage->Size();
    return Picture::FromPixels(static_cast<int>(size.x), static_cast<int>(size.y), std::move(pixels));
}

void Renderer::Capture(World& world, const std::filesystem::path& path) {
    const auto picture = Capture(world);
    // A bare file name such as "shot.png" has no parent, so there is nothing to create.
    if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path());
    std::ofstream file(path, std::ios::binary);
    file << EncodePng(picture->Width(), picture->Height(), picture->Pixels());
    // A stream that failed stays failed, so this one check after the flush covers opening, writing
    // and a full disk.
    if (!file.flush()) throw std::runtime_error("can't write " + path.string());
}

} // namespace torvane
