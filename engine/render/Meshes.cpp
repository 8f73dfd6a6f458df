/*
 * Turns models into vertex and index buffers and shares them between callers that ask for the same
 * model and moving nodes. Get joins the model's meshes, cuts them into pieces and has Make upload
 * each one. The cache holds models weakly but meshes strongly, so buffers are released only when
 * Sweep is called.
 */
#include "engine/render/Meshes.h"

#include "engine/render/Mirror.h"
#include "engine/render/Upload.h"

#include <geometry/SurfaceOrientation.h>

namespace torvane {
namespace {

using namespace filament::math;
using filament::IndexBuffer;
using filament::VertexBuffer;

// Make describes this layout to the renderer by offsets. The position's offset is written as 0, so
// it must stay first.
struct Vertex {
    float3 position;
    // The surface's directions as a rotation, in whole numbers.
    short4 tangents;
    float2 uv;
    uint32_t color;
};

std::vector<short4> TangentsOf(const Mesh& mesh) {
    std::vector<float3> normals;
    for (const Vector3& normal : mesh.normals) normals.push_back(ToRenderer(normal));
    // The builder keeps only pointers, so this list is declared out here to live until build() has
    // run.
    std::vector<float3> positions;
    auto builder = filament::geometry::SurfaceOrientation::Builder();
    builder.vertexCount(normals.size()).normals(normals.data());
    if (!mesh.uvs.empty()) {
        for (const Vector3& position : mesh.positions) positions.push_back(ToRenderer(position));
        // The casts rely on a Vector2 being two floats and the indices being 32 bits wide, three
        // to a triangle.
        builder.positions(positions.data()).uvs(reinterpret_cast<const float2*>(mesh.uvs.data()));
        builder.triangleCount(mesh.indices.size() / 3).triangles(reinterpret_cast<const uint3*>(mesh.indices.data()));
    }
    const std::unique_ptr<filament::geometry::SurfaceOrientation> orientation(builder.build());
    std::vector<short4> tangents(normals.size());
    orientation->getQuats(tangents.data(), tangents.size());
    return tangents;
}

std::vector<Vertex> VerticesOf(const Mesh& mesh) {
    const std::vector<short4> tangents = TangentsOf(mesh);
    std::vector<Vertex> vertices;
    for (size_t i = 0; i < mesh.positions.size(); ++i) {
        const Vector2 uv = mesh.uvs.empty() ? Vector2() : mesh.uvs[i];
        // A mesh without colours gets UINT32_MAX: all four bytes are 255, which the normalized
        // attribute reads as 1, opaque white.
        vertices.push_back({ToRenderer(mesh.positions[i]),
                            tangents[i],
                            {uv.x, uv.y},
                            mesh.colors.empty() ? UINT32_MAX : mesh.colors[i]});
    }
    return vertices;
}

} // namespace

std::shared_ptr<const std::vector<DrawnMesh>> Meshes::Get(const std::shared_ptr<const Model>& model,
                                                          const std::vector<int>& movingNodes) {
    // The key is a bare address, which a new model may get after an old one is gone.
    Entry& entry = m_entries[{model.get(), movingNodes}];
    // True for a new entry and also for one whose model has died, so a reused address never brings
    // back the old model's meshes.
    if (entry.model.expired()) {
        auto meshes = std::make_shared<std::vector<DrawnMesh>>();
        constexpr float kPieceSize = 250;
        // Each piece has its own bounds, so culling and shadows are decided piece by piece instead
        // of for the whole model.
        for (const ModelPart& part : CutIntoPieces(JoinMeshes(*model, movingNodes), kPieceSize)) {
            meshes->push_back(Make(part));
        }
        // Stored only when all pieces are made. If one throws, the entry still counts as expired
        // and the next Get starts over.
        entry = {model, std::move(meshes)};
    }
    return entry.meshes;
}

void Meshes::Sweep() {
    std::erase_if(m_entries, [](const auto& entry) {
        // A count of 1 is the cache's own share. A model that is still alive keeps its buffers
        // even when nobody uses them.
        return entry.second.model.expired() && entry.second.meshes.use_count() <= 1;
    });
}

DrawnMesh Meshes::Make(const ModelPart& part) const {
    const Mesh& mesh = part.mesh;
    std::vector<Vertex> vertices = VerticesOf(mesh);
    DrawnMesh drawn{.bounds = part.bounds, .material = mesh.material, .mover = part.mover, .level = part.level};
    using Type = VertexBuffer::AttributeType;
    const bool hasBones = !mesh.bones.empty();
    VertexBuffer::Builder builder;
    // Slot 0 holds the interleaved vertices. Bones and weights, four of each per vertex, lie in
    // slots 1 and 2, which exist only for skinned meshes.
    builder.vertexCount(static_cast<uint32_t>(vertices.size()))
        .bufferCount(hasBones ? 3 : 1)
        .attribute(filament::POSITION, 0, Type::FLOAT3, 0, sizeof(Vertex))
        .attribute(filament::TANGENTS, 0, Type::SHORT4, offsetof(Vertex, tangents), sizeof(Vertex))
        .normalized(filament::TANGENTS)
        .attribute(filament::UV0, 0, Type::FLOAT2, offsetof(Vertex, uv), sizeof(Vertex))
        .attribute(filament::COLOR, 0, Type::UBYTE4, offsetof(Vertex, color), sizeof(Vertex))
        .normalized(filament::COLOR);
    if (hasBones) {
        builder.attribute(filament::BONE_INDICES, 1, Type::UBYTE4).attribute(filament::BONE_WEIGHTS, 2, Type::FLOAT4);
    }
    drawn.vertices = Own(m_engine, builder.build(m_engine));
    // The vertices are moved away here, so their count had to be read before.
    drawn.vertices->setBufferAt(m_engine, 0, Upload(std::move(vertices)));
    if (hasBones) {
        drawn.vertices->setBufferAt(m_engine, 1, Upload(mesh.bones));
        drawn.vertices->setBufferAt(m_engine, 2, Upload(mesh.weights));
        drawn.hasBones = true;
    }
    drawn.indices = Own(m_engine, IndexBuffer::Builder()
                                      .indexCount(static_cast<uint32_t>(mesh.indices.size()))
                                      .bufferType(IndexBuffer::IndexType::UINT)
                                      .build(m_engine));
    drawn.indices->setBuffer(m_engine, Upload(mesh.indices));
    return drawn;
}

} // namespace torvane
