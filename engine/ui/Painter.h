#pragma once
#include "engine/scene/Pose.h"
#include "engine/ui/DrawBatches.h"
#include "engine/ui/text/TextLayout.h"

#include <span>

namespace torvane {

// Turns what graphics show into triangles. Positions are in units from the pivot of the object that is being drawn.
class Painter {
public:
    explicit Painter(DrawList& list) : m_list(list) {}

    // Empties the list for a new picture of that size.
    void Begin(Vector2 whiteUv, Vector2 screenSize);
    // Completes the list.
    void End() { m_batches.WriteTo(m_list); }
    void SetPose(const Pose& pose);
    // In a unit, as the object stands now.
    float Pixels() const { return m_scale; }
    // What an object hands on to all below it.
    struct Surroundings {
        float alpha = 1;
        // Around something that can't be pressed now: everything is drawn in greys near that colour.
        std::optional<Color> offColor;
        // In pixels.
        Rect clip;
        ClipShape clipShape;
        // A picture whose opacity covers what is drawn, laid over that area of the screen.
        std::shared_ptr<const Picture> mask;
        Rect maskArea;

        uint32_t Pack(Color color, bool addsLight = false) const;
    };
    Surroundings around;

    struct Fill {
        Color from;
        Color to;
        // None for a plain surface. Its part: from 0 to 1 with the top first.
        std::shared_ptr<const Picture> picture;
        Rect part{0, 0, 1, 1};
        // From left to right, not from top to bottom.
        bool isSideways = false;
        // Brightens what lies behind instead of covering it.
        bool addsLight = false;
        // Shows the picture's outline without its colours.
        bool isSilhouette = false;
    };
    // A shape without dents; `area` is what the gradient and the picture stretch over. Its edge fades out over one
    // pixel, or over that many units.
    void Polygon(std::span<const Vector2> points, const Rect& area, const Fill& fill, float softness = 0);
    // A line around a shape, inside of its edge.
    void Outline(std::span<const Vector2> points, float width, Color color);
    // An upright rectangle, without smoothing.
    void Box(const Rect& box, const Fill& fill);
    // In one colour, or towards another one at its end. It closes where it ends at the point where it began.
    void Line(std::span<const Vector2> points, float width, Color color, std::optional<Color> endColor = {});
    // A single letter out of the atlas, stretched over a box.
    void Letter(const Rect& box, const Rect& uv, Color top, Color bottom);
    // The letters of a text whose box has its lower left corner there, before that byte.
    void Text(const TextLayout& text, Vector2 corner, size_t end = SIZE_MAX);

private:
    // Triangles that are being made. They count from when it goes.
    class Mesh {
    public:
        Mesh(Painter& painter, const std::shared_ptr<const Picture>& picture, bool isSilhouette, size_t vertices,
             size_t indices);
        ~Mesh();
        Mesh(const Mesh&) = delete;
        Mesh& operator=(const Mesh&) = delete;
        // Gives the vertex's number.
        uint32_t Add(Vector2 point, Vector2 uv, uint32_t color);
        void AddTriangle(uint32_t a, uint32_t b, uint32_t c);
        void AddQuad(uint32_t a, uint32_t b, uint32_t c, uint32_t d);
        void AddLetter(Vector2 low, Vector2 high, const Rect& uv, uint32_t top, uint32_t bottom);

    private:
        Painter& m_painter;
        const std::shared_ptr<const Picture>& m_picture;
        bool m_isSilhouette;
        DrawVertex* m_vertex;
        uint32_t* m_index;
        uint32_t m_count;
        Vector2 m_low{1e9f, 1e9f};
        Vector2 m_high{-1e9f, -1e9f};
    };

    Vector2 ToPixel(Vector2 point) const { return m_origin + m_axisX * point.x + m_axisY * point.y; }
    uint32_t Pack(Color color) const { return around.Pack(color); }
    Vector2 UvAt(Vector2 point, const Rect& area, const Fill& fill) const;
    void SoftPolygon(std::span<const Vector2> points, const Rect& area, const Fill& fill, float softness);

    DrawList& m_list;
    DrawBatches m_batches;
    // Of the mesh that is being made.
    std::vector<uint32_t> m_indices;
    Vector2 m_whiteUv;
    Vector2 m_origin;
    Vector2 m_axisX{1, 0};
    Vector2 m_axisY{0, 1};
    // Pixels in a unit.
    float m_scale = 1;
    std::vector<Vector2> m_outer;
    std::vector<Vector2> m_inner;
    // Where the rings of a soft edge begin, and the way outwards from there.
    std::vector<std::pair<Vector2, Vector2>> m_rays;
};

} // namespace torvane
