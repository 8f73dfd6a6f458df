/*
 * Checks how systems are made, replaced, told of frames and ended, both plain ones and those that
 * are components of scene objects. Each test has a World of its own, in which System and
 * FindSystem look. Kitchen and Radio count the frames they hear of, and Oven throws, which shows
 * whom a frame reaches.
 */
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/GameSystem.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

struct IKitchen {
    virtual ~IKitchen() = default;
    virtual void Cook() = 0;
};
struct Kitchen : IKitchen, WorldSystem {
    void Cook() override {}
    void BeginFrame() override { ++frames; }
    int frames = 0;
};

TEST(System, IsMadeOrProvidedAndGivesWayToANewerOne) {
    World world;
    EXPECT_EQ(FindSystem<Kitchen>(), nullptr);
    EXPECT_EQ(&System<Kitchen>(), FindSystem<Kitchen>());
    // The kitchen is listed under its own class only, so it isn't found as an IKitchen, and an
    // abstract class can't be made on demand.
    EXPECT_THROW(System<IKitchen>(), std::logic_error);

    // Whoever waits with the old one still has it.
    const std::shared_ptr<Kitchen> old = ShareSystem<Kitchen>();
    world.Provide(std::make_shared<Kitchen>());
    world.Advance(0.1);
    // The replaced kitchen lives on through this pointer but has left the list, so it hears of no
    // frame.
    EXPECT_EQ(old->frames, 0);
    EXPECT_EQ(System<Kitchen>().frames, 1);
}

struct Oven : WorldSystem {
    void BeginFrame() override { throw std::runtime_error("no gas"); }
};

TEST(System, OneThatFailsDoesntTakeTheFrameWithIt) {
    const LogCapture log;
    World world;
    // Made before the kitchen and therefore told first: its exception has to be caught for the
    // kitchen to hear of the frame at all.
    System<Oven>();
    const Kitchen& kitchen = System<Kitchen>();
    world.Advance(0.1);
    EXPECT_EQ(kitchen.frames, 1);
    EXPECT_THAT(log.Texts(), testing::ElementsAre("Oven failed: no gas"));
}

struct Radio : GameSystem {
    void OnCreated() override { ++*made; }
    void OnFrame() override { ++frames; }
    static inline const PerWorld<int> made;
    int frames = 0;
};
COMPONENT(Radio)
struct Podium : SceneSystem {};

TEST(System, GameSystemsOutliveTheirSceneAndStayTheOnlyOne) {
    World world;
    Copy(Template("Car", "<Object name='Car'><Radio name='Radio'/></Object>"));
    Radio& radio = System<Radio>();
    world.Advance(0.1);
    EXPECT_EQ(radio.frames, 1);
    const Ref<SceneObject> second = world.scenes.Active().Create("second");
    second->Add<Radio>();
    // The reference is empty because adding a second Radio ended the whole object, and the count
    // of 1 below shows that its OnCreated never ran.
    EXPECT_FALSE(second);
    EXPECT_EQ(*Radio::made, 1);
    System<Resources>().Put("Scenes/Next", std::make_shared<const Template>("Next", "<Scene/>"));
    world.scenes.Load("Next", LoadMode::Single);
    world.AdvanceFor(0.1);
    EXPECT_EQ(FindSystem<Radio>(), &radio);
}

TEST(System, SceneSystemsGoWithTheirObject) {
    World world;
    EXPECT_THROW(System<Podium>(), MissingReference);
    world.scenes.Active().Create("first").Add<Podium>();
    Podium& newest = world.scenes.Active().Create("newest").Add<Podium>();
    EXPECT_EQ(&System<Podium>(), &newest);
    DestroyNow(newest.Object());
    // The newer podium had overwritten the entry of the first, so none is found now, although the
    // first still exists.
    EXPECT_EQ(FindSystem<Podium>(), nullptr);
}

} // namespace
} // namespace torvane
