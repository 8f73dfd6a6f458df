#include "race/view/circuit/CircuitParts.h"
#include "race/view/circuit/RoadFaces.h"

#include <functional>

namespace torvane {
namespace {

constexpr float kVerge = -0.45f;
// Instead of grass, earth shows where land has no opacity.
constexpr float kBare = 0;

// At the point where a stretch begins, and at the next one.
using Ends = Vector2;

// Strips along a stretch, from the road's edge outwards.
class Strips {
public:
    explicit Strips(const Stretch& stretch) : m_stretch(stretch) {}

    struct Strip {
        Ends width;
        // Of its outer edge.
        Ends height;
        Color inside;
        Color outside;
    };
    void Pave(const Strip& strip, MeshBuilder& road) {
        AddRoadFace(m_stretch.shape, Lay(strip), ColorsOf(strip), road);
    }
    void Plant(const Strip& strip, MeshBuilder& land) {
        land.AddQuad(PlacesOf(m_stretch.shape, Lay(strip)), ColorsOf(strip));
    }
    // Of the outer edge of the last one.
    Ends Height() const { return m_height; }

private:
    RoadCorners Lay(const Strip& strip) {
        const auto& [_, point, side] = m_stretch;
        const Ends inner = std::exchange(m_offset, m_offset + strip.width) * side;
        const Ends outer = m_offset * side;
        const Ends height = std::exchange(m_height, strip.height);
        const RoadCorner inside{point, inner.x, height.x};
        const RoadCorner outside{point, outer.x, m_height.x};
        const RoadCorner nextInside{point + 1, inner.y, height.y};
        const RoadCorner nextOutside{point + 1, outer.y, m_height.y};
        if (side > 0) return {outside, nextOutside, nextInside, inside};
        return {inside, nextInside, nextOutside, outside};
    }
    std::array<Color, 4> ColorsOf(const Strip& strip) const {
        const auto& [left, right] =
            m_stretch.side > 0 ? std::pair(strip.outside, strip.inside) : std::pair(strip.inside, strip.outside);
        return {left, left, right, right};
    }

    const Stretch& m_stretch;
    Ends m_offset{CircuitShape::kRoadHalfWidth, CircuitShape::kRoadHalfWidth};
    Ends m_height;
};

// How much of it is there, from 0 to 1: what only corners have grows and ends over so many points before and after.
Ends ShareOf(const Stretch& stretch, int points, const std::function<bool(const Stretch&)>& hasIt) {
    const auto shareAt = [&](int point) {
        float share = 0;
        for (int i = point - points; i < point + points; ++i) {
            if (hasIt({stretch.shape, i, stretch.side})) share += 0.5f / static_cast<float>(points);
        }
        return share;
    };
    return {shareAt(stretch.point), shareAt(stretch.point + 1)};
}

bool HasKerb(const Stretch& stretch) { return stretch.shape.IsCorner(stretch.point); }

bool HasRunOff(const Stretch& stretch) { return stretch.IsOutsideOfCorner() && !stretch.shape.HasPits(stretch.point); }

// Few drive on its asphalt, so it stays pale. The wind blows sand over it.
void AddRunOff(Ends share, const CircuitLook& look, Strips& strips, MeshBuilder& road, MeshBuilder& land) {
    const Color asphalt = look.asphalt * Color{1.7f, 1.7f, 1.7f, kMostRubber};
    // As high as the road, and at its tips as what is there without it.
    const Ends level = (Ends{1, 1} - share) * strips.Height();
    strips.Pave({share * 3, level, asphalt, asphalt}, road);
    strips.Pave({share * 0.35f, level, asphalt, Lerp(asphalt, look.runOff, 0.6f)}, road);
    strips.Plant({share * 5.5f, level - share * 0.05f, look.runOff, look.runOff}, land);
}

// Grass is mown in stripes.
Color GroundAt(int point, const CircuitLook& look) {
    const bool isGrass = look.ground.g > look.ground.r;
    return isGrass && point / 4 % 2 == 1 ? look.ground * Color{0.8f, 0.8f, 0.8f, 1} : look.ground;
}

} // namespace

void BuildRoadEdge(const Stretch& stretch, const CircuitLook& look, MeshBuilder& road, MeshBuilder& land) {
    Strips strips(stretch);
    if (const Ends share = ShareOf(stretch, 1, HasKerb); share != Ends{}) {
        strips.Pave({share * 1.8f, share * 0.09f, look.kerb.WithAlpha(kKerbInside), look.kerb.WithAlpha(kKerbOutside)},
                    road);
    }
    if (const Ends share = ShareOf(stretch, 4, HasRunOff); share != Ends{}) {
        AddRunOff(share, look, strips, road, land);
    }
    const Color ground = GroundAt(stretch.point, look);
    strips.Plant({{1, 1}, {-0.05f, -0.05f}, ground.WithAlpha(kBare), ground}, land);
    strips.Plant({{4, 4}, {kVerge, kVerge}, ground, ground}, land);
}

} // namespace torvane
