#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/LiveLayouts.h"
#include "engine/scene/Picture.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;

enum class Beam { Low, High };

class Bulb : public Component {
public:
    void Glow(float strength) { glow = strength; }
    float glow = 0;
    Beam beam = Beam::Low;
    std::vector<Color> colors;
    std::vector<Vector3> path;
    MEMBERS(beam, colors, path)
    OPERATIONS(Glow)
};
COMPONENT(Bulb)

class Lamp : public Component {
public:
    void OnCreated() override { wasBound = bulb && bulb->colors.size() == 2; }
    void OnFrame() override {
        if (isOn) bulb->Glow(1);
    }
    void Toggle() { click(); }
    bool wasBound = false;
    Ref<Bulb> bulb;
    std::vector<Ref<SceneObject>> parts;
    float interval = 1;
    bool isOn = false;
    std::shared_ptr<const Picture> shade;
    Action click;
    MEMBERS(bulb, parts, interval, isOn, shade, click)
};
COMPONENT(Lamp, "Bulb")

class Layouts : public testing::Test {
protected:
    Layouts() {
        System<Resources>().SetSource({[this](const std::string& path, auto) -> std::optional<std::string> {
                                           const auto found = files.find(path);
                                           if (found == files.end()) return std::nullopt;
                                           return found->second;
                                       },
                                       nullptr});
    }
    std::string ErrorOf(const std::string& text) {
        try {
            Copy(Template("Lamp.xml", text));
            return "no error";
        } catch (const LayoutError& error) {
            return error.what();
        }
    }

    World world;
    std::map<std::string, std::string> files;
};

TEST_F(Layouts, MakeObjectsAndBindThem) {
    const Template layout("Lamp.xml", R"xml(
        <Lamp name="Lamp" bulb="Front" parts="Front, Pole/Top" interval="0.5" position="1 2 3"
              click="Front.Glow(0.75)">
            <Bulb beam="High"/>
            <Bulb name="Front" beam="High" colors="#fff, #ff0000" path="1 2 3, 4 5 6.5"/>
            <Object name="Pole"><Object name="Top" active="false" tag="Roof" layer="5"/></Object>
        </Lamp>)xml");
    SceneObject& object = Copy(layout);
    const Lamp& lamp = *object.Get<Lamp>();
    EXPECT_EQ(object.Name(), "Lamp(Clone)");
    EXPECT_EQ(object.LocalPose().position, Vector3(1, 2, 3));
    EXPECT_TRUE(lamp.wasBound);
    EXPECT_EQ(lamp.interval, 0.5f);
    EXPECT_EQ(lamp.bulb->beam, Beam::High);
    EXPECT_THAT(lamp.bulb->path, ElementsAre(Vector3(1, 2, 3), Vector3(4, 5, 6.5f)));
    EXPECT_EQ(lamp.parts[1]->Tag(), "Roof");
    EXPECT_FALSE(lamp.parts[1]->IsActive());
    EXPECT_EQ(object.GetAll<Bulb>().size(), 1u) << "a lamp needs a bulb of its own, which an element may describe";
    EXPECT_EQ(object.Get<Bulb>()->beam, Beam::High);
    object.Get<Lamp>()->Toggle();
    EXPECT_EQ(lamp.bulb->glow, 0.75f);
}

TEST_F(Layouts, TellTheirComponentsApartByName) {
    EXPECT_DEATH(ComponentClass::Announce(layout::Describe<Lamp>("Bulb", {})), "two components named Bulb");
}

TEST_F(Layouts, ButtonsCallWhatStandsInAnotherScene) {
    auto& shell = world.scenes.Kept().Create("Shell").Add<Bulb>();
    Copy(Template("Popup.xml", "<Lamp name='Popup' click='Shell.Glow(0.5)'/>")).Get<Lamp>()->Toggle();
    EXPECT_EQ(shell.glow, 0.5f);
}

TEST_F(Layouts, CopiesTakeValuesAndAdditions) {
    files["Prefabs/Lamp"] = R"(<Lamp name="Lamp" bulb="Front"><Bulb name="Front" colors="#000, #000"/></Lamp>)";
    const Template row("Row.xml", R"(
        <Object name="Row">
            <Copy name="Left" of="Prefabs/Lamp" interval="2" Front.colors="#fff"/>
            <Copy name="Right" of="Prefabs/Lamp"><Object name="Extra"/></Copy>
        </Object>)");
    const SceneObject& object = Copy(row);
    EXPECT_EQ(object.Child("Left")->Get<Lamp>()->interval, 2);
    EXPECT_THAT(object.Child("Left")->Get<Lamp>()->bulb->colors, ElementsAre(Color{1, 1, 1, 1}));
    EXPECT_EQ(object.Child("Right")->Get<Lamp>()->bulb->colors.size(), 2u);
    EXPECT_NE(object.Child("Right")->Child("Extra"), nullptr);
}

TEST_F(Layouts, CopiesReachIntoCopies) {
    files["Prefabs/Lamp"] = R"(<Lamp name="Lamp" bulb="Front"><Bulb name="Front" colors="#000"/></Lamp>)";
    files["Prefabs/Street"] = R"(<Object name="Street"><Copy name="Left" of="Prefabs/Lamp"/>
                                     <Copy name="Right" of="Prefabs/Lamp"/></Object>)";
    const SceneObject& town = Copy(Template("Town.xml", R"(
        <Object name="Town">
            <Copy name="Main" of="Prefabs/Street" Right.Front.beam="High" Right.interval="3">
                <Part name="Left" interval="4">
                    <Bulb beam="High"/>
                    <Part name="Front"><Lamp/><Object name="Moth"/></Part>
                </Part>
                <Part name="Right.Front" colors="#fff, #fff"/>
            </Copy>
        </Object>)"));
    const SceneObject& left = *town.Child("Main")->Child("Left");
    const SceneObject& right = *town.Child("Main")->Child("Right");
    EXPECT_EQ(right.Get<Lamp>()->interval, 3);
    EXPECT_EQ(right.Get<Lamp>()->bulb->beam, Beam::High);
    EXPECT_EQ(right.Get<Lamp>()->bulb->colors.size(), 2u);
    EXPECT_EQ(left.Get<Lamp>()->interval, 4);
    EXPECT_EQ(left.Get<Lamp>()->bulb->beam, Beam::Low);
    EXPECT_EQ(left.GetAll<Bulb>().size(), 1u) << "the element speaks of the bulb that the lamp has";
    EXPECT_EQ(left.Get<Bulb>()->beam, Beam::High);
    EXPECT_NE(left.Child("Front")->Get<Lamp>(), nullptr);
    EXPECT_NE(left.Child("Front")->Child("Moth"), nullptr);

    const std::string street = "<Object name='Town'><Copy name='Main' of='Prefabs/Street'";
    EXPECT_EQ(ErrorOf(street + " Left.Back.beam='High'/></Object>"),
              "Lamp.xml:1: Left.Back.beam: Main has no part \"Left.Back\"");
    EXPECT_EQ(ErrorOf(street + ">\n<Part name='Back'/></Copy></Object>"), "Lamp.xml:2: Main has no part \"Back\"");
}

TEST_F(Layouts, ChangesShowInTheRunningGame) {
    files["Prefabs/Lamp"] = R"(<Lamp name="Lamp" interval="1" bulb="Front"><Bulb name="Front" colors="#000"/></Lamp>)";
    files["Row"] = R"(<Object name="Row"><Copy name="Left" of="Prefabs/Lamp"/>
                          <Copy name="Right" of="Prefabs/Lamp" interval="5"/></Object>)";
    const SceneObject& row = Copy(*System<Resources>().Load<Template>("Row"));
    const Lamp& left = *row.Child("Left")->Get<Lamp>();
    const Lamp& right = *row.Child("Right")->Get<Lamp>();
    left.bulb->beam = Beam::High;

    files["Prefabs/Lamp"] = R"(<Lamp name="Lamp" interval="2" bulb="Front"><Bulb name="Front" colors="#fff"/></Lamp>)";
    System<LiveLayouts>().Refresh({"Prefabs/Lamp"});
    EXPECT_EQ(left.interval, 2);
    EXPECT_EQ(right.interval, 5);
    EXPECT_EQ(left.bulb->colors, std::vector<Color>{Color()});
    EXPECT_EQ(left.bulb->beam, Beam::High) << "what the file doesn't speak of stays";

    LogCapture log;
    files["Row"] = "<Object name='Row'";
    System<LiveLayouts>().Refresh({"Row"});
    EXPECT_EQ(log.Texts(Log::Level::Error).size(), 1u);
    files["Row"] = R"(<Object name="Row"><Copy name="Left" of="Prefabs/Lamp" interval="7"/></Object>)";
    System<LiveLayouts>().Refresh({"Row"});
    EXPECT_EQ(left.interval, 7);
}

TEST_F(Layouts, ErrorsNameTheLine) {
    const std::string start = "<Lamp name='Lamp'>\n";
    EXPECT_EQ(ErrorOf(start + "<Blub name='B'/></Lamp>"), "Lamp.xml:2: there is no component Blub");
    EXPECT_EQ(ErrorOf(start + "<Lamp name='B' bulb='C'/></Lamp>"), "Lamp.xml:2: bulb: there is no object \"C\"");
    EXPECT_EQ(ErrorOf(start + "<Bulb name='B' size='3'/></Lamp>"), "Lamp.xml:2: size: B has no \"size\"");
    EXPECT_EQ(ErrorOf(start + "<Bulb name='B' beam='Up'/></Lamp>"),
              "Lamp.xml:2: beam: \"Up\" is none of the names that fit here");
    EXPECT_EQ(ErrorOf(start + "<Lamp name='B' click='B.Fly'/></Lamp>"),
              "Lamp.xml:2: click: B has no operation \"Fly\"");
    EXPECT_EQ(ErrorOf(start + "<Copy name='B' of='Nowhere'/></Lamp>"), "Lamp.xml:2: there is no layout \"Nowhere\"");
    files["Mirror"] = "<Lamp name='A'><Copy name='B' of='Mirror'/></Lamp>";
    EXPECT_EQ(ErrorOf(start + "<Copy name='B' of='Mirror'/></Lamp>"), "Mirror:1: the layout copies itself");
    EXPECT_THAT(ErrorOf(start + "<Bulb name=B/></Lamp>"), testing::StartsWith("Lamp.xml:2: "));
    EXPECT_EQ(world.Find<Lamp>(SceneObject::Including::Inactive), nullptr) << "half a lamp stayed behind";
}

TEST_F(Layouts, MistakesThatLetAScreenStandSayWhatAndWhere) {
    const LogCapture log;
    Copy(Template("Room.xml", "<Object name='Room'><Lamp name='Lamp' isOn='true' shade='Silk'/></Object>"));
    world.Advance(0);
    EXPECT_THAT(log.Texts(Log::Level::Error),
                ElementsAre("Room/Lamp: there is no Picture Silk",
                            "Lamp failed: a reference to Bulb is missing; Room(Clone)/Lamp has no bulb for its Lamp"));
}

TEST_F(Layouts, ScenesLoadAloneOrBesideOthers) {
    files["Scenes/Boot"] = R"(<Scene><Lamp name="Lamp"/></Scene>)";
    files["Scenes/HQ"] = R"(<Scene><Object name="Building"/><Object name="Office"/></Scene>)";
    Scenes& scenes = world.scenes;
    SceneObject& listener = scenes.Kept().Create("listener");
    std::vector<std::string> loaded;
    scenes.loaded.Add(listener, [&](const Scene& scene, LoadMode) { loaded.push_back(scene.Name()); });

    SceneOperation load = scenes.Load("Boot", LoadMode::Additive);
    world.Advance(0);
    EXPECT_FALSE(load.IsDone());
    world.Advance(0);
    EXPECT_TRUE(load.IsDone());
    load = scenes.Load("HQ", LoadMode::Additive);
    world.AdvanceFor(0.1);
    EXPECT_TRUE(scenes.IsLoaded("Boot") && scenes.IsLoaded("HQ"));
    EXPECT_EQ(scenes.Active().Name(), "Boot");

    KeepAcrossScenes(*world.FindObject("Office"));
    scenes.Load("Boot", LoadMode::Single);
    world.AdvanceFor(0.1);
    EXPECT_FALSE(scenes.IsLoaded("HQ"));
    EXPECT_EQ(world.FindObject("Building"), nullptr);
    EXPECT_NE(world.FindObject("Office"), nullptr);
    EXPECT_EQ(world.FindAll<Lamp>().size(), 1u);
    EXPECT_THAT(loaded, ElementsAre("Boot", "HQ", "Boot"));

    LogCapture log;
    load = scenes.Load("Moon", LoadMode::Single);
    world.AdvanceFor(0.1);
    EXPECT_TRUE(load.IsDone() && scenes.IsLoaded("Boot"));
    scenes.loaded.Add(listener, [](const Scene&, LoadMode) { throw std::runtime_error("no guests"); });
    load = scenes.Load("HQ", LoadMode::Single);
    world.AdvanceFor(0.1);
    EXPECT_TRUE(load.IsDone() && scenes.IsLoaded("HQ"));
    EXPECT_THAT(log.Texts(Log::Level::Error), ElementsAre("There is no scene Moon", "The scene HQ failed: no guests"));
}

TEST_F(Layouts, ScenesAreChosenAndUnloaded) {
    files["Scenes/Boot"] = "<Scene><Object name='Screen'/></Scene>";
    files["Scenes/HQ"] = "<Scene><Object name='Building'/></Scene>";
    Scenes& scenes = world.scenes;
    scenes.Load("Boot", LoadMode::Single);
    const SceneOperation load = scenes.Load("HQ", LoadMode::Additive);
    EXPECT_LT(load.Progress(), 1);
    world.AdvanceFor(0.1);
    EXPECT_EQ(load.Progress(), 1);
    EXPECT_FALSE(scenes.SetActive("Moon"));
    EXPECT_TRUE(scenes.SetActive("HQ"));
    EXPECT_EQ(scenes.Active().Name(), "HQ");

    scenes.Unload("HQ");
    world.AdvanceFor(0.1);
    EXPECT_EQ(world.FindObject("Building"), nullptr);
    EXPECT_EQ(scenes.Active().Name(), "Boot");
}

} // namespace
} // namespace torvane
