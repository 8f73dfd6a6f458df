#include "engine/render/DrawnSky.h"

#include "engine/render/Mirror.h"
#include "engine/render/Upload.h"

#include <thread>

namespace torvane {
namespace {

using filament::Texture;
using namespace filament::math;

constexpr uint32_t kPictureSize = 512;
constexpr uint32_t kReflectionSize = 256;
constexpr size_t kSides = 6;
// The light of a sky whose colours are about 1, in lux.
constexpr float kIntensity = 26000;

// The direction in which a cube's side is seen from its middle, in the renderer's axes. u and v go from -1 to 1.
float3 DirectionOf(size_t side, float u, float v) {
    switch (side) {
        case 0: return {1, -v, -u};
        case 1: return {-1, -v, u};
        case 2: return {u, 1, v};
        case 3: return {u, -1, -v};
        case 4: return {u, -v, 1};
        default: return {-u, -v, -1};
    }
}

// How the sky looks in a direction, itself or as surfaces reflect it.
using Seen = Vector3 (SkyLight::*)(Vector3 direction) const;

Vector3 LightOn(const SkyLight& light, Seen look, size_t side, uint32_t column, uint32_t row, uint32_t size) {
    const auto place = [&](uint32_t at) { return (static_cast<float>(at) + 0.5f) / static_cast<float>(size) * 2 - 1; };
    const float3 direction = normalize(DirectionOf(side, place(column), place(row)));
    return (light.*look)({-direction.x, direction.y, direction.z});
}

// The six sides one after the other, each worked out by a thread of its own.
std::vector<float3> PaintCube(const SkyLight& light, Seen look, uint32_t size) {
    std::vector<float3> pixels(kSides * size * size);
    std::vector<std::jthread> painters;
    for (size_t side = 0; side < kSides; ++side) {
        painters.emplace_back([&, side] {
            float3* pixel = &pixels[side * size * size];
            for (uint32_t row = 0; row < size; ++row) {
                for (uint32_t column = 0; column < size; ++column) {
                    const Vector3 color = LightOn(light, look, side, column, row, size);
                    *pixel++ = {color.x, color.y, color.z};
                }
            }
        });
    }
    painters.clear();
    return pixels;
}

// How much light comes from where, as the nine numbers of the first three bands of spherical harmonics.
std::array<float3, 9> Harmonics(const SkyLight& light) {
    constexpr uint32_t kSize = 16;
    std::array<float3, 9> sums{};
    float total = 0;
    for (size_t side = 0; side < kSides; ++side) {
        for (uint32_t i = 0; i < kSize * kSize; ++i) {
            const auto place = [](uint32_t at) { return (static_cast<float>(at) + 0.5f) / kSize * 2 - 1; };
            const float u = place(i % kSize);
            const float v = place(i / kSize);
            // A pixel near the corner covers less of the sky.
            const float weight = std::pow(1 + u * u + v * v, -1.5f);
            const float3 d = normalize(DirectionOf(side, u, v));
            // Half as colourful as it is: true shadows under a blue sky look wrong in a picture.
            const Vector3 seen = LightOn(light, &SkyLight::ReflectedFrom, side, i % kSize, i / kSize, kSize);
            const float grey = Dot(seen, {0.21f, 0.72f, 0.07f});
            const Vector3 color = Lerp(Vector3{grey, grey, grey}, seen, 0.5f);
            const std::array<float, 9> basis{0.282095f,
                                             -0.488603f * d.y,
                                             0.488603f * d.z,
                                             -0.488603f * d.x,
                                             1.092548f * d.x * d.y,
                                             -1.092548f * d.y * d.z,
                                             0.315392f * (3 * d.z * d.z - 1),
                                             -1.092548f * d.x * d.z,
                                             0.546274f * (d.x * d.x - d.y * d.y)};
            for (size_t k = 0; k < basis.size(); ++k)
                sums[k] += float3{color.x, color.y, color.z} * (basis[k] * weight);
            total += weight;
        }
    }
    for (float3& sum : sums) sum *= 4 * std::numbers::pi_v<float> / total;
    return sums;
}

Texture::FaceOffsets Offsets(uint32_t size) { return Texture::FaceOffsets(size * size * sizeof(float3)); }

} // namespace

void DrawnSky::Follow(const Sky* sky, Vector3 toSun) {
    if (!sky) {
        m_look = {};
        m_background.reset();
        m_light.reset();
        return;
    }
    const Look look{sky->kind, sky->clouds, sky->brightness, sky->tint, toSun};
    if (look == m_look) return;
    m_look = look;
    Make(SkyLight(*sky, toSun));
}

void DrawnSky::Make(const SkyLight& light) {
    m_background.reset();
    m_light.reset();

    const auto cube = [this](uint32_t size, uint8_t levels) {
        return Own(m_engine, Texture::Builder()
                                 .width(size)
                                 .height(size)
                                 .levels(levels)
                                 .sampler(Texture::Sampler::SAMPLER_CUBEMAP)
                                 .format(Texture::InternalFormat::R11F_G11F_B10F)
                                 .build(m_engine));
    };
    const auto paint = [&light](Seen look, uint32_t size) {
        return UploadPixels(PaintCube(light, look, size), Texture::Format::RGB, Texture::Type::FLOAT);
    };
    m_picture = cube(kPictureSize, 1);
    m_picture->setImage(m_engine, 0, paint(&SkyLight::At, kPictureSize), Offsets(kPictureSize));
    m_background =
        Own(m_engine, filament::Skybox::Builder().environment(m_picture.get()).showSun(true).build(m_engine));

    m_reflections = cube(kReflectionSize, std::bit_width(kReflectionSize));
    Texture::PrefilterOptions options;
    options.sampleCount = 16;
    options.mirror = false;
    m_reflections->generatePrefilterMipmap(m_engine, paint(&SkyLight::ReflectedFrom, kReflectionSize),
                                           Offsets(kReflectionSize), &options);
    m_light = Own(m_engine, filament::IndirectLight::Builder()
                                .reflections(m_reflections.get())
                                .radiance(3, Harmonics(light).data())
                                .intensity(kIntensity)
                                .build(m_engine));
}

} // namespace torvane
