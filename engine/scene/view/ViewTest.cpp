/*
 * Tests cameras, model views, materials, meshes and animation together in a small world without a
 * window. Most tests build on Cart, a model small enough that the expected places can be worked
 * out by hand. Models are set directly, or put among the resources where a layout has to find them
 * by name.
 */
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/scene/view/Camera.h"
#include "engine/scene/view/ModelAnimation.h"
#include "engine/scene/view/ModelMaterial.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;

// Leaves room for rounding: anything nearer than a thousandth passes.
MATCHER_P(NearVector, expected, "") { return Distance(arg, expected) < 1e-3f; }

// The framework makes a new one for each test, so no objects are left over from the test before.
class View : public testing::Test {
protected:
    // Sets the pose before adding the component, so that the component finds its object in place
    // from the beginning.
    template <class T>
    T& Make(const char* name, const Pose& pose = {}) {
        SceneObject& object = world.scenes.Active().Create(name);
        object.SetLocalPose(pose);
        return object.Add<T>();
    }

    World world;
};

// A body with a wheel two ahead of it, each a triangle of the same material; the wheel has a coarse second level.
std::shared_ptr<const Model> Cart() {
    auto cart = std::make_shared<Model>();
    cart->nodes = {{"Body"}, {"Wheel", 0, {.position = {0, 0, 2}}}, {"Wheel_LOD1", 0, {}, 1}};
    cart->materials = {std::make_shared<Material>(Shader::Paint, "Paint")};
    for (int node = 0; node < 3; ++node) {
        // The three meshes have the same corners, so any difference in a result comes from the
        // nodes.
        cart->meshes.push_back({.positions = {{0, 0, 0}, {0, 1, 0}, {1, 0, 0}},
                                .normals = {{0, 0, -1}, {0, 0, -1}, {0, 0, -1}},
                                .indices = {0, 1, 2},
                                .node = node});
    }
    cart->Measure();
    return cart;
}

// Turned by 90 degrees, the camera looks along +x. At a distance of 10 an angle of 90 degrees
// reaches 10 up, and 20 sideways in a picture twice as wide as high. The point at height 12 and z
// -30 is just that far from the middle, so it falls on the corner.
TEST_F(View, CameraProjectsThereAndBack) {
    world.screen.Resize({1000, 500});
    Camera& camera = Make<Camera>("Camera", {.position = {0, 2, -10}, .rotation = Quaternion::FromEuler({0, 90, 0})});
    camera.fieldOfView = 90;
    EXPECT_THAT(camera.WorldToViewport({10, 2, -10}), NearVector(Vector3(0.5f, 0.5f, 10)));
    EXPECT_THAT(camera.WorldToScreen({10, 12, -30}), NearVector(Vector3(1000, 500, 10))) << "the right upper corner";
    // A negative depth marks a point behind the camera.
    EXPECT_LT(camera.WorldToViewport({-5, 2, -10}).z, 0);
    for (const bool orthographic : {false, true}) {
        camera.orthographic = orthographic;
        const Vector3 point{7, 3, -11};
        const Vector3 seen = camera.WorldToScreen(point);
        const Ray ray = camera.ScreenPointToRay({seen.x, seen.y});
        // The distance is measured from the ray's own origin, which for an orthographic camera
        // changes with the place on the screen.
        EXPECT_THAT(ray.At(Dot(point - ray.origin, ray.direction)), NearVector(point));
    }
}

// Here the 90 degrees span the width, so x 10 at depth 10 is the right edge for both sizes. The
// upper edge follows from the shape: 10 * 1000 / 500 = 20 for the narrower screen, about 13.3 for
// the other.
TEST_F(View, CamerasCanKeepTheirWidth) {
    Camera& camera = Make<Camera>("Camera");
    camera.fieldOfView = 90;
    camera.keepsWidth = true;
    for (const Vector2 size : {Vector2{500, 1000}, {750, 1000}}) {
        world.screen.Resize(size);
        EXPECT_THAT(camera.WorldToScreen({10, 0, 10}), NearVector(Vector3(size.x, 500, 10)));
        const float top = 10 * size.y / size.x;
        EXPECT_THAT(camera.WorldToScreen({0, top, 10}), NearVector(Vector3(size.x / 2, 1000, 10)));
    }
}

TEST_F(View, CameraShowsWhatLiesInItsPicture) {
    Camera& camera = Make<Camera>("Camera");
    ModelView& cart = Make<ModelView>("Cart", {.position = {0, 0, 50}});
    cart.SetModel(Cart());
    EXPECT_TRUE(cart.IsVisible());

    // Far off to the side first, then behind the camera.
    cart.Object().SetLocalPosition({200, 0, 50});
    EXPECT_FALSE(cart.IsVisible());
    cart.Object().SetLocalPosition({0, 0, -50});
    EXPECT_FALSE(cart.IsVisible());
    cart.Object().SetLocalPosition({0, 0, 50});
    camera.layerDistances[0] = 30;
    EXPECT_FALSE(cart.IsVisible()) << "too far for its layer";
    cart.Object().SetLayer(3);
    EXPECT_TRUE(cart.IsVisible());
    // A mask of 1 has the bit of layer 0 alone, and the cart is on layer 3 by now.
    camera.cullingMask = 1;
    EXPECT_FALSE(cart.IsVisible());
}

// Pointers let the test end each hold at a chosen moment. The first one's end must not switch the
// cameras on while the second still lasts.
TEST_F(View, SceneCamerasAreOffWhileAnybodyWantsIt) {
    auto first = std::make_unique<SceneCamerasOff>();
    auto second = std::make_unique<SceneCamerasOff>();
    first.reset();
    EXPECT_TRUE(SceneCamerasOff::IsHeld());
    second.reset();
    EXPECT_FALSE(SceneCamerasOff::IsHeld());
}

// The layout gives the wheel no position, so it takes the node's: 5 for the cart and 2 for the
// node make 7. Being inactive doesn't keep Node from finding it. Body has no object yet and no
// node above it, so a new one is made right below the view.
TEST_F(View, NodesBecomeObjects) {
    System<Resources>().Put<Model>("Cart", Cart());
    SceneObject& object = Copy(Template("Cart.xml", R"(
        <ModelView name="Cart" model="Cart" position="0 0 5"><Object name="Wheel" active="false"/></ModelView>)"));
    ModelView& cart = *object.Get<ModelView>();
    EXPECT_THAT(object.Child("Wheel")->WorldPose().position, NearVector(Vector3(0, 0, 7)));
    EXPECT_EQ(cart.Node("Wheel"), object.Child("Wheel"));
    EXPECT_EQ(cart.Node("Body")->Parent(), &object);
    EXPECT_EQ(cart.Node("Door"), nullptr);
}

TEST_F(View, LayoutsMoveNodesAndChangeMaterials) {
    const auto livery = Picture::FromPixels(1, 1, {0, 0, 255, 255});
    // The resources must be there before the copy is made, as the layout refers to them by name.
    System<Resources>().Put<Model>("Cart", Cart());
    System<Resources>().Put<Picture>("Liveries/Blue", livery);
    SceneObject& object = Copy(Template("Cart.xml", R"(
        <ModelView name="Cart" model="Cart" position="0 0 5"><Object name="Wheel" position="0 1 0"/>
            <ModelMaterial material="Paint" picture="Liveries/Blue" color="#FF0000"/></ModelView>)"));
    ModelView& cart = *object.Get<ModelView>();
    // The layout's position replaces the node's, so the 2 ahead is gone and the cart's 5 remains.
    EXPECT_THAT(object.Child("Wheel")->WorldPose().position, NearVector(Vector3(0, 1, 5)));
    EXPECT_EQ(cart.Materials()[0]->GetPicture("_Diffuse"), livery);
    EXPECT_EQ(cart.Materials()[0]->GetColor("_Color"), Color(1, 0, 0, 1));
    // Node made this object, so its position counts as the model's even after the move, and the
    // next SetModel resets it. The wheel got its position from the layout and keeps it.
    cart.Node("Body")->SetLocalPosition({3, 0, 0});
    cart.SetModel(Cart());
    EXPECT_EQ(object.Child("Wheel")->LocalPose().position, Vector3(0, 1, 0)) << "it is its own";
    EXPECT_EQ(object.Child("Body")->LocalPose().position, Vector3()) << "the new model's";
}

// With nothing moving, body and wheel become one mesh and the coarse wheel another. Naming node 1
// as a mover splits the wheel off, which makes three. The part's mover is the index in the list
// handed over, hence 0 and not 1.
TEST_F(View, MeshesAreJoinedUnlessTheyMove) {
    const auto cart = Cart();
    EXPECT_EQ(JoinMeshes(*cart, {}).size(), 2u) << "one for each level";
    const std::vector<ModelPart> parts = JoinMeshes(*cart, std::vector<int>{1});
    ASSERT_EQ(parts.size(), 3u);
    EXPECT_EQ(parts[1].mover, 0);
    EXPECT_THAT(parts[1].mesh.positions[0], NearVector(Vector3(0, 0, 0))) << "seen from the wheel";
    // Corners 0 to 2 are the body's, so 3 is the wheel's first, moved ahead by its node.
    EXPECT_THAT(JoinMeshes(*cart, {})[0].mesh.positions[3], NearVector(Vector3(0, 0, 2)));
}

TEST_F(View, ModelFilesShareThePicturesBesideThem) {
    const auto blue = Picture::FromPixels(1, 1, {0, 0, 255, 255});
    System<Resources>().Put<Picture>("Cars/Paints/Blue", blue);
    const std::string json = R"({"scenes":[{}],"images":[{"uri":"Paints/Blue.png"}],"textures":[{"source":0}],
        "materials":[{"name":"Paint","pbrMetallicRoughness":{"baseColorTexture":{"index":0}}}]})";
    std::string bytes = "glTF";
    // The binary header after its first four letters: version 2, the whole length and the length
    // of the JSON chunk. The 20 counts 12 bytes of file header and 8 of chunk header.
    for (const size_t word : {size_t{2}, 20 + json.size(), json.size()}) {
        // Writes each number as four bytes, the lowest first, as the format wants it.
        for (int shift = 0; shift < 32; shift += 8) bytes += static_cast<char>(word >> shift & 255);
    }
    // The picture's path is taken from the model's folder and loses its ending, which gives the
    // name under which it was put above.
    const auto model = Model::Read("Cars/Wagon", bytes + "JSON" + json);
    EXPECT_EQ(model->materials[0]->GetPicture("_Diffuse"), blue);
}

TEST_F(View, LargePartsAreCutIntoPieces) {
    // Three pairs of corners at z 0, 10 and 500. The triangles begin at corners 0, 1 and 2, which
    // lie in different cells of size 5, so each becomes a piece.
    Mesh road{.normals = std::vector<Vector3>(6, {0, 1, 0}), .indices = {0, 1, 2, 1, 3, 2, 2, 4, 5}};
    for (const float z : {0.0f, 10.0f, 500.0f}) road.positions.insert(road.positions.end(), {{0, 0, z}, {5, 0, z}});
    const auto model = Model::FromMesh(road, std::make_shared<Material>());
    const std::vector<ModelPart> pieces = CutIntoPieces(JoinMeshes(*model, {}), 5);
    ASSERT_EQ(pieces.size(), 3u) << "by where each triangle begins";
    EXPECT_EQ(pieces[0].mesh.positions.size(), 3u);
    // This is the long triangle, from z 10 to 500 with its middle at 255. It belongs to one piece
    // although it runs through many cells.
    EXPECT_THAT(pieces[1].bounds.center, NearVector(Vector3(2.5f, 0, 255)));
    EXPECT_EQ(CutIntoPieces(JoinMeshes(*model, {}), 1000).size(), 1u);
}

TEST_F(View, MaterialsAreSharedUntilWritten) {
    const auto model = Cart();
    ModelView& first = Make<ModelView>("First");
    ModelView& second = Make<ModelView>("Second");
    first.SetModel(model);
    second.SetModel(model);
    EXPECT_EQ(first.Materials()[0], second.Materials()[0]);

    Material& own = first.OwnMaterial(first.FindMaterial("Paint"));
    own.SetNumber("_Metalic", 0.7f);
    // Paint has no value of this name, so the write is dropped and reading it gives 0.
    own.SetNumber("_Wheels", 3);
    EXPECT_EQ(&first.OwnMaterial(0), &own);
    EXPECT_EQ(first.Materials()[0]->Number("_Metalic"), 0.7f);
    EXPECT_FALSE(own.Has("_Wheels"));
    EXPECT_EQ(own.Number("_Wheels"), 0);
    EXPECT_EQ(second.Materials()[0]->Number("_Metalic"), 0);
    // Hands the first view's copy to the second, which then shows what was written to it.
    second.SetMaterial(0, first.Materials()[0]);
    EXPECT_EQ(second.Materials()[0]->Number("_Metalic"), 0.7f);
}

// Plays a turn and a lift on a crane of two bones, checking where a point on the arm goes at the
// start, midway, after the end and in the next clip.
TEST_F(View, SkeletonsMoveWithTheirClips) {
    auto crane = std::make_shared<Model>();
    crane->nodes = {{"Foot"}, {"Arm", 0, {.position = {0, 2, 0}}}};
    // A bone's pose takes corners from the model's place into the bone's own. The arm's joint is
    // at height 2, hence the -2.
    crane->bones = {{0, {}}, {1, {.position = {0, -2, 0}}}};
    using Kind = Model::Clip::Track::Kind;
    const Quaternion side = Quaternion::FromEuler({0, 0, 90});
    // A track has its kind, node, key times and then the values in a row: four to a key for a
    // rotation, three for a position.
    crane->clips = {{"Swing", 2, {{Kind::Rotation, 1, {0, 2}, {0, 0, 0, 1, side.x, side.y, side.z, side.w}}}},
                    {"Lift", 1, {{Kind::Position, 0, {0, 1}, {0, 0, 0, 0, 4, 0}}}}};
    ModelView& view = Make<ModelView>("Crane");
    view.SetModel(crane);
    ModelAnimation& animation = view.Object().Add<ModelAnimation>();
    // Without a fade the poses belong to one clip alone, so they can be worked out exactly.
    animation.fade = 0;
    animation.loops = false;
    // Where the tip of the arm goes, which lies a metre above its joint.
    const auto tip = [&] {
        std::vector<Pose> bones;
        animation.PlaceBones(bones);
        return bones[1].ToOuter({0, 3, 0});
    };
    animation.Play("Swing");
    EXPECT_THAT(tip(), NearVector(Vector3(0, 3, 0)));
    world.AdvanceFor(1);
    // After 1 of 2 seconds the arm has turned by 45 degrees, which puts its metre half to the side
    // and half up.
    EXPECT_THAT(tip(), NearVector(Vector3(-std::sqrt(0.5f), 2 + std::sqrt(0.5f), 0)));
    EXPECT_NEAR(animation.NormalizedTime(), 0.5f, 1e-3f);
    world.AdvanceFor(5);
    // The clip doesn't loop, so it stays at its last key, 90 degrees, however much time goes by.
    EXPECT_THAT(tip(), NearVector(Vector3(-1, 2, 0)));
    EXPECT_FALSE(animation.IsPlaying());
    animation.Play("Lift");
    world.AdvanceFor(0.5);
    // Half of the lift by 4 raises the tip from 3 to 5. The arm is upright again, as nothing of
    // the first clip remains.
    EXPECT_THAT(tip(), NearVector(Vector3(0, 5, 0)));
}

TEST_F(View, LevelOfDetailFollowsTheSizeUnlessForced) {
    ModelView& cart = Make<ModelView>("Cart");
    cart.SetModel(Cart());
    EXPECT_EQ(cart.LevelFor(0.5f), 0);
    // 0.01 is below the limits of further levels too, but the cart has just two, so the count
    // stops at 1. The forced 4 is cut to 1 in the same way.
    EXPECT_EQ(cart.LevelFor(0.01f), 1);
    cart.ForceLevel(4);
    EXPECT_EQ(cart.LevelFor(0.5f), 1);
}

} // namespace
} // namespace torvane
