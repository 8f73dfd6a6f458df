/*
 * Checks how a car's pictures, models and liveries are found, and how a shown car changes from one
 * livery to another. The fixture sets up a world with a single car and three side pictures, and
 * the tests built on it look things up by id or drive a CarLiverySwapper through the world's
 * clock. The last test stands apart: it makes a world of its own and walks through every car in
 * the content's item list.
 */
#include "core/content/RacingContent.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/TextResource.h"
#include "garage/cars/CarLiverySwapper.h"
#include "garage/cars/CarResourcesLoader.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

// A car of three liveries, whose files are there, and one without any.
class Cars : public testing::Test {
protected:
    // Members are built before this body runs, so m_world is already there when the content is set
    // up and the car is added.
    Cars() {
        UseContent(OpenContent());
        System<RacingContent>().cars.Add(m_wren);
        for (const char* name : {"Default", "Kestrane_Wren_A", "Kestrane_Wren_C"}) {
            System<Resources>().Put(std::string("Pictures/CarSideViews/") + name, MakePicture());
        }
    }
    // All these pictures have the same single pixel. EXPECT_EQ on shared pointers compares
    // addresses, so the tests tell pictures apart by which object they get, not by what it shows.
    static std::shared_ptr<const Picture> MakePicture() { return Picture::FromPixels(1, 1, {1, 2, 3, 4}); }
    std::shared_ptr<const Picture> Named(const std::string& name) {
        return System<Resources>().Load<Picture>("Pictures/CarSideViews/" + name);
    }

    World m_world;
    const CarVO m_wren{.Id = 1014, .Name = "Kestrane_Wren", .Liveries = {101401, 101402, 101403}};
};

TEST_F(Cars, PicturesAreFoundByTheIdOfACarOrALivery) {
    // A car's own id leads to the picture of its first livery, and a livery's id to its own:
    // 101403 is third in the list and gives the one ending in C. 101409 is no livery of this car,
    // 10140 is only the beginning of one, and no car 2014 was added, so these end at the default.
    const std::vector<std::pair<std::string, std::string>> cases{{"1014", "Kestrane_Wren_A"},
                                                                 {"101401", "Kestrane_Wren_A"},
                                                                 {"101403", "Kestrane_Wren_C"},
                                                                 {"101409", "Default"},
                                                                 {"", "Default"},
                                                                 {"10140", "Default"},
                                                                 {"2014", "Default"}};
    for (const auto& [id, name] : cases) {
        EXPECT_EQ(CarResourcesLoader::GetSpriteById(CarSpriteType::SideView, id), Named(name)) << id;
    }
    // An optional without a value is accepted too, and ends at the same default.
    EXPECT_EQ(CarResourcesLoader::GetSpriteById(CarSpriteType::SideView, std::optional<int>()), Named("Default"));
}

TEST_F(Cars, AMissingModelIsReplaced) {
    EXPECT_NE(CarResourcesLoader::Get3DModelPrefab(1014), nullptr);
    // This car has only a name, and one that no model goes by, so the shared default must come
    // back as the very same object.
    EXPECT_EQ(CarResourcesLoader::Get3DModelPrefab(CarVO{.Name = "Nobody"}), CarResourcesLoader::GetDefault3DModel());
}

TEST_F(Cars, LiveriesAreSwappedByNumberAndId) {
    CarLiverySwapper& livery = m_world.scenes.Active().Create("Car").Add<CarLiverySwapper>();
    ModelView& view = livery.Object().Add<ModelView>();
    livery.SetCar(m_wren);
    livery.SwapLiveryById(101402);
    // 101402 is the second of the three ids, and indices count from 0.
    EXPECT_EQ(livery.CarLiveryIndex(), 1);
    const int paint = view.FindMaterial("Paint");
    EXPECT_EQ(view.Materials()[static_cast<size_t>(paint)]->GetPicture("_Diffuse"),
              CarResourcesLoader::GetLivery(m_wren, 1));

    // Capturing starts only here, so that ElementsAre, which demands exactly one text, isn't upset
    // by anything logged during the setup above.
    LogCapture log;
    // Three liveries have the indices 0 to 2, so 3 is the first one past the end. The swapper then
    // goes back to livery 0 instead of staying at 1.
    livery.SwapLivery(3);
    EXPECT_EQ(livery.CarLiveryIndex(), 0);
    EXPECT_THAT(log.Texts(), testing::ElementsAre(testing::HasSubstr("out of bounds : liveryindex = 3")));
}

TEST_F(Cars, ALiveryGivesWayToAnother) {
    CarLiverySwapper& livery = m_world.scenes.Active().Create("Car").Add<CarLiverySwapper>();
    ModelView& view = livery.Object().Add<ModelView>();
    livery.SetCar(m_wren);
    const int paint = view.FindMaterial("Paint");
    // Looked up again at each call, because a fade can change which material or shader the slot
    // holds; a pointer kept from before could be out of date.
    const auto material = [&] { return view.Materials()[static_cast<size_t>(paint)]; };
    const auto shown = [&] { return material()->GetPicture("_Diffuse"); };
    livery.FadeToLivery(101402, CarLiverySwapper::kPreviewSeconds);
    m_world.AdvanceFor(0.4);
    // While the fade runs, the car is drawn with the switching shader, and 0.4 seconds in its
    // number is still within 0.3 of 0.
    EXPECT_EQ(material()->GetShader(), Shader::LiverySwitcher);
    EXPECT_NEAR(material()->Number("_LiverySwitcher"), 0, 0.3f);
    // That makes 0.9 seconds in all, by which time a preview fade has to be over and the plain
    // picture in place.
    m_world.AdvanceFor(0.5);
    EXPECT_FALSE(livery.IsFading());
    EXPECT_EQ(shown(), CarResourcesLoader::GetLivery(m_wren, 1));

    // Whatever cuts a fade off, the car wears what was chosen last.
    livery.FadeToLivery(101403, CarLiverySwapper::kPurchaseSeconds);
    m_world.AdvanceFor(0.1);
    // This cuts off the fade to 101403 after a tenth of a second. The new fade starts from livery
    // 2, the target of the old one, although that was never fully shown.
    livery.FadeToLivery(101401, CarLiverySwapper::kPreviewSeconds);
    m_world.AdvanceFor(0.1);
    EXPECT_EQ(material()->GetPicture("_CarPaint_A"), CarResourcesLoader::GetLivery(m_wren, 2));
    // Switching the object off in the middle of a fade must finish it at once, with the last
    // choice, livery 0, on the car.
    livery.Object().SetActive(false);
    EXPECT_EQ(shown(), CarResourcesLoader::GetLivery(m_wren, 0));
    EXPECT_FALSE(livery.IsFading());
}

// One entry of the parsed map: the car lies one level down, under _item.
struct CarDocument {
    CarVO _item;
    MEMBERS(_item)
};

// Adds up the indices of all meshes whose node belongs to this level of detail, then divides by
// three corners each: meshes with 300 and 600 indices give 300 triangles. Each mesh must name a
// valid node, as the index isn't checked.
int Triangles(const Model& model, int level) {
    size_t corners = 0;
    for (const Mesh& mesh : model.meshes) {
        if (model.nodes[static_cast<size_t>(mesh.node)].level == level) corners += mesh.indices.size();
    }
    return static_cast<int>(corners / 3);
}

TEST(CarContent, EveryCarHasItsModelAndEveryLiveryItsPictures) {
    World world;
    UseContent(OpenContent());
    const auto documents = System<Resources>().Load<TextResource>("OfflineContents/items.car");
    // ASSERT leaves the test here, before the text is read through a null pointer.
    ASSERT_NE(documents, nullptr);
    // Gaps are collected rather than reported one at a time, so a single run names all of them.
    std::vector<std::string> missing;
    for (const auto& [id, document] : ParseJson<std::map<std::string, CarDocument>>(documents->text)) {
        const CarVO& car = document._item;
        // The picture lookup below is given nothing but a livery's id, so the car has to be
        // registered before it.
        System<RacingContent>().cars.Add(car);
        const auto model = CarResourcesLoader::Get3DModelPrefab(car);
        if (model == CarResourcesLoader::GetDefault3DModel()) missing.push_back(car.Name);
        for (const char* wheel : {"Wheel_FL", "Wheel_FR", "Wheel_RL", "Wheel_RR"}) {
            EXPECT_GE(model->FindNode(wheel), 0) << car.Name << ' ' << wheel;
        }
        // The limits tighten with each level, from the full model at 0 to the coarsest one checked
        // at 2.
        EXPECT_LE(Triangles(*model, 0), 25000) << car.Name;
        EXPECT_LE(Triangles(*model, 1), 11000) << car.Name;
        EXPECT_LE(Triangles(*model, 2), 2000) << car.Name;
        for (size_t i = 0; i < car.Liveries.size(); ++i) {
            const std::string livery = std::to_string(car.Liveries[i]);
            if (!CarResourcesLoader::GetLivery(car, static_cast<int>(i))) missing.push_back(livery);
            // Covers the values 0 to 3 of CarSpriteType; one added behind them is checked only
            // once this bound is raised.
            for (int type = 0; type < 4; ++type) {
                const auto view = static_cast<CarSpriteType>(type);
                const auto picture = CarResourcesLoader::GetSpriteById(view, livery);
                if (picture == CarResourcesLoader::GetSpriteById(view, "")) missing.push_back(livery + " in a view");
            }
        }
    }
    EXPECT_THAT(missing, testing::IsEmpty());
}

} // namespace
} // namespace torvane
