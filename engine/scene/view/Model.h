#pragma once
#include "engine/scene/view/Box.h"
#include "engine/scene/view/Material.h"

#include <array>
#include <span>

namespace torvane {

// Triangles with one material, anticlockwise when seen from outside.
struct Mesh {
    std::vector<Vector3> positions;
    std::vector<Vector3> normals;
    // From the upper left of the picture; empty for none.
    std::vector<Vector2> uvs;
    // As PackColor packs them; empty for white.
    std::vector<uint32_t> colors;
    std::vector<uint32_t> indices;
    // The four bones that hold each corner, and how much each of them does; empty for what no skeleton moves.
    std::vector<std::array<uint8_t, 4>> bones;
    std::vector<std::array<float, 4>> weights;
    int material = 0;
    int node = 0;

    void Append(const Mesh& other, const Pose& pose);
    Box Bounds() const;
};

// A model as its artist made it: a tree of nodes, meshes that hang on them, materials. It lies in the world's axes and
// measures.
//
// In the file, a material whose name begins with a shader's ("Paint", "Glass dark", "Road.001") has that shader, and a
// node whose name ends in "_LOD1" is the model's second level of detail, together with all below it.
class Model {
public:
    static constexpr const char* kEndings[] = {".glb"};
    // Throws for what is no glTF file.
    static std::shared_ptr<const Model> Read(const std::string& path, const std::string& bytes);

    struct Node {
        std::string name;
        // Parents stand before their children; -1 for none.
        int parent = -1;
        Pose pose;
        // The only level of detail in which it is seen; -1 for all.
        int level = -1;
    };
    // A node that moves corners, and the model as that node sees it at rest.
    struct Bone {
        int node;
        Pose rest;
    };
    static constexpr size_t kMostBones = 255;
    // A motion of the nodes.
    struct Clip {
        struct Track {
            enum class Kind { Position, Rotation, Scale } kind;
            int node;
            std::vector<float> times;
            // Three numbers for each time, or the four of a rotation.
            std::vector<float> values;
        };
        std::string name;
        float length = 0;
        std::vector<Track> tracks;
    };
    std::vector<Node> nodes;
    std::vector<Bone> bones;
    std::vector<Clip> clips;
    std::vector<Mesh> meshes;
    std::vector<std::shared_ptr<const Material>> materials;

    // One mesh with its material, as code makes it.
    static std::shared_ptr<const Model> FromMesh(Mesh mesh, std::shared_ptr<const Material> material);

    // -1 for none.
    int FindNode(std::string_view name) const;
    int LevelCount() const;
    // The node's pose seen from one above it; from the model itself for -1.
    Pose PoseIn(int ancestor, int node) const;
    // None for an unknown name; the first for an empty one.
    const Clip* FindClip(std::string_view name) const;
    // Sets the nodes' own poses as they are at that time of a clip; those that it doesn't move keep theirs.
    void Show(const Clip& clip, float time, std::vector<Pose>& nodePoses) const;
    const Box& Bounds() const { return m_bounds; }
    // To be called after the meshes have changed.
    void Measure();

private:
    Box m_bounds;
};

// What is drawn as one: the meshes of a material that move together.
struct ModelPart {
    Mesh mesh;
    // Index among the moving nodes; -1 for the model itself.
    int mover = -1;
    int level = -1;
    Box bounds;
};

// Joins the meshes between the nodes that move by themselves.
std::vector<ModelPart> JoinMeshes(const Model& model, std::span<const int> movingNodes);
// Cuts what reaches farther than a piece should, like the ground of a whole circuit, so that the renderer can leave out
// what isn't near.
std::vector<ModelPart> CutIntoPieces(std::vector<ModelPart> parts, float pieceSize);

} // namespace torvane
