/*
 * Checks tweens, sequences and object motions by stepping a real world through time and comparing
 * the object's place and the order of the callbacks. Most steps are 0.1 seconds, so the sums of
 * frame times carry the rounding errors that a tween has to bear. Values on the way are compared
 * with a tolerance, but final ones exactly, because a finished tween applies exactly 1 or 0.
 */
#include "engine/scene/World.h"
#include "engine/scene/motion/ObjectMotion.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;

// The world is declared before the object, which is created in it.
class Motion : public testing::Test {
protected:
    float X() const { return object.LocalPose().position.x; }

    World world;
    SceneObject& object = world.scenes.Active().Create("car");
    std::vector<std::string> heard;
};

TEST_F(Motion, StartsWhereTheTargetIsAndEndsExactly) {
    const Tween tween = MoveLocalTo(object, {10, 0, 0}, 1).SetEase(Ease::Linear).SetDelay(0.5f).OnComplete([&] {
        heard.emplace_back("there");
    });
    // Moved after the tween was made but before its delay is over: the motion has to start from 2,
    // so that half the way to 10 is 6.
    object.SetLocalPosition({2, 0, 0});
    world.AdvanceFor(0.5, 0.1);
    EXPECT_NEAR(X(), 2, 0.001f);
    world.AdvanceFor(0.5, 0.1);
    EXPECT_NEAR(X(), 6, 0.001f);
    EXPECT_NEAR(tween.Elapsed(), 0.5f, 0.001f);
    world.AdvanceFor(0.5, 0.1);
    EXPECT_EQ(X(), 10);
    EXPECT_TRUE(tween.IsDone());
    EXPECT_THAT(heard, ElementsAre("there"));
}

TEST_F(Motion, EasesBeginAndEndInPlace) {
    // Counts up to the last ease in the enum; one that is added behind OutBounce needs this bound
    // changed.
    for (int i = 0; i <= static_cast<int>(Ease::OutBounce); ++i) {
        EXPECT_NEAR(ApplyEase(static_cast<Ease>(i), 0), 0, 0.001f) << i;
        EXPECT_NEAR(ApplyEase(static_cast<Ease>(i), 1), 1, 0.001f) << i;
    }
    EXPECT_GT(ApplyEase(Ease::OutBack, 0.7f), 1);
}

TEST_F(Motion, LoopsThereAndBackInRealTime) {
    // Game time stands still, so any movement comes from the unscaled clock. After 1.2 seconds the
    // second round is 0.2 on its way back, at 8.
    world.clock.SetTimeScale(0);
    MoveLocalTo(object, {10, 0, 0}, 1).SetEase(Ease::Linear).SetLoops(2, Tween::Repeat::ThereAndBack).SetUnscaled();
    world.AdvanceFor(1.2, 0.1);
    EXPECT_NEAR(X(), 8, 0.001f);
    world.AdvanceFor(1, 0.1);
    EXPECT_EQ(X(), 0);
}

TEST_F(Motion, SequencesKeepTheirOrder) {
    const auto note = [this](const char* text) { return [this, text] { heard.emplace_back(text); }; };
    Sequence sequence(object);
    // The move and the growth both begin at 0, and the longer one puts the call at 0.4. The wait
    // lasts until 0.6, and the last move ends the sequence at 0.8. Growth and call fall due in the
    // same frame, so their order shows that parts run in order of time.
    sequence.Append(MoveLocalTo(object, {1, 0, 0}, 0.2f))
        .Join(ScaleTo(object, {2, 2, 2}, 0.4f).OnComplete(note("grown")))
        .Call(note("called"))
        .Wait(0.2f)
        .Append(MoveLocalTo(object, {5, 0, 0}, 0.2f))
        .OnComplete(note("over"));
    world.AdvanceFor(0.5, 0.1);
    EXPECT_EQ(X(), 1);
    EXPECT_THAT(heard, ElementsAre("grown", "called"));
    world.AdvanceFor(0.3, 0.1);
    EXPECT_EQ(X(), 5);
    EXPECT_THAT(heard, ElementsAre("grown", "called", "over"));
}

TEST_F(Motion, LoopingSequencesBeginWhereTheyBegan) {
    object.SetLocalPosition({3, 0, 0});
    Sequence sequence(object);
    // One round lasts 0.4 seconds. At 0.8 two are over and the object is back at 3, which takes
    // rewinding the second move to 1 before the first one to 3. At 1.1 the third round is 0.3 old,
    // and its call has been heard.
    sequence.Append(MoveLocalTo(object, {1, 0, 0}, 0.2f))
        .Call([this] { heard.emplace_back("turned"); })
        .Append(MoveLocalTo(object, {5, 0, 0}, 0.2f).SetEase(Ease::Linear))
        .SetLoops(-1);
    world.AdvanceFor(0.8, 0.1);
    EXPECT_NEAR(X(), 3, 0.001f);
    world.AdvanceFor(0.3, 0.1);
    EXPECT_NEAR(X(), 3, 0.001f) << "half the way from 1 to 5";
    EXPECT_THAT(heard, ElementsAre("turned", "turned", "turned"));
    sequence.Kill();
    world.AdvanceFor(0.2, 0.1);
    EXPECT_NEAR(X(), 3, 0.001f);
}

TEST_F(Motion, PartsOfASequenceEndWithTheirTargets) {
    SceneObject& other = world.scenes.Active().Create("wheel");
    Sequence sequence(object);
    // The sequence belongs to the car and outlives the wheel. The lost part ends silently but
    // keeps its second, so the move still runs from 1 to 2.
    sequence.Append(ScaleTo(other, {2, 2, 2}, 1)).Append(MoveLocalTo(object, {1, 0, 0}, 1));
    world.AdvanceFor(0.5, 0.1);
    DestroyNow(other);
    world.AdvanceFor(1.6, 0.1);
    EXPECT_TRUE(sequence.IsDone());
    EXPECT_EQ(X(), 1);
}

TEST_F(Motion, EndsWithItsTargetOrWhenKilled) {
    const auto fail = [] { FAIL() << "a killed tween completed"; };
    MoveLocalTo(object, {10, 0, 0}, 1).OnComplete(fail);
    world.AdvanceFor(0.5, 0.1);
    KillTweens(object);
    const float x = X();
    world.AdvanceFor(1, 0.1);
    EXPECT_EQ(X(), x);

    MoveLocalTo(object, {20, 0, 0}, 1).OnComplete([&] { heard.emplace_back("skipped"); });
    // Completed before any frame has passed: the value jumps to the end and the callback runs
    // within this call.
    KillTweens(object, Tween::Ending::Complete);
    EXPECT_EQ(X(), 20);
    EXPECT_THAT(heard, ElementsAre("skipped"));

    MoveLocalTo(object, {10, 0, 0}, 1).OnComplete(fail);
    Destroy(object);
    world.AdvanceFor(2, 0.1);
}

TEST_F(Motion, PathsPassTheirPoints) {
    MoveAlong(object, {{1, 0, 0}, {1, 1, 0}}, 1).SetEase(Ease::Linear);
    // With two points, half the time is exactly the first one.
    world.AdvanceFor(0.5, 0.1);
    EXPECT_LT(Distance(object.LocalPose().position, {1, 0, 0}), 0.01f);
    world.AdvanceFor(0.5, 0.1);
    EXPECT_EQ(object.LocalPose().position, Vector3(1, 1, 0));
    RotateBy(object, {0, 720, 0}, 1).SetEase(Ease::Linear);
    // An eighth of 720 degrees is 90, which also shows that the full turns aren't folded away.
    world.AdvanceFor(0.125, 0.0625);
    EXPECT_NEAR(object.LocalPose().rotation.ToEuler().y, 90, 0.1f);
}

TEST_F(Motion, BlowsAndLeapsEndInPlace) {
    PunchPosition(object, {1, 0, 0}, 1);
    world.Advance(0.05);
    EXPECT_GT(X(), 0.2f);
    world.AdvanceFor(1, 0.1);
    EXPECT_EQ(X(), 0);

    const Tween leap = JumpTo(object, {2, 0, 0}, 3, 1, 1).SetEase(Ease::Linear).SetDelay(0.2f);
    world.Advance(0.1);
    EXPECT_FALSE(leap.HasStarted());
    // 0.7 seconds less the delay of 0.2 is half the way: x is 1 and the single leap is at its full
    // height of 3.
    world.AdvanceFor(0.6, 0.1);
    EXPECT_LT(Distance(object.LocalPose().position, {1, 3, 0}), 0.01f);
    world.AdvanceFor(0.6, 0.1);
    EXPECT_EQ(object.LocalPose().position, Vector3(2, 0, 0));
}

} // namespace
} // namespace torvane
