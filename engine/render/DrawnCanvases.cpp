/*
 * Draws a list of textured triangles over the picture, in a scene and view of their own, as one
 * renderable with a primitive for each command. Follow first has Reserve make room, then brings
 * the glyph texture up to date, uploads vertices and indices, and lets Write give each command its
 * material, clipping and range of indices. The order matters: Reserve can replace the buffers and
 * the renderable that the later steps fill, and Write binds the texture that FollowGlyphs makes.
 */
#include "engine/render/DrawnCanvases.h"

#include <filament/RenderableManager.h>
#include <filament/TextureSampler.h>
#include <filament/Viewport.h>
#include <math/vec4.h>

namespace torvane {

using filament::IndexBuffer;
using filament::RenderableManager;
using filament::VertexBuffer;

DrawnCanvases::DrawnCanvases(filament::Engine& engine, CompiledMaterials& compiled, Textures& textures)
    : m_engine(engine),
      m_compiled(compiled),
      m_textures(textures),
      m_scene(Own(engine, engine.createScene())),
      m_view(Own(engine, engine.createView())),
      m_cameraEntity(engine),
      m_camera(engine.createCamera(m_cameraEntity)),
      m_triangles(engine) {
    m_view->setScene(m_scene.get());
    m_view->setCamera(m_camera);
    m_view->setPostProcessingEnabled(false);
    m_view->setShadowingEnabled(false);
    // Blends the view over what was drawn before it, instead of replacing it.
    m_view->setBlendMode(filament::View::BlendMode::TRANSLUCENT);
}

filament::View* DrawnCanvases::Follow(const DrawList& list, const GlyphAtlas& atlas, Vector2 size) {
    // An empty list leaves buffers and renderable as an earlier frame left them; without a view to
    // draw, those old triangles don't show.
    if (list.commands.empty()) return nullptr;
    Reserve(list.vertices.size(), list.indices.size(), list.commands.size());
    FollowGlyphs(atlas);
    m_vertices->setBufferAt(m_engine, 0, m_uploads.Upload(std::span(list.vertices)));
    m_indices->setBuffer(m_engine, m_uploads.Upload(std::span(list.indices)));

    m_view->setViewport({0, 0, static_cast<uint32_t>(size.x), static_cast<uint32_t>(size.y)});
    // One unit is one pixel, with the origin at the lower left and y going up, which is also how
    // the scissor in Write counts.
    m_camera->setProjection(filament::Camera::Projection::ORTHO, 0, size.x, 0, size.y, -1, 1);
    for (size_t i = 0; i < list.commands.size(); ++i) Write(list.commands[i], i);
    auto& renderables = m_engine.getRenderableManager();
    const auto instance = renderables.getInstance(m_triangles);
    // Primitives past the end of the list would still draw their range from a longer list. With
    // room for 32 and 10 commands, places 10 to 31 get an empty range.
    for (size_t i = list.commands.size(); i < m_commandRoom; ++i) {
        renderables.setGeometryAt(instance, i, RenderableManager::PrimitiveType::TRIANGLES, 0, 0);
    }
    return m_view.get();
}

void DrawnCanvases::Reserve(size_t vertices, size_t indices, size_t commands) {
    // All rooms start at zero, so the first list with a command always builds.
    if (vertices <= m_vertexRoom && indices <= m_indexRoom && commands <= m_commandRoom) return;
    // The renderable refers to the buffers, so it has to go before they are replaced below.
    m_scene->remove(m_triangles);
    m_engine.getRenderableManager().destroy(m_triangles);

    // Rounding up to a power of two keeps a slowly growing list from rebuilding each frame: 5000
    // vertices make room for 8192, and the next rebuild for their sake comes at 8193.
    m_vertexRoom = std::bit_ceil(std::max<size_t>(vertices, 4096));
    m_indexRoom = std::bit_ceil(std::max<size_t>(indices, 8192));
    m_commandRoom = std::bit_ceil(std::max<size_t>(commands, 32));
    using Type = VertexBuffer::AttributeType;
    constexpr auto kStride = static_cast<uint8_t>(sizeof(DrawVertex));
    m_vertices = Own(m_engine, VertexBuffer::Builder()
                                   .vertexCount(static_cast<uint32_t>(m_vertexRoom))
                                   .bufferCount(1)
                                   .attribute(filament::POSITION, 0, Type::FLOAT2, 0, kStride)
                                   .attribute(filament::UV0, 0, Type::FLOAT2, offsetof(DrawVertex, uv), kStride)
                                   .attribute(filament::UV1, 0, Type::FLOAT2, offsetof(DrawVertex, maskUv), kStride)
                                   .attribute(filament::COLOR, 0, Type::UBYTE4, offsetof(DrawVertex, color), kStride)
                                   .normalized(filament::COLOR)
                                   .build(m_engine));
    m_indices = Own(m_engine, IndexBuffer::Builder()
                                  .indexCount(static_cast<uint32_t>(m_indexRoom))
                                  .bufferType(IndexBuffer::IndexType::UINT)
                                  .build(m_engine));

    // Brushes are only added, so those made earlier keep their place and their material instances.
    while (m_brushes.size() < m_commandRoom) {
        m_brushes.push_back({Own(m_engine, m_compiled.Get("ui").createInstance()),
                             Own(m_engine, m_compiled.Get("text").createInstance())});
    }
    RenderableManager::Builder builder(m_commandRoom);
    // Culling here is against the camera's view; it must be off, since no bounding box is given.
    builder.culling(false).castShadows(false).receiveShadows(false);
    // Each primitive starts without indices and gets them in Write. Its blend order is its place,
    // so overlapping translucent commands are painted in the order of the list.
    for (size_t i = 0; i < m_commandRoom; ++i) {
        builder.geometry(i, RenderableManager::PrimitiveType::TRIANGLES, m_vertices.get(), m_indices.get(), 0, 0)
            .material(i, m_brushes[i].picture.get())
            .blendOrder(i, static_cast<uint16_t>(i));
    }
    builder.build(m_engine, m_triangles);
    m_scene->addEntity(m_triangles);
}

void DrawnCanvases::FollowGlyphs(const GlyphAtlas& atlas) {
    using filament::Texture;
    constexpr uint32_t kWidth = GlyphAtlas::kWidth;
    const auto height = static_cast<uint32_t>(atlas.Size().y);
    if (!m_glyphs || m_glyphs->getHeight() != height) {
        m_glyphs =
            Own(m_engine,
                Texture::Builder().width(kWidth).height(height).format(Texture::InternalFormat::R8).build(m_engine));
    }
    if (atlas.Revision() == m_glyphRevision) return;
    const GlyphAtlas::Rows rows = atlas.ChangesSince(m_glyphRevision);
    m_glyphRevision = atlas.Revision();
    // A pixel is one byte, so a row begins at its number times the width. Changed rows 3 up to 5
    // start at byte 3 * kWidth and are sent as a strip two rows high, from a copy of their own.
    const auto first = atlas.Pixels().begin() + rows.first * kWidth;
    const auto end = atlas.Pixels().begin() + rows.end * kWidth;
    m_glyphs->setImage(m_engine, 0, 0, static_cast<uint32_t>(rows.first), kWidth,
                       static_cast<uint32_t>(rows.end - rows.first),
                       UploadPixels(std::vector(first, end), Texture::Format::R, Texture::Type::UBYTE));
}

void DrawnCanvases::Write(const DrawCommand& command, size_t place) {
    using Sampler = filament::TextureSampler;
    // A command without a picture is text and takes its shapes from the glyph texture.
    const bool isText = !command.picture;
    filament::MaterialInstance& brush = *(isText ? m_brushes[place].text : m_brushes[place].picture);
    const Sampler smooth(Sampler::MinFilter::LINEAR_MIPMAP_LINEAR, Sampler::MagFilter::LINEAR);
    if (isText) {
        // Set anew for each text command, as FollowGlyphs may have replaced the texture. It has a
        // single level, so it's sampled without mipmaps.
        brush.setParameter("picture", m_glyphs.get(), Sampler(Sampler::MagFilter::LINEAR));
    } else {
        brush.setParameter("picture", m_textures.Get(command.picture, Textures::Use::Screen), smooth);
        // What a camera draws begins with the lowest row.
        brush.setParameter("upsideDown", command.picture->IsForCamera() ? 1.0f : 0.0f);
        brush.setParameter("isSilhouette", command.isSilhouette ? 1.0f : 0.0f);
    }
    brush.setParameter("mask", m_textures.Get(command.mask, Textures::Use::Screen), smooth);

    using filament::math::float4;
    const ClipShape& shape = command.clipShape;
    brush.setParameter("clipBand", float4(shape.across.x, shape.across.y, shape.middle, shape.reach));
    brush.setParameter("clipCore", float4(shape.core.x, shape.core.y, shape.core.High().x, shape.core.High().y));
    brush.setParameter("clipRadius", shape.radius);

    // Scissor values are unsigned: the low corner is kept from going below zero, and the high one
    // from going below the low one. A clip from -10 to -5 thus ends up empty instead of wrapping
    // to a huge size.
    const Vector2 low = Max(command.clip.Low(), {});
    const Vector2 high = Max(command.clip.High(), low);
    const auto pixel = [](float value) { return static_cast<uint32_t>(std::lround(value)); };
    // Edges are rounded before they are subtracted, so clips that touch share the same pixel edge.
    // From 10.4 to 20.6 gives a start of 10 and a width of 21 - 10 = 11.
    brush.setScissor(pixel(low.x), pixel(low.y), pixel(high.x) - pixel(low.x), pixel(high.y) - pixel(low.y));

    auto& renderables = m_engine.getRenderableManager();
    const auto instance = renderables.getInstance(m_triangles);
    renderables.setMaterialInstanceAt(instance, place, &brush);
    // Changes only the range; the buffers stay those that Reserve gave the primitive.
    renderables.setGeometryAt(instance, place, RenderableManager::PrimitiveType::TRIANGLES, command.firstIndex,
                              command.indexCount);
}

} // namespace torvane
