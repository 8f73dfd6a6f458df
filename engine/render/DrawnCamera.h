#pragma once
#include "engine/render/LensPass.h"
#include "engine/render/Owned.h"
#include "engine/render/Textures.h"
#include "engine/scene/view/Camera.h"
#include "engine/scene/view/Sky.h"
#include "engine/scene/view/ViewSettings.h"

#include <filament/Camera.h>
#include <filament/ColorGrading.h>
#include <filament/RenderTarget.h>
#include <filament/Renderer.h>
#include <filament/Scene.h>
#include <filament/Skybox.h>
#include <filament/View.h>

namespace torvane {

// A camera with a scene of its own, since each shows its own layers and lights.
class DrawnCamera {
public:
    DrawnCamera(filament::Engine& engine, Camera& camera);

    Camera* Get() const { return m_source.Get(); }
    filament::Scene& Scene() { return *m_scene; }

    // Takes over place, lens and looks.
    void Follow(const ViewSettings& settings, const Sky* sky, filament::ColorGrading* grading, Textures& textures);
    // Shows its picture through what its object has of lens effects, and shrinks what was drawn finer.
    void FollowLensEffects(const ViewSettings& settings, CompiledMaterials& compiled, float time);
    void SetSurroundings(filament::Skybox* sky, filament::IndirectLight* light);
    void Draw(filament::Renderer& renderer) const;
    // What a camera with a target has drawn.
    void ReadPicture(filament::Renderer& renderer, filament::backend::PixelBufferDescriptor&& pixels) const;

private:
    void FollowLens(const Sky* sky);
    void FollowTarget(Textures& textures);
    void FollowLooks(const ViewSettings& settings, const Sky* sky);

    filament::Engine& m_engine;
    Ref<Camera> m_source;
    Owned<filament::Scene> m_scene;
    Owned<filament::View> m_view;
    OwnedEntity m_entity;
    filament::Camera* m_camera;
    Owned<filament::Skybox> m_plainBackground;

    // Holds the picture that it draws into for as long as it does.
    std::shared_ptr<const Picture> m_target;
    Owned<filament::Texture> m_depth;
    Owned<filament::RenderTarget> m_renderTarget;
    std::unique_ptr<LensPass> m_lens;
    // Of the lens; none without one.
    filament::View* m_lensView = nullptr;
};

} // namespace torvane
