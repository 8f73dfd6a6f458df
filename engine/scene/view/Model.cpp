/*
 * Merges meshes, samples clips and prepares a model's triangles for drawing. Meshes, tracks and
 * bones refer to nodes by index, so nodes can't be reordered alone. JoinMeshes merges through
 * Mesh::Append, with places from PoseIn, and CutIntoPieces can then split large parts over a grid
 * in x and z. Measure has to follow a change of meshes, as Bounds only hands out what was stored.
 */
#include "engine/scene/view/Model.h"

#include "engine/scene/view/GltfReader.h"

namespace torvane {

void Mesh::Append(const Mesh& other, const Pose& pose) {
    // The corner count before the append shifts the other mesh's indices: after 4 corners, its
    // index 0 becomes 4.
    const auto first = static_cast<uint32_t>(positions.size());
    // Normals take the inverse scale, or they would tilt off the surface where the axes are scaled
    // unevenly.
    const Vector3 inverseScale{1 / pose.scale.x, 1 / pose.scale.y, 1 / pose.scale.z};
    for (const Vector3& position : other.positions) positions.push_back(pose.ToOuter(position));
    for (const Vector3& normal : other.normals) {
        normals.push_back(Normalized(pose.rotation * (normal * inverseScale)));
    }
    // Where one of the two lacks uvs or colours, it gets those that change nothing.
    const auto append = [&](auto& to, const auto& from, auto missing) {
        // Has to run after the positions have grown: 3 old corners without uvs and 4 new ones with
        // them give 7 entries, the first 3 filled in.
        if (to.empty() && from.empty()) return;
        to.resize(first, missing);
        to.insert(to.end(), from.begin(), from.end());
        to.resize(positions.size(), missing);
    };
    append(uvs, other.uvs, Vector2());
    append(bones, other.bones, std::array<uint8_t, 4>());
    append(weights, other.weights, std::array<float, 4>());
    append(colors, other.colors, UINT32_MAX);

    // An odd number of negative scales turns triangles inside out, so their second and third
    // corners swap: a scale of (-1, 1, 1) makes 0, 1, 2 into 0, 2, 1.
    const bool isMirrored = pose.scale.x * pose.scale.y * pose.scale.z < 0;
    for (size_t i = 0; i + 2 < other.indices.size(); i += 3) {
        indices.push_back(first + other.indices[i]);
        indices.push_back(first + other.indices[i + (isMirrored ? 2 : 1)]);
        indices.push_back(first + other.indices[i + (isMirrored ? 1 : 2)]);
    }
}

Box Mesh::Bounds() const { return Box::Around(positions); }

std::shared_ptr<const Model> Model::Read(const std::string& path, const std::string& bytes) {
    GltfReader reader(path, bytes);
    reader.Read();
    return reader.Finish();
}

std::shared_ptr<const Model> Model::FromMesh(Mesh mesh, std::shared_ptr<const Material> material) {
    auto model = std::make_shared<Model>();
    model->nodes.push_back({"Mesh"});
    model->materials.push_back(std::move(material));
    model->meshes.push_back(std::move(mesh));
    model->Measure();
    return model;
}

int Model::FindNode(std::string_view name) const {
    const auto found = std::ranges::find(nodes, name, &Node::name);
    return found == nodes.end() ? -1 : static_cast<int>(found - nodes.begin());
}

const Model::Clip* Model::FindClip(std::string_view name) const {
    // An empty name in a model without clips gives begin(), which is then also end(), and so
    // nullptr.
    const auto found = name.empty() ? clips.begin() : std::ranges::find(clips, name, &Clip::name);
    return found == clips.end() ? nullptr : &*found;
}

void Model::Show(const Clip& clip, float time, std::vector<Pose>& nodePoses) const {
    for (const Clip::Track& track : clip.tracks) {
        // With times 0, 1, 2 a time of 1.5 gives keys 1 and 2 and a share of 0.5. Before the first
        // time, and from the last one on, both keys are the same, which holds the end value.
        const auto next = std::ranges::upper_bound(track.times, time);
        const size_t last = track.times.size() - 1;
        const size_t after = std::min(static_cast<size_t>(next - track.times.begin()), last);
        const size_t before = after > 0 && next != track.times.end() ? after - 1 : after;
        const float span = track.times[after] - track.times[before];
        const float share = span > 0 ? (time - track.times[before]) / span : 0;

        Pose& pose = nodePoses[static_cast<size_t>(track.node)];
        if (track.kind == Clip::Track::Kind::Rotation) {
            const auto at = [&](size_t key) {
                const float* v = &track.values[key * 4];
                return Quaternion{v[0], v[1], v[2], v[3]};
            };
            pose.rotation = Slerp(at(before), at(after), share);
        } else {
            const auto at = [&](size_t key) {
                const float* v = &track.values[key * 3];
                return Vector3{v[0], v[1], v[2]};
            };
            (track.kind == Clip::Track::Kind::Position ? pose.position : pose.scale) =
                Lerp(at(before), at(after), share);
        }
    }
}

int Model::LevelCount() const {
    int highest = 0;
    for (const Node& node : nodes) highest = std::max(highest, node.level);
    return highest + 1;
}

Pose Model::PoseIn(int ancestor, int node) const {
    Pose pose;
    // Parents multiply from the left on the way up. An ancestor that isn't above the node is never
    // met, which gives the same as -1.
    for (; node != ancestor && node >= 0; node = nodes[static_cast<size_t>(node)].parent) {
        pose = nodes[static_cast<size_t>(node)].pose * pose;
    }
    return pose;
}

void Model::Measure() {
    m_bounds = {};
    for (const Mesh& mesh : meshes) {
        // Corners held by bones already lie in the model's own space, so their node's pose is left
        // out.
        m_bounds.Include(mesh.bones.empty() ? mesh.Bounds().In(PoseIn(-1, mesh.node)) : mesh.Bounds());
    }
}

std::vector<ModelPart> JoinMeshes(const Model& model, std::span<const int> movingNodes) {
    std::vector<ModelPart> parts;
    for (const Mesh& mesh : model.meshes) {
        // What bones move lies as the model itself has it, wherever its node is.
        const bool hasBones = !mesh.bones.empty();
        int mover = -1;
        // Climbs to the nearest moving node: with moving nodes 4 and 7, a mesh on a child of 7
        // gets mover 1.
        for (int node = hasBones ? -1 : mesh.node; node >= 0 && mover < 0;
             node = model.nodes[static_cast<size_t>(node)].parent) {
            const auto found = std::ranges::find(movingNodes, node);
            if (found != movingNodes.end()) mover = static_cast<int>(found - movingNodes.begin());
        }
        const int level = model.nodes[static_cast<size_t>(mesh.node)].level;
        // Meshes with and without bones stay apart, since Append would give the boneless corners
        // weights of 0.
        auto part = std::ranges::find_if(parts, [&](const ModelPart& other) {
            return other.mesh.material == mesh.material && other.mover == mover && other.level == level &&
                   other.mesh.bones.empty() == !hasBones;
        });
        if (part == parts.end()) {
            part = parts.insert(parts.end(), ModelPart{.mover = mover, .level = level});
            part->mesh.material = mesh.material;
        }
        // Corners are stored as the mover sees them, so that its pose can place the whole part.
        const Pose place =
            hasBones ? Pose() : model.PoseIn(mover < 0 ? -1 : movingNodes[static_cast<size_t>(mover)], mesh.node);
        part->mesh.Append(mesh, place);
    }
    for (ModelPart& part : parts) part.bounds = part.mesh.Bounds();
    return parts;
}

namespace {

// The triangles of `whole` whose first corners are at these places of its indices.
ModelPart TakeTriangles(const ModelPart& whole, std::span<const size_t> triangles) {
    ModelPart piece{.mesh = {.material = whole.mesh.material}, .mover = whole.mover, .level = whole.level};
    // From corner numbers of the whole to those of the piece. Bones aren't carried over, which is
    // why CutIntoPieces keeps parts with bones whole.
    std::unordered_map<uint32_t, uint32_t> corners;
    const auto take = [](auto& to, const auto& from, uint32_t corner) {
        if (!from.empty()) to.push_back(from[corner]);
    };
    for (const size_t triangle : triangles) {
        for (size_t i = triangle; i < triangle + 3; ++i) {
            const uint32_t corner = whole.mesh.indices[i];
            // The new number is the position count before the corner is added: triangles 10, 11,
            // 12 and 12, 11, 13 become 0, 1, 2 and 2, 1, 3.
            const auto [known, isNew] = corners.emplace(corner, static_cast<uint32_t>(piece.mesh.positions.size()));
            piece.mesh.indices.push_back(known->second);
            if (!isNew) continue;
            take(piece.mesh.positions, whole.mesh.positions, corner);
            take(piece.mesh.normals, whole.mesh.normals, corner);
            take(piece.mesh.uvs, whole.mesh.uvs, corner);
            take(piece.mesh.colors, whole.mesh.colors, corner);
        }
    }
    piece.bounds = piece.mesh.Bounds();
    return piece;
}

} // namespace

std::vector<ModelPart> CutIntoPieces(std::vector<ModelPart> parts, float pieceSize) {
    std::vector<ModelPart> pieces;
    for (ModelPart& part : parts) {
        const Vector3 extent = part.bounds.extent;
        if (std::max(extent.x, extent.z) < pieceSize || !part.mesh.bones.empty()) {
            pieces.push_back(std::move(part));
            continue;
        }
        std::map<std::pair<int, int>, std::vector<size_t>> cells;
        for (size_t i = 0; i + 2 < part.mesh.indices.size(); i += 3) {
            // A triangle goes by its first corner alone, so it may reach past its cell but lands
            // in one piece. With a pieceSize of 50, x 120 and z -10 give cell (2, -1); without
            // floor, -10 would fall in cell 0.
            const Vector3& corner = part.mesh.positions[part.mesh.indices[i]];
            cells[{static_cast<int>(std::floor(corner.x / pieceSize)),
                   static_cast<int>(std::floor(corner.z / pieceSize))}]
                .push_back(i);
        }
        for (const auto& [cell, triangles] : cells) pieces.push_back(TakeTriangles(part, triangles));
    }
    return pieces;
}

} // namespace torvane
