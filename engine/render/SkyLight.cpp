#include "engine/render/SkyLight.h"

#include "engine/base/Noise.h"

namespace torvane {
namespace {

// Takes plain triples of numbers, which Lerp could take for colours.
Vector3 Blend(Vector3 from, Vector3 to, float share) { return Lerp(from, to, share); }

float SmoothStep(float from, float to, float value) {
    const float t = std::clamp((value - from) / (to - from), 0.0f, 1.0f);
    return t * t * (3 - 2 * t);
}

// Noise of ever finer grain, from 0 to 1.
float Billows(float x, float y) {
    float sum = 0;
    float weight = 0.5f;
    for (int octave = 0; octave < 5; ++octave) {
        sum += weight * Noise({x, y});
        weight /= 2;
        // Turned a little each time, or the grains line up.
        const float turned = 1.6f * x + 1.2f * y;
        y = 1.6f * y - 1.2f * x;
        x = turned;
    }
    return sum;
}

Vector3 Stars(Vector3 direction) {
    // A fine grid around the sphere; few of its cells have a star.
    constexpr float kCells = 260;
    const int row = static_cast<int>(std::floor(std::asin(std::clamp(direction.y, -1.0f, 1.0f)) * kCells));
    const int column = static_cast<int>(std::floor(std::atan2(direction.x, direction.z) * kCells));
    const float luck = NoiseAt(column, row);
    const float brightness = luck > 0.9965f ? (luck - 0.9965f) / 0.0035f : 0;
    return Vector3{0.9f, 0.95f, 1} * (0.5f * brightness * SmoothStep(0.02f, 0.3f, direction.y));
}

// 1 inside a rectangle around the origin, with soft edges.
float Panel(float x, float y, float halfWidth, float halfHeight, float softness) {
    return SmoothStep(0, softness, halfWidth - std::abs(x)) * SmoothStep(0, softness, halfHeight - std::abs(y));
}

} // namespace

SkyLight::SkyLight(const Sky& sky, Vector3 toSun)
    : m_kind(sky.kind),
      m_clouds(sky.clouds),
      m_tint(Vector3{sky.tint.r, sky.tint.g, sky.tint.b} * sky.brightness),
      m_toSun(toSun),
      m_day(sky.kind == Sky::Kind::Night ? 0 : SmoothStep(-0.12f, 0.12f, toSun.y)),
      m_dusk(m_day * (1 - SmoothStep(0.08f, 0.4f, toSun.y))) {}

float SkyLight::SunShare(const Sky& sky) {
    return sky.kind == Sky::Kind::Open ? 1 - 0.8f * SmoothStep(0.45f, 1.0f, sky.clouds) : 1;
}

Vector3 SkyLight::At(Vector3 direction) const {
    return (m_kind == Sky::Kind::Studio ? Studio(direction) : Open(direction)) * m_tint;
}

// Masts around the track, each with a row of lamps.
Vector3 SkyLight::Floodlights(Vector3 direction) const {
    constexpr float kMasts = 14;
    const float around = std::atan2(direction.x, direction.z) / (2 * std::numbers::pi_v<float>)*kMasts;
    const float across = (around - std::floor(around) - 0.5f) / kMasts * 2 * std::numbers::pi_v<float>;
    return Vector3{1, 0.98f, 0.93f} * (28 * Panel(across, direction.y - 0.36f, 0.085f, 0.028f, 0.012f));
}

Vector3 SkyLight::ReflectedFrom(Vector3 direction) const {
    Vector3 light = At(direction);
    if (m_kind == Sky::Kind::Studio) return light;
    if (m_kind == Sky::Kind::Night) return light + Floodlights(direction) * m_tint;
    // Haze above the trees, so that there is a line for the paint to show.
    light *= 0.8f + 0.7f * std::exp(-6 * std::max(direction.y, 0.0f));
    const float along = std::atan2(direction.x, direction.z) * 7;
    const float height = 0.05f + 0.13f * Billows(along + 40, 3.3f) * (0.7f + 0.6f * Noise({along * 0.21f + 9, 1.7f}));
    const Vector3 trees = Vector3{0.075f, 0.085f, 0.06f} * (0.04f + 0.96f * m_day) * m_tint;
    return Blend(light, trees,
                 SmoothStep(0.012f, -0.012f, direction.y - height) * SmoothStep(-0.03f, 0.0f, direction.y));
}

Vector3 SkyLight::Open(Vector3 direction) const {
    const float up = std::max(direction.y, 0.0f);
    const float towardsSun = std::max(Dot(direction, m_toSun), 0.0f);

    // Below closed clouds all is grey.
    const float overcast = SmoothStep(0.6f, 1, m_clouds);
    const Vector3 zenith = Blend({0.008f, 0.014f, 0.045f}, {0.18f, 0.47f, 1.1f}, m_day);
    const Vector3 clear = Blend({0.075f, 0.055f, 0.13f}, {0.56f, 0.79f, 1.12f}, m_day);
    const Vector3 horizon = Blend(Blend(clear, Vector3{0.42f, 0.46f, 0.52f} * (0.1f + 0.9f * m_day), overcast),
                                  {1.5f, 0.62f, 0.25f}, m_dusk * (1 - overcast) * (0.35f + 0.65f * towardsSun));
    Vector3 light = Blend(horizon, zenith, 1 - std::exp(-4.5f * up));
    light += Blend({1.0f, 0.9f, 0.75f}, {1.0f, 0.5f, 0.2f}, m_dusk) *
             (m_day * (0.25f * std::pow(towardsSun, 6.0f) + 1.6f * std::pow(towardsSun, 180.0f)));

    // Clouds lie in a plane above, so that they crowd towards the horizon.
    const float distance = 1.6f / (up + 0.12f);
    const float thickness = Billows(direction.x * distance + 7.3f, direction.z * distance + 3.1f);
    const float cover =
        SmoothStep(0.80f - 0.78f * m_clouds, 1.0f - 0.72f * m_clouds, thickness) * SmoothStep(0.0f, 0.12f, direction.y);
    const Vector3 lit =
        Blend(Blend({0.045f, 0.042f, 0.055f}, {1.25f, 1.24f, 1.24f}, m_day), {1.5f, 0.8f, 0.5f}, m_dusk);
    const float shade =
        1 - (0.55f + 0.15f * overcast) * SmoothStep(0.45f - 0.1f * overcast, 0.9f - 0.25f * overcast, thickness) -
        0.35f * m_clouds;
    light = Blend(light, lit * std::max(shade, 0.15f), cover);

    if (m_kind == Sky::Kind::Night) light += Stars(direction) * (1 - cover);

    // The ground throws back some of the light, without colour of its own.
    const float groundLight = m_kind == Sky::Kind::Night ? 0.35f : 0.03f + 0.97f * m_day;
    const Vector3 ground = Vector3{0.20f, 0.20f, 0.19f} * groundLight;
    return Blend(light, ground, SmoothStep(0.0f, 0.06f, -direction.y));
}

Vector3 SkyLight::Studio(Vector3 direction) const {
    Vector3 light = Blend({0.035f, 0.037f, 0.042f}, {0.10f, 0.105f, 0.12f}, 0.5f + 0.5f * direction.y);
    if (direction.y > 0.02f) {
        // Long lamps below the ceiling, along the car.
        const float x = 5 * direction.x / direction.y;
        const float z = 5 * direction.z / direction.y;
        const float lamps = Panel(x, z, 0.9f, 9, 0.25f) + 0.8f * Panel(std::abs(x) - 6.5f, z, 0.55f, 11, 0.2f);
        light += Vector3{1, 0.98f, 0.95f} * (9 * lamps);
    }
    if (std::abs(direction.x) > 0.05f) {
        // A wide soft wall to each side draws the car's shoulders.
        const float y = 10 * direction.y / std::abs(direction.x);
        const float z = 10 * direction.z / std::abs(direction.x);
        light += Vector3{0.80f, 0.88f, 1} * (1.1f * Panel(y - 3.4f, z, 1.5f, 14, 1.2f));
    }
    const Vector3 floor{0.03f, 0.031f, 0.034f};
    return Blend(light, floor, SmoothStep(0.0f, 0.05f, -direction.y));
}

} // namespace torvane
