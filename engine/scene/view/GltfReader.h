#pragma once
#include "engine/base/JsonValue.h"
#include "engine/scene/view/Model.h"

namespace torvane {

// Reads a binary glTF file: its nodes, triangles, materials and pictures. The file's axes are mirrored in x against the
// world's, which is put right here.
class GltfReader {
public:
    GltfReader(const std::string& path, const std::string& bytes);
    // Any thread may do this part, while the bytes are there.
    void Read();
    // This one belongs to the game's own.
    std::shared_ptr<const Model> Finish();

private:
    // Numbers of the file, `width` of them for each vertex.
    struct Numbers {
        std::vector<float> values;
        size_t width = 0;
        size_t Count() const { return width ? values.size() / width : 0; }
    };

    void ReadNodes();
    void ReadNode(size_t index, int parent, int level);
    void ReadMesh(const JsonValue& mesh, int node, size_t firstBone);
    void ReadCorners(const JsonValue& primitive, Mesh& mesh) const;
    void ReadWeights(const JsonValue& primitive, size_t firstBone, Mesh& mesh) const;
    void ReadTriangles(const JsonValue& primitive, Mesh& mesh) const;
    // None of a primitive that lacks it.
    Numbers ReadAttribute(const JsonValue& primitive, std::string_view name) const;
    // The number that the first bone of a skeleton has among those of all skeletons.
    size_t FirstBoneOf(size_t skeleton) const;
    void ReadBones();
    void ReadClips();
    void ReadTrack(const JsonValue& channel, const JsonValue& samplers, Model::Clip& clip);
    int NodeOf(const JsonValue& index) const;
    void ReadMaterials();
    std::shared_ptr<const Material> ReadMaterial(const JsonValue& json);
    // Sets those values of the material to the picture.
    void ReadPicture(const JsonValue* textureReference, const std::shared_ptr<Material>& material,
                     std::vector<std::string_view> names);
    Numbers ReadNumbers(size_t accessor) const;
    std::string_view ViewBytes(size_t bufferView) const;
    const JsonValue& At(std::string_view list, size_t index) const;
    [[noreturn]] void Fail(const std::string& problem) const;

    std::string m_path;
    JsonValue m_json;
    std::string_view m_binary;
    std::shared_ptr<Model> m_model = std::make_shared<Model>();
    std::vector<std::shared_ptr<const Picture>> m_pictures;
    // A file beside the model, shared by all models that name it.
    struct OuterPicture {
        std::shared_ptr<Material> material;
        std::vector<std::string_view> names;
        std::string path;
    };
    std::vector<OuterPicture> m_outerPictures;
    // The model's nodes by the file's numbers.
    std::map<size_t, int> m_nodes;
};

} // namespace torvane
