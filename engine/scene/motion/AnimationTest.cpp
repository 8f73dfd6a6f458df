/*
 * Tests clips through an Animator, a Timeline and a bare ClipPlayer, in a world with the object
 * bar and its child glass. Time passes through Advance and AdvanceFor, and the tests then look at
 * the position, the colour, the active state and the count of rings that the clips leave behind.
 */
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Animator.h"
#include "engine/scene/motion/Timeline.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;

class Glass : public Component {
public:
    void Ring(int times) { rung += times; }
    Color tint;
    int rung = 0;
    MEMBERS(tint)
    OPERATIONS(Ring)
};
COMPONENT(Glass)

template <class T>
std::shared_ptr<const T> Parse(std::string_view json) {
    return std::make_shared<const T>(ParseJson<T>(json));
}

class Animations : public testing::Test {
protected:
    World world;
    SceneObject& object = world.scenes.Active().Create("bar");
    Glass& glass = world.scenes.Active().Create("glass", &object).Add<Glass>();
};

TEST_F(Animations, StatesMoveObjectsAndFollowTriggers) {
    Animator& animator = object.Add<Animator>();
    animator.states = Parse<AnimatorStates>(R"json({
        "states": [
            {"name": "Idle", "length": 1},
            {"name": "Up", "length": 1, "next": "Held", "tracks": [
                {"property": "position", "keys": [{"time": 0, "value": [0, 0, 0]},
                                                  {"time": 1, "value": [0, 4, 0], "ease": "Linear"}]},
                {"object": "glass", "property": "tint", "keys": [{"value": [1, 1, 1, 0]}]}]},
            {"name": "Held", "length": 0.5, "loop": true, "events": [{"time": 0, "call": "glass.Ring(1)"}]}],
        "triggers": [{"name": "Raise", "state": "Up", "from": "Idle"}],
        "flags": [{"name": "Bg", "on": "Held", "off": "Idle"}]})json");
    EXPECT_EQ(animator.ClipLength("Held"), 0.5f);
    EXPECT_EQ(animator.ClipLength("Sideways"), 0);
    animator.Play("Idle");
    world.Advance(0);
    // Raise leads from Idle to Up at once, so half a second later the linear way from 0 to 4
    // stands at 2.
    animator.SetTrigger("Raise");
    world.AdvanceFor(0.5, 0.1);
    EXPECT_TRUE(animator.IsIn("Up"));
    EXPECT_NEAR(animator.NormalizedTime(), 0.5f, 0.001f);
    EXPECT_NEAR(object.LocalPose().position.y, 2, 0.001f);
    EXPECT_EQ(glass.tint, (Color{1, 1, 1, 0}));

    animator.SetTrigger("Raise");
    // Up uses 0.5 of the 0.6 seconds, and the rest is Held's first step, which makes the call at
    // 0.
    world.AdvanceFor(0.6, 0.1);
    EXPECT_TRUE(animator.IsIn("Held")) << "a trigger waits for the state that it leads from";
    // Held passes its length of 0.5 twice here, so the call at 0 brings the count from 1 to 3.
    world.AdvanceFor(1, 0.1);
    EXPECT_EQ(glass.rung, 3);
    // The flag goes to Idle; the Raise that still waits then leads on to Up in the next frame.
    animator.SetFlag("Bg", false);
    world.Advance(0);
    EXPECT_TRUE(animator.IsIn("Up"));

    animator.states = Parse<AnimatorStates>(R"json({"states": [{"name": "Other"}]})json");
    world.Advance(0);
    EXPECT_TRUE(animator.IsIn("Other")) << "other states begin anew";

    LogCapture log;
    animator.Play("Sideways");
    EXPECT_THAT(log.Texts(), ElementsAre("bar has no animation Sideways"));
}

TEST_F(Animations, TimelinesSayWhenTheyStop) {
    Timeline& timeline = object.Add<Timeline>();
    int stops = 0;
    timeline.stopped.Add(glass, [&](Timeline&) { ++stops; });
    world.Advance(0);
    timeline.Play();
    world.Advance(0.1);
    EXPECT_EQ(stops, 1) << "an empty timeline stops too";

    timeline.clip = Parse<Timeline::Resource>(R"json({"length": 1, "events": [{"time": 0.5, "call": "glass.Ring(2)"}],
        "tracks": [{"object": "glass", "property": "active", "keys": [{"value": [1]}, {"time": 0.9, "value": [0]}]}]})json");
    timeline.Play();
    // At 0.8 the key at 0 still counts, since the active state doesn't blend towards the key at
    // 0.9.
    world.AdvanceFor(0.8, 0.1);
    EXPECT_EQ(glass.rung, 2);
    EXPECT_TRUE(timeline.IsPlaying() && glass.Object().IsActive());
    world.AdvanceFor(0.3, 0.1);
    EXPECT_EQ(stops, 2);
    EXPECT_FALSE(glass.Object().IsActive());
    timeline.Show(0.2f);
    EXPECT_TRUE(glass.Object().IsActive());
}

TEST_F(Animations, ClipsSayWhatTheyCantMove) {
    // Neither Glass nor the object itself has a weight to animate.
    AnimationClip clip{.tracks = {{"glass", "weight", {}}}};
    EXPECT_THROW(ClipPlayer(clip, object), LayoutError);
    // A colour takes four numbers, and this key has two.
    clip.tracks = {{"glass", "tint", {{0, {1, 1}}}}};
    EXPECT_THROW(ClipPlayer(clip, object), LayoutError);
}

} // namespace
} // namespace torvane
