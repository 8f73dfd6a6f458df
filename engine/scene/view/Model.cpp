#include "engine/scene/view/Model.h"

#include "engine/scene/view/GltfReader.h"

namespace torvane {

void Mesh::Append(const Mesh& other, const Pose& pose) {
    const auto first = static_cast<uint32_t>(positions.size());
    const Vector3 inverseScale{1 / pose.scale.x, 1 / pose.scale.y, 1 / pose.scale.z};
    for (const Vector3& position : other.positions) positions.push_back(pose.ToOuter(position));
    for (const Vector3& normal : other.normals) {
        normals.push_back(Normalized(pose.rotation * (normal * inverseScale)));
    }
    // Where one of the two lacks uvs or colours, it gets those that change nothing.
    const auto append = [&](auto& to, const auto& from, auto missing) {
        if (to.empty() && from.empty()) return;
        to.resize(first, missing);
        to.insert(to.end(), from.begin(), from.end());
        to.resize(positions.size(), missing);
    };
    append(uvs, other.uvs, Vector2());
    append(colors, other.colors, UINT32_MAX);

    const bool isMirrored = pose.scale.x * pose.scale.y * pose.scale.z < 0;
    for (size_t i = 0; i + 2 < other.indices.size(); i += 3) {
        indices.push_back(first + other.indices[i]);
        indices.push_back(first + other.indices[i + (isMirrored ? 2 : 1)]);
        indices.push_back(first + other.indices[i + (isMirrored ? 1 : 2)]);
    }
}

Box Mesh::Bounds() const {
    Box bounds;
    for (const Vector3& position : positions) bounds.Include(position);
    return bounds;
}

std::shared_ptr<const Model> Model::Read(const std::string& path, const std::string& bytes) {
    return GltfReader(path, bytes).Read();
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

int Model::LevelCount() const {
    int highest = 0;
    for (const Node& node : nodes) highest = std::max(highest, node.level);
    return highest + 1;
}

Pose Model::PoseIn(int ancestor, int node) const {
    Pose pose;
    for (; node != ancestor && node >= 0; node = nodes[static_cast<size_t>(node)].parent) {
        pose = nodes[static_cast<size_t>(node)].pose * pose;
    }
    return pose;
}

void Model::Measure() {
    m_bounds = {};
    for (const Mesh& mesh : meshes) m_bounds.Include(mesh.Bounds().In(PoseIn(-1, mesh.node)));
}

std::vector<ModelPart> JoinMeshes(const Model& model, std::span<const int> movingNodes) {
    std::vector<ModelPart> parts;
    for (const Mesh& mesh : model.meshes) {
        int mover = -1;
        for (int node = mesh.node; node >= 0 && mover < 0; node = model.nodes[static_cast<size_t>(node)].parent) {
            const auto found = std::ranges::find(movingNodes, node);
            if (found != movingNodes.end()) mover = static_cast<int>(found - movingNodes.begin());
        }
        const int level = model.nodes[static_cast<size_t>(mesh.node)].level;
        auto part = std::ranges::find_if(parts, [&](const ModelPart& other) {
            return other.mesh.material == mesh.material && other.mover == mover && other.level == level;
        });
        if (part == parts.end()) {
            part = parts.insert(parts.end(), ModelPart{.mover = mover, .level = level});
            part->mesh.material = mesh.material;
        }
        part->mesh.Append(mesh, model.PoseIn(mover < 0 ? -1 : movingNodes[static_cast<size_t>(mover)], mesh.node));
    }
    for (ModelPart& part : parts) part.bounds = part.mesh.Bounds();
    return parts;
}

} // namespace torvane
