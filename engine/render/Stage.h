#pragma once
#include "engine/render/ComingModels.h"
#include "engine/render/DrawnCamera.h"
#include "engine/render/DrawnCanvases.h"
#include "engine/render/DrawnEffects.h"
#include "engine/render/DrawnLights.h"
#include "engine/render/DrawnModels.h"
#include "engine/render/DrawnSky.h"
#include "engine/render/Renderer.h"

#include <filament/Renderer.h>
#include <filament/SwapChain.h>

namespace torvane {

// Everything that stands on the graphics processor, kept in step with the world.
class Renderer::Stage {
public:
    Stage(void* window, Vector2 size);
    ~Stage();

    Vector2 Size() const { return m_size; }
    // Fills `pixels`, if given, with what is seen, from the top row down.
    void Draw(World& world, std::vector<uint8_t>* pixels);
    void Finish() { m_engine->flushAndWait(); }
    std::shared_ptr<const Picture> TakePicture(World& world, Camera& camera, int width, int height);
    void SetPatience(bool isPatient) { m_textures.isPatient = isPatient; }
    bool IsPictureReady(const std::string& path, Textures::Use use);
    bool IsModelReady(const std::string& path);

private:
    struct EngineEnd {
        void operator()(filament::Engine* engine) const { filament::Engine::destroy(&engine); }
    };

    void Resize(Vector2 size);
    // Brings over what all cameras see alike.
    void FollowScene(const Camera& main);
    // Prepares what one of them shows.
    void FollowCamera(World& world, size_t place);
    // The number of the camera's place; takes a free one for a new camera, or none when all are taken.
    std::optional<size_t> PlaceOf(Camera& camera);
    void FreePlace(size_t place);
    void FollowCameras();
    // The brightest sun shines from there.
    static Vector3 DirectionToSun();
    static const Sky* CurrentSky();
    std::vector<uint8_t> EndFrameWithPixels();
    // Reads pixels with `read(buffer)` and waits for them.
    template <class Read>
    std::vector<uint8_t> WaitForPixels(Vector2 size, Read&& read);

    std::unique_ptr<filament::Engine, EngineEnd> m_engine;
    void* m_window;
    Vector2 m_size;
    Owned<filament::SwapChain> m_swapChain;
    Owned<filament::SwapChain> m_hidden;
    Owned<filament::Renderer> m_renderer;
    Background m_background;
    Textures m_textures;
    ComingModels m_comingModels;
    CompiledMaterials m_compiled;
    Surfaces m_surfaces;
    DrawnModels m_models;
    DrawnLights m_lights;
    DrawnEffects m_effects;
    DrawnSky m_sky;
    DrawnCanvases m_canvases;
    Owned<filament::ColorGrading> m_grading;
    // Each has a number, which its scene goes by; a gone camera leaves a gap.
    std::array<std::unique_ptr<DrawnCamera>, SceneEntity::kMostScenes> m_cameras;
    // The places of those that are drawn now, first to last.
    std::vector<size_t> m_order;
};

} // namespace torvane
