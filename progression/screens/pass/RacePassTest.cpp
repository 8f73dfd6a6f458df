/*
 * Checks that the pass screen, closed while the car is still on its way to a skipped step, shows
 * its line whole again once it is reopened.
 */
#include "core/events/EventService.h"
#include "player/progress/RacePass.h"
#include "progression/rules/ProgressionRequests.h"
#include "race/model/RacingContentLoader.h"
#include "ui/common/ScreenFixture.h"

namespace torvane {
namespace {

TEST_F(ScreenTest, APassThatWasLeftOnTheWayToASkippedStepIsWholeAgain) {
    RunTask([]() -> Task<> { co_await LoadRacingContents(); }).Result();
    Start();
    user.SetCurrency(Currency::Credits(100));
    Copy(*System<Resources>().Load<Template>("Prefabs/Progression/RacePass"));
    world.AdvanceFor(1);
    const SceneObject& line = *world.FindObject("LineLeft");
    const Vector3 whole = line.LocalPose().scale;
    Press("Next/Skip");
    Press("RacePassTierSkip/Confirm");
    // Stops in the middle of the motion: the line must have left its resting scale, or closing the
    // screen now would prove nothing.
    world.AdvanceFor(0.5);
    EXPECT_NE(line.LocalPose().scale, whole) << "the car is on its way";
    Press("Bottom/Close");
    EventService::Raise(OnRacePassWanted{});
    world.AdvanceFor(2);
    EXPECT_EQ(System<RacePass>().CurrentStep(), 1);
    EXPECT_EQ(line.LocalPose().scale, whole);
}

} // namespace
} // namespace torvane
