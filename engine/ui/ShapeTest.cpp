/*
 * Checks shapes from two sides: the points that they take touches at, and the vertices that they
 * are painted with. Apart from the direct calls of Contains, each test shows a piece of markup and
 * then taps on it or measures the draw list.
 */
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InterfaceFixture.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

class Shapes : public InterfaceFixture {
protected:
    const DrawList& Draw() { return System<UserInterface>().Draw(); }
};

TEST_F(Shapes, TouchesFollowThem) {
    struct Case {
        Shape shape;
        Vector2 inside;
        Vector2 outside;
    };
    // A corner of 50 on a height of 100 makes the slant lean by 0.5 a unit. At {60, 119} the left
    // side has come in by 49.5 and the point lies 50 in, so it is just inside; at {20, 110} it is
    // 45 against 10.
    const Rect area{10, 20, 200, 100};
    for (const auto& [shape, inside, outside] : {Case{Shape::Box, {11, 119}, {9, 60}},
                                                 {Shape::Round, {26, 36}, {16, 26}},
                                                 {Shape::Cut, {11, 21}, {20, 110}},
                                                 {Shape::Slant, {60, 119}, {20, 110}},
                                                 {Shape::Slant, {12, 21}, {200, 25}}}) {
        const Outline outline{shape, 50};
        EXPECT_TRUE(outline.Contains(area, inside)) << static_cast<int>(shape);
        EXPECT_FALSE(outline.Contains(area, outside)) << static_cast<int>(shape);
    }

    Show(R"(<Row name="Pair" anchors="bottomLeft" size="380 100" spacing="-20">
                <Image name="One" size="200 100" shape="Slant" corner="40"><Button/></Image>
                <Image name="Two" size="200 100" shape="Slant" corner="40"><Button/></Image></Row>)");
    std::string heard;
    for (const char* name : {"One", "Two"}) {
        auto& button = The<Button>(name);
        button.AddListener(button, [&heard, name] { heard += name; });
    }
    // The second image begins at 180 because of the negative spacing. At a height of 95 its left
    // side has leaned in by 38, to 218, so the tap misses it and reaches the first.
    Tap({185, 95});
    EXPECT_EQ(heard, "One") << "the second one's rectangle lies in front there";
}

// The part of a clip that isn't its rectangle is cut by the renderer, which is tested with it.
TEST_F(Shapes, RoundOnesAreCleanHoweverSoftOrFramed) {
    Show(R"(<Image name="Disc" anchors="bottomLeft" position="200 200" size="100 100" shape="Round" corner="50"/>)");
    const Vector2 center = Place("Disc").Center();
    auto& disc = The<Image>("Disc");
    for (const auto& [softness, border] : {std::pair{0.0f, 6.0f}, {40.0f, 0.0f}, {100.0f, 0.0f}, {180.0f, 0.0f}}) {
        disc.softness = softness;
        disc.border = border;
        float farthest = 0;
        for (const DrawVertex& vertex : Draw().vertices) {
            const float distance = Distance(vertex.position, center);
            farthest = std::max(farthest, distance);
            // A frame of 6 on a radius of 50 ends at 44; the rest is room for its soft edge. A
            // vertex at the centre would fail too.
            if (border > 0) EXPECT_GT(distance, 42) << "neither surface nor frame reach inwards";
        }
        // Half of the softness lies outside of the radius, and an edge is never softer than 1: for
        // 40 the farthest vertex is expected at 70.
        EXPECT_NEAR(farthest, 50 + std::max(softness, 1.0f) / 2, 1.5f) << softness;
    }
}

TEST_F(Shapes, FullRingsClose) {
    Show(R"(<Ring name="Gauge" anchors="bottomLeft" size="200 200" thickness="20"/>)");
    const std::vector<DrawVertex>& vertices = Draw().vertices;
    ASSERT_GT(vertices.size(), 40u);
    for (size_t i = 0; i < 4; ++i) {
        // Compared exactly, since even a small difference could leave a seam where the ring
        // closes.
        EXPECT_EQ(vertices[i].position, vertices[vertices.size() - 4 + i].position) << "the ends share their corners";
    }
}

TEST_F(Shapes, StripesEndAlongThem) {
    Show(R"(<Stripes name="Marks" anchors="bottomLeft" size="400 100" shape="Slant" corner="60" lean="-30"/>)");
    const Rect area = Place("Marks");
    for (const DrawVertex& vertex : Draw().vertices) {
        // The outline leans by 60 to the right while the bars lean by 30 to the left, so bars that
        // weren't cut would break these limits. Halfway up, x has to stay between 28 and 372 from
        // the left edge.
        const float lean = 60 * (vertex.position.y - area.y) / area.height;
        EXPECT_GT(vertex.position.x, area.x + lean - 2);
        EXPECT_LT(vertex.position.x, area.High().x - 60 + lean + 2);
    }
}

} // namespace
} // namespace torvane
