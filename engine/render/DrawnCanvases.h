/*
 * Keeps what is needed to draw a whole draw list with one renderable: shared buffers that only get
 * replaced when a list outgrows them, and materials that are reused from frame to frame.
 */
#pragma once
#include "engine/render/CompiledMaterials.h"
#include "engine/render/Textures.h"
#include "engine/render/Upload.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/text/GlyphAtlas.h"

#include <filament/Camera.h>
#include <filament/IndexBuffer.h>
#include <filament/MaterialInstance.h>
#include <filament/Scene.h>
#include <filament/VertexBuffer.h>
#include <filament/View.h>

namespace torvane {

// The canvases' triangles, drawn above everything else.
class DrawnCanvases {
public:
    DrawnCanvases(filament::Engine& engine, CompiledMaterials& compiled, Textures& textures);

    // None while there's nothing to draw.
    filament::View* Follow(const DrawList& list, const GlyphAtlas& atlas, Vector2 size);

private:
    void Reserve(size_t vertices, size_t indices, size_t commands);
    void FollowGlyphs(const GlyphAtlas& atlas);
    void Write(const DrawCommand& command, size_t place);

    filament::Engine& m_engine;
    CompiledMaterials& m_compiled;
    Textures& m_textures;
    UploadPool m_uploads;
    Owned<filament::Scene> m_scene;
    Owned<filament::View> m_view;
    OwnedEntity m_cameraEntity;
    filament::Camera* m_camera;

    // Replaced together by Reserve, along with the renderable that draws from them.
    Owned<filament::VertexBuffer> m_vertices;
    Owned<filament::IndexBuffer> m_indices;
    // One for each command: a picture's and a text's, of which one is used.
    struct Brush {
        Owned<filament::MaterialInstance> picture;
        Owned<filament::MaterialInstance> text;
    };
    // At least as many as m_commandRoom; the index is the command's place in the list.
    std::vector<Brush> m_brushes;
    // Declared after the buffers and brushes it draws with, so it is destroyed before them.
    OwnedEntity m_triangles;
    Owned<filament::Texture> m_glyphs;
    // The atlas revision that was last sent to m_glyphs; only rows changed since then are
    // uploaded.
    size_t m_glyphRevision = 0;
    size_t m_vertexRoom = 0;
    size_t m_indexRoom = 0;
    size_t m_commandRoom = 0;
};

} // namespace torvane
