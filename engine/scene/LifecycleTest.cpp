/*
 * Drives a World by hand through Advance and checks which hooks its components hear and in what
 * order. Recorder writes its hooks, with the object's name, into the global g_heard; Heard hands
 * that list over and empties it, so a check sees just what came since the last call. Some tests
 * bring small components of their own that wake, destroy, fail or listen inside a hook, and others
 * look at the clock, at poses and at lookup.
 */
#include "engine/base/Log.h"
#include "engine/scene/World.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::vector<std::string> g_heard;

class Recorder : public Component {
public:
    void OnCreated() override { Note("created"); }
    void OnEnabled() override { Note("enabled"); }
    void OnStarted() override { Note("started"); }
    void OnFixedStep() override { Note("step"); }
    void OnFrame() override { Note("frame"); }
    void OnLateFrame() override { Note("late"); }
    void OnDisabled() override { Note("disabled"); }
    // Object() and its name are read even here, so an object has to outlive the OnDestroyed of its
    // components.
    void OnDestroyed() override { Note("destroyed"); }

private:
    void Note(const std::string& hook) { g_heard.push_back(Object().Name() + " " + hook); }
};

// The exchange leaves an empty list behind. Tests also call this without using the result, to drop
// the notes that their setup has caused.
std::vector<std::string> Heard() { return std::exchange(g_heard, {}); }

class Lifecycle : public testing::Test {
protected:
    World world;
    // Members are initialised in the order of their declaration, so world has to stand above
    // scene.
    Scene& scene = world.scenes.Active();
};

TEST_F(Lifecycle, HooksComeInOrder) {
    SceneObject& car = scene.Create("car");
    car.Add<Recorder>();
    EXPECT_THAT(Heard(), ElementsAre("car created", "car enabled"));
    world.Advance(0.02);
    EXPECT_THAT(Heard(), ElementsAre("car started", "car step", "car frame", "car late"));

    car.SetActive(false);
    world.Advance(0.02);
    EXPECT_THAT(Heard(), ElementsAre("car disabled"));

    car.SetActive(true);
    // Half of a fixed step, which is 0.02, so no "step" is due. "started" isn't expected again
    // either: it comes once, while "enabled" comes with each switching on.
    world.Advance(0.01);
    EXPECT_THAT(Heard(), ElementsAre("car enabled", "car frame", "car late"));

    Destroy(car);
    // The object leaves the roots at once, but its hooks wait: the next Advance still gives it a
    // whole frame and then disables and destroys it.
    EXPECT_THAT(scene.Roots(), IsEmpty());
    EXPECT_THAT(Heard(), IsEmpty());
    world.Advance(0);
    EXPECT_THAT(Heard(), ElementsAre("car frame", "car late", "car disabled", "car destroyed"));
}

TEST_F(Lifecycle, WhatIsDestroyedStaysGoneHoweverItIsMoved) {
    SceneObject& garage = scene.Create("garage");
    SceneObject& car = scene.Create("car", &garage);
    Destroy(car);
    // Neither a new parent nor the move out of the scene may bring back an object that is waiting
    // for its end.
    car.SetParent(nullptr);
    KeepAcrossScenes(car);
    world.Advance(0.02);
    EXPECT_THAT(scene.Roots(), ElementsAre(&garage));
}

TEST_F(Lifecycle, InactiveObjectsAreCreatedButNotStarted) {
    SceneObject& garage = scene.Create("garage");
    garage.SetActive(false);
    // The lift is active itself; only its parent isn't. That is enough to hold back "enabled" and
    // "started", and to hide it from a Find that doesn't ask for inactive objects.
    SceneObject& lift = scene.Create("lift", &garage);
    lift.Add<Recorder>();
    world.Advance(0);
    EXPECT_THAT(Heard(), ElementsAre("lift created"));
    EXPECT_EQ(world.Find<Recorder>(), nullptr);
    EXPECT_EQ(&world.Find<Recorder>(SceneObject::Including::Inactive)->Object(), &lift);
}

TEST_F(Lifecycle, WhatWakesDuringAFrameJoinsTheNext) {
    struct Waker : Component {
        void OnFrame() override {
            // Enabling happens inside this call, but the sleeper's first "started" and "frame"
            // belong to the next Advance. The check keeps the second frame from waking it again.
            if (!sleeper->IsActive()) sleeper->SetActive(true);
        }
        Ref<SceneObject> sleeper;
    };
    SceneObject& sleeper = scene.Create("sleeper");
    sleeper.SetActive(false);
    scene.Create("waker").Add<Waker>().sleeper = sleeper;
    sleeper.Add<Recorder>();
    Heard();
    world.Advance(0);
    EXPECT_THAT(Heard(), ElementsAre("sleeper enabled"));
    world.Advance(0);
    EXPECT_THAT(Heard(), ElementsAre("sleeper started", "sleeper frame", "sleeper late"));
}

TEST_F(Lifecycle, AComponentMayDestroyItselfInsideItsHook) {
    struct Suicidal : Component {
        void OnFrame() override {
            DestroyNow(Object());
            // Writes to a member after the object was destroyed, so the component's memory has to
            // stay until its hook has returned. The Ref outside is empty all the same.
            name += " survived its own memory";
        }
        std::string name = "it";
    };
    Ref<Suicidal> component = scene.Create("short-lived").Add<Suicidal>();
    world.Advance(0);
    EXPECT_FALSE(component);
    EXPECT_THROW(component->name.clear(), MissingReference);
}

TEST_F(Lifecycle, AFailingHookIsLoggedAndEndsOnlyItself) {
    struct Failing : Component {
        // An empty Ref throws when it is used. The exception must end this hook alone: "next"
        // still gets its whole frame, and the log names the object that failed.
        void OnFrame() override { Ref<Recorder>()->OnFrame(); }
    };
    scene.Create("broken").Add<Failing>();
    scene.Create("next").Add<Recorder>();
    Heard();
    LogCapture log;
    world.Advance(0);
    EXPECT_THAT(Heard(), ElementsAre("next started", "next frame", "next late"));
    EXPECT_THAT(log.Texts(Log::Level::Error), ElementsAre("broken failed: a reference to Recorder is missing"));
}

TEST_F(Lifecycle, ASlowFrameAddsLittleGameTimeInFixedSteps) {
    scene.Create("car").Add<Recorder>();
    world.clock.SetTimeScale(2);
    Heard();
    // Ten seconds count as 0.3 of game time before scaling. Doubled by the time scale that makes
    // 0.6, or 30 steps of 0.02, while the unscaled clock takes all ten.
    world.Advance(10);
    const auto heard = Heard();
    EXPECT_EQ(std::ranges::count(heard, "car step"), 30);
    EXPECT_NEAR(world.clock.Time(), 0.6, 1e-9);
    EXPECT_NEAR(world.clock.UnscaledTime(), 10, 1e-9);
}

TEST_F(Lifecycle, PosesFollowTheParentAndSurviveAMove) {
    SceneObject& car = scene.Create("car");
    SceneObject& wheel = scene.Create("wheel", &car);
    wheel.SetLocalPosition({1, 0, 2});
    car.SetLocalPose({{10, 0, 0}, Quaternion::FromEuler({0, 90, 0}), {2, 2, 2}});
    // The scale makes {1, 0, 2} into {2, 0, 4}, the quarter turn about y makes that {4, 0, -2},
    // and the car's position adds 10 to x.
    EXPECT_LT(Distance(wheel.WorldPose().position, {14, 0, -2}), 1e-4f);

    SceneObject& workshop = scene.Create("workshop");
    workshop.SetLocalPosition({5, 5, 5});
    wheel.SetParent(&workshop);
    EXPECT_LT(Distance(wheel.WorldPose().position, {14, 0, -2}), 1e-4f);
    EXPECT_LT(Distance(wheel.LocalPose().position, {9, -5, -7}), 1e-4f);
    // The workshop is the wheel's parent by now, so this would close a ring.
    EXPECT_THROW(workshop.SetParent(&wheel), std::logic_error);
}

TEST_F(Lifecycle, ObjectsAreFoundAndKeepTheirOrder) {
    SceneObject& grid = scene.Create("grid");
    for (const char* name : {"first", "second", "third"}) scene.Create(name, &grid).SetTag("car");
    grid.Child("third")->SetSiblingIndex(0);
    std::vector<std::string> order;
    for (const SceneObject* car : world.FindByTag("car")) order.push_back(car->Name());
    EXPECT_THAT(order, ElementsAre("third", "first", "second"));
    EXPECT_EQ(world.FindObject("second")->SiblingIndex(), 2);

    Recorder& recorder = grid.Child("second")->Add<Recorder>();
    EXPECT_EQ(grid.GetBelow<Recorder>(), &recorder);
    // The wheel has no Recorder of its own, so the search has to climb to "second".
    EXPECT_EQ(scene.Create("wheel", &recorder.Object()).GetAbove<Recorder>(), &recorder);
    EXPECT_EQ(world.FindObject("fourth"), nullptr);
}

TEST_F(Lifecycle, TheProgramsFocusAndEndAreHeard) {
    struct Listener : Component {
        void OnFocus(bool hasFocus) override { g_heard.emplace_back(hasFocus ? "back" : "away"); }
        void OnQuit() override { g_heard.emplace_back("quit"); }
    };
    scene.Create("listener").Add<Listener>();
    Heard();
    world.SetFocus(false);
    // Saying the same again isn't a change, so only one "away" is expected.
    world.SetFocus(false);
    world.SetFocus(true);
    world.Quit();
    EXPECT_THAT(Heard(), ElementsAre("away", "back", "quit"));
}

} // namespace
} // namespace torvane
