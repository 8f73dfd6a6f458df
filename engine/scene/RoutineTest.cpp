/*
 * Tests routines, delayed calls and tasks by advancing a world by hand and comparing what was
 * heard and logged. Test bodies add to `heard`, and Heard() empties it as it reads, so each check
 * sees only what came since the last one. Time moves only through Advance and AdvanceFor, so what
 * is heard without them happened inside the call itself.
 */
#include "engine/base/Log.h"
#include "engine/scene/Task.h"
#include "engine/scene/World.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Worker : public Component {};

class Routines : public testing::Test {
protected:
    // The world has to come before the worker, which is made in it; members are set up in the
    // order of their declaration.
    World world;
    Worker& worker = world.scenes.Active().Create("worker").Add<Worker>();
    std::vector<std::string> heard;

    std::vector<std::string> Heard() { return std::exchange(heard, {}); }
};

TEST_F(Routines, RunAtOnceAndGoOnWhenTheWaitIsOver) {
    bool isOpen = false;
    // The lambda is a temporary, yet its captured name is read in later frames. That works because
    // the started run holds on to the closure.
    const RoutineHandle routine = worker.StartRoutine([&, name = std::string("door")]() -> Routine {
        heard.push_back(name + " begins");
        co_await NextFrame();
        heard.push_back(name + " next frame");
        co_await Seconds(0.5);
        heard.push_back(name + " half a second later");
        co_await Until([&] { return isOpen; });
        heard.push_back(name + " is open");
    });
    EXPECT_THAT(Heard(), ElementsAre("door begins"));
    world.Advance(0.1);
    EXPECT_THAT(Heard(), ElementsAre("door next frame"));
    // The wait of 0.5 begins in the frame before, so these four steps bring it only to 0.4 and the
    // next one ends it.
    for (int i = 0; i < 4; ++i) world.Advance(0.1);
    EXPECT_THAT(Heard(), IsEmpty());
    world.Advance(0.1);
    EXPECT_THAT(Heard(), ElementsAre("door half a second later"));
    isOpen = true;
    // Setting the flag resumes nothing by itself; the condition is asked again in the next frame.
    EXPECT_FALSE(routine.IsDone());
    world.Advance(0.1);
    EXPECT_THAT(Heard(), ElementsAre("door is open"));
    EXPECT_TRUE(routine.IsDone());
}

TEST_F(Routines, AwaitEachOtherAndPassFailuresOn) {
    const auto inner = [&]() -> Routine {
        co_await NextFrame();
        throw std::runtime_error("no fuel");
    };
    worker.StartRoutine(
        [&]() -> Routine {
            try {
                // The failure is stored in the inner routine's promise and thrown again here, so
                // an ordinary catch sees it. The second throw has no outer routine to go to and
                // ends up in the log under the name given to StartRoutine.
                co_await inner();
            } catch (const std::runtime_error& error) {
                heard.push_back(error.what());
            }
            throw std::runtime_error("no tyres");
        },
        "refill");
    LogCapture log;
    world.Advance(0.1);
    world.Advance(0.1);
    EXPECT_THAT(Heard(), ElementsAre("no fuel"));
    EXPECT_THAT(log.Texts(), ElementsAre("refill failed: no tyres"));
}

TEST_F(Routines, EndWithTheirObjectAndByName) {
    // Lives in the coroutine's frame, so its destructor tells exactly when that frame is
    // destroyed.
    struct Farewell {
        std::vector<std::string>& heard;
        std::string text;
        ~Farewell() { heard.push_back(text); }
    };
    const auto endless = [&](std::string name) {
        worker.StartRoutine(
            [this, name]() -> Routine {
                const Farewell farewell{heard, name + " ends"};
                while (true) co_await NextFrame();
            },
            name);
    };
    endless("a");
    endless("b");
    // No frame passes before the check: stopping destroys the coroutine at once, and its locals
    // with it.
    worker.StopRoutines("a");
    EXPECT_THAT(Heard(), ElementsAre("a ends"));
    // Going inactive stops the routines of each component on the object, as
    // SceneObject::RefreshActive does it.
    worker.Object().SetActive(false);
    EXPECT_THAT(Heard(), ElementsAre("b ends"));

    LogCapture log;
    endless("c");
    EXPECT_THAT(log.Texts(), ElementsAre("A routine can't start on the inactive object worker"));
}

TEST_F(Routines, OneThatStopsItselfGoesOnToItsNextWait) {
    worker.StartRoutine([&]() -> Routine {
        co_await NextFrame();
        // A coroutine can't be destroyed while it runs, so the stop takes hold only at the next
        // co_await. What stands before that is still carried out.
        worker.StopAllRoutines();
        heard.push_back("still here");
        co_await NextFrame();
        heard.push_back("never");
    });
    for (int i = 0; i < 4; ++i) world.Advance(0.1);
    EXPECT_THAT(Heard(), ElementsAre("still here"));
}

TEST_F(Routines, DelayedCallsComeOnInactiveObjectsToo) {
    worker.CallLater("restore", 0.25, [&] { heard.push_back("restored"); });
    worker.CallRepeatedly("tick", 0.1, 0.1, [&] { heard.push_back("tick"); });
    worker.CallLater("never", 0.1, [&] { heard.push_back("never"); });
    worker.CancelCalls("never");
    worker.Object().SetActive(false);
    EXPECT_TRUE(worker.IsCallPending("restore"));
    // One step of 0.3 covers the tick's times 0.1, 0.2 and 0.3, so it comes three times. The
    // restore, due at 0.25, is heard before all of them: calls aren't sorted by due time across
    // names.
    world.Advance(0.3);
    EXPECT_THAT(Heard(), ElementsAre("restored", "tick", "tick", "tick"));
    EXPECT_FALSE(worker.IsCallPending("restore"));
    // The repeated tick would go on without this; being inactive didn't stop it, but the end of
    // its component does.
    Destroy(worker);
    world.AdvanceFor(1);
    world.AdvanceFor(1);
    EXPECT_THAT(Heard(), IsEmpty());
}

class Shop : public Component {
public:
    Task<int> Buy(const Answer<int>& price) {
        // The price is used only before the pause, so the reference needn't stay valid after it.
        // This object may be destroyed during the pause, and the next line still reads its
        // members, so its memory has to be kept until the task is through.
        const int cost = co_await price.GetTask();
        stock -= Exists() ? 1 : 0;
        co_return cost;
    }
    int stock = 3;
};

TEST_F(Routines, TasksGoOnWithoutTheirScreenButWithItsMemory) {
    Shop& shop = worker.Object().Add<Shop>();
    const Answer<int> price;
    const Task<int> purchase = shop.Buy(price);
    Destroy(shop);
    world.Advance(0.1);
    // Set doesn't resume the waiting task on the spot; that happens in a later frame, hence the
    // check right after it that nothing is done yet.
    price.Set(40);
    EXPECT_FALSE(purchase.IsDone());
    world.Advance(0.1);
    world.Advance(0.1);
    ASSERT_TRUE(purchase.IsDone());
    EXPECT_EQ(purchase.Result(), 40);
}

TEST_F(Routines, WhatIsDoneAlreadyNeedsNoFrame) {
    const Answer<int> price;
    price.Set(7);
    // The answer is there before anybody asks, so co_await doesn't pause and Buy runs to its end
    // inside this call. The routine below likewise finds its wait over in await_ready.
    const Task<int> purchase = worker.Object().Add<Shop>().Buy(price);
    EXPECT_TRUE(purchase.IsDone());
    worker.StartRoutine([&]() -> Routine { heard.push_back(std::to_string(co_await purchase)); });
    EXPECT_THAT(Heard(), ElementsAre("7"));
}

TEST_F(Routines, FailuresThatNobodyAwaitsAreLogged) {
    const auto fail = [](std::string why) -> Task<> {
        co_await NextFrame();
        throw std::runtime_error(why);
    };
    LogCapture log;
    // Nobody awaits this one, so its failure goes to the log. The next one has an awaiting task
    // that catches the failure, and the log has to stay silent about it.
    Forget(fail("unseen"));
    const Task<> seen = RunTask([&]() -> Task<> {
        try {
            co_await fail("seen");
        } catch (const std::runtime_error&) {
            heard.push_back("caught");
        }
    });
    {
        // Goes at the closing brace without having been set, which fails the task that waits for
        // it.
        const Answer<int> forgotten;
        Forget(RunTask([task = forgotten.GetTask()]() -> Task<> { (void)co_await task; }));
    }
    for (int i = 0; i < 3; ++i) world.Advance(0.1);
    EXPECT_TRUE(seen.IsDone());
    EXPECT_THAT(Heard(), ElementsAre("caught"));
    EXPECT_THAT(log.Texts(), ElementsAre("A task failed: unseen", "A task failed: Nobody is left to answer"));
}

// What it asks may have gone meanwhile.
TEST_F(Routines, AWaitThatFailsEndsWhoeverWaitsAndNotTheFrame) {
    const LogCapture log;
    Worker& door = world.scenes.Active().Create("door").Add<Worker>();
    // Captures a Ref, not the plain reference, so that asking after the door is gone throws
    // MissingReference instead of touching freed memory.
    const auto isOpen = [door = Ref(door)] { return !door->IsActive(); };
    const RoutineHandle routine = worker.StartRoutine([&]() -> Routine { co_await Until(isOpen); }, "Enter");
    const Task<> task = RunTask([&]() -> Task<> { co_await Until(isOpen); });
    worker.StartRoutine([&]() -> Routine {
        co_await Seconds(0.1);
        heard.push_back("the next one goes on");
    });
    // The door was active when both waits began, so they are pending; the next time the condition
    // is asked, it throws. The third routine shows that the others still get their turn in that
    // frame.
    DestroyNow(door.Object());
    world.AdvanceFor(0.3, 0.1);
    EXPECT_TRUE(routine.IsDone());
    EXPECT_THROW(task.Result(), std::runtime_error);
    EXPECT_THAT(Heard(), ElementsAre("the next one goes on"));
    EXPECT_THAT(log.Texts(), ElementsAre("Enter failed: a reference to Worker is missing",
                                         "A task failed: a reference to Worker is missing"));
}

// Also for whoever asks only after it was dropped, and for routines.
TEST_F(Routines, ADroppedAnswerIsNone) {
    LogCapture log;
    // Optional, so that the answer can be dropped at a chosen moment while the task taken from it
    // lives on.
    std::optional<Answer<std::string>> name(std::in_place);
    const Task<std::string> task = name->GetTask();
    worker.StartRoutine([&]() -> Routine { heard.push_back("a routine hears " + co_await task); }, "Routine");
    name.reset();
    // Begins only after the drop, so it meets a failure that is already there, while the routine
    // above was waiting when it came.
    const Task<std::string> late = RunTask([&]() -> Task<std::string> { co_return co_await task; });
    world.AdvanceFor(0.3, 0.1);
    EXPECT_THAT(Heard(), IsEmpty());
    EXPECT_THROW(late.Result(), std::runtime_error);
    EXPECT_THAT(log.Texts(), ElementsAre("Routine failed: Nobody is left to answer"));
}

// Not on the fixture, whose world would still be running at the checks; this one ends with the
// block. The log and `late` are declared outside so that they outlive it.
TEST(World, EndsWithWorkInProgress) {
    const LogCapture log;
    const Answer<int> late;
    {
        World world;
        Shop& shop = world.scenes.Active().Create("shop").Add<Shop>();
        Forget(shop.Buy(late));
        shop.StartRoutine([]() -> Routine { co_await Seconds(100); });
        const Answer<int> refused;
        Forget(shop.Buy(refused));
        world.Advance(0.1);
        // Comes after the last frame, so the purchase that waits for it never gets to run on.
        // Ending the world must drop it, and the other pending work, without a word in the log.
        refused.Fail(std::make_exception_ptr(std::runtime_error("nobody hears it any more")));
    }
    EXPECT_FALSE(World::IsRunning());
    EXPECT_THAT(log.Texts(), testing::IsEmpty());
}

TEST_F(Routines, WaitForRealTimeAndForMomentsOfTheFrame) {
    // Scaled time stands still from here, so only the unscaled wait can end: 0.4 is too short for
    // it, 0.7 is enough. The fixed step has to wait until the scale is 1 again.
    world.clock.SetTimeScale(0);
    worker.StartRoutine([&]() -> Routine {
        co_await UnscaledSeconds(0.5);
        heard.push_back("real time");
        co_await FrameEnd();
        heard.push_back("the frame's end");
        co_await FixedStep();
        heard.push_back("a step");
    });
    world.AdvanceFor(0.4, 0.1);
    EXPECT_THAT(Heard(), IsEmpty());
    world.AdvanceFor(0.3, 0.1);
    EXPECT_THAT(Heard(), ElementsAre("real time", "the frame's end")) << "while time stands still there are no steps";
    world.clock.SetTimeScale(1);
    world.Advance(0.1);
    EXPECT_THAT(Heard(), ElementsAre("a step"));
}

} // namespace
} // namespace torvane
