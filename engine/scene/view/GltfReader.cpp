/*
 * Turns the bytes of a binary glTF file into a model of nodes, meshes, bones, clips and materials.
 * The constructor splits the file into its JSON and its binary part, Read fills the model from
 * both, and Finish loads the pictures that lie in files of their own and hands the model out.
 * Numbers travel from accessor through buffer view to the binary part, and everything with a
 * direction is mirrored along x on the way. Whatever doesn't fit together ends in Fail, which
 * throws with the file's path.
 */
#include "engine/scene/view/GltfReader.h"

#include "engine/base/EnumNames.h"
#include "engine/base/FindIn.h"
#include "engine/scene/Resources.h"
#include "engine/scene/World.h"

#include <cstring>
#include <filesystem>
#include <stdexcept>

namespace torvane {
namespace {

constexpr uint32_t kMagic = 0x46546C67;
constexpr size_t kHeaderSize = 12;
constexpr size_t kChunkHeaderSize = 8;

// Floats have no name here, because ReadNumbers takes every other code for them.
enum ComponentType { Byte = 5120, UnsignedByte = 5121, Short = 5122, UnsignedShort = 5123, UnsignedInt = 5125 };

uint32_t ReadWord(std::string_view bytes, size_t at) {
    uint32_t word = 0;
    // Words beyond the end read as 0, so a short file reaches the constructor's checks instead of
    // foreign memory.
    if (at + sizeof word <= bytes.size()) std::memcpy(&word, bytes.data() + at, sizeof word);
    return word;
}

float NumberOf(const JsonValue& json, std::string_view name, float missing) {
    const JsonValue* value = json.Find(name);
    return value ? static_cast<float>(value->AsNumber()) : missing;
}

// An absent index or offset counts as 0 unless the caller says otherwise; for a byte offset that
// is glTF's own default.
size_t IndexOf(const JsonValue& json, std::string_view name, size_t missing = 0) {
    const JsonValue* value = json.Find(name);
    return value ? value->AsInteger<size_t>() : missing;
}

std::string TextOf(const JsonValue& json, std::string_view name) {
    const JsonValue* value = json.Find(name);
    return value ? value->AsText() : std::string();
}

// The fallback also sets the length: fewer numbers are filled up with zeros and surplus ones
// dropped, so callers can use each place without asking. With four expected, {1, 0.5} becomes {1,
// 0.5, 0, 0}.
std::vector<float> NumbersOf(const JsonValue& json, std::string_view name, std::vector<float> missing) {
    const JsonValue* value = json.Find(name);
    if (!value) return missing;
    std::vector<float> numbers;
    for (const JsonValue& number : value->AsArray()) numbers.push_back(static_cast<float>(number.AsNumber()));
    numbers.resize(missing.size());
    return numbers;
}

// How many numbers a vertex has of that type; 0 for an unknown one.
size_t WidthOf(std::string_view type) {
    constexpr std::array<std::pair<std::string_view, size_t>, 5> kWidths{
        {{"SCALAR", 1}, {"VEC2", 2}, {"VEC3", 3}, {"VEC4", 4}, {"MAT4", 16}}};
    const auto* known = FindIn(kWidths, type, &std::pair<std::string_view, size_t>::first);
    return known ? known->second : 0;
}

// Relies on the order of the codes: up to UnsignedByte they take one byte, up to UnsignedShort
// two, and the rest, floats included, four.
size_t SizeOf(size_t component) { return component <= UnsignedByte ? 1 : component <= UnsignedShort ? 2 : 4; }

// Where the file has numbers: `width` of them for each vertex, and `stride` bytes from one vertex to the next.
struct NumberPlace {
    std::string_view bytes;
    size_t offset;
    size_t stride;
    size_t width;
    // Whole numbers that stand for 0 to 1.
    bool areShares;
};

template <class T>
void Copy(const NumberPlace& place, std::vector<float>& numbers) {
    // The largest value of the type becomes 1: a normalized byte of 51 gives 51 / 255 = 0.2.
    // Floats and plain whole numbers are divided by 1.
    const float whole =
        place.areShares && std::is_integral_v<T> ? static_cast<float>(std::numeric_limits<T>::max()) : 1;
    size_t vertex = place.offset;
    // Checks no bounds itself; ReadNumbers has to make sure beforehand that the last vertex lies
    // within the bytes.
    for (auto number = numbers.begin(); number != numbers.end(); vertex += place.stride) {
        for (size_t i = 0; i < place.width; ++i) {
            T value;
            // Copied rather than read through a pointer, since the bytes needn't be aligned for
            // the type.
            std::memcpy(&value, place.bytes.data() + vertex + i * sizeof value, sizeof value);
            *number++ = static_cast<float>(value) / whole;
        }
    }
}

// glTF gives colours as light, the game as pictures store them.
Color StoredColor(const std::vector<float>& light) {
    // The sRGB curve, straight near black and a power above: 0.5 as light is stored as about
    // 0.735. Opacity isn't light and stays as it is.
    const auto stored = [](float value) {
        return value <= 0.0031308f ? value * 12.92f : 1.055f * std::pow(value, 1 / 2.4f) - 0.055f;
    };
    return {stored(light[0]), stored(light[1]), stored(light[2]), light.size() > 3 ? light[3] : 1};
}

// Puts the first number in the lowest byte and takes missing ones for 1, so colours without
// opacity are opaque. {1, 0.5, 0} becomes 0xFF0080FF, as 0.5 * 255 is rounded to 128.
uint32_t PackedColor(const float* values, size_t width) {
    uint32_t packed = 0;
    for (size_t i = 0; i < 4; ++i) {
        const float value = i < width ? std::clamp(values[i], 0.0f, 1.0f) : 1;
        packed |= static_cast<uint32_t>(value * 255 + 0.5f) << (8 * i);
    }
    return packed;
}

// Only the letters at the start count, so that a material called "Cutout.001" still gets Cutout. A
// name that matches no shader gives Standard.
Shader ShaderNamed(std::string_view name) {
    const size_t end = std::ranges::find_if_not(name, [](char c) { return std::isalpha(c) != 0; }) - name.begin();
    return EnumFromName<Shader>(name.substr(0, end)).value_or(Shader::Standard);
}

// Counts only "_LOD" with a single character after it at the very end: "Wheel_LOD2" is level 2,
// while a plain "Wheel" takes the level of the node above.
int LevelNamed(std::string_view name, int outer) {
    const size_t mark = name.rfind("_LOD");
    if (mark == std::string_view::npos || mark + 5 != name.size()) return outer;
    return name.back() - '0';
}

} // namespace

GltfReader::GltfReader(const std::string& path, const std::string& bytes) : m_path(path) {
    // The JSON part comes first, and its header starts with its length.
    const size_t jsonSize = ReadWord(bytes, kHeaderSize);
    const size_t binaryStart = kHeaderSize + kChunkHeaderSize + jsonSize;
    // A file too short for its headers fails here as well, since binaryStart is at least 20.
    if (ReadWord(bytes, 0) != kMagic || binaryStart > bytes.size()) Fail("is no binary glTF file");
    m_json = JsonValue::Parse(std::string_view(bytes).substr(kHeaderSize + kChunkHeaderSize, jsonSize));
    // A file may do without the binary part. If its stated length is more than there is, substr
    // takes what there is, and ViewBytes finds out whether that's enough.
    if (binaryStart + kChunkHeaderSize <= bytes.size()) {
        m_binary = std::string_view(bytes).substr(binaryStart + kChunkHeaderSize, ReadWord(bytes, binaryStart));
    }
}

// Always throws, so callers go on to use what they have just checked without a return in between.
void GltfReader::Fail(const std::string& problem) const { throw std::runtime_error(m_path + " " + problem); }

// The order matters: ReadMesh checks its material against those already read, and bones and clips
// look up their nodes in the table that ReadNodes fills.
void GltfReader::Read() {
    ReadMaterials();
    ReadNodes();
    ReadBones();
    ReadClips();
    m_model->Measure();
}

// Comes after Read, which only notes the pictures outside the file. They are loaded through
// Resources here and set under all the names noted with them.
std::shared_ptr<const Model> GltfReader::Finish() {
    for (const OuterPicture& outer : m_outerPictures) {
        const auto picture = System<Resources>().Load<Picture>(outer.path);
        for (const std::string_view name : outer.names) outer.material->SetPicture(name, picture);
    }
    return m_model;
}

// All look-ups by index in the file's top lists go through here, so a missing list or an index
// past its end fails with the list's name.
const JsonValue& GltfReader::At(std::string_view list, size_t index) const {
    const JsonValue* found = m_json.Find(list);
    if (!found || index >= found->AsArray().size()) Fail("lacks one of its " + std::string(list));
    return found->AsArray()[index];
}

std::string_view GltfReader::ViewBytes(size_t bufferView) const {
    const JsonValue& view = At("bufferViews", bufferView);
    const size_t start = IndexOf(view, "byteOffset");
    const size_t size = IndexOf(view, "byteLength");
    // The start is checked first, so the subtraction can't wrap below zero, and a huge size can't
    // overflow a sum.
    if (start > m_binary.size() || size > m_binary.size() - start) Fail("is cut off");
    return m_binary.substr(start, size);
}

// Gives the accessor's numbers as floats, whatever type the file has them in, one vertex after the
// other with no gaps.
GltfReader::Numbers GltfReader::ReadNumbers(size_t accessor) const {
    const JsonValue& json = At("accessors", accessor);
    const size_t component = IndexOf(json, "componentType");
    const size_t width = WidthOf(TextOf(json, "type"));
    const size_t size = width * SizeOf(component);
    const size_t count = IndexOf(json, "count");
    const size_t view = IndexOf(json, "bufferView");
    const JsonValue* normalized = json.Find("normalized");
    // Without a stride of its own the view is tightly packed, so one vertex follows the other at
    // exactly its size.
    const NumberPlace place{.bytes = ViewBytes(view),
                            .offset = IndexOf(json, "byteOffset"),
                            .stride = IndexOf(At("bufferViews", view), "byteStride", size),
                            .width = width,
                            .areShares = normalized && normalized->AsBool()};
    // The last vertex needs only its own size, not a whole stride: three of 12 bytes at a stride
    // of 16 take 2 * 16 + 12 = 44 bytes.
    if (width == 0 || (count > 0 && place.offset + (count - 1) * place.stride + size > place.bytes.size())) {
        Fail("has numbers outside their place");
    }

    Numbers numbers{.values = std::vector<float>(count * width), .width = width};
    switch (component) {
        case Byte: Copy<int8_t>(place, numbers.values); break;
        case UnsignedByte: Copy<uint8_t>(place, numbers.values); break;
        case Short: Copy<int16_t>(place, numbers.values); break;
        case UnsignedShort: Copy<uint16_t>(place, numbers.values); break;
        case UnsignedInt: Copy<uint32_t>(place, numbers.values); break;
        default: Copy<float>(place, numbers.values);
    }
    return numbers;
}

// Reads only what hangs below the chosen scene's roots, or the first scene's when none is chosen.
// Nodes outside it get no entry in m_nodes, which NodeOf relies on.
void GltfReader::ReadNodes() {
    const JsonValue& scene = At("scenes", IndexOf(m_json, "scene"));
    const JsonValue* roots = scene.Find("nodes");
    if (!roots) return;
    // A parent of -1 marks a root, and a level of -1 a node without any level of detail.
    for (const JsonValue& root : roots->AsArray()) ReadNode(root.AsInteger<size_t>(), -1, -1);
}

// Adds the node before its children, so a parent always has a lower index than what hangs below
// it.
void GltfReader::ReadNode(size_t index, int parent, int level) {
    const JsonValue& json = At("nodes", index);
    const JsonValue* allNodes = m_json.Find("nodes");
    // In a tree each node is read once, so being asked for one more than the file has means a
    // loop. Without this the recursion wouldn't end.
    if (m_model->nodes.size() >= allNodes->AsArray().size()) Fail("has a node below itself");

    const auto position = NumbersOf(json, "translation", {0, 0, 0});
    const auto rotation = NumbersOf(json, "rotation", {0, 0, 0, 1});
    const auto scale = NumbersOf(json, "scale", {1, 1, 1});
    const int node = static_cast<int>(m_model->nodes.size());
    Model::Node read{.name = TextOf(json, "name"), .parent = parent};
    // Mirrored along x: a place changes the sign of x, a rotation those of y and z. ReadCorners,
    // ReadBones and ReadTrack do the same and have to stay in step with this.
    read.pose = {{-position[0], position[1], position[2]},
                 {rotation[0], -rotation[1], -rotation[2], rotation[3]},
                 {scale[0], scale[1], scale[2]}};
    read.level = LevelNamed(read.name, level);
    m_model->nodes.push_back(read);
    // The file numbers nodes by their place in its list, the model by the order in which they're
    // reached; this leads from one to the other.
    m_nodes[index] = node;

    if (const JsonValue* mesh = json.Find("mesh")) {
        const JsonValue* skeleton = json.Find("skin");
        ReadMesh(At("meshes", mesh->AsInteger<size_t>()), node,
                 skeleton ? FirstBoneOf(skeleton->AsInteger<size_t>()) : 0);
    }
    if (const JsonValue* children = json.Find("children")) {
        // Takes the level from the local copy, as the model's list grows during the recursion and
        // references into it would not last.
        for (const JsonValue& child : children->AsArray()) ReadNode(child.AsInteger<size_t>(), node, read.level);
    }
}

// Makes one mesh of each primitive, as each has its own material; all of them hang on the same
// node.
void GltfReader::ReadMesh(const JsonValue& json, int node, size_t firstBone) {
    const JsonValue* primitives = json.Find("primitives");
    if (!primitives) Fail("has a mesh without triangles");
    for (const JsonValue& primitive : primitives->AsArray()) {
        Mesh mesh{.material = static_cast<int>(IndexOf(primitive, "material")), .node = node};
        // A primitive that names no material gets index 0, which exists because ReadMaterials
        // leaves at least one.
        if (mesh.material >= static_cast<int>(m_model->materials.size())) Fail("has a mesh without material");
        ReadCorners(primitive, mesh);
        ReadWeights(primitive, firstBone, mesh);
        // Comes after ReadCorners, because the indices are checked against the number of
        // positions.
        ReadTriangles(primitive, mesh);
        m_model->meshes.push_back(std::move(mesh));
    }
}

// Leaves it to the caller whether an attribute may be missing: ReadCorners insists on positions
// and normals but does without uvs and colours.
GltfReader::Numbers GltfReader::ReadAttribute(const JsonValue& primitive, std::string_view name) const {
    const JsonValue* attributes = primitive.Find("attributes");
    const JsonValue* accessor = attributes ? attributes->Find(name) : nullptr;
    return accessor ? ReadNumbers(accessor->AsInteger<size_t>()) : Numbers();
}

void GltfReader::ReadCorners(const JsonValue& primitive, Mesh& mesh) const {
    const auto readVectors = [&](std::string_view name, std::vector<Vector3>& to) {
        const Numbers from = ReadAttribute(primitive, name);
        // Catches both a missing attribute and one of another width, before the loop takes the
        // values three by three.
        if (from.width != 3) Fail("has triangles without " + std::string(name));
        to.reserve(from.Count());
        for (size_t i = 0; i < from.values.size(); i += 3) {
            to.push_back({-from.values[i], from.values[i + 1], from.values[i + 2]});
        }
    };
    readVectors("POSITION", mesh.positions);
    readVectors("NORMAL", mesh.normals);
    const Numbers uvs = ReadAttribute(primitive, "TEXCOORD_0");
    mesh.uvs.reserve(uvs.Count());
    for (size_t i = 0; i < uvs.Count(); ++i) mesh.uvs.push_back({uvs.values[2 * i], uvs.values[2 * i + 1]});
    const Numbers colors = ReadAttribute(primitive, "COLOR_0");
    for (size_t i = 0; i < colors.Count(); ++i) {
        mesh.colors.push_back(PackedColor(&colors.values[i * colors.width], colors.width));
    }
}

void GltfReader::ReadWeights(const JsonValue& primitive, size_t firstBone, Mesh& mesh) const {
    const Numbers bones = ReadAttribute(primitive, "JOINTS_0");
    const Numbers weights = ReadAttribute(primitive, "WEIGHTS_0");
    // With either bones or weights missing, the mesh gets none and stays unskinned.
    for (size_t i = 0; i < std::min(bones.Count(), weights.Count()); ++i) {
        // The file counts joints within their own skeleton, the model has all bones in one list.
        // With a first skeleton of 20 bones, joint 3 of the second becomes 23.
        const auto bone = [&](size_t k) { return static_cast<uint8_t>(bones.values[4 * i + k] + firstBone); };
        mesh.bones.push_back({bone(0), bone(1), bone(2), bone(3)});
        const float* weight = &weights.values[4 * i];
        mesh.weights.push_back({weight[0], weight[1], weight[2], weight[3]});
    }
}

void GltfReader::ReadTriangles(const JsonValue& primitive, Mesh& mesh) const {
    const JsonValue* indices = primitive.Find("indices");
    if (!indices) Fail("has triangles without indices");
    const Numbers corners = ReadNumbers(indices->AsInteger<size_t>());
    mesh.indices.reserve(corners.values.size());
    // The corners keep the file's order, although the mirroring in ReadCorners makes them run the
    // other way round when seen from the front.
    for (const float index : corners.values) {
        // With 24 positions, 23 is the last index that passes.
        if (index >= static_cast<float>(mesh.positions.size())) Fail("has a triangle without corners");
        mesh.indices.push_back(static_cast<uint32_t>(index));
    }
}

// Adds up the joints of the skeletons before this one. That matches ReadBones, which appends them
// in the same order; with 20 and 5 joints the third skeleton starts at 25.
size_t GltfReader::FirstBoneOf(size_t skeleton) const {
    size_t first = 0;
    for (size_t i = 0; i < skeleton; ++i) {
        if (const JsonValue* joints = At("skins", i).Find("joints")) first += joints->AsArray().size();
    }
    return first;
}

// Turns the file's number of a node into the model's, which works only once ReadNodes is done.
int GltfReader::NodeOf(const JsonValue& index) const {
    const auto found = m_nodes.find(index.AsInteger<size_t>());
    if (found == m_nodes.end()) Fail("moves a node that isn't in its scene");
    return found->second;
}

// Appends the bones of all skeletons to one list, each with its node and its inverse bind matrix
// as a pose.
void GltfReader::ReadBones() {
    const JsonValue* skeletons = m_json.Find("skins");
    if (!skeletons) return;
    for (const JsonValue& skeleton : skeletons->AsArray()) {
        const JsonValue* joints = skeleton.Find("joints");
        const JsonValue* matrices = skeleton.Find("inverseBindMatrices");
        if (!joints || !matrices) Fail("has a skeleton without bones");
        const Numbers rests = ReadNumbers(matrices->AsInteger<size_t>());
        // Each joint needs a matrix of its own; surplus matrices are ignored.
        if (rests.width != 16 || rests.Count() < joints->AsArray().size()) Fail("has a skeleton without places");
        for (size_t i = 0; i < joints->AsArray().size(); ++i) {
            // The columns of the matrix, mirrored like everything.
            const auto column = [&](size_t k) {
                // Sixteen numbers for each matrix, column after column, so the second bone's
                // column 3 starts at 16 + 12 = 28.
                const float* v = &rests.values[16 * i + 4 * k];
                return Vector3{-v[0], v[1], v[2]};
            };
            // The length of the upward column stands for all three directions, so a bone's scale
            // is taken to be even.
            const float scale = Length(column(1));
            // Column 3 is the place, column 2 points ahead and column 1 up. Two directions settle
            // the rotation, so column 0, whose signs mirroring would change differently, isn't
            // needed.
            m_model->bones.push_back({NodeOf(joints->AsArray()[i]),
                                      {column(3), Quaternion::LookAlong(column(2), column(1)), {scale, scale, scale}}});
        }
    }
    // Counts the bones of all skeletons together, since they share one list.
    if (m_model->bones.size() > Model::kMostBones) Fail("has too many bones");
}

void GltfReader::ReadClips() {
    const JsonValue* animations = m_json.Find("animations");
    if (!animations) return;
    for (const JsonValue& animation : animations->AsArray()) {
        const JsonValue* channels = animation.Find("channels");
        const JsonValue* samplers = animation.Find("samplers");
        if (!channels || !samplers) Fail("has a motion without tracks");
        Model::Clip clip{.name = TextOf(animation, "name")};
        // Channels refer to the samplers of their own animation, so these are handed along.
        for (const JsonValue& channel : channels->AsArray()) ReadTrack(channel, *samplers, clip);
        m_model->clips.push_back(std::move(clip));
    }
}

void GltfReader::ReadTrack(const JsonValue& channel, const JsonValue& samplers, Model::Clip& clip) {
    const JsonValue* target = channel.Find("target");
    const JsonValue* node = target ? target->Find("node") : nullptr;
    const size_t index = IndexOf(channel, "sampler");
    if (!node || index >= samplers.AsArray().size()) Fail("has a track that moves nothing");
    const JsonValue& sampler = samplers.AsArray()[index];
    // Cubic splines store tangents beside each value, three entries to a key, which the reading
    // below would take for keys.
    if (TextOf(sampler, "interpolation") == "CUBICSPLINE") Fail("has a motion that isn't sampled");

    using Kind = Model::Clip::Track::Kind;
    const std::string path = TextOf(*target, "path");
    // Skips other targets, such as the weights of morph shapes, without failing, and before NodeOf
    // could object to their node.
    if (path != "translation" && path != "rotation" && path != "scale") return;
    const Kind kind = path == "translation" ? Kind::Position : path == "rotation" ? Kind::Rotation : Kind::Scale;
    Model::Clip::Track track{kind, NodeOf(*node), ReadNumbers(IndexOf(sampler, "input")).values,
                             ReadNumbers(IndexOf(sampler, "output")).values};
    const size_t width = kind == Kind::Rotation ? 4 : 3;
    // A rotation with 10 keys needs at least 40 numbers. The check also makes sure that there is a
    // last time for the clip's length.
    if (track.times.empty() || track.values.size() < track.times.size() * width) Fail("has a track without keys");
    // Mirrors the keys as ReadNode does the poses: x for positions, y and z for rotations. Scales
    // have no side and stay.
    for (size_t i = 0; i + width <= track.values.size(); i += width) {
        if (kind == Kind::Position) track.values[i] *= -1;
        if (kind != Kind::Rotation) continue;
        track.values[i + 1] *= -1;
        track.values[i + 2] *= -1;
    }
    // The clip lasts as long as its longest track; glTF has the times of a track in rising order,
    // so the last is the latest.
    clip.length = std::max(clip.length, track.times.back());
    clip.tracks.push_back(std::move(track));
}

void GltfReader::ReadMaterials() {
    if (const JsonValue* materials = m_json.Find("materials")) {
        for (const JsonValue& material : materials->AsArray()) m_model->materials.push_back(ReadMaterial(material));
    }
    // Gives meshes without a material something to refer to, as their index falls back to 0.
    if (m_model->materials.empty()) m_model->materials.push_back(std::make_shared<Material>());
}

std::shared_ptr<const Material> GltfReader::ReadMaterial(const JsonValue& json) {
    const std::string name = TextOf(json, "name");
    Shader shader = ShaderNamed(name);
    // The name goes first: a mask matters only where the name led to Standard.
    if (shader == Shader::Standard && TextOf(json, "alphaMode") == "MASK") shader = Shader::Cutout;
    const auto material = std::make_shared<Material>(shader, name);
    const JsonValue* doubleSided = json.Find("doubleSided");
    material->SetDoubleSided(doubleSided && doubleSided->AsBool());

    // Takes the place of an absent surface, so that the look-ups below find nothing and use their
    // fallbacks. It has to live as long as the pointer to it.
    const JsonValue none;
    const JsonValue* surface = json.Find("pbrMetallicRoughness");
    if (!surface) surface = &none;
    material->SetColor("_Color", StoredColor(NumbersOf(*surface, "baseColorFactor", {1, 1, 1, 1})));
    ReadPicture(surface->Find("baseColorTexture"), material, {"_MainTex", "_Diffuse"});
    // glTF gives roughness, the shaders want the opposite: 0.3 becomes 0.7, and an absent one,
    // which means 1, becomes 0.
    const float smoothness = 1 - NumberOf(*surface, "roughnessFactor", 1);
    material->SetNumber("_Smoothness", smoothness);
    material->SetNumber("_smoothness", smoothness);
    material->SetNumber("_Metalic", NumberOf(*surface, "metallicFactor", 1));
    ReadPicture(json.Find("normalTexture"), material, {"_Normal"});

    // The strength of a glow travels as the colour's opacity, so that lamps can outshine white.
    Color emission = StoredColor(NumbersOf(json, "emissiveFactor", {0, 0, 0}));
    // Without a strength in the file the opacity stays at the 1 that StoredColor gives to three
    // numbers.
    if (const JsonValue* extensions = json.Find("extensions")) {
        if (const JsonValue* strength = extensions->Find("KHR_materials_emissive_strength")) {
            emission.a = NumberOf(*strength, "emissiveStrength", 1);
        }
    }
    material->SetColor("_Emission", emission);
    ReadPicture(json.Find("emissiveTexture"), material, {"_EmissionMap"});
    return material;
}

// Follows the reference from texture to image. An image inside the file is read at once, one with
// an address is left to Finish; without a reference the material simply gets no picture.
void GltfReader::ReadPicture(const JsonValue* textureReference, const std::shared_ptr<Material>& material,
                             std::vector<std::string_view> names) {
    if (!textureReference) return;
    const size_t image = IndexOf(At("textures", IndexOf(*textureReference, "index")), "source");
    if (const JsonValue* address = At("images", image).Find("uri")) {
        const std::filesystem::path path = std::filesystem::path(m_path).parent_path() / address->AsText();
        // Addresses count from the model's folder, and the ending is dropped before loading:
        // "textures/wood.png" beside "cars/a.glb" becomes "cars/textures/wood".
        m_outerPictures.push_back({material, std::move(names), (path.parent_path() / path.stem()).string()});
        return;
    }
    if (image >= m_pictures.size()) m_pictures.resize(image + 1);
    // Materials that use the same image share one picture, which is read when the first of them
    // asks for it.
    if (!m_pictures[image]) {
        const std::string bytes(ViewBytes(IndexOf(At("images", image), "bufferView")));
        // The image's index keeps the names of several pictures from one file apart, as in
        // "a.glb#2".
        m_pictures[image] = Picture::Read(m_path + "#" + std::to_string(image), bytes);
    }
    for (const std::string_view name : names) material->SetPicture(name, m_pictures[image]);
}

} // namespace torvane
