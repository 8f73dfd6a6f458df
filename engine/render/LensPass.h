#pragma once
#include "engine/render/CompiledMaterials.h"
#include "engine/scene/effects/LensEffects.h"

#include <filament/Camera.h>
#include <filament/IndexBuffer.h>
#include <filament/MaterialInstance.h>
#include <filament/RenderTarget.h>
#include <filament/Scene.h>
#include <filament/Texture.h>
#include <filament/VertexBuffer.h>
#include <filament/View.h>

namespace torvane {

// Shows a camera's picture once more, through a wet or disturbed lens, or shrunk when it was drawn finer.
class LensPass {
public:
    LensPass(filament::Engine& engine, CompiledMaterials& compiled, uint32_t width, uint32_t height);

    bool Fits(uint32_t width, uint32_t height) const { return width == m_width && height == m_height; }
    // What the camera draws into instead of its own place.
    filament::RenderTarget* Target() { return m_target.get(); }
    // Draws in place of the camera's view; either effect may be missing.
    filament::View& Follow(const filament::View& source, const RainOnLens* rain, const LensJitter* jitter, float time);

private:
    uint32_t m_width;
    uint32_t m_height;
    Owned<filament::Texture> m_picture;
    Owned<filament::Texture> m_depth;
    Owned<filament::RenderTarget> m_target;
    Owned<filament::Scene> m_scene;
    Owned<filament::View> m_view;
    OwnedEntity m_cameraEntity;
    Owned<filament::VertexBuffer> m_corners;
    Owned<filament::IndexBuffer> m_indices;
    Owned<filament::MaterialInstance> m_material;
    OwnedEntity m_surface;
};

} // namespace torvane
