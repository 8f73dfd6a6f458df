#include "race/view/circuit/Volcano.h"

namespace torvane {
namespace {

// Metres from the road's last corner to its middle, and from there to its foot and to the crater's edge.
constexpr float kAway = 560;
constexpr float kFoot = 430;
constexpr float kCrater = 42;
constexpr float kTall = 290;

constexpr Color kHot{1, 0.3f, 0.03f, 1};
constexpr Color kCooling{0.16f, 0.012f, 0.005f, 1};

} // namespace

Volcano::Volcano(const CircuitShape& shape, const CircuitLook& look)
    : m_out(CircuitLook::Towards(look.volcano)), m_middle(shape.Middle() + m_out * (shape.Reach(m_out) + kAway)) {}

// Ever steeper up to the crater's edge, and down again behind it.
float Volcano::HeightAt(float distance) const {
    const float slope = std::clamp((kFoot - distance) / (kFoot - kCrater), 0.0f, 1.0f);
    return kTall * std::pow(slope, 1.8f) - std::max(kCrater - distance, 0.0f);
}

float Volcano::HeightAmong(float hills, Vector2 ground) const {
    const float distance = Distance(ground, m_middle);
    return std::max(HeightAt(distance), hills * std::clamp(distance / kFoot - 0.9f, 0.0f, 1.0f));
}

Vector3 Volcano::Top() const { return {m_middle.x, kTall, m_middle.y}; }

void Volcano::AddLava(MeshBuilder& lava) const {
    struct Stream {
        float turn;
        float length;
    };
    for (const Stream stream : {Stream{-48, 90}, {-27, 60}, {-19, 170}, {-4, 80}, {9, 130}, {30, 150}}) {
        AddStream(stream.turn, stream.length, lava);
    }
}

// Ever narrower and darker. `turn` is its angle at the crater from the straight way to the road.
void Volcano::AddStream(float turn, float length, MeshBuilder& lava) const {
    constexpr int kSteps = 24;
    constexpr float kWide = 13;
    // The land has larger faces and cuts through what lies closer.
    constexpr float kAboveGround = 6;
    const auto edge = [&](int step, float side) -> Vector3 {
        const float way = static_cast<float>(step) / kSteps;
        const float distance = kCrater + length * way;
        const float angle = (turn + 3 * std::sin(5 * way + turn) + 1.3f * std::sin(19 * way + turn)) * kDegrees;
        const Vector2 down = -m_out * std::cos(angle) + LeftOf(m_out) * std::sin(angle);
        const Vector2 place = m_middle + down * distance + LeftOf(down) * (side * kWide * (1 - 0.8f * way) / 2);
        return {place.x, HeightAt(distance) + kAboveGround, place.y};
    };
    // Its sides have cooled already.
    const auto color = [](int step, float side) {
        return Lerp(kHot, kCooling, std::max(static_cast<float>(step) / kSteps, std::abs(side)));
    };
    for (int step = 0; step < kSteps; ++step) {
        for (const float left : {1.0f, 0.0f}) {
            const float right = left - 1;
            lava.AddQuad({edge(step, left), edge(step, right), edge(step + 1, right), edge(step + 1, left)},
                         {color(step, left), color(step, right), color(step + 1, right), color(step + 1, left)});
        }
    }
}

} // namespace torvane
