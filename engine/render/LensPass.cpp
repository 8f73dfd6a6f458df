/*
 * Draws a finished picture a second time through the "lens" material. The constructor makes a
 * colour and a depth texture of fixed size as a target for the camera, and a scene of its own with
 * a single triangle that samples the colour. Each frame the camera has to be drawn into Target
 * first, then the view that Follow returns. Another size needs a new LensPass, which Fits tells.
 */
#include "engine/render/LensPass.h"

#include "engine/render/Upload.h"

#include <filament/RenderableManager.h>
#include <filament/TextureSampler.h>
#include <filament/Viewport.h>

namespace torvane {

using filament::RenderTarget;
using filament::Texture;
using filament::VertexBuffer;

// Members are destroyed in reverse order of declaration, so the surface goes before its material
// and buffers, and the target before its textures. Keep that order in the class.
LensPass::LensPass(filament::Engine& engine, CompiledMaterials& compiled, uint32_t width, uint32_t height)
    : m_width(width),
      m_height(height),
      m_scene(Own(engine, engine.createScene())),
      m_view(Own(engine, engine.createView())),
      m_cameraEntity(engine),
      m_surface(engine) {
    const auto makeTexture = [&](Texture::InternalFormat format, Texture::Usage usage) {
        return Own(engine, Texture::Builder().width(width).height(height).format(format).usage(usage).build(engine));
    };
    // SAMPLEABLE is needed because the material reads this texture; the depth is only drawn
    // against.
    m_picture =
        makeTexture(Texture::InternalFormat::RGBA8, Texture::Usage::COLOR_ATTACHMENT | Texture::Usage::SAMPLEABLE);
    m_depth = makeTexture(Texture::InternalFormat::DEPTH24, Texture::Usage::DEPTH_ATTACHMENT);
    m_target = Own(engine, RenderTarget::Builder()
                               .texture(RenderTarget::AttachmentPoint::COLOR, m_picture.get())
                               .texture(RenderTarget::AttachmentPoint::DEPTH, m_depth.get())
                               .build(engine));

    // One triangle that covers the whole picture.
    m_corners = Own(engine, VertexBuffer::Builder()
                                .vertexCount(3)
                                .bufferCount(1)
                                .attribute(filament::POSITION, 0, VertexBuffer::AttributeType::FLOAT2)
                                .build(engine));
    // The corners (-1, -1), (3, -1) and (-1, 3) enclose the square from -1 to 1, whose corner (1,
    // 1) just touches the long edge.
    m_corners->setBufferAt(engine, 0, Upload(std::vector<float>{-1, -1, 3, -1, -1, 3}));
    m_indices = Own(engine, filament::IndexBuffer::Builder()
                                .indexCount(3)
                                .bufferType(filament::IndexBuffer::IndexType::USHORT)
                                .build(engine));
    m_indices->setBuffer(engine, Upload(std::vector<uint16_t>{0, 1, 2}));
    m_material = Own(engine, compiled.Get("lens").createInstance());
    // No bounding box is given, which the renderer accepts only with culling and shadows off.
    filament::RenderableManager::Builder(1)
        .geometry(0, filament::RenderableManager::PrimitiveType::TRIANGLES, m_corners.get(), m_indices.get())
        .material(0, m_material.get())
        .culling(false)
        .castShadows(false)
        .receiveShadows(false)
        .build(engine, m_surface);
    m_scene->addEntity(m_surface);
    m_view->setScene(m_scene.get());
    m_view->setCamera(engine.createCamera(m_cameraEntity));
    // Otherwise the renderer would apply its tone mapping to the lens's output.
    m_view->setPostProcessingEnabled(false);
    m_view->setShadowingEnabled(false);
}

filament::View& LensPass::Follow(const filament::View& source, const RainOnLens* rain, const LensJitter* jitter,
                                 float time) {
    m_view->setViewport(source.getViewport());
    using Sampler = filament::TextureSampler;
    m_material->setParameter("picture", m_picture.get(), Sampler(Sampler::MagFilter::LINEAR));
    // Both effects share this one time, so the rain's speed also sets the pace of the jitter.
    // Without rain it runs at 1.
    m_material->setParameter("time", time * (rain ? rain->speed : 1));
    m_material->setParameter("aspect", static_cast<float>(m_width) / static_cast<float>(m_height));
    // The material keeps its values from frame to frame, so a missing effect must be set to 0
    // rather than left out.
    m_material->setParameter("fade", rain ? rain->fade : 0);
    m_material->setParameter("intensity", rain ? rain->intensity : 0);
    m_material->setParameter("distortion", rain ? rain->distortion : 0);
    m_material->setParameter("scanLineJitter", jitter ? jitter->scanLineJitter : 0);
    m_material->setParameter("colorDrift", jitter ? jitter->colorDrift : 0);
    return *m_view;
}

} // namespace torvane
