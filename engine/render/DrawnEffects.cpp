/*
 * Turns particles, trails, skid marks and sprites into quads every frame and draws them in batches
 * of equal look. Follow empties the corners and index lists, lets the Add methods append quads for
 * each active effect, and ends with Send, which uploads everything into one vertex and one index
 * buffer. Each batch has a renderable that draws its own stretch of the index buffer. Batches
 * outlive the frame with their entity and material, and Fill hides those that got no quads. Fill
 * has to come after Follow, as it goes by the indices collected there.
 */
#include "engine/render/DrawnEffects.h"

#include "engine/base/FindIn.h"
#include "engine/render/Mirror.h"
#include "engine/scene/effects/ParticleEmitter.h"
#include "engine/scene/effects/SkidMarks.h"
#include "engine/scene/effects/SpriteView.h"
#include "engine/scene/effects/Trail.h"
#include "engine/ui/DrawList.h"

#include <filament/RenderableManager.h>
#include <filament/TextureSampler.h>

namespace torvane {

using filament::IndexBuffer;
using filament::RenderableManager;
using filament::VertexBuffer;

namespace {

// Metres before the camera that are free of spray, and over which it then becomes as dense as it is.
constexpr float kClearDistance = 9;
// Density rises evenly with distance: nothing at 9 metres, half at 19 and full from 29 on.
constexpr float kClearing = 20;

// A soft round cloud for particles that bring no picture.
std::shared_ptr<const Picture> MakePuff() {
    constexpr int kSize = 64;
    std::vector<uint8_t> pixels;
    for (int i = 0; i < kSize * kSize; ++i) {
        // Maps pixel centres to -1 to 1, so that the cloud sits evenly in the square.
        const auto place = [](int at) { return (static_cast<float>(at) + 0.5f) / kSize * 2 - 1; };
        // One in the middle and zero at the rim; the corners lie outside the circle and are held
        // at zero.
        const float inside = std::max(1 - Length(Vector2{place(i % kSize), place(i / kSize)}), 0.0f);
        // A smooth step from rim to middle that has no visible edge at either end. Halfway, 0.5 *
        // 0.5 * (3 - 1) gives 0.5, an alpha of 127.
        pixels.insert(pixels.end(), {255, 255, 255, static_cast<uint8_t>(255 * inside * inside * (3 - 2 * inside))});
    }
    return Picture::FromPixels(kSize, kSize, std::move(pixels));
}

} // namespace

// The puff is made once and shared: looks compare pictures by pointer, so a new one each time
// would open a new batch each time.
DrawnEffects::DrawnEffects(filament::Engine& engine, CompiledMaterials& compiled, Textures& textures)
    : m_engine(engine), m_compiled(compiled), m_textures(textures), m_puff(MakePuff()) {}

// Pieces that face the camera are turned towards this one viewer, whichever camera's scene they
// are later shown in.
void DrawnEffects::Follow(const Pose& viewer) {
    m_corners.clear();
    for (Batch& batch : m_batches) batch.indices.clear();
    for (const SkidMarks* marks : ActiveList<SkidMarks>::Current()) AddSkidMarks(*marks);
    for (const Trail* trail : ActiveList<Trail>::Current()) AddTrail(*trail, viewer);
    for (const SpriteView* sprite : ActiveList<SpriteView>::Current()) AddSprite(*sprite, viewer);
    for (const ParticleEmitter* emitter : ActiveList<ParticleEmitter>::Current()) AddParticles(*emitter, viewer);
    Send();
}

// Sets the texture on every call until it has been reported ready; from then on the material keeps
// it.
DrawnEffects::Batch& DrawnEffects::BatchOf(const Look& look) {
    Batch& batch = FindBatch(look);
    if (batch.hasPicture) return batch;
    using Sampler = filament::TextureSampler;
    batch.hasPicture = m_textures.IsReady(look.picture, Textures::Use::Surface);
    batch.material->setParameter("mainTex", m_textures.Get(look.picture, Textures::Use::Surface),
                                 Sampler(Sampler::MinFilter::LINEAR_MIPMAP_LINEAR, Sampler::MagFilter::LINEAR));
    return batch;
}

// Adding a look can move the batches in memory, so a returned reference holds only until the next
// call. The Add methods therefore ask once and finish with that batch.
DrawnEffects::Batch& DrawnEffects::FindBatch(const Look& look) {
    if (auto* known = FindIn(m_batches, look, &Batch::look)) return *known;
    Batch batch{look, SceneEntity(m_engine),
                Own(m_engine, m_compiled.Get(look.glows ? "glow" : "unlit").createInstance())};
    batch.material->setParameter("color", filament::math::float4(1));
    return m_batches.emplace_back(std::move(batch));
}

// The first two corners take the near colour and the bottom of the picture, the other two the far
// colour and its top.
void DrawnEffects::Add(Batch& batch, const std::array<Vector3, 4>& corners, Color near, Color far) {
    constexpr Vector2 kUvs[] = {{0, 1}, {1, 1}, {1, 0}, {0, 0}};
    // Indices count through the corners of all batches, since they share one vertex buffer. A quad
    // that starts at corner 8 adds 8, 9, 10 and 8, 10, 11.
    const auto first = static_cast<uint32_t>(m_corners.size());
    const uint32_t colors[] = {PackColor(near), PackColor(near), PackColor(far), PackColor(far)};
    for (size_t i = 0; i < 4; ++i) {
        // Mirrored on the way, like all that goes to the renderer.
        const auto point = ToRenderer(corners[i]);
        m_corners.push_back({{point.x, point.y, point.z}, kUvs[i], colors[i]});
    }
    for (const uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) batch.indices.push_back(first + corner);
}

void DrawnEffects::AddParticles(const ParticleEmitter& emitter, const Pose& viewer) {
    // Leaves before BatchOf, so an idle emitter doesn't create a batch.
    if (emitter.Particles().empty()) return;
    Batch& batch = BatchOf({emitter.picture ? emitter.picture : m_puff, emitter.glows, emitter.Object().Layer()});
    for (const ParticleEmitter::Particle& particle : emitter.Particles()) {
        const float share = particle.age / particle.lifetime;
        // Half the edge of the quad. A size of 2 with a growth of 3 is doubled at half its life,
        // so this is 2 and the quad 4 wide.
        const float half = particle.size * std::lerp(1.0f, emitter.growth, share) / 2;
        const float angle = particle.angle * kDegrees;
        const Vector3& p = particle.position;
        Vector3 x = viewer.rotation * Vector3{std::cos(angle) * half, std::sin(angle) * half, 0};
        Vector3 y = viewer.rotation * Vector3{-std::sin(angle) * half, std::cos(angle) * half, 0};
        // A streak lies along the flight and is as long as the way covered in that many seconds:
        // at 10 metres per second, 0.1 makes it 1 metre. Its width turns towards the viewer, and
        // the particle's own angle no longer counts.
        if (emitter.streak > 0) {
            y = particle.velocity * (emitter.streak / 2);
            x = Normalized(Cross(y, viewer.position - p)) * half;
        }
        Color color = emitter.startColor * emitter.colorOverLifetime.At(share);
        if (emitter.clearsView) {
            color.a *= std::clamp((Distance(p, viewer.position) - kClearDistance) / kClearing, 0.0f, 1.0f);
        }
        Add(batch, {p - x - y, p + x - y, p + x + y, p - x + y}, color, color);
    }
}

void DrawnEffects::AddTrail(const Trail& trail, const Pose& viewer) {
    const auto& points = trail.Points();
    if (points.empty()) return;
    Batch& batch = BatchOf({trail.picture, trail.glows, trail.Object().Layer(), trail.isFlat});
    // Across the ribbon at a point that the way passes in that direction.
    const auto sideOf = [&](Vector3 point, Vector3 along) {
        // A flat ribbon lies level in the world; any other turns its face to the viewer.
        const Vector3 up = trail.isFlat ? Vector3{0, 1, 0} : viewer.position - point;
        return Normalized(Cross(up, along)) * (trail.width / 2);
    };
    const auto colorOf = [&](float age) { return trail.gradient.At(age / trail.duration); };
    Vector3 lastSide;
    // Each pass draws the piece that ends at point i, and the one past the last point ties the
    // trail to where its object is now. Three connected points on an emitting trail give 0 to 1, 1
    // to 2 and 2 to the object.
    for (size_t i = 1; i <= points.size(); ++i) {
        const bool isHead = i == points.size();
        // A point that isn't connected begins a new ribbon, so the gap before it stays open. Once
        // the trail stops emitting, its end no longer follows the object.
        if (isHead ? !trail.emits : !points[i].isConnected) continue;
        const Vector3 from = points[i - 1].position;
        const Vector3 to = isHead ? trail.Object().WorldPose().position : points[i].position;
        const Vector3 side = sideOf(to, to - from);
        // A ribbon's first piece has no earlier side to take over. The oldest point counts as a
        // beginning even if it is marked as connected, as nothing is left before it.
        if (!points[i - 1].isConnected || i == 1) lastSide = side;
        Add(batch, {from - lastSide, from + lastSide, to + side, to - side}, colorOf(points[i - 1].age),
            colorOf(isHead ? 0 : points[i].age));
        // The next piece starts with this side, so both share an edge and bends show no gaps.
        lastSide = side;
    }
}

void DrawnEffects::AddSkidMarks(const SkidMarks& marks) {
    if (marks.FirstIndex() == marks.EndIndex()) return;
    Batch& batch = BatchOf({nullptr, false, marks.Object().Layer(), true});
    // Lifted along the road's normal, or marks and road would flicker through each other at equal
    // depth.
    constexpr float kAboveRoad = 0.015f;
    for (int i = marks.FirstIndex(); i < marks.EndIndex(); ++i) {
        const SkidMarks::Mark& mark = *marks.Find(i);
        const SkidMarks::Mark* previous = marks.Find(mark.previous);
        // A mark without a predecessor only starts a track; its first piece comes with the mark
        // that follows.
        if (!previous) continue;
        const auto sideOf = [&](const SkidMarks::Mark& at, Vector3 along) {
            return Normalized(Cross(at.normal, along)) * (marks.width / 2);
        };
        const Vector3 side = sideOf(mark, mark.position - previous->position);
        const SkidMarks::Mark* before = marks.Find(previous->previous);
        // Works out the same side that the previous mark's own piece ended with, so the two meet
        // without a gap. Where the mark before that is gone, the piece starts with its own side.
        const Vector3 lastSide = before ? sideOf(*previous, previous->position - before->position) : side;
        const Vector3 from = previous->position + previous->normal * kAboveRoad;
        const Vector3 to = mark.position + mark.normal * kAboveRoad;
        Add(batch, {from - lastSide, from + lastSide, to + side, to - side},
            marks.color.WithAlpha(marks.color.a * previous->intensity),
            marks.color.WithAlpha(marks.color.a * mark.intensity));
    }
}

void DrawnEffects::AddSprite(const SpriteView& sprite, const Pose& viewer) {
    if (sprite.opacity <= 0) return;
    const Color color = sprite.color.WithAlpha(sprite.color.a * sprite.opacity);
    // Only the scale in x and y counts, as the sprite has no depth.
    const Pose& pose = sprite.Object().WorldPose();
    const Quaternion rotation = sprite.facesCamera ? viewer.rotation : pose.rotation;
    const Vector3 x = rotation * Vector3{sprite.size.x * pose.scale.x / 2, 0, 0};
    const Vector3 y = rotation * Vector3{0, sprite.size.y * pose.scale.y / 2, 0};
    const Vector3& p = pose.position;
    Add(BatchOf({sprite.picture, sprite.glows, sprite.Object().Layer(), !sprite.facesCamera}),
        {p - x - y, p + x - y, p + x + y, p - x + y}, color, color);
}

void DrawnEffects::Reserve(size_t vertices, size_t indices) {
    if (vertices <= m_vertexRoom && indices <= m_indexRoom) return;
    // Takes away only the renderables, which refer to the old buffers. The entities stay, and Send
    // builds a renderable again for each one that lacks it.
    for (Batch& batch : m_batches) m_engine.getRenderableManager().destroy(batch.entity);
    m_vertexRoom = std::bit_ceil(std::max<size_t>(vertices, 4096));
    m_indexRoom = std::bit_ceil(std::max<size_t>(indices, 8192));
    using Type = VertexBuffer::AttributeType;
    m_vertices = Own(m_engine, VertexBuffer::Builder()
                                   .vertexCount(static_cast<uint32_t>(m_vertexRoom))
                                   .bufferCount(1)
                                   .attribute(filament::POSITION, 0, Type::FLOAT3, 0, sizeof(Vertex))
                                   .attribute(filament::UV0, 0, Type::FLOAT2, offsetof(Vertex, uv), sizeof(Vertex))
                                   .attribute(filament::COLOR, 0, Type::UBYTE4, offsetof(Vertex, color), sizeof(Vertex))
                                   .normalized(filament::COLOR)
                                   .build(m_engine));
    m_indices = Own(m_engine, IndexBuffer::Builder()
                                  .indexCount(static_cast<uint32_t>(m_indexRoom))
                                  .bufferType(IndexBuffer::IndexType::UINT)
                                  .build(m_engine));
}

void DrawnEffects::Send() {
    m_order.clear();
    // Joined in the order of the batches, which the loop below relies on when it adds up the
    // offsets.
    for (const Batch& batch : m_batches) m_order.insert(m_order.end(), batch.indices.begin(), batch.indices.end());
    // Before the first piece there are no buffers to build renderables from. Once they exist, an
    // empty frame goes on, so that the old ranges are set to zero.
    if (m_order.empty() && !m_vertices) return;
    Reserve(m_corners.size(), m_order.size());
    if (!m_order.empty()) {
        m_vertices->setBufferAt(m_engine, 0, m_uploads.Upload(std::span<const Vertex>(m_corners)));
        m_indices->setBuffer(m_engine, m_uploads.Upload(std::span<const uint32_t>(m_order)));
    }

    auto& renderables = m_engine.getRenderableManager();
    constexpr auto kTriangles = RenderableManager::PrimitiveType::TRIANGLES;
    size_t first = 0;
    for (Batch& batch : m_batches) {
        // True for new batches and, after Reserve has made new buffers, for all of them. Lower
        // priorities are drawn first, which puts what lies on the ground beneath the rest. No
        // bounding box is given, so culling has to be off.
        if (!renderables.hasComponent(batch.entity)) {
            RenderableManager::Builder(1)
                .geometry(0, kTriangles, m_vertices.get(), m_indices.get(), 0, 0)
                .material(0, batch.material.get())
                .culling(false)
                .priority(batch.look.isOnGround ? 4 : 5)
                .castShadows(false)
                .receiveShadows(false)
                .build(m_engine, batch.entity);
        }
        // Batches with 12, 0 and 6 indices start at 0, 12 and 12.
        renderables.setGeometryAt(renderables.getInstance(batch.entity), 0, kTriangles, first, batch.indices.size());
        first += batch.indices.size();
    }
}

void DrawnEffects::Fill(filament::Scene& scene, int place, const Camera& camera) {
    for (Batch& batch : m_batches) {
        // A batch without pieces is taken out of view but kept, ready for when its look is needed
        // again.
        batch.entity.SetShown(scene, place, !batch.indices.empty() && camera.ShowsLayer(batch.look.layer));
    }
}

void DrawnEffects::Forget(int place) {
    for (Batch& batch : m_batches) batch.entity.Forget(place);
}

} // namespace torvane
